/*
 * Scales the driver's steering by a speed limit and lets the wheels follow it gradually. The
 * physics step and the hand-moved car each store the scaled input in steerAmount, then call Steer
 * with the part of the way to cover. Steer passes both to the suspensions and the visible steering
 * part, so these follow the same target.
 */
#include "Mission/VehicleControl/Control/SteeringControl.h"

#include "Engine/Time/Time.h"
#include "Mission/VehicleControl/Suspension/Suspension.h"

void RotationPart::Describe(Fields& fields)
{
    fields("part", part)("initialRotation", initialRotation);
    fields("steerRangeMin", steerRangeMin)("steerRangeMax", steerRangeMax)("steerFactor", steerFactor);
}

void RotationPart::Steer(float steerInput, float way)
{
    if (!part)
        return;
    // Covers a part of what is left, so it slows as it arrives: with 0.1, from 0 towards 1, it
    // goes to 0.1, then 0.19.
    steerAngle += (steerInput * steerFactor - steerAngle) * way;
    const float degrees = std::abs(steerAngle) * (steerAngle > 0.0f ? steerRangeMax : steerRangeMin);
    part->SetLocalRotation(initialRotation * Quaternion::AngleAxis(degrees, Vector3::Up));
}

void SteeringControl::Describe(Fields& fields)
{
    fields("steerRate", steerRate)("alignRate", alignRate)("limitSteer", limitSteer)("steerCurve", steerCurve);
    fields("steerCurveStretch", steerCurveStretch)("applyInReverse", applyInReverse);
    fields("steerPerTimeCurve", steerPerTimeCurve)("blindArea", blindArea)("rotationPart", rotationPart);
}

void SteeringControl::ResetParameters(std::span<Suspension> suspensions)
{
    steerAmount = 0.0f;
    for (Suspension& suspension : suspensions)
        suspension.ResetSteering();
}

void SteeringControl::FixedUpdateProcess(const DriveInputs& inputs, const DriveMotion& motion,
                                         std::span<Suspension> suspensions)
{
    steerAmount = SpeedLimit(motion.localVelocity.z) * inputs.steer;
    const bool steers = std::abs(inputs.steer) >= blindArea;
    // Any break starts the ramp again. With the default curve, half a second of steering gives
    // 0.05 * 0.55 = 0.0275 a step; the way back ignores the ramp.
    riseInputTimer = steers ? riseInputTimer + Time::Step() : 0.0f;
    Steer(Clamp01(steers ? steerRate * steerPerTimeCurve.Evaluate(riseInputTimer) : alignRate), suspensions);
}

void SteeringControl::UpdateProcessFake(float velMag, float steering, float delta, std::span<Suspension> suspensions)
{
    steerAmount = SpeedLimit(velMag) * steering;
    // Here steerRate counts per 0.01 seconds: 0.05 with a delta of 0.02 covers 0.1. The clamp
    // keeps a long frame from overshooting.
    Steer(Clamp01(steerRate * delta / 0.01f), suspensions);
}

float SteeringControl::SpeedLimit(float speed) const
{
    if (!limitSteer)
        return 1.0f;
    const float stretched = speed / steerCurveStretch;
    return steerCurve.Evaluate(applyInReverse ? std::abs(stretched) : stretched);
}

void SteeringControl::Steer(float part, std::span<Suspension> suspensions)
{
    for (Suspension& suspension : suspensions)
        suspension.Steer(steerAmount, part);
    rotationPart.Steer(steerAmount, part);
}
