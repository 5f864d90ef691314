#pragma once

#include "Engine/Animation/Animator.h"
#include "Global/Stats/IStatsManager.h"
#include "Mission/Ability/WallClimb/IWallClimbPlayerActor.h"
#include "Mission/Actor/FlyActor/IFlyPlayerActor.h"
#include "Mission/Actor/PlayerActor.h"
#include "Mission/Actor/SwimmingActor/ISwimmingPlayerActor.h"
#include "Mission/Actor/SwimmingActor/SwimingController.h"
#include "Mission/Actor/SwimmingActor/WaterExitPointFinder.h"
#include "Mission/Inventory/IInventoryManager.h"

class AnimatorController;
class ICameraManager;
class IDefaultView;
class IGameStatisticsManager;
class IPlayerPresenter;
class IWaterManager;
class PhysicsMaterial;

// The player in deep water: swims where the camera looks, dives, tires, and climbs out where there is a ledge.
class SwimmingPlayerActor final : public PlayerActor,
                                  public ISwimmingPlayerActor,
                                  public IAvailableToFlyActor,
                                  public IAvailableToClimbActor
{
public:
    void Describe(Fields& fields) override;

    void Play() override;
    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    Vector3 GetNPCTargetOffset() const override { return {}; }
    bool IsCanRegenStamina() const override { return false; }
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;
    void PlayerStepOnJumper(const Vector3& force) override;
    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;
    void PlayerExplode(const Vector3&, DamageType, float, ForceMode) override {}

    bool IsCanStartFly() const override;
    void StartFly() override;
    bool IsCanStartClimb() const override { return true; }
    void StartClimb(const WallClimbAbilityParametrs& parametrs) override;

private:
    void OnStop() override;
    void InitBody();
    void ListenToInputs();

    void UpdateSprintInput(float value) { run.sprintInput = value == 1.0f; }
    void UpdateDiveInput(float value) { run.diveInput = value; }
    void JumpInput(float value);
    void OnStatsRecalculate(const StatsRecalculateEventParametrs&) { ReadStats(); }
    void OnChangeWeapon(const InventoryEventParametrs&);
    void ReadStats();

    float RoomBelow() const;
    void ProcessWater();
    bool CanOut(float height) const;

    Inject<ICameraManager> cameraManager;
    Inject<IWaterManager> waterManager;
    Inject<IWallClimbPlayerActor> wallClimbPlayerActor;
    Inject<IFlyPlayerActor> flyPlayerActor;
    Inject<IDefaultView> defaultView;
    Inject<IStatsManager> statsManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IInventoryManager> inventoryManager;

    // Set by designers
    float zeroStaminaDamage = 2.0f; // a second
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

    struct Run
    {
        float diveInput = 0.0f;
        bool sprintInput = false;
        WaterInteractionType currentInteractType = WaterInteractionType::None;
        float waterHeight = 0.0f;
        float waterDelta = 0.0f; // rise of the surface since the last frame
        Vector3 exitPoint;
        bool possibleJump = false; // onto the exit point
        Vector3 lastPosition;      // where the way was counted last
        int swimSoundID = -1;
    };
    Run run;
};
