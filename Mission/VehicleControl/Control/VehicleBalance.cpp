/*
 * Keeps a vehicle upright, or leaning as the rider wants, by torques in each physics step. On the
 * ground TargetLean gives the wanted up direction, ApplyLean smooths it into targetLeanActual and
 * turns the body towards it. In the air the rider's pitch acts directly and the smoothed lean
 * waits unchanged for the landing.
 */
#include "Mission/VehicleControl/Control/VehicleBalance.h"

#include "Engine/Physics/Rigidbody.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

void VehicleBalance::Describe(Fields& fields)
{
    fields("forcedInstabilityOnWalls", forcedInstabilityOnWalls)("instabilityDotRange", instabilityDotRange);
    fields("instabilityForce", instabilityForce)("dotFactor", dotFactor)("torqueForce", torqueForce);
    fields("leanFactor", leanFactor)("leanSmoothness", leanSmoothness)("leanRollCurve", leanRollCurve);
    fields("leanPitchCurve", leanPitchCurve)("leanYawCurve", leanYawCurve);
    fields("endoSpeedThreshold", endoSpeedThreshold)("pitchExponent", pitchExponent);
    fields("slideLeanFactor", slideLeanFactor);
}

void VehicleBalance::FixedUpdateProcess(CarVehicleParent& vehicle)
{
    // A leanFactor of zero turns off everything here, the pitch in the air too.
    if (leanFactor == Vector3::Zero)
        return;
    const DriveMotion& motion = vehicle.Motion();
    const float pitch = vehicle.Inputs().pitch;
    if (motion.groundedWheels == 0)
        vehicle.VehicleBody()->AddLocalTorque({pitch * PitchForce, 0.0f, 0.0f});
    else if (vehicle.Suspensions().size() == 1)
        ApplyLean(vehicle, 0.0f);
    else
        ApplyLean(vehicle, std::clamp(pitch, -1.0f, motion.velMag > endoSpeedThreshold ? 0.0f : 1.0f));
}

void VehicleBalance::ApplyLean(CarVehicleParent& vehicle, float pitchInput)
{
    const DriveMotion& motion = vehicle.Motion();
    Rigidbody& body = *vehicle.VehicleBody();
    const ForceMode mode = vehicle.balanceForceMode;
    // In this range the vehicle gets no balancing at all, only a force along its own up axis.
    if (forcedInstabilityOnWalls &&
        (instabilityDotRange.InRange(motion.upDot) || instabilityDotRange.InRange(motion.wheelNormalAverage.y)))
    {
        body.AddLocalForce({0.0f, instabilityForce, 0.0f}, mode);
        return;
    }

    const Vector3 lean = motion.norm * TargetLean(vehicle, pitchInput);
    // leanSmoothness is the part kept from the last step: 0.9 moves a tenth of the way, 1 would
    // never move.
    targetLeanActual = Lerp(targetLeanActual, lean, 1.0f - leanSmoothness).Normalised();

    // The axes of norm are (left, forwards, up), so its Right is the ground's left, its Up is
    // forwards and its Forward is up.
    const Vector3 groundLeft = motion.norm.Right();
    const Vector3 groundForward = motion.norm.Up();
    const Vector3 groundUp = motion.norm.Forward();
    const bool hasOneWheel = vehicle.Suspensions().size() == 1;

    // A spring with damping. The spin has the opposite sign to that in the roll below because this
    // axis points left: with dotFactor 10, a dot of 0.1 and a spin of 0.2 it gives -0.8, which
    // lowers the nose.
    const float pitch = -(dotFactor * Dot(motion.forwardDir, targetLeanActual) - motion.localAngularVel.x);
    body.AddTorque(groundLeft *
                       (pitch * torqueForce * (hasOneWheel ? 1.0f : leanPitchCurve.Evaluate(std::abs(pitchInput)))),
                   mode);

    const float roll = -dotFactor * Dot(motion.rightDir, targetLeanActual) - motion.localAngularVel.z;
    body.AddTorque(groundForward * (roll * torqueForce), mode);

    // On one wheel the steering can't turn it.
    if (motion.groundedWheels != 1)
        return;
    const float steer = vehicle.Inputs().steer;
    const float yaw = leanFactor.y * steer - Dot(body.AngularVelocity(), groundUp);
    body.AddTorque(groundUp * (yaw * torqueForce * leanYawCurve.Evaluate(std::abs(steer))), mode);
    // Independent of torqueForce and the curve, so without steering it still slows the spin.
    if (leanFactor.y > 0.0f)
        body.AddTorque(groundUp * yaw, mode);
}

// The result is in the (left, forwards, up) axes of norm and not yet of length 1.
Vector3 VehicleBalance::TargetLean(const CarVehicleParent& vehicle, float pitchInput) const
{
    const DriveMotion& motion = vehicle.Motion();
    const float rollInput = vehicle.Inputs().roll;

    // On level ground the world says where up is, on steep slopes the ground.
    Vector3 up = motion.wheelNormalAverage;
    // The ground counts more the steeper it climbs or drops ahead: at a forward slope of 0.25 both
    // count half.
    if (up.y > 0.0f && !NearlyEqual(up.y, 0.0f))
        up = Lerp(Vector3::Up, up, 2.0f * std::abs(motion.norm.Up().y));
    const Vector3 upright = motion.norm.Inverse() * up;

    const float maxSlideLean = leanFactor.z * slideLeanFactor;
    // leanFactor.z and slideLeanFactor must not be negative, as clamp needs its lower bound first.
    const float slideLean = std::clamp(motion.localVelocity.x * slideLeanFactor, -maxSlideLean, maxSlideLean);
    const float wantedLean = leanRollCurve.Evaluate(std::abs(motion.localVelocity.z)) * leanFactor.z * rollInput;
    const float roll = std::clamp(slideLean - wantedLean, -leanFactor.z, leanFactor.z);

    const float pitch = std::pow(std::abs(pitchInput), pitchExponent) * (pitchInput < 0.0f ? -1.0f : 1.0f);
    const float strongest = VehicleParent::MaxAbs({{leanFactor.x * pitchInput, leanFactor.z * rollInput}});
    // The up part shrinks as the lean grows: leanFactor.x 0.5 and full pitch on level ground give
    // (0, 0.5, 0.5), 45 degrees forwards. Without roll input the slide has no effect.
    return {Lerp(upright.x, roll, std::abs(rollInput)), leanFactor.x * pitch, upright.z * (1.0f - std::abs(strongest))};
}
