#include "Mission/Actor/DefaultActor/DefaultPlayerActorIKController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/Weapon/IWeapon.h"
#include "Common/Weapon/WeaponIKPoints.h"
#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Mission/AnimationUtils/HumanoidIKUtilityExtensions.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"

#include <algorithm>
#include <stdexcept>

using namespace HumanoidIKUtilityExtensions;

namespace
{
constexpr float OnFootBodyIKWeight = 0.4f;
constexpr float OnFootLookAtPointDistance = 100.0f; // metres
constexpr float CurveReloadUpDownTime = 0.1f;       // a share of the reload
constexpr int weaponReloadSpeedHash = AnimatorHash("WeaponReloadSpeed");

float Since(double time)
{
    return static_cast<float>(Time::Now() - time);
}
}

DefaultPlayerActorIKController::DefaultPlayerActorIKController(BinderoContext& context)
    : poolManager(context.GetBean<IPoolManager>()), playerManager(context.GetBean<IPlayerManager>())
{
}

void DefaultPlayerActorIKController::Init()
{
    IPlayerPresenter& presenter = playerManager.GetCurrentPlayerPresenter();
    animator = &presenter.GetAnimator();
    animatorController = dynamic_cast<AnimatorOverrideController*>(animator->Controller());
    currentTransform = &presenter.GetTransform();
    weaponLayerWeightSmoothCurve = CreateCurve();
    reloadWeightSmoothCurve = CreateCurve();
    itemUseWeightSmoothCurve = CreateCurve();
    FitItemUseCurve();
    lastRechargeTime = std::numeric_limits<double>::max(); // another mode has ended the reload
    ikWeight = 0.0f;                                       // and the aim
}

void DefaultPlayerActorIKController::FitItemUseCurve()
{
    if (const AnimationClip* clip = animatorController ? animatorController->Clip("ItemUse") : nullptr)
        itemUseWeightSmoothTime = UpdateCurve(itemUseWeightSmoothCurve, clip->Length());
}

void DefaultPlayerActorIKController::SetWeaponConfig(const IWeapon& anyWeapon)
{
    animatorController = dynamic_cast<AnimatorOverrideController*>(animator->Controller());
    TakeClips(anyWeapon.animatorOverrideControllerForPlayer);
    const auto* weapon = dynamic_cast<const IRangeWeapon*>(&anyWeapon);
    if (!weapon)
        return;

    weaponLayerWeightIndex = animator->LayerIndex("Weapon Layer");
    weaponLayerWeightReloadTime = 1.0f / weapon->reloadSpeed;
    weaponLayerWeightShootTime = 1.0f / weapon->fireRate;

    weaponIKSettings = weapon->weaponIKSettings;
    hasWeaponConfig = true;
    TakeIKPoints();
}

void DefaultPlayerActorIKController::TakeClips(const AnimatorOverrideController* ofWeapon)
{
    if (!animatorController)
        return;
    for (const auto& [slot, clip] : clipOverrides)
        animatorController->SetClip(slot, nullptr);
    clipOverrides.clear();
    if (ofWeapon)
        ofWeapon->GetOverrides(clipOverrides);
    animatorController->ApplyOverrides(clipOverrides);
}

void DefaultPlayerActorIKController::TakeIKPoints()
{
    poolManager.ReturnToPool(ikPoints.Get());
    ikPoints = nullptr;
    SceneObject& points = poolManager.GetFromPool(*weaponIKSettings.ikPointsPrefab);
    weaponIKPointsParent = animator->Bone(weaponIKSettings.ikParent);
    if (!weaponIKPointsParent)
        throw std::runtime_error(ToText(weaponIKSettings.ikParent) + " not found");
    points.SetPose(weaponIKPointsParent->Position(), {});
    ikPoints = points.Get<WeaponIKPoints>();
    if (!ikPoints)
        throw std::runtime_error("IKPoints object doesn't have WeaponIKPoints");
}

void DefaultPlayerActorIKController::ChangeCurrentYLimit(int newYLimit)
{
    weaponIKSettings.rotationLimiter.ChangeCurrentYLimit(newYLimit);
}

void DefaultPlayerActorIKController::ResetCurrentYLimit()
{
    weaponIKSettings.rotationLimiter.ResetCurrentYLimit();
}

// Each frame

void DefaultPlayerActorIKController::ProcessUpdate()
{
    // A state with a tag is the pose of an ability, which shows it itself.
    if (animator->CurrentState(weaponLayerWeightIndex).tagHash == 0)
        animator->SetLayerWeight(weaponLayerWeightIndex,
                                 weaponLayerWeightSmoothCurve.Evaluate(Since(lastUpdateweaponLayerWeightTime)) +
                                     doActionWeight);
    UpdateIK();
    const float actionTime = Since(itemUseWeightSmoothStartTime);
    doActionWeight = actionTime <= itemUseWeightSmoothTime ? itemUseWeightSmoothCurve.Evaluate(actionTime) : 0.0f;
}

