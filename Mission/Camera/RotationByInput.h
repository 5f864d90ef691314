#pragma once

#include "Engine/Maths/Curve.h"
#include "Engine/Maths/Quaternion.h"

// How fast input turns the camera.
struct RotationByInputParams
{
    Curve xSpeed; // of pitch, over the vertical input; in radians a second
    Curve ySpeed; // of yaw, over the horizontal input
    float speedMult = 1.0f;
    float yLimitMax = 0.0f; // of pitch, in degrees; positive looks down
    float yLimitMin = 0.0f;
};

// The pitch and yaw that a player turns with.
class RotationByInput
{
public:
    // Goes on from this view.
    void Take(const Quaternion& rotation);

    // One frame or step of input. Raw input is a speed already.
    Quaternion Turn(const Vector2& input, const RotationByInputParams& params, bool useRawInput = false);

    bool IsWithinLimits(const RotationByInputParams& params) const;

private:
    float rotX = 0.0f; // pitch, in radians
    float rotY = 0.0f; // yaw
};
