#pragma once

#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Vehicle/IBoardingPlayerActor.h"

// At the controls of a tank.
class ITankPlayerActor : public virtual IBoardingPlayerActor, public IAvailableToDefaultActor
{
};
