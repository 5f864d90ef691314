#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

#include <span>

class Collider;

NAMED_ENUM(ExplosionType, Grenade = 0, Car = 1, Aerostat = 2, NPCLauncherRocket = 3, RedBarrel = 4, ImpactLanding = 5,
           ExplosiveBullet = 6, HeavyImpactBullet = 7, VacuumBullet = 8, ZombieExplosion = 9, GroundSmashHeavy = 10,
           IgnitionExplosion = 11, AcidPuddle = 12)

// Blasts, which hurt and push whatever is near.
class IExplosionManager : public virtual IBean
{
public:
    // initiatorID: who caused it, -1 for nobody. Ignored colliders are neither hurt nor pushed.
    virtual void InitExplosion(int initiatorID, ExplosionType explosionType, const Vector3& point,
                               std::span<Collider* const> ignoredColliders = {}) = 0;
};
