#pragma once

#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"

struct PlayersVehicle;

// At the wheel of a car, a motorbike or a bicycle.
class ICarPlayerActor : public virtual IPlayerActor, public IAvailableToDefaultActor
{
public:
    using IPlayerActor::Play;

    // The player sits in it.
    virtual void Play(const PlayersVehicle& newVehicle) = 0;
};
