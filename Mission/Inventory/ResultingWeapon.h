#pragma once

#include "Common/Weapon/IWeapon.h"

#include <string>

class WeaponInfo;

// A weapon in the player's hand: the catalogue's values, which then are improved.
class ResultingWeapon : public virtual IWeapon
{
public:
    const std::string& GetName() const { return name; }

protected:
    explicit ResultingWeapon(const WeaponInfo& info);

private:
    std::string name;
};
