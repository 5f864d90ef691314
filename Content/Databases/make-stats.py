#!/usr/bin/env python3
"""Writes StatTypes.json and StatSkills.json: the player's stats, and five levels of skill for most of them.

A level adds one step to a stat's argument and stays once it is bought; clothes add what they say."""
import json
import os

LEVELS = 5
REQUIRED_LEVELS = [1, 4, 8, 13, 19]  # of the player
WORN = {"MaxHP": 200}  # clothes add to these, too, which therefore count in their own unit, up to this

# Key: value without any improvement, value at the highest skill, category of its skills, icon.
STATS = {
    "MaxHP": (0, 100, "SkillCommon", "Heart"),  # points above 100
    "HPRegen": (0.5, 3, "SkillCommon", "Plus"),  # points a second
    "MaxMedKits": (0, 5, "SkillCommon", "Medkit"),
    "ArmorPower": (0, 0.4, "SkillDefence", "Shield"),  # share of damage beyond 0.3
    "MaxArmorItems": (0, 5, "SkillDefence", "Lock"),
    "MaxStamina": (0, 100, "SkillStamina", "Lightning"),  # points above 100
    "StaminaRegen": (10, 25, "SkillStamina", "Reload"),  # points a second
    "Swiming": (0, 1, "SkillStamina", "Boat"),  # share added
    "SwimingStaminaCost": (0, -0.01, "SkillStamina", "Run"),  # points added in each physics step
    "SteelDamage": (0, 1, "SkillMeleeWeapon", "Wrench"),  # this and the next: share added
    "MeleeDamage": (0, 1, "SkillPower", "Punch"),  # the panel opens here: with what every player has
    "CarControl/Speed": (0, 1, "SkillCarControl", "Car"),  # from a car's lowest limit to its highest
    "CarControl/Acceleration": (0.25, 0.5, "SkillCarControl", "Lightning"),  # share of full throttle beyond one half
    "CarControl/Health": (0, 300, "SkillCarControl", "Wrench"),  # points
    "Ability/EyeLaserDamage": (0, 1, "EyeLaser", "EyeLaser"),
    "Ability/EyeLaserStamina": (0, -0.25, "EyeLaser", "Lightning"),  # points added to each shot
}
for defence, icon in {"Melee": "Punch", "Bullets": "Ammo", "Explosions": "Fire", "Impact": "Car", "Fall": "Parachute"}.items():
    STATS["Defence/" + defence] = (0, 0.4, "SkillDefence", icon)  # share of damage avoided
for weapon, category in {"Pistol": "SkillPistols", "SMG": "SkillSubMachineGuns", "Shotgun": "SkillShotguns",
                         "Rifle": "SkillRifles", "Heavy": "SkillLaunchers", "Unique": "SkillUniqeGuns",
                         "MachineGun": "SkillMachineGuns"}.items():
    for stat, most, icon in [("Damage", 1, "Fire"), ("ReloadSpeed", 0.75, "Reload"), ("Clip", 1, "Ammo"),
                             ("MaxAmmo", 1, "Plus"), ("FireRate", 0.5, "Lightning")]:
        STATS[weapon + "/" + stat] = (0, most, category, icon)  # share added

# What the player reads about a skill: the end of the text's key, where it isn't that of the stat.
EXPLANATIONS = {"MaxMedKits": "Carry", "MaxArmorItems": "Carry", "MaxAmmo": "Carry", "Swiming": "Swimming", "SwimingStaminaCost": "Effort",
                "EyeLaserStamina": "Effort", "SteelDamage": "Damage", "MeleeDamage": "Damage", "EyeLaserDamage": "Damage",
                "CarControl/Speed": "CarSpeed", "CarControl/Acceleration": "CarAcceleration", "CarControl/Health": "CarHealth"}

# What the figure shows beside a skill.
POSES = {"SkillPower": "Melee_1", "EyeLaser": "Defence", "SkillCommon": "Stamina", "SkillDefence": "Defence", "SkillStamina": "Stamina", "SkillCarControl": "General",
         "SkillMeleeWeapon": "Melee_1", "SkillPistols": "Pistols"}

# Improved by equipment alone, which gives the value itself.
PLAIN_STATS = {
    "None": 0,
    "Effect/GravityReduce": 1,  # share
    "Effect/RunSpeed": 10,  # m/s
    "Effect/JumpForce": 10,
    "Effect/Fly": 1,
    "Ability/Glide": 10,  # parachutes open from 0.5 on; more of it sinks slower and turns faster
    "Ability/SkateBoarding": 1,  # and skateboards roll
    "VehicleWeapon/Damage": 1,
    "VehicleWeapon/FireRate": 1,
    "VehicleWeapon/ClipSize": 1,
    "VehicleWeapon/MaxAmmo": 1,
    "VehicleWeapon/ReloadSpeed": 1,
}


def icon_file(icon):
    return f"/Interface/Icons/{icon}.png"


def explanation(key):
    kind = "Defence" if key.startswith("Defence/") else key.split("/")[-1]
    return "Skill/" + (EXPLANATIONS.get(key) or EXPLANATIONS.get(kind, kind))


def stat_types():
    for weight, (key, (least, most, _, icon)) in enumerate(STATS.items()):
        yield {"class": "StatTypeInfo", "statName": "Stat/" + key, "sortWeight": weight, "titleKey": "Stat/" + key,
               "icon": icon_file(icon), "valueCurve": [[0, 0], [WORN[key]] * 2] if key in WORN else [[0, least], [LEVELS, most]]}
    for weight, (key, most) in enumerate(PLAIN_STATS.items(), len(STATS)):
        yield {"class": "StatTypeInfo", "statName": "Stat/" + key, "sortWeight": weight, "titleKey": "Stat/" + key,
               "valueCurve": [[0, 0], [most, most]] if most else [[0, 0]]}


def stat_skills():
    for key, (_, most, category, icon) in STATS.items():
        for level in range(1, LEVELS + 1):
            yield {"class": "StatSkillInfo", "statSkillName": f"Stat/{key}/lvl{level}", "statTypeName": "Stat/" + key,
                   "increaseArg": most // LEVELS if key in WORN else 1, "shopCategory": category, "titleKey": "Stat/" + key,
                   "descriptionKey": explanation(key), "icon": icon_file(icon), "iconOn": icon_file(icon), "currencyName": "Currency/SkillPoints",
                   "background": "/Interface/Sprites/Disc.png", "currencyPrice": level, "lvlRequier": REQUIRED_LEVELS[level - 1],
                   "shopPreviewAnim": POSES.get(category, "Rifle")}


def write(name, database, entities):
    with open(os.path.join(os.path.dirname(__file__), name), "w") as file:
        rows = ",\n".join("        " + json.dumps(entity) for entity in entities)
        file.write("// Made by make-stats.py\n{\n"
                   f'    "class": "{database}",\n    "entities": [\n{rows}\n    ]\n}}\n')


write("StatTypes.json", "StatTypeDatabase", stat_types())
write("StatSkills.json", "StatSkillDatabase", stat_skills())
