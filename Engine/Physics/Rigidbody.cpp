#include "Engine/Physics/Rigidbody.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/PhysicsWorld.h"
#include "Engine/Physics/Simulation.h"
#include "Engine/Time/Time.h"

#include <BulletDynamics/Dynamics/btRigidBody.h>

static const ComponentClass<Rigidbody> componentClass{"Rigidbody"};

Rigidbody::Rigidbody() = default;

Rigidbody::~Rigidbody()
{
    if (simulated)
        PhysicsWorld::Get().Remove(*this);
}

void Rigidbody::Describe(Fields& fields)
{
    fields("mass", mass)("damping", damping)("angularDamping", angularDamping)("gravity", gravity);
    fields("kinematic", kinematic)("locks", locks)("detection", detection);
    fields("maxDepenetrationVelocity", maxDepenetrationVelocity);
}

void Rigidbody::SwitchedOn()
{
    PhysicsWorld::Get().Add(*this);
}

void Rigidbody::SwitchedOff()
{
    PhysicsWorld::Get().Remove(*this);
}

btRigidBody* Rigidbody::BulletBody() const
{
    return simulated ? static_cast<btRigidBody*>(simulated->object.get()) : nullptr;
}

bool Rigidbody::IsUsable(const Vector3& value, const char* fault) const
{
    if (value.SquaredLength() < 1e18f)
        return true;
    PhysicsWorld::Get().ReportFault(*this, fault);
    return false;
}

void Rigidbody::SetVelocity(const Vector3& value)
{
    if (kinematic || !IsUsable(value, "was given a velocity that is no number"))
        return;
    velocity = value;
    Wake(value);
}

void Rigidbody::SetAngularVelocity(const Vector3& value)
{
    if (kinematic || !IsUsable(value, "was given an angular velocity that is no number"))
        return;
    angularVelocity = value;
    Wake(value);
}

void Rigidbody::Wake(const Vector3& reason)
{
    if (simulated && !(reason.SquaredLength() == 0.0f))
        PhysicsWorld::Get().Wake(*this);
}

Vector3 Rigidbody::VelocityAt(const Vector3& point) const
{
    return velocity + Cross(angularVelocity, point - WorldCentreOfMass());
}

// A force over the step, or a change of velocity, as the impulse that does the same.
Vector3 Rigidbody::ToImpulse(const Vector3& force, ForceMode mode) const
{
    switch (mode)
    {
    case ForceMode::Force:
        return force * Time::Step();
    case ForceMode::Impulse:
        return force;
    case ForceMode::VelocityChange:
        return force * mass;
    case ForceMode::Acceleration:
        return force * (mass * Time::Step());
    }
    return Vector3::Zero;
}

void Rigidbody::AddForce(const Vector3& force, ForceMode mode)
{
    if (!IsUsable(force, "was given a force that is no number"))
        return;
    impulse += ToImpulse(force, mode);
    Wake(force);
}

void Rigidbody::AddForceAt(const Vector3& force, const Vector3& point, ForceMode mode)
{
    if (!IsUsable(force, "was given a force that is no number") ||
        !IsUsable(point, "was given a force at a point that is no number"))
        return;
    const Vector3 push = ToImpulse(force, mode);
    impulse += push;
    angularImpulse += Cross(point - WorldCentreOfMass(), push);
    Wake(force);
}

void Rigidbody::AddLocalForce(const Vector3& force, ForceMode mode)
{
    AddForce(Object().Rotation() * force, mode);
}

void Rigidbody::AddTorque(const Vector3& torque, ForceMode mode)
{
    if (!IsUsable(torque, "was given a torque that is no number"))
        return;
    switch (mode)
    {
    case ForceMode::Force:
        angularImpulse += torque * Time::Step();
        break;
    case ForceMode::Impulse:
        angularImpulse += torque;
        break;
    case ForceMode::VelocityChange:
        angularChange += torque;
        break;
    case ForceMode::Acceleration:
        angularChange += torque * Time::Step();
        break;
    }
    Wake(torque);
}

void Rigidbody::AddLocalTorque(const Vector3& torque, ForceMode mode)
{
    AddTorque(Object().Rotation() * torque, mode);
}

void Rigidbody::MoveTo(const Vector3& position, const Quaternion& rotation)
{
    targetPosition = position;
    targetRotation = rotation;
    hasTarget = true;
}

void Rigidbody::MovePosition(const Vector3& position)
{
    MoveTo(position, hasTarget ? targetRotation : Object().Rotation());
}

void Rigidbody::MoveRotation(const Quaternion& rotation)
{
    MoveTo(hasTarget ? targetPosition : Object().Position(), rotation);
}

void Rigidbody::SetMass(float kilograms)
{
    mass = kilograms;
    Changed();
}

void Rigidbody::SetKinematic(bool isKinematic)
{
    if (kinematic == isKinematic)
        return;
    kinematic = isKinematic;
    velocity = angularVelocity = Vector3::Zero;
    Changed();
}

void Rigidbody::SetLocks(int bits)
{
    if (locks == bits)
        return;
    locks = bits;
    Changed();
}

void Rigidbody::SetDetection(CollisionDetection value)
{
    detection = value;
    Changed();
}

void Rigidbody::Changed()
{
    if (simulated)
        PhysicsWorld::Get().Changed(*this);
}

Vector3 Rigidbody::CentreOfMass() const
{
    if (simulated)
        PhysicsWorld::Get().Update();
    return centreOfMass;
}

Vector3 Rigidbody::WorldCentreOfMass() const
{
    return Object().Position() + Object().Rotation() * CentreOfMass();
}

void Rigidbody::SetCentreOfMass(const Vector3& centre)
{
    if (!IsUsable(centre, "was given a centre of mass that is no number"))
        return;
    if (simulated)
        PhysicsWorld::Get().Update();
    centreOfMass = centre;
    Changed();
}
