/*
 * Gathers colliders as world-space triangles, and upright boxes also as solids, and digests the
 * result so that changes can be noticed. Each call of Add appends points, triangles and one ground
 * flag per triangle, which must stay in step. The digest runs over the raw bytes of all lists in a
 * fixed order.
 */
#include "Engine/Navigation/NavGeometry.h"

#include "Engine/Physics/Collider.h"

#include <array>

namespace
{
// Indices into the array that Corners returns, so its bit order and this list must change
// together.
constexpr int boxTriangles[] = {0, 2, 1, 1, 2, 3, 4, 5, 6, 5, 7, 6, 0, 1, 4, 1, 5, 4,
                                2, 6, 3, 3, 6, 7, 0, 4, 2, 2, 4, 6, 1, 3, 5, 3, 7, 5};

// Corners by bits: 1 is right, 2 is up, 4 is forward.
std::array<Vector3, 8> Corners(const Matrix4& matrix, const Vector3& centre, const Vector3& size)
{
    std::array<Vector3, 8> corners;
    for (int i = 0; i < 8; ++i)
        corners[i] =
            matrix.TransformPoint(centre + Vector3{size.x * (i & 1 ? 0.5f : -0.5f), size.y * (i & 2 ? 0.5f : -0.5f),
                                                   size.z * (i & 4 ? 0.5f : -0.5f)});
    return corners;
}
}

void NavGeometry::Add(const Collider& collider, bool mayBeGround, bool isRough)
{
    // Taken before the points are added: a shape counts its corners from 0, and this shifts them
    // to their place in the common list.
    const auto first = static_cast<int>(points.size());
    const auto add = [&](const auto& newPoints, const auto& newTriangles)
    {
        points.insert(points.end(), std::begin(newPoints), std::end(newPoints));
        for (const int index : newTriangles)
            triangles.push_back(first + index);
        // Fills in only the new triangles; earlier flags keep their values.
        isGround.resize(triangles.size() / 3, mayBeGround);
    };

    // Meshes return early and so never become solids.
    if (const auto* mesh = dynamic_cast<const MeshCollider*>(&collider))
    {
        std::vector<Vector3> world;
        for (const Vector3& point : mesh->Points())
            world.push_back(collider.Object().ToWorldPoint(point));
        return add(world, mesh->Triangles());
    }

    // Round things count as the boxes around them.
    std::array<Vector3, 8> corners;
    if (const auto* box = dynamic_cast<const BoxCollider*>(&collider))
        corners = Corners(collider.Object().WorldMatrix(), box->Centre(), box->Size());
    else
    {
        // These bounds are already in world space, hence the identity matrix.
        const Bounds bounds = collider.WorldBounds();
        corners = Corners(Matrix4::Identity, bounds.centre, bounds.extents * 2.0f);
    }
    add(corners, boxTriangles);

    // Corners 0 and 2 differ only in height. The limit allows a tilt of about 2.5 degrees and any
    // turn about the vertical; a box without height gives zero and is no solid.
    const Vector3 up = (corners[2] - corners[0]).Normalised();
    if (up.y > 0.999f)
        solids.push_back({{corners[0], corners[1], corners[5], corners[4]}, corners[0].y, corners[2].y, isRough});
}

uint64_t Digest(const void* data, size_t size, uint64_t start)
{
    const auto* bytes = static_cast<const unsigned char*>(data);
    // Each byte is mixed into the result so far, so order matters. Overflow wraps, as is defined
    // for unsigned numbers.
    for (size_t i = 0; i < size; ++i)
        start = (start ^ bytes[i]) * 1099511628211u;
    return start;
}

uint64_t NavGeometry::Digest() const
{
    const auto of = [](const auto& list, uint64_t start)
    { return ::Digest(list.data(), list.size() * sizeof(*list.data()), start); };
    const Vector3 limits[] = {low, high};
    // Runs from the inside out: limits, points, triangles, flags, solids, each starting from the
    // digest before. An empty list passes it on unchanged.
    return of(solids, of(isGround, of(triangles, of(points, ::Digest(limits, sizeof(limits))))));
}
