#include "Common/Weapon/RangeWeaponInfo.h"

#include "Engine/Animation/AnimatorOverrideController.h"

static const AssetClass<RangeWeaponInfo> assetClass{"RangeWeaponInfo"};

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
