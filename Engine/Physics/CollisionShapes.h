#pragma once

#include "Engine/Physics/QueryShape.h"

#include <memory>
#include <vector>

class btCollisionShape;

// The shapes that the simulation works with. All lie around the centre of what they are made from.
namespace CollisionShapes
{
std::unique_ptr<btCollisionShape> Make(const QueryShape& shape);
std::unique_ptr<btCollisionShape> MakeHull(const std::vector<Vector3>& points, const Vector3& scale,
                                           const Vector3& centre);

// Triangles with a corner that doesn't exist are left out.
std::unique_ptr<btCollisionShape> MakeMesh(const std::vector<Vector3>& points, const std::vector<int>& triangles,
                                           const Vector3& scale, const Vector3& centre);

// What a body of this shape weighs per unit of density, and its resistance to turns about its axes for a mass of 1.
struct MassProperties
{
    float volume;
    Vector3 inertia;
};
MassProperties PropertiesOf(const btCollisionShape& shape);
}
