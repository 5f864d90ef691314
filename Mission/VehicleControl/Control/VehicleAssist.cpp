/*
 * Adds forces and torques to the vehicle's body in each physics step, on top of what its wheels
 * do. FixedUpdateProcess first works out how well the vehicle is grounded, then runs the drift
 * helpers on the ground, and after them downforce, righting, air control and the fall limit. The
 * helpers read the motion and inputs of the vehicle and act on the body on their own. They share
 * groundedFactor, which is set only while a wheel touches the ground and so keeps its last value
 * in the air.
 */
#include "Mission/VehicleControl/Control/VehicleAssist.h"

#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"
#include "Mission/VehicleControl/VehicleGlobalControlManager.h"

#include <utility>

void VehicleAssist::Describe(Fields& fields)
{
    fields("basedOnWheelsGrounded", basedOnWheelsGrounded)("driftSpinAssist", driftSpinAssist);
    fields("driftSpinSpeed", driftSpinSpeed)("driftSpinExponent", driftSpinExponent)("autoSteerDrift", autoSteerDrift);
    fields("maxDriftAngle", maxDriftAngle)("driftSpinCurve", driftSpinCurve)("driftPush", driftPush);
    fields("straightenAssist", straightenAssist)("downforce", downforce);
    fields("invertDownforceInReverse", invertDownforceInReverse)("applyDownforceInAir", applyDownforceInAir);
    fields("downforceCurve", downforceCurve)("autoRollOver", autoRollOver)("steerRollOver", steerRollOver);
    fields("rollCheckDistance", rollCheckDistance)("rollOverForce", rollOverForce);
    fields("rollSpeedThreshold", rollSpeedThreshold)("initialAngularDrag", initialAngularDrag);
    fields("angularDragOnJump", angularDragOnJump)("fallSpeedLimit", fallSpeedLimit);
    fields("applyFallLimitUpwards", applyFallLimitUpwards)("applyForceOnAir", applyForceOnAir);
    fields("airControlSpeedThreshold", airControlSpeedThreshold)("forwardOnAirForce", forwardOnAirForce);
    fields("steerOnAirForce", steerOnAirForce)("defaultDrag", defaultDrag)("waterDrag", waterDrag);
}

void VehicleAssist::ResetParameters(CarVehicleParent& vehicle)
{
    // Remembered even without a body, since the physics step compares against it to see whether
    // the damping must change.
    drag = defaultDrag;
    if (Rigidbody* body = vehicle.VehicleBody())
    {
        body->SetAngularDamping(initialAngularDrag);
        body->SetDamping(drag);
    }
}

// The vehicle must have a body here; unlike the reset, this doesn't check for one.
void VehicleAssist::FixedUpdateProcess(CarVehicleParent& vehicle)
{
    const DriveMotion& motion = vehicle.Motion();
    Rigidbody& body = *vehicle.VehicleBody();
    if (motion.groundedWheels > 0)
    {
        const bool hasAllWheels = motion.groundedWheels == static_cast<int>(vehicle.Suspensions().size());
        // A switch, not a share: with basedOnWheelsGrounded, three wheels of four on the ground
        // give 0, which turns off the spin assist and the drift push.
        groundedFactor = !basedOnWheelsGrounded || hasAllWheels ? 1.0f : 0.0f;
        angDragTime = 20.0f;
        body.SetAngularDamping(initialAngularDrag);
        if (driftSpinAssist > 0.0f)
            ApplySpinAssist(vehicle);
        if (driftPush > 0.0f)
            ApplyDriftPush(vehicle);
    }
    else if (angularDragOnJump)
    {
        // Each step on the ground sets this back to 20, so the stronger damping lasts for the
        // first 19 steps in the air, and only while the vehicle is tilted less than 60 degrees.
        angDragTime = std::max(angDragTime - 1.0f, 0.0f);
        body.SetAngularDamping(angDragTime > 0.0f && motion.upDot > 0.5f ? AngularDragInAir : initialAngularDrag);
    }

    if (downforce > 0.0f)
        ApplyDownforce(vehicle);
    if (autoRollOver || steerRollOver)
        RollOver(vehicle);
    if (applyForceOnAir)
        AirControl(vehicle);
    LimitFall(vehicle);

    // Only when it changes: a balloon has a drag of its own, without which the vehicle would swing up and down for
    // ever.
    const float wantedDrag = vehicle.vehicleEnv == VehicleEnvironment::Water ? waterDrag : defaultDrag;
    // The exchange stores the new value and returns the old one, so the body is touched once on
    // the way into water and once on the way out.
    if (std::exchange(drag, wantedDrag) != wantedDrag)
        body.SetDamping(wantedDrag);
}

