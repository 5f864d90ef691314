/*
 * Gives code compile-time names for the text keys that stats go by in data. The text is what
 * counts: stats, skills and clothing upgrades store these strings, so changing one here cuts the
 * link to existing data, while renaming a constant does not. The views point at literals, which
 * live as long as the program, so they can be kept without a copy. Being inline, each constant is
 * one object however many sources include the header.
 */
#pragma once

#include <string_view>

// The keys of the player's stats.
namespace StatTypes
{
// A key with text of its own, so a test for an empty name does not catch it.
inline constexpr std::string_view None = "Stat/None";

inline constexpr std::string_view MaxHP = "Stat/MaxHP";
inline constexpr std::string_view HPRegen = "Stat/HPRegen";
inline constexpr std::string_view ArmorPower = "Stat/ArmorPower";
inline constexpr std::string_view MaxStamina = "Stat/MaxStamina";
inline constexpr std::string_view StaminaRegen = "Stat/StaminaRegen";
// The key is spelled with one "m", unlike the constant. Data must match the string letter for
// letter.
inline constexpr std::string_view SwimmingSpeed = "Stat/Swiming";
inline constexpr std::string_view SwimmingStaminaCost = "Stat/SwimingStaminaCost";
inline constexpr std::string_view MaxMedKits = "Stat/MaxMedKits";
// Ends in "Items" where the constant says Kits, so the key can't be worked out from the constant's
// name.
inline constexpr std::string_view MaxArmorKits = "Stat/MaxArmorItems";

// One key for each kind of harm, under a common "Stat/Defence/" prefix.
inline constexpr std::string_view MeleeDefence = "Stat/Defence/Melee";
inline constexpr std::string_view BulletsDefence = "Stat/Defence/Bullets";
inline constexpr std::string_view ExplosionDefence = "Stat/Defence/Explosions";
inline constexpr std::string_view FireDefence = "Stat/Defence/Fire";
inline constexpr std::string_view ImpactDefence = "Stat/Defence/Impact";
inline constexpr std::string_view FallDefence = "Stat/Defence/Fall";

inline constexpr std::string_view GravityReduce = "Stat/Effect/GravityReduce";
inline constexpr std::string_view RunSpeed = "Stat/Effect/RunSpeed";
inline constexpr std::string_view JumpForce = "Stat/Effect/JumpForce";
inline constexpr std::string_view Fly = "Stat/Effect/Fly";

// These two have no group in their keys, unlike the damage of the weapon groups below.
inline constexpr std::string_view MeleeDamage = "Stat/MeleeDamage";
inline constexpr std::string_view SteelDamage = "Stat/SteelDamage";

// From here to Unique, seven weapon groups have the same five endings: Damage, ReloadSpeed, Clip,
// MaxAmmo and FireRate. Group and ending together make the key, as "Stat/SMG/" and "Clip" do. A
// new group needs all five to keep the pattern.
inline constexpr std::string_view PistolDamage = "Stat/Pistol/Damage";
inline constexpr std::string_view PistolReloadSpeed = "Stat/Pistol/ReloadSpeed";
inline constexpr std::string_view PistolClip = "Stat/Pistol/Clip";
inline constexpr std::string_view PistolMaxAmmo = "Stat/Pistol/MaxAmmo";
inline constexpr std::string_view PistolFireRate = "Stat/Pistol/FireRate";

inline constexpr std::string_view SMGDamage = "Stat/SMG/Damage";
inline constexpr std::string_view SMGReloadSpeed = "Stat/SMG/ReloadSpeed";
inline constexpr std::string_view SMGClip = "Stat/SMG/Clip";
inline constexpr std::string_view SMGMaxAmmo = "Stat/SMG/MaxAmmo";
inline constexpr std::string_view SMGFireRate = "Stat/SMG/FireRate";

inline constexpr std::string_view MachineGunDamage = "Stat/MachineGun/Damage";
inline constexpr std::string_view MachineGunReloadSpeed = "Stat/MachineGun/ReloadSpeed";
inline constexpr std::string_view MachineGunClip = "Stat/MachineGun/Clip";
inline constexpr std::string_view MachineGunMaxAmmo = "Stat/MachineGun/MaxAmmo";
inline constexpr std::string_view MachineGunFireRate = "Stat/MachineGun/FireRate";

inline constexpr std::string_view ShotgunDamage = "Stat/Shotgun/Damage";
inline constexpr std::string_view ShotgunReloadSpeed = "Stat/Shotgun/ReloadSpeed";
inline constexpr std::string_view ShotgunClip = "Stat/Shotgun/Clip";
inline constexpr std::string_view ShotgunMaxAmmo = "Stat/Shotgun/MaxAmmo";
inline constexpr std::string_view ShotgunFireRate = "Stat/Shotgun/FireRate";

inline constexpr std::string_view RifleDamage = "Stat/Rifle/Damage";
inline constexpr std::string_view RifleReloadSpeed = "Stat/Rifle/ReloadSpeed";
inline constexpr std::string_view RifleClip = "Stat/Rifle/Clip";
inline constexpr std::string_view RifleMaxAmmo = "Stat/Rifle/MaxAmmo";
inline constexpr std::string_view RifleFireRate = "Stat/Rifle/FireRate";

inline constexpr std::string_view HeavyDamage = "Stat/Heavy/Damage";
inline constexpr std::string_view HeavyReloadSpeed = "Stat/Heavy/ReloadSpeed";
inline constexpr std::string_view HeavyClip = "Stat/Heavy/Clip";
inline constexpr std::string_view HeavyMaxAmmo = "Stat/Heavy/MaxAmmo";
inline constexpr std::string_view HeavyFireRate = "Stat/Heavy/FireRate";

inline constexpr std::string_view UniqueDamage = "Stat/Unique/Damage";
inline constexpr std::string_view UniqueReloadSpeed = "Stat/Unique/ReloadSpeed";
inline constexpr std::string_view UniqueClip = "Stat/Unique/Clip";
inline constexpr std::string_view UniqueMaxAmmo = "Stat/Unique/MaxAmmo";
inline constexpr std::string_view UniqueFireRate = "Stat/Unique/FireRate";

// The group is "CarControl" in the keys but only Car in the constants.
inline constexpr std::string_view CarSpeed = "Stat/CarControl/Speed";
inline constexpr std::string_view CarAcceleration = "Stat/CarControl/Acceleration";
inline constexpr std::string_view CarHealth = "Stat/CarControl/Health";

inline constexpr std::string_view AbilityGlide = "Stat/Ability/Glide";
inline constexpr std::string_view AbilitySkateBoarding = "Stat/Ability/SkateBoarding";
// Shares the "Stat/Ability/" prefix with the two above, though its constant doesn't begin with
// Ability.
inline constexpr std::string_view EyeLaserDamage = "Stat/Ability/EyeLaserDamage";
inline constexpr std::string_view EyeLaserStamina = "Stat/Ability/EyeLaserStamina";

inline constexpr std::string_view VehicleWeaponDamage = "Stat/VehicleWeapon/Damage";
inline constexpr std::string_view VehicleWeaponFireRate = "Stat/VehicleWeapon/FireRate";
// Ends in "ClipSize", not in "Clip" as for the weapon groups above, so a key put together from
// their endings would miss it.
inline constexpr std::string_view VehicleWeaponClipSize = "Stat/VehicleWeapon/ClipSize";
inline constexpr std::string_view VehicleWeaponMaxAmmo = "Stat/VehicleWeapon/MaxAmmo";
inline constexpr std::string_view VehicleWeaponReloadSpeed = "Stat/VehicleWeapon/ReloadSpeed";
}
