#pragma once

#include "Mission/Actor/IPlayerActor.h"

class IParachutePlayerActor : public virtual IPlayerActor
{
};
