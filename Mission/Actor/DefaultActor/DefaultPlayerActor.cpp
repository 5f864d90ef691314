#include "Mission/Actor/DefaultActor/DefaultPlayerActor.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Input/IInputManager.h"
#include "Common/PanelManager/IBlackScreenView.h"
#include "Common/Stats/StatTypes.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/PhysicsMaterial.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Ability/AbilityNames.h"
#include "Mission/Ability/ImpactLanding/ImpactPlayerActor/IImpactLandingPlayerActor.h"
#include "Mission/Actor/DefaultActor/HitAnimationInfo.h"
#include "Mission/Actor/FreeFallActor/IFreeFallPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/ParachuteActor/IParachutePlayerActor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Actor/SelfiePlayerActor/ISelfieStickPlayerActor.h"
#include "Mission/Actor/SkateBoardActor/ISkateBoardPlayerActor.h"
#include "Mission/Actor/SwimmingActor/ISwimmingPlayerActor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/ISourceWithID.h"
#include "Mission/Common/RoomToStand.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Inventory/MeleeResultingWeapon.h"
#include "Mission/NPC/IMeleeTargetManager.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/IBoardingPlayerActor.h"
#include "Mission/Water/IWaterManager.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<DefaultPlayerActor> componentClass{"DefaultPlayerActor", Singleton};

namespace
{
constexpr int onFootResetHash = AnimatorHash("Reset");
constexpr int meleeHitHash = AnimatorHash("MeleeHit");
constexpr int forceKickHash = AnimatorHash("ForceKick");                        // the tag of the state
constexpr std::string_view SimpleMeleeHitAnimationStateName = "SimpleMeleeHit"; // a clip's slot

constexpr float OnFootMinVelocityToHardLanding = -20.0f; // metres a second
constexpr float MinYVelocityForGliding = -8.0f;          // metres a second
constexpr float MinFreeDistanceForGliding = 10.0f;       // metres
constexpr int HitInMeleeFightProbability = 50;           // percent, as the next
constexpr int HitInRangeFightProbability = 20;
constexpr float OnFootMinGlideStatValueToParachute = 0.5f;
constexpr float MinSkateBoardingSkillValue = 0.5f;
}

void DefaultPlayerActor::Describe(Fields& fields)
{
    fields("animatorController", animatorController);
    fields("highFrictionMaterial", highFrictionMaterial)("zeroFrictionMaterial", zeroFrictionMaterial);
}

void DefaultPlayerActor::PostResolved()
{
    movementController.emplace(*playerManager, highFrictionMaterial, zeroFrictionMaterial, *soundManager);
    fightController.emplace(meleeTargetManager, *universalDialer, playerManager->GetGroundedLayerMask(), *soundManager);
    hitAnimationDataBase = databaseManager->GetAllInfoByType<HitAnimationInfo>();
    playerManager->AddListener<PlayerStaminaChangeEvent>(this, &DefaultPlayerActor::OnStaminaChanged);
    playerManager->AddListener<PlayerTriggerEnterEvent>(this, &DefaultPlayerActor::OnTriggerEnter);
    playerManager->AddListener<PlayerTriggerExitEvent>(this, &DefaultPlayerActor::OnTriggerExit);
    playerManager->AddListener<PlayerPresenterChangeEvent>(this, &DefaultPlayerActor::OnPresenterChanged);
}

void DefaultPlayerActor::OnStaminaChanged(const PlayerEventParametrs& parametrs)
{
    movementController->SetStaminaAnimationState(parametrs.staminaParametrs.isExhausted ? 1.0f : 0.0f);
}

// Beginning and end

