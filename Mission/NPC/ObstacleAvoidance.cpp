#include "Mission/NPC/ObstacleAvoidance.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/HumanoidMovementController.h"

#include <cmath>

namespace
{
constexpr float AvoidanceAnglePerTick = 10.0f; // degrees, as the next
constexpr float AvoidanceMinDiffForTick = 3.0f;
constexpr double AvoidObstacleTime = 1.0; // seconds, as the next two
constexpr double MaxTimeWithoutTick = 0.2;
constexpr double SameSideTime = 3.0;
constexpr float LargeAvoidAngle = 45.0f; // degrees, more than round a corner or a passer-by
constexpr float SpeedMultiplerOnBlockedForward = 0.2f;
constexpr float NotAvoiding = -1.0f;

Quaternion TurnBy(float degrees)
{
    return Quaternion::Euler(0.0f, degrees, 0.0f);
}

Vector3 MoveDirection(const HumanoidMovementInput& input)
{
    const Vector3 ahead = input.lookDirection.Flat().Normalised();
    return (ahead * input.forwardInput + Cross(ahead, -Vector3::Up) * input.sideInput).Normalised();
}
}

void ObstacleAvoidance::SensorBlocked(CollisionSensorType sensorType)
{
    switch (sensorType)
    {
    case CollisionSensorType::Front:
        frontBlocked = true;
        break;
    case CollisionSensorType::Right:
        rightBlocked = true;
        break;
    case CollisionSensorType::Left:
        leftBlocked = true;
        break;
    }
}

void ObstacleAvoidance::Steer(HumanoidMovementInput& input, const SceneObject& body, bool isNearCorner)
{
    if (frontBlocked)
    {
        if (IsTurnDue(input, body))
            TurnFurther();
        avoidStartTime = Time::Now();
    }
    if (currentAvoidAngle == NotAvoiding || (isNearCorner && std::abs(currentAvoidAngle) < LargeAvoidAngle))
        return;

    if (!input.aimInput)
        input.lookDirection = TurnBy(currentAvoidAngle) * input.lookDirection;
    else // the eyes stay on the target
    {
        const Vector3 local = body.ToLocalDirection(TurnBy(currentAvoidAngle) * MoveDirection(input));
        input.forwardInput = local.z;
        input.sideInput = local.x;
    }
    if (frontBlocked)
        input.forwardInput *= SpeedMultiplerOnBlockedForward;
    if (Time::Now() - avoidStartTime > AvoidObstacleTime)
    {
        lastAvoidAngle = std::remainder(currentAvoidAngle, 360.0f);
        currentAvoidAngle = NotAvoiding;
        lastChangeAvoidAngleTime = -1.0;
    }
}

bool ObstacleAvoidance::IsTurnDue(const HumanoidMovementInput& input, const SceneObject& body) const
{
    return currentAvoidAngle == NotAvoiding ||
           Angle(TurnBy(currentAvoidAngle) * MoveDirection(input), body.Forward()) < AvoidanceMinDiffForTick ||
           (lastChangeAvoidAngleTime >= 0.0 && Time::Now() - lastChangeAvoidAngleTime > MaxTimeWithoutTick);
}

void ObstacleAvoidance::TurnFurther()
{
    const bool isSameObstacle = currentAvoidAngle == NotAvoiding && std::abs(lastAvoidAngle) >= LargeAvoidAngle &&
                                Time::Now() - avoidStartTime < SameSideTime;
    if (isSameObstacle) // on round it, not back to where one came from
        currentAvoidAngle = std::copysign(AvoidanceAnglePerTick, lastAvoidAngle);
    else if (rightBlocked && leftBlocked)
        currentAvoidAngle += currentAvoidAngle >= 0.0f ? AvoidanceAnglePerTick : -AvoidanceAnglePerTick;
    else if (rightBlocked)
        currentAvoidAngle -= AvoidanceAnglePerTick;
    else if (leftBlocked)
        currentAvoidAngle += AvoidanceAnglePerTick;
    lastChangeAvoidAngleTime = Time::Now();
}
