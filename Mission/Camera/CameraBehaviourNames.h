#pragma once

#include <string_view>

namespace CameraBehaviourNames
{
inline constexpr std::string_view HardFollowName = "HardFollowBehaviour";
inline constexpr std::string_view BasicCameraName = "BasicCameraBehaviour";
inline constexpr std::string_view OrbitCameraName = "OrbitCameraBehaviour";
inline constexpr std::string_view ControllableOrbitCameraName = "ControllableOrbitCameraBehaviour";
inline constexpr std::string_view ThirdPersonCameraName = "ThirdPersonCameraBehaviour";
inline constexpr std::string_view HardControllThirdPersonCameraBehaviourName = "HardControllThirdPersonCameraBehaviour";
inline constexpr std::string_view ThirdPersonCarCameraName = "ThirdPersonCarCameraBehaviour";
inline constexpr std::string_view DialogCameraName = "DialogCameraBehaviour";
inline constexpr std::string_view SwimmingCameraName = "SwimmingCameraBehaviour";
inline constexpr std::string_view WallClimbingCameraName = "WallClimbingCameraBehaviour";
inline constexpr std::string_view CarInWaterCameraName = "CarInWaterCameraName";
inline constexpr std::string_view ThirdPersonVehicleWithGunCameraName = "ThirdPersonTankCameraBehaviour";
inline constexpr std::string_view FreeFallCameraName = "FreeFallCameraBehaviour";
inline constexpr std::string_view ParachuteCameraName = "ParachuteCameraBehaviour";
inline constexpr std::string_view ScateboardCameraName = "ScateboardCameraBehaviour";
inline constexpr std::string_view RopeFlyCameraName = "RopeFlyCameraBehaviour";
inline constexpr std::string_view SelfieStickCameraName = "SelfieStickCameraBehaviour";
}
