#pragma once

#include "Engine/Data/Fields.h"

class CarVehicleParent;

// Keeps a vehicle on two wheels upright, and leans it as its rider wants.
class VehicleBalance
{
public:
    void FixedUpdateProcess(CarVehicleParent& vehicle);

    void Describe(Fields& fields);

private:
    static constexpr float PitchForce = 2000.0f;

    void ApplyLean(CarVehicleParent& vehicle, float pitchInput);
    // Where the top of the vehicle should point, in the axes of the ground.
    Vector3 TargetLean(const CarVehicleParent& vehicle, float pitchInput) const;

    // Set by designers
    bool forcedInstabilityOnWalls = true;         // is pushed off walls
    RangedFloat instabilityDotRange{-0.3f, 0.1f}; // how upright on a wall is
    float instabilityForce = 1.0f;
    float dotFactor = 10.0f;
    float torqueForce = 25.0f;
    Vector3 leanFactor;          // pitch, yaw and roll; zero for vehicles that need no balance
    float leanSmoothness = 0.0f; // 0..0.99
    Curve leanRollCurve = Curve::Linear(0.0f, 0.0f, 10.0f, 1.0f); // over the speed, metres a second
    Curve leanPitchCurve = Curve::Linear(0.0f, 0.0f, 1.0f, 1.0f);
    Curve leanYawCurve = Curve::Linear(0.0f, 0.0f, 1.0f, 1.0f);
    float endoSpeedThreshold = 0.0f; // the rider leans forwards only below this speed
    float pitchExponent = 0.0f;
    float slideLeanFactor = 1.0f;

    Vector3 targetLeanActual;
};
