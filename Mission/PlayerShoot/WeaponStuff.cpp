#include "Mission/PlayerShoot/WeaponStuff.h"

#include "Common/Weapon/IWeapon.h"
#include "Engine/Time/Time.h"

#include <algorithm>

void WeaponStuff::FillFields(const IRangeWeapon& weapon, const std::vector<SceneObject*>& newMuzzles)
{
    rangeWeaponConfig = &weapon;
    muzzles.assign(newMuzzles.begin(), newMuzzles.end());
    lastShootTime = -1.0;
    tapEnd = 0.0;
    coolDown = {};
    tracerParameter.Set(weapon.tracerType);
    muzzleFireVFXParameter.Set(weapon.muzzleFireType);
    recoilForce = weapon.recoilForce;
}

float WeaponStuff::TimeSinceLastShot() const
{
    return std::max(static_cast<float>(Time::Now() - lastShootTime), 0.0f);
}
