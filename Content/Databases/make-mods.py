#!/usr/bin/env python3
"""Writes what can be installed in weapons, how practice with them makes levels, and what the player reads of it."""
import json
import os

HERE = os.path.dirname(os.path.abspath(__file__))

# Key: stat, icon, values by level. Critical chance and rate replace those of the weapon, so the first level has its own
# values, and weapons that differ have modifications of their own. So do those with few rounds: each level adds one.
MODS = {
    "CommonWeapon/Damage": ("Damage", "Fire", [0, 5, 10, 15, 20, 25]),
    "CommonWeapon/CritChance": ("CriticalChance", "Skull", [8, 13, 18, 23, 28, 33]),
    "CommonWeapon/CritChance/Magnum": ("CriticalChance", "Skull", [15, 20, 25, 30, 35, 40]),
    "CommonWeapon/CritChance/Sniper": ("CriticalChance", "Skull", [25, 30, 35, 40, 45, 50]),
    "CommonWeapon/CritRate": ("CriticalRate", "Star", [1.5, 1.75, 2, 2.5]),
    "CommonWeapon/CritRate/Sniper": ("CriticalRate", "Star", [2, 2.25, 2.5, 3]),
    "RangeWeapon/FireRate": ("FireRate", "Lightning", [0, 5, 10, 15, 20, 25]),
    "RangeWeapon/Stability": ("Stability", "Aim", [0, 10, 20, 30, 40, 50]),
    "RangeWeapon/ClipSize": ("ClipSize", "Ammo", [0, 10, 20, 30, 40, 50]),
    "RangeWeapon/ClipSize/SixRounds": ("ClipSize", "Ammo", [0, 17, 34, 50, 67, 84]),
    "RangeWeapon/ClipSize/TwoRounds": ("ClipSize", "Ammo", [0, 50, 100, 150]),
    "RangeWeapon/ReloadSpeed": ("ReloadSpeed", "Reload", [0, 10, 20, 30, 40, 50]),
    "RangeWeapon/Richochet": ("RicochetCount", "Repeat", [0, 1, 2, 3]),
    "RangeWeapon/ChainShot": ("ChainShotCount", "Rope", [0, 1, 2, 3]),
}

COMPOSITIONS = {
    "None": [],
    "Pistol": [["CommonWeapon/Damage", "CommonWeapon/CritChance"], ["RangeWeapon/ClipSize", "RangeWeapon/ReloadSpeed"],
               ["RangeWeapon/Richochet"]],
    "Magnum": [["CommonWeapon/Damage", "CommonWeapon/CritChance/Magnum"],
               ["RangeWeapon/ClipSize/SixRounds", "RangeWeapon/ReloadSpeed"], ["RangeWeapon/Richochet"]],
    "SMG": [["RangeWeapon/FireRate", "RangeWeapon/Stability"], ["RangeWeapon/ClipSize", "RangeWeapon/ReloadSpeed"],
            ["RangeWeapon/Richochet"]],
    "Shotgun": [["CommonWeapon/Damage", "RangeWeapon/Stability"], ["RangeWeapon/ClipSize", "RangeWeapon/ReloadSpeed"],
                ["RangeWeapon/ExplosiveBullets"]],
    # Stability counts only for shots that follow one another at once.
    "PumpGun": [["CommonWeapon/Damage", "RangeWeapon/FireRate"],
                ["RangeWeapon/ClipSize/SixRounds", "RangeWeapon/ReloadSpeed"], ["RangeWeapon/ExplosiveBullets"]],
    "DoubleBarrel": [["CommonWeapon/Damage", "RangeWeapon/Stability"],
                     ["RangeWeapon/ClipSize/TwoRounds", "RangeWeapon/ReloadSpeed"], ["RangeWeapon/ExplosiveBullets"]],
    "Rifle": [["CommonWeapon/Damage", "CommonWeapon/CritChance", "CommonWeapon/CritRate"],
              ["RangeWeapon/Stability", "RangeWeapon/ReloadSpeed"], ["RangeWeapon/ChainShot"]],
    "Sniper": [["CommonWeapon/Damage", "CommonWeapon/CritChance/Sniper", "CommonWeapon/CritRate/Sniper"],
               ["RangeWeapon/FireRate", "RangeWeapon/ReloadSpeed"], ["RangeWeapon/ChainShot"]],
    "Heavy": [["CommonWeapon/Damage", "RangeWeapon/ReloadSpeed"]],
    "GrenadeLauncher": [["RangeWeapon/ClipSize/SixRounds", "RangeWeapon/ReloadSpeed"]], # nearly all its damage is the blast's
    # Those whose bullets do something of their own, which further modifications would replace.
    "Special": [["CommonWeapon/Damage", "RangeWeapon/FireRate"], ["RangeWeapon/ClipSize", "RangeWeapon/ReloadSpeed"]],
    "Harmless": [["RangeWeapon/ClipSize", "RangeWeapon/ReloadSpeed"]],
}

# Experience that the first level takes. Each further one takes a tenth of it more.
CURVES = {"Default": (100, 16), "Pistol": (100, 16), "SMG": (100, 16), "Shotgun": (120, 16), "Rifle": (120, 16), "Heavy": (150, 16),
          "Melee": (100, 16)}


def write(name, database, entities):
    lines = ",\n".join("        " + json.dumps(entity) for entity in entities)
    with open(os.path.join(HERE, name + ".json"), "w", encoding="utf-8") as file:
        file.write("// Made by make-mods.py\n{\n    \"class\": \"%s\",\n    \"entities\": [\n%s\n    ]\n}\n" % (database, lines))


def mod(name, kind, icon, values):
    key = "Mod/" + "/".join(name.split("/")[:2])
    return {"class": kind, "identificator": "Mod/" + name, "modIcons": ["/Interface/Icons/%s.png" % icon],
            "modNameKey": key, "descriptionFormatKey": key + "/Description", "maxLevelDescriptionFormatKey": key + "/Full", **values}


def curve(first, levels):
    keys, total = [], 0
    for level in range(levels):
        step = first * (10 + level) // 10
        keys.append([level, total, step, step])
        total += step
    return keys


# Each bullet of a shot may let all of them explode.
write("Mods", "ModsDatabase",
      [mod(name, "RangeWeaponSimpleStatMod", icon, {"stat": stat, "bonusValues": values})
       for name, (stat, icon, values) in MODS.items()] +
      [mod("RangeWeapon/ExplosiveBullets", "RangeWeaponExplosiveBulletsMod", "Bomb",
           {"explosiveBulletType": "ExplosiveBullet", "explosiveBulletChance": [0, 2, 4, 6]})])
write("ModsCompositions", "ModsCompositionsDatabase",
      [{"class": "ModsComposition", "identificator": "ModsCompositions/" + name,
        "lines": [{"rows": ["Mod/" + row for row in line]} for line in lines]}
       for name, lines in COMPOSITIONS.items()])
write("WeaponProgressionCurves", "WeaponProgressionCurveDatabase",
      [{"class": "WeaponProgressionCurveInfo", "curveName": "WeaponProgressionCurves/" + name,
        "progressionCurve": {"class": "WeaponProgressionCurve", "thresholds": curve(*values)}}
       for name, values in CURVES.items()])
