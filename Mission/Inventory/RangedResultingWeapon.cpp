#include "Mission/Inventory/RangedResultingWeapon.h"

#include "Common/Weapon/Projectile.h"
#include "Common/Weapon/RangeWeaponInfo.h"

RangedResultingWeapon::RangedResultingWeapon(const RangeWeaponInfo& info) : ResultingWeapon(info)
{
    IRangeWeapon::operator=(info);
}

ProjectileResultingWeapon::ProjectileResultingWeapon(const ProjectileWeaponInfo& info) : RangedResultingWeapon(info) {}

GrenadeResultingWeapon::GrenadeResultingWeapon(const GrenadeWeaponInfo& info) : ProjectileResultingWeapon(info)
{
    grenadeType = info.grenadeType;
}

KineticResultingWeapon::KineticResultingWeapon(const KineticWeaponInfo& info) : RangedResultingWeapon(info)
{
    holdSound = info.holdSound;
    cartridgeAmmo = 0;
}
