#include "Mission/VehicleControl/Drivetrain/GearboxTransmission.h"

#include "Engine/Data/RequiredFields.h"
#include "Mission/VehicleControl/Suspension/Suspension.h"

void GearboxTransmission::Describe(Fields& fields)
{
    fields("choice", choice)("skidSteerDrive", skidSteerDrive)("startGear", startGear);
    Required(fields)("gears", gears);
    fields("skipNeutral", skipNeutral)("autoCalculateRpmRanges", autoCalculateRpmRanges);
    fields("driveDividePower", driveDividePower)("shiftDelay", shiftDelay)("shiftThreshold", shiftThreshold);
    fields("outputDrives", outputDrives);
}

void GearboxTransmission::ResetParameters(float engineMaxRPM, std::span<Suspension> outputs)
{
    input = {};
    shiftTime = 0.0f;
    currentGear = std::clamp(startGear, 0, LastGear());
    const auto neutral = std::ranges::find(gears, 0.0f, &Gear::ratio);
    if (neutral != gears.end())
        firstGear = std::min(static_cast<int>(neutral - gears.begin()) + 1, LastGear());
    if (autoCalculateRpmRanges)
        CalculateRpmRanges(engineMaxRPM);
    SetOutputDrives({}, 0.0f, outputs);
}

// A gear ends where the engine can turn no faster: at engineRPM / ratio. It begins below the end of its neighbour, by
// half the distance between the two ends.
void GearboxTransmission::CalculateRpmRanges(float engineMaxRPM)
{
    constexpr float usedPart = 0.55f;
    const float engineRPM = engineMaxRPM * 1000.0f;
    for (int i = 0; i <= LastGear(); ++i)
    {
        Gear& gear = gears[i];
        const float lowerRatio = gears[std::max(i - 1, 0)].ratio;
        const float upperRatio = gears[std::min(i + 1, LastGear())].ratio;
        gear.minRPM = gear.maxRPM = 0.0f;
        if (gear.ratio < 0.0f)
        {
            const float lowest = engineRPM / gear.ratio;
            gear.minRPM = lowest * usedPart;
            if (upperRatio != 0.0f)
                gear.maxRPM = LerpUnclamped(engineRPM / upperRatio, lowest, -0.5f) * usedPart;
        }
        else if (gear.ratio > 0.0f)
        {
            const float highest = engineRPM / gear.ratio;
            gear.maxRPM = highest * usedPart;
            if (lowerRatio != 0.0f)
                gear.minRPM = LerpUnclamped(engineRPM / lowerRatio, highest, -0.5f) * usedPart;
        }
    }
}

void GearboxTransmission::FixedUpdateProcess(const DriveInputs& inputs, const DriveMotion& motion,
                                             std::span<Suspension> outputs)
{
    shiftTime = std::max(shiftTime - 1.0f, 0.0f);

    const float ratio = gears[currentGear].ratio;
    DriveForce drive;
    if (ratio != 0.0f && shiftTime == 0.0f)
    {
        float engineRPM = input.rpm;
        if (skidSteerDrive && choice != GearChoice::Nobody)
            engineRPM = inputs.accel - inputs.brake < 0.0f ? -std::abs(engineRPM) : std::abs(engineRPM);
        drive.rpm = engineRPM / ratio;
        drive.torque = std::abs(ratio) * input.torque;
    }

    if (choice == GearChoice::Automatic && shiftTime == 0.0f && motion.groundedWheels > 0)
        ChooseGear(inputs, motion, input.feedbackRPM / std::abs(ratio));
    else if (choice == GearChoice::Rider)
        ChooseGearOfRider(inputs, motion);
    SetOutputDrives(drive, ratio, outputs);
}

void GearboxTransmission::ChooseGear(const DriveInputs& inputs, const DriveMotion& motion, float wheelRPM)
{
    if (skidSteerDrive)
    {
        if (currentGear != firstGear)
            ShiftToGear(firstGear);
        return;
    }
    const float speed = motion.localVelocity.z;
    if (std::abs(speed) <= 1.0f && inputs.accel <= 0.0f && inputs.brake <= 0.0f)
        return;

    const int upper = NextGear(1);
    const int lower = NextGear(-1);
    if (currentGear < LastGear() && WantsUp(gears[upper], inputs, motion, wheelRPM))
        ShiftToGear(upper);
    else if (currentGear > 0 && WantsDown(gears[lower], inputs, motion, wheelRPM))
        ShiftToGear(lower);
}