void DefaultPlayerActor::Play()
{
    Begin();
    run = {};
    InitBody();
    Listen<StatsRecalculateEvent>(*statsManager, &DefaultPlayerActor::OnStatsRecalculated);
    ListenToInputs();
    ReadStats();
    defaultUIController->ChangeInteractButtonType(InteractButtonType::SkateBoard);
    defaultUIController->ToggleInteractButton(isCanSkating);
    OpenView();
    defaultUIController->ChangeRightControlPanel(RightControllPanelType::Walking);
    defaultUIController->ToggleCrosshair(true);

    playerColliders.clear();
    playerPresenter->GetPlayerColliders(playerColliders, true);
    for (Collider* collider : playerColliders)
        collider->SetEnabled(true);
    run.lastPosition = GetPlayerPosition();
}

void DefaultPlayerActor::InitBody()
{
    playerPresenter = &playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    playerPresenter->SetAnimatorController(*animatorController);
    playerPresenter->ResetCameraFollowTarget(false);

    Rigidbody& body = *playerPresenter->GetRigidbody();
    SceneObject& transform = playerPresenter->GetTransform();
    Animator& animator = playerPresenter->GetAnimator();
    body.SetKinematic(false);
    movementController->Init(body, transform, *playerPresenter->GetMainCollider(), animator);
    fightController->Init(body, transform, &animator, playerManager->GetPlayerID(), *playerPresenter->GetModelHelper());
    animator.SetTrigger(onFootResetHash);
    TakeWeapon();
}

// Opening it again would take the held stick from the player's thumb.
void DefaultPlayerActor::OpenView()
{
    if (!blackScreenView->IsActive() && !defaultView->IsActive())
        defaultView->Open();
}

void DefaultPlayerActor::OnStop()
{
    ArmedPlayerActor::OnStop();
    movementController->DeInit();
    fightController->Release();
    fightController->Reset();
    defaultUIController->ToggleParachuteButton(false);
    defaultUIController->ToggleInteractButton(false);
    defaultUIController->ToggleSelfieStickButton(false);
    playerPresenter->ShowWeapon(true);
    Sway(false);
}

void DefaultPlayerActor::ListenToInputs()
{
    ListenToMoveInput();
    Listen(InputType::Interact, &DefaultPlayerActor::OnInteractInput);
    Listen(InputType::Jump, &DefaultPlayerActor::OnJumpInput);
    Listen(InputType::Sprint, &DefaultPlayerActor::OnSprintInput, true);
    Listen(InputType::Aim, &DefaultPlayerActor::OnAimInput);
    Listen(InputType::Parachute, &DefaultPlayerActor::OnParachuteInput);
    Listen(InputType::SelfieStick, &DefaultPlayerActor::OnSelfieStickInput);
}

void DefaultPlayerActor::ReadStats()
{
    isCanSkating = statsManager->GetStatValue(StatTypes::AbilitySkateBoarding) >= MinSkateBoardingSkillValue;
    movementController->SetAdditionalSpeed(statsManager->GetStatValue(StatTypes::RunSpeed));
    movementController->SetAdditionalJumpForce(statsManager->GetStatValue(StatTypes::JumpForce));
    movementController->SetGravityReduce(std::clamp(statsManager->GetStatValue(StatTypes::GravityReduce), 0.0f, 1.0f));
    addFallDefence = statsManager->GetStatValue(StatTypes::FallDefence);
}

// Input

void DefaultPlayerActor::OnInteractInput(float value)
{
    if (value != 1.0f || !IsOnGround() || (run.lastVehicleID == -1 && !isCanSkating))
        return;
    if (vehicleBoarding.IsPossible(run.lastVehicleID))
        return GoOnAs(vehicleBoarding.ActorFor(run.lastVehicleID), run.lastVehicleID);
    run.lastVehicleID = -1;
    if (isCanSkating && !waterManager->IsInWater(GetPlayerPosition()))
        GoOnAs(*skateBoardPlayerActor);
}

bool DefaultPlayerActor::CanGlide() const
{
    return statsManager->GetStatValue(StatTypes::AbilityGlide) >= OnFootMinGlideStatValueToParachute;
}

