/*
 * Connects colliders to the physics world: switching on adds them, switching off or destruction
 * removes them, and setters that alter the shape report it while the collider is on. Each subclass
 * states its geometry in ScaledShape, in the object's own directions. WorldShape moves that into
 * the world for queries, while MakeShape turns it into a Bullet shape; meshes build theirs from
 * their points instead. FindPlaceInBody keeps the pose relative to the body and tells whether it
 * changed.
 */
#include "Engine/Physics/Collider.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/CollisionShapes.h"
#include "Engine/Physics/PhysicsMaterial.h"
#include "Engine/Physics/PhysicsWorld.h"
#include "Engine/Physics/Rigidbody.h"

#include <BulletCollision/CollisionShapes/btCollisionShape.h>

static const ComponentClass<BoxCollider> boxClass{"BoxCollider"};
static const ComponentClass<SphereCollider> sphereClass{"SphereCollider"};
static const ComponentClass<CapsuleCollider> capsuleClass{"CapsuleCollider"};
static const ComponentClass<MeshCollider> meshClass{"MeshCollider"};

Collider::Collider() = default;

Collider::~Collider()
{
    // The subclass part is already destroyed here, so Remove can't rely on a subclass's
    // ScaledShape or MakeShape.
    if (isOn)
        PhysicsWorld::Get().Remove(*this);
}

void Collider::Describe(Fields& fields)
{
    fields("trigger", trigger)("material", material);
}

void Collider::SwitchedOn()
{
    PhysicsWorld::Get().Add(*this);
}

void Collider::SwitchedOff()
{
    PhysicsWorld::Get().Remove(*this);
}

void Collider::SetTrigger(bool isTrigger)
{
    if (trigger == isTrigger)
        return;
    trigger = isTrigger;
    ShapeChanged();
}

void Collider::ShapeChanged()
{
    if (isOn)
        PhysicsWorld::Get().ShapeChanged(*this);
}

Rigidbody* Collider::Body() const
{
    if (isOn)
        PhysicsWorld::Get().Update();
    // Once simulated is set, the body recorded there is the answer, even if it is none; otherwise
    // the parents are searched.
    return simulated ? simulated->body : Object().GetInParents<Rigidbody>();
}

QueryShape Collider::WorldShape() const
{
    // The outline comes already scaled, so only rotation and position are added: a centre of (1,
    // 0, 0) on an unrotated object at (5, 0, 0) with scale 2 lands at (7, 0, 0).
    QueryShape result = ScaledShape(Object().WorldScale());
    result.centre = Object().Position() + Object().Rotation() * result.centre;
    result.rotation = Object().Rotation() * result.rotation;
    return result;
}

// Worked out from one parent to the next, so that the same pose always gives the same numbers, wherever the body is.
bool Collider::FindPlaceInBody()
{
    // Needs a simulated object whose body is on this object or above, because the walk up ends
    // only there.
    const SceneObject& body = simulated->body->Object();
    Vector3 position = Vector3::Zero;
    Quaternion rotation;
    for (const SceneObject* object = &Object(); object != &body; object = object->Parent())
    {
        // From an object's space to its parent's: scale, rotate, then move. A point at (1, 0, 0)
        // in an unrotated object at (0, 0, 2) with scale 3 becomes (3, 0, 2).
        position = object->LocalPosition() + object->LocalRotation() * (object->LocalScale() * position);
        rotation = object->LocalRotation() * rotation;
    }
    // Close to 1 a scale is nothing but rounding.
    const Vector3 scale = body.WorldScale();
    // The walk stops below the body, so the body's own scale is still missing from the position.
    if (!(scale == Vector3::One))
        position = position * scale;
    // The outline's centre already contains the scale and is only rotated.
    position += rotation * outline.centre;
    if (AreIdentical(position, positionInBody) && AreIdentical(rotation, rotationInBody))
        return false;
    positionInBody = position;
    rotationInBody = rotation;
    return true;
}

std::unique_ptr<btCollisionShape> Collider::MakeShape(const Vector3& scale, bool) const
{
    return CollisionShapes::Make(ScaledShape(scale));
}

