/*
 * Registers the player's weapons and their database, reads the fields that all of them share and
 * checks that those to be held have a model. Describe starts with the fields of ShopItemInfo. It
 * has no entry for weaponIcon, because Loaded fills that from icon.
 */
#include "Common/Weapon/WeaponInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Common/Weapon/MeleeWeaponInfo.h"
#include "Common/Weapon/WeaponModelHelper.h"
#include "Engine/Animation/AnimatorOverrideController.h"
#include "Engine/Data/AssetCheck.h"
#include "Engine/Picture/Sprite.h"

static const AssetClass<WeaponInfo> assetClass{"WeaponInfo"};
static const AssetClass<Database<WeaponInfo>> databaseClass{"WeaponDatabase"};

void WeaponInfo::Describe(Fields& fields)
{
    ShopItemInfo::Describe(fields);
    fields("weaponName", weaponName)("weaponType", weaponType)("gameplayModelPrefab", gameplayModelPrefab);
    fields("damage", damage)("equilibriumDamage", equilibriumDamage)("damageType", damageType);
    fields("critChance", critChance)("critRate", critRate)("damageStat", damageStat, ContentNames::Stat)("weaponSlot",
                                                                                                         weaponSlot);
    fields("canShootUnderwater", canShootUnderwater)("canShootFromCar", canShootFromCar);
    fields("progressionCurve", progressionCurve, ContentNames::ProgressionCurve)("modsComposition", modsComposition,
                                                                                 ContentNames::ModsComposition);
    fields("vehicleShootButtonIcon", vehicleShootButtonIcon)("weaponAbility", weaponAbility);
    fields("isHideDuringRunning", isHideDuringRunning);
    fields("animatorOverrideControllerForPlayer", animatorOverrideControllerForPlayer);
}

// The guns of vehicles and abilities have no slot, and nobody holds them.
static void CheckWeaponInfo(const WeaponInfo& weapon, AssetFaults& faults)
{
    // Fist is also the default slot, so an asset that names no slot may go without a model. A
    // MeleeWeaponInfo is the exception, told by its type: it needs a model even in the Fist slot.
    // In another slot, such as Pistol, every weapon needs one.
    if (weapon.weaponSlot != WeaponSlot::Fist || dynamic_cast<const MeleeWeaponInfo*>(&weapon))
        faults.RequireSet("gameplayModelPrefab", weapon.gameplayModelPrefab);
}
static const AssetCheck<WeaponInfo> weaponInfoCheck{CheckWeaponInfo};
