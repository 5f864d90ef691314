#include "Mission/VehicleControl/Suspension/Wheel.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

// Turns of a wheel in a second to the speed that the drive works with, and to degrees a second of what is seen.
static constexpr float RPMOfTurns = 100.0f * Pi;

// A wheel that only brushes the ground with its side, as that of a capsized car, doesn't stand on it.
static constexpr float SteepestGround = 0.35f;

void Wheel::Describe(Fields& fields)
{
    fields("visual", visual)("tireRadius", tireRadius)("feedbackRpmBias", feedbackRpmBias);
    fields("rpmBiasCurve", rpmBiasCurve)("rpmBiasCurveLimit", rpmBiasCurveLimit)("axleFriction", axleFriction);
    fields("frictionSmoothness", frictionSmoothness)("forwardFriction", forwardFriction);
    fields("sidewaysFriction", sidewaysFriction)("forwardCurveStretch", forwardCurveStretch);
    fields("sidewaysCurveStretch", sidewaysCurveStretch)("forwardFrictionCurve", forwardFrictionCurve);
    fields("sidewaysFrictionCurve", sidewaysFrictionCurve)("slipDependence", slipDependence);
    fields("forwardSlipDependence", forwardSlipDependence)("sidewaysSlipDependence", sidewaysSlipDependence);
    fields("normalFrictionCurve", normalFrictionCurve)("compressionFrictionFactor", compressionFrictionFactor);
    fields("applyForceAtGroundContact", applyForceAtGroundContact);
}

void Wheel::ResetParameters(const Suspension& suspension)
{
    drive = {};
    contact = {};
    contact.distance = suspension.suspensionDistance;
    contactVelocity = frictionForce = Vector3::Zero;
    currentRPM = rawRPM = forwardSlip = sidewaysSlip = airTime = 0.0f;
    travelDist = suspension.targetCompression;
    RotateWheel(suspension);
    PositionWheel(suspension, travelDist);
    forcePoint = shownPosition;
}

void Wheel::FixedUpdateProcess(CarVehicleParent& vehicle, const Suspension& suspension)
{
    const DriveMotion& motion = vehicle.Motion();
    const Vector3 localVel = vehicle.VehicleBody()->VelocityAt(motion.position + motion.rotation * forcePoint);
    actualEbrake = suspension.IsBrakedByHand() ? suspension.ebrakeForce : 0.0f;
    actualTargetRPM = suspension.driveInverted ? -drive.rpm : drive.rpm;
    actualTorque = suspension.IsDriven() ? drive.torque : 0.0f;

    GetWheelContact(vehicle, suspension, localVel);
    airTime = contact.grounded ? 0.0f : airTime + Time::Step();
    forcePoint = applyForceAtGroundContact && contact.grounded
                     ? shownPosition + motion.rotation.Inverse() * Vector3{0.0f, -tireRadius, 0.0f}
                     : shownPosition;
    GetRawRPM(vehicle, suspension);
    ApplyDrive(vehicle, suspension);

    FollowSuspension(suspension, Time::Step());
    RotateWheel(suspension);
    Spin(currentRPM * suspension.FlippedSideFactor() * Time::Step());
    PositionWheel(suspension, travelDist);
    GetSlip();
    if (contact.grounded)
        ApplyFriction(vehicle, suspension, localVel);
}

void Wheel::UpdateProcessFake(const Suspension& suspension, float velMag, float delta)
{
    RotateWheel(suspension);
    FollowSuspension(suspension, delta);
    Spin(velMag / Circumference() * RPMOfTurns * suspension.FlippedSideFactor() * delta);
    PositionWheel(suspension, suspension.targetCompression);
}

