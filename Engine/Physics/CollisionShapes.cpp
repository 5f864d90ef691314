/*
 * Builds Bullet shapes and works out the centre and inertia of bodies made of them. Make picks a
 * box, capsule or sphere by which sizes of the QueryShape are above zero. MakeHull and MakeMesh
 * scale the points and shift the given centre to the origin, so whoever places the shape must add
 * that centre back. MassOf weighs finished parts by their rough volume, first for the common
 * centre, then for the inertia around it.
 */
#include "Engine/Physics/CollisionShapes.h"

#include <btBulletCollisionCommon.h>

#include "Engine/Physics/BulletMaths.inl"

namespace
{
// A box may be as thin as it likes, but not thinner than the solver can see.
constexpr float SmallestHalfSize = 0.0005f;

// How far corners may be rounded off while shapes are near each other.
constexpr float Margin = 0.01f;

// The library's mesh refers to its numbers, so they are kept beside it.
struct MeshNumbers
{
    std::vector<Vector3> points;
    std::vector<int> triangles;
    // Declared last because it is built from pointers into both vectors, which mustn't change
    // their storage afterwards. There must be at least one point, since the first is read.
    btTriangleIndexVertexArray array;

    MeshNumbers(std::vector<Vector3> allPoints, std::vector<int> allTriangles)
        : points(std::move(allPoints)), triangles(std::move(allTriangles)),
          array(static_cast<int>(triangles.size() / 3), triangles.data(), 3 * sizeof(int),
                static_cast<int>(points.size()), &points.front().x, sizeof(Vector3))
    {
    }
};

// The order of the bases matters: the numbers are built before the Bullet shape that reads them
// and destroyed after it.
class Mesh final : private MeshNumbers, public btBvhTriangleMeshShape
{
public:
    Mesh(std::vector<Vector3> points, std::vector<int> triangles)
        : MeshNumbers(std::move(points), std::move(triangles)), btBvhTriangleMeshShape(&array, true)
    {
    }
};

std::vector<Vector3> Scaled(const std::vector<Vector3>& points, const Vector3& scale, const Vector3& centre)
{
    std::vector<Vector3> result;
    result.reserve(points.size());
    for (const Vector3& point : points)
        result.push_back(point * scale - centre);
    return result;
}
}

std::unique_ptr<btCollisionShape> CollisionShapes::Make(const QueryShape& shape)
{
    const Vector3& half = shape.halfSize;
    const float radius = std::max(shape.radius, SmallestHalfSize);
    // Tests the radius as given, not the one raised to the minimum, so that a radius of 0 still
    // means a box.
    if (shape.radius > 0.0f)
    {
        // The first half length above zero names the axis. Bullet wants the whole distance between
        // the centres of the round ends, so 0.5 becomes 1.
        if (half.x > 0.0f)
            return std::make_unique<btCapsuleShapeX>(radius, 2.0f * half.x);
        if (half.y > 0.0f)
            return std::make_unique<btCapsuleShape>(radius, 2.0f * half.y);
        if (half.z > 0.0f)
            return std::make_unique<btCapsuleShapeZ>(radius, 2.0f * half.z);
        return std::make_unique<btSphereShape>(radius);
    }
    const Vector3 size = Max(half, Vector3::One * SmallestHalfSize);
    auto box = std::make_unique<btBoxShape>(ToBullet(size));
    // The margin is at most a fifth of the thinnest half size, so that it doesn't swallow a thin
    // box: 0.01 gives 0.002, while 1 gives the full 0.01.
    box->setMargin(std::min(Margin, 0.2f * std::min({size.x, size.y, size.z})));
    return box;
}

std::unique_ptr<btCollisionShape> CollisionShapes::MakeHull(const std::vector<Vector3>& points, const Vector3& scale,
                                                            const Vector3& centre)
{
    if (points.empty())
        return std::make_unique<btEmptyShape>();
    const std::vector<Vector3> scaled = Scaled(points, scale, centre);
    auto hull =
        std::make_unique<btConvexHullShape>(&scaled.front().x, static_cast<int>(scaled.size()), sizeof(Vector3));
    // Drops points that don't shape the hull. Bullet has copied the points, so the local list may
    // go, unlike a mesh's.
    hull->optimizeConvexHull();
    hull->setMargin(Margin);
    return hull;
}

