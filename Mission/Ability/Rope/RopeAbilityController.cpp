#include "Mission/Ability/Rope/RopeAbilityController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Ability/AbilityClass.h"
#include "Mission/Ability/Rope/IRopeDraggableManager.h"
#include "Mission/Ability/Rope/RopeAbilityParametrs.h"
#include "Mission/Ability/Rope/RopeFlyActor/IRopeFlyActor.h"
#include "Mission/Ability/Rope/RopeVisualController.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <algorithm>

static const AbilityClass<RopeAbilityController> abilityClass{"RopeAbilityController"};

namespace
{
constexpr double RopeWaitAnimTime = 0.5;  // seconds that the pose may take
constexpr double ShootRopeCooldown = 1.5; // seconds
}

void RopeAbilityController::Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs)
{
    cameraManager = &context.GetBean<ICameraManager>();
    poolManager = &context.GetBean<IPoolManager>();
    universalDialer = &context.GetBean<IUniversalDialer>();
    playerManager = &context.GetBean<IPlayerManager>();
    gameStatisticsManager = &context.GetBean<IGameStatisticsManager>();
    soundManager = &context.GetBean<ISoundManager>();
    ropeFlyActor = &context.GetBean<IRopeFlyActor>();
    parametrs = dynamic_cast<const RopeAbilityParametrs*>(abilityParametrs);
    if (!parametrs || !parametrs->ropeVisualControllerPrefab)
        throw std::invalid_argument("The rope needs RopeAbilityParametrs with a ropeVisualControllerPrefab");
}

void RopeAbilityController::Activated()
{
    ropeVisualControllerInst = &poolManager->GetFromPool<RopeVisualController>(*parametrs->ropeVisualControllerPrefab);
    ropeVisualControllerInst->Disable();
}

void RopeAbilityController::Deactivated()
{
    currentState = ShootRopeState::Waiting;
    if (currentPlayerActor == ropeFlyActor)
        ropeFlyActor->StopProcess();
    if (!ropeVisualControllerInst)
        return;
    ropeVisualControllerInst->Disable();
    poolManager->ReturnToPool(ropeVisualControllerInst.Get());
    ropeVisualControllerInst = nullptr;
}

void RopeAbilityController::OnActorChange(IPlayerActor* newActor)
{
    if (ropeVisualControllerInst && currentPlayerActor != ropeFlyActor && newActor != ropeFlyActor)
        ropeVisualControllerInst->Disable();
    currentPlayerActor = newActor;
    availableToRopeShootActor = dynamic_cast<IAvailableToRopeShootActor*>(newActor);
}

void RopeAbilityController::OnPresenterChange(IPlayerPresenter* newPresenter)
{
    PlayerModelHelper* model = newPresenter->GetModelHelper();
    ropeSource = model ? model->GetPlaceholder(ClothesSlot::RightPalm) : nullptr;
}

bool RopeAbilityController::IsCanUseAbility() const
{
    return Time::Now() - shootRopeStartTime >= ShootRopeCooldown &&
           playerManager->IsEnoughStaminaForAction(StaminaActionType::Rope) && availableToRopeShootActor &&
           availableToRopeShootActor->IsCanStartRopeShoot() && ropeSource;
}

// The target is far away now.
void RopeAbilityController::OnTeleport(const Vector3&)
{
    currentState = ShootRopeState::Waiting;
    ropeVisualControllerInst->Disable();
    if (availableToRopeShootActor)
        availableToRopeShootActor->AbortRopeShot();
}

const RopeParameters& RopeAbilityController::GetRopeParameters(EntityType type) const
{
    const auto found = std::ranges::find(parametrs->ropeParameters, type, &RopeParameters::targetType);
    if (found == parametrs->ropeParameters.end())
        throw std::runtime_error("Not found rope parameters for type: '" + ToText(type) + "'.");
    return *found;
}

// Each frame

