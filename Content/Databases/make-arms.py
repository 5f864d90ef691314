#!/usr/bin/env python3
"""Writes Weapons.json: what the player fights with, what it costs, and the guns of vehicles.

Each weapon that one can buy has a reason to be chosen, which its description in Localization tells.
"""
import json
import os
import re

HERE = os.path.dirname(os.path.abspath(__file__))

weapons = []


def weapon(kind, key, **fields):
    weapons.append({"class": kind, "weaponName": "Weapon/" + key, **fields})


def sold(kind, key, model, price, level, **fields):
    """With a model of its own, which gives the icon and what lies on the shelf."""
    weapon(kind, key, titleKey="Weapon/" + key, descriptionKey=f"Weapon/{key}/Description", currencyPrice=price, lvlRequier=level,
           icon=f"/Weapons/Icons/{model}.png", shopModel="/Weapons/Shelf/" + model, gameplayModelPrefab="/Weapons/" + model, **fields)


def skills(name):
    """The player's stats that a weapon gains by."""
    return {"damageStat": f"Stat/{name}/Damage", "fireRateStat": f"Stat/{name}/FireRate", "reloadSpeedStat": f"Stat/{name}/ReloadSpeed",
            "cartridgeClipSizeStat": f"Stat/{name}/Clip", "maxAmmoStat": f"Stat/{name}/MaxAmmo"}


def held(hold, kick=0, seconds=0):
    """By which hold, how far a shot throws it back in metres, and for how long. A stream doesn't."""
    # By the same weight it turns to what is ahead of its muzzle: up at the shoulder, but aside at the hip.
    weight, shift = (0.03, round(kick * 10, 3)) if hold == "Hip" else (0.3, kick)
    return {"ikParent": "Chest", "rotationLimiter": {"yLimit": 70}, "ikPointsPrefab": "/Weapons/Holds/" + hold, "ikRecoilShift": shift,
            "scatterIKWeightCurve": [[0, 0], [0.03, weight], [seconds, 0]] if kick else []}


def blast(kind):
    """What the shop adds to the damage of whatever explodes."""
    with open(os.path.join(HERE, "../Mission/Weapons.json"), encoding="utf-8") as file:
        return int(re.search(rf'"type": "{kind}".*?"maxDamage": (\d+)', file.read())[1])


# Hands and what lies in them

MELEE = {"shopCategory": "Melee", "shopPreviewAnim": "Melee", "progressionCurve": "WeaponProgressionCurves/Melee", "modsComposition": "ModsCompositions/None"}


def melee(key, model, price, level, damage, balance, kind, moves, **more):
    """balance: what a blow takes of the 100 points that keep somebody on his feet."""
    sold("MeleeWeaponInfo", "Melee/" + key, model, price, level, **MELEE, weaponSlot="Melee", damage=damage, equilibriumDamage=balance, damageType=kind,
         damageStat="Stat/SteelDamage", meleeFightMoveInfos=["/Fight/" + move for move in moves],
         animatorOverrideControllerForPlayer="/Weapons/ClubClips", **more)


weapon("FistWeaponInfo", "Melee/Fist", titleKey="Weapon/Melee/Fist", descriptionKey="Weapon/Melee/Fist/Description", icon="/Interface/Icons/Punch.png",
       **MELEE, gameplayModelPrefab="/Fight/BareHand", weaponSlot="Fist", damage=12, equilibriumDamage=25, damageType="Blunt",
       damageStat="Stat/MeleeDamage", meleeFightMoveInfos=["/Fight/Jab", "/Fight/Cross", "/Fight/Hook", "/Fight/Uppercut", "/Fight/Kick"])
