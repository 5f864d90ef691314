#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/Ability/WallClimb/IWallClimbPlayerActor.h"
#include "Mission/Actor/FlyActor/IFlyPlayerActor.h"
#include "Mission/Actor/SwimmingActor/ISwimmingPlayerActor.h"
#include "Mission/Actor/SwimmingActor/SwimingController.h"
#include "Mission/Actor/SwimmingActor/WaterExitPointFinder.h"
#include "Mission/Inventory/IInventoryManager.h"

class AnimatorController;
class ICameraManager;
class ICurrentActorProcessor;
class IDefaultPlayerActor;
class IDefaultView;
class IGameStatisticsManager;
class IInputManager;
class IPlayerManager;
class IPlayerPresenter;
class IRagdollPlayerActor;
class ISoundManager;
class IVFXManager;
class IWaterManager;
class PhysicsMaterial;

// The player in deep water: swims where the camera looks, dives, tires, and climbs out where there is a ledge.
class SwimmingPlayerActor final : public Component,
                                  public ISwimmingPlayerActor,
                                  public IAvailableToFlyActor,
                                  public IAvailableToClimbActor
{
public:
    void Describe(Fields& fields) override;

    void Play() override;
    bool IsStopped() const override { return isStopped; }
    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void ProcessLateUpdate() override {}
    void OnPlayerCollisionEnter(int, int, const Collision&) override {}
    void OnPlayerTriggerEnter(Collider&) override {}
    void OnPlayerTriggerExit(Collider&) override {}
    Vector3 GetPlayerPosition() const override;
    Quaternion GetPlayerRotation() const override;
    Vector3 GetPlayerVelocity() const override;
    Vector3 GetNPCTargetOffset() const override { return {}; }
    bool IsCarIDPlayer(int) const override { return false; }
    bool IsPlayerCarDrive() const override { return false; }
    bool IsCanShoot() const override { return false; }
    bool IsCanRegenStamina() const override { return false; }
    bool IsOnGround() const override { return false; }
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;
    void PlayerStepOnJumper(const Vector3& force) override;
    void OnRedressFinished() override {}
    void OnQuestRestart() override;

    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;
    void PlayerExplode(const Vector3&, DamageType, float, ForceMode) override {}
    void PlayerDie() override;
    void PlayerResurrect() override {}
    void ProcessPlayerAnimatorIK(int) override {}

    bool IsCanStartFly() const override;
    void StartFly() override;
    bool IsCanStartClimb() const override { return true; }
    void StartClimb(const WallClimbAbilityParametrs& parametrs) override;

private:
    void Stop();
    void InitBody();
    void SubscribeToInputs();
    void UnsubscribeFromInputs();

    void UpdateXInput(float value);
    void UpdateYInput(float value);
    void UpdateSprintInput(float value) { sprintInput = value == 1.0f; }
    void UpdateDiveInput(float value) { diveInput = value; }
    void JumpInput(float value);
    void OnStatsRecalculate(const StatsRecalculateEventParametrs&) { ReadStats(); }
    void OnChangeWeapon(const InventoryEventParametrs&);
    void ReadStats();

    void ProcessWater();
    bool CanOut(float height) const;

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<ICameraManager> cameraManager;
    Inject<IPlayerManager> playerManager;
    Inject<IInputManager> inputManager;
    Inject<IWaterManager> waterManager;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<IWallClimbPlayerActor> wallClimbPlayerActor;
    Inject<IFlyPlayerActor> flyPlayerActor;
    Inject<IDefaultView> defaultView;
    Inject<IVFXManager> vfxManager;
    Inject<IStatsManager> statsManager;
    Inject<ISoundManager> soundManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IInventoryManager> inventoryManager;

    // Set by designers
    float zeroStaminaDamage = 5.0f; // a second
    AnimatorController* animatorController = nullptr;
    PhysicsMaterial* highFrictionMaterial = nullptr;
    PhysicsMaterial* zeroFrictionMaterial = nullptr;
    LayerMask exitLayerMask;
    AvatarTarget avatarTarget{};
    float startNormalizedTime = 0.0f; // of the clip "Jump", as the next
    float targetNormalizedTime = 0.0f;
    float jumpFromWaterTimeTime = 0.0f; // seconds

    SwimingController swimingController;
    WaterExitPointFinder exitPointFinder;
    IPlayerPresenter* playerPresenter = nullptr; // the body, while running
    SimpleDirectedVFXParameters swimVFXParameters{"Other/Swim"};
    SimpleDirectedVFXParameters hitVFXParams{"Hit/Blood"};

    bool isStopped = true;
    Vector2 keyInput;
    float diveInput = 0.0f;
    bool sprintInput = false;
    WaterInteractionType currentInteractType = WaterInteractionType::None;
    float waterHeight = 0.0f;
    float waterDelta = 0.0f; // rise of the surface since the last frame
    Vector3 exitPoint;
    bool possibleJump = false; // onto the exit point
    Vector3 lastPosition;
    int swimSoundID = -1;
};
