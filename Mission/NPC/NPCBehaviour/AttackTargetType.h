#pragma once

#include "Engine/Data/NamedEnum.h"

// Whom to attack.
NAMED_ENUM(AttackTargetType, None = 0, Player = 1, ClosestEnemy = 2)
