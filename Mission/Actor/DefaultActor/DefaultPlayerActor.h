#pragma once

#include "Global/Stats/IStatsManager.h"
#include "Mission/Ability/Rope/RopeFlyActor/RopeThrower.h"
#include "Mission/Ability/WallClimb/IWallClimbPlayerActor.h"
#include "Mission/Actor/ArmedPlayerActor.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/DefaultActor/PlayerMovementController.h"
#include "Mission/Actor/FlyActor/IFlyPlayerActor.h"
#include "Mission/Common/Stay.h"
#include "Mission/NPC/PlayerFightController.h"
#include "Mission/Player/PlayerEvents.h"
#include "Mission/QuestManager/MiniGames/IMiniGameActor.h"
#include "Mission/Vehicle/VehicleBoarding.h"

#include <optional>
#include <vector>

class AnimatorController;
class ComplexPlayerPresenter;
class HitAnimationInfo;
class IBlackScreenView;
class IDatabaseManager;
class IDefaultUIController;
class IDefaultView;
class IFreeFallPlayerActor;
class IGameStatisticsManager;
class IGameplayTrackingManager;
class IImpactLandingPlayerActor;
class IMeleeTargetManager;
class IParachutePlayerActor;
class ISelfieStickPlayerActor;
class ISkateBoardPlayerActor;
class ISlotsManager;
class ISwimmingPlayerActor;
class IUniversalDialer;
class IWaterManager;

// The player on foot: walks, jumps, fights and aims. All other modes begin and end here.
class DefaultPlayerActor final : public ArmedPlayerActor,
                                 public IDefaultPlayerActor,
                                 public RopeThrower,
                                 public IAvailableToFlyActor,
                                 public IAvailableToMiniGame,
                                 public IAvailableToClimbActor,
                                 public IPostResolved
{
public:
    using PostResolveDependency =
        Types<IPlayerManager, IUniversalDialer, IDatabaseManager, IGameplayTrackingManager, IInventoryManager>;

    void PostResolved() override;
    void Describe(Fields& fields) override;

    void Play() override;
    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    bool IsOnGround() const override { return movementController->OnGround(); }
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;
    void PlayerStepOnJumper(const Vector3& force) override;
    void OnQuestRestart() override;
    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;
    void PlayerExplode(const Vector3& explosionDirection, DamageType damageType, float force,
                       ForceMode applyForceMode) override;

    // Aims or strikes.
    bool IsAttacking() const;

    void OnRopeShootStart(const Vector3& target) override;
    void AbortRopeShot() override;
    void OnRopeShootStop() override { run.isInRopeState = false; }
    void StartRopeFly(const Vector3& target, const Vector3& surfaceNormal,
                      RopeVisualController& ropeVisualControllerInstance) override;

    bool IsCanStartFly() const override { return !run.isInRopeState; }
    void StartFly() override;
    void LaunchMiniGame(const ComponentClassInfo& actorType, const IMiniGameSettings* settings) override;
    bool IsCanStartClimb() const override { return true; }
    void StartClimb(const WallClimbAbilityParametrs& parametrs) override;

    Inject<IWaterManager> waterManager;
    Inject<IStatsManager> statsManager;
    VehicleBoarding vehicleBoarding;
    Inject<ISwimmingPlayerActor> swimmingPlayerActor;
    Inject<ISkateBoardPlayerActor> skateBoardPlayerActor;
    Inject<IFreeFallPlayerActor> freeFallPlayerActor;
    Inject<IImpactLandingPlayerActor> impactLandingPlayerActor;
    Inject<IParachutePlayerActor> parachutePlayerActor;
    Inject<IFlyPlayerActor> flyPlayerActor;
    Inject<IRopeFlyActor> ropeFlyActor;
    Inject<IWallClimbPlayerActor> wallClimbPlayerActor;
    Inject<ISelfieStickPlayerActor> selfieStickPlayerActor;
    InjectAll<IMiniGameActor> miniGameActors;
    Inject<IDefaultView> defaultView;
    Inject<IDefaultUIController> defaultUIController;
    Inject<IMeleeTargetManager> meleeTargetManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IBlackScreenView> blackScreenView;

private:
    void OnStop() override;

    void InitBody();
    void OpenView();
    void Sway(bool isSprinting);
    bool IsAiming() const { return HasRangeWeapon() && (run.aimInput || playerShootManager->IsShooting()); }
    void ListenToInputs();

    void OnJumpInput(float value) { run.jumpInput = value == 1.0f; }
    void OnSprintInput(float value) { run.sprintInput = value == 1.0f; }
    void OnAimInput(float value) { run.aimInput = value == 1.0f; }
    void OnInteractInput(float value);
    void OnParachuteInput(float value);
    void OnSelfieStickInput(float value);

    // In other modes, too: who comes back on foot touches what he touched before.
    void OnTriggerEnter(const PlayerEventParametrs& parametrs);
    void OnTriggerExit(const PlayerEventParametrs& parametrs);
    void OnPresenterChanged(const PlayerEventParametrs&) { vehiclesInReach.clear(); }

    void OnStaminaChanged(const PlayerEventParametrs& parametrs);
    void OnStatsRecalculated(const StatsRecalculateEventParametrs&) { ReadStats(); }
    void ReadStats();
    void ApplyWeapon(const IWeapon& weapon) override;

    bool IsMoving() const { return moveInput != Vector2::Zero; }
    bool IsInMeleeStance() const;
    bool IsKicking() const;
    bool CanGlide() const;
    void UpdateInteractButton(bool isAiming);
    void HideWeaponWhileRunning();

    void Fight();
    void Move();
    void CheckLanding(bool wasOnGround, float yVelocity);
    void OnLanding(float yVelocity);
    void GetOutOfSolid();
    void CheckWater();

    void Flinch();

    // Set by designers
    AnimatorController* animatorController = nullptr;
    PhysicsMaterial* highFrictionMaterial = nullptr;
    PhysicsMaterial* zeroFrictionMaterial = nullptr;

    ComplexPlayerPresenter* playerPresenter = nullptr; // the body, while running
    std::optional<PlayerMovementController> movementController;
    std::optional<PlayerFightController> fightController;
    std::vector<const HitAnimationInfo*> hitAnimationDataBase;
    std::vector<Collider*> playerColliders;
    std::vector<int> vehiclesInReach; // several may stand side by side

    struct Run
    {
        int lastVehicleID = -1; // of the vehicle that can be entered now, -1 for none
        bool jumpInput = false;
        bool sprintInput = false;
        bool aimInput = false;
        bool isSwaying = false; // the view, while he sprints
        bool isHideDuringRunning = false;
        bool isCanDoSelfie = false;
        bool isInRopeState = false;
        bool inAirFromJumper = false;
        Vector3 lastPosition; // where the walk was counted last
        Stay hold;            // by something solid
    };
    Run run;

    bool isCanSkating = false;
    float addFallDefence = 0.0f;
};
