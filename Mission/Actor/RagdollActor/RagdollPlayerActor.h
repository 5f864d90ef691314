#pragma once

#include "Bindero/Core/Inject.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"

class ICurrentActorProcessor;
class IDefaultPlayerActor;
class IDefaultView;
class IInputManager;
class IPlayerManager;
class IVFXManager;
class PlayerModelHelper;
class PlayerRagdollController;

// The player falls, lies and gets up again.
class RagdollPlayerActor final : public Component, public IRagdollPlayerActor
{
public:
    ~RagdollPlayerActor() override;

    void Play() override;
    void Play(IPlayerActor* actorAfterStandUp, const Vector3& velocity) override;
    bool IsStopped() const override { return isStopped; }

    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void ProcessLateUpdate() override;
    void ProcessPlayerAnimatorIK(int) override {}

    bool IsRagdollCanWakeUp() const override;
    void RagdollEndStandUp() override;
    void RagdollFailWakeupAttempt() override;

    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void OnPlayerTriggerEnter(Collider&) override {}
    void OnPlayerTriggerExit(Collider&) override {}

    Vector3 GetPlayerPosition() const override;
    Quaternion GetPlayerRotation() const override;
    Vector3 GetNPCTargetOffset() const override { return {}; }
    Vector3 GetPlayerVelocity() const override;
    bool IsOnGround() const override;
    bool IsCarIDPlayer(int) const override { return false; }
    bool IsPlayerCarDrive() const override { return false; }
    bool IsCanShoot() const override { return false; }
    bool IsCanRegenStamina() const override { return false; }

    // Only when forced.
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;
    void PlayerStepOnJumper(const Vector3& force) override;
    void OnRedressFinished() override {}
    void OnQuestRestart() override;

    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;
    void PlayerExplode(const Vector3& explosionDirection, DamageType damageType, float force,
                       ForceMode applyForceMode) override;
    void PlayerDie() override;
    void PlayerResurrect() override;

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IPlayerManager> playerManager;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IVFXManager> vfxManager;
    Inject<IInputManager> inputManager;
    Inject<IDefaultView> defaultView;

private:
    void Stop();
    void GoOnWith(IPlayerActor& actor);
    void ProcessRagdollMovement();
    void UpdateXInput(float value);
    void UpdateYInput(float value);

    bool isStopped = true;
    std::shared_ptr<PlayerRagdollController> ragdollController; // while running
    PlayerModelHelper* modelHelper = nullptr;
    IPlayerActor* nextActor = nullptr; // after standing up, when not the one on foot
    Vector2 keyInput;
    double lastForceTime = 0.0; // of the last push by the stick
    SimpleDirectedVFXParameters hitVFXParams{"Hit/Blood"};
};
