#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/VehicleControl/Control/DriveState.h"

class Suspension;

// A steering wheel or handlebar that is seen to turn.
class RotationPart
{
public:
    void Steer(float steerInput, float part);

    void Describe(Fields& fields);

private:
    // Set by designers
    Ref<SceneObject> part;
    Quaternion initialRotation; // as it stands when nobody steers
    float steerRangeMin = 0.0f; // degrees to the left, below 0
    float steerRangeMax = 0.0f;
    float steerFactor = 1.0f; // how much of the steering it shows

    float steerAngle = 0.0f; // -1..1
};

// Turns the wheels with the driver's input: less at speed, and not at once.
class SteeringControl
{
public:
    void ResetParameters(std::span<Suspension> suspensions);
    void FixedUpdateProcess(const DriveInputs& inputs, const DriveMotion& motion, std::span<Suspension> suspensions);
    // For a car that is moved by hand.
    void UpdateProcessFake(float velMag, float steering, float delta, std::span<Suspension> suspensions);

    void Describe(Fields& fields);

private:
    float SpeedLimit(float speed) const;
    void Steer(float part, std::span<Suspension> suspensions);

    // Set by designers
    float steerRate = 0.05f; // the part of the way that the wheels turn in a physics step
    float alignRate = 0.1f;  // the same on the way back
    bool limitSteer = true;
    Curve steerCurve = Curve::Linear(0.0f, 1.0f, 30.0f, 0.1f); // metres a second to a part of the full turn
    float steerCurveStretch = 1.0f;                            // the speed is divided by this before
    bool applyInReverse = true;
    Curve steerPerTimeCurve = Curve::Linear(0.0f, 0.1f, 1.0f, 1.0f); // seconds of steering to a part of the rate
    float blindArea = 0.01f;                                         // less than this is no input
    RotationPart rotationPart;

    float steerAmount = 0.0f;
    float riseInputTimer = 0.0f; // seconds of steering without a break
};
