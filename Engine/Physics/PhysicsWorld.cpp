#include "Engine/Physics/PhysicsWorld.h"

#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/CollisionShapes.h"
#include "Engine/Physics/Joint.h"
#include "Engine/Physics/Ragdoll.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"

#include <btBulletDynamicsCommon.h>

#include "Engine/Physics/BulletMaths.inl"

#include <utility>

namespace
{
// Below these speeds, in metres and radians a second, a body that rests on something may fall asleep.
constexpr float SleepSpeed = 0.05f;
constexpr float SleepTurn = 0.1f;

// Nothing sane is farther away.
constexpr float WorldSize = 1e6f;

template <class T>
void Forget(std::vector<T*>& list, const T* item)
{
    const auto place = std::find(list.begin(), list.end(), item);
    if (place != list.end())
        list.erase(place);
}

bool AreSame(const Vector3& a, const Vector3& b)
{
    return a.x == b.x && a.y == b.y && a.z == b.z;
}

bool AreSame(const Quaternion& a, const Quaternion& b)
{
    return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w;
}

// Read back from a turned object a scale differs by rounding.
bool IsSameScale(const Vector3& a, const Vector3& b)
{
    return (a - b).SquaredLength() <= 1e-7f * b.SquaredLength();
}

// The nearest one at or above the object that is simulated.
Rigidbody* FindBody(const SceneObject& place)
{
    for (const SceneObject* object = &place; object; object = object->Parent())
        if (auto* body = object->Get<Rigidbody>(); body && body->IsActiveAndEnabled())
            return body;
    return nullptr;
}

// Set when such a thing is moved by hand: it then pushes what it meets, and wakes it.
void SetMoving(SimulatedObject& object, bool isMoving)
{
    object.isMoving = isMoving;
    object.object->setCollisionFlags(
        (isMoving ? btCollisionObject::CF_KINEMATIC_OBJECT : btCollisionObject::CF_STATIC_OBJECT) |
        (object.isTrigger ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0));
    object.object->forceActivationState(isMoving ? ACTIVE_TAG : ISLAND_SLEEPING);
}

// A part's resistance to turns about axes through a point of the body, for a mass of 1.
Vector3 InertiaAround(const Vector3& centre, const Vector3& partPosition, const Quaternion& partRotation,
                      const Vector3& own)
{
    const Vector3 away = partPosition - centre;
    Vector3 result = Vector3::One * away.SquaredLength() - away * away;
    for (const auto& [axis, resistance] :
         {std::pair(Vector3::Right, own.x), {Vector3::Up, own.y}, {Vector3::Forward, own.z}})
    {
        const Vector3 turned = partRotation * axis;
        result += turned * turned * resistance;
    }
    return result;
}

bool IsPlace(const Vector3& position, const Quaternion& rotation)
{
    return position.SquaredLength() < WorldSize * WorldSize && std::isfinite(Dot(rotation, rotation));
}
}

PhysicsWorld::PhysicsWorld()
{
    current = this;
}

PhysicsWorld::~PhysicsWorld()
{
    current = nullptr;
}

const PhysicsSettings& PhysicsWorld::Settings()
{
    if (!settings)
    {
        settings.emplace();
        Guarded("the physics settings", [&] { settings = PhysicsSettings::Load(); });
    }
    return *settings;
}

void PhysicsWorld::ReportFault(const Component& component, const char* fault)
{
    const std::pair<const Component*, const char*> entry(&component, fault);
    if (std::find(faults.begin(), faults.end(), entry) != faults.end())
        return;
    faults.push_back(entry);
    Log::Error("{} {}", component.ToText(), fault);
}

void PhysicsWorld::BeginFrame()
{
    // No step empties the lists while the game is paused.
    if (Time::Scale() == 0.0f)
        Update();
}

// What comes and goes

