#include "Mission/Camera/RotationByInput.h"

#include "Engine/Time/Time.h"

namespace
{
constexpr float ReturnSpeed = 3.0f; // radians a second
}

void RotationByInput::Take(const Quaternion& rotation)
{
    const Vector3 angles = rotation.EulerAngles();
    rotX = DeltaAngle(0.0f, angles.x) * DegreesToRadians; // negative above the horizon
    rotY = angles.y * DegreesToRadians;
}

Quaternion RotationByInput::Turn(const Vector2& input, const RotationByInputParams& params, bool useRawInput)
{
    const auto speed = [&](float value, const Curve& curve)
    { return useRawInput ? value : Sign(value) * curve.Evaluate(std::abs(value)); };
    const float scale = Time::Delta() * params.speedMult;

    // Where another mode has led beyond the limits it comes back softly.
    const float wayBack = ReturnSpeed * Time::Delta();
    const float min = std::min(params.yLimitMin * DegreesToRadians, rotX + wayBack);
    const float max = std::max(params.yLimitMax * DegreesToRadians, rotX - wayBack);
    rotX = std::clamp(rotX + speed(input.y, params.xSpeed) * scale, min, max);
    rotY -= speed(input.x, params.ySpeed) * scale;
    if (std::isnan(rotX))
        rotX = 0.0f;
    if (std::isnan(rotY))
        rotY = 0.0f;
    return Quaternion::Euler(rotX * RadiansToDegrees, rotY * RadiansToDegrees, 0.0f);
}

bool RotationByInput::IsWithinLimits(const RotationByInputParams& params) const
{
    return rotX >= params.yLimitMin * DegreesToRadians && rotX <= params.yLimitMax * DegreesToRadians;
}
