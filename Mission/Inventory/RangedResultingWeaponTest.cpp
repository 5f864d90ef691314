#include "Mission/Inventory/RangedResultingWeapon.h"

#include "Common/Weapon/Projectile.h"
#include "Common/Weapon/RangeWeaponInfo.h"

#include <gtest/gtest.h>

TEST(RangedResultingWeaponTest, TakesOverAllThatItsEntrySays)
{
    GrenadeWeaponInfo info;
    info.weaponName = "Weapon/Grenade/Ice";
    info.weaponType = WeaponType::Grenade;
    info.damage = 50.0f;
    info.cartridgeAmmo = 3;
    info.grenadeType = GrenadeType::Freeze;

    const GrenadeResultingWeapon grenade(info);
    EXPECT_EQ(grenade.GetName(), info.weaponName);
    EXPECT_EQ(grenade.weaponType, WeaponType::Grenade);
    EXPECT_EQ(grenade.damage, 50.0f);
    EXPECT_EQ(grenade.cartridgeAmmo, 3);
    EXPECT_EQ(grenade.throwUpDelay, 0.1f);
    EXPECT_EQ(grenade.grenadeType, GrenadeType::Freeze);
    EXPECT_TRUE(grenade.isConsumableWeapon);
}

TEST(RangedResultingWeaponTest, KineticWeaponsStartWithAnEmptyClip)
{
    KineticWeaponInfo info;
    info.cartridgeAmmo = 3;
    info.holdSound = "Weapon/Hold";
    const KineticResultingWeapon weapon(info);
    EXPECT_EQ(weapon.cartridgeAmmo, 0);
    EXPECT_EQ(weapon.holdSound, "Weapon/Hold");
}
