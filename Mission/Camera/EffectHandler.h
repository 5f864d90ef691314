#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Mission/Camera/ICameraManager.h"

// Shakes the view for a moment after a hit, and sways it while somebody runs.
class EffectHandler
{
public:
    void StartCameraEffect(CameraEffect effect);
    void StopCameraEffect();

    // What one frame adds: a turn of the camera, and its field of view in degrees.
    void GetCameraParameters(Quaternion& rotation, float& fieldOfView);

private:
    void Hit(Quaternion& rotation, float& fieldOfView);
    void Run(Quaternion& rotation);

    CameraEffect curEffect = CameraEffect::None;
    float curHitEffectTime = 0.0f; // left, in seconds
    float runEffectTime = 0.0f;    // since the start
    Vector2 randomAngles;          // pitch and yaw of the hit, in degrees
};
