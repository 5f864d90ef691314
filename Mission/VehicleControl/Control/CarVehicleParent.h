#pragma once

#include "Engine/Physics/NearColliders.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/VehicleControl/Control/DriveState.h"
#include "Mission/VehicleControl/Control/SteeringControl.h"
#include "Mission/VehicleControl/Control/VehicleAssist.h"
#include "Mission/VehicleControl/Control/VehicleBalance.h"
#include "Mission/VehicleControl/Drivetrain/GasMotor.h"
#include "Mission/VehicleControl/Drivetrain/GearboxTransmission.h"
#include "Mission/VehicleControl/Pedals/PedalsRotate.h"
#include "Mission/VehicleControl/Suspension/Suspension.h"
#include "Mission/VehicleControl/Tracks/TracksVisualisator.h"
#include "Mission/VehicleControl/VehicleParent.h"

// Drives everything on wheels or tracks. Give it the driver's inputs, then let it make one physics step.
class CarVehicleParent : public VehicleParent
{
public:
    // A tyre that slides less than this along its way makes no sound.
    static constexpr float SlipThreshold = 0.2f;

    void SetupVehicle(Rigidbody* newBody) override;

    // Throttle, or the brake below zero. Without either a slow car gets its hand brake. With parking a car gets only that,
    // at any speed and whatever the value.
    void SetAccel(float value, bool parking);
    // A car that stands keeps its hand brake until it gets throttle.
    void SetEbrake(float value);
    void SetBrake(float value) { inputs.brake = std::clamp(value, -1.0f, 1.0f); }
    void SetSteer(float value) { inputs.steer = std::clamp(value, -1.0f, 1.0f); }
    void SetPitch(float value) { inputs.pitch = std::clamp(value, -1.0f, 1.0f); }
    void SetRoll(float value) { inputs.roll = std::clamp(value, -1.0f, 1.0f); }
    void SetTraction(float value) { inputs.traction = value; }
    void SetPedals(float value) { inputs.pedals = value; }
    const DriveInputs& Inputs() const { return inputs; }

    // One physics step. Needs a body.
    virtual void FixedUpdateProcess();

    // Turns the wheels of a car that is moved by hand: metres a second, -1..1, 0..1 and seconds.
    void UpdateProcessFake(float velMag, float steering, float compression, float delta);

    const DriveMotion& Motion() const { return motion; }

    // What the wheels may stand on.
    const NearColliders& Ground() const { return ground; }

    // From its side or roof, without a driver.
    bool IsRightingItself() const { return assist.IsRighting(); }
    std::span<const Suspension> Suspensions() const { return suspensions; }

    // For sounds: the engine's speed as a part of its highest, and how much the tyres screech, 0..1.
    float GetTargetEnginePitch();
    int GetCurrentGear() const { return gearbox.CurrentGear(); }
    float GetWheelScreechAmount() const;

    void Describe(Fields& fields) override;

    // Set by designers: what the numbers of each part mean.
    ForceMode assistForceMode = ForceMode::Acceleration;
    ForceMode wheelForceMode = ForceMode::Acceleration;
    ForceMode suspensionForceMode = ForceMode::Acceleration;
    ForceMode balanceForceMode = ForceMode::Acceleration;

protected:
    std::vector<Suspension> suspensions;

private:
    void UpdateMotion();
    void CountGroundedWheels();
    void FindGround();
    void UpdateCentreOfMass();

    // Set by designers
    VehicleAssist assist;
    SteeringControl steering;
    GasMotor engine;
    GearboxTransmission gearbox;
    VehicleBalance balance;
    PedalsRotate pedals;
    TracksVisualisator tracks;
    Vector3 centerOfMassOffset; // in the body's own space

    DriveInputs inputs;
    DriveMotion motion;
    NearColliders ground;
    Vector3 lastCenterOfMass;
};
