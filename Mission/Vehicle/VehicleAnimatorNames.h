#pragma once

#include <string_view>

// What the animators of people in and about vehicles know.
namespace VehicleAnimatorNames
{
// The player's
inline constexpr std::string_view PlayerDieAnimationStateName = "Die";
inline constexpr std::string_view PlayerSitAnimationStateName = "Sit";
inline constexpr std::string_view PlayerSitMirrorAnimationStateName = "SitMirror";
inline constexpr std::string_view PlayerItemUseAnimationStateName = "ItemUse";
inline constexpr std::string_view PlayerForwardAnimationStateName = "Forward";
inline constexpr std::string_view PlayerSideAnimationStateName = "Side";
inline constexpr std::string_view PlayerMirrorAnimationStateName = "Mirror";
inline constexpr std::string_view PlayerEjectAnimationStateName = "Eject";
inline constexpr std::string_view PlayerHitAnimStateName = "Hit";
inline constexpr std::string_view PlayerFightAnimStateName = "Fight";
inline constexpr std::string_view PlayerWeaponLayerName = "Weapon Layer";
inline constexpr std::string_view ReloadAnimationStateName = "Recharge";
inline constexpr std::string_view HasWeaponAnimationStateName = "HasWeapon";
inline constexpr std::string_view SideAimName = "SideAimInput";
inline constexpr std::string_view ForwardAimName = "ForwardAimInput";
inline constexpr std::string_view BackOffAimName = "BackOff";

// Of the others
inline constexpr std::string_view NpcMirrorAnimationStateName = "mirror";
inline constexpr std::string_view NpcDeadInCarAnimationStateName = "deadInCarInstant";
inline constexpr std::string_view NpcExitAnimationStateName = "exit";
inline constexpr std::string_view PlayerJumpOutAnimationStateName = "JumpOut"; // thrown out
inline constexpr std::string_view NpcSitAnimationStateName = "isDriver";       // 1 on the driver's seat, else 0
}
