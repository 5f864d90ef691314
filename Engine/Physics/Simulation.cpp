#include "Engine/Physics/Simulation.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/PhysicsMaterial.h"
#include "Engine/Physics/PhysicsWorld.h"
#include "Engine/Physics/Rigidbody.h"

#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <btBulletDynamicsCommon.h>

#include "Engine/Physics/BulletMaths.inl"

#include <array>
#include <bit>
#include <cstdlib>
#include <utility>

SimulatedObject::SimulatedObject() = default;
SimulatedObject::~SimulatedObject() = default;

bool SimulatedObject::FindLayers()
{
    const auto& rules = PhysicsWorld::Get().Settings().collidingLayers;
    const uint32_t oldLayers = std::exchange(layers, 0);
    const uint32_t oldColliding = std::exchange(collidingLayers, 0);
    for (const Collider* collider : colliders)
    {
        layers |= 1u << (collider->Object().Layer() & 31);
        collidingLayers |= rules[collider->Object().Layer() & 31];
    }
    return layers != oldLayers || collidingLayers != oldColliding;
}

void SimulatedObject::SetMoving(bool moving)
{
    isMoving = moving;
    object->setCollisionFlags((moving ? btCollisionObject::CF_KINEMATIC_OBJECT : btCollisionObject::CF_STATIC_OBJECT) |
                              (isTrigger ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0));
    object->forceActivationState(moving ? ACTIVE_TAG : ISLAND_SLEEPING);
}

namespace
{
// The part of an overlap that a step takes away: little for a calm pile, much where something is moved by hand and
// would otherwise go right through.
constexpr float CalmCorrection = 0.2f;
constexpr float MovedCorrection = 0.8f;

constexpr float RestingDepth = 0.002f; // metres; what is lifted out of the ground altogether falls back, and rocks
constexpr float SinkingDepth = 0.01f;  // metres, more than things that lie calmly have
constexpr float DefaultFriction = 0.6f;
constexpr float LeaningSpeed = 0.05f; // metres a second that a person gives to what holds him
constexpr float RoomAhead = 0.5f;     // of half the size of what moves

SimulatedObject& ObjectOf(const btCollisionObject* object)
{
    return *static_cast<SimulatedObject*>(object->getUserPointer());
}

// The library allocates and frees small things when shapes meet and part. Here they are kept for reuse, so that steps
// leave the heap alone.
class Memory
{
public:
    static void* Allocate(size_t size, int)
    {
        size += sizeof(Header);
        const size_t kind = size <= SmallSize ? (size + 15) / 16 : SmallKinds + std::bit_width(size - 1);
        Header* block = free[kind];
        if (block)
            free[kind] = block->next;
        else if (kind < SmallKinds)
            block = CutOff(kind * 16);
        else
            block = static_cast<Header*>(std::aligned_alloc(16, std::bit_ceil(size)));
        block->kind = kind;
        return block + 1;
    }

    static void Free(void* memory)
    {
        Header* block = static_cast<Header*>(memory) - 1;
        const size_t kind = block->kind;
        block->next = free[kind];
        free[kind] = block;
    }

private:
    union alignas(16) Header
    {
        size_t kind;
        Header* next;
    };

    // Small things lie side by side, as they are used together.
    static Header* CutOff(size_t size)
    {
        constexpr size_t sheetSize = 1 << 16;
        if (sheetRest < size)
        {
            sheet = static_cast<std::byte*>(std::aligned_alloc(64, sheetSize));
            sheetRest = sheetSize;
        }
        sheetRest -= size;
        return reinterpret_cast<Header*>(std::exchange(sheet, sheet + size));
    }