melee("SelfieStick", "SelfieStick", 150, 1, 9, 12, "Blunt", ["Thrust", "Swing"], weaponAbility="SelfieStick")
melee("Bagette", "Baguette", 200, 1, 2, 70, "Blunt", ["Swing", "Overhead"])
melee("Cane", "Cane", 300, 1, 17, 18, "Blunt", ["Thrust", "Swing"])
melee("HockeyClub", "HockeyClub", 400, 1, 25, 16, "Blunt", ["Swing", "Thrust"])
melee("K25", "FoldingKnife", 700, 2, 20, 4, "Slice", ["Stab"])
melee("Machete", "Machete", 900, 2, 30, 18, "Slice", ["Swing", "Thrust"])
melee("Bayonet", "Bayonet", 1400, 4, 27, 10, "Slice", ["Stab", "Thrust"])
melee("WorkHummer", "Hammer", 1500, 4, 42, 100, "Blunt", ["Overhead", "Swing"])
melee("Pixkaxe", "Pickaxe", 2600, 6, 85, 40, "Slice", ["Overhead"])
melee("Megacatana", "Katana", 6000, 8, 70, 30, "Slice", ["Swing", "Thrust"], specialRequirements=["SpecialRequirements/ArenaWaves_Grade1"])

# Guns

CRITICAL = {"critChance": 8, "critRate": 1.5}  # as modifications begin with
BULLET = {"weaponType": "Range", "throwUpDelay": 0.05, "damageType": "Bullet", "rangeModifier": 0.6, "tracerType": "Shot tracer/Bullet/Light", "muzzleFireType": "Muzzle fire/Bullet/Heavy",
          "subShootVFXType": "Muzzle fire/Bullet/BulletShell", "rechargeSound": "Weapon/Reload", **CRITICAL}
LASER = {"damageType": "Energy", "subShootVFXType": "None", "modsComposition": "ModsCompositions/Special", **skills("Unique")}
LONG = {"animatorOverrideControllerForPlayer": "/Weapons/RifleClips"}  # held in both hands
SHORT = {"animatorOverrideControllerForPlayer": "/Weapons/ShortClips"}  # the same, with the left hand nearer
HIP = {"animatorOverrideControllerForPlayer": "/Weapons/HipClips"}  # too heavy to be lifted to the shoulder
FAMILIES = {
    "Pistol": {**BULLET, **skills("Pistol"), "shopCategory": "Pistols", "shopPreviewAnim": "Pistols", "weaponSlot": "Pistol", "canShootFromCar": True,
               "muzzleFireType": "Muzzle fire/Bullet/Medium", "ammoType": "Ammo/9mm", "maxAmmo": 150, "modsComposition": "ModsCompositions/Pistol",
               "progressionCurve": "WeaponProgressionCurves/Pistol"},
    "SMG": {**BULLET, **skills("SMG"), **LONG, "shopCategory": "SubMachineGun", "shopPreviewAnim": "Rifle", "weaponSlot": "SubMachineGun", "canShootFromCar": True,
            "muzzleFireType": "Muzzle fire/Bullet/Medium", "ammoType": "Ammo/9mm", "maxAmmo": 240, "shootSound": "Attack/SMG", "modsComposition": "ModsCompositions/SMG",
            "progressionCurve": "WeaponProgressionCurves/SMG"},
    "Shotgun": {**BULLET, **skills("Shotgun"), **LONG, "shopCategory": "ShotGun", "shopPreviewAnim": "Rifle_2", "weaponSlot": "Shotgun", "rangeModifier": 0.45,
                "bulletsCount": 8, "ammoType": "Ammo/12cal", "maxAmmo": 48, "shootSound": "Attack/Shotgun/Normal", "rechargeSound": "Weapon/Reload/Shotgun",
                "modsComposition": "ModsCompositions/Shotgun", "progressionCurve": "WeaponProgressionCurves/Shotgun"},
    "Rifle": {**BULLET, **skills("Rifle"), **LONG, "shopCategory": "Rifle", "shopPreviewAnim": "Rifle_1", "weaponSlot": "Rifle", "chainShotRange": 8,
              "ammoType": "Ammo/5.56mm", "maxAmmo": 240, "shootSound": "Attack/Rifle/Normal/Single", "modsComposition": "ModsCompositions/Rifle",
              "progressionCurve": "WeaponProgressionCurves/Rifle"},
    "Heavy": {**BULLET, "throwUpDelay": 0.1, **skills("MachineGun"), "animatorOverrideControllerForPlayer": "/Weapons/HeavyClips", "shopCategory": "MachineGun", "shopPreviewAnim": "MiniGun", "weaponSlot": "MachineGun", "isHideDuringRunning": True,
              "rechargeSound": "Weapon/Reload/Heavy", "modsComposition": "ModsCompositions/Heavy", "progressionCurve": "WeaponProgressionCurves/Heavy"},
}


