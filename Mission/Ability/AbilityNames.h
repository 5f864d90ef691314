#pragma once

#include <string_view>

namespace AbilityNames
{
inline constexpr std::string_view KickAbility = "Kick";
inline constexpr std::string_view RopeAbility = "Rope";
inline constexpr std::string_view ImpactLanding = "ImpactLanding";
inline constexpr std::string_view DroneAbility = "Drone";
inline constexpr std::string_view FlyAbility = "Fly";
inline constexpr std::string_view WallClimbAbility = "WallClimbing";
inline constexpr std::string_view Telekinesis = "Telekinesis";
inline constexpr std::string_view EyeLaserAbility = "EyeLaser";
}
