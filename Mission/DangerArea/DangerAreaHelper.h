#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/Component.h"
#include "Mission/Fraction/FractionType.h"

#include <cmath>
#include <vector>

// A box along the world's axes that belongs to somebody.
struct DangerArea
{
    Vector3 center;
    Vector3 size;
    FractionType fractionOwner = FractionType::Army;

    // Its faces belong to it.
    bool Contains(const Vector3& point) const
    {
        const Vector3 away = point - center;
        return std::abs(away.x) * 2.0f <= size.x && std::abs(away.y) * 2.0f <= size.y &&
               std::abs(away.z) * 2.0f <= size.z;
    }

    void Describe(Fields& fields) { fields("Center", center)("Size", size)("FractionOwner", fractionOwner); }
};

// On a root object of a location: whose ground one enters at one's own risk.
class DangerAreaHelper final : public Component
{
public:
    const std::vector<DangerArea>& Areas() const { return areas; }

    // For designers: makes an area of each box collider on and below the object. An area that lies there already
    // only takes the size.
    void ConvertCollidersToAreas();

    void Describe(Fields& fields) override { fields("Areas", areas); }

private:
    std::vector<DangerArea> areas;
};
