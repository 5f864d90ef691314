#pragma once

#include "Engine/Maths/Quaternion.h"

namespace CameraUtils
{
// The same view with the horizon level.
Quaternion WithoutRoll(const Quaternion& rotation);

// A critically damped turn. The velocity is kept by the caller between calls.
Quaternion SmoothDamp(const Quaternion& rotation, Quaternion target, Vector4& velocity, float time);

// From the level axes of a view: x to its right, y up, z forward. Their lengths are those of the view's axes as seen
// from above.
Vector3 FromFlatFrame(const Quaternion& view, const Vector3& offset);

// A swipe comes as the way that the finger made in this frame. As a speed, it turns the view equally far at any frame
// rate.
float SwipeSpeed(float way);
}
