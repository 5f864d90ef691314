#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Mission/Water/WaterBounds.h"

// Names the water of its location.
class WaterHelper final : public Component
{
public:
    void Describe(Fields& fields) override { fields("bounds", bounds); }

    std::vector<Ref<WaterBounds>> bounds;
};
