#pragma once

#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Vehicle/IBoardingPlayerActor.h"

// At the controls of a helicopter.
class IHelicopterPlayerActor : public virtual IBoardingPlayerActor, public IAvailableToDefaultActor
{
};
