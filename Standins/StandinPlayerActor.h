/*
 * Provides a player mode that does nothing but fall, for whichever actor interface is given as
 * Mode. Play() makes it the current actor, and ProcessFixedUpdate() then watches the fall until
 * the player lands, is hurt and goes on as a ragdoll. Death and explosions lead to the ragdoll
 * too, a quest restart to the default actor. Each of these goes through GoOnAs(), so isStopped
 * tells whether this mode is still the one running.
 */
#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"

// A mode that is still to come: it falls to the ground, which hurts.
template <class Mode>
class StandinPlayerActor : public Component, public Mode
{
public:
    void Play() override
    {
        // The flag is cleared only after this call returns, so until then IsStopped() still gives
        // the old answer.
        currentActorProcessor->ProcessNewActor(this);
        isStopped = false;
    }
    void ProcessFixedUpdate() override
    {
        // Downward speed is positive: a velocity of -8 along y gives 8.
        const float speed = -GetPlayerVelocity().y;
        // Still falling: faster than 1 and no ground within 0.5 below. At 1 or less the ray isn't
        // cast at all, and the fall counts as over.
        if (speed > 1.0f &&
            !Physics::Raycast(GetPlayerPosition(), -Vector3::Up, 0.5f, playerManager->GetGroundedLayerMask()))
            return;
        // The damage grows with the speed of the landing: 8 gives 16.
        playerManager->Hit({.ownerId = playerManager->GetPlayerID(),
                            .otherId = -1,
                            .damage = 2.0f * speed,
                            .hitPos = GetPlayerPosition(),
                            .hitDir = -Vector3::Up});
        // Should the hit kill the player and lead back into PlayerDie(), the ragdoll has already
        // taken over, and this check keeps it from being started twice.
        if (!isStopped)
            GoOnAs(*ragdollPlayerActor);
    }
    void PlayerDie() override { GoOnAs(*ragdollPlayerActor); }
    void PlayerExplode(const Vector3&, DamageType, float, ForceMode) override { GoOnAs(*ragdollPlayerActor); }
    void OnQuestRestart() override { SetupDefaultActor(); }
    // Without override, so it also fits a Mode that doesn't declare such a method.
    void SetupDefaultActor() { GoOnAs(*defaultPlayerActor); }

    Vector3 GetPlayerPosition() const override { return playerManager->GetPlayerTransform().Position(); }
    Quaternion GetPlayerRotation() const override { return playerManager->GetPlayerTransform().Rotation(); }
    Vector3 GetPlayerVelocity() const override
    {
        return playerManager->GetCurrentPlayerPresenter().GetRigidbody()->Velocity();
    }
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool) override
    {
        // Moves the transform only; the velocity is not touched here, and the next step of the
        // fall reads it as it is.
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

private:
    void GoOnAs(IPlayerActor& actor)
    {
        // Set before the other actor starts, so that this one already counts as stopped while
        // Play() runs there.
        isStopped = true;
        actor.Play();
    }

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IPlayerManager> playerManager;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<IDefaultPlayerActor> defaultPlayerActor;

    // True until the first Play(), as the mode isn't running before that.
    bool isStopped = true;
};
