#pragma once

#include "Engine/Maths/Shapes.h"

// A ball, capsule or box at its place in the world, all in one form: a box without a radius, or a point or line with
// one.
struct QueryShape
{
    static QueryShape Sphere(const Vector3& centre, float radius);

    // The ends are the centres of the round parts.
    static QueryShape Capsule(const Vector3& end, const Vector3& otherEnd, float radius);
    static QueryShape Box(const Vector3& centre, const Vector3& halfSize,
                          const Quaternion& rotation = Quaternion::Identity);

    Vector3 centre;
    Quaternion rotation;
    Vector3 halfSize; // of the part without the radius
    float radius = 0.0f;

    Bounds WorldBounds() const;

    // The point itself when it lies inside.
    Vector3 ClosestPoint(const Vector3& point) const;

    // How far the surface is from the centre, in a direction of length 1.
    float Reach(const Vector3& direction) const;

    // Where a ray with a direction of length 1 enters; false when it misses, is too short or starts inside.
    bool Raycast(const Ray& ray, float length, float& distance, Vector3& normal) const;

    // False with not-a-number or infinity in it.
    bool IsFinite() const;
};
