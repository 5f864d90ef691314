#pragma once

#include "Mission/Actor/IPlayerActor.h"

class ISwimmingPlayerActor : public virtual IPlayerActor
{
};
