/*
 * Tests boxes along the axes against points, other boxes, rays and view frustums. A box is kept as
 * centre and half size, so most tests compare the distance between centres with a reach, one axis
 * at a time. Growing a box goes through its corners and back. For visibility, FrustumOf turns a
 * matrix into six inward-facing planes, which Intersects then checks a box against.
 */
#include "Engine/Maths/Shapes.h"

#include <utility>

bool Bounds::Contains(const Vector3& point) const
{
    const Vector3 offset = point - centre;
    return std::abs(offset.x) <= extents.x && std::abs(offset.y) <= extents.y && std::abs(offset.z) <= extents.z;
}

// Limits each coordinate to the box on its own, so a point inside comes back as it is.
Vector3 Bounds::ClosestPoint(const Vector3& point) const
{
    return Max(Low(), Min(High(), point));
}

bool Bounds::Intersects(const Bounds& other) const
{
    // Touching counts: centres 3 apart with half sizes 1 and 2 give 3 <= 3.
    const Vector3 offset = other.centre - centre;
    const Vector3 reach = extents + other.extents;
    return std::abs(offset.x) <= reach.x && std::abs(offset.y) <= reach.y && std::abs(offset.z) <= reach.z;
}

void Bounds::Include(const Vector3& point)
{
    *this = FromCorners(Min(Low(), point), Max(High(), point));
}

void Bounds::Include(const Bounds& other)
{
    *this = FromCorners(Min(Low(), other.Low()), Max(High(), other.High()));
}

// Cuts the ray with the pair of faces on each axis and keeps the stretch common to all three. The
// distance counts in lengths of ray.direction and is written only on a hit.
bool Bounds::Raycast(const Ray& ray, float& distance) const
{
    // Starting at 0 gives 0 for an origin inside, and makes a box behind the ray fail, as its
    // leave is negative.
    float enter = 0.0f;
    float leave = INFINITY;
    for (int axis = 0; axis < 3; ++axis)
    {
        const float offset = centre[axis] - ray.origin[axis];
        // A ray parallel to these faces never crosses them, and dividing could give 0 / 0.
        if (ray.direction[axis] == 0.0f)
        {
            if (std::abs(offset) > extents[axis])
                return false;
            continue;
        }
        float first = (offset - extents[axis]) / ray.direction[axis];
        float second = (offset + extents[axis]) / ray.direction[axis];
        // With a negative direction the high face comes first: from 5 along -1 to a box from -1 to
        // 1 gives 6 and 4, swapped to 4 and 6.
        if (first > second)
            std::swap(first, second);
        enter = std::max(enter, first);
        leave = std::min(leave, second);
    }
    if (enter > leave)
        return false;
    distance = enter;
    return true;
}

Bounds Bounds::Transformed(const Matrix4& matrix) const
{
    // Absolute values add up the furthest corner: half sizes of 1 turned by 45 degrees reach 0.707
    // + 0.707 = 1.414.
    const auto reach = [&](int row)
    {
        return std::abs(matrix.m[0][row]) * extents.x + std::abs(matrix.m[1][row]) * extents.y +
               std::abs(matrix.m[2][row]) * extents.z;
    };
    return {matrix.TransformPoint(centre), {reach(0), reach(1), reach(2)}};
}

Frustum FrustumOf(const Matrix4& matrix)
{
    Frustum planes;
    for (int i = 0; i < 6; ++i)
    {
        const int axis = i / 2;
        const float side = i % 2 == 0 ? 1.0f : -1.0f;
        // A point is shown while -w <= x <= w, and likewise for y and z. Written as w + x >= 0 and
        // w - x >= 0, each half is a plane made of the fourth row plus or minus another.
        const auto entry = [&](int column) { return matrix.m[column][3] + side * matrix.m[column][axis]; };
        const Vector3 normal{entry(0), entry(1), entry(2)};
        // Normal and distance are divided alike, so that SignedDistance comes out in world units.
        // The lower limit prevents a division by zero.
        const float length = std::max(normal.Length(), 1e-20f);
        planes[i] = {normal / length, entry(3) / length};
    }
    return planes;
}

bool Intersects(const Frustum& frustum, const Bounds& bounds)
{
    for (const Plane& plane : frustum)
    {
        const float reach = std::abs(plane.normal.x) * bounds.extents.x + std::abs(plane.normal.y) * bounds.extents.y +
                            std::abs(plane.normal.z) * bounds.extents.z;
        // The box is outside only when even its innermost corner is behind the plane. A box near
        // an edge of the frustum can pass all six planes without being visible, so true means
        // "perhaps".
        if (plane.SignedDistance(bounds.centre) < -reach)
            return false;
    }
    return true;
}
