#pragma once

#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Vehicle/IBoardingPlayerActor.h"

struct PlayersVehicle;

// At the controls of a tank.
class ITankPlayerActor : public virtual IBoardingPlayerActor, public IAvailableToDefaultActor
{
public:
    // One that the player has taken from the traffic or from an AI driver, through its door.
    virtual void TakeOver(const PlayersVehicle& tank) = 0;
};
