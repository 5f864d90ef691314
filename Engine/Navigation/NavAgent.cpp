/*
 * Walks an object along a planned path. SetDestination starts a path request, Frame takes over the
 * corners once the request is done and moves on from corner to corner, and Move steers, brakes and
 * turns. isPlanNew marks the time between asking and taking over, when nextCorner does not yet fit
 * the plan. With speed 0 the corners still advance, but the object is left to whoever else moves
 * it.
 */
#include "Engine/Navigation/NavAgent.h"

#include "Engine/Navigation/NavObstacle.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"

static const ComponentClass<NavAgent> componentClass{"NavAgent"};

namespace
{
constexpr float GroundRadius = 2.0f;      // m, where ground is looked for
constexpr float CornerRadius = 0.4f;      // m, a corner this near is reached
constexpr float DestinationChange = 0.2f; // m, worth a new plan
constexpr double PlanLifeTime = 1.0;      // s
constexpr float ObstacleSight = 1.5f;     // m
}

void NavAgent::Describe(Fields& fields)
{
    fields("speed", speed)("angularSpeed", angularSpeed)("acceleration", acceleration)("areas", areas);
    fields("updatePosition", updatePosition)("updateRotation", updateRotation);
}

void NavAgent::SwitchedOn()
{
    // The list is folded into the mask once and then emptied, so switching on again keeps the
    // mask. An empty list leaves the mask as it is, at first all areas.
    if (!areas.empty())
    {
        areaMask = 0;
        for (const NavArea area : areas)
            areaMask |= NavAreaBit(area);
        areas.clear();
    }
    // Only looks for ground; unlike Warp, it does not move the object there.
    isOnMesh = NavMesh::NearestPoint(Object().Position(), GroundRadius, areaMask).has_value();
}

void NavAgent::SwitchedOff()
{
    path.Cancel();
    hasDestination = false;
    isOnMesh = false;
    velocity = {};
}

bool NavAgent::Warp(const Vector3& position)
{
    // Looked up before anything changes, so that a failure leaves path and position alone.
    const std::optional<Vector3> ground = NavMesh::NearestPoint(position, GroundRadius, areaMask);
    if (!ground)
        return false;
    path.Cancel();
    hasDestination = false;
    Object().SetPosition(*ground);
    isOnMesh = true;
    return true;
}

bool NavAgent::SetDestination(const Vector3& position)
{
    if (!IsOnNavMesh() || !position.IsFinite())
        return false;
    // Measured from the stored destination, so small moves add up: a target creeping 0.15 m per
    // call is replanned at the second call, at 0.3 m.
    const bool isNew = !hasDestination || Distance(position, destination) > DestinationChange;
    if (isNew)
        destination = position;
    hasDestination = true;
    // A new place is planned at once, even while a request is pending. The same place is planned
    // again only when none is pending and the last plan is over a second old.
    if (isNew || (!path.IsPending() && Time::Now() - planTime > PlanLifeTime))
        Plan();
    return true;
}

void NavAgent::Plan()
{
    path.Start(Object().Position(), destination, areaMask);
    planTime = Time::Now();
    isPlanNew = true;
}

Vector3 NavAgent::SteeringTarget() const
{
    const std::vector<Vector3>& corners = path.Corners();
    return hasDestination && nextCorner < corners.size() ? corners[nextCorner] : Object().Position();
}

float NavAgent::RemainingDistance() const
{
    const std::vector<Vector3>& corners = path.Corners();
    // Infinity rather than 0, so that a caller waiting for a short distance does not take a
    // missing path for an arrival.
    if (!hasDestination || corners.empty() || isPlanNew)
        return INFINITY;
    // With corners at 0, 3 and 7 m on a line and the object at 1 m heading for the second, this is
    // 2 + 4 = 6.
    float distance = Distance(Object().Position(), SteeringTarget());
    for (size_t i = nextCorner; i + 1 < corners.size(); ++i)
        distance += Distance(corners[i], corners[i + 1]);
    return distance;
}

void NavAgent::Frame()
{
    if (isPlanNew && !path.IsPending())
    {
        isPlanNew = false;
        // Corner 0 is treated as the start, so the walk heads for corner 1.
        nextCorner = 1;
    }
    const std::vector<Vector3>& corners = path.Corners();
    // Height is ignored, several close corners can be passed in one frame, and the last corner is
    // never passed.
    while (nextCorner + 1 < corners.size() &&
           Distance(Object().Position().Flat(), corners[nextCorner].Flat()) < CornerRadius)
        ++nextCorner;
    if (speed > 0.0f && isOnMesh && Time::Delta() > 0.0f)
        Move(Time::Delta());
}

void NavAgent::Move(float delta)
{
    const Vector3 way = SteeringTarget() - Object().Position();
    // Also true without a path; SteeringTarget is then the object's own position, so the wanted
    // velocity is zero.
    const bool isLast = nextCorner + 1 >= path.Corners().size();
    Vector3 wanted;
    // Otherwise wanted stays zero and the agent brakes gradually. Towards the last corner the
    // speed is at most four times the distance left: 3.5 m/s begins to fall at 0.875 m, and at 0.5
    // m it is 2 m/s.
    if (!isStopped && hasDestination)
        wanted =
            AroundObstacles(way.Flat().Normalised()) * (isLast ? std::min(speed, way.Flat().Length() * 4.0f) : speed);
    velocity = MoveTowards(velocity, wanted, acceleration * delta);
    // The velocity is worked out even when the position is not updated, so another mover can read
    // it.
    if (updatePosition && !velocity.IsZero())
        Object().SetPosition(NavMesh::MoveAlong(Object().Position(), Object().Position() + velocity * delta, areaMask));
    // At a crawl the direction is too unsteady to face. Leaving out the height keeps the object
    // upright.
    if (updateRotation && velocity.Flat().Length() > 0.1f)
        Object().SetRotation(
            TurnTowards(Object().Rotation(), Quaternion::LookRotation(velocity.Flat()), angularSpeed * delta));
}

Vector3 NavAgent::AroundObstacles(const Vector3& direction) const
{
    // Only the first obstacle in the way is steered round; later ones in the list wait until it no
    // longer matters.
    for (const NavObstacle* obstacle : NavObstacle::Standing())
    {
        const Vector3 to = (obstacle->Object().Position() - Object().Position()).Flat();
        const float distance = to.Length();
        // Skips what is too far away, beside or behind, and the agent's own object. A zero
        // direction skips everything.
        if (distance > obstacle->Radius() + ObstacleSight || Dot(to, direction) <= 0.0f ||
            &obstacle->Object() == &Object())
            continue;
        // Past the nearer side, the more the nearer it is.
        const Vector3 side = to - direction * Dot(to, direction);
        // How far the straight way cuts into the obstacle: with radius 1 and a centre 0.3 m to the
        // side, 0.7 m.
        const float missing = obstacle->Radius() - side.Length();
        if (missing <= 0.0f)
            continue;
        // Heading straight for the centre there is no nearer side, so it goes to the right.
        const Vector3 aside = side.IsZero() ? Cross(Vector3::Up, direction) : -side.Normalised();
        // With 2 m left to the edge and 0.7 m missing it leans 2 : 0.7 aside; at the edge it goes
        // purely sideways.
        return (direction * std::max(distance - obstacle->Radius(), 0.0f) + aside * missing).Normalised();
    }
    return direction;
}
