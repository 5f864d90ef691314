#!/usr/bin/env python3
"""Writes the human figure: Avatar.json (its bones), Body.json (how it looks), Figure.json (for animation) and
FallingFigure.json (with a body on each larger bone, for physics). Run it after changing anything here or in rig.py.
"""
import json
import os

from rig import BONES, add

FOLDER = os.path.dirname(os.path.abspath(__file__))

SKIN, HAIR, SHIRT, TROUSERS, SHOES = "#dba98c", "#4a3527", "#4f86b5", "#3d4352", "#2a2626"

# Solids that hang on bones: size, middle as seen from the bone, colour, and what else the shape needs.
LOOK = [
    ("Hips", (0.31, 0.19, 0.21), (0, 0.01, 0), TROUSERS, {}),
    ("Spine", (0.28, 0.17, 0.19), (0, 0.05, 0.005), SHIRT, {}),
    ("Chest", (0.32, 0.17, 0.21), (0, 0.05, 0.005), SHIRT, {}),
    ("UpperChest", (0.35, 0.2, 0.22), (0, 0.05, 0), SHIRT, {"taper": [0.8, 0.85]}),
    ("Neck", (0.1, 0.12, 0.11), (0, 0.02, 0), SKIN, {}),
    ("Head", (0.16, 0.23, 0.19), (0, 0.09, 0.015), SKIN, {"bevel": 0.045}),
    ("Head", (0.175, 0.1, 0.2), (0, 0.175, 0), HAIR, {"bevel": 0.04}),
    ("Head", (0.17, 0.14, 0.08), (0, 0.11, -0.06), HAIR, {"bevel": 0.03}),
    ("LeftUpperArm", (0.105, 0.31, 0.11), (0, -0.13, 0), SHIRT, {}),
    ("LeftLowerArm", (0.08, 0.26, 0.085), (0, -0.12, 0), SKIN, {}),
    ("LeftHand", (0.045, 0.1, 0.085), (0, -0.045, 0), SKIN, {"bevel": 0.015}),
    ("LeftMiddleProximal", (0.035, 0.08, 0.08), (0, -0.035, 0), SKIN, {"bevel": 0.012}),
    ("LeftThumbProximal", (0.03, 0.06, 0.03), (0, -0.025, 0.005), SKIN, {"bevel": 0.01}),
    ("LeftUpperLeg", (0.16, 0.47, 0.17), (0, -0.21, 0), TROUSERS, {}),
    ("LeftLowerLeg", (0.12, 0.43, 0.125), (0, -0.2, -0.005), TROUSERS, {}),
    ("LeftFoot", (0.1, 0.09, 0.21), (0, -0.045, 0.04), SHOES, {"bevel": 0.025}),
    ("LeftToes", (0.1, 0.06, 0.09), (0, 0, 0.035), SHOES, {"bevel": 0.02}),
]

# Bodies: the bone that the joint leads to, mass, collider, and the limits of the joint in degrees: turns about x (forwards
# and backwards) from and to, then about y and z to each side.
BODIES = {
    "Hips": (None, 12, {"class": "BoxCollider", "centre": [0, 0.03, 0], "size": [0.3, 0.2, 0.2]}, None),
    "Chest": ("Hips", 25, {"class": "BoxCollider", "centre": [0, 0.1, 0], "size": [0.33, 0.34, 0.21]}, (-15, 40, 25, 20)),
    "Head": ("Chest", 5, {"class": "SphereCollider", "centre": [0, 0.1, 0.01], "radius": 0.11}, (-35, 40, 50, 25)),
    "LeftUpperArm": ("Chest", 2.5, {"class": "CapsuleCollider", "centre": [0, -0.13, 0], "radius": 0.052, "height": 0.3},
                     (-120, 50, 40, 75)),
    "LeftLowerArm": ("LeftUpperArm", 2, {"class": "CapsuleCollider", "centre": [0, -0.16, 0], "radius": 0.042, "height": 0.36},
                     (-130, 0, 5, 5)),
    "LeftUpperLeg": ("Hips", 8, {"class": "CapsuleCollider", "centre": [0, -0.21, 0], "radius": 0.075, "height": 0.46},
                     (-95, 25, 25, 30)),
    "LeftLowerLeg": ("LeftUpperLeg", 4, {"class": "CapsuleCollider", "centre": [0, -0.2, 0], "radius": 0.055, "height": 0.42},
                     (0, 125, 5, 5)),
    "LeftFoot": ("LeftLowerLeg", 1.5, {"class": "BoxCollider", "centre": [0, -0.05, 0.05], "size": [0.09, 0.08, 0.24]},
                 (-30, 30, 10, 10)),
}