def gun(key, model, price, level, hold, *, damage, balance, rate, clip, reload, reach, steady, scatter, recovery, alarm, kind="RangeWeaponInfo", **more):
    """rate: shots a second; reload: reloads a second; reach: metres of full damage; steady: how little shots in a row scatter;
    scatter: of the first shot; recovery: seconds until the next one is as sure; alarm: metres at which it is heard."""
    sold(kind, key, model, price, level, **{
        **FAMILIES[key.split("/")[0]], "damage": damage, "equilibriumDamage": balance, "fireRate": rate, "cartridgeClipSize": clip, "reloadSpeed": reload,
        "maxRange": reach, "stability": steady, "startScatter": scatter, "scatterRecoveryTime": recovery, "alarmRange": alarm, **{"Short": SHORT, "Hip": HIP}.get(hold[0], {}), **more},
        weaponIKSettings=held(*hold))


gun("Pistol/P20", "PocketPistol", 300, 1, ("Pistol", 0.12, 0.14), damage=13, balance=8, rate=6, clip=9, reload=1.8, reach=18, steady=40, scatter=0.014,
    recovery=0.35, alarm=16, shootSound="Attack/Pistol/Normal")
gun("Pistol/G71", "Pistol", 600, 1, ("Pistol", 0.167, 0.18), damage=20, balance=12, rate=4, clip=15, reload=0.8, reach=35, steady=45, scatter=0.008,
    recovery=0.45, alarm=22, shootSound="Attack/Pistol/Normal")
gun("Pistol/ColtM4", "SilencedPistol", 1600, 3, ("Pistol", 0.12, 0.2), damage=34, balance=12, rate=2.5, clip=10, reload=0.8, reach=40, steady=60, scatter=0.003,
    recovery=0.4, alarm=2, shootSound="Attack/Pistol/Silenced", muzzleFireType="None")
gun("Pistol/TaurBull", "Revolver", 2400, 4, ("Pistol", 0.333, 0.3), damage=52, balance=35, rate=1.7, clip=6, reload=0.5, reach=45, steady=22, scatter=0.006,
    recovery=0.7, alarm=30, shootSound="Attack/Pistol/Heavy", muzzleFireType="Muzzle fire/Bullet/Heavy", critChance=15, critRate=2,
    modsComposition="ModsCompositions/Magnum")
gun("Pistol/AssaultRevolver", "StormRevolver", 4200, 7, ("Pistol", 0.25, 0.12), damage=46, balance=30, rate=7, clip=6, reload=0.45, reach=25, steady=26, scatter=0.012,
    recovery=0.6, alarm=32, shootSound="Attack/Pistol/Heavy", muzzleFireType="Muzzle fire/Bullet/Heavy", modsComposition="ModsCompositions/Magnum")
gun("Pistol/Blaster", "Blaster", 5200, 9, ("Pistol", 0.1, 0.18), **{**LASER, "modsComposition": "ModsCompositions/Pistol"}, damage=34, balance=12, rate=5, clip=20, reload=0.7,
    reach=60, steady=60, scatter=0.004, recovery=0.4, alarm=12, shootSound="Attack/Pistol/Laser", ammoType="Ammo/LowChargeBattery", maxAmmo=200,
    tracerType="Shot tracer/Laser/Light", muzzleFireType="Muzzle fire/Laser/Light")
