/*
 * Stands between the wheel's view and the inventory: it fills the view's items and passes the
 * player's choice back. Slots are looked up in the list stored by the last FillItems, so the view
 * has to fill its items first.
 */
#pragma once

#include "Bindero/Core/Inject.h"
#include "Mission/WeaponSelector/IWeaponSelectorController.h"

#include <vector>

class IInventoryManager;
class WeaponInfo;

class WeaponSelectorController final : public Component, public IWeaponSelectorController, public IPostResolved
{
public:
    void PostResolved() override {}
    int FillItems(std::span<WeaponItem> items) override;
    WeaponSlot GetSelectedSlot() const override;
    bool GetWeaponAmmo(WeaponSlot slot) const override;
    void SelectItem(WeaponSlot slot) override;

private:
    // -1 when the player carries none.
    int IndexOfFirst(WeaponSlot slot) const;
    void FillItem(WeaponItem& item, WeaponSlot selectedSlot) const;

    Inject<IInventoryManager> inventoryManager;

    std::vector<const WeaponInfo*> equippedWeapons; // when the wheel was last filled
};