bool GearboxTransmission::WantsUp(const Gear& upper, const DriveInputs& inputs, const DriveMotion& motion,
                                  float wheelRPM) const
{
    const Gear& gear = gears[currentGear];
    const float speed = motion.localVelocity.z;
    if ((inputs.brake > 0.0f && upper.ratio >= 0.0f) || (speed < 0.0f && inputs.accel == 0.0f))
        return false;

    const float overlap = gear.maxRPM - upper.minRPM;
    const float threshold = shiftThreshold > 1.0f && gear.ratio < 0.0f ? 1.0f : shiftThreshold;
    const bool turnsFast = upper.minRPM + overlap * threshold - wheelRPM <= 0.0f;
    const bool goesForwards = gear.ratio <= 0.0f && upper.ratio > 0.0f &&
                              (!motion.reversing || (inputs.accel > 0.0f && speed > gear.ratio * 10.0f));
    return turnsFast || goesForwards;
}

bool GearboxTransmission::WantsDown(const Gear& lower, const DriveInputs& inputs, const DriveMotion& motion,
                                    float wheelRPM) const
{
    const Gear& gear = gears[currentGear];
    const float speed = motion.localVelocity.z;
    if ((inputs.accel > 0.0f && lower.ratio <= 0.0f) || (lower.ratio <= 0.0f && speed >= 1.0f))
        return false;

    const float overlap = lower.maxRPM - gear.minRPM;
    const bool turnsSlowly = wheelRPM - (lower.maxRPM - overlap * shiftThreshold) <= 0.0f;
    const bool goesBackwards =
        gear.ratio >= 0.0f && lower.ratio < 0.0f &&
        (motion.reversing || ((inputs.accel < 0.0f || inputs.brake > 0.0f) && speed < gear.ratio * 10.0f));
    return turnsSlowly || goesBackwards;
}

void GearboxTransmission::ChooseGearOfRider(const DriveInputs& inputs, const DriveMotion& motion)
{
    if (inputs.pedals > 0.0f)
        currentGear = FindGear(2.0f);
    else if (inputs.pedals < 0.0f)
        currentGear = FindGear(-2.0f);
    else if (motion.localVelocity.Length() <= 2.0f)
        currentGear = FindGear(0.0f);
    else if (currentGear == FindGear(-2.0f))
        currentGear = FindGear(-1.0f);
    else if (currentGear == FindGear(2.0f))
        currentGear = FindGear(1.0f);
}

int GearboxTransmission::FindGear(float ratio) const
{
    const auto gear = std::ranges::find(gears, ratio, &Gear::ratio);
    return gear != gears.end() ? static_cast<int>(gear - gears.begin()) : firstGear;
}

void GearboxTransmission::ShiftToGear(int gear)
{
    shiftTime = shiftDelay;
    currentGear = std::clamp(gear, 0, LastGear());
}

int GearboxTransmission::NextGear(int direction) const
{
    const bool passesNeutral = skipNeutral || choice == GearChoice::Automatic;
    int gear = std::clamp(currentGear + direction, 0, LastGear());
    while (passesNeutral && gears[gear].ratio == 0.0f && gear > 0 && gear < LastGear())
        gear += direction;
    return gear;
}

void GearboxTransmission::SetOutputDrives(const DriveForce& drive, float ratio, std::span<Suspension> outputs)
{
    const auto isActive = [&](const Suspension& output)
    {
        return output.IsDriven() &&
               (outputDrives.empty() || std::ranges::count(outputDrives, &output - outputs.data()) > 0);
    };
    const auto activeCount = std::ranges::count_if(outputs, isActive);
    if (activeCount == 0)
        return;
    const float share = std::pow(1.0f / activeCount, driveDividePower);
    float sum = 0.0f;
    for (Suspension& output : outputs)
    {
        if (!isActive(output))
            continue;
        sum += skidSteerDrive ? std::abs(output.drive.feedbackRPM) : output.drive.feedbackRPM;
        output.drive.SetDrive(drive, share);
    }
    input.feedbackRPM = sum / activeCount * ratio;
}

float GearboxTransmission::ShiftPitch() const
{
    return shiftTime > 0.0f ? std::min(shiftDelay, shiftTime * shiftTime) / shiftDelay : 1.0f;
}
