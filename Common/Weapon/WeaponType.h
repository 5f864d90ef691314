#pragma once

#include "Engine/Data/NamedEnum.h"

NAMED_ENUM(WeaponType, Melee = 0, Range = 10, Projectile = 20, Thrower = 30, Kinetic = 40, Grenade = 50)
