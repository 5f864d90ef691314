#include "Mission/Actor/SwimmingActor/SwimmingPlayerActor.h"

#include "Common/Input/IInputManager.h"
#include "Common/Stats/StatTypes.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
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
constexpr float MinInput = 0.01f;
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
    keyInput = {};
    diveInput = 0.0f;
    sprintInput = false;
    currentActorProcessor->ProcessNewActor(this);
    isStopped = false;

    InitBody();
    SubscribeToInputs();
    inventoryManager->AddListener<ChangeCurrentWeaponEvent>(this, &SwimmingPlayerActor::OnChangeWeapon);

    if (!defaultView->IsActive())
        defaultView->Open();
    defaultView->ChangeRightControlPanel(RightControllPanelType::Swimming);
    defaultView->ToggleCrosshair(false);
    defaultView->ToggleJumpInWaterButton(false);
    possibleJump = false;

    ReadStats();
    statsManager->AddListener<StatsRecalculateEvent>(this, &SwimmingPlayerActor::OnStatsRecalculate);
    swimSoundID = soundManager->Play("Player/Swim", playerPresenter->GetTransform(), 1.0f);
    exitPointFinder.Init(playerPresenter->GetTransform(), exitLayerMask);
    lastPosition = GetPlayerPosition();
    playerPresenter->ShowWeapon(false);
}

void SwimmingPlayerActor::InitBody()
{
    playerPresenter = &playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    playerPresenter->SetAnimatorController(*animatorController);
    playerPresenter->ResetCameraFollowTarget(false);
    cameraManager->SetMode(CameraBehaviourNames::SwimmingCameraName, false);

    Rigidbody& body = *playerPresenter->GetRigidbody();
    body.SetUsesGravity(false);
    body.SetLocks(LockRotationX | LockRotationZ);
    playerPresenter->GetMainCollider()->SetMaterial(zeroFrictionMaterial);

    float swimHeight;
    waterManager->GetWaterLevelWithSwimOffset(GetPlayerPosition(), swimHeight);
    swimingController.Init(body, playerPresenter->GetTransform(), playerPresenter->GetAnimator(), swimHeight);
}

void SwimmingPlayerActor::Stop()
{
    if (isStopped)
        return;
    vfxManager->StopEffect(swimVFXParameters);
    UnsubscribeFromInputs();
    statsManager->RemoveListener<StatsRecalculateEvent>(this, &SwimmingPlayerActor::OnStatsRecalculate);
    inventoryManager->RemoveListener<ChangeCurrentWeaponEvent>(this, &SwimmingPlayerActor::OnChangeWeapon);
    playerPresenter->GetRigidbody()->SetUsesGravity(true);
    playerPresenter->GetMainCollider()->SetMaterial(highFrictionMaterial);
    isStopped = true;
    soundManager->Stop(swimSoundID);
    swimSoundID = -1;
    playerPresenter->ShowWeapon(true);
}

void SwimmingPlayerActor::SubscribeToInputs()
{
    inputManager->SubscribeToInputEvent(InputType::HorizontalMove, this, &SwimmingPlayerActor::UpdateXInput, true);
    inputManager->SubscribeToInputEvent(InputType::VerticalMove, this, &SwimmingPlayerActor::UpdateYInput, true);
    inputManager->SubscribeToInputEvent(InputType::Dive, this, &SwimmingPlayerActor::UpdateDiveInput);
    inputManager->SubscribeToInputEvent(InputType::Sprint, this, &SwimmingPlayerActor::UpdateSprintInput, true);
    inputManager->SubscribeToInputEvent(InputType::Jump, this, &SwimmingPlayerActor::JumpInput);
}

void SwimmingPlayerActor::UnsubscribeFromInputs()
{
    inputManager->UnsubscribeFromInputEvent(InputType::HorizontalMove, this, &SwimmingPlayerActor::UpdateXInput);
    inputManager->UnsubscribeFromInputEvent(InputType::VerticalMove, this, &SwimmingPlayerActor::UpdateYInput);
    inputManager->UnsubscribeFromInputEvent(InputType::Dive, this, &SwimmingPlayerActor::UpdateDiveInput);
    inputManager->UnsubscribeFromInputEvent(InputType::Sprint, this, &SwimmingPlayerActor::UpdateSprintInput);
    inputManager->UnsubscribeFromInputEvent(InputType::Jump, this, &SwimmingPlayerActor::JumpInput);
}

// Input

void SwimmingPlayerActor::UpdateXInput(float value)
{
    keyInput.x = std::abs(value) < MinInput ? 0.0f : value;
}

void SwimmingPlayerActor::UpdateYInput(float value)
{
    keyInput.y = std::abs(value) < MinInput ? 0.0f : value;
}

