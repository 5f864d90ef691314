#pragma once

#include "Engine/Maths/Curve.h"

struct CameraFovControllerSettings
{
    Curve fovMultiplierPerSpeedCurve; // over metres a physics step
    float fovLerpRate = 10.0f;        // a second

    void Describe(auto& fields)
    {
        fields("fovMultiplierPerSpeedCurve", fovMultiplierPerSpeedCurve)("fovLerpRate", fovLerpRate);
    }
};

// A behaviour whose view widens with speed.
class IFOVControlled
{
public:
    virtual ~IFOVControlled() = default;

    virtual const CameraFovControllerSettings& GetCameraFovControllerSettings() const = 0;
};

// Widens the view smoothly while a behaviour is the current one.
class CameraFovController
{
public:
    // The settings stay with their behaviour.
    explicit CameraFovController(const CameraFovControllerSettings& settings);

    // What to multiply the field of view with.
    float GetFOV(float speed);

private:
    const CameraFovControllerSettings* settings;
    float lastFOVMultiplier = 1.0f;
    double lastCallTime;
};
