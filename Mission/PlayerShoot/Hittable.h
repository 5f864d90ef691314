#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Shapes.h"
#include "Engine/Objects/ComponentClass.h"

#include <vector>

NAMED_ENUM(BodyPartType, Body = 0, Head = 1)

// Stands beside a collider and tells which part of a body it is. Without one a collider can be hit all the same.
// On a bone without a collider it is a part of the body's one: a ball that shots may pass through.
class Hittable final : public Component
{
public:
    // In the world: the middle of the collider, else one of the possible positions.
    Vector3 RandomHitPosition() const;

    // Whether this ray passes through the ball.
    bool IsOnWay(const Ray& ray) const;

    void Describe(Fields& fields) override;

    // Set by designers
    BodyPartType bodyPartType = BodyPartType::Body;
    std::vector<Vector3> posibleHitPositions{Vector3::Zero}; // as its object stands
    float radius = 0.0f;                                     // metres, of the ball around the first of them
};
