#pragma once

#include "Engine/Data/Fields.h"
#include "Mission/VehicleControl/Control/DriveState.h"
#include "Mission/VehicleControl/Drivetrain/DriveForce.h"

class Suspension;

struct Gear
{
    float ratio = 0.0f; // below 0 backwards, 0 neutral
    // At these speeds of the wheels, in turns a minute, an automatic gearbox uses it.
    float minRPM = 0.0f;
    float maxRPM = 0.0f;

    void Describe(Fields& fields) { fields("ratio", ratio)("minRPM", minRPM)("maxRPM", maxRPM); }
};

// Who chooses the gears.
NAMED_ENUM(GearChoice, Nobody = 0, Automatic = 1, Rider = 2) // the rider of a bicycle, by pedalling

// Turns the speed of the engine into that of the wheels, and divides the torque among them.
class GearboxTransmission
{
public:
    // engineMaxRPM: in thousands a minute.
    void ResetParameters(float engineMaxRPM, std::span<Suspension> outputs);
    void FixedUpdateProcess(const DriveInputs& inputs, const DriveMotion& motion, std::span<Suspension> outputs);

    // Written by the engine.
    DriveForce& Input() { return input; }

    const std::vector<Gear>& Gears() const { return gears; }
    int CurrentGear() const { return currentGear; }
    void ShiftToGear(int gear);

    // How much of the engine's sound is left during a shift: 0..1.
    float ShiftPitch() const;

    void Describe(Fields& fields);

private:
    void CalculateRpmRanges(float engineMaxRPM);
    void ChooseGear(const DriveInputs& inputs, const DriveMotion& motion, float wheelRPM);
    void ChooseGearOfRider(const DriveInputs& inputs, const DriveMotion& motion);
    bool WantsUp(const Gear& upper, const DriveInputs& inputs, const DriveMotion& motion, float wheelRPM) const;
    bool WantsDown(const Gear& lower, const DriveInputs& inputs, const DriveMotion& motion, float wheelRPM) const;
    void SetOutputDrives(const DriveForce& drive, float ratio, std::span<Suspension> outputs);

    int LastGear() const { return static_cast<int>(gears.size()) - 1; }
    // One step on from the current gear. Neutral is passed over where that is wanted, unless it is the last one.
    int NextGear(int direction) const;
    int FindGear(float ratio) const;

    // Set by designers
    GearChoice choice = GearChoice::Nobody;
    bool skidSteerDrive = false;   // of tracks: always in first gear, and backwards by turning it the other way
    std::vector<Gear> gears;       // from reverse to the highest
    std::vector<int> outputDrives; // the numbers of the suspensions that it feeds, from 0; none: all
    int startGear = 0;
    bool skipNeutral = false;
    bool autoCalculateRpmRanges = true;
    float driveDividePower = 3.0f; // each of n driven wheels gets 1 / n to this power of the torque
    float shiftDelay = 0.0f;       // physics steps
    float shiftThreshold = 0.0f;   // 2 for most vehicles

    DriveForce input;
    int currentGear = 0;
    int firstGear = 0;      // forwards
    float shiftTime = 0.0f; // physics steps until the new gear holds
};
