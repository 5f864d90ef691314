#pragma once

#include "Engine/Data/Fields.h"

class CarVehicleParent;

// Helps the driver where true physics would be no fun: in drifts, in the air, on the roof and in water.
class VehicleAssist
{
public:
    void ResetParameters(CarVehicleParent& vehicle);
    void FixedUpdateProcess(CarVehicleParent& vehicle);

    // Whether the vehicle lies on its side or roof, and turns back onto its wheels without a driver.
    bool IsRighting() const { return autoRollOver && rolledOver; }

    void Describe(Fields& fields);

private:
    static constexpr float AngularDragInAir = 2.0f;

    void ApplySpinAssist(CarVehicleParent& vehicle);
    float TargetSpin(const CarVehicleParent& vehicle) const;
    float TargetDriftSpin(const CarVehicleParent& vehicle) const;
    void ApplyDriftPush(CarVehicleParent& vehicle);
    void ApplyDownforce(CarVehicleParent& vehicle);
    void RollOver(CarVehicleParent& vehicle);
    void AirControl(CarVehicleParent& vehicle);
    void LimitFall(CarVehicleParent& vehicle);

    // Set by designers
    bool basedOnWheelsGrounded = false; // helps in drifts only with all wheels on the ground
    float driftSpinAssist = 0.0f;       // 0 never
    float driftSpinSpeed = 0.0f;        // radians a second
    float driftSpinExponent = 1.0f;
    bool autoSteerDrift = false;                                   // the steering sets the angle of the drift
    float maxDriftAngle = 70.0f;                                   // degrees
    Curve driftSpinCurve = Curve::Linear(0.0f, 0.0f, 10.0f, 1.0f); // over the speed aside, metres a second
    float driftPush = 0.0f;                                        // forwards; 0 never
    bool straightenAssist = false;
    float downforce = 1.0f;
    bool invertDownforceInReverse = false;
    bool applyDownforceInAir = false;
    Curve downforceCurve = Curve::Linear(0.0f, 0.0f, 20.0f, 1.0f); // over the speed, metres a second
    bool autoRollOver = false;                                     // gets back on its wheels by itself
    bool steerRollOver = false;                                    // or by steering
    float rollCheckDistance = 1.0f;                                // metres
    float rollOverForce = 1.0f;
    float rollSpeedThreshold = 0.0f; // only below this speed
    float initialAngularDrag = 0.05f;
    bool angularDragOnJump = false; // turns sluggishly just after it has left the ground
    float fallSpeedLimit = INFINITY;
    bool applyFallLimitUpwards = false;
    bool applyForceOnAir = true;
    float airControlSpeedThreshold = 1.0f; // only below this speed
    float forwardOnAirForce = 1.0f;
    float steerOnAirForce = 1.0f;
    float defaultDrag = 0.0f;
    float waterDrag = 2.0f;

    float groundedFactor = 1.0f;
    float angDragTime = 0.0f; // physics steps
    bool rolledOver = false;
    float drag = 0.0f; // that the body was given last
};