void Wheel::GetWheelContact(const CarVehicleParent& vehicle, const Suspension& suspension, const Vector3& localVel)
{
    const DriveMotion& motion = vehicle.Motion();
    const Vector3 start = motion.position + motion.rotation * suspension.MountPosition();
    const Vector3 direction = motion.rotation * suspension.SpringDirection();
    const float travel = suspension.suspensionDistance * std::max(suspension.targetCompression, 0.001f);

    RaycastHit hit;
    contact.grounded = vehicle.Ground().Raycast(start, direction, std::max(tireRadius + travel, 0.001f), hit) &&
                       -Dot(hit.normal, direction) > SteepestGround;
    contactVelocity = Vector3::Zero;
    if (!contact.grounded)
    {
        contact = {.normal = motion.rotation * rotation.Up(), .distance = suspension.suspensionDistance};
        return;
    }

    contact.col = hit.collider;
    contact.distance = hit.distance - tireRadius;
    contact.point = hit.point;
    contact.pointInVehicle = motion.rotation.Inverse() * (hit.point - motion.position);
    contact.normal = hit.normal;
    if (const Rigidbody* ground = hit.Body())
        contactVelocity = ground->VelocityAt(contact.point);
    contact.relativeVelocity = (motion.rotation * rotation).Inverse() * (localVel - contactVelocity);
}

void Wheel::GetRawRPM(const CarVehicleParent& vehicle, const Suspension& suspension)
{
    if (contact.grounded)
    {
        rawRPM = -contact.relativeVelocity.x / Circumference() * RPMOfTurns * suspension.FlippedSideFactor();
        return;
    }
    const DriveInputs& inputs = vehicle.Inputs();
    const float brakes = suspension.brakeForce * inputs.brake + actualEbrake * inputs.ebrake;
    rawRPM = Lerp(rawRPM, actualTargetRPM, Time::Scale() * (actualTorque + brakes));
}

float Wheel::EvaluateTorque(float torque) const
{
    const float bias = Clamp01(rawRPM / rpmBiasCurveLimit) * (actualTargetRPM < 0.0f ? -1.0f : 1.0f);
    return LerpUnclamped(rpmBiasCurve.Evaluate(torque), torque, bias);
}

// The wheel turns between how the road rolls it and how the drive and the brakes want it to turn.
void Wheel::ApplyDrive(const CarVehicleParent& vehicle, const Suspension& suspension)
{
    const DriveInputs& inputs = vehicle.Inputs();
    const DriveMotion& motion = vehicle.Motion();
    const bool isTorqueZero = NearlyEqual(actualTorque, 0.0f);

    // Throttle brakes a wheel that rolls backwards.
    const float direction = suspension.skidSteerBrake ? motion.localAngularVel.y : motion.localVelocity.z;
    float brake = suspension.brakeForce * (direction > 0.0f ? inputs.brake : Clamp01(inputs.accel));
    if (isTorqueZero)
        brake += axleFriction * 0.1f;
    const float ebrake = actualEbrake * inputs.ebrake;

    const bool hasNoTarget = NearlyEqual(actualTargetRPM, 0.0f) || (isTorqueZero && std::abs(actualTargetRPM) < 0.01f);
    const bool rollsFreely = hasNoTarget && brake + ebrake <= 0.0f;
    const float pull = rollsFreely ? actualTorque : EvaluateTorque(actualTorque);
    const float target = Lerp(rawRPM, actualTargetRPM, pull) * (1.0f - Clamp01(std::max(brake, ebrake)));

    const float strength = brake + ebrake + actualTorque;
    currentRPM = Lerp(rawRPM, target, rollsFreely ? strength : EvaluateTorque(strength));
    drive.feedbackRPM = Lerp(currentRPM, rawRPM, feedbackRpmBias);
}

// At once when it is pushed in; in the air it falls.
void Wheel::FollowSuspension(const Suspension& suspension, float delta)
{
    const float compression = suspension.Compression();
    const bool falls = compression >= travelDist && !contact.grounded;
    travelDist = falls ? Lerp(travelDist, compression, suspension.extendSpeed * delta) : compression;
}

void Wheel::RotateWheel(const Suspension& suspension)
{
    const float side = suspension.FlippedSideFactor();
    const bool isInnerWheel = Sign(suspension.steerAngle) == side;
    const float ackermann = 1.0f + suspension.ackermannFactor * (isInnerWheel ? 1.0f : -1.0f);
    const Vector3 newAngles{suspension.CamberAngle() + side * suspension.casterAngle * suspension.steerAngle,
                            ackermann * suspension.SteerDegrees() - suspension.toeAngle * side, 0.0f};
    if (newAngles.x == angles.x && newAngles.y == angles.y)
        return;
    angles = newAngles;
    rotation = suspension.Rotation() * Quaternion::Euler(angles);
}

