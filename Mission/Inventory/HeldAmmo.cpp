#include "Mission/Inventory/HeldAmmo.h"

#include "Common/Weapon/RangeWeaponInfo.h"
#include "Global/Storage/IStorageManager.h"

#include <algorithm>

HeldAmmo::HeldAmmo() = default;

void HeldAmmo::Take(const WeaponInfo& entry, const IWeapon& calculated)
{
    info = dynamic_cast<const RangeWeaponInfo*>(&entry);
    weapon = &calculated;
    Read();
}

void HeldAmmo::Read()
{
    if (!info)
        return;
    cartridgeItem = storageManager->GetAmmoTypeCartridge(info->GetName());
    if (isInfinite)
        return;
    carried = storageManager->GetItemCount(info->ammoType);
    SetLoaded(storageManager->GetItemCount(cartridgeItem));
}

int HeldAmmo::Loaded() const
{
    if (isInfinite && !isInVehicle)
        return InfinityCount;
    const auto* rangeWeapon = dynamic_cast<const IRangeWeapon*>(weapon);
    return rangeWeapon ? rangeWeapon->cartridgeAmmo : 0;
}

int HeldAmmo::ClipSize() const
{
    if (isInfinite)
        return InfinityCount;
    const auto* rangeWeapon = dynamic_cast<const IRangeWeapon*>(weapon);
    return rangeWeapon ? rangeWeapon->cartridgeClipSize : 0;
}

bool HeldAmmo::IsUsedUp() const
{
    return info && info->isConsumableWeapon && !HasRounds();
}

void HeldAmmo::SetLoaded(int count)
{
    if (isInfinite || !info)
        return;
    info->cartridgeAmmo = count;
    dynamic_cast<const IRangeWeapon&>(*weapon).cartridgeAmmo = count;
    storageManager->SetItemCount(cartridgeItem, count);
}

void HeldAmmo::SetCarried(int count)
{
    carried = count;
    storageManager->SetItemCount(info->ammoType, count);
}

// What is left in the clip goes back first. Who hears of the rounds carried finds the clip filled: the last ones aren't
// gone yet.
void HeldAmmo::Reload()
{
    if (isInfinite)
        return;
    const int all = carried + Loaded();
    const int loaded = std::min(ClipSize(), all);
    SetLoaded(loaded);
    SetCarried(all - loaded);
}

bool HeldAmmo::WasChanged(std::string_view item, int count)
{
    if (!info || item != info->ammoType)
        return false;
    carried = count;
    return true;
}
