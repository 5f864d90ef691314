#include "Mission/VehicleControl/Suspension/Suspension.h"

#include "Engine/Physics/Rigidbody.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

void Suspension::Describe(Fields& fields)
{
    fields("mountPosition", mountPosition)("wheel", wheel)("brakeForce", brakeForce)("ebrakeForce", ebrakeForce);
    fields("steerRangeMin", steerRangeMin)("steerRangeMax", steerRangeMax)("steerFactor", steerFactor);
    fields("ackermannFactor", ackermannFactor)("camberCurve", camberCurve)("camberOffset", camberOffset);
    fields("oppositeWheel", oppositeWheel)("sideAngle", sideAngle)("casterAngle", casterAngle);
    fields("toeAngle", toeAngle)("pivotOffset", pivotOffset)("suspensionDistance", suspensionDistance);
    fields("springForce", springForce)("springForceCurve", springForceCurve)("springExponent", springExponent);
    fields("springDampening", springDampening)("extendSpeed", extendSpeed);
    fields("applyHardContactForce", applyHardContactForce)("hardContactForce", hardContactForce);
    fields("hardContactSensitivity", hardContactSensitivity);
    fields("applyForceAtGroundContact", applyForceAtGroundContact)("leaningForce", leaningForce);
    fields("steerEnabled", steerEnabled)("steerInverted", steerInverted)("driveEnabled", driveEnabled);
    fields("driveInverted", driveInverted)("ebrakeEnabled", ebrakeEnabled)("skidSteerBrake", skidSteerBrake);
    fields("hardCollider", hardCollider);
}

void Suspension::ResetParameters(const CarVehicleParent& vehicle)
{
    rotation = Quaternion::LookRotation(Vector3::Right * FlippedSideFactor());
    const float caster = std::sin(casterAngle * DegreesToRadians);
    const float side = std::sin(sideAngle * DegreesToRadians);
    const Vector3 direction{-caster * FlippedSideFactor(), std::max(std::abs(caster), std::abs(side)) - 1.0f, -side};
    springDirection = rotation * direction.Normalised();

    GetCamber(vehicle);
    targetCompression = 1.0f;
    steerRangeMax = std::max(steerRangeMin, steerRangeMax);
    if (hardCollider)
        hardCollider->SetActive(vehicle.VehicleBody() != nullptr);
}

void Suspension::FixedUpdateProcess(CarVehicleParent& vehicle)
{
    targetCompression = 1.0f;
    GetCamber(vehicle);
    Compress();
    ApplySuspensionForce(vehicle);

    drive.feedbackRPM = wheel.drive.feedbackRPM;
    wheel.drive.SetDrive(drive);
    TurnSteering();
}

void Suspension::UpdateProcessFake(const CarVehicleParent& vehicle, float newCompression)
{
    targetCompression = newCompression;
    GetCamber(vehicle);
    Compress();
    TurnSteering();
}

void Suspension::GetCamber(const CarVehicleParent& vehicle)
{
    if (oppositeWheel < 0)
    {
        camberAngle = camberOffset + camberCurve.Evaluate(wheel.TravelDist());
        return;
    }
    const Wheel& opposite = vehicle.Suspensions()[oppositeWheel].wheel;
    const Vector3 axle = rotation.Inverse() * (opposite.PositionInVehicle() - wheel.PositionInVehicle());
    camberAngle = camberOffset + (axle.IsZero() ? 0.0f : std::atan2(axle.z, axle.y) * RadiansToDegrees + 90.0f);
}

void Suspension::Compress()
{
    const float distance = wheel.Contact().distance;
    compression =
        std::min(targetCompression, suspensionDistance > 0.0f ? Clamp01(distance / suspensionDistance) : 0.0f);
    penetration = std::min(distance, 0.0f);
}

void Suspension::ApplySuspensionForce(CarVehicleParent& vehicle)
{
    const Wheel::WheelContact& contact = wheel.Contact();
    if (!contact.grounded)
        return;

    const DriveMotion& motion = vehicle.Motion();
    Rigidbody& body = *vehicle.VehicleBody();
    const Vector3 place = motion.position + motion.rotation * mountPosition;
    const Vector3 point = motion.position + motion.rotation * (applyForceAtGroundContact ? contact.pointInVehicle
                                                                                         : wheel.PositionInVehicle());
    const Vector3 groundNormal = motion.norm.Forward();
    const float rising = Dot(body.VelocityAt(place), groundNormal);

    if (suspensionDistance > 0.0f)
    {
        Vector3 direction = groundNormal;
        if (leaningForce)
            direction = Lerp(motion.upDir, groundNormal, std::abs(std::pow(Dot(groundNormal, motion.upDir), 5.0f)));
        const float spring = std::pow(springForceCurve.Evaluate(1.0f - compression), std::max(springExponent, 1.0f));
        const float damping = std::clamp(rising, -1.0f, 1.0f) * springDampening;
        body.AddForceAt(direction * (springForce * (spring - damping)), point, vehicle.suspensionForceMode);
    }

    if (applyHardContactForce && !hardCollider && NearlyEqual(compression, 0.0f))
    {
        const float push = penetration + std::clamp(rising, -hardContactSensitivity, 0.0f);
        body.AddForceAt(groundNormal * (-push * hardContactForce), point, vehicle.suspensionForceMode);
    }
}

void Suspension::Steer(float steerInput, float part)
{
    const float target = steerEnabled ? steerInput * steerFactor * (steerInverted ? -1.0f : 1.0f) : 0.0f;
    steerAngle += (target - steerAngle) * part;
}

void Suspension::TurnSteering()
{
    steerDegrees = std::abs(steerAngle) * (steerAngle > 0.0f ? steerRangeMax : steerRangeMin);
}
