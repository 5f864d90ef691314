#pragma once

#include "Mission/UniversalDialing/HitReceiver/HitParams.h"
#include "Mission/UniversalDialing/IDialableManager.h"

class IVoidZoneReactable : public virtual IDialableManager
{
public:
    virtual void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                               const Vector3& closestPoint) = 0;
};

// What the zone does to whoever takes it like a hit.
inline HitParams VoidZoneHit(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                             const Vector3& closestPoint)
{
    return {.ownerId = targetID,
            .otherId = zoneOwnerID,
            .damage = damage,
            .damageType = damageType,
            .hitPos = closestPoint,
            .hitDir = Vector3::Up};
}
