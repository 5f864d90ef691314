#pragma once

#include "Mission/Ability/BaseAbility.h"
#include "Mission/Inventory/ResultingWeapon.h"
#include "Mission/PlayerShoot/WeaponStuff.h"

#include <memory>

class Animator;
class ICameraManager;
class IPlayerManager;
class IPlayerShootManager;
class IStatsManager;
class IWeaponModsManager;
class WeaponInfo;
struct StatsRecalculateEventParametrs;

// Burns what the player looks at, as long as the button is held and the strength lasts. The beams are shots of a weapon
// whose muzzles are the eyes.
class EyeLaserAbilityController final : public BaseAbility
{
public:
    void Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs) override;
    bool IsCanUseAbility() const override;
    void SetInput(float value) override { eyeLaserInput = value >= 1.0f; }
    void OnPresenterChange(IPlayerPresenter* newPresenter) override;
    void ProcessUpdate() override;

protected:
    void Activated() override;
    void Deactivated() override;

private:
    void OnStatsRecalculated(const StatsRecalculateEventParametrs&) { isWeaponOutdated = true; }
    void CalculateWeaponByStats();
    void RefreshMuzzles();
    void Pose();
    void StopShooting();

    ICameraManager* cameraManager = nullptr;
    IPlayerManager* playerManager = nullptr;
    IPlayerShootManager* playerShootManager = nullptr;
    IStatsManager* statsManager = nullptr;
    IWeaponModsManager* weaponModsManager = nullptr;
    const WeaponInfo* weaponInfo = nullptr; // without one it can't fire
    std::unique_ptr<ResultingWeapon> calculatedWeapon;
    const IRangeWeapon* weapon = nullptr; // the same
    bool isWeaponOutdated = false;        // a shot may have done that, and still needs the weapon

    Animator* currentAnimator = nullptr;
    WeaponStuff stuffShot;
    bool eyeLaserInput = false;
    bool isShootingNow = false;
};
