/*
 * Registers the range weapons as assets, reads their fields and checks their IK points. Each
 * Describe calls that of its base class first, so a grenade goes through WeaponInfo,
 * RangeWeaponInfo and ProjectileWeaponInfo before it adds its own fields. ThrowerWeaponInfo adds
 * none and uses RangeWeaponInfo's as it stands. Fields that hold the name of other content pass
 * its ContentNames kind along.
 */
#include "Common/Weapon/RangeWeaponInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Weapon/Projectile.h"
#include "Common/Weapon/WeaponIKPoints.h"
#include "Engine/Data/AssetCheck.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Objects/SceneObject.h"

static const AssetClass<RangeWeaponInfo> assetClass{"RangeWeaponInfo"};
static const AssetClass<ProjectileWeaponInfo> projectileClass{"ProjectileWeaponInfo"};
static const AssetClass<GrenadeWeaponInfo> grenadeWeaponClass{"GrenadeWeaponInfo"};
static const AssetClass<ThrowerWeaponInfo> throwerClass{"ThrowerWeaponInfo"};
static const AssetClass<KineticWeaponInfo> kineticClass{"KineticWeaponInfo"};

// Both fields are inherited, and C++ lets neither a member initialiser list nor a default in this
// class set them, so the body does. They are starting values that Describe can replace.
RangeWeaponInfo::RangeWeaponInfo()
{
    throwUpDelay = 0.1f;
    chainShotRange = 1.0f;
}

void RangeWeaponInfo::Describe(Fields& fields)
{
    WeaponInfo::Describe(fields);
    fields("ammoType", ammoType, ContentNames::Ammo)("maxAmmo", maxAmmo)("maxAmmoStat", maxAmmoStat,
                                                                         ContentNames::Stat);
    fields("fireRate", fireRate)("fireRateStat", fireRateStat, ContentNames::Stat)("stability", stability);
    fields("cartridgeClipSize", cartridgeClipSize)("cartridgeClipSizeStat", cartridgeClipSizeStat, ContentNames::Stat);
    fields("reloadSpeed", reloadSpeed)("reloadSpeedStat", reloadSpeedStat, ContentNames::Stat)("maxRange", maxRange);
    fields("shootSound", shootSound, ContentNames::Sound)("rechargeSound", rechargeSound, ContentNames::Sound);
    fields("tracerType", tracerType, ContentNames::Effect)("muzzleFireType", muzzleFireType, ContentNames::Effect)(
        "subShootVFXType", subShootVFXType, ContentNames::Effect);
    fields("rangeModifier", rangeModifier)("startScatter", startScatter)("bulletsCount", bulletsCount);
    fields("scatterRecoveryTime", scatterRecoveryTime)("alarmRange", alarmRange)("throwUpDelay", throwUpDelay);
    fields("weaponIKSettings", weaponIKSettings)("recoilForce", recoilForce);
    fields("explosiveBulletType", explosiveBulletType)("explosiveBulletChance", explosiveBulletChance);
    fields("ricochetCount", ricochetCount)("chainShotCount", chainShotCount)("chainShotRange", chainShotRange);
    fields("statusEffectType", statusEffectType, ContentNames::StatusEffect)("overlayEffectByDistance",
                                                                             overlayEffectByDistance);
    fields("forceAimDeviation", forceAimDeviation);
}

void ProjectileWeaponInfo::Describe(Fields& fields)
{
    RangeWeaponInfo::Describe(fields);
    // Required, unlike the other fields read in these methods, because the weapon has nothing to
    // launch without it.
    Required(fields)("projectilePrefab", projectilePrefab);
    fields("blastDamage", blastDamage);
}

void GrenadeWeaponInfo::Describe(Fields& fields)
{
    ProjectileWeaponInfo::Describe(fields);
    // The constructor has already set isConsumableWeapon to true, so an asset needs to name it
    // only to turn it off.
    fields("grenadeType", grenadeType)("isConsumableWeapon", isConsumableWeapon);
}

void KineticWeaponInfo::Describe(Fields& fields)
{
    RangeWeaponInfo::Describe(fields);
    fields("holdSound", holdSound, ContentNames::Sound);
}

// Has two separate rules: whether the prefab must be there, and what it must carry if it is.
static void CheckRangeWeaponInfo(const RangeWeaponInfo& weapon, AssetFaults& faults)
{
    const Ref<SceneObject>& points = weapon.weaponIKSettings.ikPointsPrefab;
    // A weapon without a gameplay model may leave the points empty, as there is nothing for hands
    // to hold.
    if (weapon.gameplayModelPrefab)
        faults.RequireSet("weaponIKSettings.ikPointsPrefab", points);
    // An empty prefab passes here, so a weapon with a model but no points gets one fault rather
    // than two. A prefab that is set needs the component even if the weapon has no model.
    faults.Require(!points || points->Get<WeaponIKPoints>(), "weaponIKSettings.ikPointsPrefab", "needs WeaponIKPoints");
}
static const AssetCheck<RangeWeaponInfo> rangeWeaponInfoCheck{CheckRangeWeaponInfo};
