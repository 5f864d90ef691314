#pragma once

#include "Mission/Actor/IPlayerActor.h"

// On foot.
class IDefaultPlayerActor : public virtual IPlayerActor
{
};

// An actor that can hand over to the one on foot.
class IAvailableToDefaultActor
{
public:
    virtual ~IAvailableToDefaultActor() = default;
    virtual void SetupDefaultActor() = 0;
};