void DefaultPlayerActor::OnParachuteInput(float value)
{
    if (value > 0.0f && CanGlide())
        FlyOnAs(*parachutePlayerActor);
}

void DefaultPlayerActor::OnSelfieStickInput(float value)
{
    if (value > 0.0f)
        GoOnAs(*selfieStickPlayerActor);
}

// Weapon

void DefaultPlayerActor::ApplyWeapon(const IWeapon& weapon)
{
    run.isHideDuringRunning = weapon.isHideDuringRunning;
    ArmedPlayerActor::ApplyWeapon(weapon);
    const auto* meleeWeapon = dynamic_cast<const MeleeResultingWeapon*>(&weapon);
    if (meleeWeapon)
        fightController->SetMeleeFightMoveInfos(meleeWeapon->meleeFightMoveInfos);
    fightController->SetWeapon(meleeWeapon); // a blow under way must not keep the last one
    const WeaponInfo* info = inventoryManager->GetCurrentWeaponInfo();
    run.isCanDoSelfie = info && info->weaponAbility == "SelfieStick";
}

// Each frame

bool DefaultPlayerActor::IsInMeleeStance() const
{
    return !HasRangeWeapon() && run.aimInput && IsOnGround() && !IsMoving();
}

bool DefaultPlayerActor::IsAttacking() const
{
    return (IsOnGround() && run.aimInput) || fightController->IsProcessed();
}

// A kick that is broken off, by a flinch or the next blow, never lands.
bool DefaultPlayerActor::IsKicking() const
{
    return playerPresenter->GetAnimator().ComingState().tagHash == forceKickHash;
}

void DefaultPlayerActor::ProcessUpdate()
{
    const bool isInStance = IsInMeleeStance();
    const bool isFree = !isInStance && !fightController->IsProcessed();
    const bool isAiming = run.aimInput || playerShootManager->IsShooting();

    UpdateInteractButton(isAiming);
    if (isFree)
        UpdateWeaponAim(isAiming);
    defaultUIController->ToggleSelfieStickButton(run.isCanDoSelfie && IsOnGround() && isFree && !isAiming);
    DrawShadow();
    if (run.isHideDuringRunning)
        HideWeaponWhileRunning();
}

void DefaultPlayerActor::UpdateInteractButton(bool isAiming)
{
    run.lastVehicleID = vehicleBoarding.ChooseFrom(vehiclesInReach, playerPresenter->GetTransform());
    const bool hasVehicle = run.lastVehicleID != -1;
    if (hasVehicle)
        defaultUIController->ChangeInteractButtonType(InteractButtonType::Car);
    else if (isCanSkating)
        defaultUIController->ChangeInteractButtonType(InteractButtonType::SkateBoard);
    const bool canTakeBoard =
        IsOnGround() && isCanSkating && !isAiming && !waterManager->IsInWater(GetPlayerPosition());
    defaultUIController->ToggleInteractButton(hasVehicle || canTakeBoard);
}

// In the air it stays as it is.
void DefaultPlayerActor::HideWeaponWhileRunning()
{
    const bool isBusy = playerShootManager->IsShooting() || HasJustShot() || inventoryManager->WeaponIsReloading();
    if (isBusy || IsOnGround())
        playerPresenter->ShowWeapon(isBusy || !run.sprintInput);
}

// Each physics step

void DefaultPlayerActor::ProcessFixedUpdate()
{
    const bool wasOnGround = IsOnGround();
    const Vector3 position = GetPlayerPosition();
    if (IsMoving() && wasOnGround)
        gameStatisticsManager->SendEvent(GameStatisticsType::Walking, Distance(position, run.lastPosition));
    run.lastPosition = position;

    if (IsInMeleeStance() || fightController->IsProcessed())
        Fight();
    else
    {
        if (!wasOnGround || IsMoving())
            fightController->Release();
        const float yVelocity = GetPlayerVelocity().y;
        Move();
        CheckLanding(wasOnGround, yVelocity);
    }
    if (IsStopped())
        return;
    Sway(run.sprintInput && IsMoving() && IsOnGround() && !IsAiming());
    GetOutOfSolid();
    CheckWater();
}

