#pragma once

#include "Mission/Common/Stay.h"
#include "Mission/Vehicle/Car/CarExitObstacleChecker.h"
#include "Mission/Vehicle/Car/GoToCarPlayerActor/IGoToCarPlayerActor.h"
#include "Mission/Vehicle/VehicleActor.h"
#include "Mission/Vehicle/VehicleCrew.h"

class ComplexPlayerPresenter;
class ICarPlayerActor;
class IGameStatisticsManager;
class INPCManager;
class IPoliceManager;
class ITankPlayerActor;
class PhysicsMaterial;

// Walks to the nearer door, throws out whoever sits there and takes the wheel. The player may think better of it on
// the way.
class GoToCarPlayerActor final : public VehicleActor, public IGoToCarPlayerActor, public IPostResolved
{
public:
    void PostResolved() override { carExitObstacleChecker.SetLayerMask(enterObstacleLayers); }
    void Describe(Fields& fields) override;

    using VehicleActor::Play;
    void Play(int vehicleId) override;

    void ProcessUpdate() override;
    void ProcessFixedUpdate() override { StandOnBrake(true); }
    bool IsPlayerCarDrive() const override { return run.state == State::Control; }
    void OnQuestRestart() override;

    // Also for those who still sit in it.
    bool GetChildrensIds(int id, std::vector<int>& ids) const override;
    bool IsContainsChildId(int id) const override { return crew.SeatOf(id) >= 0; }
    void UpdateStatusEffect(const StatusEffectStuff& stuff) override;
    void RemoveStatusEffect(const StatusEffectStuff& stuff) override;

    void Hit(const HitParams& hitParams) override;
    void PlayerDie() override;

private:
    enum class State
    {
        Inactive,
        CheckEnterObstacles,
        Chase,
        StepToDoor,
        OpenDoor,
        Sit,
        TeleportInside,
        Control
    };

    void OnStop() override;
    void UpdateXInput(float value) { run.xInput = value; }
    void UpdateYInput(float value) { run.yInput = value; }

    IVehicleManager* FindOwner(int vehicleId) const;
    void SeatCrew();
    void InitPlayer();

    // The steps on the way
    void TakeStep();
    void CheckEnterObstacles();
    void Chase();
    void StepToDoor();
    void OpenDoor();
    void Sit();
    void TeleportInside(bool crewUsesDoors);
    void Control();

    // Walking
    bool WantsToAbort() const;
    bool SelectDoor();
    bool Move();
    Vector3 NextStepOfPathTo(const Vector3& destination);
    Vector3 NextStepOverTo(const Vector3& destination) const;
    bool IsBehindWall() const;
    float CalculateAvoidAngle(const Vector3& destination, const Vector3& direction);
    bool PlayerOnCar() const;

    // The crew
    void PlayEjecting();
    void EjectCrew();
    void ReportEjected(int npcId);
    void CountTheft();

    void HoldPlayer();
    void FreePlayer();
    void GiveCarBack();
    void LeaveDoorway();
    void GiveUp();

    // Set by designers
    Ref<SceneObject> complexCarPresenterPrefab;
    Ref<SceneObject> npcPresenterPrefab;
    float stopChasegDistance = 0.2f;    // metres
    float openDoorProgressSpeed = 2.2f; // a second, as the next two
    float ejectNPCProgressSpeed = 1.0f;
    float sitProgressSpeed = 1.4f;
    LayerMask collisionLayerMask;  // what one walks around
    LayerMask enterObstacleLayers; // what blocks a door
    PhysicsMaterial* playerPhysicMaterial = nullptr;

    Inject<ICarPlayerActor> carActor;
    Inject<ITankPlayerActor> tankActor;
    Inject<INPCManager> npcManager;
    Inject<IPoliceManager> policeManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;

    ComplexPlayerPresenter* player = nullptr;
    std::vector<Collider*> playerColliders;
    CarExitObstacleChecker carExitObstacleChecker;
    VehicleCrew crew;
    std::vector<int> stolenVehicles; // in this mission

    struct Run
    {
        State state = State::Inactive;
        IVehicleManager* owner = nullptr; // gets the car back
        int door = 0;                     // 0 for the driver's, 1 for the other
        float progress = 0.0f;            // of the step under way, 0..1
        double startTime = 0.0;
        Stay stay;
        float xInput = 0.0f;
        float yInput = 0.0f;
        float avoidAngle = 0.0f; // degrees
        double avoidStartTime = 0.0;
    };
    Run run;
};
