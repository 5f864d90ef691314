#pragma once

#include "Mission/Vehicle/IBoardingPlayerActor.h"

// Walks to a car and gets in.
class IGoToCarPlayerActor : public virtual IBoardingPlayerActor
{
};
