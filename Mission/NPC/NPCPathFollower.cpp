#include "Mission/NPC/NPCPathFollower.h"

#include "Engine/Time/Time.h"

namespace
{
constexpr double PathLifeTime = 5.0;            // seconds
constexpr float DistanceForNextWaypoint = 1.0f; // metres, as the next two
constexpr float ReachOfPathEnd = 2.0f;
constexpr float MinProgress = 0.5f;
constexpr double TimeForProgress = 1.5; // seconds
}

void NPCPathFollower::Follow(const std::vector<Vector3>& newWaypoints)
{
    waypoints.assign(newWaypoints.begin(), newWaypoints.end());
    currentWaypointIndex = waypoints.size() > 1 ? 1 : 0;
    lastWaypointReached = false;
    getPathTime = Time::Now();
    hasEnd = !waypoints.empty();
    if (hasEnd)
        end = waypoints.back();
}

void NPCPathFollower::Drop()
{
    waypoints.clear();
    currentWaypointIndex = -1;
    hasEnd = false;
}

Vector3 NPCPathFollower::NextPoint(const Vector3& position, const Vector3& destination)
{
    if (waypoints.empty())
    {
        const bool isNoWay = hasEnd && Distance(end.Flat(), destination.Flat()) > ReachOfPathEnd;
        if (!isNoWay)
            return destination;
        return Distance(position, end) < DistanceForNextWaypoint ? position : end;
    }

    const Vector3 next = waypoints[currentWaypointIndex];
    if (Distance(position, next) < DistanceForNextWaypoint &&
        ++currentWaypointIndex >= static_cast<int>(waypoints.size()) - 1)
    {
        waypoints.clear();
        currentWaypointIndex = -1;
        lastWaypointReached = true;
    }
    return next;
}

bool NPCPathFollower::IsOutdated()
{
    if (waypoints.empty() || getPathTime < 0.0 || Time::Now() - getPathTime <= PathLifeTime)
        return false;
    getPathTime = -1.0;
    return true;
}

bool NPCPathFollower::IsHeldUp(const Vector3& position, bool wantsToGo)
{
    const bool isDue = Time::Now() - progressTime > TimeForProgress;
    const bool hasMoved = Distance(position, progressPoint) > MinProgress;
    if (wantsToGo && !hasMoved && !isDue)
        return false;
    progressPoint = position;
    progressTime = Time::Now();
    return wantsToGo && !hasMoved;
}
