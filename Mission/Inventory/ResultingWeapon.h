#pragma once

#include "Common/Weapon/IWeapon.h"
#include "Common/WeaponModifications/IWeaponModsManager.h"

class WeaponInfo;

// A weapon in the player's hand: the catalogue's values, which then are improved.
class ResultingWeapon : public virtual IWeapon, public IModable
{
public:
    const std::string& GetName() const override { return name; }

protected:
    explicit ResultingWeapon(const WeaponInfo& info);

private:
    std::string name;
};
