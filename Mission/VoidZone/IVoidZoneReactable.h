#pragma once

#include "Mission/UniversalDialing/HitReceiver/HitParams.h"
#include "Mission/UniversalDialing/IDialableManager.h"

class IVoidZoneReactable : public virtual IDialableManager
{
public:
    virtual void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                               const Vector3& closestPoint) = 0;
};
