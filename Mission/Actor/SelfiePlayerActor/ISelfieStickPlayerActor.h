#pragma once

#include "Mission/Actor/IPlayerActor.h"

class ISelfieStickPlayerActor : public virtual IPlayerActor
{
};
