#pragma once

#include "Common/Weapon/WeaponInfo.h"

// A weapon that shoots. The stats named here improve the field of the same name.
class RangeWeaponInfo : public WeaponInfo, public virtual IRangeWeapon
{
public:
    RangeWeaponInfo();
    void Describe(Fields& fields) override;

    int maxAmmo = 0; // that the shop sells
    std::string maxAmmoStat;
    std::string fireRateStat;
    std::string cartridgeClipSizeStat;
    std::string reloadSpeedStat;
};

// One that shoots something that flies.
class ProjectileWeaponInfo : public RangeWeaponInfo
{
public:
    void Describe(Fields& fields) override;

    float blastDamage = 0.0f; // in the middle of the explosion, for the shop to tell
};

class GrenadeWeaponInfo final : public ProjectileWeaponInfo, public virtual IGrenadeWeapon
{
public:
    GrenadeWeaponInfo() { isConsumableWeapon = true; }
    void Describe(Fields& fields) override;
};

// One that throws a steady stream, such as fire.
class ThrowerWeaponInfo final : public RangeWeaponInfo
{
};

// One that lifts things and throws them.
class KineticWeaponInfo final : public RangeWeaponInfo, public virtual IKineticWeapon
{
public:
    void Describe(Fields& fields) override;
};