void SwimmingPlayerActor::JumpInput(float value)
{
    if (value != 1.0f || swimingController.IsJumping() || !possibleJump)
        return;
    possibleJump = false;
    vfxManager->StopEffect(swimVFXParameters);
    swimingController.Jump({avatarTarget, startNormalizedTime, targetNormalizedTime, exitPoint}, jumpFromWaterTimeTime);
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
    const SwimMovementInput input{.forwardInput = sprintInput ? 1.0f : keyInput.y,
                                  .sideInput = keyInput.x,
                                  .sprintInput = sprintInput,
                                  .diveInput = diveInput,
                                  .lookDirection = cameraManager->GetGameCameraRotation() * Vector3::Forward};
    swimingController.MoveProcess(input, currentInteractType, waterDelta);
    defaultView->ToggleJumpInWaterButton(possibleJump);

    const Vector3 position = GetPlayerPosition();
    gameStatisticsManager->SendEvent(GameStatisticsType::Swimming, Distance(position, lastPosition));
    lastPosition = position;

    if (swimingController.IsJumping())
        return;
    soundManager->SetPitch(swimSoundID, std::clamp(2.0f * std::max(input.forwardInput, input.sideInput), 0.9f, 1.1f));
    ProcessWater();
}

void SwimmingPlayerActor::ProcessWater()
{
    const WaterInteractionType previous = currentInteractType;
    const Vector3 position = GetPlayerPosition();
    float newHeight;
    currentInteractType = waterManager->GetWaterInteractionType(position, newHeight);
    const bool canOut = CanOut(position.y);
    waterDelta = previous == WaterInteractionType::None || canOut ? 0.0f : newHeight - waterHeight;
    waterHeight = newHeight;

    if (canOut)
    {
        // What the next swim begins with.
        currentInteractType = WaterInteractionType::None;
        Stop();
        return defaultPlayerActor->Play();
    }
    if (currentInteractType == WaterInteractionType::Swiming)
    {
        swimVFXParameters.Set({position.x, waterHeight + SwimmingEffectHeightOffset, position.z}, Vector3::Forward);
        vfxManager->PlayEffect(swimVFXParameters);
    }
    else
        vfxManager->StopEffect(swimVFXParameters);
    possibleJump = currentInteractType == WaterInteractionType::Swiming &&
                   exitPointFinder.CheckExitOverWater(waterHeight, exitPoint);
}

bool SwimmingPlayerActor::CanOut(float height) const
{
    if (currentInteractType == WaterInteractionType::Walking)
        return height > waterHeight - waterManager->GetOutOffset();
    return currentInteractType == WaterInteractionType::None;
}

// Stamina, each physics step. Without it, swimming hurts.
void SwimmingPlayerActor::ProcessFixedUpdate()
{
    if (sprintInput && currentInteractType != WaterInteractionType::Underwater)
    {
        if (playerManager->IsEnoughStaminaForAction(StaminaActionType::FastSwimming))
            return playerManager->ConfirmStaminaAction(StaminaActionType::FastSwimming);
        sprintInput = false;
    }
    if (playerManager->IsEnoughStaminaForAction(StaminaActionType::Swimming))
        return playerManager->ConfirmStaminaAction(StaminaActionType::Swimming);
    playerManager->Hit({.ownerId = playerManager->GetPlayerID(),
                        .otherId = -1,
                        .damage = zeroStaminaDamage * Time::Delta(),
                        .damageType = DamageType::Water});
}

// Answers

Vector3 SwimmingPlayerActor::GetPlayerPosition() const
{
    return playerManager->GetPlayerTransform().Position();
}

Quaternion SwimmingPlayerActor::GetPlayerRotation() const
{
    return playerManager->GetPlayerTransform().Rotation();
}

Vector3 SwimmingPlayerActor::GetPlayerVelocity() const
{
    return playerPresenter->GetRigidbody()->Velocity();
}

// What happens to the player

bool SwimmingPlayerActor::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool)
{
    playerPresenter->GetTransform().SetPose(pos, rot);
    return true;
}

void SwimmingPlayerActor::PlayerStepOnJumper(const Vector3& force)
{
    playerPresenter->GetRigidbody()->AddForce(force, ForceMode::VelocityChange);
}

void SwimmingPlayerActor::PlayerHit(float, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir)
{
    if (damageType != DamageType::Bullet)
        return;
    hitVFXParams.Set(hitPos, -hitDir);
    vfxManager->PlayEffect(hitVFXParams);
}

void SwimmingPlayerActor::PlayerDie()
{
    Stop();
    ragdollPlayerActor->Play();
}

void SwimmingPlayerActor::OnQuestRestart()
{
    if (isStopped)
        return;
    Stop();
    defaultPlayerActor->Play();
}

// For abilities

bool SwimmingPlayerActor::IsCanStartFly() const
{
    return currentInteractType == WaterInteractionType::Walking || currentInteractType == WaterInteractionType::Swiming;
}

void SwimmingPlayerActor::StartFly()
{
    SceneObject& transform = playerPresenter->GetTransform();
    transform.SetPosition(transform.Position() + Vector3::Up * AdditionalUpHeightOnStartFly);
    Stop();
    flyPlayerActor->Play();
}

void SwimmingPlayerActor::StartClimb(const WallClimbAbilityParametrs& parametrs)
{
    Stop();
    wallClimbPlayerActor->Play(parametrs);
}
