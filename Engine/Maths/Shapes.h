#pragma once

#include "Engine/Maths/Matrix4.h"

#include <array>

struct Ray
{
    Vector3 origin;
    Vector3 direction = Vector3::Forward;

    Vector3 At(float distance) const { return origin + direction * distance; }
};

// A box along the axes: its centre and half its size.
struct Bounds
{
    Vector3 centre;
    Vector3 extents;

    static Bounds FromSize(const Vector3& centre, const Vector3& size) { return {centre, size * 0.5f}; }
    static Bounds FromCorners(const Vector3& low, const Vector3& high)
    {
        return {(low + high) * 0.5f, (high - low) * 0.5f};
    }

    Vector3 Low() const { return centre - extents; }
    Vector3 High() const { return centre + extents; }
    Vector3 Size() const { return extents * 2.0f; }

    // The surface belongs to the box.
    bool Contains(const Vector3& point) const;
    Vector3 ClosestPoint(const Vector3& point) const;
    bool Intersects(const Bounds& other) const;

    // Grows to hold the point or box.
    void Include(const Vector3& point);
    void Include(const Bounds& other);

    // Where the ray enters the box: 0 from inside, negative never. Returns false when it misses.
    bool Raycast(const Ray& ray, float& distance) const;

    // The box along the axes around this one after a transformation.
    Bounds Transformed(const Matrix4& matrix) const;
};

struct Sphere
{
    Vector3 centre;
    float radius = 0.0f;

    // Touching is not enough.
    bool Intersects(const Sphere& other) const { return Distance(centre, other.centre) < radius + other.radius; }
};

// Lower left corner and size; y goes up.
struct Rect
{
    float x = 0.0f;
    float y = 0.0f;
    float width = 0.0f;
    float height = 0.0f;

    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vector2 Position() const { return {x, y}; }
    Vector2 Size() const { return {width, height}; }
    Vector2 Centre() const { return {x + width * 0.5f, y + height * 0.5f}; }
    bool Contains(Vector2 point) const { return point.x >= x && point.y >= y && point.x < Right() && point.y < Top(); }
};

// Points with Dot(normal, point) + distance >= 0 are on the inner side.
struct Plane
{
    Vector3 normal = Vector3::Up;
    float distance = 0.0f;

    float SignedDistance(const Vector3& point) const { return Dot(normal, point) + distance; }
};

// Left, right, bottom, top, near, far of what a projection times view matrix shows.
using Frustum = std::array<Plane, 6>;
Frustum FrustumOf(const Matrix4& viewProjection);
bool Intersects(const Frustum& frustum, const Bounds& bounds);
