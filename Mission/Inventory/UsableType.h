#pragma once

#include <string_view>

// The items that the player uses up in a mission.
namespace UsableType
{
inline constexpr std::string_view RepairKit = "Item/RepairKit";
inline constexpr std::string_view Armor = "Item/Armor";
inline constexpr std::string_view SmallMedkit = "Item/SmallMedkit";
}
