#pragma once

#include "Engine/Maths/Vector.h"

// Owners of entities that tell how far away one is.
class ICheckDistance
{
public:
    virtual ~ICheckDistance() = default;

    // From the entity to the position. False, and the largest float, when it is not owned.
    virtual bool GetDistance(int id, const Vector3& position, float& distance) const = 0;
};
