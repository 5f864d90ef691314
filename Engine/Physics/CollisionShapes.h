#pragma once

#include "Engine/Physics/QueryShape.h"

#include <memory>
#include <span>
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

// A shape at its place in a body.
struct Part
{
    const btCollisionShape* shape;
    Vector3 position;
    Quaternion rotation;
};

struct Mass
{
    Vector3 centre;
    Vector3 inertia; // against turns about the body's axes through the centre, for a mass of 1
};

// Of a body of these parts, all of one density.
Mass MassOf(std::span<const Part> parts);
}
