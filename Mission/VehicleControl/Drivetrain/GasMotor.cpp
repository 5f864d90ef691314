#include "Mission/VehicleControl/Drivetrain/GasMotor.h"

#include "Engine/Time/Time.h"
#include "Mission/VehicleControl/Drivetrain/GearboxTransmission.h"
#include "Mission/VehicleControl/Suspension/Suspension.h"

void GasMotor::Describe(Fields& fields)
{
    fields("ignition", ignition)("power", power)("inputCurve", inputCurve)("torqueCurve", torqueCurve);
    fields("inertia", inertia)("canReverse", canReverse);
    fields("outputDrives", outputDrives)("driveDividePower", driveDividePower);
}

void GasMotor::ResetParameters()
{
    drive = {};
    actualAccel = 0.0f;
}

void GasMotor::FixedUpdateProcess(const DriveInputs& inputs, const DriveMotion& motion, DriveForce& gearbox,
                                  std::span<Suspension> suspensions)
{
    // Who drives backwards gives throttle with the brake.
    const bool reverses = motion.reversing && (inputs.accel < 0.0f || NearlyEqual(inputs.accel, 0.0f));
    actualAccel = reverses ? inputs.brake : inputs.accel;

    if (!ignition)
    {
        drive = {};
        SetOutputDrives(gearbox, suspensions);
        drive.feedbackRPM = 0.0f;
        return;
    }

    const float throttle = canReverse ? actualAccel : Clamp01(actualAccel);
    const float input = inputCurve.Evaluate(std::abs(throttle)) * Sign(throttle);
    const float blend = Clamp01((1.0f - inertia) * Time::Scale());
    drive.rpm = Lerp(drive.rpm, input * MaxRPM() * 1000.0f, blend);
    if (drive.feedbackRPM > drive.rpm)
        drive.torque = 0.0f;
    else
        drive.torque =
            torqueCurve.Evaluate(drive.feedbackRPM * 0.001f) * Lerp(drive.torque, input != 0.0f ? power : 0.0f, blend);
    SetOutputDrives(gearbox, suspensions);
}

void GasMotor::SetOutputDrives(DriveForce& gearbox, std::span<Suspension> suspensions)
{
    if (outputDrives.empty())
        return;
    const auto count = static_cast<float>(outputDrives.size());
    const float share = std::pow(1.0f / count, driveDividePower);
    float sum = 0.0f;
    for (const int number : outputDrives)
    {
        if (number < ToGearbox || number >= std::ssize(suspensions))
            throw std::out_of_range("The engine's outputDrives name a suspension that isn't there");
        DriveForce& output = number == ToGearbox ? gearbox : suspensions[number].drive;
        sum += output.feedbackRPM;
        output.SetDrive(drive, share);
    }
    drive.feedbackRPM = sum / count;
}

float GasMotor::GetTargetPitch(const GearboxTransmission& transmission, bool isGrounded, float deltaTime)
{
    airPitch = isGrounded || actualAccel != 0.0f ? 1.0f : Lerp(airPitch, 0.0f, deltaTime * 0.5f);
    return transmission.ShiftPitch() * airPitch * std::abs(drive.feedbackRPM * 0.001f / MaxRPM());
}
