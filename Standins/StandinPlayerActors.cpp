/*
 * One object answers for eight player modes, and whichever of them is started, the same fall
 * begins. Every overload of Play() ends in the one without arguments, which makes this object the
 * current actor; ProcessFixedUpdate() then waits for the landing, deals the damage and hands over
 * to the ragdoll. Since the object is shared, so is isStopped: it gives the same answer through
 * each of the interfaces. What belongs to climbing, rope or landing moves does nothing.
 */
#include "Bindero/Core/Inject.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Ability/Rope/RopeFlyActor/IRopeFlyActor.h"
#include "Mission/Ability/WallClimb/IWallClimbPlayerActor.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/FlyActor/IFlyPlayerActor.h"
#include "Mission/Actor/FreeFallActor/IFreeFallPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/ParachuteActor/IParachutePlayerActor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Actor/SelfiePlayerActor/ISelfieStickPlayerActor.h"
#include "Mission/Actor/SkateBoardActor/ISkateBoardPlayerActor.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Vehicle/Car/GoToCarPlayerActor/IGoToCarPlayerActor.h"

#include <functional>

// All modes that are still to come. None of them begins, but for falling: that ends on the ground, and hurts.
class StandinPlayerActors final : public Component,
                                  public IFreeFallPlayerActor,
                                  public ISkateBoardPlayerActor,
                                  public ISelfieStickPlayerActor,
                                  public IParachutePlayerActor,
                                  public IFlyPlayerActor,
                                  public IGoToCarPlayerActor,
                                  public IWallClimbPlayerActor,
                                  public IRopeFlyActor
{
public:
    void Play() override
    {
        // Registers this object whichever interface the call came through. Only when that is done
        // does the mode count as running.
        currentActorProcessor->ProcessNewActor(this);
        isStopped = false;
    }
    void ProcessFixedUpdate() override
    {
        // The sign is turned, so that falling gives a positive speed: -12 along y becomes 12.
        const float speed = -GetPlayerVelocity().y;
        // The fall goes on only if both hold: a speed above 1 and nothing of the ground layers
        // within 0.5 below the player. A player who starts the mode standing still therefore
        // leaves it at the first fixed step, with no damage, as 2 * 0 is 0.
        if (speed > 1.0f &&
            !Physics::Raycast(GetPlayerPosition(), -Vector3::Up, 0.5f, playerManager->GetGroundedLayerMask()))
            return;
        // Owner is the player, as the fall is nobody else's doing. A landing at speed 12 costs 24.
        playerManager->Hit({.ownerId = playerManager->GetPlayerID(),
                            .otherId = -1,
                            .damage = 2.0f * speed,
                            .hitPos = GetPlayerPosition(),
                            .hitDir = -Vector3::Up});
        // The hit may end in PlayerDie(), which already hands over to the ragdoll. Without this
        // check it would be started a second time.
        if (!isStopped)
            GoOnAs(*ragdollPlayerActor);
    }
    // Neither death nor explosion waits for the ground: the ragdoll takes over at once, and the
    // force of the explosion is not passed on.
    void PlayerDie() override { GoOnAs(*ragdollPlayerActor); }
    void PlayerExplode(const Vector3&, DamageType, float, ForceMode) override { GoOnAs(*ragdollPlayerActor); }
    void OnQuestRestart() override { SetupDefaultActor(); }
    // The way back to normal play, used by OnQuestRestart() as well. Like the other exits it
    // passes through GoOnAs(), so the mode is marked as stopped.
    void SetupDefaultActor() override { GoOnAs(*defaultPlayerActor); }

    Vector3 GetPlayerPosition() const override { return playerManager->GetPlayerTransform().Position(); }
    Quaternion GetPlayerRotation() const override { return playerManager->GetPlayerTransform().Rotation(); }
    // Read from the presenter that is current at the time of the call, so it must have a Rigidbody
    // whenever the fall is processed.
    Vector3 GetPlayerVelocity() const override
    {
        return playerManager->GetCurrentPlayerPresenter().GetRigidbody()->Velocity();
    }
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool) override
    {
        playerManager->GetPlayerTransform().SetPose(pos, rot);
        return true;
    }
    bool IsStopped() const override { return isStopped; }

    void ProcessUpdate() override {}
    void ProcessLateUpdate() override {}
    void OnPlayerCollisionEnter(int, int, const Collision&) override {}
    void OnPlayerTriggerEnter(Collider&) override {}
    void OnPlayerTriggerExit(Collider&) override {}
    Vector3 GetNPCTargetOffset() const override { return Vector3::Up; }
    bool IsCarIDPlayer(int) const override { return false; }
    bool IsPlayerCarDrive() const override { return false; }
    bool IsCanShoot() const override { return false; }
    bool IsCanRegenStamina() const override { return false; }
    void PlayerStepOnJumper(const Vector3&) override {}
    void OnRedressFinished() override {}
    bool IsOnGround() const override { return false; }
    void PlayerHit(float, DamageType, const Vector3&, const Vector3&) override {}
    void PlayerResurrect() override {}
    void ProcessPlayerAnimatorIK(int) override {}

    void StartImpactLanding() override {}
    // The argument is dropped, here and in the other overloads, so the fall doesn't depend on how
    // the mode was asked for.
    void Play(int) override { Play(); }
    void Play(const WallClimbAbilityParametrs&) override { Play(); }
    // Doesn't end the mode, and neither does StopProcess(): isStopped is set in GoOnAs() alone,
    // which they don't call.
    void StopClimbing(bool) override {}
    void WallInfo(const Vector3&, float) override {}
    void JumpOnRoof() override {}
    // The function handed over is never called, so nothing may depend on it to go on.
    void Play(const Vector3&, const Vector3&, std::function<void()>) override { Play(); }
    void StopProcess() override {}
    void OnRopeShootStart(const Vector3&) override {}
    bool IsRopeShotAnimationComplite() const override { return false; }
    void AbortRopeShot() override {}
    void OnRopeShootStop() override {}
    // Both questions about the rope are answered with no, so a caller that asks first never gets
    // as far as shooting or flying.
    bool IsCanStartRopeShoot() const override { return false; }
    bool IsCanStartRopeFly() const override { return false; }
    void StartRopeFly(const Vector3&, const Vector3&, RopeVisualController&) override {}
    void OnRopeShotFailed(const Vector3&, RopeVisualController&) override {}

private:
    void GoOnAs(IPlayerActor& actor)
    {
        // Marked as stopped first, so that whoever asks during the start of the next actor sees
        // that this one is finished.
        isStopped = true;
        actor.Play();
    }

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IPlayerManager> playerManager;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<IDefaultPlayerActor> defaultPlayerActor;

    bool isStopped = true;
};
static const ComponentClass<StandinPlayerActors> componentClass{"StandinPlayerActors", Singleton};
