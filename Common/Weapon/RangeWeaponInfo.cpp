#include "Common/Weapon/RangeWeaponInfo.h"

#include "Common/Weapon/Projectile.h"
#include "Engine/Animation/AnimatorOverrideController.h"

static const AssetClass<RangeWeaponInfo> assetClass{"RangeWeaponInfo"};
static const AssetClass<ProjectileWeaponInfo> projectileClass{"ProjectileWeaponInfo"};
static const AssetClass<GrenadeWeaponInfo> grenadeWeaponClass{"GrenadeWeaponInfo"};
static const AssetClass<ThrowerWeaponInfo> throwerClass{"ThrowerWeaponInfo"};
static const AssetClass<KineticWeaponInfo> kineticClass{"KineticWeaponInfo"};

RangeWeaponInfo::RangeWeaponInfo()
{
    throwUpDelay = 0.1f;
    chainShotRange = 1.0f;
}

void RangeWeaponInfo::Describe(Fields& fields)
{
    WeaponInfo::Describe(fields);
    fields("ammoType", ammoType)("maxAmmo", maxAmmo)("maxAmmoStat", maxAmmoStat);
    fields("fireRate", fireRate)("fireRateStat", fireRateStat)("stability", stability);
    fields("cartridgeClipSize", cartridgeClipSize)("cartridgeClipSizeStat", cartridgeClipSizeStat);
    fields("reloadSpeed", reloadSpeed)("reloadSpeedStat", reloadSpeedStat)("maxRange", maxRange);
    fields("shootSound", shootSound)("rechargeSound", rechargeSound);
    fields("tracerType", tracerType)("muzzleFireType", muzzleFireType)("subShootVFXType", subShootVFXType);
    fields("rangeModifier", rangeModifier)("startScatter", startScatter)("bulletsCount", bulletsCount);
    fields("scatterRecoveryTime", scatterRecoveryTime)("alarmRange", alarmRange)("throwUpDelay", throwUpDelay);
    fields("animatorOverrideControllerForPlayer", animatorOverrideControllerForPlayer);
    fields("weaponIKSettings", weaponIKSettings)("recoilForce", recoilForce);
    fields("explosiveBulletType", explosiveBulletType)("explosiveBulletChance", explosiveBulletChance);
    fields("ricochetCount", ricochetCount)("chainShotCount", chainShotCount)("chainShotRange", chainShotRange);
    fields("statusEffectType", statusEffectType)("overlayEffectByDistance", overlayEffectByDistance);
    fields("forceAimDeviation", forceAimDeviation);
}

void ProjectileWeaponInfo::Describe(Fields& fields)
{
    RangeWeaponInfo::Describe(fields);
    fields("projectilePrefab", projectilePrefab);
}

void GrenadeWeaponInfo::Describe(Fields& fields)
{
    ProjectileWeaponInfo::Describe(fields);
    fields("grenadeType", grenadeType)("isConsumableWeapon", isConsumableWeapon);
}

void KineticWeaponInfo::Describe(Fields& fields)
{
    RangeWeaponInfo::Describe(fields);
    fields("holdSound", holdSound);
}
