#pragma once

#include "Mission/Actor/IPlayerActor.h"

class ISkateBoardPlayerActor : public virtual IPlayerActor
{
};
