/*
 * Turns the player's inventory into what the places on the wheel show, and a chosen slot back into
 * a weapon. FillItems stores the list of equipped weapons, and IndexOfFirst looks slots up in it.
 * The inventory is then asked by that index, so FillItems has to come before the calls that take a
 * slot.
 */
#include "Mission/WeaponSelector/WeaponSelectorController.h"

#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/WeaponSelector/WeaponItem.h"

#include <fmt/format.h>

#include <algorithm>

static const ComponentClass<WeaponSelectorController> componentClass{"WeaponSelectorController", Singleton};

int WeaponSelectorController::FillItems(std::span<WeaponItem> items)
{
    // Has to precede the loop, because FillItem searches this list.
    equippedWeapons = inventoryManager->GetEquippedWeapons();
    const WeaponSlot selectedSlot = GetSelectedSlot();
    for (WeaponItem& item : items)
        FillItem(item, selectedSlot);
    // Counts the weapons carried, not the places filled: two weapons of one slot count as two,
    // though only the first is shown.
    return static_cast<int>(equippedWeapons.size());
}

void WeaponSelectorController::FillItem(WeaponItem& item, WeaponSlot selectedSlot) const
{
    // With -1 the place stays empty: its button is off, and it has neither icon nor text.
    const int index = IndexOfFirst(item.slot);
    item.button->SetInteractable(index != -1);
    item.isSelected = item.slot == selectedSlot;
    item.ToggleSelectedState(item.isSelected);
    item.icon->SetSprite(index == -1 ? nullptr : equippedWeapons[index]->icon);
    PlayerWeaponAmmo ammo;
    // The numbers are read only if the inventory reports ammunition, giving a text such as
    // "12/90".
    const bool hasAmmo = index != -1 && inventoryManager->GetWeaponAmmo(index, ammo);
    item.ammoText->SetText(hasAmmo ? fmt::format("{}/{}", ammo.cartridgeAmmo, ammo.totalAmmo) : "");
}

int WeaponSelectorController::IndexOfFirst(WeaponSlot slot) const
{
    const auto found = std::ranges::find(equippedWeapons, slot, &WeaponInfo::weaponSlot);
    return found == equippedWeapons.end() ? -1 : static_cast<int>(found - equippedWeapons.begin());
}

WeaponSlot WeaponSelectorController::GetSelectedSlot() const
{
    const WeaponInfo* weapon = inventoryManager->GetEquippedWeapon();
    // With no weapon in hand, the fist's place is the selected one.
    return weapon ? weapon->weaponSlot : WeaponSlot::Fist;
}

bool WeaponSelectorController::GetWeaponAmmo(WeaponSlot slot) const
{
    PlayerWeaponAmmo ammo;
    return inventoryManager->GetWeaponAmmo(IndexOfFirst(slot), ammo);
}

void WeaponSelectorController::SelectItem(WeaponSlot slot)
{
    inventoryManager->ReplaceWeapon(IndexOfFirst(slot));
}
