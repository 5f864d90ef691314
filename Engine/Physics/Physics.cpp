#include "Engine/Physics/Physics.h"

#include "Engine/Log/Log.h"
#include "Engine/Maths/Matrix4.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/CollisionShapes.h"
#include "Engine/Physics/NearColliders.h"
#include "Engine/Physics/PhysicsWorld.h"
#include "Engine/Physics/Rigidbody.h"

#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <btBulletDynamicsCommon.h>

#include "Engine/Physics/BulletMaths.inl"

#include <utility>
#include <variant>

// Metres. Looking through a small box is quicker than following a line.
constexpr float ShortQueryLength = 3.0f;

// What queries know of a collider: its shape at its place.
class ColliderPlace
{
public:
    explicit ColliderPlace(const Collider& collider) : shape(*collider.shape), isMesh(collider.IsMesh())
    {
        const SimulatedObject& object = *collider.simulated;
        const btTransform& place = object.object->getWorldTransform();
        if (collider.alone)
            transform = place;
        else
            transform = place * ToBullet(collider.positionInBody - object.body->centreOfMass, collider.rotationInBody);
        if (!isMesh)
        {
            geometry = collider.outline;
            geometry.centre = FromBullet(transform.getOrigin());
            geometry.rotation = FromBullet(transform.getRotation());
        }
    }

    bool Raycast(const Ray& ray, float length, float& distance, Vector3& normal) const;
    bool Sweep(const btConvexShape& moved, const btTransform& from, const btTransform& to, float& part, Vector3& normal,
               Vector3& point) const;
    bool Touches(const btConvexShape& other, const btTransform& place) const;
    bool Touches(const QueryShape& ball) const;

private:
    bool RaycastThroughBox(const Ray& ray, float length, float& distance, Vector3& normal) const;

    const btCollisionShape& shape;
    btTransform transform;
    QueryShape geometry;
    bool isMesh;
};

bool ColliderPlace::Raycast(const Ray& ray, float length, float& distance, Vector3& normal) const
{
    if (!isMesh)
        return geometry.Raycast(ray, length, distance, normal);
    if (length <= ShortQueryLength && shape.isConcave())
        return RaycastThroughBox(ray, length, distance, normal);

    const Vector3 end = ray.At(length);
    btCollisionWorld::ClosestRayResultCallback result(ToBullet(ray.origin), ToBullet(end));
    result.m_flags |= btTriangleRaycastCallback::kF_FilterBackfaces;
    btCollisionWorld::rayTestSingle(ToBullet(ray.origin, {}), ToBullet(end, {}), nullptr, &shape, transform, result);
    if (!(result.m_closestHitFraction < 1.0f))
        return false;
    distance = result.m_closestHitFraction * length;
    normal = FromBullet(result.m_hitNormalWorld).Normalised();
    return true;
}

bool ColliderPlace::RaycastThroughBox(const Ray& ray, float length, float& distance, Vector3& normal) const
{
    struct NearestTriangle final : btTriangleRaycastCallback
    {
        using btTriangleRaycastCallback::btTriangleRaycastCallback;
        btVector3 normal{0.0f, 0.0f, 0.0f};

        btScalar reportHit(const btVector3& hitNormal, btScalar part, int, int) override
        {
            normal = hitNormal;
            return part;
        }
    } nearest(transform.invXform(ToBullet(ray.origin)), transform.invXform(ToBullet(ray.At(length))),
              btTriangleRaycastCallback::kF_FilterBackfaces);
    btVector3 low = nearest.m_from, high = nearest.m_from;
    low.setMin(nearest.m_to);
    high.setMax(nearest.m_to);
    static_cast<const btConcaveShape&>(shape).processAllTriangles(&nearest, low, high);
    if (!(nearest.m_hitFraction < 1.0f))
        return false;
    distance = nearest.m_hitFraction * length;
    normal = FromBullet(transform.getBasis() * nearest.normal).Normalised();
    return true;
}

bool ColliderPlace::Sweep(const btConvexShape& moved, const btTransform& from, const btTransform& to, float& part,
                          Vector3& normal, Vector3& point) const
{
    btCollisionWorld::ClosestConvexResultCallback result(from.getOrigin(), to.getOrigin());
    btCollisionWorld::objectQuerySingle(&moved, from, to, nullptr, &shape, transform, result, 0.0f);
    if (!(result.m_closestHitFraction < 1.0f) || Touches(moved, from))
        return false;
    part = result.m_closestHitFraction;
    normal = FromBullet(result.m_hitNormalWorld);
    point = FromBullet(result.m_hitPointWorld);
    return true;
}

