#include "Mission/Camera/CameraUtils.h"

#include "Engine/Time/Time.h"
#include "Mission/Camera/RotationByInput.h"

static constexpr float UsualFrame = 1.0f / 60.0f; // seconds
static constexpr float SmallestInput = 1e-7f;     // a tenth of a pixel turns by more, at the lowest sensitivity too

Vector3 CameraUtils::RotatedDir(const Vector3& dir, float angleAlpha, float angleBeta, float angleTetta)
{
    return Quaternion::Euler(angleAlpha, angleBeta, angleTetta) * dir;
}

void CameraUtils::ToSpherical(const Vector3& dir, float& rotX, float& rotZ)
{
    rotX = std::atan2(dir.x, dir.z);
    rotZ = std::atan2(dir.y, std::hypot(dir.x, dir.z));
}

Vector3 CameraUtils::ToCartesian(float rotX, float rotZ)
{
    return {std::sin(rotX) * std::cos(rotZ), std::sin(rotZ), std::cos(rotX) * std::cos(rotZ)};
}

Quaternion CameraUtils::CalculateCameraRotationByInput(const Quaternion& currentRotation, const Vector2& input,
                                                       const RotationByInputParams& parameters)
{
    float yaw = 0.0f, pitch = 0.0f;
    ToSpherical(currentRotation.Forward(), yaw, pitch);
    yaw -= Sign(input.x) * parameters.xSpeed.Evaluate(std::abs(input.x)) * parameters.speedMult;
    pitch -= Sign(input.y) * parameters.ySpeed.Evaluate(std::abs(input.y)) * parameters.speedMult;
    pitch = std::clamp(pitch, -parameters.yLimitMax * DegreesToRadians, -parameters.yLimitMin * DegreesToRadians);
    return Quaternion::LookRotation(ToCartesian(yaw, pitch));
}

Quaternion CameraUtils::WithoutRoll(const Quaternion& rotation)
{
    const float roll = DeltaAngle(0.0f, rotation.EulerAngles().z); // a whole turn would change the signs
    return Quaternion::AngleAxis(-roll, rotation.Forward()) * rotation;
}

Quaternion CameraUtils::SmoothDamp(const Quaternion& rotation, Quaternion target, Vector4& velocity, float time)
{
    const float delta = Time::Delta();
    if (delta <= 0.0f)
        return rotation;
    if (Dot(rotation, target) <= 0.0f) // the same rotation, the shorter way round
        target = {-target.x, -target.y, -target.z, -target.w};
    const Quaternion result = Quaternion{::SmoothDamp(rotation.x, target.x, velocity.x, time, delta),
                                         ::SmoothDamp(rotation.y, target.y, velocity.y, time, delta),
                                         ::SmoothDamp(rotation.z, target.z, velocity.z, time, delta),
                                         ::SmoothDamp(rotation.w, target.w, velocity.w, time, delta)}
                                  .Normalised();
    velocity = {(result.x - rotation.x) / delta, (result.y - rotation.y) / delta, (result.z - rotation.z) / delta,
                (result.w - rotation.w) / delta};
    return result;
}

Vector3 CameraUtils::FromFlatFrame(const Quaternion& view, const Vector3& offset)
{
    return view.Right().Flat() * offset.x + Vector3::Up * offset.y + view.Forward().Flat() * offset.z;
}

bool CameraUtils::HasInput(const Vector2& input)
{
    return std::max(std::abs(input.x), std::abs(input.y)) > SmallestInput;
}

float CameraUtils::SwipeSpeed(float way)
{
    const float frame = Time::Delta();
    return frame > 0.0f ? way * UsualFrame / frame : way;
}