gun("Pistol/AerostatGun", "BalloonGun", 6000, 8, ("Pistol", 0.167, 0.3), kind="ProjectileWeaponInfo", weaponType="Projectile", projectilePrefab="/Weapons/FlyingBalloon",
    **{**LASER, "damageType": "Simple", "modsComposition": "ModsCompositions/None"}, damage=0, balance=0, rate=1, clip=3, reload=0.6, reach=60, steady=100, scatter=0.002,
    recovery=0.5, alarm=6, shootSound="Attack/Aerostat/ShootRope", ammoType="Ammo/Aerostats", maxAmmo=15, tracerType="None", muzzleFireType="None", canShootFromCar=False)

gun("SMG/Chick", "TinySubmachineGun", 1100, 2, ("Short", 0.06, 0.06), damage=9, balance=5, rate=20, clip=25, reload=1.1, reach=12, steady=20, scatter=0.03,
    recovery=0.3, alarm=22)
gun("SMG/AS2", "SubmachineGun", 1900, 3, ("Short", 0.083, 0.09), damage=15, balance=9, rate=11, clip=30, reload=0.6, reach=28, steady=32, scatter=0.014,
    recovery=0.35, alarm=24)
gun("SMG/EGRM", "DrumGun", 3200, 5, ("Rifle", 0.083, 0.09), damage=17, balance=12, rate=10, clip=90, reload=0.28, reach=24, steady=26, scatter=0.018,
    recovery=0.4, alarm=28)
gun("SMG/Edon", "SilencedSubmachineGun", 4400, 6, ("Rifle", 0.05, 0.09), damage=19, balance=8, rate=9, clip=30, reload=0.7, reach=50, steady=70, scatter=0.004,
    recovery=0.3, alarm=3, shootSound="Attack/Pistol/Silenced", muzzleFireType="None")
gun("SMG/TRP", "BouncingGun", 6200, 8, ("Short", 0.083, 0.09), damage=18, balance=9, rate=9, clip=36, reload=0.6, reach=40, steady=40, scatter=0.01,
    recovery=0.35, alarm=24, ricochetCount=3, modsComposition="ModsCompositions/Special")

gun("Shotgun/T4", "Shotgun", 2200, 3, ("Rifle", 0.467, 0.35), damage=96, balance=14, rate=1.2, clip=6, reload=0.4, reach=14, steady=18, scatter=0.05,
    recovery=0.6, alarm=30, modsComposition="ModsCompositions/PumpGun")
gun("Shotgun/Be4", "DoubleBarrel", 3400, 5, ("Rifle", 0.5, 0.2), damage=190, balance=20, rate=4, clip=2, reload=0.65, reach=9, steady=18, scatter=0.08,
    recovery=0.6, alarm=34, bulletsCount=12, modsComposition="ModsCompositions/DoubleBarrel")
gun("Shotgun/Strikemace", "AutomaticShotgun", 8200, 9, ("Rifle", 0.3, 0.18), damage=80, balance=12, rate=3, clip=14, reload=0.3, reach=15, steady=16, scatter=0.055,
    recovery=0.6, alarm=34)

gun("Rifle/AssaultGun", "Carbine", 2900, 4, ("Short", 0.1, 0.1), damage=20, balance=10, rate=9, clip=24, reload=0.75, reach=40, steady=34, scatter=0.011,
    recovery=0.35, alarm=30, canShootFromCar=True)
gun("Rifle/MA", "Rifle", 3800, 5, ("Rifle", 0.133, 0.12), damage=26, balance=12, rate=8, clip=30, reload=0.5, reach=60, steady=38, scatter=0.007,
    recovery=0.4, alarm=32)
gun("Rifle/MGun", "MarksmanRifle", 5600, 7, ("Rifle", 0.3, 0.25), damage=64, balance=100, rate=2.5, clip=12, reload=0.6, reach=85, steady=40, scatter=0.002,
    recovery=0.5, alarm=36, shootSound="Attack/Rifle/Sniper")
