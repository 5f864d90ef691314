/*
 * Names the kinds of weapons and grenades and the abilities that a weapon may give.
 */
#pragma once

#include "Engine/Data/NamedEnum.h"

#include <string_view>

// The numbers are written out with gaps, so a kind can be added between two others without
// changing theirs.
NAMED_ENUM(WeaponType, Melee = 0, Range = 10, Projectile = 20, Thrower = 30, Kinetic = 40, Grenade = 50)

NAMED_ENUM(GrenadeType, Usual = 0, Freeze = 1, Dance = 2, Molotov = 3)

// What carrying a weapon allows besides fighting.
namespace WeaponAbilityType
{
inline constexpr std::string_view None = "None";
inline constexpr std::string_view SelfieStick = "SelfieStick";
}
