#pragma once

#include "Mission/VehicleControl/Control/CarVehicleParent.h"

// Flies an aircraft. It rolls like a car until it is fast enough to take off; from then on it goes where its nose
// points, and turns by leaning.
class AircraftVehicleParent final : public CarVehicleParent
{
public:
    void SetupVehicle(Rigidbody* newBody) override;

    // Kilometres an hour at full throttle. Without throttle it glides at half of that.
    void SetMoveValues(float maxSpeed) { forwardSpeed = maxSpeed / 3.6f; }
    float GetMaxForce() const { return forwardSpeed; } // metres a second

    // -1..1: leans to the right and steers on the ground, throttle, nose down.
    void SetInput(float x, float y, float z);

    // Where it flies to, in degrees.
    void SetEulerAngles(const Vector3& angles) { eulerAngles = CutRotation(angles); }

    void FixedUpdateProcess() override;

    bool IsOnGround() const { return isOnGround; }

    // 0..360 degrees to -180..180.
    static float CutAngle(float angle) { return angle > 180.0f ? angle - 360.0f : angle; }
    static Vector3 CutRotation(const Vector3& angles)
    {
        return {CutAngle(angles.x), CutAngle(angles.y), CutAngle(angles.z)};
    }

    void Describe(Fields& fields) override;

    float engineForce = 0.0f; // metres a second along the nose

private:
    struct Inputs
    {
        float xInput = 0.0f;
        float yInput = 0.0f;
        float zInput = 0.0f;
    };

    bool MustFly();
    void TurnBlades();
    void TurnAilerons();
    void RetractWheels();
    void LowerWheels();
    void Move();
    float RollStick();
    void Turn();

    // Set by designers
    std::vector<Ref<SceneObject>> blades; // turn about their z axes
    float bladeRotationSpeed = 0.0f;      // degrees for each metre of flight
    std::vector<Ref<SceneObject>> leftAilerons;
    std::vector<Ref<SceneObject>> rightAilerons;
    float takeoffSpeed = 7.0f;        // metres a second
    Curve turbulenceCurve;            // degrees that it leans by itself, over game time, again and again
    Vector3 groundCheckPos;           // from the body, in the world's axes
    float groundCheckDistance = 0.9f; // metres down from there

    float forwardSpeed = 20.0f; // metres a second
    Inputs inputForMove;
    Vector3 eulerAngles;
    float xVel = 0.0f; // degrees a second, of levelling out
    float zVel = 0.0f;
    float bladeRotation = 0.0f;
    float wayBack = 0.0f; // 1 or -1 while it turns back by itself to the right or left
    bool isOnGround = false;
    bool isFlying = false;
    Vector3 oldPos;
};