gun("Rifle/AAW1", "SniperRifle", 7500, 8, ("Rifle", 0.467, 0.4), damage=120, balance=70, rate=0.9, clip=5, reload=0.4, reach=100, steady=20, scatter=0.001,
    recovery=0.9, alarm=40, shootSound="Attack/Rifle/Sniper", critChance=25, critRate=2, modsComposition="ModsCompositions/Sniper")
gun("Rifle/TF9", "BurstingRifle", 11000, 10, ("Rifle", 0.3, 0.2), damage=25, balance=30, rate=3, clip=12, reload=0.45, reach=60, steady=40, scatter=0.006,
    recovery=0.4, alarm=40, shootSound="Attack/Rifle/Normal/Single", explosiveBulletType="ExplosiveBullet", explosiveBulletChance=100,
    modsComposition="ModsCompositions/Special")
gun("Rifle/LaserRifle", "LaserRifle", 13000, 11, ("Rifle", 0.05, 0.1), **LASER, damage=42, balance=10, rate=4, clip=24, reload=0.6, reach=100, steady=300, scatter=0,
    recovery=0.3, alarm=14, shootSound="Attack/Rifle/Laser/Single", ammoType="Ammo/HighChargeBattery", chainShotCount=2,
    tracerType="Shot tracer/Laser/Medium", muzzleFireType="Muzzle fire/Laser/Medium")

gun("Heavy/MachineGun", "MachineGun", 8800, 8, ("Hip", 0.1, 0.08), damage=25, balance=14, rate=9, clip=100, reload=0.3, reach=60, steady=30, scatter=0.014,
    recovery=0.4, alarm=36, shootSound="Attack/Helicopter/MachineGun", ammoType="Ammo/5.56mm", maxAmmo=400)
gun("Heavy/ImpulseRifle", "ImpulseRifle", 9800, 9, ("Rifle", 0.4, 0.35), **LASER, damage=60, balance=100, rate=1.4, clip=8, reload=0.5, reach=60, steady=100, scatter=0.002,
    recovery=0.4, alarm=24, shootSound="Attack/Impulse", ammoType="Ammo/HighChargeBattery", maxAmmo=80, explosiveBulletType="HeavyImpactBullet", explosiveBulletChance=100,
    tracerType="None", muzzleFireType="Muzzle fire/Impulse")
gun("Heavy/Minigun", "Minigun", 14000, 12, ("Hip", 0.067, 0.05), damage=18, balance=12, rate=18, clip=150, reload=0.3, reach=50, steady=26, scatter=0.02,
    recovery=0.4, alarm=36, shootSound="Attack/Minigun", throwUpDelay=0.5, ammoType="Ammo/5.56mm", maxAmmo=600)


def thrower(name, price, level, kind, status, damage, sound, muzzle, *, model=None, hold=("Rifle",), **more):
    """A stream that gives whom it hits a status."""
    gun("Heavy/" + name, model or name, price, level, hold, **{
        **LASER, "kind": "ThrowerWeaponInfo", "weaponType": "Thrower", "modsComposition": "ModsCompositions/Heavy", "damageType": kind, "statusEffectType": status, "critChance": 0,
        "damage": damage, "balance": 0, "rate": 10, "clip": 120, "reload": 0.4, "reach": 11, "steady": 60, "scatter": 0.1, "recovery": 0.3, "alarm": 14,
        "shootSound": "Attack/Thrower/" + sound, "bulletsCount": 3, "ammoType": "Ammo/Energy", "maxAmmo": 360, "tracerType": "None",
        "muzzleFireType": "Muzzle fire/" + muzzle, **more})


