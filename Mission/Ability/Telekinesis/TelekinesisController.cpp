#include "Mission/Ability/Telekinesis/TelekinesisController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectType.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Time/Time.h"
#include "Mission/Ability/AbilityClass.h"
#include "Mission/Ability/Telekinesis/ITelekinesisReactable.h"
#include "Mission/Actor/IPlayerActor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

static const AbilityClass<TelekinesisController> abilityClass{"TelekinesisController"};

namespace
{
constexpr int PoseHash = AnimatorHash("Telekinesis"); // the trigger, and the tag of the state
constexpr int TelekinesisExitHash = AnimatorHash("TelekinesisExit");
constexpr int PoseLayer = 1;

constexpr double TelekinesisWaitAnimTime = 0.5; // seconds that a hold lasts at least
constexpr double TelekinesisCoolDown = 0.2;     // seconds
constexpr float TelekinesisLength = 10.0f;      // metres from the player to the target
constexpr float TelekinesisMaxVelocity = 15.0f; // metres a second
constexpr float TelekinesisDistanceVelocityCoef = 5.0f;
constexpr float TelekinesisMinDistanceToCrosshair = 0.5f; // metres within which the target hangs still
}

void TelekinesisController::Init(BinderoContext& context, const BaseAbilityParametrs*)
{
    universalDialer = &context.GetBean<IUniversalDialer>();
    playerManager = &context.GetBean<IPlayerManager>();
    cameraManager = &context.GetBean<ICameraManager>();
    playerShootManager = &context.GetBean<IPlayerShootManager>();
    statusEffectManager = &context.GetBean<IStatusEffectManager>();
}

void TelekinesisController::Activated()
{
    playerShootManager->AddListener<PlayerShootEvent>(this, &TelekinesisController::OnPlayerShootEvent);
}

// Nothing stays in the air when the ability goes.
void TelekinesisController::Deactivated()
{
    playerShootManager->RemoveListener<PlayerShootEvent>(this, &TelekinesisController::OnPlayerShootEvent);
    if (currentState != TelekinesisState::Waiting)
        EndTelekinesis();
}

void TelekinesisController::OnPresenterChange(IPlayerPresenter* newPresenter)
{
    currentAnimator = &newPresenter->GetAnimator();
}

ITelekinesisReactable& TelekinesisController::Receiver() const
{
    return universalDialer->Dial<ITelekinesisReactable>(currentTargetID);
}

SceneObject* TelekinesisController::TargetTransform() const
{
    return currentTargetID < 0 ? nullptr : Receiver().GetTransformForGrab(currentTargetID);
}

bool TelekinesisController::IsCanUseAbility() const
{
    const SceneObject* target = TargetTransform();
    return target && target->IsActiveInHierarchy() && lastResult.gotObject &&
           Distance(target->Position(), playerManager->GetPlayerPosition()) <= TelekinesisLength &&
           playerManager->IsEnoughStaminaForAction(StaminaActionType::Telekinesis);
}

void TelekinesisController::ProcessFixedUpdate()
{
    switch (currentState)
    {
    case TelekinesisState::Waiting:
        Wait();
        return;
    case TelekinesisState::Process:
        Process();
        return;
    case TelekinesisState::EndTelekinesis:
        EndTelekinesis();
        return;
    }
}

// Who shoots needs his arms.
void TelekinesisController::OnPlayerShootEvent(const PlayerShootEventParametrs&)
{
    if (currentState == TelekinesisState::Process)
        currentState = TelekinesisState::EndTelekinesis;
}

void TelekinesisController::Wait()
{
    lastResult = cameraManager->GetCameraFocus(-1.0f);
    if (lastResult.gotObject && lastResult.hittedId != -1)
        currentTargetID = lastResult.hittedId;
    if (tkInput && Time::Now() - tkCoolDownStartTime >= TelekinesisCoolDown && IsCanUseAbility())
        StartTelekinesis();
}

void TelekinesisController::StartTelekinesis()
{
    distanceToTarget = Distance(cameraManager->GetGameCameraPosition(), TargetTransform()->Position());
    currentAnimator->SetTrigger(PoseHash);
    currentAnimator->ResetTrigger(TelekinesisExitHash);
    grabbed = false;
    tkStartTime = Time::Now();
    currentState = TelekinesisState::Process;
}

void TelekinesisController::Process()
{
    const bool isPosing = currentAnimator->CurrentState(PoseLayer).tagHash == PoseHash;
    // A reload at the same moment keeps the pose from ever coming.
    const bool shouldPose = grabbed || Time::Now() - tkStartTime >= TelekinesisWaitAnimTime;
    if (playerManager->IsAttacking() || (isPosing && !currentActor->IsOnGround()) || (!isPosing && shouldPose))
    {
        currentState = TelekinesisState::EndTelekinesis;
        return;
    }
    if (!isPosing)
        return;
    Carry();
    const bool isOver = tkInput || !IsCanUseAbility();
    if (isOver && Time::Now() - tkStartTime >= TelekinesisWaitAnimTime)
        currentState = TelekinesisState::EndTelekinesis;
}

// The farther the target is from the crosshair, the faster it follows.
void TelekinesisController::Carry()
{
    const SceneObject* target = TargetTransform();
    if (!target)
    {
        currentState = TelekinesisState::EndTelekinesis;
        return;
    }
    const Vector3 forward = cameraManager->GetGameCameraForward();
    const Vector3 crosshair = cameraManager->GetGameCameraPosition() + forward * distanceToTarget;
    const float distanceToCrosshair = Distance(target->Position(), crosshair);
    Vector3 velocity;
    if (distanceToCrosshair > TelekinesisMinDistanceToCrosshair)
        velocity = ClampLength((crosshair + forward - target->Position()) *
                                   (distanceToCrosshair * TelekinesisDistanceVelocityCoef),
                               TelekinesisMaxVelocity);

    currentAnimator->SetLayerWeight(PoseLayer, 1.0f);
    grabbed = true;
    Receiver().Grab(currentTargetID, velocity);
    playerManager->ConfirmStaminaAction(StaminaActionType::Telekinesis);
    statusEffectManager->AddStatus(StatusEffectType::Telekinetic, currentTargetID, playerManager->GetPlayerID(),
                                   crosshair);
}

void TelekinesisController::EndTelekinesis()
{
    Receiver().GrabEnd(currentTargetID);
    currentAnimator->SetLayerWeight(PoseLayer, 0.0f);
    currentAnimator->SetTrigger(TelekinesisExitHash);
    grabbed = false;
    currentState = TelekinesisState::Waiting;
    tkCoolDownStartTime = Time::Now();
    currentTargetID = -1;
}
