#include "Engine/Physics/QueryShape.h"

QueryShape QueryShape::Sphere(const Vector3& centre, float radius)
{
    return {centre, Quaternion::Identity, Vector3::Zero, std::max(radius, 0.0f)};
}

QueryShape QueryShape::Capsule(const Vector3& end, const Vector3& otherEnd, float radius)
{
    const Vector3 along = otherEnd - end;
    return {(end + otherEnd) * 0.5f,
            Quaternion::FromTo(Vector3::Up, along),
            {0.0f, along.Length() * 0.5f, 0.0f},
            std::max(radius, 0.0f)};
}

QueryShape QueryShape::Box(const Vector3& centre, const Vector3& halfSize, const Quaternion& rotation)
{
    return {centre, rotation.Normalised(), Max(halfSize, Vector3::Zero), 0.0f};
}

bool QueryShape::IsFinite() const
{
    return centre.IsFinite() && halfSize.IsFinite() && std::isfinite(radius) &&
           std::isfinite(rotation.x + rotation.y + rotation.z + rotation.w);
}

Bounds QueryShape::WorldBounds() const
{
    const Vector3 x = rotation * Vector3{halfSize.x, 0.0f, 0.0f};
    const Vector3 y = rotation * Vector3{0.0f, halfSize.y, 0.0f};
    const Vector3 z = rotation * Vector3{0.0f, 0.0f, halfSize.z};
    const auto reach = [&](int axis) { return std::abs(x[axis]) + std::abs(y[axis]) + std::abs(z[axis]) + radius; };
    return {centre, {reach(0), reach(1), reach(2)}};
}

Vector3 QueryShape::ClosestPoint(const Vector3& point) const
{
    const Vector3 local = rotation.Inverse() * (point - centre);
    const Vector3 core = Max(-halfSize, Min(halfSize, local));
    const Vector3 away = local - core;
    const float distance = away.Length();
    if (distance <= radius)
        return point;
    return centre + rotation * (core + away * (radius / distance));
}

namespace
{
bool RaycastBox(const Vector3& halfSize, const Vector3& origin, const Vector3& direction, float length, float& distance,
                Vector3& normal)
{
    float enter = 0.0f;
    float leave = length;
    int enterAxis = -1;
    for (int axis = 0; axis < 3; ++axis)
    {
        if (direction[axis] == 0.0f)
        {
            if (std::abs(origin[axis]) > halfSize[axis])
                return false;
            continue;
        }
        const float middle = -origin[axis] / direction[axis];
        const float half = halfSize[axis] / std::abs(direction[axis]);
        if (middle - half > enter)
        {
            enter = middle - half;
            enterAxis = axis;
        }
        leave = std::min(leave, middle + half);
        if (enter > leave)
            return false;
    }
    if (enterAxis < 0)
        return false;
    distance = enter;
    normal = Vector3::Zero;
    normal[enterAxis] = -Sign(direction[enterAxis]);
    return true;
}

// The nearer solution of |origin + direction * t| = radius, for an origin outside.
bool RaycastBall(const Vector3& origin, const Vector3& direction, float radius, float& distance)
{
    const float along = Dot(origin, direction);
    const float away = origin.SquaredLength() - radius * radius;
    // From the point nearest to the centre, which stays exact for far origins.
    const float halfChord = radius * radius - (origin - direction * along).SquaredLength();
    if (away <= 0.0f || along >= 0.0f || halfChord < 0.0f)
        return false;
    distance = -along - std::sqrt(halfChord);
    return true;
}

bool RaycastCapsule(const Vector3& halfSize, float radius, const Vector3& origin, const Vector3& direction,
                    float& distance, Vector3& normal)
{
    const Vector3 core = Max(-halfSize, Min(halfSize, origin));
    if ((origin - core).SquaredLength() <= radius * radius)
        return false;

    // The side first: across the axis a capsule is a circle.
    const float halfHeight = halfSize.Length();
    const Vector3 axis = halfHeight > 0.0f ? halfSize / halfHeight : Vector3::Up;
    const Vector3 across = direction - axis * Dot(direction, axis);
    const float speed = across.Length();
    if (halfHeight > 0.0f && speed > 1e-6f)
    {
        float reached;
        const Vector3 start = origin - axis * Dot(origin, axis);
        if (RaycastBall(start, across / speed, radius, reached))
        {
            const Vector3 point = origin + direction * (reached / speed);
            const float height = Dot(point, axis);
            if (std::abs(height) <= halfHeight)
            {
                distance = reached / speed;
                normal = (point - axis * height) / radius;
                return true;
            }
        }
    }

    bool found = false;
    for (const Vector3& end : {halfSize, -halfSize})
    {
        float reached;
        if (RaycastBall(origin - end, direction, radius, reached) && (!found || reached < distance))
        {
            found = true;
            distance = reached;
            normal = (origin + direction * reached - end) / radius;
        }
    }
    return found;
}
}

bool QueryShape::Raycast(const Ray& ray, float length, float& distance, Vector3& normal) const
{
    const Quaternion toLocal = rotation.Inverse();
    const Vector3 origin = toLocal * (ray.origin - centre);
    const Vector3 direction = toLocal * ray.direction;
    const bool hit = radius > 0.0f ? RaycastCapsule(halfSize, radius, origin, direction, distance, normal)
                                   : RaycastBox(halfSize, origin, direction, length, distance, normal);
    if (!hit || distance > length)
        return false;
    normal = rotation * normal;
    return true;
}

float QueryShape::Reach(const Vector3& direction) const
{
    const float outside = halfSize.Length() + radius + 1.0f;
    float distance = outside;
    Vector3 normal;
    Raycast({centre + direction * outside, -direction}, outside, distance, normal);
    return outside - distance;
}
