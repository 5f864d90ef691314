#pragma once

#include "Mission/Actor/IPlayerActor.h"

class IHelicopterPlayerActor : public virtual IPlayerActor
{
public:
    using IPlayerActor::Play;
    virtual void Play(int vehicleId) = 0;
};
