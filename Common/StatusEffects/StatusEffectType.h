#pragma once

#include <string_view>

namespace StatusEffectType
{
inline constexpr std::string_view None = "None";
inline constexpr std::string_view Flame = "Flame";
inline constexpr std::string_view Freeze = "Freeze";
inline constexpr std::string_view Telekinetic = "Telekinetic";
inline constexpr std::string_view Dance = "Dance";
}