// Torque in proportion to the spin that is still missing, so it fades as the target is reached and
// brakes a spin that is too fast. With a curve value of 0.5, an assist of 1, a target of 2 and a
// spin of 0.5 it is 0.5 * 1.5 = 0.75.
void VehicleAssist::ApplySpinAssist(CarVehicleParent& vehicle)
{
    const DriveMotion& motion = vehicle.Motion();
    Rigidbody& body = *vehicle.VehicleBody();
    // The inner abs is needed because pow gives NaN for a negative base with a fractional
    // exponent.
    const float slide = std::abs(std::pow(std::abs(motion.localVelocity.x), driftSpinExponent));
    const float missingSpin = TargetSpin(vehicle) - motion.localAngularVel.y;
    const float torque = groundedFactor * driftSpinCurve.Evaluate(slide) * driftSpinAssist * missingSpin;
    body.AddLocalTorque({0.0f, torque, 0.0f}, vehicle.assistForceMode);

    if (!straightenAssist || !NearlyEqual(vehicle.Inputs().steer, 0.0f) || motion.sqrVelMag <= 5.0f)
        return;
    // The sine of the angle between nose and path. Below 0.1, about 6 degrees, the nose is turned
    // into the path; a wider slide counts as a drift and is left alone. The sign of the forward
    // speed swaps the turn when the vehicle goes backwards.
    const float sideways = Dot(motion.rightDir, body.Velocity().Normalised());
    if (std::abs(sideways) < 0.1f)
        body.AddLocalTorque({0.0f, driftSpinAssist * sideways * 100.0f * Sign(motion.localVelocity.z), 0.0f},
                            vehicle.assistForceMode);
}

// Radians a second.
float VehicleAssist::TargetSpin(const CarVehicleParent& vehicle) const
{
    if (autoSteerDrift)
        return TargetDriftSpin(vehicle);
    const DriveInputs& inputs = vehicle.Inputs();
    // Going backwards, the same steering swings the nose the other way. Rolling backwards isn't
    // enough: with accel at 1 and no brake the sign stays that of driving forwards.
    const bool goesBackwards =
        vehicle.Motion().localVelocity.z < 0.0f && VehicleParent::MaxAbs({{inputs.accel, -inputs.brake}}) < 0.0f;
    return inputs.steer * driftSpinSpeed * (goesBackwards ? -1.0f : 1.0f);
}

// Compares the direction of travel, in the vehicle's axes, with the one that the wanted drift
// angle would give, and spins the nose to close the gap. Without steering only the damping term is
// left.
float VehicleAssist::TargetDriftSpin(const CarVehicleParent& vehicle) const
{
    const DriveMotion& motion = vehicle.Motion();
    if (motion.localVelocity.z < 0.0f)
        return 0.0f; // backwards the tyres alone turn it, and driven front wheels must not push its nose round
    const float steer = vehicle.Inputs().steer;
    const bool slidesWithSteering = steer != 0.0f && Sign(steer) == Sign(motion.localVelocity.x);
    // Negative because a nose turned to the right means travel to the left of it. Steer 0.5 asks
    // for -35 degrees at the default maximum, but if the car already slides to the side it steers
    // to, the full 70 count.
    const float angle = -maxDriftAngle * (slidesWithSteering ? Sign(steer) : steer) * DegreesToRadians;
    const Vector3 way = motion.localVelocity.Flat().Normalised();
    const Vector3 wantedWay{std::sin(angle), 0.0f, std::cos(angle)};
    // Negative once the drift is wider than wanted, which turns the nose back. Full steer while
    // driving straight: the distance from (0, 0, 1) to (-0.94, 0, 0.34) is about 1.15, so the
    // target is 1.15 * driftSpinSpeed.
    const float difference = Distance(way, wantedWay) * (way.z < wantedWay.z ? -1.0f : 1.0f);
    return SignOrZero(steer) * difference * driftSpinSpeed -
           2.0f * Clamp01(Dot(way, wantedWay)) * motion.localAngularVel.y;
}

// Against the slide and along the way.
void VehicleAssist::ApplyDriftPush(CarVehicleParent& vehicle)
{
    const DriveMotion& motion = vehicle.Motion();
    const DriveInputs& inputs = vehicle.Inputs();
    // 1 when the nose points along the path, which leaves no push, so driving straight is not sped
    // up. With along at 0.8, 5 metres a second aside, full throttle and driftPush 1, the push is 5
    // * 0.2 = 1.
    const float along = std::abs(Dot(motion.forwardDir, vehicle.VehicleBody()->Velocity().Normalised()));
    const float push =
        std::abs(groundedFactor * driftPush * (inputs.accel - inputs.brake) * motion.localVelocity.x * (1.0f - along));
    // The first axis of norm points left while localVelocity.x counts to the right, so the same
    // sign pushes against the slide.
    const Vector3 force{push * Sign(motion.localVelocity.x), push * Sign(motion.localVelocity.z), 0.0f};
    vehicle.VehicleBody()->AddForce(motion.norm * force, vehicle.assistForceMode);
}

