#include "Engine/Physics/PhysicsWorld.h"

#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Objects/Gliding.h"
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
template <class T>
void Forget(std::vector<T*>& list, const T* item)
{
    const auto place = std::find(list.begin(), list.end(), item);
    if (place != list.end())
        list.erase(place);
}

// Read back from a turned object a scale differs by rounding.
bool IsSameScale(const Vector3& a, const Vector3& b)
{
    return (a - b).SquaredLength() <= 1e-7f * b.SquaredLength();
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

void PhysicsWorld::ForgetFaults(const Component& component)
{
    std::erase_if(faults, [&](const auto& fault) { return fault.first == &component; });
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
        [this](SceneObject& object)
        {
            for (const auto& component : object.Components())
                if (auto* collider = static_cast<Collider*>(component->Class().Cast(*component, KeyOf<Collider>())))
                    PlaceAnew(*collider);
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
        PlaceAnew(*body.simulated->colliders.back());
    for (size_t i = bodyTriggers.size(); i-- > 0;)
        if (bodyTriggers[i]->body == &body)
            PlaceAnew(*bodyTriggers[i]->colliders.front());

    if (body.simulated->object)
    {
        simulation.WakeBodiesAround(*body.simulated);
        simulation.TakeOut(*body.simulated);
    }
    body.simulated = nullptr;
    body.velocity = body.angularVelocity = body.impulse = body.angularImpulse = body.angularChange = Vector3::Zero;
    body.hasTarget = false;
    Forget(bodies, &body);
    ForgetFaults(body);
}

void PhysicsWorld::Add(Collider& collider)
{
    collider.Object().ReportMoves(&moves);
    collider.isOn = true;
    if (collider.serial == 0)
        collider.serial = ++lastSerial;
    PlaceAnew(collider);
}

void PhysicsWorld::Remove(Collider& collider)
{
    if (!std::exchange(collider.isOn, false))
        return;
    TakeOut(collider);
    if (std::exchange(collider.waits, false))
        Forget(waiting, &collider);
    ForgetFaults(collider);
    contacts.ColliderGone(collider);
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
    if (btRigidBody* bullet = body.BulletBody())
        bullet->activate();
}

// Colliders

void PhysicsWorld::PlaceAnew(Collider& collider)
{
    if (!collider.isOn || collider.waits)
        return;
    TakeOut(collider);
    collider.waits = true;
    waiting.push_back(&collider);
    hasChanges = true;
}

void PhysicsWorld::TakeOut(Collider& collider)
{
    SimulatedObject* object = std::exchange(collider.simulated, nullptr);
    if (object && collider.alone)
    {
        simulation.WakeBodiesAround(*object);
        simulation.TakeOut(*object);
        Forget(moving, object);
        Forget(bodyTriggers, object);
        collider.alone = nullptr;
    }
    else if (object)
    {
        // The simulation still knows the shape until the body is made anew.
        Forget(object->colliders, &collider);
        retiredShapes.push_back(std::move(collider.shape));
        object->body->hasNewColliders = true;
        Changed(*object->body);
    }
    collider.shape = nullptr;
}

Rigidbody* PhysicsWorld::FindBody(const SceneObject& place)
{
    for (const SceneObject* object = &place; object; object = object->Parent())
        if (auto* body = object->Get<Rigidbody>(); body && body->simulated)
            return body;
    return nullptr;
}

void PhysicsWorld::Place(Collider& collider)
{
    collider.waits = false;
    Rigidbody* body = FindBody(collider.Object());
    if (!FitShape(collider, body && !collider.trigger))
        return;
    if (!body || collider.trigger)
        return PlaceAlone(collider, body);

    collider.simulated = body->simulated.get();
    collider.simulated->colliders.push_back(&collider);
    body->hasNewColliders = true;
    Changed(*body);
}

bool PhysicsWorld::FitShape(Collider& collider, bool isPartOfBody)
{
    collider.shapeScale = collider.Object().WorldScale();
    collider.outline = collider.ScaledShape(collider.shapeScale);
    if (!collider.outline.IsFinite())
    {
        ReportFault(collider, "has a size that is no number");
        return false;
    }
    collider.shape = collider.MakeShape(collider.shapeScale, isPartOfBody);
    collider.shape->setUserPointer(&collider);
    return true;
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
    object.FindLayers();
    simulation.Insert(object);
    MoveAlone(object);
    if (body)
        bodyTriggers.push_back(&object);
}

void PhysicsWorld::ShapeChanged(Collider& collider)
{
    if (!collider.alone || collider.trigger != collider.alone->isTrigger || collider.IsMesh())
        return PlaceAnew(collider);

    // Sensors change their size all the time.
    const std::unique_ptr<btCollisionShape> old = std::move(collider.shape);
    if (!FitShape(collider, false) || collider.shape->getShapeType() != old->getShapeType())
        return PlaceAnew(collider);
    collider.alone->object->setCollisionShape(collider.shape.get());
    MoveAlone(*collider.alone);
}

// Changes

void PhysicsWorld::TakeChanges()
{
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
    if (!hasChanges)
        return;

    std::swap(waiting, placing);
    for (Collider* collider : placing)
        Place(*collider);
    placing.clear();

    SortBodies();
    for (Rigidbody* body : bodies)
        if (body->mustBuild)
        {
            Disconnect(*body);
            body->Build();
        }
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
    if (body.depth != DepthOf(body.Object()))
        isOrderStale = hasChanges = true;
    body.FollowObject();
}

void PhysicsWorld::ColliderMoved(Collider& collider)
{
    SimulatedObject* object = collider.simulated;
    if (!object)
        return;
    if (object->body != FindBody(collider.Object()) ||
        !IsSameScale(collider.Object().WorldScale(), collider.shapeScale))
        return PlaceAnew(collider);
    if (collider.alone)
    {
        object->isCarried = true;
        MoveAlone(*object);
    }
    else if (collider.FindPlaceInBody())
        MovePart(collider);

    // Whom it can touch is decided when it is brought in.
    if (object->FindLayers() && object->object)
    {
        simulation.TakeOut(*object);
        simulation.Insert(*object);
    }
}

void PhysicsWorld::MovePart(Collider& collider)
{
    SimulatedObject& object = *collider.simulated;
    Rigidbody& body = *object.body;
    if (body.mustBuild || object.colliders.size() < 2)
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
    const Quaternion& rotation = collider.Object().Rotation();
    const Vector3 position = collider.Object().Position() + rotation * collider.outline.centre;
    if (!Simulation::IsPlace(position, rotation))
        return ReportFault(collider, "was put in a place that is no number");

    if (!object.isMoving)
    {
        if (!object.isTrigger)
            simulation.WakeBodiesAround(object);
        object.SetMoving(true);
        moving.push_back(&object);
    }
    object.hasMoved = true;
    object.object->setWorldTransform(ToBullet(position, rotation));
    simulation.Moved(object);
}

int PhysicsWorld::DepthOf(const SceneObject& object)
{
    int depth = 0;
    for (const SceneObject* parent = object.Parent(); parent; parent = parent->Parent())
        ++depth;
    return depth;
}

void PhysicsWorld::SortBodies()
{
    if (!std::exchange(isOrderStale, false))
        return;
    for (Rigidbody* body : bodies)
        body->depth = DepthOf(body->Object());
    std::stable_sort(bodies.begin(), bodies.end(),
                     [](const Rigidbody* a, const Rigidbody* b) { return a->depth < b->depth; });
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
        body->BeforeStep(step);
    simulation.Step(step);
    for (Rigidbody* body : bodies)
        body->StayBeforeObstacles();
    for (Rigidbody* body : bodies)
        body->AfterStep();
    ForgetMoves();
    SettleMoved();
    for (SimulatedObject* trigger : bodyTriggers)
        if (trigger->body->BulletBody()->isActive())
            MoveAlone(*trigger);

    contacts.Collect(simulation);
    contacts.Tell();
}

void PhysicsWorld::Animate(float)
{
    Update();
    Gliding::Show();
    ForgetMoves();
}

void PhysicsWorld::EndFrame()
{
    const size_t unknownMoves = moves.size();
    Gliding::TakeBack();
    ForgetMoves(unknownMoves);
}

// For moves that the simulation knows of. Once read, the objects are reported again when someone else moves them.
void PhysicsWorld::ForgetMoves(size_t first)
{
    for (size_t i = first; i < moves.size(); ++i)
        moves[i]->WorldMatrix();
    moves.resize(first);
}

void PhysicsWorld::SettleMoved()
{
    size_t kept = 0;
    for (SimulatedObject* object : moving)
        if (std::exchange(object->hasMoved, false))
            moving[kept++] = object;
        else
            object->SetMoving(false);
    moving.resize(kept);
}
