// Ammunition and reloading.
#include "Mission/Inventory/InventoryManager.h"

#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Time/Time.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/PlayerShoot/ShootUtils.h"

#include <algorithm>

const RangeWeaponInfo* InventoryManager::CurrentRangeWeapon() const
{
    return dynamic_cast<const RangeWeaponInfo*>(currentWeapon);
}

// Vehicle weapons never run dry, but the weapon in hand keeps its count.
int InventoryManager::CartridgeAmmo() const
{
    if (infinityAmmo && !vehicleWeapon)
        return InfinityAmmoCount;
    const auto* weapon = dynamic_cast<const IRangeWeapon*>(calculatedWeapon.get());
    return weapon ? weapon->cartridgeAmmo : 0;
}

int InventoryManager::CartridgeClipSize() const
{
    if (infinityAmmo)
        return InfinityAmmoCount;
    const auto* weapon = dynamic_cast<const IRangeWeapon*>(calculatedWeapon.get());
    return weapon ? weapon->cartridgeClipSize : 0;
}

void InventoryManager::SetCartridgeAmmo(int count)
{
    const RangeWeaponInfo* info = CurrentRangeWeapon();
    if (infinityAmmo || !info)
        return;
    info->cartridgeAmmo = count;
    dynamic_cast<const IRangeWeapon&>(*calculatedWeapon).cartridgeAmmo = count;
    storageManager->SetItemCount(cartridgeItem, count);
    if (info->isConsumableWeapon && count == 0 && ammoCount == 0)
        UseUpWeapon();
}

void InventoryManager::SetCarriedAmmo(int count)
{
    if (infinityAmmo)
        return;
    ammoCount = count;
    storageManager->SetItemCount(CurrentRangeWeapon()->ammoType, count);
}

// The counts of the weapon in hand, as they are stored.
void InventoryManager::ReadAmmo()
{
    const RangeWeaponInfo* weapon = CurrentRangeWeapon();
    if (!weapon)
        return;
    cartridgeItem = storageManager->GetAmmoTypeCartridge(weapon->GetName());
    if (infinityAmmo)
        return;
    ammoCount = storageManager->GetItemCount(weapon->ammoType);
    SetCartridgeAmmo(storageManager->GetItemCount(cartridgeItem));
}

// The last grenade was thrown.
void InventoryManager::UseUpWeapon()
{
    const std::string name = currentWeapon->GetName();
    storageManager->SetItemCount(name, 0, true);
    slotsManager->UnequipItem(name);
    ReplaceWeapon(0);
}

void InventoryManager::SetInfinityAmmo(bool hasInfinityAmmo)
{
    const bool hasEnded = infinityAmmo && !hasInfinityAmmo;
    infinityAmmo = hasInfinityAmmo;
    if (!hasEnded || !CurrentRangeWeapon())
        return;
    ReadAmmo();
    RaiseAmmoEvent(nullptr);
}

bool InventoryManager::GetWeaponAmmo(int index, PlayerWeaponAmmo& ammo) const
{
    ammo = {};
    const bool isKnown = index >= 0 && index < static_cast<int>(equippedWeapons.size());
    const auto* weapon = isKnown ? dynamic_cast<const RangeWeaponInfo*>(equippedWeapons[index]) : nullptr;
    if (!weapon)
        return false;
    if (infinityAmmo)
        ammo = {InfinityAmmoCount, InfinityAmmoCount};
    else
        ammo = {.totalAmmo = storageManager->GetItemCount(weapon->ammoType), .cartridgeAmmo = weapon->cartridgeAmmo};
    return true;
}

void InventoryManager::RaiseAmmoEvent(const IWeapon* weapon)
{
    eventController.RaiseEvent<ChangeAmmoCountEvent>({{weapon}, {CartridgeAmmo(), ammoCount}});
}

void InventoryManager::OnStorageChanged(const StorageEventParametrs& parametrs)
{
    const RangeWeaponInfo* weapon = CurrentRangeWeapon();
    if (!weapon || parametrs.itemId != weapon->ammoType)
        return;
    ammoCount = parametrs.newValue;
    RaiseAmmoEvent(nullptr);
}

// Shots

bool InventoryManager::IsAvailableToShoot()
{
    if (infinityAmmo)
        return true;
    if (!calculatedWeapon || calculatedWeapon->weaponType == WeaponType::Melee)
        return false;
    if (CartridgeAmmo() == 0 && ammoCount > 0)
        StartReloading();
    return CartridgeAmmo() > 0 && reloadStopTime == NotReloading;
}

void InventoryManager::DecreaseAmmo()
{
    if (infinityAmmo || CartridgeAmmo() == 0)
        return;
    SetCartridgeAmmo(CartridgeAmmo() - 1);
    RaiseAmmoEvent(currentWeapon);
}

// Reloading

void InventoryManager::StartReloading()
{
    if (!CurrentRangeWeapon() || WeaponIsReloading() || ammoCount == 0 || CartridgeAmmo() == CartridgeClipSize() ||
        !currentActorProcessor->CurrentActorCanShoot())
        return;
    reloadStopTime = Time::Now() + ShootUtils::GetRechargeTime(dynamic_cast<const IRangeWeapon&>(*calculatedWeapon));
    eventController.RaiseEvent<StartReloadEvent>({});
}

void InventoryManager::FinishReloading()
{
    if (!CurrentRangeWeapon() || !WeaponIsReloading() || Time::Now() < reloadStopTime)
        return;
    if (!infinityAmmo)
    {
        // What is left in the clip goes back first. The clip is written last, when both counts are right.
        const int all = ammoCount + CartridgeAmmo();
        const int loaded = std::min(CartridgeClipSize(), all);
        SetCarriedAmmo(all - loaded);
        SetCartridgeAmmo(loaded);
    }
    RaiseAmmoEvent(nullptr);
    eventController.RaiseEvent<EndReloadEvent>({});
    reloadStopTime = NotReloading;
}