thrower("FlameThrower", 9000, 7, "Fire", "Flame", 7, "Flame", "Throw/Flame")
thrower("Freezer", 11000, 9, "Ice", "Freeze", 3, "Freeze", "Throw/Freeze")
thrower("DanceGun", 12000, 10, "Dance", "Dance", 0, "Dance", "Throw/Dance", modsComposition="ModsCompositions/Harmless")
thrower("HeavyLaser", 18000, 13, "Energy", "Flame", 22, "Laser", "Laser/Heavy", model="HeavyLaser", hold=("Hip",), bulletsCount=1, reach=70, steady=300,
        scatter=0, tracerType="Shot tracer/Laser/Heavy", ammoType="Ammo/HighChargeBattery", throwUpDelay=0.6)

# What flies, and what lifts

LAUNCHER = {"shopCategory": "Launcher", "shopPreviewAnim": "RPG", "weaponSlot": "Launcher", "isHideDuringRunning": True}
ROCKET = {**LAUNCHER, **skills("Heavy"), "critChance": 0, "kind": "ProjectileWeaponInfo", "weaponType": "Projectile", "tracerType": "None", "subShootVFXType": "Muzzle fire/Launcher/Smoke"}
gun("Heavy/G4", "GrenadeLauncher", 6400, 6, ("Rifle", 0.35, 0.3), **{**ROCKET, "subShootVFXType": "None"}, damage=30, balance=0, rate=1.5, clip=6, reload=0.25, reach=60, steady=60,
    scatter=0.004, recovery=0.6, alarm=30, shootSound="Attack/Launcher/Grenade", ammoType="Ammo/LauncherGrenade", maxAmmo=24,
    projectilePrefab="/Weapons/LaunchedGrenade", blastDamage=blast("Grenade"), modsComposition="ModsCompositions/GrenadeLauncher")
gun("Heavy/RPG", "Launcher", 8000, 7, ("Shoulder", 0.4, 0.4), **ROCKET, damage=750, balance=0, rate=0.8, clip=1, reload=0.4, reach=100, steady=60, scatter=0.004,
    recovery=0.6, alarm=45, shootSound="Attack/Launcher/Rocket", ammoType="Ammo/Rocket", maxAmmo=10, recoilForce=10, projectilePrefab="/Weapons/FlyingRocket",
    blastDamage=blast("Grenade"))
gun("Heavy/Gravigun", "Gravigun", 15000, 11, ("Rifle", 0.333, 0.3), **{**LASER, **LAUNCHER, "damageType": "Simple", "modsComposition": "ModsCompositions/None"},
    kind="KineticWeaponInfo", weaponType="Kinetic", damage=0, balance=0, rate=2, clip=1500, reload=0.4, reach=100, steady=60, scatter=0, recovery=0.3, alarm=5,
    shootSound="Attack/Gravigun/Shoot", holdSound="Attack/Gravigun/Hold", ammoType="Ammo/GravityCharge", maxAmmo=4500, tracerType="None", muzzleFireType="None")


def grenade(name, model, kind, price, level, projectile, explosion):
    sold("GrenadeWeaponInfo", "Grenade/" + name, model, price, level, shopCategory="Grenade", shopPreviewAnim="Grenade", weaponSlot="Launcher", weaponType="Grenade",
         grenadeType=kind, damageType="Blunt", damage=5, fireRate=0.9, cartridgeClipSize=1, reloadSpeed=1.4, maxRange=100, rangeModifier=0.6, stability=200,
         startScatter=0.002, scatterRecoveryTime=0.5, ammoType="Ammo/" + model, maxAmmo=8, alarmRange=4, shootSound="Attack/Molotov/Throw", tracerType="None",
         muzzleFireType="None", subShootVFXType="None", rechargeSound="None", projectilePrefab="/Weapons/" + projectile, blastDamage=blast(explosion), damageStat="Stat/Heavy/Damage",
         progressionCurve="WeaponProgressionCurves/Heavy", modsComposition="ModsCompositions/None", weaponIKSettings=held("Throw", -1.0, 0.35))


grenade("Usual", "Grenade", "Usual", 90, 3, "ThrownGrenade", "Grenade")
grenade("Molotov", "Molotov", "Molotov", 70, 2, "ThrownMolotov", "IgnitionExplosion")

