#pragma once

#include "Mission/VehicleControl/Control/DriveState.h"
#include "Mission/VehicleControl/VehicleParent.h"

// Drives everything on wheels or tracks. Give it the driver's inputs, then let it make one physics step.
class CarVehicleParent : public VehicleParent
{
public:
    // Forces are proportional to how far a wheel slides beyond this.
    static constexpr float SlipThreshold = 0.2f;

    void SetupVehicle(Rigidbody* newBody) override;

    // Throttle, or the brake below zero. Without either a slow car stands on its hand brake, as a parking one does.
    void SetAccel(float value, bool parking);
    // A car that stands keeps its hand brake until it gets throttle.
    void SetEbrake(float value);
    void SetBrake(float value);
    void SetSteer(float value);
    void SetPitch(float value);
    void SetRoll(float value);
    void SetPedals(float value) { inputs.pedals = value; }
    const DriveInputs& Inputs() const { return inputs; }

    // One physics step. Needs a body.
    virtual void FixedUpdateProcess();

    // Turns the wheels of a car that is moved by hand: metres a second, -1..1, 0..1 and seconds.
    void UpdateProcessFake(float velMag, float steering, float compression, float delta);

    const DriveMotion& Motion() const { return motion; }

    // For sounds: the engine's speed as a part of its highest, and how much the tyres screech, 0..1.
    float GetTargetEnginePitch();
    int GetCurrentGear() const;
    float GetWheelScreechAmount() const;

protected:
    DriveInputs inputs;
    DriveMotion motion;
};
