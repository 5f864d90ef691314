#include "Mission/PlayerShoot/WeaponStuff.h"

#include "Common/Weapon/IWeapon.h"

void WeaponStuff::FillFields(const IRangeWeapon& weapon, const std::vector<SceneObject*>& newMuzzles)
{
    rangeWeaponConfig = &weapon;
    muzzles.assign(newMuzzles.begin(), newMuzzles.end());
    lastShootTime = -1.0;
    tracerParameter.Set(weapon.tracerType);
    muzzleFireVFXParameter.Set(weapon.muzzleFireType);
    recoilForce = weapon.recoilForce;
}