def other_side(table):
    """The same for the right, with what lies aside mirrored."""
    def turn(text): return text.replace("Left", "Right") if isinstance(text, str) else text
    if isinstance(table, dict):
        return {**table, **{turn(name): (turn(row[0]), *row[1:]) for name, row in table.items() if "Left" in name}}
    return table + [(turn(row[0]), *row[1:]) for row in table if "Left" in row[0]]


def place(bone):
    parent, position = BONES[bone]
    return add(place(parent), position) if parent else position


def path(bone):
    parent = BONES[bone][0]
    return (path(parent) + "/" if parent else "") + bone


def rounded(numbers): return [round(number, 4) + 0.0 for number in numbers]


def write(name, data):
    def text(value, indent):
        """Short things in a line, long ones spread out."""
        line = json.dumps(value)
        if len(line) + indent < 120 or not isinstance(value, (dict, list)):
            return line
        inner = " " * (indent + 2)
        if isinstance(value, dict):
            parts = [json.dumps(key) + ": " + text(part, indent + 2) for key, part in value.items()]
            return "{\n" + ",\n".join(inner + part for part in parts) + "\n" + " " * indent + "}"
        return "[\n" + ",\n".join(inner + text(part, indent + 2) for part in value) + "\n" + " " * indent + "]"

    with open(os.path.join(FOLDER, name + ".json"), "w") as file:
        file.write(text(data, 0) + "\n")


def look():
    shapes = []
    for bone, size, middle, colour, more in other_side(LOOK):
        at = add(place(bone), add(middle, (0, -size[1] / 2, 0)))
        shapes.append({"bone": bone, "size": size, "at": rounded(at), "colour": colour,
                       "bevel": round(min(size) * 0.25, 3), **more})
    return {"class": "Mesh", "bones": [{"name": bone, "at": rounded(place(bone))} for bone in BONES], "shapes": shapes}


def skeleton(bone, bodies):
    result = {"name": bone, "position": rounded(BONES[bone][1])}
    if bone in bodies:
        result["layer"] = "NPC"
        parent, mass, collider, limits = bodies[bone]
        result["components"] = [collider, {"class": "Rigidbody", "mass": mass, "angularDamping": 0.5}]
        if limits:
            low, high, swing, second = limits
            result["components"].append({"class": "RagdollJoint", "connectedBody": path(parent), "lowTwist": low,
                                         "highTwist": high, "swing": swing, "secondSwing": second})
    children = [skeleton(child, bodies) for child, (parent, _) in BONES.items() if parent == bone]
    return {**result, "children": children} if children else result


def figure(name, components, bodies):
    body = {"class": "SkinnedMeshRenderer", "mesh": "/Human/Body", "rootBone": "Hips", "materials": ["/Materials/World"]}
    return {"name": name, "components": components + [body], "children": [skeleton("Hips", bodies)]}


write("Avatar", {"class": "Avatar", "bones": [{"bone": bone, "position": rounded(BONES[bone][1])} for bone in BONES]})
write("Body", look())
write("Figure", figure("Figure", ["ModelHelper"], {}))
write("FallingFigure", figure("FallingFigure", ["ModelHelper", "Ragdoll"], other_side(BODIES)))
