#pragma once

#include "Bindero/Core/GlobalContext.h"
#include "Bindero/Core/SceneContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Inventory/IInventoryManager.h"

// Puts a weapon into the player's hand, with all the rounds that he can carry.
inline void TakeWeapon(const std::string& weapon)
{
    auto& global = GlobalContext::Instance();
    auto& storage = global.GetBean<IStorageManager>();
    storage.SetItemCount(weapon, 1);
    if (const auto* info = global.GetBean<IDatabaseManager>().FindInfo<RangeWeaponInfo>(weapon))
    {
        storage.SetItemCount(info->ammoType, info->maxAmmo);
        storage.SetItemCount(storage.GetAmmoTypeCartridge(weapon), info->cartridgeClipSize);
    }
    if (!global.GetBean<ISlotsManager>().IsItemEquipped(weapon))
        global.GetBean<ISlotsManager>().EquipItem(weapon);
    auto& inventory = SceneContext::Instance().GetBean<IInventoryManager>();
    while (inventory.GetCurrentWeaponInfo()->GetName() != weapon)
        inventory.SwitchWeapon(true);
}
