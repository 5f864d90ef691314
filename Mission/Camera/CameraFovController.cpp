#include "Mission/Camera/CameraFovController.h"

#include "Engine/Maths/Scalar.h"
#include "Engine/Time/Time.h"

CameraFovController::CameraFovController(const CameraFovControllerSettings& settings)
    : settings(&settings), lastCallTime(Time::Now())
{
}

float CameraFovController::GetFOV(float speed)
{
    const float deltaTime = static_cast<float>(Time::Now() - lastCallTime);
    lastCallTime = Time::Now();
    const float goal = settings->fovMultiplierPerSpeedCurve.Evaluate(speed);
    lastFOVMultiplier = Lerp(lastFOVMultiplier, goal, deltaTime * settings->fovLerpRate);
    return lastFOVMultiplier;
}
