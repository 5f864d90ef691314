#pragma once

#include "Engine/Maths/Vector.h"

#include <vector>

// The way of one character along the corners of a path.
class NPCPathFollower
{
public:
    // The first corner is where the character stands.
    void Follow(const std::vector<Vector3>& newWaypoints);
    void Drop();

    // Where to go now from a position: the next corner, or straight to the destination when there is no path. The end
    // of a path that stops far from its destination is all that can be reached.
    Vector3 NextPoint(const Vector3& position, const Vector3& destination);

    bool IsFollowing() const { return !waypoints.empty(); }
    bool LastWaypointReached() const { return lastWaypointReached; }

    // True once when the path has been followed for so long that the way may have changed.
    bool IsOutdated();

    // True now and then while somebody who wants to go on doesn't get anywhere.
    bool IsHeldUp(const Vector3& position, bool wantsToGo);

private:
    std::vector<Vector3> waypoints;
    int currentWaypointIndex = -1;
    double getPathTime = -1.0; // -1 while a new path is awaited
    Vector3 end;               // of the last path
    bool hasEnd = false;
    bool lastWaypointReached = false;

    Vector3 progressPoint; // where one was at that time
    double progressTime = 0.0;
};
