#pragma once

#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Demos/Bean.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Inventory/IInventoryManager.h"

// Puts a weapon into the player's hand, with all the rounds that he can carry.
inline void TakeWeapon(const std::string& weapon)
{
    auto& storage = Bean<IStorageManager>();
    storage.SetItemCount(weapon, 1);
    if (const auto* info = Bean<IDatabaseManager>().FindInfo<RangeWeaponInfo>(weapon))
    {
        storage.SetItemCount(info->ammoType, info->maxAmmo);
        storage.SetItemCount(storage.GetAmmoTypeCartridge(weapon), info->cartridgeClipSize);
    }
    if (!Bean<ISlotsManager>().IsItemEquipped(weapon))
        Bean<ISlotsManager>().EquipItem(weapon);
    auto& inventory = Bean<IInventoryManager>();
    while (inventory.GetCurrentWeaponInfo()->GetName() != weapon)
        inventory.SwitchWeapon(true);
}
