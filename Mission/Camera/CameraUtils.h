#pragma once

#include "Engine/Maths/Quaternion.h"

struct RotationByInputParams;

namespace CameraUtils
{
// Turned by Euler angles, in degrees.
Vector3 RotatedDir(const Vector3& dir, float angleAlpha, float angleBeta, float angleTetta);

// In radians: rotX from forward to the right, rotZ from the horizon upwards.
void ToSpherical(const Vector3& dir, float& rotX, float& rotZ);
Vector3 ToCartesian(float rotX, float rotZ);

// One step of input, however long the frame is. Here xSpeed is that of yaw and ySpeed that of pitch.
Quaternion CalculateCameraRotationByInput(const Quaternion& currentRotation, const Vector2& input,
                                          const RotationByInputParams& parameters);

// The same view with the horizon level.
Quaternion WithoutRoll(const Quaternion& rotation);

// A critically damped turn. The velocity is kept by the caller between calls.
Quaternion SmoothDamp(const Quaternion& rotation, Quaternion target, Vector4& velocity, float time);

// From the level axes of a view: x to its right, y up, z forward. Their lengths are those of the view's axes as seen
// from above.
Vector3 FromFlatFrame(const Quaternion& view, const Vector3& offset);

// Whether the player turns the view himself.
bool HasInput(const Vector2& input);

// A swipe comes as the way that the finger made in this frame. As a speed, it turns the view equally far at any frame
// rate.
float SwipeSpeed(float way);
}
