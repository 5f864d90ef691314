#include "Mission/Ability/EyeLaser/EyeLaserAbilityController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Animation/Animator.h"
#include "Global/Stats/IStatsManager.h"
#include "Mission/Ability/AbilityClass.h"
#include "Mission/Ability/EyeLaser/EyeLaserAbilityParametrs.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Inventory/WeaponCalculation.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/PlayerShoot/ShootUtils.h"

static const AbilityClass<EyeLaserAbilityController> abilityClass{"EyeLaserAbilityController"};

static constexpr int EyeLaserHash = AnimatorHash("EyeLaser");
static constexpr int ShootTrigerHash = AnimatorHash("Shoot");

void EyeLaserAbilityController::Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs)
{
    cameraManager = &context.GetBean<ICameraManager>();
    playerManager = &context.GetBean<IPlayerManager>();
    playerShootManager = &context.GetBean<IPlayerShootManager>();
    if (const auto* parametrs = dynamic_cast<const EyeLaserAbilityParametrs*>(abilityParametrs))
        weaponInfo = &context.GetBean<IDatabaseManager>().GetInfo<WeaponInfo>(parametrs->weaponName);
    statsManager = &context.GetBean<IStatsManager>();
    weaponModsManager = &context.GetBean<IWeaponModsManager>();
}

void EyeLaserAbilityController::Activated()
{
    statsManager->AddListener<StatsRecalculateEvent>(this, &EyeLaserAbilityController::OnStatsRecalculated);
    CalculateWeaponByStats();
}

void EyeLaserAbilityController::Deactivated()
{
    statsManager->RemoveListener<StatsRecalculateEvent>(this, &EyeLaserAbilityController::OnStatsRecalculated);
    StopShooting();
}

void EyeLaserAbilityController::CalculateWeaponByStats()
{
    if (!weaponInfo)
        return;
    std::unique_ptr<ResultingWeapon> stronger = CalculateWeapon(*weaponInfo, *statsManager, *weaponModsManager);
    weapon = dynamic_cast<const IRangeWeapon*>(stronger.get());
    if (weapon)
        stuffShot.FillFields(*weapon, {});
    calculatedWeapon = std::move(stronger);
    RefreshMuzzles();
}

void EyeLaserAbilityController::OnPresenterChange(IPlayerPresenter* newPresenter)
{
    currentAnimator = &newPresenter->GetAnimator();
    RefreshMuzzles();
}

// A body without eyes has none.
void EyeLaserAbilityController::RefreshMuzzles()
{
    stuffShot.muzzles.clear();
    PlayerModelHelper* model = playerManager->GetCurrentPlayerPresenter().GetModelHelper();
    for (HumanBone eye : {HumanBone::RightEye, HumanBone::LeftEye})
        if (SceneObject* bone = model ? model->GetBoneTransform(eye) : nullptr)
            stuffShot.muzzles.emplace_back(bone);
}

bool EyeLaserAbilityController::IsCanUseAbility() const
{
    return playerManager->IsEnoughStaminaForAction(StaminaActionType::EyeLaser);
}

void EyeLaserAbilityController::ProcessUpdate()
{
    if (std::exchange(isWeaponOutdated, false))
        CalculateWeaponByStats();
    if (!eyeLaserInput || !weapon || !IsCanUseAbility())
    {
        StopShooting();
        return;
    }
    Pose();
    if (!stuffShot.coolDown.IsOver())
        return;
    stuffShot.coolDown.Start(ShootUtils::GetAttackDelay(*weapon));
    playerShootManager->Shoot(stuffShot);
    playerManager->ConfirmStaminaAction(StaminaActionType::EyeLaser);
}

void EyeLaserAbilityController::Pose()
{
    isShootingNow = true;
    currentAnimator->SetLayerWeight(currentAnimator->LayerIndex("Weapon Layer"), 1.0f);
    currentAnimator->SetBool(EyeLaserHash, true);
    if (const Vector3 forward = cameraManager->GetGameCameraForward().Flat(); !forward.IsZero())
        playerManager->GetPlayerTransform().SetForward(forward);
}

void EyeLaserAbilityController::StopShooting()
{
    if (!std::exchange(isShootingNow, false))
        return;
    currentAnimator->SetBool(EyeLaserHash, false);
    currentAnimator->ResetTrigger(ShootTrigerHash);
}
