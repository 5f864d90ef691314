#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActor.h"
#include "Mission/Player/PlayerEvents.h"

class IDefaultPlayerActor;
class IGameplayTrackingManager;
class IPlayerManager;

class CurrentActorProcessor final : public Component, public EventOwner<ICurrentActorProcessor>, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPlayerManager, IDefaultPlayerActor>;

    void ProcessNewActor(IPlayerActor* actor) override;
    IPlayerActor* GetCurrentActor() const override { return currentActor; }
    IPlayerActorWithVehicle* GetCurrentActorWithVehicle() const override;

    Vector3 GetPlayerPosition() const override { return currentActor->GetPlayerPosition(); }
    Quaternion GetPlayerRotation() const override { return currentActor->GetPlayerRotation(); }
    Vector3 GetPlayerVelocity() const override { return currentActor->GetPlayerVelocity(); }
    Vector3 GetNPCTargetOffset() const override { return currentActor->GetNPCTargetOffset(); }
    bool IsCarIDPlayer(int id) const override { return currentActor->IsCarIDPlayer(id); }
    bool IsPlayerCarDrive() const override { return currentActor->IsPlayerCarDrive(); }
    bool CurrentActorCanShoot() const override { return currentActor->IsCanShoot(); }
    bool CurrentActorCanRegenStamina() const override { return currentActor->IsCanRegenStamina(); }

    void PlayerEnterInCollision(int ownerID, int otherID, const Collision& collision) override;
    void PlayerTriggerEnter(Collider& col) override { currentActor->OnPlayerTriggerEnter(col); }
    void PlayerTriggerExit(Collider& col) override { currentActor->OnPlayerTriggerExit(col); }
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;
    void PlayerStepOnJumper(const Vector3& force) override { currentActor->PlayerStepOnJumper(force); }
    void OnRedressFinished() override;

    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;
    void PlayerExplode(const Vector3& explosionDirection, DamageType damageType, float force,
                       ForceMode applyForceMode) override;
    void PlayerDie() override { currentActor->PlayerDie(); }
    void PlayerResurrect() override { currentActor->PlayerResurrect(); }
    void ProcessPlayerAnimatorIK(int layerIndex) override { currentActor->ProcessPlayerAnimatorIK(layerIndex); }

    void PostResolved() override;
    void Frame() override { currentActor->ProcessUpdate(); }
    void PhysicsStep() override;
    void LateFrame() override { currentActor->ProcessLateUpdate(); }

    Inject<IPlayerManager> playerManager;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;

private:
    void OnPresenterChanged(const PlayerEventParametrs& parametrs);

    IPlayerActor* currentActor = nullptr;
    double lastChangeByContact = -1.0; // the physics step
};
