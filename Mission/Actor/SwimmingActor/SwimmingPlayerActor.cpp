#include "Mission/Actor/SwimmingActor/SwimmingPlayerActor.h"

#include "Common/Input/IInputManager.h"
#include "Common/Stats/StatTypes.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/PhysicsMaterial.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<SwimmingPlayerActor> componentClass{"SwimmingPlayerActor", Singleton};

namespace
{
constexpr float SwimmingEffectHeightOffset = 0.02f;  // metres
constexpr float AdditionalUpHeightOnStartFly = 0.2f; // metres
constexpr float FloatingVolume = 0.12f;              // of his strokes
constexpr float SwimmingVolume = 0.5f;
constexpr float StrokesSpeed = 1.5f; // metres a second, from which on they are as loud as that
}

void SwimmingPlayerActor::Describe(Fields& fields)
{
    fields("zeroStaminaDamage", zeroStaminaDamage)("animatorController", animatorController);
    fields("highFrictionMaterial", highFrictionMaterial)("zeroFrictionMaterial", zeroFrictionMaterial);
    fields("exitLayerMask", exitLayerMask)("avatarTarget", avatarTarget);
    fields("startNormalizedTime", startNormalizedTime)("targetNormalizedTime", targetNormalizedTime);
    fields("jumpFromWaterTimeTime", jumpFromWaterTimeTime);
}

// Beginning and end

void SwimmingPlayerActor::Play()
{
    Begin();
    run = {};
    InitBody();
    ListenToInputs();
    Listen<ChangeCurrentWeaponEvent>(*inventoryManager, &SwimmingPlayerActor::OnChangeWeapon);
    Listen<StatsRecalculateEvent>(*statsManager, &SwimmingPlayerActor::OnStatsRecalculate);

    if (!defaultView->IsActive())
        defaultView->Open();
    defaultView->ChangeRightControlPanel(RightControllPanelType::Swimming);
    defaultView->ToggleCrosshair(false);
    defaultView->ToggleJumpInWaterButton(false);

    ReadStats();
    soundManager->Play("Player/Splash", GetPlayerPosition(), 1.0f);
    run.swimSoundID = soundManager->Play("Player/Swim", playerPresenter->GetTransform(), 1.0f);
    exitPointFinder.Init(playerPresenter->GetTransform(), exitLayerMask);
    run.lastPosition = GetPlayerPosition();
    playerPresenter->ShowWeapon(false);
}

void SwimmingPlayerActor::InitBody()
{
    playerPresenter = &playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    playerPresenter->SetAnimatorController(*animatorController);
    playerPresenter->ResetCameraFollowTarget(false);
    cameraManager->SetMode(CameraBehaviourNames::SwimmingCameraName, true);

    Rigidbody& body = *playerPresenter->GetRigidbody();
    body.SetUsesGravity(false);
    body.SetLocks(LockRotationX | LockRotationZ);
    playerPresenter->GetMainCollider()->SetMaterial(zeroFrictionMaterial);

    float swimHeight;
    waterManager->GetWaterLevelWithSwimOffset(GetPlayerPosition(), swimHeight);
    swimingController.Init(body, playerPresenter->GetTransform(), playerPresenter->GetAnimator(), swimHeight);
}

void SwimmingPlayerActor::OnStop()
{
    vfxManager->StopEffect(swimVFXParameters);
    playerPresenter->GetRigidbody()->SetKinematic(false); // in the middle of a jump onto a ledge
    playerPresenter->GetRigidbody()->SetUsesGravity(true);
    playerPresenter->GetMainCollider()->SetMaterial(highFrictionMaterial);
    soundManager->Stop(run.swimSoundID);
    playerPresenter->ShowWeapon(true);
}

void SwimmingPlayerActor::ListenToInputs()
{
    ListenToMoveInput();
    Listen(InputType::Dive, &SwimmingPlayerActor::UpdateDiveInput);
    Listen(InputType::Sprint, &SwimmingPlayerActor::UpdateSprintInput, true);
    Listen(InputType::Jump, &SwimmingPlayerActor::JumpInput);
}

// Input

void SwimmingPlayerActor::JumpInput(float value)
{
    if (value != 1.0f || swimingController.IsJumping() || !run.possibleJump)
        return;
    run.possibleJump = false;
    vfxManager->StopEffect(swimVFXParameters);
    swimingController.Jump({avatarTarget, startNormalizedTime, targetNormalizedTime, run.exitPoint},
                           jumpFromWaterTimeTime);
}

void SwimmingPlayerActor::ReadStats()
{
    swimingController.SetAdditionalSpeed(statsManager->GetStatValue(StatTypes::SwimmingSpeed));
}

void SwimmingPlayerActor::OnChangeWeapon(const InventoryEventParametrs&)
{
    playerPresenter->ShowWeapon(false);
}

// Each frame

