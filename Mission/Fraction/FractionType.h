#pragma once

#include "Engine/Data/NamedEnum.h"

NAMED_ENUM(FractionType, Player = 0, Civilian = 1, Police = 10, Gangster = 20, Army = 30, Undead = 40)
