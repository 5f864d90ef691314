#include "Common/Weapon/NPCWeaponInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Common/Weapon/MeleeFightMoveInfo.h"
#include "Common/Weapon/Projectile.h"
#include "Common/Weapon/WeaponModelHelper.h"
#include "Engine/Data/RequiredFields.h"

static const AssetClass<NPCWeaponInfo> assetClass{"NPCWeaponInfo"};
static const AssetClass<NPCMeleeWeaponInfo> meleeClass{"NPCMeleeWeaponInfo"};
static const AssetClass<RangeNPCWeaponInfo> rangeClass{"RangeNPCWeaponInfo"};
static const AssetClass<NPCProjectileWeaponInfo> projectileClass{"NPCProjectileWeaponInfo"};
static const AssetClass<Database<NPCWeaponInfo>> databaseClass{"NPCWeaponDatabase"};

void NPCWeaponInfo::Describe(Fields& fields)
{
    fields("weaponName", weaponName)("weaponType", weaponType)("gameplayModelPrefab", gameplayModelPrefab);
    fields("damage", damage)("equilibriumDamage", equilibriumDamage)("damageType", damageType);
}

void NPCMeleeWeaponInfo::Describe(Fields& fields)
{
    NPCWeaponInfo::Describe(fields);
    fields("meleeFightMoveInfos", meleeFightMoveInfos);
}

void RangeNPCWeaponInfo::Describe(Fields& fields)
{
    NPCWeaponInfo::Describe(fields);
    fields("fireRate", fireRate)("stability", stability)("cartridgeClipSize", cartridgeClipSize);
    fields("reloadSpeed", reloadSpeed)("maxRange", maxRange)("rangeModifier", rangeModifier);
    fields("shootSound", shootSound, ContentNames::Sound)("rechargeSound", rechargeSound, ContentNames::Sound);
    fields("tracerType", tracerType, ContentNames::Effect)("muzzleFireType", muzzleFireType,
                                                           ContentNames::Effect)("startScatter", startScatter);
    fields("bulletsCount", bulletsCount)("scatterRecoveryTime", scatterRecoveryTime)("alarmRange", alarmRange);
    fields("statusEffectType", statusEffectType, ContentNames::StatusEffect);
}

void NPCProjectileWeaponInfo::Describe(Fields& fields)
{
    RangeNPCWeaponInfo::Describe(fields);
    Required(fields)("projectilePrefab", projectilePrefab);
}