void SwimmingPlayerActor::ProcessUpdate()
{
    const SwimMovementInput input{.forwardInput = run.sprintInput ? 1.0f : moveInput.y,
                                  .sideInput = moveInput.x,
                                  .sprintInput = run.sprintInput,
                                  .diveInput = run.diveInput,
                                  .roomBelow = run.diveInput < 0.0f ? RoomBelow() : INFINITY,
                                  .lookDirection = cameraManager->GetGameCameraRotation() * Vector3::Forward};
    swimingController.MoveProcess(input, run.currentInteractType, run.waterDelta);
    defaultView->ToggleJumpInWaterButton(run.possibleJump);

    const Vector3 position = GetPlayerPosition();
    gameStatisticsManager->SendEvent(GameStatisticsType::Swimming, Distance(position, run.lastPosition));
    run.lastPosition = position;

    if (swimingController.IsJumping())
        return;
    soundManager->SetPitch(run.swimSoundID,
                           std::clamp(2.0f * std::max(input.forwardInput, input.sideInput), 0.9f, 1.1f));
    soundManager->SetVolume(run.swimSoundID,
                            Lerp(FloatingVolume, SwimmingVolume, GetPlayerVelocity().Length() / StrokesSpeed));
    ProcessWater();
}

// How far he can sink.
float SwimmingPlayerActor::RoomBelow() const
{
    constexpr float radius = 0.25f; // metres, as the next two; less than his body's, which may touch a wall
    constexpr float start = 0.1f;   // above his feet
    constexpr float reach = 0.5f;   // from there
    RaycastHit ground;
    const QueryShape soles = QueryShape::Sphere(GetPlayerPosition() + Vector3::Up * (radius + start), radius);
    const bool isNear = Physics::Sweep(soles, -Vector3::Up, reach, ground, exitLayerMask, Triggers::Ignored);
    return isNear ? std::max(ground.distance - start, 0.0f) : INFINITY;
}

void SwimmingPlayerActor::ProcessWater()
{
    const WaterInteractionType previous = run.currentInteractType;
    const Vector3 position = GetPlayerPosition();
    float newHeight;
    run.currentInteractType = waterManager->GetWaterInteractionType(position, newHeight);
    const bool canOut = CanOut(position.y);
    run.waterDelta = previous == WaterInteractionType::None || canOut ? 0.0f : newHeight - run.waterHeight;
    run.waterHeight = newHeight;

    if (canOut)
    {
        cameraManager->SetMode(CameraBehaviourNames::ThirdPersonCameraName, true); // else the view would jump there
        return GoOnAs(*defaultPlayerActor);
    }
    // Who comes up may come to rest a little too high for a swimmer.
    const bool isAtSurface = run.currentInteractType != WaterInteractionType::Underwater;
    if (isAtSurface)
    {
        swimVFXParameters.Set({position.x, run.waterHeight + SwimmingEffectHeightOffset, position.z}, Vector3::Forward);
        vfxManager->PlayEffect(swimVFXParameters);
    }
    else
        vfxManager->StopEffect(swimVFXParameters);
    run.possibleJump = isAtSurface && exitPointFinder.CheckExitOverWater(run.waterHeight, run.exitPoint);
}

bool SwimmingPlayerActor::CanOut(float height) const
{
    if (run.currentInteractType == WaterInteractionType::Walking)
        return height > run.waterHeight - waterManager->GetOutOffset();
    return run.currentInteractType == WaterInteractionType::None;
}

// Stamina, each physics step. Without it, swimming hurts.
void SwimmingPlayerActor::ProcessFixedUpdate()
{
    if (run.sprintInput && run.currentInteractType != WaterInteractionType::Underwater)
    {
        if (playerManager->IsEnoughStaminaForAction(StaminaActionType::FastSwimming))
            return playerManager->ConfirmStaminaAction(StaminaActionType::FastSwimming);
        run.sprintInput = false;
    }
    if (playerManager->IsEnoughStaminaForAction(StaminaActionType::Swimming))
        return playerManager->ConfirmStaminaAction(StaminaActionType::Swimming);
    playerManager->Hit({.ownerId = playerManager->GetPlayerID(),
                        .otherId = -1,
                        .damage = zeroStaminaDamage * Time::Delta(),
                        .damageType = DamageType::Water});
}

// What happens to the player

bool SwimmingPlayerActor::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool)
{
    return TeleportOnFoot(pos, rot); // another water may lie higher, or there is none
}

void SwimmingPlayerActor::PlayerStepOnJumper(const Vector3& force)
{
    playerPresenter->GetRigidbody()->AddForce(force, ForceMode::VelocityChange);
}

void SwimmingPlayerActor::PlayerHit(float, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir)
{
    if (damageType == DamageType::Bullet)
        Bleed(hitPos, hitDir);
}

// For abilities

bool SwimmingPlayerActor::IsCanStartFly() const
{
    return run.currentInteractType == WaterInteractionType::Walking ||
           run.currentInteractType == WaterInteractionType::Swiming;
}

void SwimmingPlayerActor::StartFly()
{
    SceneObject& transform = playerPresenter->GetTransform();
    transform.SetPosition(transform.Position() + Vector3::Up * AdditionalUpHeightOnStartFly);
    GoOnAs(*flyPlayerActor);
}

void SwimmingPlayerActor::StartClimb(const WallClimbAbilityParametrs& parametrs)
{
    GoOnAs(*wallClimbPlayerActor, parametrs);
}
