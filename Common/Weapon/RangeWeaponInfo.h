#pragma once

#include "Common/Weapon/WeaponInfo.h"

// A weapon that shoots. The stats named here improve the field of the same name.
class RangeWeaponInfo : public WeaponInfo, public virtual IRangeWeapon
{
public:
    void Describe(Fields& fields) override;

    int maxAmmo = 0; // that the shop sells
    std::string maxAmmoStat;
    std::string fireRateStat;
    std::string cartridgeClipSizeStat;
    std::string reloadSpeedStat;
};