namespace
{
bool DoTouch(const btConvexShape& a, const btTransform& placeA, const btConvexShape& b, const btTransform& placeB)
{
    btGjkEpaSolver2::sResults result;
    const btVector3 between = placeB.getOrigin() - placeA.getOrigin();
    const bool areApart = btGjkEpaSolver2::Distance(&a, placeA, &b, placeB, between, result);
    return !areApart || result.distance <= a.getMargin() + b.getMargin();
}
}

bool ColliderPlace::Touches(const btConvexShape& other, const btTransform& place) const
{
    if (shape.isConvex())
        return DoTouch(static_cast<const btConvexShape&>(shape), transform, other, place);

    struct Tester final : btTriangleCallback
    {
        const btConvexShape& other;
        btTransform place;
        bool touches = false;

        Tester(const btConvexShape& other, const btTransform& place) : other(other), place(place) {}

        void processTriangle(btVector3* corners, int, int) override
        {
            btTriangleShape triangle(corners[0], corners[1], corners[2]);
            triangle.setMargin(0.0f);
            touches = touches || DoTouch(triangle, btTransform::getIdentity(), other, place);
        }
    } tester(other, transform.inverse() * place);
    btVector3 low, high;
    other.getAabb(tester.place, low, high);
    static_cast<const btConcaveShape&>(shape).processAllTriangles(&tester, low, high);
    return tester.touches;
}

bool ColliderPlace::Touches(const QueryShape& ball) const
{
    if (isMesh)
        return Touches(btSphereShape(ball.radius), ToBullet(ball.centre, {}));
    return (geometry.ClosestPoint(ball.centre) - ball.centre).SquaredLength() <= ball.radius * ball.radius;
}

namespace
{
// Boxes are compared in all directions at once: the processor can't foretell a branch for each side.
MatrixColumn Sides(const btVector3& corner)
{
    return std::bit_cast<MatrixColumn>(corner);
}

bool Meet(const btDbvtVolume& a, const btDbvtVolume& b)
{
    const auto apart = (Sides(a.Mins()) > Sides(b.Maxs())) | (Sides(b.Mins()) > Sides(a.Maxs()));
    return !(apart[0] | apart[1] | apart[2]);
}

// Gives the colliders near a query to a function, those left out that the query doesn't want.
template <class Visit>
class Search final
{
public:
    Search(LayerMask layers, Triggers triggers, Visit visit) : layers(layers), triggers(triggers), visit(visit) {}

    // The visitor may shorten the length meanwhile.
    void Along(const Vector3& from, const Vector3& direction, const float& length, const Vector3& halfSize)
    {
        if (length < ShortQueryLength)
            return In({from + direction * (length * 0.5f),
                       halfSize + Vector3{std::abs(direction.x), std::abs(direction.y), std::abs(direction.z)} *
                                      (length * 0.5f)});
        Line line{Sides(ToBullet(from)), {}, Sides(ToBullet(halfSize)), length};
        for (int axis = 0; axis < 3; ++axis)
            line.inverse[axis] = direction[axis] == 0.0f ? BT_LARGE_FLOAT : 1.0f / direction[axis];
        for (const btDbvt& tree : Tree().m_sets)
            if (float entry; tree.m_root && line.Enters(*tree.m_root, entry))
                Follow(line, *tree.m_root);
    }

    void In(const Bounds& bounds)
    {
        const btDbvtVolume box = btDbvtVolume::FromMM(ToBullet(bounds.Low()), ToBullet(bounds.High()));
        for (const btDbvt& tree : Tree().m_sets)
            if (tree.m_root && Meet(tree.m_root->volume, box))
                Descend(box, *tree.m_root);
    }

private:
    void Descend(const btDbvtVolume& box, const btDbvtNode& root)
    {
        const btDbvtNode* node = &root;
        while (!node->isleaf())
        {
            const bool first = Meet(node->childs[1]->volume, box);
            const bool second = Meet(node->childs[0]->volume, box);
            if (!first && !second)
                return;
            if (first && second)
                Descend(box, *node->childs[1]);
            node = node->childs[second ? 0 : 1];
        }
        // The tree leaves room around what moves.
        const auto* proxy = static_cast<const btBroadphaseProxy*>(node->data);
        if (Meet(btDbvtVolume::FromMM(proxy->m_aabbMin, proxy->m_aabbMax), box))
            VisitLeaf(*node);
    }

    void VisitLeaf(const btDbvtNode& leaf)
    {
        const auto* proxy = static_cast<const btBroadphaseProxy*>(leaf.data);
        const auto& object =
            *static_cast<SimulatedObject*>(static_cast<btCollisionObject*>(proxy->m_clientObject)->getUserPointer());
        if (object.isTrigger && triggers == Triggers::Ignored)
            return;
        for (Collider* collider : object.colliders)
            if (layers.Has(collider->Object().Layer()))
                visit(*collider);
    }

