#pragma once

#include "Engine/Maths/Curve.h"

// A weight that rises from 0 to 1, stays there and falls back, over the time since something happened.
namespace HumanoidIKUtilityExtensions
{
inline constexpr float CurveUpTime = 0.15f; // seconds, as the next
inline constexpr float CurveDownTime = 0.2f;

Curve CreateCurve();

// Fits the plateau. Returns the time at which the curve is at 0 again.
float UpdateCurve(Curve& curve, float stayTime, float upTime = CurveUpTime, float downTime = CurveDownTime);
}
