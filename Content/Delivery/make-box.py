#!/usr/bin/env python3
"""Writes the box in which vehicles are delivered, and its animation."""
import json
import math
import os

HERE = os.path.dirname(os.path.abspath(__file__))
ORANGE, CREAM, TEAL, CORD, WOOD, DARK = "#f2672e", "#fbe9c8", "#2f9c9a", "#f4efe2", "#c98d4e", "#8a5a30"
OPEN_TIME = 1.4
HEIGHT, RADIUS, PETALS = 3.6, 1.25, 8


def petal(i, row):
    """One cloth of a dome: the lower row stands steeper."""
    turn = 360 / PETALS * i
    steep, reach, height = ((58, 0.95, 0), (22, 0.46, 0.42))[row]
    angle = math.radians(turn)
    width = 2 * RADIUS * reach * math.tan(math.pi / PETALS) * 1.12
    return {"size": [round(width, 3), 0.07, 0.72], "at": [round(math.sin(angle) * RADIUS * reach, 3), HEIGHT + height, round(math.cos(angle) * RADIUS * reach, 3)],
            "turn": [steep, turn, 0], "colour": (ORANGE, CREAM, ORANGE, TEAL)[i % 4], "bevel": 0.03}


def cord(i):
    """From the corner of the box to the rim."""
    turn = 360 / PETALS * i
    length = math.hypot(HEIGHT - 0.25, RADIUS * 1.1)
    lean = math.degrees(math.atan2(RADIUS * 1.1, HEIGHT - 0.25))
    angle = math.radians(turn)
    return {"size": [0.02, round(length, 3), 0.02], "at": [round(math.sin(angle) * RADIUS * 0.55, 3), (HEIGHT - 0.25) / 2, round(math.cos(angle) * RADIUS * 0.55, 3)],
            "turn": [round(lean, 2), turn, 0], "colour": CORD}


def crate():
    """A metre in each direction; the load can be seen between the bars."""
    bars = [{"size": [1, 0.05, 1], "at": [0, -0.5, 0], "colour": WOOD}]
    for x in (-1, 1):
        for z in (-1, 1):
            bars.append({"size": [0.05, 0.98, 0.03], "at": [x * 0.465, -0.49, z * 0.475], "colour": DARK})
        for y in (-0.2, 0.13, 0.45):
            bars.append({"size": [0.03, 0.05, 1], "at": [x * 0.485, y, 0], "colour": WOOD})
    for z in (-1, 1):
        for y in (-0.2, 0.13, 0.45):
            bars.append({"size": [1, 0.05, 0.018], "at": [0, y, z * 0.491], "colour": WOOD})
    return bars


def write(name, comment, content):
    with open(os.path.join(HERE, name), "w") as file:
        file.write(f"// {comment} Made by make-box.py\n" + json.dumps(content) + "\n")


mesh = {"class": "Mesh", "shapes": [petal(i, row) for row in (0, 1) for i in range(PETALS)] + [cord(i) for i in range(PETALS)]}
write("Parachute.json", "One of four.", mesh)

corners = [(1, 1), (1, -1), (-1, -1), (-1, 1)]
parachutes = [{"name": f"Parachute{i}", "rotation": [14 * z, 0, -22 * x], "children": [
    {"name": "Canopy", "components": [{"class": "MeshRenderer", "mesh": "/Delivery/Parachute"}]}]} for i, (x, z) in enumerate(corners)]
write("Box.json", "A crate on parachutes.", {
    "name": "DeliveryBox", "active": False,
    "components": [{"class": "Animator", "controller": "/Delivery/Animation"},
                   {"class": "VehicleDeliveryBox", "boxObject": "./Crate", "parachuteObjects": [f"./Parachute{i}" for i in range(4)],
                    "animators": ["."], "openAnimationTime": OPEN_TIME}],
    "children": [{"name": "Crate", "children": [{"name": "Bars", "components": [{"class": "MeshRenderer", "mesh": {"class": "Mesh", "shapes": crate()}}]}]}] + parachutes})


def tracks(field, keys, shift):
    """The same for each canopy, one after the other."""
    return [{"object": f"Parachute{i}/Canopy", "field": field, "keys": [[round(t + shift * i, 3) if t else 0, value] for t, value in keys]} for i in range(4)]


fall = tracks("scale", [[0, [0.1, 0.5, 0.1]], [0.35, [1.12, 0.95, 1.12]], [0.6, [1, 1, 1]]], 0.06)
land = tracks("scale", [[0, [1, 1, 1]], [0.5, [1.15, 0.45, 1.15]], [1.0, [0.01, 0.01, 0.01]]], 0.08)
bars = {"object": "Crate/Bars", "field": "scale"}
write("Animation.json", "The parachutes fill; later they sink down, and the crate falls flat.", {
    "class": "AnimatorController", "triggers": ["Begin", "Open"],
    "clips": {"Fall": {"class": "AnimationClip", "length": 1, "tracks": fall + [
        {**bars, "keys": [[0, [1, 1, 1]], [1, [1, 1, 1]]]}, {**bars, "field": "position", "keys": [[0, [0, 0, 0]], [1, [0, 0, 0]]]}]},
              "Land": {"class": "AnimationClip", "length": OPEN_TIME, "tracks": land + [
                  {**bars, "keys": [[0, [1, 1, 1]], [0.35, [1.35, 0.04, 1.35]], [1.0, [1.35, 0.04, 1.35]], [OPEN_TIME, [0.01, 0.01, 0.01]]]},
                  {**bars, "field": "position", "keys": [[0, [0, 0, 0]], [0.35, [0, -0.42, 0]], [OPEN_TIME, [0, -0.42, 0]]]}]}},
    "layers": [{"name": "Base", "states": [{"name": "Fall", "clip": "Fall"}, {"name": "Land", "clip": "Land"}],
                "fromAny": [{"to": "Fall", "when": ["Begin"], "time": 0, "toSelf": True}, {"to": "Land", "when": ["Open"], "time": 0}]}]})
