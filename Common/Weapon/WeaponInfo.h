#pragma once

#include "Common/Database/ShopItemInfo.h"
#include "Common/Weapon/IWeapon.h"
#include "Common/Weapon/WeaponSlot.h"

// A weapon for the player.
class WeaponInfo : public ShopItemInfo, public virtual IWeapon
{
public:
    const std::string& GetName() const override { return weaponName; }
    ShopItemType GetShopItemType() const override { return ShopItemType::Weapon; }

    void Describe(Fields& fields) override;
    void Loaded() override { weaponIcon = icon; }

    std::string weaponName;
    std::string damageStat; // the stat multiplies the damage by one more than its value
    WeaponSlot weaponSlot = WeaponSlot::Fist;
    std::string progressionCurve; // how practice makes levels
    std::string modsComposition;  // what can be installed in it
    Sprite* vehicleShootButtonIcon = nullptr;
    std::string weaponAbility;
};
