#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Quaternion.h"
#include "Engine/Objects/Component.h"

// What the vector of a force means. The numbers are stored in data.
NAMED_ENUM(ForceMode,
    Force = 0,          // newtons, over the whole step
    Impulse = 1,        // newton seconds, at once
    VelocityChange = 2, // metres a second, whatever the mass
    Acceleration = 5    // metres a second squared, whatever the mass
)

// Bits that hold a body fast along or about the world's axes.
enum BodyLocks : int
{
    LockPositionX = 2,
    LockPositionY = 4,
    LockPositionZ = 8,
    LockRotationX = 16,
    LockRotationY = 32,
    LockRotationZ = 64
};

// How a body finds what it touches. All but the first also find what it would have flown through.
NAMED_ENUM(CollisionDetection, Discrete = 0, Continuous = 1, ContinuousDynamic = 2)

// Gives its object a mass and velocities, and lets physics move it with all colliders below it up to the next body.
// The body's pose is the object's: whoever sets one sets the other, and the velocities stay.
class Rigidbody final : public Component
{
public:
    // In metres and radians a second. Written values replace what was there; kinematic bodies ignore them. Forces given
    // before and after in the same step still count.
    const Vector3& Velocity() const { return velocity; }
    const Vector3& AngularVelocity() const { return angularVelocity; }
    void SetVelocity(const Vector3& value);
    void SetAngularVelocity(const Vector3& value);

    // Of the point of the body that is at this place in the world.
    Vector3 VelocityAt(const Vector3& point) const;

    // Forces add up until the next step.
    void AddForce(const Vector3& force, ForceMode mode = ForceMode::Force);
    void AddForceAt(const Vector3& force, const Vector3& point, ForceMode mode = ForceMode::Force);
    void AddLocalForce(const Vector3& force, ForceMode mode = ForceMode::Force);
    void AddTorque(const Vector3& torque, ForceMode mode = ForceMode::Force);
    void AddLocalTorque(const Vector3& torque, ForceMode mode = ForceMode::Force);

    // Takes the body there in the next step, and what stands on a kinematic one or in its way with it.
    void MoveTo(const Vector3& position, const Quaternion& rotation);
    void MovePosition(const Vector3& position);
    void MoveRotation(const Quaternion& rotation);

    float Mass() const { return mass; }
    void SetMass(float kilograms);

    // The part of the velocity that is lost in a second; may be above 1.
    float Damping() const { return damping; }
    float AngularDamping() const { return angularDamping; }
    void SetDamping(float value);
    void SetAngularDamping(float value);

    bool UsesGravity() const { return gravity; }
    void SetUsesGravity(bool uses);

    // A kinematic body goes only where it is put, and pushes others without being pushed.
    bool IsKinematic() const { return kinematic; }
    void SetKinematic(bool isKinematic);

    // Bits of BodyLocks.
    int Locks() const { return locks; }
    void SetLocks(int bits);

    CollisionDetection Detection() const { return detection; }
    void SetDetection(CollisionDetection value);

    // How fast the body may be pushed out of what it is stuck in, in metres a second.
    float MaxDepenetrationVelocity() const { return maxDepenetrationVelocity; }
    void SetMaxDepenetrationVelocity(float value);

    // In the body's own space. It follows the colliders until it is set, and again after a reset.
    Vector3 CentreOfMass() const;
    Vector3 WorldCentreOfMass() const;
    void SetCentreOfMass(const Vector3& centre);
    void ResetCentreOfMass();

    // Works the inertia out anew from the colliders.
    void ResetInertia();

    void Describe(Fields& fields) override;

private:
    float mass = 1.0f;
    float damping = 0.0f;
    float angularDamping = 0.05f;
    float maxDepenetrationVelocity = 10.0f;
    bool gravity = true;
    bool kinematic = false;
    int locks = 0;
    CollisionDetection detection = CollisionDetection::Discrete;

    Vector3 velocity;
    Vector3 angularVelocity;
};
