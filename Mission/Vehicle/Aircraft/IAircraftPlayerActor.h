#pragma once

#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Vehicle/IBoardingPlayerActor.h"

// At the controls of an aircraft.
class IAircraftPlayerActor : public virtual IBoardingPlayerActor, public IAvailableToDefaultActor
{
};
