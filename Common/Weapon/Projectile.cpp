/*
 * Moves projectiles and reports how their flight ends. Launch stops the body and notes the
 * receiver, start time, owner and damage; Rocket and Grenade then push it off, whereas the base
 * class leaves it at rest. A collision, the end of its time or a fall to WorldBottom leads to
 * ForceOnCollisionEnter, which hands the receiver a result that Hit can turn into HitParams.
 * Position and rotation must be set before Launch, because the push follows the object's forward
 * direction.
 */
#include "Common/Weapon/Projectile.h"

#include "Common/Database/ContentNames.h"
#include "Common/Weapon/IProjectileCollisionReceiver.h"
#include "Common/WorldBottom.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/RuntimeID/IWithID.h"

static const ComponentClass<Projectile> componentClass{"Projectile"};
static const ComponentClass<Rocket> rocketClass{"Rocket"};
static const ComponentClass<Grenade> grenadeClass{"Grenade"};

// Of the angle between the flight and the owner's way.
static constexpr float DotResultForAddOwnerVelocity = 0.3f;

void Projectile::Describe(Fields& fields)
{
    fields("autoDestroyDelay", autoDestroyDelay)("type", type);
    Required(fields)("controlledRigidbody", controlledRigidbody);
    fields("voidZoneType", voidZoneType, ContentNames::VoidZone)("voidZoneRadius", voidZoneRadius);
    fields("notExplodeIfCollideProjectile", notExplodeIfCollideProjectile);
}

void Projectile::SetPosition(const Vector3& position)
{
    Object().SetPosition(position);
}

void Projectile::SetRotation(const Quaternion& rotation)
{
    Object().SetRotation(rotation);
}

void Projectile::Launch(IProjectileCollisionReceiver& newReceiver, int newOwnerID, float impactDamage,
                        DamageType newDamageType, const Vector3&, float autoDestroyTime)
{
    // A push adds to the motion the body already has, so what is left of an earlier flight must go
    // first.
    Body().SetVelocity({});
    Body().SetAngularVelocity({});
    flight = {&newReceiver, Time::Now(), newOwnerID, impactDamage, newDamageType, autoDestroyTime};
}

void Projectile::Push(Vector3 velocity, const Vector3& ownerSpeed)
{
    // A cosine of 0.3 is about 72 degrees: an owner moving at 5 the way a rocket flies at 30 makes
    // it 35, while one stepping sideways or back adds nothing. An owner at rest has no direction
    // to compare, hence the first test.
    if (!ownerSpeed.IsZero() && Dot(velocity.Normalised(), ownerSpeed.Normalised()) >= DotResultForAddOwnerVelocity)
        velocity += ownerSpeed;
    Body().AddForce(velocity, ForceMode::Impulse);
}

void Projectile::ProceedOnFixedUpdate()
{
    // A launch with 2 lasts 2 seconds; with -1 the designers' delay counts, 15 by default.
    const float lifetime = flight.customAutoDestroyDelay > 0.0f ? flight.customAutoDestroyDelay : autoDestroyDelay;
    if (Time::Now() - flight.startTime < lifetime && Object().Position().y > WorldBottom)
        return;
    // Cleared before the report, since a receiver that launched this projectile again during the
    // call would otherwise lose its new delay.
    flight.customAutoDestroyDelay = -1.0f;
    // The ID -1 means that nothing with an ID was hit.
    ForceOnCollisionEnter(-1, Object().Position(), Object().Forward());
}

void Projectile::ForceOnCollisionEnter(int id, const Vector3& hitPosition, const Vector3& hitDirection)
{
    // There is no receiver until the first Launch, and contacts before that go unreported.
    if (flight.receiver)
        flight.receiver->OnProjectileCollisionEnter({this, id, hitPosition, hitDirection});
}

void Projectile::CollisionEntered(const Collision& collision)
{
    // The flight goes on after such a contact. The other projectile is looked for on the
    // collider's own object, not on its root.
    if (notExplodeIfCollideProjectile && collision.collider->Object().Get<Projectile>())
        return;
    const auto* entity = collision.collider->OnRoot<IWithID>();
    // The first contact stands for the whole collision, so there must be at least one.
    const ContactPoint& contact = collision.contacts.front();
    ForceOnCollisionEnter(entity ? entity->ID() : -1, contact.point, -contact.normal);
}

void Rocket::Describe(Fields& fields)
{
    Projectile::Describe(fields);
    fields("speed", speed);
}

void Rocket::Launch(IProjectileCollisionReceiver& newReceiver, int newOwnerID, float impactDamage,
                    DamageType newDamageType, const Vector3& ownerSpeed, float autoDestroyTime)
{
    Projectile::Launch(newReceiver, newOwnerID, impactDamage, newDamageType, ownerSpeed, autoDestroyTime);
    Body().SetUsesGravity(false);
    Push(Object().Forward() * speed, ownerSpeed);
}

void Grenade::Describe(Fields& fields)
{
    Projectile::Describe(fields);
    fields("upForce", upForce)("forwardForce", forwardForce);
}

void Grenade::Launch(IProjectileCollisionReceiver& newReceiver, int newOwnerID, float impactDamage,
                     DamageType newDamageType, const Vector3& ownerSpeed, float autoDestroyTime)
{
    Projectile::Launch(newReceiver, newOwnerID, impactDamage, newDamageType, ownerSpeed, autoDestroyTime);
    // Up is the world's, not the object's: thrown level with the default forces, 10 forward and 3
    // up, it leaves at about 17 degrees.
    Push(Object().Forward() * forwardForce + Vector3::Up * upForce, ownerSpeed);
}

// Here ownerId is the one who was hit and otherId the one who shot.
HitParams ProjectileCollisionEnterResult::Hit() const
{
    return {.ownerId = shootedHittableID,
            .otherId = projectile->OwnerID(),
            .damage = projectile->ImpactDamage(),
            .damageType = projectile->GetDamageType(),
            .hitPos = hitPosition,
            .hitDir = shootDirection};
}