void PhysicsWorld::Add(Rigidbody& body)
{
    body.Object().ReportMoves(&moves);
    body.simulated = std::make_unique<SimulatedObject>();
    body.simulated->body = &body;
    body.hasNewColliders = true;
    bodies.push_back(&body);
    isOrderStale = true;
    Changed(body);

    // Colliders that are there already may now belong to this body.
    body.Object().Visit(
        [&](SceneObject& object)
        {
            for (const auto& component : object.Components())
                if (auto* collider = static_cast<Collider*>(component->Class().Cast(*component, KeyOf<Collider>())))
                    ShapeChanged(*collider);
            return true;
        });
}

void PhysicsWorld::Remove(Rigidbody& body)
{
    if (!body.simulated)
        return;
    Disconnect(body);

    // Its colliders find another body, or stand alone from now on.
    while (!body.simulated->colliders.empty())
        ShapeChanged(*body.simulated->colliders.back());
    for (size_t i = bodyTriggers.size(); i-- > 0;)
        if (bodyTriggers[i]->body == &body)
            ShapeChanged(*bodyTriggers[i]->colliders.front());

    if (body.simulated->object)
    {
        simulation.WakeBodiesAround(*body.simulated);
        simulation.TakeOut(*body.simulated);
    }
    body.simulated = nullptr;
    Forget(bodies, &body);
    std::erase_if(faults, [&](const auto& fault) { return fault.first == &body; });
    body.velocity = body.angularVelocity = body.impulse = body.angularImpulse = body.angularChange = Vector3::Zero;
    body.hasTarget = false;
}

void PhysicsWorld::Add(Collider& collider)
{
    collider.Object().ReportMoves(&moves);
    if (collider.serial == 0)
        collider.serial = ++lastSerial;
    collider.waits = true;
    waiting.push_back(&collider);
    hasChanges = true;
}

void PhysicsWorld::Remove(Collider& collider)
{
    if (!collider.simulated && !collider.waits)
        return;
    TakeOut(collider);
    contacts.ColliderGone(collider);
}

void PhysicsWorld::ShapeChanged(Collider& collider)
{
    if (!collider.simulated)
        return;
    TakeOut(collider);
    collider.waits = true;
    waiting.push_back(&collider);
    hasChanges = true;
}

void PhysicsWorld::TakeOut(Collider& collider)
{
    if (collider.waits)
    {
        collider.waits = false;
        Forget(waiting, &collider);
    }
    if (SimulatedObject* object = std::exchange(collider.simulated, nullptr))
    {
        if (collider.alone)
        {
            simulation.WakeBodiesAround(*object);
            simulation.TakeOut(*object);
            Forget(moving, object);
            Forget(bodyTriggers, object);
            collider.alone = nullptr;
        }
        else
        {
            // The simulation still knows the shape until the body is made anew.
            Forget(object->colliders, &collider);
            retiredShapes.push_back(std::move(collider.shape));
            object->body->hasNewColliders = true;
            Changed(*object->body);
        }
    }
    collider.shape = nullptr;
}

void PhysicsWorld::Add(Joint& joint)
{
    joints.push_back(&joint);
    hasChanges = true;
}

void PhysicsWorld::Remove(Joint& joint)
{
    joint.Disconnect();
    Forget(joints, &joint);
}

void PhysicsWorld::Disconnect(const Rigidbody& body)
{
    for (Joint* joint : joints)
        if (joint->Joins(body))
            joint->Disconnect();
}

void PhysicsWorld::Changed(Rigidbody& body)
{
    body.mustBuild = true;
    hasChanges = true;
}

void PhysicsWorld::Wake(Rigidbody& body)
{
    if (body.simulated->object)
        body.simulated->object->activate();
}

// Changes

void PhysicsWorld::TakeChanges()
{
    hasChanges = false;
    for (const Ref<SceneObject>& object : moves)
        if (object)
            ObjectMoved(*object);
    moves.clear();
    for (SimulatedObject* object : reshaped)
    {
        static_cast<btCompoundShape&>(*object->ownShape).recalculateLocalAabb();
        object->object->activate();
        simulation.Moved(*object);
    }
    reshaped.clear();

    std::swap(waiting, placing);
    for (Collider* collider : placing)
        Place(*collider);
    placing.clear();

    SortBodies();
    for (Rigidbody* body : bodies)
        if (body->mustBuild)
            Build(*body);
    retiredShapes.clear();
    for (Joint* joint : joints)
        joint->Connect();
    hasChanges = false;
}

