#pragma once

#include "Engine/Maths/Vector.h"

class Projectile;

struct ProjectileCollisionEnterResult
{
    Projectile* projectile = nullptr;
    int shootedHittableID = -1; // of the entity that was hit, -1 for none
    Vector3 hitPosition;
    Vector3 shootDirection;
};

// Who shot a projectile, and deals with what it hits.
class IProjectileCollisionReceiver
{
public:
    virtual ~IProjectileCollisionReceiver() = default;
    virtual void OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result) = 0;
};
