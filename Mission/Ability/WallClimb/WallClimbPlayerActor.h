#pragma once

#include "Mission/Ability/Rope/RopeFlyActor/RopeThrower.h"
#include "Mission/Ability/WallClimb/IWallClimbPlayerActor.h"
#include "Mission/Ability/WallClimb/RoofChecker.h"
#include "Mission/Actor/PlayerActor.h"

class AnimatorController;
class ICameraManager;
class IDefaultView;
class ISwimmingPlayerActor;
class IWaterManager;
class SceneObject;

// The player clings to a wall and climbs it, onto the roof where there is one. The ability tells where the wall is.
class WallClimbPlayerActor final : public PlayerActor, public IWallClimbPlayerActor, public RopeThrower
{
public:
    void Describe(Fields& fields) override;

    void Play() override;
    void Play(const WallClimbAbilityParametrs& parametrs) override;
    void StopClimbing(bool onGround) override;
    void WallInfo(const Vector3& normal, float distanceToWall) override;
    void JumpOnRoof() override { run.toRoof = true; }

    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    bool TeleportPlayer(const Vector3&, const Quaternion&, bool) override { return false; }
    void PlayerStepOnJumper(const Vector3&) override {}

    // A shot lets go of the wall.
    void OnRopeShootStart(const Vector3& target) override;
    bool IsRopeShotAnimationComplite() const override { return false; }
    void StartRopeFly(const Vector3& target, const Vector3& surfaceNormal,
                      RopeVisualController& ropeVisualControllerInstance) override;

private:
    enum class State
    {
        Inactive,
        WallClimb,
        EnterToRoof,
        EndWallClimbProcess,
        Jump
    };

    void OnStop() override;
    void InitBody();
    void OnSprint(float value) { run.onSprint = value == 1.0f; }

    void FaceWall();
    void Move();

    void LeaveWall(bool onGround);
    void SetJumpVelocity();
    void MoveOntoRoof();

    Inject<ISwimmingPlayerActor> swimmingPlayerActor;
    Inject<IDefaultView> defaultView;
    Inject<IWaterManager> waterManager;
    Inject<ICameraManager> cameraManager;

    // Set by designers
    AnimatorController* animatorController = nullptr;
    LayerMask exitLayerMask; // of roofs

    RoofChecker roofChecker;

    struct Run
    {
        State currentState = State::Inactive;
        const WallClimbAbilityParametrs* parametrs = nullptr;
        Vector3 normal; // of the wall
        float distanceToWall = 0.0f;
        bool onSprint = false;
        bool changingSideProcess = false; // round a corner
        float changingSideDirection = 1.0f;
        bool toRoof = false; // the wall ends above
        bool isInWater = false;
        RoofChecker::ExitPoints exitPoints;
        size_t currentExitPointIndex = 0;
        float timer = 0.0f; // seconds left to reach the roof
    };
    Run run;
};
