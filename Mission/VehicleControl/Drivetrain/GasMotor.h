#pragma once

#include "Engine/Data/Fields.h"
#include "Mission/VehicleControl/Control/DriveState.h"
#include "Mission/VehicleControl/Drivetrain/DriveForce.h"

class GearboxTransmission;
class Suspension;

// The engine: turns the throttle into speed and torque.
class GasMotor
{
public:
    void ResetParameters();
    void FixedUpdateProcess(const DriveInputs& inputs, const DriveMotion& motion, DriveForce& gearbox,
                            std::span<Suspension> suspensions);

    // How high it sounds: its speed as a part of its highest. Sinks during a shift, and in the air without throttle.
    float GetTargetPitch(const GearboxTransmission& transmission, bool isGrounded, float deltaTime);

    // The highest speed, in thousands of turns a minute.
    float MaxRPM() const { return torqueCurve.LastTime(); }

    void Describe(Fields& fields);

private:
    static constexpr int ToGearbox = -1;

    void SetOutputDrives(DriveForce& gearbox, std::span<Suspension> suspensions);

    // Set by designers
    bool ignition = false; // it runs
    float power = 1.0f;    // torque at full throttle
    Curve inputCurve = Curve::EaseInOut(0.0f, 0.0f, 1.0f, 1.0f);
    Curve torqueCurve = Curve::EaseInOut(0.0f, 0.0f, 8.0f, 1.0f); // thousands of turns a minute to a part of the power
    float inertia = 0.0f;                                         // 0..0.99: how slowly it follows the throttle
    bool canReverse = false;                                      // can turn backwards
    std::vector<int> outputDrives{ToGearbox}; // what it feeds: -1 is the gearbox, from 0 on a suspension
    float driveDividePower = 3.0f;            // each of n of them gets 1 / n to this power of the torque

    DriveForce drive;
    float actualAccel = 0.0f;
    float airPitch = 0.0f;
};
