#include "Engine/Physics/Rigidbody.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/CollisionShapes.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/PhysicsWorld.h"
#include "Engine/Physics/Simulation.h"
#include "Engine/Time/Time.h"

#include <btBulletDynamicsCommon.h>

#include "Engine/Physics/BulletMaths.inl"

#include <utility>

static const ComponentClass<Rigidbody> componentClass{"Rigidbody"};

namespace
{
// Below these speeds, in metres and radians a second, a body that rests on something may fall asleep.
constexpr float SleepSpeed = 0.05f;
constexpr float SleepTurn = 0.1f;

// The part of a shape, from its middle to its surface, that nothing gets into.
constexpr float SolidShare = 0.9f;
}

std::span<const EnumName> NamesOf(BodyLocks)
{
    static const std::vector<EnumName> names{{LockPositionX, "PositionX"}, {LockPositionY, "PositionY"},
                                             {LockPositionZ, "PositionZ"}, {LockRotationX, "RotationX"},
                                             {LockRotationY, "RotationY"}, {LockRotationZ, "RotationZ"}};
    return names;
}

Rigidbody::Rigidbody() = default;

Rigidbody::~Rigidbody()
{
    if (simulated)
        PhysicsWorld::Get().Remove(*this);
}

void Rigidbody::Describe(Fields& fields)
{
    fields("mass", mass)("damping", damping)("angularDamping", angularDamping)("gravity", gravity);
    fields("kinematic", kinematic)("yields", yields)("locks", locks)("detection", detection);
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
    WakeFor(value);
}

void Rigidbody::SetAngularVelocity(const Vector3& value)
{
    if (kinematic || !IsUsable(value, "was given an angular velocity that is no number"))
        return;
    angularVelocity = value;
    WakeFor(value);
}

void Rigidbody::ForgetHits()
{
    if (kinematic)
        return;
    SetVelocity(velocityBefore);
    SetAngularVelocity(angularVelocityBefore);
    Object().SetRotation(rotationBefore);
}

void Rigidbody::Wake()
{
    if (simulated)
        PhysicsWorld::Get().Wake(*this);
}

void Rigidbody::WakeFor(const Vector3& push)
{
    if (push.SquaredLength() != 0.0f)
        Wake();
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
    WakeFor(force);
}

