#include "Mission/Common/Stay.h"

#include "Engine/Time/Time.h"

bool Stay::Lasts(const Vector3& position, float radius, double seconds)
{
    if (!place || Distance(position, *place) > radius)
    {
        place = position;
        startTime = Time::PhysicsNow();
    }
    return Time::PhysicsNow() - startTime > seconds;
}