    static constexpr size_t SmallSize = 1024;
    static constexpr size_t SmallKinds = SmallSize / 16 + 1; // then one for each power of 2
    static inline std::array<Header*, SmallKinds + 64> free{};
    static inline std::byte* sheet = nullptr;
    static inline size_t sheetRest = 0;
};

struct PairFilter final : btOverlapFilterCallback
{
    bool needBroadphaseCollision(btBroadphaseProxy* proxy0, btBroadphaseProxy* proxy1) const override
    {
        const SimulatedObject& a = ObjectOf(static_cast<btCollisionObject*>(proxy0->m_clientObject));
        const SimulatedObject& b = ObjectOf(static_cast<btCollisionObject*>(proxy1->m_clientObject));
        if (!(a.layers & b.collidingLayers) || (a.body && a.body == b.body))
            return false;
        if (a.isTrigger || b.isTrigger)
            return a.body || b.body || a.isCarried || b.isCarried;
        return (a.body && !a.body->IsKinematic()) || (b.body && !b.body->IsKinematic());
    }
};

// Parts of one body may be on different layers.
bool PartsTouch(const btCollisionShape* shape0, const btCollisionShape* shape1)
{
    const auto* a = static_cast<const Collider*>(shape0->getUserPointer());
    const auto* b = static_cast<const Collider*>(shape1->getUserPointer());
    return !a || !b || PhysicsWorld::Get().Settings().DoTouch(a->Object().Layer(), b->Object().Layer());
}

bool HearsTriggers(const SceneObject& object)
{
    for (const auto& component : object.Components())
        if (const ComponentClassInfo& info = component->Class(); info.Has(Callback::TriggerEntered) ||
                                                                 info.Has(Callback::TriggerStayed) ||
                                                                 info.Has(Callback::TriggerExited))
            return true;
    return false;
}

bool HearsTriggers(const SimulatedObject& object)
{
    for (const Collider* collider : object.colliders)
        if (HearsTriggers(collider->Object()))
            return true;
    return object.body && HearsTriggers(object.body->Object());
}

// Whether a mesh has a triangle near a body of several parts. The ground's box holds all that stands on it, and without
// this each part would search the mesh for itself.
bool HasTriangleNear(const btBroadphaseProxy& mesh, const btBroadphaseProxy& parts)
{
    struct Finder final : btTriangleCallback
    {
        void processTriangle(btVector3*, int, int) override { hasFound = true; }
        bool hasFound = false;
    } finder;
    const auto& object = *static_cast<const btCollisionObject*>(mesh.m_clientObject);
    const auto& shape = static_cast<const btConcaveShape&>(*object.getCollisionShape());
    btVector3 low, high;
    btTransformAabb(parts.m_aabbMin, parts.m_aabbMax, shape.getMargin(), object.getWorldTransform().inverse(), low,
                    high);
    shape.processAllTriangles(&finder, low, high);
    return finder.hasFound;
}

bool AreApart(const btBroadphaseProxy& first, const btBroadphaseProxy& second)
{
    const auto shapeOf = [](const btBroadphaseProxy& proxy)
    { return static_cast<const btCollisionObject*>(proxy.m_clientObject)->getCollisionShape(); };
    if (shapeOf(first)->isConcave() && shapeOf(second)->isCompound())
        return !HasTriangleNear(first, second);
    return shapeOf(second)->isConcave() && shapeOf(first)->isCompound() && !HasTriangleNear(second, first);
}

// What lies only in the room ahead needs no closer look, and neither do triggers where nobody would be told: most are
// there for shots to find, such as the people in cars.
bool IsOfUse(const btBroadphaseProxy& first, const btBroadphaseProxy& second)
{
    if (!TestAabbAgainstAabb2(first.m_aabbMin, first.m_aabbMax, second.m_aabbMin, second.m_aabbMax))
        return false;
    const SimulatedObject& a = ObjectOf(static_cast<btCollisionObject*>(first.m_clientObject));
    const SimulatedObject& b = ObjectOf(static_cast<btCollisionObject*>(second.m_clientObject));
    return a.isTrigger || b.isTrigger ? HearsTriggers(a) || HearsTriggers(b) : !AreApart(first, second);
}

void CollideIfOfUse(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info)
{
    if (IsOfUse(*pair.m_pProxy0, *pair.m_pProxy1))
        return btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
    if (btCollisionAlgorithm* old = std::exchange(pair.m_algorithm, nullptr)) // its contacts go with it
    {
        old->~btCollisionAlgorithm();
        dispatcher.freeCollisionAlgorithm(old);
    }
}

class StepWorld final : public btDiscreteDynamicsWorld
{
public:
    using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;

