#pragma once

#include "Engine/Maths/Quaternion.h"

class Camera;

// A view on its way to that of the camera.
class CameraTransform
{
public:
    CameraTransform() = default;

    // Begins at the camera's view.
    explicit CameraTransform(const Camera& camera);

    // Called after the camera was placed: moves on towards its view and puts the camera there instead. Ends after
    // timeMax seconds, once both are nearly the same; false then.
    bool Interpolate(Camera& camera, float speed, float timeMax);

private:
    bool HasArrived(const Camera& camera) const;

    Vector3 pos;
    Quaternion rot;
    float fov = 0.0f;
    Vector3 posVel;
    Vector3 rotVel;
    float fovVel = 0.0f;
    float timeout = 0.0f;    // since the start
    float speedRatio = 1.0f; // falls to 0
};
