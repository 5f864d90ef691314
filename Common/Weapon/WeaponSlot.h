#pragma once

#include "Engine/Data/NamedEnum.h"

// The player carries one weapon in each.
NAMED_ENUM(WeaponSlot, Fist = 0, Melee = 100, Pistol = 200, Shotgun = 300, SubMachineGun = 400, MachineGun = 500,
           Rifle = 600, Launcher = 700)
