#!/usr/bin/env python3
"""Writes the models of the weapons with their meshes and icons, and how the player's arms hold them."""
import json
import sys
from pathlib import Path

from models import MODELS, balloon, rocket

HERE = Path(__file__).resolve().parent.parent
wanted = sys.argv[1:]


def write(path, content):
    path = HERE / path
    path.parent.mkdir(exist_ok=True)
    path.write_text("// Made by Making/make-weapons.py\n" + json.dumps(content, indent=1) + "\n")


def mesh(name, weapon):
    path = HERE / "Meshes" / (name + ".json")
    path.parent.mkdir(exist_ok=True)
    weapon.write(path)
    return {"class": "MeshRenderer", "mesh": "/Weapons/Meshes/" + name}


for name, make in MODELS.items():
    if wanted and name not in wanted:
        continue
    weapon, muzzle, shells, left_hand = make()
    points = {"Muzzle": muzzle, "Shells": shells, "LeftHand": left_hand}
    helper = {"class": "WeaponModelHelper"}
    for field, point in (("weaponMuzzle", "Muzzle"), ("sleevesThrowPoint", "Shells"), ("ikLeftHandTarget", "LeftHand")):
        if points[point]:
            helper[field] = "./" + point
    write(name + ".json", {"name": name, "components": [mesh(name, weapon), helper],
                           "children": [{"name": point, "position": list(at)} for point, at in points.items() if at]})

    # On a shelf: as large as other goods, seen from the side.
    length = max(max(p[0] for p in outline) - min(p[0] for p in outline) for outline, _ in weapon.outlines)
    height = max(max(p[1] for p in outline) - min(p[1] for p in outline) for outline, _ in weapon.outlines)
    size = round(1.3 / max(length, height, 0.2), 2)
    write("Shelf/" + name + ".json", {"name": name, "children": [
        {"name": "Model", "position": [0, 0.8, 0], "rotation": [0, 90, 0 if length > height else -60], "scale": [size] * 3,
         "components": [{"class": "MeshRenderer", "mesh": "/Weapons/Meshes/" + name}]}]})
    (HERE / "Icons").mkdir(exist_ok=True)
    weapon.icon(HERE / "Icons" / (name + ".png"))

# Found in the city, or dropped: turns slowly, as all that can be taken.

LONG = {"Pistol": 0.24, "Revolver": 0.33, "Shotgun": 0.97, "Rifle": 1.0, "Launcher": 1.0, "Baguette": 0.7, "Pickaxe": 0.75, "HockeyClub": 1.0, "Cane": 0.9, "SelfieStick": 0.9}
STANDS = {"Baguette", "Pickaxe", "HockeyClub", "Cane", "SelfieStick"}
for name, length in LONG.items():
    size = round(max(1.1, 0.7 / length), 2)
    model = {"name": "Model", "position": [0, 0.25 if name in STANDS else 0.6, 0], "rotation": [25 if name in STANDS else -15, 0, 0], "scale": [size] * 3,
             "components": [{"class": "MeshRenderer", "mesh": "/Weapons/Meshes/" + name}]}
    ring = {"class": "Mesh", "shapes": [{"kind": "Cylinder", "size": [0.9, 0.02, 0.9], "at": [0, 0.02, 0], "colour": "#ffd27a", "surface": "Lamp", "sides": 20}]}
    write("Found/" + name + ".json", {"name": "Found" + name, "children": [{"name": "Thing", "children": [model]}], "components": [
        {"class": "PickupObject", "rotatePivot": "./Thing"}, {"class": "MeshRenderer", "mesh": ring}]})

# What flies. A rocket draws a line of fire, since it's small and fast. Its particles fill the way of one frame, and begin a
# step's way behind it, where it is still shown.

TAIL = {"name": "Tail", "position": [0, 0, -1.6], "components": [
    {"class": "ParticleSystem", "materials": ["/Materials/Particle"], "shape": {"kind": "Box", "scale": [0.05, 0.05, 1.5]}, "rate": 300, "maxParticles": 45,
     "startLifetime": [0.05, 0.14], "startSize": [0.2, 0.3], "startSpeed": 0, "shrinksUntil": 12, "sizeOverLife": [[0, 1], [1, 0.4]],
     "colourOverLife": [[0, "#fff6d0ff"], [0.35, "#ff9a30f0"], [1, "#ff501000"]]}]}