    struct Line
    {
        MatrixColumn from, inverse;
        MatrixColumn halfSize;
        const float& length;

        bool Enters(const btDbvtNode& node, float& distance) const
        {
            const MatrixColumn low = (Sides(node.volume.Mins()) - halfSize - from) * inverse;
            const MatrixColumn high = (Sides(node.volume.Maxs()) + halfSize - from) * inverse;
            const MatrixColumn in = low < high ? low : high;
            const MatrixColumn out = low < high ? high : low;
            distance = std::max(std::max(in[0], in[1]), in[2]);
            const float end = std::min(std::min(out[0], out[1]), out[2]);
            return distance <= end && distance < length && end > 0.0f;
        }
    };

    // The nearer half first: what is found there may spare the other.
    void Follow(const Line& line, const btDbvtNode& node)
    {
        if (node.isleaf())
            return VisitLeaf(node);
        float distances[2];
        const bool isEntered[] = {line.Enters(*node.childs[0], distances[0]),
                                  line.Enters(*node.childs[1], distances[1])};
        const int nearer = isEntered[1] && (!isEntered[0] || distances[1] < distances[0]);
        if (isEntered[nearer])
            Follow(line, *node.childs[nearer]);
        if (isEntered[!nearer] && distances[!nearer] < line.length)
            Follow(line, *node.childs[!nearer]);
    }

    static btDbvtBroadphase& Tree()
    {
        PhysicsWorld::Get().Update();
        return static_cast<btDbvtBroadphase&>(*PhysicsWorld::Get().GetSimulation().World().getBroadphase());
    }

    LayerMask layers;
    Triggers triggers;
    Visit visit;
};

// A shape of the library, without the heap.
class SweptShape
{
public:
    explicit SweptShape(const QueryShape& shape) : place(ToBullet(shape.centre, shape.rotation))
    {
        constexpr float smallest = 0.0005f;
        const Vector3 half = Max(shape.halfSize, Vector3::One * smallest);
        if (shape.radius <= 0.0f)
        {
            btBoxShape& box = made.emplace<btBoxShape>(ToBullet(half));
            box.setMargin(std::min(0.01f, 0.2f * std::min({half.x, half.y, half.z})));
        }
        else if (shape.halfSize.y > 0.0f)
            made.emplace<btCapsuleShape>(shape.radius, 2.0f * shape.halfSize.y);
        else
            made.emplace<btSphereShape>(shape.radius);
    }

    const btConvexShape& Shape() const
    {
        return std::visit([](const auto& shape) -> const btConvexShape& { return shape; }, made);
    }

    const btTransform place;

private:
    struct None : btSphereShape
    {
        None() : btSphereShape(1.0f) {}
    };
    std::variant<None, btSphereShape, btBoxShape, btCapsuleShape> made;
};

// Once, since who asks so does it in every frame.
void ReportNoNumber()
{
    static bool isReported = false;
    if (!std::exchange(isReported, true))
        Log::Error("A physics query has a number that is none");
}

// A direction of length 1, or false for a query that can find nothing.
bool Prepare(const Vector3& origin, Vector3& direction, float& length)
{
    if (!origin.IsFinite() || !direction.IsFinite() || std::isnan(length))
    {
        ReportNoNumber();
        return false;
    }
    direction = direction.Normalised();
    length = std::min(length, 1e5f);
    return length > 0.0f && !direction.IsZero();
}

template <class Visit>
void VisitRayHit(const Ray& ray, float& length, Collider& collider, const Visit& visit)
{
    RaycastHit hit;
    if (!ColliderPlace(collider).Raycast(ray, length, hit.distance, hit.normal))
        return;
    hit.point = ray.At(hit.distance);
    hit.collider = &collider;
    visit(hit, length);
}

template <class Visit>
void VisitRayHits(const Vector3& origin, Vector3 direction, float length, LayerMask layers, Triggers triggers,
                  Visit visit)
{
    if (!Prepare(origin, direction, length))
        return;
    const Ray ray{origin, direction};
    Search search(layers, triggers, [&](Collider& collider) { VisitRayHit(ray, length, collider, visit); });
    search.Along(origin, direction, length, Vector3::Zero);
}

template <class Visit>
void VisitSweepHits(const QueryShape& shape, Vector3 direction, float length, LayerMask layers, Triggers triggers,
                    Visit visit)
{
    if (!shape.IsFinite() || !Prepare(shape.centre, direction, length))
        return;
    const SweptShape swept(shape);
    const btTransform end(swept.place.getBasis(), ToBullet(shape.centre + direction * length));
    float reach = length;
    Search search(layers, triggers,
                  [&](Collider& collider)
                  {
                      RaycastHit hit;
                      float part;
                      if (!ColliderPlace(collider).Sweep(swept.Shape(), swept.place, end, part, hit.normal, hit.point))
                          return;
                      hit.distance = part * length;
                      hit.collider = &collider;
                      visit(hit, reach);
                  });
    search.Along(shape.centre, direction, reach, shape.WorldBounds().extents);
}

// Keeps the nearest hit, and shortens the query to it.
auto Nearest(RaycastHit& nearest)
{
    nearest = {};
    return [&nearest](const RaycastHit& hit, float& length)
    {
        if (nearest.collider && hit.distance >= nearest.distance)
            return;
        nearest = hit;
        length = hit.distance;
    };
}

auto Gather(std::span<RaycastHit> hits, int& count)
{
    return [hits, &count](const RaycastHit& hit, float&)
    {
        if (count < static_cast<int>(hits.size()))
            hits[count++] = hit;
    };
}

template <class Visit>
void VisitTouched(const QueryShape& shape, LayerMask layers, Triggers triggers, Visit visit)
{
    if (!shape.IsFinite())
        return ReportNoNumber();
    const SweptShape own(shape);
    const bool isBall = shape.radius > 0.0f && shape.halfSize.IsZero();
    Search search(layers, triggers,
                  [&](Collider& collider)
                  {
                      const ColliderPlace place(collider);
                      if (isBall ? place.Touches(shape) : place.Touches(own.Shape(), own.place))
                          visit(collider);
                  });
    search.In(shape.WorldBounds());
}
}

