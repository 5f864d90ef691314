/*
 * Lets a dialled manager take melee hits, whose target is named inside the parameters.
 */
#pragma once

#include "Mission/UniversalDialing/HitReceiver/HitParams.h"
#include "Mission/UniversalDialing/IDialableManager.h"

class IMeleeHitReceiverManager : public virtual IDialableManager
{
public:
    virtual void HitMelee(const HitParams& hitParams) = 0;
};
