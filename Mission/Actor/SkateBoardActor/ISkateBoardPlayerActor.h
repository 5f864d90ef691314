#pragma once

#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"

class ISkateBoardPlayerActor : public virtual IPlayerActor, public virtual IAvailableToDefaultActor
{
};
