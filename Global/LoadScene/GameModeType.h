/*
 * Gives the game modes their names as text, the form in which they are looked up in the scenes
 * database and stored for the next play.
 */
#pragma once

#include <string_view>

namespace GameModeType
{
inline constexpr std::string_view None = "None";
inline constexpr std::string_view Tutorial = "Tutorial";
inline constexpr std::string_view GlobalGame = "GlobalGame";
inline constexpr std::string_view AssaultMission = "Mission/Assault";
inline constexpr std::string_view ArenaBoss1 = "Mission/Arena/Boss1";
inline constexpr std::string_view ExternalQuest0 = "Mission/External/Quest0";
}
