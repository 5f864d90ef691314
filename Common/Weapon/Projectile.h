#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Mission/Explosion/IExplosionManager.h"

class Rigidbody;

// Something that flies out of a weapon.
class Projectile : public Component
{
public:
    void Describe(Fields& fields) override;

protected:
    // Set by designers
    float autoDestroyDelay = 15.0f; // seconds
    Ref<Rigidbody> controlledRigidbody;
    ExplosionType type = ExplosionType::Grenade;
    std::string voidZoneType; // left where it hits, if any
    float voidZoneRadius = 0.0f;
    bool notExplodeIfCollideProjectile = false;
};