void VehicleAssist::ApplyDownforce(CarVehicleParent& vehicle)
{
    const DriveMotion& motion = vehicle.Motion();
    if (motion.groundedWheels == 0 && !applyDownforceInAir)
        return;
    // With applyDownforceInAir the number of grounded wheels doesn't matter, on the ground either.
    const float force = downforce * downforceCurve.Evaluate(std::abs(motion.localVelocity.z)) *
                        (applyDownforceInAir ? 1.0f : groundedFactor);
    const bool isInverted = invertDownforceInReverse && motion.localVelocity.z < 0.0f;
    vehicle.VehicleBody()->AddLocalForce({0.0f, isInverted ? force : -force, 0.0f}, vehicle.assistForceMode);
    // A positive turn about this axis presses the nose down while the inverted force lifts the
    // body.
    if (isInverted)
        vehicle.VehicleBody()->AddLocalTorque({force, 0.0f, 0.0f}, vehicle.assistForceMode);
}

void VehicleAssist::RollOver(CarVehicleParent& vehicle)
{
    constexpr float onEnd = 0.85f;      // sine of its slope; from there it doesn't fall over by itself
    constexpr float lengthCheck = 2.0f; // a vehicle is so much longer than high
    constexpr float tippingForce = 0.25f;

    const DriveMotion& motion = vehicle.Motion();
    const LayerMask ground = VehicleGlobalControlManager::GroundMask();
    const auto lies = [&](const Vector3& direction, float reach = 1.0f)
    { return Physics::Raycast(motion.position, direction, reach * rollCheckDistance, ground, Triggers::Ignored); };
    const bool standsOnEnd = std::abs(motion.forwardDot) > onEnd;
    // Cheap tests come first, so rays are cast only for a slow vehicle that is off its wheels and
    // tilted by more than about 37 degrees. A rollSpeedThreshold of 0 turns righting off. On end,
    // the ray goes towards the end that is down; otherwise roof and both sides are tried.
    rolledOver = motion.groundedWheels == 0 && motion.velMag < rollSpeedThreshold && motion.upDot < 0.8f &&
                 rollCheckDistance > 0.0f &&
                 (standsOnEnd ? lies(-motion.forwardDir * Sign(motion.forwardDot), lengthCheck)
                              : lies(motion.upDir) || lies(motion.rightDir) || lies(-motion.rightDir));
    if (!rolledOver)
        return;
    if (standsOnEnd) // a push, and it falls onto its wheels
    {
        const float push = Sign(motion.forwardDot) * tippingForce * rollOverForce;
        vehicle.VehicleBody()->AddLocalTorque({push, 0.0f, 0.0f}, vehicle.assistForceMode);
        return;
    }

    const float steer = vehicle.Inputs().steer;
    float direction = 0.0f;
    // The driver's steering goes before the automatic choice. With steerRollOver alone and no
    // steering the direction stays 0 and nothing turns.
    if (steerRollOver && steer != 0.0f)
        direction = steer;
    else if (autoRollOver)
        direction = motion.rightDot < -0.1f ? -1.0f : 1.0f; // on its roof always the same way, or it would only rock
    vehicle.VehicleBody()->AddLocalTorque({0.0f, 0.0f, -direction * rollOverForce}, vehicle.assistForceMode);
}

void VehicleAssist::AirControl(CarVehicleParent& vehicle)
{
    const DriveMotion& motion = vehicle.Motion();
    if (motion.groundedWheels > 0 || motion.velMag >= airControlSpeedThreshold)
        return;
    const DriveInputs& inputs = vehicle.Inputs();
    vehicle.VehicleBody()->AddLocalTorque({0.0f, inputs.steer * steerOnAirForce, 0.0f}, vehicle.assistForceMode);
    const float push = inputs.brake > 0.0f ? -inputs.accel : inputs.accel;
    vehicle.VehicleBody()->AddLocalForce({0.0f, 0.0f, push * forwardOnAirForce}, vehicle.assistForceMode);
}

void VehicleAssist::LimitFall(CarVehicleParent& vehicle)
{
    // Measured and pushed along the vehicle's own up axis, not the world's. The force equals the
    // whole speed, not the excess: at -30 with a limit of 20 it is 30. The default limit of
    // infinity never applies.
    const float rising = vehicle.Motion().localVelocity.y;
    if (std::abs(rising) > fallSpeedLimit && (rising < 0.0f || applyFallLimitUpwards))
        vehicle.VehicleBody()->AddLocalForce({0.0f, -rising, 0.0f}, vehicle.assistForceMode);
}
