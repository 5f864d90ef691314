#pragma once

#include "Mission/UniversalDialing/HitReceiver/HitParams.h"
#include "Mission/UniversalDialing/IDialableManager.h"

enum class ForceMode;

class IExplodableManager : public virtual IDialableManager
{
public:
    virtual void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection,
                         float damage, DamageType damageType, float force, ForceMode applyForceMode) = 0;
};