void DefaultPlayerActor::Sway(bool isSprinting)
{
    if (std::exchange(run.isSwaying, isSprinting) == isSprinting)
        return;
    if (isSprinting)
        cameraManager->StartCameraEffect(CameraEffect::Run);
    else
        cameraManager->StopCameraEffect();
}

void DefaultPlayerActor::Fight()
{
    if (IsKicking() || (IsMoving() && fightController->IsChase()))
        return fightController->Release();
    fightController->SetView(cameraManager->GetGameCameraForward());
    fightController->MoveProcess();
    if (!fightController->OnGround())
        Move(); // a blow took him over an edge: he falls
}

void DefaultPlayerActor::Move()
{
    const bool isAiming = IsAiming();
    cameraManager->SetConfig(isAiming ? "Aim" : "Default");
    movementController->MoveProcess({.forwardInput = moveInput.y,
                                     .sideInput = moveInput.x,
                                     .lookDirection = cameraManager->GetGameCameraRotation() * Vector3::Forward,
                                     .jumpInput = run.jumpInput,
                                     .jumperMovement = run.inAirFromJumper,
                                     .aimInput = isAiming,
                                     .sprintInput = run.sprintInput});
}

void DefaultPlayerActor::CheckLanding(bool wasOnGround, float yVelocity)
{
    if (wasOnGround)
        return;
    if (IsOnGround())
    {
        if (!run.inAirFromJumper)
            return OnLanding(yVelocity);
        run.inAirFromJumper = false;
        return defaultUIController->ToggleParachuteButton(false);
    }
    if (Physics::Raycast(GetPlayerPosition(), -Vector3::Up, MinFreeDistanceForGliding,
                         playerManager->GetGroundedLayerMask()))
        return;
    if (!run.inAirFromJumper && yVelocity < MinYVelocityForGliding)
        GoOnAs(*freeFallPlayerActor);
    else if (run.inAirFromJumper && yVelocity <= 0.0f)
        defaultUIController->ToggleParachuteButton(CanGlide());
}

void DefaultPlayerActor::OnLanding(float yVelocity)
{
    if (yVelocity >= OnFootMinVelocityToHardLanding * (1.0f + addFallDefence))
        return;
    if (slotsManager->IsItemEquipped(AbilityNames::ImpactLanding)) // the fall was too short to become a free one
        GoOnAs(*impactLandingPlayerActor);
    else
        EndFall(-yVelocity);
}

// A fall or a flight may end in a wall, or between two that hold him up in the air.
void DefaultPlayerActor::GetOutOfSolid()
{
    constexpr float farthestInWall = 10.0f; // metres that he may walk in there
    const LayerMask solid = playerManager->GetGroundedLayerMask();
    const Vector3 position = GetPlayerPosition();
    const bool hasRoom = HasRoomToStand(position, solid);
    if (hasRoom && IsOnGround())
        run.hold = {};
    const bool isHeld = hasRoom ? run.hold.Lasts(position) : run.hold.Lasts(position, farthestInWall);
    if (!isHeld)
        return;
    run.hold = {};
    for (const float deepest : {3.0f, 100.0f})
        if (const std::optional<Vector3> place = FindRoomToStand(position + Vector3::Up, solid, deepest))
            return playerManager->GetPlayerTransform().SetPosition(*place);
}

void DefaultPlayerActor::CheckWater()
{
    if (waterManager->IsDeep(GetPlayerPosition()))
        GoOnAs(*swimmingPlayerActor);
}

// What happens to the player

void DefaultPlayerActor::OnPlayerCollisionEnter(int, int otherID, const Collision& collision)
{
    FallIfHitHard(otherID, collision);
}