void BoxCollider::Describe(Fields& fields)
{
    Collider::Describe(fields);
    fields("centre", centre)("size", size);
}

QueryShape BoxCollider::ScaledShape(const Vector3& scale) const
{
    // A negative scale mirrors the centre, but half sizes must stay positive: size 2 at scale -3
    // gives 3.
    const Vector3 half = size * scale * 0.5f;
    return {centre * scale, {}, {std::abs(half.x), std::abs(half.y), std::abs(half.z)}, 0.0f};
}

void BoxCollider::SetCentre(const Vector3& newCentre)
{
    centre = newCentre;
    ShapeChanged();
}

void BoxCollider::SetSize(const Vector3& newSize)
{
    size = newSize;
    ShapeChanged();
}

void SphereCollider::Describe(Fields& fields)
{
    Collider::Describe(fields);
    fields("centre", centre)("radius", radius);
}

QueryShape SphereCollider::ScaledShape(const Vector3& scale) const
{
    // A sphere can't be stretched, so the largest scale decides: radius 0.5 at scale (1, -4, 2)
    // becomes 2.
    const float largest = std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
    return {centre * scale, {}, {}, std::abs(radius * largest)};
}

void SphereCollider::SetCentre(const Vector3& newCentre)
{
    centre = newCentre;
    ShapeChanged();
}

void SphereCollider::SetRadius(float newRadius)
{
    radius = newRadius;
    ShapeChanged();
}

void CapsuleCollider::Describe(Fields& fields)
{
    Collider::Describe(fields);
    fields("centre", centre)("radius", radius)("height", height)("axis", axis);
}

QueryShape CapsuleCollider::ScaledShape(const Vector3& scale) const
{
    const int along = static_cast<int>(axis);
    // The two axes across the capsule, wrapped round: for Z, which is 2, they are 0 and 1.
    const float around = std::max(std::abs(scale[(along + 1) % 3]), std::abs(scale[(along + 2) % 3]));
    QueryShape result{centre * scale, {}, {}, std::abs(radius * around)};
    // Half of the straight part only: height 2 and radius 0.5 at scale 1 leave 0.5. If the round
    // ends use up the height this is 0, and CollisionShapes::Make builds a sphere.
    result.halfSize[along] = std::max(0.0f, std::abs(height * scale[along]) * 0.5f - result.radius);
    return result;
}

void CapsuleCollider::SetCentre(const Vector3& newCentre)
{
    centre = newCentre;
    ShapeChanged();
}

void CapsuleCollider::SetRadius(float newRadius)
{
    radius = newRadius;
    ShapeChanged();
}

void CapsuleCollider::SetHeight(float newHeight)
{
    height = newHeight;
    ShapeChanged();
}

void MeshCollider::Describe(Fields& fields)
{
    Collider::Describe(fields);
    fields("points", points)("triangles", triangles)("convex", convex);
}

QueryShape MeshCollider::ScaledShape(const Vector3& scale) const
{
    if (points.empty())
        return {};
    // Starts from a real point, so that the origin isn't included when the mesh lies away from it.
    Bounds bounds{points.front() * scale, Vector3::Zero};
    for (const Vector3& point : points)
        bounds.Include(point * scale);
    return {bounds.centre, {}, bounds.extents, 0.0f};
}

std::unique_ptr<btCollisionShape> MeshCollider::MakeShape(const Vector3& scale, bool isPartOfBody) const
{
    const Vector3 centre = ScaledShape(scale).centre;
    // Bullet's triangle meshes can't be moved by forces, so a part of a body becomes a hull even
    // when it isn't marked convex.
    return convex || isPartOfBody ? CollisionShapes::MakeHull(points, scale, centre)
                                  : CollisionShapes::MakeMesh(points, triangles, scale, centre);
}

void MeshCollider::SetMesh(std::vector<Vector3> newPoints, std::vector<int> newTriangles)
{
    points = std::move(newPoints);
    triangles = std::move(newTriangles);
    ShapeChanged();
}
