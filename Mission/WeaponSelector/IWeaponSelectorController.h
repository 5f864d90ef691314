#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/Weapon/WeaponSlot.h"

#include <span>

struct WeaponItem;

// Shows on the wheel of weapons what the player carries.
class IWeaponSelectorController : public virtual IBean
{
public:
    // Returns how many weapons there are.
    virtual int FillItems(std::span<WeaponItem> items) = 0;

    // Of the weapon in hand.
    virtual WeaponSlot GetSelectedSlot() const = 0;

    // Whether the weapon in this slot needs ammunition.
    virtual bool GetWeaponAmmo(WeaponSlot slot) const = 0;

    virtual void SelectItem(WeaponSlot slot) = 0;
};