    void Step(float seconds) { internalSingleStepSimulation(seconds); }

private:
    // Boxes are brought up to date when things move, so that queries between the steps are right too.
    void updateAabbs() override {}

    void solveConstraints(btContactSolverInfo& info) override
    {
        for (int i = 0; i < m_dispatcher1->getNumManifolds(); ++i)
            Prepare(*m_dispatcher1->getManifoldByIndexInternal(i), info.m_timeStep);
        btDiscreteDynamicsWorld::solveConstraints(info);
    }

    static void Prepare(btPersistentManifold& contact, float step)
    {
        SimulatedObject& a = ObjectOf(contact.getBody0());
        SimulatedObject& b = ObjectOf(contact.getBody1());
        const float correction = a.isMoving || b.isMoving ? MovedCorrection : CalmCorrection;
        const float fastest = std::min(FastestCorrection(a), FastestCorrection(b)) * step;
        const bool doesAYield = YieldsTo(a, b), doesBYield = YieldsTo(b, a);
        for (int i = 0; i < contact.getNumContacts(); ++i)
        {
            btManifoldPoint& point = contact.getContactPoint(i);
            if (point.getDistance() < -SinkingDepth)
                a.isSinking = b.isSinking = true;
            point.m_combinedFriction =
                std::sqrt(FrictionOf(a.ColliderAt(point.m_index0)) * FrictionOf(b.ColliderAt(point.m_index1)));
            point.m_contactPointFlags |= BT_CONTACT_FLAG_HAS_CONTACT_ERP;
            point.m_contactERP = std::min(correction, fastest / std::max(-point.getDistance(), 1e-6f));
            const float gap = std::max(point.getDistance(), 0.0f);
            if (doesAYield)
                StopBefore(b, a, -point.m_normalWorldOnB, gap / step);
            if (doesBYield)
                StopBefore(a, b, point.m_normalWorldOnB, gap / step);
        }
    }

    static bool YieldsTo(const SimulatedObject& person, const SimulatedObject& other)
    {
        return person.body && person.body->Yields() && other.body && !other.body->IsKinematic() &&
               other.body->Mass() > person.body->Mass() && !person.isTrigger && !other.isTrigger;
    }

    // Legs bring a person to his full speed in every step, and would shove any car along.
    static void StopBefore(const SimulatedObject& obstacle, const SimulatedObject& person, const btVector3& ahead,
                           float speedToTouch)
    {
        auto& walker = static_cast<btRigidBody&>(*person.object);
        const float recedes = ahead.dot(static_cast<const btRigidBody&>(*obstacle.object).getLinearVelocity());
        const float tooFast =
            ahead.dot(walker.getLinearVelocity()) - std::max(recedes, 0.0f) - speedToTouch - LeaningSpeed;
        if (tooFast > 0.0f)
            walker.setLinearVelocity(walker.getLinearVelocity() - ahead * tooFast);
    }

    static float FastestCorrection(const SimulatedObject& object)
    {
        return object.body && !object.body->IsKinematic() ? object.body->MaxDepenetrationVelocity() : INFINITY;
    }

    static float FrictionOf(const Collider& collider)
    {
        return collider.Material() ? std::max(collider.Material()->friction, 0.0f) : DefaultFriction;
    }
};
}

struct Simulation::Parts
{
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    PairFilter filter;
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    StepWorld world{&dispatcher, &broadphase, &solver, &configuration};
    int sortedLeaves = 0;
};