void PhysicsWorld::ObjectMoved(const SceneObject& object)
{
    object.WorldMatrix(); // once read, the next move is reported again
    if (!object.IsActiveInHierarchy())
        return;
    for (const auto& component : object.Components())
    {
        const ComponentClassInfo& info = component->Class();
        if (auto* collider = static_cast<Collider*>(info.Cast(*component, KeyOf<Collider>())))
            ColliderMoved(*collider);
        else if (auto* body = static_cast<Rigidbody*>(info.Cast(*component, KeyOf<Rigidbody>())))
            BodyMoved(*body);
    }
}

void PhysicsWorld::BodyMoved(Rigidbody& body)
{
    if (!body.simulated || !body.simulated->object)
        return;
    if (AreSame(body.Object().Position(), body.position) && AreSame(body.Object().Rotation(), body.rotation))
        return;
    btRigidBody& bullet = *body.BulletBody();
    if (!bullet.isActive())
        simulation.WakeBodiesAround(*body.simulated);
    PutBody(body);
    bullet.activate();
    simulation.Moved(*body.simulated);
}

void PhysicsWorld::ColliderMoved(Collider& collider)
{
    SimulatedObject* object = collider.simulated;
    if (!object)
        return;
    if (object->body != FindBody(collider.Object()) ||
        !IsSameScale(collider.Object().WorldScale(), collider.shapeScale))
        return ShapeChanged(collider);
    if (collider.alone)
        MoveAlone(*object);
    else if (FindPlaceInBody(collider))
        MovePart(collider);
    UpdateLayers(*object);
}

void PhysicsWorld::MovePart(Collider& collider)
{
    SimulatedObject& object = *collider.simulated;
    Rigidbody& body = *object.body;
    if (!object.object || body.mustBuild || object.colliders.size() < 2)
        return Changed(body);
    const auto part = std::find(object.colliders.begin(), object.colliders.end(), &collider) - object.colliders.begin();
    static_cast<btCompoundShape&>(*object.ownShape)
        .updateChildTransform(static_cast<int>(part),
                              ToBullet(collider.positionInBody - body.centreOfMass, collider.rotationInBody), false);
    if (std::find(reshaped.begin(), reshaped.end(), &object) == reshaped.end())
        reshaped.push_back(&object);
}

void PhysicsWorld::MoveAlone(SimulatedObject& object)
{
    const Collider& collider = *object.colliders.front();
    const SceneObject& place = collider.Object();
    const Quaternion& rotation = place.Rotation();
    const Vector3 position = place.Position() + rotation * collider.shapeCentre;
    if (!IsPlace(position, rotation))
        return ReportFault(collider, "was put in a place that is no number");

    if (!object.isMoving)
    {
        if (!object.isTrigger)
            simulation.WakeBodiesAround(object);
        SetMoving(object, true);
        moving.push_back(&object);
    }
    object.hasMoved = true;
    object.object->setWorldTransform(ToBullet(position, rotation));
    simulation.Moved(object);
}

// Whether it is elsewhere in the body than before. Worked out from one parent to the next, so that the same pose always
// gives the same numbers, wherever the body is.
bool PhysicsWorld::FindPlaceInBody(Collider& collider)
{
    const Rigidbody& body = *collider.simulated->body;
    Vector3 position = Vector3::Zero;
    Quaternion rotation;
    for (const SceneObject* object = &collider.Object(); object != &body.Object(); object = object->Parent())
    {
        position = object->LocalPosition() + object->LocalRotation() * (object->LocalScale() * position);
        rotation = object->LocalRotation() * rotation;
    }
    position = position * body.scale + rotation * collider.shapeCentre;
    if (AreSame(position, collider.positionInBody) && AreSame(rotation, collider.rotationInBody))
        return false;
    collider.positionInBody = position;
    collider.rotationInBody = rotation;
    return true;
}

