#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Physics.h"
#include "Mission/VehicleControl/Drivetrain/DriveForce.h"

class CarVehicleParent;
class Suspension;

// How the sliding of a tyre in one direction weakens its grip in the other.
NAMED_ENUM(SlipDependenceMode, dependent = 0, forward = 1, sideways = 2, independent = 3)

// A wheel rolls on the ground, brakes and slides. Its z axis is the axle and points away from the vehicle, its y axis
// points up.
class Wheel
{
public:
    struct WheelContact
    {
        bool grounded = false;
        Collider* col = nullptr;
        Vector3 point;
        Vector3 pointInVehicle;
        Vector3 normal;
        Vector3 relativeVelocity; // of the wheel over the ground, in the axes of the wheel
        float distance = 0.0f;    // from the highest place of the wheel to where it stands; below 0 it is pressed in
    };

    void ResetParameters(const Suspension& suspension);

    // Both turn and place what is seen of the wheel. The second is for a car that is moved by hand.
    void FixedUpdateProcess(CarVehicleParent& vehicle, const Suspension& suspension);
    void UpdateProcessFake(const Suspension& suspension, float velMag, float delta);

    const WheelContact& Contact() const { return contact; }
    // Of what the wheel stands on, at that place.
    const Vector3& ContactVelocity() const { return contactVelocity; }

    // How much it slides, 1 is a lot.
    float ForwardSlip() const { return forwardSlip; }
    float SidewaysSlip() const { return sidewaysSlip; }

    float ActualRadius() const { return tireRadius; }
    float RawRPM() const { return rawRPM; }
    float AirTime() const { return airTime; }       // seconds
    float TravelDist() const { return travelDist; } // 0 pushed in, 1 hanging

    // In the vehicle's own space.
    const Vector3& PositionInVehicle() const { return shownPosition; }

    void Describe(Fields& fields);

    DriveForce drive;

private:
    void GetWheelContact(const CarVehicleParent& vehicle, const Suspension& suspension, const Vector3& localVel);
    void GetRawRPM(const CarVehicleParent& vehicle, const Suspension& suspension);
    void ApplyDrive(const CarVehicleParent& vehicle, const Suspension& suspension);
    float EvaluateTorque(float torque) const;
    void FollowSuspension(const Suspension& suspension, float delta);
    void RotateWheel(const Suspension& suspension);
    void Spin(float degrees);
    void PositionWheel(const Suspension& suspension, float travel);
    void GetSlip();
    void ApplyFriction(CarVehicleParent& vehicle, const Suspension& suspension, const Vector3& localVel);

    float Circumference() const { return 2.0f * Pi * tireRadius; }

    // Set by designers
    Ref<SceneObject> visual; // a child of the vehicle
    float tireRadius = 0.0f; // metres
    float feedbackRpmBias = 0.0f;
    Curve rpmBiasCurve = Curve::Linear(0.0f, 0.0f, 1.0f, 1.0f);
    float rpmBiasCurveLimit = INFINITY; // turns a minute at which the curve no longer counts
    float axleFriction = 0.0f;          // 0..10: slows a wheel that nothing drives
    float frictionSmoothness = 0.5f;    // 0..1
    float forwardFriction = 1.0f;
    float sidewaysFriction = 1.0f;
    float forwardCurveStretch = 1.0f; // how much it must slide for the same place on the curve
    float sidewaysCurveStretch = 1.0f;
    Curve forwardFrictionCurve = Curve::Linear(0.0f, 0.0f, 1.0f, 1.0f);
    Curve sidewaysFrictionCurve = Curve::Linear(0.0f, 0.0f, 1.0f, 1.0f);
    SlipDependenceMode slipDependence = SlipDependenceMode::sideways;
    float forwardSlipDependence = 2.0f; // 0..2: so much sliding aside ends the grip forwards
    float sidewaysSlipDependence = 2.0f;
    Curve normalFrictionCurve = Curve::Linear(0.0f, 1.0f, 1.0f, 1.0f); // the less the ground points up
    float compressionFrictionFactor = 0.5f;                            // 0..1: how much it matters that the wheel hangs
    bool applyForceAtGroundContact = false;

    WheelContact contact;
    Vector3 contactVelocity;
    Vector3 forcePoint;                   // in the vehicle's own space
    Vector3 frictionForce;                // in the world
    Quaternion rotation;                  // in the vehicle's own space, without the spin
    Vector3 angles{INFINITY, 0.0f, 0.0f}; // that it was worked out from
    float actualEbrake = 0.0f;
    float actualTargetRPM = 0.0f;
    float actualTorque = 0.0f;
    float currentRPM = 0.0f;
    float rawRPM = 0.0f; // that of a wheel that only rolls
    float forwardSlip = 0.0f;
    float sidewaysSlip = 0.0f;
    float airTime = 0.0f;
    float travelDist = 1.0f;
    float spinAngle = 0.0f; // degrees
    Vector3 shownPosition;
};