# Of abilities and vehicles

NOT_SOLD = {"progressionCurve": "WeaponProgressionCurves/Default", "modsComposition": "ModsCompositions/None"}
weapon("RangeWeaponInfo", "AbilityWeapon/EyeLaser", titleKey="EyeLaser", shopCategory="EyeLaser", icon="/Interface/Icons/EyeLaser.png", **NOT_SOLD, weaponType="Range",
       damageType="EyeLaser", damage=5, equilibriumDamage=4, damageStat="Stat/Ability/EyeLaserDamage", ammoType="Ammo/None", fireRate=12, maxRange=60, stability=100,
       tracerType="Shot tracer/Laser/EyeLaser", muzzleFireType="Muzzle fire/Laser/EyeLaser", shootSound="Attack/Rifle/Laser/Automatic", statusEffectType="Flame",
       canShootUnderwater=True)


def mounted(name, icon, damage, rate, clip, reach, steady, scatter, sound, projectile=None, **more):
    flies = {"weaponType": "Projectile", "tracerType": "None", "projectilePrefab": f"/Weapons/{projectile}"}
    shot = flies if projectile else {"weaponType": "Range", "tracerType": "Shot tracer/Bullet/Light"}
    if icon:
        more["vehicleShootButtonIcon"] = f"/Interface/Icons/{icon}.png"
    weapon("ProjectileWeaponInfo" if projectile else "RangeWeaponInfo", "Vehicle/" + name, titleKey="Weapon/Vehicle/" + name,
           descriptionKey=f"Weapon/Vehicle/{name}/Description", shopCategory="VehicleWeapon", **NOT_SOLD, canShootFromCar=True, damage=damage, equilibriumDamage=30,
           damageType="Bullet", fireRate=rate, cartridgeClipSize=clip, reloadSpeed=0.5, maxRange=reach, rangeModifier=0.7, stability=steady, startScatter=scatter,
           scatterRecoveryTime=0.5, alarmRange=45, shootSound="Attack/" + sound, muzzleFireType="Muzzle fire/Bullet/Heavy", subShootVFXType="None", ammoType="Ammo/5.56mm",
           damageStat="Stat/VehicleWeapon/Damage", fireRateStat="Stat/VehicleWeapon/FireRate", reloadSpeedStat="Stat/VehicleWeapon/ReloadSpeed",
           cartridgeClipSizeStat="Stat/VehicleWeapon/ClipSize", **shot, **more)


mounted("AbramsGun", "Fire", 150, 0.5, 1, 100, 200, 0.001, "Tank", "FlyingShell", recoilForce=60)
mounted("AbramsMiniGun", "Aim", 20, 10, 200, 70, 40, 0.01, "Helicopter/MachineGun")
mounted("PoliceTankMainGun", "Fire", 20, 0.5, 1, 100, 200, 0.001, "Tank", "FlyingPoliceShell", recoilForce=50)
mounted("HelicopterMachineGun", "Aim", 22, 12, 200, 90, 45, 0.01, "Helicopter/MachineGun")
mounted("NPCHelicopterMachineGun", None, 1.5, 6, 200, 80, 30, 0.025, "Helicopter/MachineGun")
mounted("HelicopterLauncher", "Fire", 60, 1, 2, 100, 200, 0.002, "Helicopter/Launcher", "FlyingRocket")
mounted("VehicleGrenadeLauncher", "Fire", 15, 0.5, 4, 60, 100, 0.005, "Launcher/Grenade", "FlyingPoliceShell")

with open(os.path.join(HERE, "Weapons.json"), "w", encoding="utf-8") as file:
    entries = ",\n".join("        " + json.dumps(entry) for entry in weapons)
    file.write("// What the player fights with. Made by make-arms.py\n{\n    \"class\": \"WeaponDatabase\",\n    \"entities\": [\n%s\n    ]\n}\n" % entries)
