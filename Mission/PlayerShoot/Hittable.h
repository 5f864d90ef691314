#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"
#include "Engine/Objects/ComponentClass.h"

#include <vector>

NAMED_ENUM(BodyPartType, Body = 0, Head = 1)

// Stands beside a collider and tells which part of a body it is. Without one a collider can be hit all the same.
class Hittable final : public Component
{
public:
    // In the world: the middle of the collider, else one of the possible positions.
    Vector3 RandomHitPosition() const;

    void Describe(Fields& fields) override;

    // Set by designers
    BodyPartType bodyPartType = BodyPartType::Body;
    std::vector<Vector3> posibleHitPositions{Vector3::Zero}; // as its object stands
};