void DefaultPlayerActor::PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir)
{
    if (Random::Shared().Range(0, 100) <= (HasRangeWeapon() ? HitInRangeFightProbability : HitInMeleeFightProbability))
        Flinch();
    ArmedPlayerActor::PlayerHit(damage, damageType, hitPos, hitDir);
}

void DefaultPlayerActor::Flinch()
{
    Animator& animator = playerPresenter->GetAnimator();
    auto* controller = dynamic_cast<AnimatorOverrideController*>(animator.Controller());
    if (controller && !hitAnimationDataBase.empty())
    {
        const int index = Random::Shared().Range(0, static_cast<int>(hitAnimationDataBase.size()));
        controller->SetClip(SimpleMeleeHitAnimationStateName, hitAnimationDataBase[index]->hitAnim);
    }
    if (!IsKicking())
        animator.SetTrigger(meleeHitHash);
    if (!IsAiming())
        cameraManager->StartCameraEffect(CameraEffect::Hit);
}

void DefaultPlayerActor::PlayerExplode(const Vector3& explosionDirection, DamageType damageType, float force,
                                       ForceMode applyForceMode)
{
    if (damageType == DamageType::Acid)
        return;
    if (ragdollPlayerActor->HasJustRisen())
        Flinch();
    else
        ArmedPlayerActor::PlayerExplode(explosionDirection, damageType, force, applyForceMode);
}

void DefaultPlayerActor::OnTriggerEnter(const PlayerEventParametrs& parametrs)
{
    ISourceWithID* source = parametrs.triggerParametrs.sourceWithID;
    if (!source)
        return;
    fightController->SourceInFrontPlayer(*source);
    if (source->GetSourceOwnerType() == SourceOwnerType::Vehicle)
        vehiclesInReach.push_back(source->GetID());
}

void DefaultPlayerActor::OnTriggerExit(const PlayerEventParametrs& parametrs)
{
    ISourceWithID* source = parametrs.triggerParametrs.sourceWithID;
    if (!source)
        return;
    fightController->SourceOutFrontPlayer(*source);
    std::erase(vehiclesInReach, source->GetID());
}

void DefaultPlayerActor::PlayerStepOnJumper(const Vector3& force)
{
    movementController->ApplyAdditionalJump(force);
    run.inAirFromJumper = true;
}

bool DefaultPlayerActor::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport)
{
    fightController->Release();
    run.lastPosition = pos;
    return ArmedPlayerActor::TeleportPlayer(pos, rot, isForceTeleport);
}

void DefaultPlayerActor::OnQuestRestart()
{
    if (Rigidbody* body = playerManager->GetCurrentPlayerPresenter().GetRigidbody())
        body->SetVelocity({});
    movementController->ApplyAdditionalJump({});
    run.inAirFromJumper = false;
    if (IsStopped())
        Play();
    else
        OpenView();
}

// For abilities and quests

void DefaultPlayerActor::OnRopeShootStart(const Vector3& target)
{
    RopeThrower::OnRopeShootStart(target);
    run.isInRopeState = true;
}

void DefaultPlayerActor::AbortRopeShot()
{
    RopeThrower::AbortRopeShot();
    run.isInRopeState = false;
}

void DefaultPlayerActor::StartRopeFly(const Vector3& target, const Vector3& surfaceNormal, RopeVisualController& rope)
{
    GoOnAs(*ropeFlyActor, target, surfaceNormal, LetGoOf(rope));
}

void DefaultPlayerActor::StartFly()
{
    GoOnAs(*flyPlayerActor);
}

void DefaultPlayerActor::StartClimb(const WallClimbAbilityParametrs& parametrs)
{
    GoOnAs(*wallClimbPlayerActor, parametrs);
}

void DefaultPlayerActor::LaunchMiniGame(const ComponentClassInfo& actorType, const IMiniGameSettings* settings)
{
    for (IMiniGameActor* actor : miniGameActors)
        if (actorType.IsClassOf(dynamic_cast<Component&>(*actor)))
            return GoOnAs(*actor, settings);
}
