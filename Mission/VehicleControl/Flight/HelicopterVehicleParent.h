#pragma once

#include "Engine/Data/Fields.h"
#include "Mission/VehicleControl/VehicleParent.h"

// Flies a helicopter. Its engine takes some seconds to start; then the machine hangs in the air by itself, and goes
// where the sticks push it. It turns until a point, which is the camera for the player, lies behind it.
class HelicopterVehicleParent final : public VehicleParent
{
public:
    struct Inputs
    {
        // -1..1
        float xInput = 0.0f; // sideways
        float yInput = 0.0f; // up and down
        float zInput = 0.0f; // forward
        Vector3 camPos;      // turns its tail to this point of the world
    };

    void SetupVehicle(Rigidbody* newBody) override;

    // How fast it flies: the player's skill, 0 for others.
    void UpdateMoveParameters(float speedStat);
    void SetInput(const Inputs& inputs) { inputForMove = inputs; }

    // One physics step. The rotors turn without a body, too.
    void FixedUpdateProcess();

    bool IsEngineReady() const { return run.isEngineReady; }
    bool CanFly() const { return run.isEngineReady && engineOn; }

    std::span<const Ref<SceneObject>> BigBlades() const { return bladesBig; }
    std::span<const Ref<SceneObject>> SmallBlades() const { return bladesSmall; }

    void Describe(Fields& fields) override;

    bool engineOn = false;
    float engineForce = 0.0f; // from 0 to what it flies with; rotors and sound follow it
    Inputs inputForMove;

private:
    void UpdateEngineForce();
    void UpdateBlades();
    void LiftProcess();
    void TurnProcess();
    void MoveProcess();
    void TiltProcess();

    // Set by designers
    std::vector<Ref<SceneObject>> bladesBig; // each turns about its own y axis
    std::vector<Ref<SceneObject>> bladesSmall;
    float bladeRotationSpeed = 0.0f;    // degrees a second for each unit of engine force
    float startEngineSpeed = 3.0f;      // engine force a second
    float standartEngineForce = 10.0f;  // what it flies with
    float floatingForce = 5.0f;         // more when it rises fastest
    float maxLiftForce = 13.0f;         // metres a second squared
    float liftForceChangeSpeed = 20.0f; // of that, a second
    float maxHeightOfFly = 120.0f;      // metres, in the world
    float forwardMoveCoef = 30.0f;      // metres a second squared
    float turnCoef = 300.0f;            // newton metres for each kilogram
    float delta = 0.1f;                 // metres: turns no more when the point is so little aside
    float deltaForFullTurn = 4.0f;      // metres: with all its strength only when it is further aside
    float forwardTiltConst = 20.0f;     // degrees at full stick
    float turnTiltConst = 30.0f;

    struct Run
    {
        bool isEngineReady = false;
        float liftForce = 0.0f; // metres a second squared
        Vector2 tilt;           // degrees: sideways, forward
    };
    Run run;
    float forwardSpeedMultiplier = 0.0f; // metres a second squared at full stick
};
