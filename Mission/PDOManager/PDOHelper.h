#pragma once

#include "Mission/PDOManager/PseudoDynamicObject.h"

// On a root object of a location: its destructible props.
class PDOHelper final : public Component
{
public:
    const std::vector<Ref<PseudoDynamicObject>>& PseudoDynObjects() const { return pseudoDynObjects; }

    void Describe(Fields& fields) override { fields("PseudoDynObjects", pseudoDynObjects); }

private:
    std::vector<Ref<PseudoDynamicObject>> pseudoDynObjects;
};