void PhysicsWorld::UpdateLayers(SimulatedObject& object)
{
    uint32_t layers = 0;
    uint32_t colliding = 0;
    for (const Collider* collider : object.colliders)
    {
        layers |= 1u << (collider->Object().Layer() & 31);
        colliding |= Settings().collidingLayers[collider->Object().Layer() & 31];
    }
    if (layers == object.layers && colliding == object.collidingLayers)
        return;
    object.layers = layers;
    object.collidingLayers = colliding;
    if (object.object && object.object->getBroadphaseHandle())
    {
        // Whom it can touch is decided when it is brought in.
        simulation.TakeOut(object);
        simulation.Insert(object);
    }
}

// Things without a body of their own

void PhysicsWorld::Place(Collider& collider)
{
    collider.waits = false;
    Rigidbody* body = FindBody(collider.Object());
    collider.shapeScale = collider.Object().WorldScale();
    collider.shapeCentre = collider.ScaledShape(collider.shapeScale).centre;
    if (!collider.ScaledShape(collider.shapeScale).IsFinite())
        return ReportFault(collider, "has a size that is no number");
    collider.shape = collider.MakeShape(collider.shapeScale, body && !collider.trigger);
    collider.shape->setUserPointer(&collider);
    if (!body || collider.trigger)
        return PlaceAlone(collider, body);

    collider.simulated = body->simulated.get();
    collider.simulated->colliders.push_back(&collider);
    body->hasNewColliders = true;
    Changed(*body);
}

void PhysicsWorld::PlaceAlone(Collider& collider, Rigidbody* body)
{
    collider.alone = std::make_unique<SimulatedObject>();
    SimulatedObject& object = *collider.alone;
    collider.simulated = &object;
    object.body = body;
    object.isTrigger = collider.trigger;
    object.colliders.push_back(&collider);
    object.object = std::make_unique<btCollisionObject>();
    object.object->setCollisionShape(collider.shape.get());
    UpdateLayers(object);
    simulation.Insert(object);
    MoveAlone(object);
    if (body)
        bodyTriggers.push_back(&object);
}

void PhysicsWorld::SettleMoved()
{
    std::erase_if(moving,
                  [](SimulatedObject* object)
                  {
                      const bool settles = !std::exchange(object->hasMoved, false);
                      if (settles)
                          SetMoving(*object, false);
                      return settles;
                  });
}

// Bodies

void PhysicsWorld::SortBodies()
{
    if (!std::exchange(isOrderStale, false))
        return;
    for (Rigidbody* body : bodies)
    {
        body->depth = 0;
        for (const SceneObject* object = body->Object().Parent(); object; object = object->Parent())
            ++body->depth;
        const SceneObject* parent = body->Object().Parent();
        body->isNested = parent && FindBody(*parent);
    }
    std::stable_sort(bodies.begin(), bodies.end(),
                     [](const Rigidbody* a, const Rigidbody* b) { return a->depth < b->depth; });
}

void PhysicsWorld::Build(Rigidbody& body)
{
    body.mustBuild = false;
    SimulatedObject& object = *body.simulated;
    const bool isNew = !object.object;
    Disconnect(body);
    if (isNew)
        object.object = std::make_unique<btRigidBody>(0.0f, nullptr, nullptr);
    else
    {
        simulation.WakeBodiesAround(object);
        simulation.TakeOut(object);
    }

    btRigidBody& bullet = *body.BulletBody();
    if (!IsSameScale(body.Object().WorldScale(), body.scale))
        body.scale = body.Object().WorldScale();
    BuildShape(body);
    UpdateLayers(object);
    const auto free = [&](int lock) { return body.locks & lock ? 0.0f : 1.0f; };
    bullet.setLinearFactor({free(LockPositionX), free(LockPositionY), free(LockPositionZ)});
    bullet.setAngularFactor({free(LockRotationX), free(LockRotationY), free(LockRotationZ)});
    bullet.setSleepingThresholds(SleepSpeed, SleepTurn);
    bullet.setFlags(0); // spinning things don't wobble

    const bool isContinuous = body.detection != CollisionDetection::Discrete;
    btVector3 centre;
    btScalar radius;
    bullet.getCollisionShape()->getBoundingSphere(centre, radius);
    bullet.setCcdMotionThreshold(isContinuous ? radius * 0.5f : 0.0f);
    bullet.setCcdSweptSphereRadius(isContinuous ? radius * 0.4f : 0.0f);

    PutBody(body);
    simulation.Insert(object);
    bullet.activate(true);
}