void Rigidbody::AddForceAt(const Vector3& force, const Vector3& point, ForceMode mode)
{
    if (!IsUsable(force, "was given a force that is no number") ||
        !IsUsable(point, "was given a force at a point that is no number"))
        return;
    const Vector3 push = ToImpulse(force, mode);
    impulse += push;
    angularImpulse += Cross(point - WorldCentreOfMass(), push);
    WakeFor(force);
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
    WakeFor(torque);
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

void Rigidbody::SetMass(float kilograms)
{
    mass = kilograms;
    Changed();
}

void Rigidbody::SetUsesGravity(bool uses)
{
    if (gravity == uses)
        return;
    gravity = uses;
    Wake(); // a body that hangs still may be asleep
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
    if (locks.bits == bits)
        return;
    locks.bits = bits;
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

// The simulation's side

// Gives the simulation a new view of the body; its speed stays.
void Rigidbody::Build()
{
    mustBuild = false;
    const Simulation& simulation = PhysicsWorld::Get().GetSimulation();
    if (simulated->object)
    {
        simulation.WakeBodiesAround(*simulated);
        simulation.TakeOut(*simulated);
    }
    else
        simulated->object = std::make_unique<btRigidBody>(0.0f, nullptr, nullptr);

    BuildShape();
    simulated->FindLayers();
    btRigidBody& bullet = *BulletBody();
    const auto free = [&](BodyLocks lock) { return locks.Has(lock) ? 0.0f : 1.0f; };
    bullet.setLinearFactor({free(LockPositionX), free(LockPositionY), free(LockPositionZ)});
    bullet.setAngularFactor({free(LockRotationX), free(LockRotationY), free(LockRotationZ)});
    bullet.setSleepingThresholds(SleepSpeed, SleepTurn);
    bullet.setFlags(0); // spinning things don't wobble

    PutWhereObjectIs();
    simulation.Insert(*simulated);
    bullet.activate(true);
}

void Rigidbody::BuildShape()
{
    const std::vector<Collider*>& colliders = simulated->colliders;
    std::vector<CollisionShapes::Part> parts;
    for (Collider* collider : colliders)
    {
        collider->FindPlaceInBody();
        parts.push_back({collider->shape.get(), collider->positionInBody, collider->rotationInBody});
    }
    const CollisionShapes::Mass weight = CollisionShapes::MassOf(parts);
    if (std::exchange(hasNewColliders, false))
        centreOfMass = weight.centre;

    btRigidBody& bullet = *BulletBody();
    const bool isPlain = parts.size() == 1 && parts[0].position == centreOfMass && parts[0].rotation.w == 1.0f;
    std::unique_ptr<btCollisionShape> shape;
    if (parts.empty())
        shape = std::make_unique<btEmptyShape>();
    else if (!isPlain)
    {
        auto compound = std::make_unique<btCompoundShape>(parts.size() > 8, static_cast<int>(parts.size()));
        for (const CollisionShapes::Part& part : parts)
            compound->addChildShape(ToBullet(part.position - centreOfMass, part.rotation),
                                    const_cast<btCollisionShape*>(part.shape));
        shape = std::move(compound);
    }
    bullet.setCollisionShape(shape ? shape.get() : colliders.front()->shape.get());
    simulated->ownShape = std::move(shape);

    if (!(mass > 0.0f && std::isfinite(mass)))
        PhysicsWorld::Get().ReportFault(*this, "has a mass that is no number above 0");
    const float weighs = kinematic ? 0.0f : mass > 1e-3f ? std::min(mass, 1e9f) : 1e-3f;
    bullet.setMassProps(weighs, ToBullet(weight.inertia * weighs));
    bullet.setCollisionFlags(kinematic ? btCollisionObject::CF_KINEMATIC_OBJECT : 0);
}

void Rigidbody::PutWhereObjectIs()
{
    if (Simulation::IsPlace(Object().Position(), Object().Rotation()))
    {
        position = Object().Position();
        rotation = Object().Rotation();
    }
    else
        PhysicsWorld::Get().ReportFault(*this, "was put in a place that is no number");

    btRigidBody& bullet = *BulletBody();
    bullet.setWorldTransform(ToBullet(position + rotation * centreOfMass, rotation));
    bullet.setInterpolationWorldTransform(bullet.getWorldTransform());
    bullet.updateInertiaTensor();
}

void Rigidbody::FollowObject()
{
    if (!BulletBody() || (AreIdentical(Object().Position(), position) && AreIdentical(Object().Rotation(), rotation)))
        return;
    const Simulation& simulation = PhysicsWorld::Get().GetSimulation();
    if (!BulletBody()->isActive())
        simulation.WakeBodiesAround(*simulated);
    PutWhereObjectIs();
    BulletBody()->activate(true);
    simulation.Moved(*simulated);
}

void Rigidbody::BeforeStep(float step)
{
    if (kinematic)
        PushTowardsTarget(step);
    else if (BulletBody()->isActive())
        ApplyForces(step);
    velocityBefore = velocity;
    angularVelocityBefore = angularVelocity;
    rotationBefore = rotation;
}

void Rigidbody::PushTowardsTarget(float step)
{
    btVector3 speed(0.0f, 0.0f, 0.0f);
    btVector3 turn(0.0f, 0.0f, 0.0f);
    if (hasTarget && !Simulation::IsPlace(targetPosition, targetRotation))
    {
        hasTarget = false;
        PhysicsWorld::Get().ReportFault(*this, "was to move to a place that is no number");
    }
    btRigidBody& bullet = *BulletBody();
    if (hasTarget)
    {
        const Quaternion newRotation = targetRotation.Normalised();
        const btTransform target = ToBullet(targetPosition + newRotation * centreOfMass, newRotation);
        btTransformUtil::calculateVelocity(bullet.getWorldTransform(), target, step, speed, turn);
        bullet.activate(true); // kinematic ones wake up in no other way
    }
    bullet.setLinearVelocity(speed);
    bullet.setAngularVelocity(turn);
    velocity = FromBullet(speed);
    angularVelocity = FromBullet(turn);
    impulse = angularImpulse = angularChange = Vector3::Zero;
}

void Rigidbody::ApplyForces(float step)
{
    btRigidBody& bullet = *BulletBody();
    velocity += std::exchange(impulse, Vector3::Zero) * bullet.getInvMass();
    angularVelocity +=
        FromBullet(bullet.getInvInertiaTensorWorld() * ToBullet(std::exchange(angularImpulse, Vector3::Zero)));
    angularVelocity += std::exchange(angularChange, Vector3::Zero);
    if (gravity)
        velocity += PhysicsWorld::Get().Settings().gravity * step;

    velocity *= std::max(0.0f, 1.0f - damping * step);
    angularVelocity *= std::max(0.0f, 1.0f - angularDamping * step);
    bullet.setLinearVelocity(ToBullet(velocity) * bullet.getLinearFactor());
    bullet.setAngularVelocity(ToBullet(angularVelocity) * bullet.getAngularFactor());
    velocity = FromBullet(bullet.getLinearVelocity());
}

void Rigidbody::AfterStep()
{
    btRigidBody& bullet = *BulletBody();
    if (kinematic)
    {
        if (std::exchange(hasTarget, false))
            Object().SetPose(targetPosition, targetRotation);
        return FollowObject(); // which may also have gone along with a body above it
    }

    velocity = FromBullet(bullet.getLinearVelocity());
    angularVelocity = FromBullet(bullet.getAngularVelocity());
    if (!bullet.isActive())
        return StayAsleep();
    const Quaternion newRotation = FromBullet(bullet.getWorldTransform().getRotation());
    const Vector3 newPosition = FromBullet(bullet.getWorldTransform().getOrigin()) - newRotation * centreOfMass;
    if (!CanGoOn(newPosition, newRotation))
        return;
    Object().SetPose(newPosition, newRotation);
    position = Object().Position();
    rotation = Object().Rotation();
    bullet.setInterpolationWorldTransform(bullet.getWorldTransform());
    PhysicsWorld::Get().GetSimulation().Moved(*simulated);
}

// Also when a body above has taken the object along.
void Rigidbody::StayAsleep()
{
    if (AreIdentical(Object().Position(), position) && AreIdentical(Object().Rotation(), rotation))
        return;
    Object().SetPose(position, rotation);
    position = Object().Position(); // which may differ by rounding
    rotation = Object().Rotation();
}

// However fast the body and however thin the scenery, no part of it sinks in deeper than a little. The next step then
// stops it.
void Rigidbody::StayBeforeObstacles()
{
    btRigidBody& bullet = *BulletBody();
    if (kinematic || !bullet.isActive())
        return;
    const btTransform start = ToBullet(position + rotation * centreOfMass, rotation);
    const btTransform end = bullet.getWorldTransform();
    float share = 1.0f;
    for (const Collider* part : simulated->colliders)
    {
        const btVector3 middle = ToBullet(part->positionInBody - centreOfMass);
        const Vector3 from = FromBullet(start * middle);
        share = std::min(share, FreeShare(*part, from, FromBullet(end * middle) - from));
    }
    simulated->isSinking = false;
    if (share < 1.0f)
        bullet.setWorldTransform(btTransform(start.getRotation().slerp(end.getRotation(), share),
                                             start.getOrigin().lerp(end.getOrigin(), share)));

    // What is wedged gathers no speed, with which it would shoot off at the next touch.
    constexpr int wedged = 5; // steps; contacts have stopped anything else by then
    simulated->heldSteps = share < 0.01f ? simulated->heldSteps + 1 : 0;
    if (simulated->heldSteps < wedged)
        return;
    bullet.setLinearVelocity({0.0f, 0.0f, 0.0f});
    bullet.setAngularVelocity({0.0f, 0.0f, 0.0f});
}

// How much of its way the middle of a part can go until the part has met something.
float Rigidbody::FreeShare(const Collider& part, const Vector3& middle, const Vector3& way) const
{
    const float length = way.Length();
    if (!(length > 0.0f))
        return 1.0f;
    QueryShape shape = part.outline;
    const auto doContactsHold = [&](float reach)
    { return length < reach * SolidShare * 0.5f && !simulated->isSinking; };
    if (doContactsHold(std::min({shape.halfSize.x, shape.halfSize.y, shape.halfSize.z}) + shape.radius))
        return 1.0f; // whichever way it goes
    shape.rotation = rotation * part.rotationInBody;
    const float reach = shape.Reach(way / length);
    if (doContactsHold(reach))
        return 1.0f;
    const float room = reach * SolidShare;

    RaycastHit hits[16];
    const int count = Physics::RaycastAll(middle, way, length + room, hits,
                                          Physics::LayersTouchedBy(part.Object().Layer()), Triggers::Ignored);
    float free = length;
    for (int i = 0; i < count; ++i)
        if (const Rigidbody* body = hits[i].Body();
            !body || (body != this && detection != CollisionDetection::Discrete))
            free = std::min(free, std::max(hits[i].distance - room, 0.0f));
    return free / length;
}

bool Rigidbody::CanGoOn(const Vector3& newPosition, const Quaternion& newRotation)
{
    if (Simulation::IsPlace(newPosition, newRotation) && Simulation::IsPlace(velocity, newRotation) &&
        Simulation::IsPlace(angularVelocity, newRotation))
        return true;
    PhysicsWorld::Get().ReportFault(*this, "went out of the world and was put back");
    velocity = angularVelocity = Vector3::Zero;
    PutWhereObjectIs();
    return false;
}
