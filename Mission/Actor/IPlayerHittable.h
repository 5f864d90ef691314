#pragma once

#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

enum class ForceMode;

// Reacts to what happens to the player. Health and armour are no concern of it.
class IPlayerHittable
{
public:
    virtual ~IPlayerHittable() = default;

    virtual void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) = 0;

    // Comes before the damage of the explosion.
    virtual void PlayerExplode(const Vector3& explosionDirection, DamageType damageType, float force,
                               ForceMode applyForceMode) = 0;

    virtual void PlayerDie() = 0;

    // Comes before the body is moved to the respawn point.
    virtual void PlayerResurrect() = 0;
};
