#include "Engine/Physics/Physics.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"

Rigidbody* RaycastHit::Body() const { return collider ? collider->Body() : nullptr; }
SceneObject& Collision::OtherRoot() const { return collider->Object().Root(); }

QueryShape QueryShape::Sphere(const Vector3& centre, float radius) { return {centre, {}, {}, radius}; }
QueryShape QueryShape::Capsule(const Vector3& end, const Vector3& otherEnd, float radius)
{
    const Vector3 along = otherEnd - end;
    return {(end + otherEnd) * 0.5f, Quaternion::FromTo(Vector3::Up, along), {0.0f, along.Length() * 0.5f, 0.0f}, radius};
}
QueryShape QueryShape::Box(const Vector3& centre, const Vector3& halfSize, const Quaternion& rotation)
{
    return {centre, rotation, halfSize, 0.0f};
}

bool Physics::Raycast(const Vector3&, const Vector3&, float, RaycastHit&, LayerMask, Triggers) { return false; }
bool Physics::Raycast(const Vector3&, const Vector3&, float, LayerMask, Triggers) { return false; }
int Physics::RaycastAll(const Vector3&, const Vector3&, float, std::span<RaycastHit>, LayerMask, Triggers) { return 0; }
bool Physics::Linecast(const Vector3&, const Vector3&, RaycastHit&, LayerMask, Triggers) { return false; }
bool Physics::Sweep(const QueryShape&, const Vector3&, float, RaycastHit&, LayerMask, Triggers) { return false; }
int Physics::SweepAll(const QueryShape&, const Vector3&, float, std::span<RaycastHit>, LayerMask, Triggers) { return 0; }
bool Physics::IsTouching(const QueryShape&, LayerMask, Triggers) { return false; }
int Physics::Overlap(const QueryShape&, std::span<Collider*>, LayerMask, Triggers) { return 0; }
const Vector3& Physics::Gravity()
{
    static const Vector3 gravity{0.0f, -9.81f, 0.0f};
    return gravity;
}