Simulation::Simulation()
{
    static const bool once = []
    {
        btAlignedAllocSetCustomAligned(Memory::Allocate, Memory::Free);
        gCompoundChildShapePairCallback = PartsTouch;
        gCompoundCompoundChildShapePairCallback = PartsTouch;
        return true;
    }();
    static_cast<void>(once);

    parts = std::make_unique<Parts>();
    parts->broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&parts->filter);
    parts->dispatcher.setNearCallback(CollideIfOfUse);
    parts->world.setGravity({0.0f, 0.0f, 0.0f}); // bodies get theirs with the other forces
    // Overlaps are undone by moving things apart, never by giving them speed.
    parts->world.getSolverInfo().m_splitImpulsePenetrationThreshold = INFINITY;
    parts->world.getSolverInfo().m_linearSlop = RestingDepth;
}

Simulation::~Simulation() = default;

btDiscreteDynamicsWorld& Simulation::World() const
{
    return parts->world;
}

void Simulation::Insert(SimulatedObject& object) const
{
    object.object->setUserPointer(&object);
    if (btRigidBody* body = btRigidBody::upcast(object.object.get()))
        return parts->world.addRigidBody(body, 1, ~0);

    // Things that stand still are known to the broadphase alone: the rest of a step never walks over them.
    btVector3 low, high;
    object.object->getCollisionShape()->getAabb(object.object->getWorldTransform(), low, high);
    object.object->setBroadphaseHandle(
        parts->broadphase.createProxy(low, high, 0, object.object.get(), 1, ~0, &parts->dispatcher));
}

void Simulation::TakeOut(SimulatedObject& object) const
{
    if (btRigidBody* body = btRigidBody::upcast(object.object.get()))
        return parts->world.removeRigidBody(body);

    btBroadphaseProxy* proxy = object.object->getBroadphaseHandle();
    parts->broadphase.destroyProxy(proxy, &parts->dispatcher);
    object.object->setBroadphaseHandle(nullptr);
}

void Simulation::Moved(SimulatedObject& object) const
{
    // Room ahead of what is moved spares most of the searches for what it may touch. What the simulation moves itself
    // has none: it would wake all that sleeps there.
    parts->broadphase.setVelocityPrediction(object.object->mergesSimulationIslands() ? 0.0f : RoomAhead);
    parts->world.updateSingleAabb(object.object.get());
}

void Simulation::WakeBodiesAround(const SimulatedObject& object) const
{
    struct Waker final : btBroadphaseAabbCallback
    {
        bool process(const btBroadphaseProxy* proxy) override
        {
            if (btRigidBody* body = btRigidBody::upcast(static_cast<btCollisionObject*>(proxy->m_clientObject)))
                body->activate();
            return true;
        }
    } waker;
    const btBroadphaseProxy* proxy = object.object->getBroadphaseHandle();
    const btVector3 near(0.05f, 0.05f, 0.05f);
    parts->broadphase.aabbTest(proxy->m_aabbMin - near, proxy->m_aabbMax + near, waker);
}

bool Simulation::IsPlace(const Vector3& position, const Quaternion& rotation)
{
    constexpr float worldSize = 1e6f;
    return position.SquaredLength() < worldSize * worldSize && std::isfinite(Dot(rotation, rotation));
}

void Simulation::Step(float seconds)
{
    parts->world.Step(seconds);

    // Things that stand still gather in a tree that becomes slow when many come one after the other, as in a new scene.
    // Sorting it whole serves better than the library's way of putting a few in anew each step, which buries the ground
    // deep in the tree, so that every query has to walk there. With larger groups it serves hardly better, but takes so
    // long that a player sees it.
    constexpr int groupSize = 16;
    parts->broadphase.m_fixedleft = 0;
    btDbvt& still = parts->broadphase.m_sets[1];
    if (still.m_leaves > parts->sortedLeaves * 5 / 4 + 16)
        still.optimizeTopDown(groupSize);
    else if (still.m_leaves >= parts->sortedLeaves / 2)
        return;
    parts->sortedLeaves = still.m_leaves;
}