void RopeAbilityController::ProcessUpdate()
{
    switch (currentState)
    {
    case ShootRopeState::Waiting:
        if (shootRopeInput && IsCanUseAbility())
            Aim();
        return;
    case ShootRopeState::ShootRopeAnim:
        WaitForPose();
        return;
    case ShootRopeState::ApplyShootRope:
        currentState = ShootRopeState::Waiting;
        if (ropeSource && availableToRopeShootActor)
            ShootRope();
        return;
    }
}

// The city is as far away as people may be.
void RopeAbilityController::Aim()
{
    const CameraRayResult focus = cameraManager->GetCameraFocus(-1.0f);
    const bool isCity = focus.hittedId == -1;
    const RopeParameters& parameters = GetRopeParameters(
        isCity ? EntityType::NPC : universalDialer->Dial<IRopeDraggableManager>(focus.hittedId).GetTargetType());

    const bool isInReach =
        focus.gotObject && Distance(focus.raycastHit.point, ropeSource->Position()) <= parameters.maxRopeDistance;
    shot = {.cameraRayResult = focus,
            .parameters = &parameters,
            .landed = isInReach && (!isCity || availableToRopeShootActor->IsCanStartRopeFly()),
            .pointToLookAt =
                isInReach ? focus.raycastHit.point : cameraManager->GetShootRay().At(parameters.maxRopeDistance)};
    shootRopeStartTime = Time::Now();
    currentState = ShootRopeState::ShootRopeAnim;
    availableToRopeShootActor->OnRopeShootStart(shot.pointToLookAt);
}

void RopeAbilityController::WaitForPose()
{
    if (availableToRopeShootActor && availableToRopeShootActor->IsRopeShotAnimationComplite())
        currentState = ShootRopeState::ApplyShootRope;
    else if (Time::Now() - shootRopeStartTime >= RopeWaitAnimTime)
    {
        currentState = ShootRopeState::Waiting;
        if (availableToRopeShootActor)
            availableToRopeShootActor->AbortRopeShot();
    }
}

void RopeAbilityController::ShootRope()
{
    soundManager->Play(parametrs->ropeShootSound, *ropeSource, 1.0f);
    gameStatisticsManager->SendEvent(GameStatisticsType::UseRopeAbility, 1);

    const Vector3 point = shot.cameraRayResult.raycastHit.point;
    if (!shot.landed || !shot.cameraRayResult.objectCollider)
    {
        // The actor may change when it is told.
        IAvailableToRopeShootActor& actor = *availableToRopeShootActor;
        ropeVisualControllerInst->ShootRopeFailed(*ropeSource, shot.pointToLookAt);
        actor.OnRopeShootStop();
        return actor.OnRopeShotFailed(point, *ropeVisualControllerInst);
    }
    playerManager->ConfirmStaminaAction(StaminaActionType::Rope);
    SceneObject& target = shot.cameraRayResult.objectCollider->Object().Root();
    const Vector3 offset = point - target.Position();
    if (shot.cameraRayResult.hittedId == -1)
        return ropeVisualControllerInst->ShootRopeFly(*ropeSource, target, offset,
                                                      {this, &RopeAbilityController::OnFlyRopeEndExpand});
    shot.direction = (ropeSource->Position() - point).Normalised();
    ropeVisualControllerInst->ShootRopeDrag(*ropeSource, target, offset,
                                            {this, &RopeAbilityController::OnDragRopeEndExpand});
}

void RopeAbilityController::OnFlyRopeEndExpand()
{
    if (!availableToRopeShootActor || !availableToRopeShootActor->IsCanStartRopeShoot())
        return ropeVisualControllerInst->Disable();
    IAvailableToRopeShootActor& actor = *availableToRopeShootActor;
    actor.OnRopeShootStop();
    actor.StartRopeFly(shot.cameraRayResult.raycastHit.point, shot.cameraRayResult.raycastHit.normal,
                       *ropeVisualControllerInst);
}

void RopeAbilityController::OnDragRopeEndExpand()
{
    const int id = shot.cameraRayResult.hittedId;
    ropeVisualControllerInst->ChangeTargetTransform(
        universalDialer->Dial<IRopeDraggableManager>(id).Drag(id, shot.direction, shot.parameters->force));
    if (availableToRopeShootActor)
        availableToRopeShootActor->OnRopeShootStop();
}
