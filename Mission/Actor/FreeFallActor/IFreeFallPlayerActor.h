#pragma once

#include "Mission/Actor/IPlayerActor.h"

class IFreeFallPlayerActor : public virtual IPlayerActor
{
public:
    virtual void StartImpactLanding() = 0;
};
