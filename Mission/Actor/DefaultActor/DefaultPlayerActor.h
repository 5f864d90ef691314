#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/Ability/Rope/RopeFlyActor/IRopeFlyActor.h"
#include "Mission/Ability/WallClimb/IWallClimbPlayerActor.h"
#include "Mission/Actor/DefaultActor/DefaultPlayerActorIKController.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/DefaultActor/PlayerMovementController.h"
#include "Mission/Actor/FlyActor/IFlyPlayerActor.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/NPC/PlayerFightController.h"
#include "Mission/Player/PlayerEvents.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/QuestManager/MiniGames/IMiniGameActor.h"

#include <optional>
#include <vector>

class AnimatorController;
class ComplexPlayerPresenter;
class HitAnimationInfo;
class IBlackScreenView;
class ICameraManager;
class ICurrentActorProcessor;
class IDatabaseManager;
class IDefaultUIController;
class IDefaultView;
class IFakeShadowManager;
class IFreeFallPlayerActor;
class IGameStatisticsManager;
class IGameplayTrackingManager;
class IGoToCarPlayerActor;
class IInputManager;
class IMeleeTargetManager;
class IParachutePlayerActor;
class IPlayerManager;
class IRagdollPlayerActor;
class ISelfieStickPlayerActor;
class ISkateBoardPlayerActor;
class ISoundManager;
class ISwimmingPlayerActor;
class IUniversalDialer;
class IVFXManager;
class IVehicleManager;
class IWaterManager;

// The player on foot: walks, jumps, fights and aims. All other modes begin and end here.
class DefaultPlayerActor final : public Component,
                                 public IDefaultPlayerActor,
                                 public IAvailableToRopeShootActor,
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
    bool IsStopped() const override { return isStopped; }
    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void ProcessLateUpdate() override {}
    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void OnPlayerTriggerEnter(Collider& col) override;
    void OnPlayerTriggerExit(Collider& col) override;
    Vector3 GetPlayerPosition() const override;
    Quaternion GetPlayerRotation() const override;
    Vector3 GetNPCTargetOffset() const override { return Vector3::Up; }
    bool IsCarIDPlayer(int) const override { return false; }
    bool IsPlayerCarDrive() const override { return false; }
    bool IsCanShoot() const override { return true; }
    bool IsCanRegenStamina() const override { return true; }
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;
    void PlayerStepOnJumper(const Vector3& force) override;
    void OnRedressFinished() override {}
    Vector3 GetPlayerVelocity() const override;
    bool IsOnGround() const override { return movementController->OnGround(); }
    void OnQuestRestart() override;

    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;
    void PlayerExplode(const Vector3& explosionDirection, DamageType damageType, float force,
                       ForceMode applyForceMode) override;
    void PlayerDie() override;
    void PlayerResurrect() override {}
    void ProcessPlayerAnimatorIK(int layerIndex) override { ikController->ProcessPlayerAnimatorIK(layerIndex); }

    // Aims or strikes.
    bool IsAttacking() const;

    void OnRopeShootStart(const Vector3& target) override;
    bool IsRopeShotAnimationComplite() const override;
    void AbortRopeShot() override;
    void OnRopeShootStop() override { isInRopeState = false; }
    bool IsCanStartRopeShoot() const override { return true; }
    bool IsCanStartRopeFly() const override { return true; }
    void StartRopeFly(const Vector3& target, const Vector3& surfaceNormal,
                      RopeVisualController& ropeVisualControllerInstance) override;
    void OnRopeShotFailed(const Vector3&, RopeVisualController&) override {}

    bool IsCanStartFly() const override { return !isInRopeState; }
    void StartFly() override;
    void LaunchMiniGame(const TypeKey& actorType, const IMiniGameSettings* settings) override;
    bool IsCanStartClimb() const override { return true; }
    void StartClimb(const WallClimbAbilityParametrs& parametrs) override;

    Inject<IPlayerManager> playerManager;
    Inject<IWaterManager> waterManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<BinderoContext> context;
    Inject<IInventoryManager> inventoryManager;
    Inject<IStatsManager> statsManager;
    Inject<IInputManager> inputManager;
    Inject<IGoToCarPlayerActor> goToCarPlayerActor;
    Inject<ISwimmingPlayerActor> swimmingPlayerActor;
    Inject<ISkateBoardPlayerActor> skateBoardPlayerActor;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<IFreeFallPlayerActor> freeFallPlayerActor;
    Inject<IParachutePlayerActor> parachutePlayerActor;
    Inject<IFlyPlayerActor> flyPlayerActor;
    Inject<IRopeFlyActor> ropeFlyActor;
    Inject<IWallClimbPlayerActor> wallClimbPlayerActor;
    Inject<ISelfieStickPlayerActor> selfieStickPlayerActor;
    InjectAll<IMiniGameActor> miniGameActors;
    Inject<ICameraManager> cameraManager;
    Inject<IDefaultView> defaultView;
    Inject<IDefaultUIController> defaultUIController;
    Inject<IMeleeTargetManager> meleeTargetManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;
    InjectAll<IVehicleManager> vehicleManagers;
    Inject<IPlayerShootManager> playerShootManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IFakeShadowManager> fakeShadowManager;
    Inject<IBlackScreenView> blackScreenView;

