#pragma once

#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

class Projectile;

struct ProjectileCollisionEnterResult
{
    Projectile* projectile = nullptr;
    int shootedHittableID = -1; // of the entity that was hit, -1 for none
    Vector3 hitPosition;
    Vector3 shootDirection;

    // What the projectile does to the entity.
    HitParams Hit() const;
};

// Who shot a projectile, and deals with what it hits.
class IProjectileCollisionReceiver
{
public:
    virtual ~IProjectileCollisionReceiver() = default;
    virtual void OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result) = 0;
};
