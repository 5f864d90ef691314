#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/Component.h"

#include <vector>

// On a root object of a location: its destructible props.
class PDOHelper final : public Component
{
public:
    const std::vector<Ref<Component>>& PseudoDynObjects() const { return pseudoDynObjects; }

    void Describe(Fields& fields) override { fields("PseudoDynObjects", pseudoDynObjects); }

private:
    std::vector<Ref<Component>> pseudoDynObjects;
};