// Gives the body one shape of all its colliders, and its mass to where they are, each as heavy as it is large.
void PhysicsWorld::BuildShape(Rigidbody& body)
{
    SimulatedObject& object = *body.simulated;
    Vector3 centre;
    float volume = 0.0f;
    for (Collider* collider : object.colliders)
    {
        FindPlaceInBody(*collider);
        const float own = CollisionShapes::PropertiesOf(*collider->shape).volume;
        centre += collider->positionInBody * own;
        volume += own;
    }
    if (std::exchange(body.hasNewColliders, false))
        body.centreOfMass = volume > 0.0f ? centre / volume : Vector3::Zero;

    if (!(body.mass > 0.0f && std::isfinite(body.mass)))
        ReportFault(body, "has a mass that is no number above 0");
    const float mass = body.mass > 1e-3f ? std::min(body.mass, 1e9f) : 1e-3f;
    Vector3 inertia;
    for (const Collider* collider : object.colliders)
    {
        const auto [own, resistance] = CollisionShapes::PropertiesOf(*collider->shape);
        inertia += InertiaAround(centre / volume, collider->positionInBody, collider->rotationInBody, resistance) *
                   (mass * own / volume);
    }
    if (object.colliders.empty())
        inertia = Vector3::One * mass;

    btRigidBody& bullet = *body.BulletBody();
    const Collider* only = object.colliders.size() == 1 ? object.colliders.front() : nullptr;
    if (only && only->positionInBody == body.centreOfMass && AreSame(only->rotationInBody, Quaternion::Identity))
    {
        bullet.setCollisionShape(only->shape.get());
        object.ownShape = nullptr;
    }
    else if (object.colliders.empty())
    {
        auto shape = std::make_unique<btEmptyShape>();
        bullet.setCollisionShape(shape.get());
        object.ownShape = std::move(shape);
    }
    else
    {
        auto shape =
            std::make_unique<btCompoundShape>(object.colliders.size() > 8, static_cast<int>(object.colliders.size()));
        for (const Collider* collider : object.colliders)
            shape->addChildShape(ToBullet(collider->positionInBody - body.centreOfMass, collider->rotationInBody),
                                 collider->shape.get());
        bullet.setCollisionShape(shape.get());
        object.ownShape = std::move(shape);
    }

    bullet.setMassProps(body.kinematic ? 0.0f : mass, ToBullet(body.kinematic ? Vector3::Zero : inertia));
    bullet.setCollisionFlags(body.kinematic ? btCollisionObject::CF_KINEMATIC_OBJECT : 0);
}

void PhysicsWorld::PutBody(Rigidbody& body)
{
    const SceneObject& object = body.Object();
    if (IsPlace(object.Position(), object.Rotation()))
    {
        body.position = object.Position();
        body.rotation = object.Rotation();
    }
    else
        ReportFault(body, "was put in a place that is no number");

    btRigidBody& bullet = *body.BulletBody();
    bullet.setWorldTransform(ToBullet(body.position + body.rotation * body.centreOfMass, body.rotation));
    bullet.setInterpolationWorldTransform(bullet.getWorldTransform());
    bullet.updateInertiaTensor();
}

// Steps

void PhysicsWorld::Simulate(float step)
{
    for (Ragdoll* ragdoll : ragdolls)
        ragdoll->FollowAnimator();
    for (Rigidbody* body : bodies)
        if (body->hasTarget && !body->kinematic)
        {
            body->hasTarget = false;
            body->Object().SetPose(body->targetPosition, body->targetRotation);
        }
    Update();

    for (Rigidbody* body : bodies)
        body->kinematic ? PushTowardsTarget(*body, step) : ApplyForces(*body, step);
    simulation.Step(step);
    for (Rigidbody* body : bodies)
        ReadResults(*body);

    // The objects moved with their bodies. Once read, they are reported again when someone else moves them.
    for (const Ref<SceneObject>& object : moves)
        object->WorldMatrix();
    moves.clear();
    SettleMoved();
    for (SimulatedObject* trigger : bodyTriggers)
        if (trigger->body->simulated->object->isActive())
            MoveAlone(*trigger);

    contacts.Collect(simulation);
    contacts.Tell();
}

