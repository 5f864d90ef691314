#include "Mission/PlayerShoot/WeaponStuff.h"

#include "Common/Weapon/IWeapon.h"
#include "Engine/Time/Time.h"

#include <algorithm>

void WeaponStuff::FillFields(const IRangeWeapon& weapon, const std::vector<SceneObject*>& newMuzzles)
{
    rangeWeaponConfig = &weapon;
    muzzles.assign(newMuzzles.begin(), newMuzzles.end());
    lastShootTime = -1.0;
    nextShotTime = 0.0;
    tracerParameter.Set(weapon.tracerType);
    muzzleFireVFXParameter.Set(weapon.muzzleFireType);
    recoilForce = weapon.recoilForce;
}

void WeaponStuff::CoolDown(float delay)
{
    // What a shot came late, the next one comes sooner: steps would round the rate down else.
    const bool isContinuous = Time::PhysicsNow() - nextShotTime < 2.0f * Time::Step();
    nextShotTime = (isContinuous ? nextShotTime : Time::PhysicsNow()) + delay;
}

float WeaponStuff::TimeSinceLastShot() const
{
    return std::max(static_cast<float>(Time::Now() - lastShootTime), 0.0f);
}