Rigidbody* RaycastHit::Body() const
{
    return collider ? collider->Body() : nullptr;
}

SceneObject& Collision::OtherRoot() const
{
    return collider->Object().Root();
}

bool Physics::Raycast(const Vector3& origin, const Vector3& direction, float length, RaycastHit& nearest,
                      LayerMask layers, Triggers triggers)
{
    VisitRayHits(origin, direction, length, layers, triggers, Nearest(nearest));
    return nearest.collider;
}

void NearColliders::Find(const Bounds& box, LayerMask layers, Triggers triggers)
{
    colliders.clear();
    if (!box.centre.IsFinite() || !box.extents.IsFinite())
        return ReportNoNumber();
    Search search(layers, triggers, [this](Collider& collider) { colliders.push_back(&collider); });
    search.In(box);
}

bool NearColliders::Raycast(const Vector3& origin, Vector3 direction, float length, RaycastHit& nearest) const
{
    const auto keepNearest = Nearest(nearest);
    if (!Prepare(origin, direction, length))
        return false;
    for (Collider* collider : colliders)
        VisitRayHit({origin, direction}, length, *collider, keepNearest);
    return nearest.collider;
}

bool Physics::Raycast(const Vector3& origin, const Vector3& direction, float length, LayerMask layers,
                      Triggers triggers)
{
    RaycastHit hit;
    return Raycast(origin, direction, length, hit, layers, triggers);
}

int Physics::RaycastAll(const Vector3& origin, const Vector3& direction, float length, std::span<RaycastHit> hits,
                        LayerMask layers, Triggers triggers)
{
    int count = 0;
    VisitRayHits(origin, direction, length, layers, triggers, Gather(hits, count));
    return count;
}

bool Physics::Linecast(const Vector3& from, const Vector3& to, RaycastHit& nearest, LayerMask layers, Triggers triggers)
{
    return Raycast(from, to - from, Distance(from, to), nearest, layers, triggers);
}

bool Physics::Sweep(const QueryShape& shape, const Vector3& direction, float length, RaycastHit& nearest,
                    LayerMask layers, Triggers triggers)
{
    VisitSweepHits(shape, direction, length, layers, triggers, Nearest(nearest));
    return nearest.collider;
}

int Physics::SweepAll(const QueryShape& shape, const Vector3& direction, float length, std::span<RaycastHit> hits,
                      LayerMask layers, Triggers triggers)
{
    int count = 0;
    VisitSweepHits(shape, direction, length, layers, triggers, Gather(hits, count));
    return count;
}

bool Physics::IsTouching(const QueryShape& shape, LayerMask layers, Triggers triggers)
{
    bool isTouching = false;
    VisitTouched(shape, layers, triggers, [&](Collider&) { isTouching = true; });
    return isTouching;
}

int Physics::Overlap(const QueryShape& shape, std::span<Collider*> colliders, LayerMask layers, Triggers triggers)
{
    size_t count = 0;
    VisitTouched(shape, layers, triggers,
                 [&](Collider& collider)
                 {
                     if (count < colliders.size())
                         colliders[count++] = &collider;
                 });
    return static_cast<int>(count);
}

LayerMask Physics::LayersTouchedBy(int layer)
{
    return {PhysicsWorld::Get().Settings().collidingLayers[layer & 31]};
}

const Vector3& Physics::Gravity()
{
    return PhysicsWorld::Get().Settings().gravity;
}
