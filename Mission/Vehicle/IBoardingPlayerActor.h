#pragma once

#include "Mission/Actor/IPlayerActor.h"

// Gets the player into a vehicle that somebody else holds.
class IBoardingPlayerActor : public virtual IPlayerActor
{
public:
    using IPlayerActor::Play;

    // Goes on on foot when nobody holds it.
    virtual void Play(int vehicleId) = 0;
};
