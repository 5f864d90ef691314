#pragma once

#include "Mission/Actor/PlayerActor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"

#include <limits>

class IDefaultView;
class IWaterManager;
class PlayerModelHelper;
class PlayerRagdollController;

// The player falls, lies and gets up again.
class RagdollPlayerActor final : public PlayerActor, public IRagdollPlayerActor
{
public:
    ~RagdollPlayerActor() override;

    void Play() override;
    void Play(IPlayerActor* actorAfterStandUp, const Vector3& velocity) override;

    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void ProcessLateUpdate() override;

    bool HasJustRisen() const override;
    bool IsRagdollCanWakeUp() const override;
    void RagdollEndStandUp() override;
    void RagdollFailWakeupAttempt() override;

    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override;

    Vector3 GetNPCTargetOffset() const override { return {}; }
    Vector3 GetPlayerVelocity() const override;
    bool IsOnGround() const override;
    bool IsCanRegenStamina() const override { return false; }

    // Only when forced.
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;
    void PlayerStepOnJumper(const Vector3& force) override;

    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;
    void PlayerExplode(const Vector3& explosionDirection, DamageType damageType, float force,
                       ForceMode applyForceMode) override;
    void PlayerDie() override;
    void PlayerResurrect() override;

    Inject<IDefaultView> defaultView;
    Inject<IWaterManager> waterManager;

private:
    void OnStop() override;
    void ProcessRagdollMovement();
    bool GetOutFromBelow();

    std::shared_ptr<PlayerRagdollController> ragdollController; // while running
    PlayerModelHelper* modelHelper = nullptr;
    IPlayerActor* nextActor = nullptr; // after standing up, when not the one on foot
    int failedWakeups = 0;             // since he fell
    double lastForceTime = 0.0;        // of the last push by the stick
    double riseTime = std::numeric_limits<double>::lowest();
};
