/*
 * Defines two enumerations with explicit numbers: the kind of a shop entry, which each entry class
 * returns, and the category, which is a field of the entry and is compared when the catalogue is
 * filtered.
 */
#pragma once

#include "Engine/Data/NamedEnum.h"

/* The two lists are numbered apart: Accessory is 20 here but 22 in ShopCategory, so a number must
   not be carried over. */
NAMED_ENUM(ShopItemType, Weapon = 0, Clothes = 10, Accessory = 20, Vehicle = 21, Ability = 22, Item = 23, Other = 30)

NAMED_ENUM(ShopCategory, None = -1, Body = 0, Head = 10, Legs = 20, Shoes = 21, Accessory = 22, Items = 23,
           DefaultCloth = 24, Ammo = 25, Melee = 30, Pistols = 40, SubMachineGun = 50, MachineGun = 60, Rifle = 70,
           ShotGun = 80, Launcher = 90, Grenade = 95, Buff = 100, Stats = 110, UnsaleableVehicle = 120,
           SaleableVehicle = 130, SkillCommon = 150, SkillPower = 160, SkillDefence = 170, SkillStamina = 180,
           SkillCarControl = 190, SkillMeleeWeapon = 200, SkillPistols = 210, SkillRifles = 220,
           SkillSubMachineGuns = 230, SkillMachineGuns = 240, SkillLaunchers = 250, SkillUniqeGuns = 260,
           SkillShotguns = 270, Abilities = 280, VehicleColors = 600, VehicleWeapon = 1500, EyeLaser = 1600,
           Parachute = 2000, SkateBoard = 2500, Customization = 3000, Discount = 4000, Recommend = 4100)
