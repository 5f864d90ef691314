#pragma once

#include "Mission/Actor/IPlayerActor.h"

// Walks to a car and gets in.
class IGoToCarPlayerActor : public virtual IPlayerActor
{
public:
    using IPlayerActor::Play;
    virtual void Play(int vehicleId) = 0;
};