void PhysicsWorld::PushTowardsTarget(Rigidbody& body, float step)
{
    btRigidBody& bullet = *body.BulletBody();
    btVector3 velocity(0.0f, 0.0f, 0.0f);
    btVector3 turn(0.0f, 0.0f, 0.0f);
    if (body.hasTarget && !IsPlace(body.targetPosition, body.targetRotation))
    {
        body.hasTarget = false;
        ReportFault(body, "was to move to a place that is no number");
    }
    if (body.hasTarget)
    {
        const Quaternion rotation = body.targetRotation.Normalised();
        const btTransform target = ToBullet(body.targetPosition + rotation * body.centreOfMass, rotation);
        btTransformUtil::calculateVelocity(bullet.getWorldTransform(), target, step, velocity, turn);
        bullet.activate();
    }
    bullet.setLinearVelocity(velocity);
    bullet.setAngularVelocity(turn);
    body.impulse = body.angularImpulse = body.angularChange = Vector3::Zero;
    body.velocity = body.velocityBefore = FromBullet(velocity);
    body.angularVelocity = FromBullet(turn);
}

void PhysicsWorld::ApplyForces(Rigidbody& body, float step)
{
    btRigidBody& bullet = *body.BulletBody();
    if (!bullet.isActive())
        return;
    const btVector3 turn =
        bullet.getInvInertiaTensorWorld() * ToBullet(std::exchange(body.angularImpulse, Vector3::Zero));
    Vector3 velocity = body.velocity + std::exchange(body.impulse, Vector3::Zero) * bullet.getInvMass();
    Vector3 angularVelocity =
        body.angularVelocity + FromBullet(turn) + std::exchange(body.angularChange, Vector3::Zero);
    if (body.gravity)
        velocity += Settings().gravity * step;

    velocity *= std::max(0.0f, 1.0f - body.damping * step);
    angularVelocity *= std::max(0.0f, 1.0f - body.angularDamping * step);
    bullet.setLinearVelocity(ToBullet(velocity) * bullet.getLinearFactor());
    bullet.setAngularVelocity(ToBullet(angularVelocity) * bullet.getAngularFactor());
    body.velocityBefore = FromBullet(bullet.getLinearVelocity());
}

void PhysicsWorld::ReadResults(Rigidbody& body)
{
    btRigidBody& bullet = *body.BulletBody();
    if (body.kinematic)
    {
        if (std::exchange(body.hasTarget, false))
            body.Object().SetPose(body.targetPosition, body.targetRotation);
        // It goes along with a body above it.
        return BodyMoved(body);
    }

    body.velocity = FromBullet(bullet.getLinearVelocity());
    body.angularVelocity = FromBullet(bullet.getAngularVelocity());
    if (!bullet.isActive())
        return;
    const Quaternion rotation = FromBullet(bullet.getWorldTransform().getRotation());
    const Vector3 position = FromBullet(bullet.getWorldTransform().getOrigin()) - rotation * body.centreOfMass;
    if (!IsPlace(position, rotation) || !IsPlace(body.velocity, rotation) || !IsPlace(body.angularVelocity, rotation))
    {
        ReportFault(body, "went out of the world and was put back");
        body.velocity = body.angularVelocity = Vector3::Zero;
        bullet.setLinearVelocity({0.0f, 0.0f, 0.0f});
        bullet.setAngularVelocity({0.0f, 0.0f, 0.0f});
        return PutBody(body);
    }
    body.Object().SetPose(position, rotation);
    body.position = body.Object().Position();
    body.rotation = body.Object().Rotation();
    bullet.setInterpolationWorldTransform(bullet.getWorldTransform());
    simulation.Moved(*body.simulated);
}
