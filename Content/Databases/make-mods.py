#!/usr/bin/env python3
"""Writes what can be installed in weapons, how practice with them makes levels, and what the player reads of it."""
import json
import os

HERE = os.path.dirname(os.path.abspath(__file__))

# stat, icon, values by level
MODS = {
    "Damage": ("Damage", "Fire", [0, 5, 10, 15, 20, 25]),
    "FireRate": ("FireRate", "Lightning", [0, 5, 10, 15, 20, 25]),
    "Stability": ("Stability", "Aim", [0, 10, 20, 30, 40, 50]),
    "ClipSize": ("ClipSize", "Ammo", [0, 10, 20, 30, 40, 50]),
    "ReloadSpeed": ("ReloadSpeed", "Reload", [0, 10, 20, 30, 40, 50]),
    "CriticalChance": ("CriticalChance", "Skull", [0, 5, 10, 15, 20, 25]),
    "Ricochet": ("RicochetCount", "Repeat", [0, 1, 2, 3]),
    "ChainShot": ("ChainShotCount", "Star", [0, 1, 2, 3]),
}

COMPOSITIONS = {
    "None": [],
    "Pistol": [["Damage", "CriticalChance"], ["ClipSize", "ReloadSpeed"], ["Ricochet"]],
    "Shotgun": [["Damage", "Stability"], ["ClipSize", "ReloadSpeed"], ["ExplosiveBullets"]],
    "SubMachineGun": [["FireRate", "Stability"], ["ClipSize", "ReloadSpeed"], ["Ricochet"]],
    "MachineGun": [["Damage", "Stability"], ["ClipSize", "ReloadSpeed"], ["ExplosiveBullets"]],
    "Rifle": [["Damage", "CriticalChance"], ["Stability", "ReloadSpeed"], ["ChainShot"]],
    "Launcher": [["Damage"], ["ReloadSpeed"]],
}

# Experience that the first level takes. Each further one takes a tenth of it more.
CURVES = {"Melee": (100, 16), "Light": (100, 16), "Heavy": (150, 16)}


def write(name, database, entities):
    lines = ",\n".join("        " + json.dumps(entity) for entity in entities)
    with open(os.path.join(HERE, name + ".json"), "w", encoding="utf-8") as file:
        file.write("// Made by make-mods.py\n{\n    \"class\": \"%s\",\n    \"entities\": [\n%s\n    ]\n}\n" % (database, lines))


def mod(name, kind, icon, values):
    key = "MODS/" + name.upper()
    return {"class": kind, "identificator": "Mods/" + name, "modIcons": ["/Interface/Icons/%s.png" % icon],
            "modNameKey": key, "descriptionFormatKey": key + "/NEXT", "maxLevelDescriptionFormatKey": key + "/MAX", **values}


def curve(first, levels):
    keys, total = [], 0
    for level in range(levels):
        step = first * (10 + level) // 10
        keys.append([level, total, step, step])
        total += step
    return keys


write("Mods", "ModsDatabase",
      [mod(name, "RangeWeaponSimpleStatMod", icon, {"stat": stat, "bonusValues": values})
       for name, (stat, icon, values) in MODS.items()] +
      [mod("ExplosiveBullets", "RangeWeaponExplosiveBulletsMod", "Flag", {"explosiveBulletChance": [0, 10, 20, 30]})])
write("ModsCompositions", "ModsCompositionsDatabase",
      [{"class": "ModsComposition", "identificator": "ModsCompositions/" + name,
        "lines": [{"rows": ["Mods/" + row for row in line]} for line in lines]}
       for name, lines in COMPOSITIONS.items()])
write("WeaponProgressionCurves", "WeaponProgressionCurveDatabase",
      [{"class": "WeaponProgressionCurveInfo", "curveName": "WeaponProgressionCurves/" + name,
        "progressionCurve": {"class": "WeaponProgressionCurve", "thresholds": curve(*values)}}
       for name, values in CURVES.items()])
