#include "Engine/Physics/Rigidbody.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"

static const ComponentClass<Rigidbody> componentClass{"Rigidbody"};

void Rigidbody::Describe(Fields& fields)
{
    fields("mass", mass)("damping", damping)("angularDamping", angularDamping)("gravity", gravity);
    fields("kinematic", kinematic)("locks", locks)("detection", detection);
    fields("maxDepenetrationVelocity", maxDepenetrationVelocity);
}

void Rigidbody::SetVelocity(const Vector3& value) { velocity = value; }
void Rigidbody::SetAngularVelocity(const Vector3& value) { angularVelocity = value; }
Vector3 Rigidbody::VelocityAt(const Vector3& point) const
{
    return velocity + Cross(angularVelocity, point - WorldCentreOfMass());
}
void Rigidbody::AddForce(const Vector3&, ForceMode) {}
void Rigidbody::AddForceAt(const Vector3&, const Vector3&, ForceMode) {}
void Rigidbody::AddLocalForce(const Vector3&, ForceMode) {}
void Rigidbody::AddTorque(const Vector3&, ForceMode) {}
void Rigidbody::AddLocalTorque(const Vector3&, ForceMode) {}
void Rigidbody::MoveTo(const Vector3& position, const Quaternion& rotation) { Object().SetPose(position, rotation); }
void Rigidbody::MovePosition(const Vector3& position) { Object().SetPosition(position); }
void Rigidbody::MoveRotation(const Quaternion& rotation) { Object().SetRotation(rotation); }
void Rigidbody::SetMass(float kilograms) { mass = kilograms; }
void Rigidbody::SetDamping(float value) { damping = value; }
void Rigidbody::SetAngularDamping(float value) { angularDamping = value; }
void Rigidbody::SetUsesGravity(bool uses) { gravity = uses; }
void Rigidbody::SetKinematic(bool isKinematic) { kinematic = isKinematic; }
void Rigidbody::SetLocks(int bits) { locks = bits; }
void Rigidbody::SetDetection(CollisionDetection value) { detection = value; }
void Rigidbody::SetMaxDepenetrationVelocity(float value) { maxDepenetrationVelocity = value; }
Vector3 Rigidbody::CentreOfMass() const { return {}; }
Vector3 Rigidbody::WorldCentreOfMass() const { return Object().ToWorldPoint(CentreOfMass()); }
void Rigidbody::SetCentreOfMass(const Vector3&) {}
void Rigidbody::ResetCentreOfMass() {}
void Rigidbody::ResetInertia() {}
