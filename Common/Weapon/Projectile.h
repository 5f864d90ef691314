#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Engine/Objects/Component.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

#include <string>

class IProjectileCollisionReceiver;
class Rigidbody;

// Something that flies out of a weapon. Its owner takes it from the pool, puts it in place, launches it, calls
// ProceedOnFixedUpdate in each physics step, and takes it back when it has reported what it hit.
class Projectile : public Component
{
public:
    void SetPosition(const Vector3& position);
    void SetRotation(const Quaternion& rotation);

    // autoDestroyTime: seconds; 0 or less for the projectile's own.
    virtual void Launch(IProjectileCollisionReceiver& newReceiver, int newOwnerID, float impactDamage,
                        DamageType newDamageType, const Vector3& ownerSpeed, float autoDestroyTime = -1.0f);

    // Reports where it is once its time is over.
    virtual void ProceedOnFixedUpdate();

    void ForceOnCollisionEnter(int id, const Vector3& hitPosition, const Vector3& hitDirection);

    int OwnerID() const { return flight.ownerID; }
    float ImpactDamage() const { return flight.damage; }
    DamageType GetDamageType() const { return flight.damageType; }
    ExplosionType GetExplosionType() const { return type; }
    const std::string& VoidZoneType() const { return voidZoneType; }
    float VoidZoneRadius() const { return voidZoneRadius; }

    void CollisionEntered(const Collision& collision) override;
    void Describe(Fields& fields) override;

protected:
    // Pushes it off. Who moves the same way gives it their own speed, too.
    void Push(Vector3 velocity, const Vector3& ownerSpeed);

    Rigidbody& Body() const { return *controlledRigidbody; }

private:
    // Set by designers
    float autoDestroyDelay = 15.0f; // seconds
    Ref<Rigidbody> controlledRigidbody;
    ExplosionType type = ExplosionType::Grenade;
    std::string voidZoneType; // left where it hits, if any
    float voidZoneRadius = 0.0f;
    bool notExplodeIfCollideProjectile = false;

    struct Flight
    {
        IProjectileCollisionReceiver* receiver = nullptr;
        double startTime = 0.0;
        int ownerID = -1;
        float damage = 0.0f;
        DamageType damageType = DamageType::Simple;
        float customAutoDestroyDelay = -1.0f; // seconds
    } flight;
};

// Flies straight on.
class Rocket final : public Projectile
{
public:
    void Launch(IProjectileCollisionReceiver& newReceiver, int newOwnerID, float impactDamage, DamageType newDamageType,
                const Vector3& ownerSpeed, float autoDestroyTime) override;
    float GetSpeed() const { return speed; }

    void Describe(Fields& fields) override;

private:
    float speed = 30.0f; // metres a second
};

// Is thrown in an arc.
class Grenade final : public Projectile
{
public:
    void Launch(IProjectileCollisionReceiver& newReceiver, int newOwnerID, float impactDamage, DamageType newDamageType,
                const Vector3& ownerSpeed, float autoDestroyTime) override;

    void Describe(Fields& fields) override;

private:
    // Newton seconds
    float upForce = 3.0f;
    float forwardForce = 10.0f;
};