private:
    void Stop();

    // Stops and goes on as somebody else.
    template <class Actor, class... Arguments>
    void GoOnAs(Actor& actor, const Arguments&... arguments)
    {
        Stop();
        actor.Play(arguments...);
    }

    void InitBody();
    void OpenView();
    void SubscribeToEvents();
    void UnsubscribeFromEvents();
    void SubscribeToInputs();
    void UnsubscribeFromInputs();

    void OnHorizontalInput(float value);
    void OnVerticalInput(float value);
    void OnJumpInput(float value) { jumpInput = value == 1.0f; }
    void OnSprintInput(float value) { sprintInput = value == 1.0f; }
    void OnAimInput(float value) { aimInput = value == 1.0f; }
    void OnInteractInput(float value);
    void OnParachuteInput(float value);
    void OnSelfieStickInput(float value);

    void OnStaminaChanged(const PlayerEventParametrs& parametrs);
    void OnStatsRecalculated(const StatsRecalculateEventParametrs&) { ReadStats(); }
    void ReadStats();
    void OnWeaponChanged(const InventoryEventParametrs& parametrs);
    void ApplyWeapon(const IWeapon& weapon);
    void OnShot(const PlayerShootEventParametrs& parametrs);
    void OnReloadStarted(const InventoryEventParametrs&);
    void OnReloadEnded(const InventoryEventParametrs&);

    bool IsMoving() const { return keyInput != Vector2::Zero; }
    bool IsInMeleeStance() const;
    bool CanGlide() const;
    void UpdateInteractButton(bool isAiming);
    void UpdateWeaponAim(bool isAiming);
    void HideWeaponWhileRunning();

    void Fight();
    void Move();
    void CheckLanding(bool wasOnGround, float yVelocity);
    void OnLanding(float yVelocity);
    void CheckWater();

    // Hurts the player, who then falls; unless that was the death, which has done so already.
    void HitAndFall(int otherID, float damage, DamageType damageType, const Vector3& position,
                    const Vector3& direction);
    void Flinch();
    bool CanInteractWithVehicle(int id) const;

    // Set by designers
    AnimatorController* animatorController = nullptr;
    PhysicsMaterial* highFrictionMaterial = nullptr;
    PhysicsMaterial* zeroFrictionMaterial = nullptr;

    ComplexPlayerPresenter* playerPresenter = nullptr; // the body, while running
    std::optional<DefaultPlayerActorIKController> ikController;
    std::optional<PlayerMovementController> movementController;
    std::optional<PlayerFightController> fightController;
    std::vector<const HitAnimationInfo*> hitAnimationDataBase;
    std::vector<Collider*> playerColliders;
    SimpleDirectedVFXParameters hitVFXParams{"Hit/Blood"};

    bool isStopped = true;
    int lastVehicleID = -1; // of the vehicle that can be entered here, -1 for none

    Vector2 keyInput;
    bool jumpInput = false;
    bool sprintInput = false;
    bool aimInput = false;

    bool hasRangeWeapon = false;
    bool isHideDuringRunning = false;
    bool isCanSkating = false;
    bool isCanDoSelfie = false;
    bool isInRopeState = false;
    bool inAirFromJumper = false;
    Vector3 lastPosition;
    float addFallDefence = 0.0f;
};
