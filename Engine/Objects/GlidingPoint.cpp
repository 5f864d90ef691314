#include "Engine/Objects/GlidingPoint.h"

#include "Engine/Objects/Gliding.h"
#include "Engine/Time/Time.h"

#include <cmath>

static constexpr float FastestMark = 1.5f; // metres in a step; a farther way leads to something else

Vector3 GlidingPoint::Follow(const Vector3& place)
{
    if (const auto steps = static_cast<float>(std::round((Time::PhysicsNow() - lastStep) / Time::Step())); steps > 0.0f)
        before = Lerp(place, after, 1.0f / steps); // of a long frame only the last one counts
    else if (place != after)
        before = place; // a frame has moved it
    after = place;
    lastStep = Time::PhysicsNow();
    return Distance(before, after) > FastestMark ? after : Lerp(before, after, Gliding::Progress());
}
