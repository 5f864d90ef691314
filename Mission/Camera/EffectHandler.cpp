#include "Mission/Camera/EffectHandler.h"

#include "Engine/Maths/Random.h"
#include "Engine/Time/Time.h"

#include <stdexcept>

namespace
{
constexpr float DefaultFOV = 60.0f;

constexpr float MaxHitEffectDuration = 0.5f;
constexpr float HitEffectDeltaFOV = 2.0f;
constexpr float HitEffectXYShiftAmplitude = 5.0f;
constexpr float HitEffectShakeCount = 3.0f;
constexpr float HitEffectShakeAmplitude = 1.0f;

constexpr float RunEffectSpeedParameter = 3.3f;
constexpr float RunEffectShakeAmplitude = 0.5f;
constexpr float RunEffectBeginShakeParameter = 0.3f;

// From -1 to 1 and back, slowly at both ends.
float Sway(float time)
{
    return SmoothStep(-1.0f, 1.0f, PingPong(time, 1.0f));
}

void CheckKnown(CameraEffect effect)
{
    if (effect != CameraEffect::None && effect != CameraEffect::Hit && effect != CameraEffect::Run)
        throw std::out_of_range("There is no camera effect " + std::to_string(static_cast<int>(effect)));
}
}

void EffectHandler::StartCameraEffect(CameraEffect effect)
{
    CheckKnown(effect);
    if (effect != curEffect)
        StopCameraEffect();
    curEffect = effect;
    if (effect == CameraEffect::Run)
        runEffectTime = 0.0f;
    if (effect != CameraEffect::Hit)
        return;
    if (curHitEffectTime <= 0.0f)
        randomAngles = Random::InsideUnitCircle().Normalised() * HitEffectXYShiftAmplitude;
    curHitEffectTime = MaxHitEffectDuration;
}

void EffectHandler::StopCameraEffect()
{
    runEffectTime = 0.0f;
    curHitEffectTime = 0.0f;
    curEffect = CameraEffect::None;
}

void EffectHandler::GetCameraParameters(Quaternion& rotation, float& fieldOfView)
{
    rotation = Quaternion::Identity;
    fieldOfView = DefaultFOV;
    if (curEffect == CameraEffect::Hit)
        Hit(rotation, fieldOfView);
    else if (curEffect == CameraEffect::Run)
        Run(rotation);
}

void EffectHandler::Hit(Quaternion& rotation, float& fieldOfView)
{
    curHitEffectTime -= Time::Delta();
    if (curHitEffectTime <= 0.0f)
    {
        curEffect = CameraEffect::None;
        return;
    }
    const float left = curHitEffectTime / MaxHitEffectDuration;
    const float strength = SmoothStep(0.0f, 1.0f, left);
    const float roll = HitEffectShakeAmplitude * left * Sway(HitEffectShakeCount * left - 0.5f);
    fieldOfView = DefaultFOV - HitEffectDeltaFOV * strength;
    rotation = Quaternion::Euler(randomAngles.x * strength, randomAngles.y * strength, roll);
}

void EffectHandler::Run(Quaternion& rotation)
{
    runEffectTime += Time::Delta();
    const float amplitude = Clamp01(RunEffectBeginShakeParameter * runEffectTime) * RunEffectShakeAmplitude;
    rotation = Quaternion::Euler(0.0f, 0.0f, amplitude * Sway(RunEffectSpeedParameter * runEffectTime));
}
