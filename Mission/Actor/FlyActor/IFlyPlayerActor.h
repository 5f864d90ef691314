#pragma once

#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"

class IFlyPlayerActor : public virtual IPlayerActor, public virtual IAvailableToDefaultActor
{
};

// An actor from which a flight can start.
class IAvailableToFlyActor
{
public:
    virtual ~IAvailableToFlyActor() = default;
    virtual bool IsCanStartFly() const = 0;
    virtual void StartFly() = 0;
};
