#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Quaternion.h"
#include "Engine/Objects/Component.h"

#include <memory>

class Collider;
struct SimulatedObject;
class btRigidBody;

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
std::span<const EnumName> NamesOf(BodyLocks); // "PositionX" and so on

// No body flies through scenery. All but the first also find other bodies that it would have flown through.
NAMED_ENUM(CollisionDetection, Discrete = 0, Continuous = 1, ContinuousDynamic = 2)

// Gives its object a mass and velocities, and lets physics move it with all colliders below it up to the next body.
// The body's pose is the object's: whoever sets one sets the other, and the velocities stay.
class Rigidbody final : public Component
{
public:
    Rigidbody();
    ~Rigidbody() override;

    // In metres and radians a second. Written values replace what was there; kinematic bodies ignore them. Forces given
    // before and after in the same step still count.
    const Vector3& Velocity() const { return velocity; }
    const Vector3& AngularVelocity() const { return angularVelocity; }
    void SetVelocity(const Vector3& value);
    void SetAngularVelocity(const Vector3& value);

    // As if the last step had had nothing in its way: for who hits what gives way after all.
    void ForgetHits();

    // Of the point of the body that is at this place in the world.
    Vector3 VelocityAt(const Vector3& point) const;

    // Forces add up until the next step. A body that is kinematic by then drops them.
    void AddForce(const Vector3& force, ForceMode mode = ForceMode::Force);
    void AddForceAt(const Vector3& force, const Vector3& point, ForceMode mode = ForceMode::Force);
    void AddLocalForce(const Vector3& force, ForceMode mode = ForceMode::Force);
    void AddTorque(const Vector3& torque, ForceMode mode = ForceMode::Force);
    void AddLocalTorque(const Vector3& torque, ForceMode mode = ForceMode::Force);

    // Takes the body there in the next step. A kinematic one pushes what is in its way and carries what stands on it.
    void MoveTo(const Vector3& position, const Quaternion& rotation);

    float Mass() const { return mass; }
    void SetMass(float kilograms);

    // The part of the velocity that is lost in a second; may be above 1.
    float Damping() const { return damping; }
    float AngularDamping() const { return angularDamping; }
    void SetDamping(float value) { damping = value; }
    void SetAngularDamping(float value) { angularDamping = value; }

    bool UsesGravity() const { return gravity; }
    void SetUsesGravity(bool uses);

    // A kinematic body goes only where it is put, and pushes others without being pushed.
    bool IsKinematic() const { return kinematic; }
    void SetKinematic(bool isKinematic);

    // Whether it stops at heavier bodies instead of pushing them, as people do.
    bool Yields() const { return yields; }

    // Bits of BodyLocks.
    void SetLocks(int bits);

    CollisionDetection Detection() const { return detection; }
    void SetDetection(CollisionDetection value);

    // How fast the body may be pushed out of what it is stuck in, in metres a second.
    float MaxDepenetrationVelocity() const { return maxDepenetrationVelocity; }
    void SetMaxDepenetrationVelocity(float value) { maxDepenetrationVelocity = value; }

    // In the body's own space. It is worked out anew, with the inertia, whenever the body's colliders change; a value
    // that was set holds until then.
    Vector3 CentreOfMass() const;
    Vector3 WorldCentreOfMass() const;
    void SetCentreOfMass(const Vector3& centre);

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    friend class ColliderPlace;
    friend class ContactReports;
    friend class Joint;
    friend class PhysicsWorld;

    Vector3 ToImpulse(const Vector3& force, ForceMode mode) const;
    void Wake();
    void WakeFor(const Vector3& push); // unless it is none
    void Changed();

    // True for numbers that physics can work with; others are logged once and must be left alone.
    bool IsUsable(const Vector3& value, const char* fault) const;

    // None until the simulation has taken it over.
    btRigidBody* BulletBody() const;

    // Called by PhysicsWorld.
    void Build();
    void FollowObject();
    void BeforeStep(float step);
    void StayBeforeObstacles();
    void AfterStep();

    void BuildShape();
    void PutWhereObjectIs();
    void PushTowardsTarget(float step);
    void ApplyForces(float step);
    void StayAsleep();
    float FreeShare(const Collider& part, const Vector3& middle, const Vector3& way) const;
    bool CanGoOn(const Vector3& newPosition, const Quaternion& newRotation);

    float mass = 1.0f;
    float damping = 0.0f;
    float angularDamping = 0.05f;
    float maxDepenetrationVelocity = 10.0f;
    bool gravity = true;
    bool kinematic = false;
    bool yields = false;
    Flags<BodyLocks> locks;
    CollisionDetection detection = CollisionDetection::Discrete;

    Vector3 velocity;
    Vector3 angularVelocity;

    // What the simulation keeps with the body.
    std::unique_ptr<SimulatedObject> simulated;
    Vector3 centreOfMass;
    Vector3 impulse; // gathered for the next step
    Vector3 angularImpulse;
    Vector3 angularChange;
    Vector3 velocityBefore; // the last step's contacts, as the next
    Vector3 angularVelocityBefore;
    Quaternion rotationBefore;
    Vector3 position; // of the object, as the simulation knows it
    Quaternion rotation;
    Vector3 targetPosition;
    Quaternion targetRotation;
    bool hasTarget = false;
    bool mustBuild = false;
    bool hasNewColliders = false;
    int depth = 0;
};
