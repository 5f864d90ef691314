#pragma once

#include "Mission/Actor/IPlayerActor.h"
#include "Mission/Explosion/IExplosionManager.h"

class IImpactLandingPlayerActor : public virtual IPlayerActor
{
public:
    virtual void SetExplosionType(ExplosionType exType) = 0;
};