void DefaultPlayerActorIKController::UpdateIK()
{
    if (!hasWeaponConfig || !ikPoints || !weaponIKPointsParent)
        return;
    const Vector3 bonePosition = weaponIKPointsParent->Position();
    ikPoints->Object().SetPosition(bonePosition);
    reloadIKWeight = 1.0f - reloadWeightSmoothCurve.Evaluate(Since(lastRechargeTime));

    SceneObject& pivot = *ikPoints->weaponPivot;
    Quaternion rotation = AimRotation(bonePosition);
    weaponIKSettings.rotationLimiter.ClampRotation(currentTransform->Rotation(), rotation);
    pivot.SetRotation(rotation);

    lookPosition = pivot.Position() + pivot.Forward() * OnFootLookAtPointDistance;
    rightHandPosition = ikPoints->rightHandPoint->Position();
    leftHandPosition = ikPoints->leftHandPoint->Position();
    rightElbowPosition = ikPoints->rightElbowPoint->Position();
    rightHandRotation = ikPoints->rightHandPoint->Rotation();
    leftHandRotation = ikPoints->leftHandPoint->Rotation();
}

// Shortly after a shot the weapon kicks back and bends towards what was hit.
Quaternion DefaultPlayerActorIKController::AimRotation(const Vector3& bonePosition)
{
    const float shotTime = Since(lastShootTime);
    if (shotTime >= weaponIKSettings.scatterIKWeightCurve.LastTime())
        return Quaternion::LookRotation(lookAtDirection);
    const float recoil = std::clamp(weaponIKSettings.scatterIKWeightCurve.Evaluate(shotTime), 0.0f, 1.0f);
    SceneObject& pivot = *ikPoints->weaponPivot;
    pivot.SetPosition(bonePosition - pivot.Forward() * (weaponIKSettings.ikRecoilShift * recoil));
    return Quaternion::LookRotation(lookAtDirection.Normalised() + lookAtDirectionOffset * recoil);
}

void DefaultPlayerActorIKController::ProcessPlayerAnimatorIK(int)
{
    const float handWeight = ikWeight * reloadIKWeight;
    const float leftWeight = (1.0f - doActionWeight) * handWeight;
    animator->SetIKPositionWeight(IKGoal::LeftHand, leftWeight);
    animator->SetIKRotationWeight(IKGoal::LeftHand, leftWeight);
    animator->SetIKHintPositionWeight(IKHint::RightElbow, handWeight);
    animator->SetIKPositionWeight(IKGoal::RightHand, handWeight);
    animator->SetIKRotationWeight(IKGoal::RightHand, handWeight);
    animator->SetLookAtWeight(ikWeight, OnFootBodyIKWeight);

    animator->SetIKPosition(IKGoal::RightHand, rightHandPosition);
    animator->SetIKRotation(IKGoal::RightHand, rightHandRotation);
    animator->SetIKPosition(IKGoal::LeftHand, leftHandPosition);
    animator->SetIKRotation(IKGoal::LeftHand, leftHandRotation);
    animator->SetIKHintPosition(IKHint::RightElbow, rightElbowPosition);
    animator->SetLookAtPosition(lookPosition);
}

// What the weapon does

void DefaultPlayerActorIKController::SetHitPostion(const Vector3& hitPosition)
{
    if (ikPoints)
        lookAtDirectionOffset =
            (hitPosition - ikPoints->weaponPivot->Position()).Normalised() - lookAtDirection.Normalised();
}

// A weight that is up already stays there; else it rises.
void DefaultPlayerActorIKController::UpdateLastWeaponLayerWeightTime()
{
    const bool startsAtPlateau = Since(lastUpdateweaponLayerWeightTime) >= CurveUpTime;
    lastUpdateweaponLayerWeightTime = Time::Now() - (startsAtPlateau ? CurveUpTime : 0.0);
}

void DefaultPlayerActorIKController::PlayerShoot()
{
    UpdateLastWeaponLayerWeightTime();
    UpdateCurve(weaponLayerWeightSmoothCurve, weaponLayerWeightShootTime);
    lastShootTime = Time::Now();
}

// Who takes another weapon meanwhile goes on for as long.
void DefaultPlayerActorIKController::PlayerRecharge()
{
    const float reloadTime = weaponLayerWeightReloadTime;
    UpdateLastWeaponLayerWeightTime();
    UpdateCurve(weaponLayerWeightSmoothCurve, reloadTime);
    const float upDownTime = CurveReloadUpDownTime * reloadTime;
    UpdateCurve(reloadWeightSmoothCurve, reloadTime - 2.0f * upDownTime, upDownTime, upDownTime);
    if (const AnimationClip* clip = animatorController ? animatorController->Clip("WeaponReload") : nullptr)
        animator->SetFloat(weaponReloadSpeedHash, clip->Length() / reloadTime);
    lastRechargeTime = Time::Now();
}

void DefaultPlayerActorIKController::PlayItemUsingAnimation(AnimationClip* clip)
{
    if (clip && animatorController)
    {
        animatorController->SetClip("ItemUse", clip);
        FitItemUseCurve();
    }
    itemUseWeightSmoothStartTime = Time::Now();
}
