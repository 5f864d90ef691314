#include "Common/Weapon/Projectile.h"

#include "Engine/Physics/Rigidbody.h"

static const ComponentClass<Projectile> componentClass{"Projectile"};

void Projectile::Describe(Fields& fields)
{
    fields("autoDestroyDelay", autoDestroyDelay)("controlledRigidbody", controlledRigidbody)("type", type);
    fields("voidZoneType", voidZoneType)("voidZoneRadius", voidZoneRadius);
    fields("notExplodeIfCollideProjectile", notExplodeIfCollideProjectile);
}