void Wheel::Spin(float degrees)
{
    spinAngle = Repeat(spinAngle + degrees, 360.0f);
}

void Wheel::PositionWheel(const Suspension& suspension, float travel)
{
    shownPosition =
        suspension.MountPosition() + suspension.SpringDirection() * (suspension.suspensionDistance * travel);
    if (suspension.sideAngle != 0.0f || suspension.casterAngle != 0.0f)
    {
        const float lift = std::max(std::abs(std::sin(suspension.sideAngle * DegreesToRadians)),
                                    std::abs(std::sin(suspension.casterAngle * DegreesToRadians)));
        shownPosition += Vector3::Up * (lift * lift * tireRadius);
    }
    if (suspension.pivotOffset != 0.0f)
    {
        // It swings about its pivot as it is steered.
        const float yaw = angles.y * DegreesToRadians;
        const Vector3 swing{std::sin(yaw), 0.0f, std::cos(yaw) - 1.0f};
        shownPosition += suspension.Rotation() * swing * suspension.pivotOffset;
    }
    if (visual)
        visual->SetLocalPose(shownPosition, rotation * Quaternion::AngleAxis(spinAngle, Vector3::Forward));
}

void Wheel::GetSlip()
{
    forwardSlip = sidewaysSlip = 0.0f;
    if (!contact.grounded)
        return;
    sidewaysSlip = contact.relativeVelocity.z * 0.1f / sidewaysCurveStretch;
    forwardSlip = (rawRPM - currentRPM) * 0.01f / forwardCurveStretch;
}

void Wheel::ApplyFriction(CarVehicleParent& vehicle, const Suspension& suspension, const Vector3& localVel)
{
    const bool dependsForward =
        slipDependence == SlipDependenceMode::dependent || slipDependence == SlipDependenceMode::forward;
    const bool dependsSideways =
        slipDependence == SlipDependenceMode::dependent || slipDependence == SlipDependenceMode::sideways;
    const float usedForwardSlip = forwardSlip - (dependsForward ? sidewaysSlip : 0.0f);
    const float usedSidewaysSlip = sidewaysSlip - (dependsSideways ? forwardSlip : 0.0f);

    const float forwardRest = Clamp01(forwardSlipDependence - std::min(std::abs(sidewaysSlip), 1.0f));
    const float sidewaysRest = Clamp01(sidewaysSlipDependence - std::min(std::abs(forwardSlip), 1.0f));
    const float traction = actualTorque > 0.0f ? vehicle.Inputs().traction : 1.0f;
    const float along = suspension.FlippedSideFactor() * forwardRest * forwardFriction * traction *
                        forwardFrictionCurve.Evaluate(std::abs(usedForwardSlip)) * SignOrZero(forwardSlip);
    const float across = -sidewaysRest * sidewaysFriction * sidewaysFrictionCurve.Evaluate(std::abs(usedSidewaysSlip)) *
                         SignOrZero(sidewaysSlip) * normalFrictionCurve.Evaluate(Clamp01(contact.normal.y));

    // A wheel that hangs has less grip.
    const DriveMotion& motion = vehicle.Motion();
    const float speedAcross = Dot(localVel, motion.rotation * suspension.Rotation().Forward());
    const float weight =
        1.0f - compressionFrictionFactor +
        compressionFrictionFactor * (1.0f - suspension.Compression()) * Clamp01(std::abs(speedAcross) * 10.0f);

    const Vector3 force = motion.rotation * (rotation * Vector3{along, 0.0f, across}) * weight;
    frictionForce = Lerp(frictionForce, force, 1.0f - frictionSmoothness);
    vehicle.VehicleBody()->AddForceAt(frictionForce, motion.position + motion.rotation * forcePoint,
                                      vehicle.wheelForceMode);
    if (Rigidbody* ground = contact.col->Body())
        ground->AddForceAt(-frictionForce, contact.point, vehicle.wheelForceMode);
}
