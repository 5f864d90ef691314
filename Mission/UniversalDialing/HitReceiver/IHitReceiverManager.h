#pragma once

#include "Mission/UniversalDialing/HitReceiver/HitParams.h"
#include "Mission/UniversalDialing/IDialableManager.h"

class IHitReceiverManager : public virtual IDialableManager
{
public:
    virtual void Hit(const HitParams& hitParams) = 0;

    // Whether the target lives, and a shot there reaches something that lives.
    virtual bool IsHitTargetLivelyAndNotDead(int targetID, const Vector3& hitPos, const Vector3& hitDir) const = 0;
};
