#pragma once

#include "Mission/Inventory/ResultingWeapon.h"

class GrenadeWeaponInfo;
class KineticWeaponInfo;
class ProjectileWeaponInfo;
class RangeWeaponInfo;

class RangedResultingWeapon : public ResultingWeapon, public virtual IRangeWeapon
{
public:
    explicit RangedResultingWeapon(const RangeWeaponInfo& info);
};

class ProjectileResultingWeapon : public RangedResultingWeapon
{
public:
    explicit ProjectileResultingWeapon(const ProjectileWeaponInfo& info);
};

class GrenadeResultingWeapon final : public ProjectileResultingWeapon, public virtual IGrenadeWeapon
{
public:
    explicit GrenadeResultingWeapon(const GrenadeWeaponInfo& info);
};

// Its clip is empty at first.
class KineticResultingWeapon final : public RangedResultingWeapon, public virtual IKineticWeapon
{
public:
    explicit KineticResultingWeapon(const KineticWeaponInfo& info);
};
