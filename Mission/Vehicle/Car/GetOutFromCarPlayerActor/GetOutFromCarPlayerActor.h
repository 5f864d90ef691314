#pragma once

#include "Mission/Vehicle/Car/CarExitObstacleChecker.h"
#include "Mission/Vehicle/Car/GetOutFromCarPlayerActor/IGetOutFromCarPlayerActor.h"
#include "Mission/Vehicle/VehicleActor.h"

// Through a free door, or beside the car when there is none. Who is in a hurry jumps, and falls.
class GetOutFromCarPlayerActor final : public VehicleActor, public IGetOutFromCarPlayerActor, public IPostResolved
{
public:
    void PostResolved() override { carExitObstacleChecker.SetLayerMask(exitObstacleLayers); }
    void Describe(Fields& fields) override;

    using VehicleActor::Play;
    void Play(const PlayersVehicle& newVehicle, HumanoidInVehicleIKController& controller) override;

    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void ProcessPlayerAnimatorIK(int layerIndex) override;
    void OnQuestRestart() override;

    void Hit(const HitParams& hitParams) override;
    void PlayerDie() override;

private:
    enum class State
    {
        Inactive,
        CheckExitObstacles,
        OpenDoor,
        GetOut,
        EndGetOut,
        EndJumpOut,
        Stand,
        Ragdoll,
        TimedTransition
    };

    void OnStop() override;

    void TakeStep();
    void CheckExitObstacles();
    void OpenDoor();
    void GetOut();
    void EndGetOut();
    void EndJumpOut();
    void Stand(bool interpolateCamera);
    void FallDown();

    void GoOnAfter(float seconds, State next);
    void PutPlayer(const Vector3& position, const Quaternion& rotation);
    void PutPlayerBeside();

    // Back on the own feet.
    void FreePlayer(bool interpolateCamera);

    // Set by designers
    LayerMask exitObstacleLayers;
    float timeWaitBeforeStanding = 0.9f; // seconds, as the next
    float timeWaitBeforeRagdoll = 0.45f;
    float jumpOutSpeedThreshold = 5.0f; // metres a second, as the next
    float maxSpeedForRagdoll = 12.0f;

    CarExitObstacleChecker carExitObstacleChecker;
    HumanoidInVehicleIKController* vehicleIkController = nullptr;
    std::vector<Collider*> playerColliders;

    struct Run
    {
        State state = State::Inactive;
        State nextState = State::Inactive;
        int side = 0;                // 0 for the driver's door, 1 for the other
        float transitionTime = 0.0f; // seconds left
        bool hasJumped = false;
        bool hasStoodUp = false; // before his door, not put beside the car
    };
    Run run;
};
