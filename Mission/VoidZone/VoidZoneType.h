#pragma once

#include <string_view>

namespace VoidZoneType
{
inline constexpr std::string_view Acid = "Acid";
inline constexpr std::string_view Fire = "Fire";
inline constexpr std::string_view Lava = "Lava";
}
