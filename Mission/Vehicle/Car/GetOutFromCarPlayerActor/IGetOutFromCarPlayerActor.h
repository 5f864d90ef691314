#pragma once

#include "Mission/Actor/IPlayerActor.h"

class HumanoidInVehicleIKController;
struct PlayersVehicle;

// On the way out of a vehicle with doors.
class IGetOutFromCarPlayerActor : public virtual IPlayerActor
{
public:
    using IPlayerActor::Play;

    // Goes on with what holds the player's hands and feet.
    virtual void Play(const PlayersVehicle& newVehicle, HumanoidInVehicleIKController& controller) = 0;
};
