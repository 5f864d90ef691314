#pragma once

#include "Common/Weapon/IWeapon.h"
#include "Common/WeaponModifications/IWeaponModsManager.h"

class WeaponInfo;

// A weapon in the player's hand: the catalogue's values, which then are improved.
class ResultingWeapon : public virtual IWeapon, public IModable
{
public:
    explicit ResultingWeapon(const WeaponInfo& info);

    const std::string& GetName() const override { return name; }

private:
    std::string name;
};