for name, kind, model, radius, fields in (
        ("FlyingRocket", "Rocket", mesh("Rocket", rocket()), 0.09, {"type": "Grenade", "speed": 45, "autoDestroyDelay": 5}),
        ("FlyingShell", "Rocket", {"class": "MeshRenderer", "mesh": "/Weapons/Meshes/Rocket"}, 0.09, {"type": "Grenade", "speed": 80, "autoDestroyDelay": 4}),
        ("FlyingPoliceShell", "Rocket", {"class": "MeshRenderer", "mesh": "/Weapons/Meshes/Rocket"}, 0.09, {"type": "NPCLauncherRocket", "speed": 60, "autoDestroyDelay": 4}),
        ("FlyingEnemyRocket", "Rocket", {"class": "MeshRenderer", "mesh": "/Weapons/Meshes/Rocket"}, 0.09, {"type": "NPCLauncherRocket", "speed": 30, "autoDestroyDelay": 5}),
        ("FlyingBalloon", "Rocket", mesh("Balloon", balloon(0.22)), 0.1, {"type": "Aerostat", "speed": 35, "autoDestroyDelay": 3}),
        ("LaunchedGrenade", "Grenade", {"class": "MeshRenderer", "mesh": "/Weapons/Meshes/Grenade"}, 0.06,
         {"type": "Grenade", "upForce": 3, "forwardForce": 45, "autoDestroyDelay": 4}),
        ("ThrownGrenade", "Grenade", {"class": "MeshRenderer", "mesh": "/Weapons/Meshes/Grenade"}, 0.06,
         {"type": "Grenade", "upForce": 3.5, "forwardForce": 16, "autoDestroyDelay": 4}),
        ("ThrownMolotov", "Grenade", {"class": "MeshRenderer", "mesh": "/Weapons/Meshes/Molotov"}, 0.07,
         {"type": "IgnitionExplosion", "voidZoneType": "Fire", "voidZoneRadius": 2.5, "upForce": 3.5, "forwardForce": 15})):
    write(name + ".json", {"name": name, "layer": "Projectiles", "components": [
        model, {"class": "SphereCollider", "radius": radius},
        {"class": "Rigidbody", "mass": 1, "detection": "ContinuousDynamic"},
        {"class": kind, "controlledRigidbody": ".", **fields}], **({"children": [TAIL]} if model["mesh"] == "/Weapons/Meshes/Rocket" else {})})

# Holds: places of the hands before the chest, which turn with the pivot to where the player aims.

FORWARD, PALM_UP = [0, 0, 0], [0, 30, 90]
for name, right, left, left_turn in (("Pistol", (0.03, 0.235, 0.47), (-0.03, 0.20, 0.46), FORWARD),
                                     ("Rifle", (0.17, 0.20, 0.24), (0.15, 0.18, 0.52), PALM_UP),
                                     ("Short", (0.17, 0.20, 0.24), (0.15, 0.18, 0.35), PALM_UP),
                                     ("Shoulder", (0.19, 0.22, 0.26), (0.17, 0.17, 0.44), PALM_UP),
                                     ("Hip", (0.27, 0.02, 0.16), (0.20, 0.12, 0.36), FORWARD),
                                     ("Throw", (0.24, 0.30, 0.12), (-0.16, 0.16, 0.40), FORWARD)):
    write(f"Holds/{name}.json", {"name": name + "Hold", "components": [
        {"class": "WeaponIKPoints", "weaponPivot": "./Pivot", "rightHandPoint": "./Pivot/RightHand",
         "leftHandPoint": "./Pivot/LeftHand", "rightElbowPoint": "./Pivot/RightElbow"}],
        "children": [{"name": "Pivot", "children": [
            {"name": "RightHand", "position": list(right), "rotation": FORWARD},
            {"name": "LeftHand", "position": list(left), "rotation": left_turn},
            {"name": "RightElbow", "position": [0.45, -0.15, 0.05]}]}]})
for kind in ("Rifle", "Short"):
    write(kind + "Clips.json", {"class": "AnimatorOverrideController", "controller": "/Human/OnFoot", "clips": {
        slot: f"/Human/Clips/{kind}{slot.removeprefix('Weapon')}"
        for slot in ("Stand", "Walk", "Run", "Sprint", "LeapLeft", "LeapRight", "Fall", "Land", "WeaponHold", "WeaponShoot", "WeaponReload")}})
write("ClubClips.json", {"class": "AnimatorOverrideController", "controller": "/Human/OnFoot", "clips": {
    slot: "/Human/Clips/Club" + slot for slot in ("Stand", "Walk", "Run", "Sprint", "LeapLeft", "LeapRight", "Fall", "Land")}})
# Out of sight during a sprint: the hands are free.
write("HeavyClips.json", {"class": "AnimatorOverrideController", "controller": "/Weapons/RifleClips", "clips": {"Sprint": "/Human/Clips/Sprint"}})
write("HipClips.json", {"class": "AnimatorOverrideController", "controller": "/Weapons/HeavyClips", "clips": {
    "Weapon" + move: "/Human/Clips/Hip" + move for move in ("Hold", "Shoot", "Reload")}})
