#include "Mission/Camera/RotationByInput.h"

#include "Engine/Time/Time.h"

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

    rotX = std::clamp(rotX + speed(input.y, params.xSpeed) * scale, params.yLimitMin * DegreesToRadians,
                      params.yLimitMax * DegreesToRadians);
    rotY -= speed(input.x, params.ySpeed) * scale;
    if (std::isnan(rotX))
        rotX = 0.0f;
    if (std::isnan(rotY))
        rotY = 0.0f;
    return Quaternion::Euler(rotX * RadiansToDegrees, rotY * RadiansToDegrees, 0.0f);
}
