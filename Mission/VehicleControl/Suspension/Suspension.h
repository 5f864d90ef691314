#pragma once

#include "Mission/VehicleControl/Suspension/Wheel.h"

// Holds a wheel: springs, steers it and passes the drive on.
class Suspension
{
public:
    void ResetParameters(const CarVehicleParent& vehicle);
    void FixedUpdateProcess(CarVehicleParent& vehicle);
    void UpdateProcessFake(const CarVehicleParent& vehicle, float newCompression);

    // Turns the wheel a part of the way towards an input of -1..1.
    void Steer(float steerInput, float part);
    void ResetSteering() { steerAngle = 0.0f; }

    bool IsDriven() const { return driveEnabled; }
    bool IsBrakedByHand() const { return ebrakeEnabled; }
    bool IsFlipped() const { return mountPosition.x < 0.0f; }
    float FlippedSideFactor() const { return IsFlipped() ? -1.0f : 1.0f; }

    // In the vehicle's own space: the place of the wheel when the spring is pushed in, the way that it can travel, and
    // the axes of the suspension.
    const Vector3& MountPosition() const { return mountPosition; }
    const Vector3& SpringDirection() const { return springDirection; }
    const Quaternion& Rotation() const { return rotation; }

    float Compression() const { return compression; } // 0 pushed in, 1 hanging
    float CamberAngle() const { return camberAngle; } // degrees
    float SteerDegrees() const { return steerDegrees; }

    void Describe(Fields& fields);

    // What the gearbox gives.
    DriveForce drive;
    Wheel wheel;

    // 0..1: less pulls the wheel in.
    float targetCompression = 1.0f;

    // Set by designers
    float steerAngle = 0.0f;      // -1..1, where the steering is now
    float brakeForce = 0.0f;      // 0..1
    float ebrakeForce = 0.0f;     // 0..1, of the hand brake
    float ackermannFactor = 0.0f; // how much further the inner wheel of a turn is steered, as a part
    float sideAngle = 0.0f;       // degrees
    float casterAngle = 0.0f;
    float toeAngle = 0.0f;
    float pivotOffset = 0.0f;        // metres from the wheel to the axis about which it is steered
    float suspensionDistance = 0.0f; // metres
    float extendSpeed = 20.0f;       // how fast a wheel falls in the air
    bool driveInverted = false;
    bool skidSteerBrake = false; // of tracks: brakes against turning

private:
    void GetCamber(const CarVehicleParent& vehicle);
    void Compress();
    void ApplySuspensionForce(CarVehicleParent& vehicle);
    void TurnSteering();

    // Set by designers
    Vector3 mountPosition;      // in the vehicle's own space; to the left the wheel is a left one
    float steerRangeMin = 0.0f; // degrees to the left, below 0
    float steerRangeMax = 0.0f;
    float steerFactor = 1.0f;
    Curve camberCurve = Curve::Linear(0.0f, 0.0f, 1.0f, 0.0f); // degrees over the travel
    float camberOffset = 0.0f;
    int oppositeWheel = -1; // its index where both sit on a solid axle, and lean with it
    float springForce = 0.0f;
    Curve springForceCurve = Curve::Linear(0.0f, 0.0f, 1.0f, 1.0f);
    float springExponent = 1.0f;
    float springDampening = 0.0f;
    bool applyHardContactForce = true;
    float hardContactForce = 50.0f;
    float hardContactSensitivity = 2.0f;
    bool applyForceAtGroundContact = true;
    bool leaningForce = false; // for what leans into turns
    bool steerEnabled = true;
    bool steerInverted = false;
    bool driveEnabled = true;
    bool ebrakeEnabled = true;
    Ref<SceneObject> hardCollider; // takes the place of the force of a spring that is pushed in

    Quaternion rotation;
    Vector3 springDirection;
    float camberAngle = 0.0f;
    float steerDegrees = 0.0f;
    float compression = 1.0f;
    float penetration = 0.0f;
};
