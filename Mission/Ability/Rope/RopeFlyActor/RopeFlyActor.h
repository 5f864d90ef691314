#pragma once

#include "Mission/Ability/Rope/RopeFlyActor/RopeThrower.h"
#include "Mission/Actor/PlayerActor.h"

class AnimatorController;
class CapsuleCollider;
class ICameraManager;
class ICommonGameUIController;
class IWaterManager;

// A rope pulls the player to a point of the city. Another shot changes the point on the way.
class RopeFlyActor final : public PlayerActor, public RopeThrower, public IRopeFlyActor
{
public:
    void Describe(Fields& fields) override;

    void Play() override;
    void Play(const Vector3& target, const Vector3& surfaceNormal, std::function<void()> endAction) override;
    void StopProcess() override;

    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    Vector3 GetPlayerVelocity() const override { return run.lastVelocity; }
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;
    void PlayerStepOnJumper(const Vector3&) override {}

    void OnRopeShootStart(const Vector3& target) override;
    void AbortRopeShot() override;
    void OnRopeShootStop() override { run.isInRopeState = false; }
    void StartRopeFly(const Vector3& target, const Vector3& surfaceNormal,
                      RopeVisualController& ropeVisualControllerInstance) override;
    void OnRopeShotFailed(const Vector3&, RopeVisualController&) override { StopProcess(); }

private:
    void OnStop() override;
    bool InitBody();
    void StandUpright(SceneObject& body) const;
    void OnJump(float value) { run.jumpInput = value == 1.0f; }
    void SetTarget(const Vector3& target, const Vector3& surfaceNormal);
    bool HasArrived(float distance);

    Inject<ICameraManager> cameraManager;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<IWaterManager> waterManager;

    // Set by designers
    AnimatorController* animatorController = nullptr;
    Vector3 playerCapsuleCenter;         // of what flies to the target, from the feet
    float flySpeed = 24.0f;              // metres a second
    float maxTimeWithoutProgress = 2.0f; // seconds
    float stopDistance = 0.2f;           // metres
    bool stopOnCollision = false;        // with people and things; the city's walls always stop the player

    struct Run
    {
        Vector3 targetPoint;
        Vector3 lastWay; // to it, in the last step
        Vector3 lastVelocity;
        float smallestDist = 0.0f; // to the target so far
        float noProgressTimer = 0.0f;
        bool jumpInput = false;
        bool isInRopeState = false; // the next shot is on its way
        std::function<void()> onEndedAction;
    };
    Run run;
};
