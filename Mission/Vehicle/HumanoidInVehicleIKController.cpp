#include "Mission/Vehicle/HumanoidInVehicleIKController.h"

#include "Common/Weapon/IWeapon.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Time/Time.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Vehicle/VehicleAnimatorNames.h"

constexpr float VehicleLookAtPointDistance = 100.0f; // metres
constexpr float LookAtLimitY = 0.5f;                 // how far up and down it aims
constexpr float VehicleBodyIKWeight = 0.4f;

void HumanoidInVehicleIKController::Init(const HumanoidIKFollowTargets& newTargets, IPlayerPresenter& presenter)
{
    targets = newTargets;
    animator = &presenter.GetAnimator();
    currentPresenter = &presenter;
    isFreeLegs = false;
    SetPlayerLookAtDirection(presenter.GetTransform().Forward());
}

void HumanoidInVehicleIKController::SetIKWeight(float newSmoothTime, float from, float to)
{
    smoothTime = newSmoothTime;
    startTime = Time::Now();
    fromIKWeight = from;
    toIKWeight = to;
}

void HumanoidInVehicleIKController::StopIkControl(float newSmoothTime)
{
    PlayerStopShooting();
    SetIKWeight(newSmoothTime, 1.0f, 0.0f);
}

void HumanoidInVehicleIKController::SetShooting(bool shoots)
{
    isShooting = shoots;
    if (animator)
        animator->SetLayerWeight(animator->LayerIndex(VehicleAnimatorNames::PlayerWeaponLayerName),
                                 shoots ? 1.0f : 0.0f);
}

void HumanoidInVehicleIKController::SetPlayerLookAtDirection(const Vector3& direction)
{
    lookDirection = {direction.x, std::clamp(direction.y, -LookAtLimitY, LookAtLimitY), direction.z};
    lookPosition = currentPresenter->GetTransform().Position() + lookDirection * VehicleLookAtPointDistance;
}

void HumanoidInVehicleIKController::SetRangeWeaponConfig(const IRangeWeapon& weapon)
{
    clipOverrides.clear();
    if (weapon.animatorOverrideControllerForPlayer)
        weapon.animatorOverrideControllerForPlayer->GetOverrides(clipOverrides);
    if (auto* controller = dynamic_cast<AnimatorOverrideController*>(animator->Controller()))
        controller->ApplyOverrides(clipOverrides);
}

void HumanoidInVehicleIKController::ProcessPlayerAnimatorIK(int layerIndex)
{
    if (!animator)
        return;
    const auto elapsed = static_cast<float>(Time::Now() - startTime);
    ikWeight = smoothTime > 0.0f ? Lerp(fromIKWeight, toIKWeight, Clamp01(elapsed / smoothTime)) : toIKWeight;

    const auto hint = [this](IKHint joint, const Ref<SceneObject>& target)
    {
        if (!target)
            return;
        animator->SetIKHintPositionWeight(joint, ikWeight);
        animator->SetIKHintPosition(joint, target->Position());
    };
    if (!isShooting)
    {
        Lead(IKGoal::RightHand, targets.rightHand);
        hint(IKHint::RightElbow, targets.rightElbow);
    }
    Lead(IKGoal::LeftHand, targets.leftHand);
    hint(IKHint::LeftElbow, targets.leftElbow);
    if (!isFreeLegs)
    {
        Lead(IKGoal::RightFoot, targets.rightFoot);
        Lead(IKGoal::LeftFoot, targets.leftFoot);
        hint(IKHint::LeftKnee, targets.leftKnee);
        hint(IKHint::RightKnee, targets.rightKnee);
    }
    if (isShooting && layerIndex == animator->LayerIndex(VehicleAnimatorNames::PlayerWeaponLayerName))
        AimHand();
}

void HumanoidInVehicleIKController::Lead(IKGoal goal, const Ref<SceneObject>& target)
{
    if (!target)
        return;
    animator->SetIKPositionWeight(goal, ikWeight);
    animator->SetIKRotationWeight(goal, ikWeight);
    animator->SetIKPosition(goal, target->Position());
    animator->SetIKRotation(goal, target->Rotation());
}

// The hand is turned as the muzzle would have to be to look along the direction.
void HumanoidInVehicleIKController::AimHand()
{
    static const Quaternion fixAiming = Quaternion::Euler(-93.0f, 0.0f, 0.0f) * Quaternion::Euler(0.0f, -7.0f, 12.0f);
    animator->SetLookAtWeight(1.0f, VehicleBodyIKWeight);
    animator->SetLookAtPosition(lookPosition);
    const SceneObject* muzzle = currentPresenter->GetMuzzleTransform();
    const SceneObject* hand = animator->Bone(HumanBone::RightHand);
    if (!muzzle || !hand)
        return;
    const Quaternion rotation = Quaternion::LookRotation(lookDirection, muzzle->Up()) * muzzle->Rotation().Inverse() *
                                hand->Rotation() * fixAiming;
    animator->SetIKRotation(IKGoal::RightHand, rotation);
    animator->SetIKRotationWeight(IKGoal::RightHand, ikWeight);
}