std::unique_ptr<btCollisionShape> CollisionShapes::MakeMesh(const std::vector<Vector3>& points,
                                                            const std::vector<int>& triangles, const Vector3& scale,
                                                            const Vector3& centre)
{
    const auto exists = [&](int corner) { return corner >= 0 && corner < static_cast<int>(points.size()); };
    std::vector<int> valid;
    valid.reserve(triangles.size());
    // An incomplete triple at the end is left out: of 7 indices, only the triangles at 0 and 3 are
    // read.
    for (size_t i = 0; i + 2 < triangles.size(); i += 3)
        if (exists(triangles[i]) && exists(triangles[i + 1]) && exists(triangles[i + 2]))
            valid.insert(valid.end(), &triangles[i], &triangles[i] + 3);
    // Past this check a valid corner exists, so there is a point, as MeshNumbers needs.
    if (valid.empty())
        return std::make_unique<btEmptyShape>();
    auto mesh = std::make_unique<Mesh>(Scaled(points, scale, centre), std::move(valid));
    mesh->setMargin(Margin);
    return mesh;
}

namespace
{
float VolumeOf(const btCollisionShape& shape)
{
    // Meshes and empty shapes get a fixed weight, as no volume is worked out for them.
    if (!shape.isConvex())
        return 1.0f;
    btVector3 low, high;
    shape.getAabb(btTransform::getIdentity(), low, high);
    const btVector3 size = high - low;
    // Boxes and hulls count as the box around them. The lower limit keeps MassOf from dividing by
    // zero.
    if (shape.getShapeType() != SPHERE_SHAPE_PROXYTYPE && shape.getShapeType() != CAPSULE_SHAPE_PROXYTYPE)
        return std::max(size.x() * size.y() * size.z(), 1e-9f);

    // A ball, stretched by a cylinder.
    const float diameter = size[size.minAxis()];
    // With all sides 1 this is Pi * (1/4 - 1/12) = Pi / 6, the volume of a ball; extra length adds
    // a cylinder.
    return Pi * diameter * diameter * (size[size.maxAxis()] / 4.0f - diameter / 12.0f);
}

Vector3 InertiaAround(const Vector3& centre, const CollisionShapes::Part& part)
{
    btVector3 own(0.4f, 0.4f, 0.4f);
    // What isn't convex keeps the fixed value above.
    if (part.shape->isConvex())
        part.shape->calculateLocalInertia(1.0f, own);

    const Vector3 away = part.position - centre;
    // The share of a unit mass away from the centre: for each axis, the squares of the other two
    // distances. Away by (1, 2, 3) gives 14 - (1, 4, 9) = (13, 10, 5).
    Vector3 result = Vector3::One * away.SquaredLength() - away * away;
    const Vector3 axes[] = {part.rotation.Right(), part.rotation.Up(), part.rotation.Forward()};
    // Turns the part's own inertia to the body's axes and keeps the diagonal only. A quarter turn
    // about Y swaps x and z.
    for (int i = 0; i < 3; ++i)
        result += axes[i] * axes[i] * own[i];
    return result;
}
}

CollisionShapes::Mass CollisionShapes::MassOf(std::span<const Part> parts)
{
    if (parts.empty())
        return {Vector3::Zero, Vector3::One};
    Mass result;
    float volume = 0.0f;
    for (const Part& part : parts)
    {
        // Volumes 1 and 3 at x = 0 and x = 4 put the centre at x = 3.
        result.centre += part.position * VolumeOf(*part.shape);
        volume += VolumeOf(*part.shape);
    }
    result.centre = result.centre / volume;
    // A second pass, because each part's inertia depends on the finished centre.
    for (const Part& part : parts)
        result.inertia += InertiaAround(result.centre, part) * (VolumeOf(*part.shape) / volume);
    return result;
}
