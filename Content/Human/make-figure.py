#!/usr/bin/env python3
"""Writes the human figure: Avatar.json (its bones), Body.json (how it looks), Figure.json (for animation) and
FallingFigure.json (with a body on each larger bone, for physics). Run it after changing anything here or in rig.py.
"""
import sys

sys.dont_write_bytecode = True
from figure import *

# Other people; what is left out is as above.
PEOPLE = {
    "Alma": dict(skin="#c98f6b", hair="#2e2320", shirt="#c8553d", trousers="#4b5a6b", shoes="#e8e4dc", hairstyle="Long", waist=0.85),
    "Bruno": dict(skin="#e0b196", hair="#8a5a33", shirt="#e0dccf", trousers="#7d6b55", shoes="#4a3527", sleeves="Long"),
    "Chidi": dict(skin="#7a4f38", hair="#1d1715", shirt="#e2b33c", trousers="#3b3f46", shoes="#f0eee8"),
    "Dora": dict(skin="#e6bda4", hair="#c9a25a", shirt="#7c5aa6", trousers="#2f3440", hairstyle="Long", sleeves="Long", waist=0.85),
    "Emil": dict(skin="#d3a082", hair="#9a9690", shirt="#5b7f57", trousers="#8c8471", shoes="#5a4636", sleeves="Long"),
    "Farah": dict(skin="#a9744f", hair="#201816", shirt="#e88fa2", trousers="#e6e2d8", shoes="#b5544a", hairstyle="Long", waist=0.85),
    "Worker": dict(skin="#c08a68", shirt="#f08a24", trousers="#2f4a6d", shoes="#5a4024", hat="#f2c531"),
    "Jonas": dict(skin="#e2b598", hair="#5a4030", shirt="#3d4757", trousers="#3d4757", shoes="#231f20", sleeves="Long"),
    "Mei": dict(skin="#e8c3a0", hair="#17131a", shirt="#ece7dd", trousers="#2b3140", shoes="#231f20", hairstyle="Long", sleeves="Long", waist=0.85),
    "Kofi": dict(skin="#6b4430", hair="#17120f", shirt="#f3efe4", trousers="#2a9d98", shoes="#f07f4f", sleeves="None"),
    "Lena": dict(skin="#edc4a4", hair="#e0b764", shirt="#f2c94c", trousers="#5aa6c8", shoes="#f3efe4", hairstyle="Long", sleeves="None", waist=0.85),
    "Ole": dict(skin="#d9a588", hair="#a8562e", shirt="#7a7466", trousers="#50534a", shoes="#4a3a2c", sleeves="Long"),
    "Police": dict(skin="#d9a588", shirt="#5a9be8", trousers="#2f4c8c", sleeves="Long", hat="#2f4c8c"),
    "Gangster": dict(skin="#b98463", shirt="#f0562e", trousers="#38466e", hairstyle="None", sleeves="None"),
    "Rocker": dict(skin="#d8a98c", hair="#6b2f22", shirt="#e03048", trousers="#e6dcc4", hairstyle="Long", sleeves="None"),
    "Dealer": dict(skin="#8a5b41", hair="#17120f", shirt="#b45ae6", trousers="#e8b83c", shoes="#e6e0d2", sleeves="Long"),
    "Soldier": dict(skin="#c79a7c", hair="#3a2c22", shirt="#8fae5a", trousers="#6f8a48", shoes="#3a3128", sleeves="Long", hat="#6f8a48"),
    "PoliceWoman": dict(skin="#c98f6b", hair="#2e2320", shirt="#5a9be8", trousers="#2f4c8c", sleeves="Long", hairstyle="Long", waist=0.88),
    "Trooper": dict(skin="#c08a68", shirt="#2b3140", trousers="#23262e", shoes="#17181c", sleeves="Long", hat="#2b3140", waist=1.1),
    "Leon": dict(skin="#6b4430", hair="#17120f", shirt="#8a62a8", trousers="#8a62a8", shoes="#f4f0ff", sleeves="Long"),
    "Otis": dict(skin="#8a5b41", shirt="#2b2d33", trousers="#5a6b3f", shoes="#d8c8a0", sleeves="None", hairstyle="None", waist=1.2),
    "Tariq": dict(skin="#7a4f38", hair="#1d1715", shirt="#2f9a66", trousers="#2b2d33", shoes="#f2c531", sleeves="Long", hat="#2f9a66"),
    "Bert": dict(skin="#e2b598", hair="#a8562e", shirt="#f2c94c", trousers="#5f7fa8", shoes="#6a4630", waist=1.35),
    "Viktor": dict(skin="#e0b196", hair="#4a3428", shirt="#8a2c3c", trousers="#3b3f46", shoes="#2c2a2e", sleeves="Long"),
    "Ida": dict(skin="#e6bda4", hair="#8a3f24", shirt="#2f6f7a", trousers="#d8cdb4", shoes="#5a4636", hairstyle="Long", waist=0.85),
    "Nora": dict(skin="#b97f5c", hair="#201816", shirt="#f6f1e6", trousers="#c8553d", shoes="#f6f1e6", hairstyle="Long", sleeves="Long", waist=0.85),
    "Greta": dict(skin="#e2b598", hair="#e8e4dc", shirt="#9a7fb0", trousers="#6a5f70", shoes="#4a3a2c", hairstyle="Long", sleeves="Long", waist=1.1),
    "Undead": dict(skin="#8fa684", hair="#3d4238", shirt="#6e6a5c", trousers="#4a4640", shoes="#38342f", eyes="#ffe24a"),
    "UndeadWorker": dict(skin="#9aa07c", shirt="#c8702c", trousers="#3f4a58", shoes="#40382c", hat="#c8a83a", sleeves="Long", eyes="#ffe24a"),
    "UndeadBride": dict(skin="#a8b8a4", hair="#c8c8b8", shirt="#d8d6c8", trousers="#c4c2b0", shoes="#8a8878", hairstyle="Long", sleeves="Long", waist=0.85, eyes="#ffe24a"),
    "UndeadRunner": dict(skin="#b09a98", hair="#3a1418", shirt="#8a2430", trousers="#30242c", shoes="#a89c98", hairstyle="Long", sleeves="None", waist=0.8, eyes="#ff4030"),
    "UndeadGunner": dict(skin="#7c8c78", hair="#20241f", shirt="#2f4468", trousers="#d4ccb4", shoes="#1c1a18", sleeves="Long", hat="#22304a", waist=1.25, eyes="#a8f040"),
    "UndeadSpitter": dict(skin="#88b04c", shirt="#4a5a34", trousers="#3c3e30", shoes="#2c2a24", hairstyle="None", sleeves="None", eyes="#c8ff60"),
    "UndeadGlutton": dict(skin="#a4b07c", hair="#4a4a38", shirt="#8a7a5c", trousers="#54483c", shoes="#38342f", hairstyle="None", sleeves="None", waist=1.5, eyes="#ff9a30"),
    "Burnt": dict(skin="#38302c", hair="#1c1816", shirt="#2a2522", trousers="#231f1d", shoes="#1a1716", hairstyle="None"),
}

WHITE, NAVY, GOLD, DENIM = "#f6f1e6", "#26365c", "#e8b848", "#3f5f9a"


def apron(colour):
    """Over the front alone: its back is hidden in the body."""
    return [tube(colour, ("UpperChest", (0, 0.02, 0.1), (0.22, 0.16)), ("Chest", (0, 0.0, 0.1), (0.27, 0.15)), ("Spine", (0, 0.03, 0.075), (0.29, 0.14)),
                 ("Hips", (0, 0.02, 0.062), (0.35, 0.17)), ("Hips", (0, -0.2, 0.075), (0.38, 0.19)), ("Hips", (0, -0.42, 0.085), (0.4, 0.2))),
            *(ball("UpperChest", colour, (0.04, 0.25, 0.06), (side * 0.08, 0.072, 0.132), turn=(-26, 0, 0)) for side in (-1, 1))]


def patch(bone, colour, size, middle, **more):
    return {"kind": "Box", "colour": colour, "bone": bone, "size": size, "middle": middle, "bevel": 0.005, **more}


def shirt_front(colour):
    """What an open jacket shows."""
    return tube(colour, ("Chest", (0, 0.0, 0.119), (0.01, 0.016)), ("UpperChest", (0, -0.03, 0.129), (0.06, 0.016)), ("UpperChest", (0, 0.04, 0.12), (0.086, 0.016)),
                ("UpperChest", (0, 0.11, 0.084), (0.11, 0.016)), ("UpperChest", (0, 0.15, 0.068), (0.12, 0.016)), sides=8)


def tie(colour):
    return tube(colour, ("Chest", (0, 0.0, 0.122), (0.012, 0.016)), ("Chest", (0, 0.05, 0.129), (0.042, 0.016)), ("UpperChest", (0, -0.03, 0.134), (0.036, 0.016)),
                ("UpperChest", (0, 0.04, 0.126), (0.03, 0.016)), ("UpperChest", (0, 0.11, 0.09), (0.024, 0.016)), ("UpperChest", (0, 0.13, 0.077), (0.036, 0.022)),
                ("UpperChest", (0, 0.15, 0.071), (0.036, 0.016)), sides=8)


# Those whom the player meets again and again. Nobody else looks like them: their clothes, and what they wear on top.
FRIENDS = {
    "Ola": (dict(skin="#edc4a4", hair="#c8552c", shirt="#2f9c9a", trousers="#f0e2c8", shoes="#d8604c", waist=0.95),
            [*apron(WHITE), patch("Hips", "#f0b93c", (0.16, 0.1, 0.02), (0, -0.1, 0.17)),
             ball("Head", "#c8552c", (0.12, 0.11, 0.11), (0, 0.1, -0.13)),
             tube(WHITE, ("Head", (0, 0.165, 0), (0.19, 0.215)), ("Head", (0, 0.205, 0), (0.185, 0.21)), ("Head", (0, 0.23, 0), (0.25, 0.27)),
                  ("Head", (0, 0.29, -0.01), (0.26, 0.28)), ("Head", (0, 0.32, -0.01), (0.12, 0.14)), sides=16)]),
    "Simon": (dict(skin="#d3a082", hair="#f2efe8", shirt=NAVY, trousers="#efe6d2", shoes="#2c2a2e", sleeves="Long"),
              [tube("#f2efe8", ("Head", (0, -0.06, 0.06), (0.07, 0.05)), ("Head", (0, -0.02, 0.055), (0.14, 0.13)), ("Head", (0, 0.03, 0.035), (0.168, 0.178)),
                    ("Head", (0, 0.07, 0.0), (0.172, 0.15)), sides=14),
               ball("Head", "#f2efe8", (0.075, 0.024, 0.04), (0, 0.047, 0.112)),
               tube(NAVY, ("Head", (0, 0.13, 0), (0.2, 0.222)), ("Head", (0, 0.18, 0), (0.2, 0.222)), sides=16),
               tube(WHITE, ("Head", (0, 0.178, 0), (0.2, 0.222)), ("Head", (0, 0.215, 0), (0.27, 0.29)), ("Head", (0, 0.235, 0), (0.25, 0.27)),
                    ("Head", (0, 0.25, 0), (0.1, 0.12)), sides=16),
               ball("Head", "#17131a", (0.17, 0.016, 0.12), (0, 0.135, 0.105), turn=(12, 0, 0)), ball("Head", GOLD, (0.04, 0.04, 0.016), (0, 0.158, 0.112)),
               *(ball("Chest" if row < 2 else "UpperChest", GOLD, (0.022, 0.022, 0.014), (side * 0.06, (-0.03, 0.05, 0.02)[row], (0.118, 0.128, 0.128)[row]))
                 for side in (-1, 1) for row in range(3))]),
    "Rosa": (dict(skin="#b97f5c", hair="#201816", shirt="#f2a02c", trousers=DENIM, shoes="#8a4a2c", waist=0.9),
             [tube(DENIM, ("UpperChest", (0, 0.0, 0.075), (0.2, 0.15)), ("Chest", (0, 0.0, 0.066), (0.24, 0.15)), ("Spine", (0, 0.03, 0.03), (0.3, 0.19)),
                   ("Hips", (0, 0.06, 0.0), (0.335, 0.24)), ("Hips", (0, 0.0, 0.0), (0.33, 0.235))),
              *(tube(DENIM, ("UpperChest", (side * 0.07, -0.02, 0.135), (0.034, 0.02)), ("UpperChest", (side * 0.08, 0.07, 0.115), (0.034, 0.02)),
                     ("UpperChest", (side * 0.085, 0.135, 0.05), (0.034, 0.03)), ("UpperChest", (side * 0.085, 0.135, -0.04), (0.034, 0.03)), sides=6)
                for side in (-1, 1)),
              patch("Chest", "#2f4a7a", (0.12, 0.09, 0.012), (0, 0.02, 0.145)), *(ball("UpperChest", GOLD, (0.024, 0.024, 0.014), (side * 0.07, -0.01, 0.15)) for side in (-1, 1)),
              tube("#d8382c", ("Head", (0, 0.125, -0.006), (0.188, 0.208)), ("Head", (0, 0.165, 0.004), (0.19, 0.214)), sides=16),
              ball("Head", "#d8382c", (0.07, 0.05, 0.04), (0.02, 0.17, 0.11), turn=(0, 0, 25)), ball("Head", "#201816", (0.1, 0.17, 0.09), (0, 0.09, -0.14), turn=(20, 0, 0))]),
    # Lives on the beach.
    "Jo": (dict(skin="#d9a07c", hair="#f0d080", shirt="#2a9d98", trousers="#f07f4f", shoes="#d9a07c", hairstyle="Long", sleeves="None", waist=0.9),
           [tube("#ff5a9e", ("Head", (0, 0.125, -0.006), (0.188, 0.208)), ("Head", (0, 0.145, 0.0), (0.19, 0.212)), sides=16),
            *(ball("Head", "#17131a", (0.056, 0.036, 0.016), (side * 0.037, 0.088, 0.11)) for side in (-1, 1)), patch("Head", "#17131a", (0.17, 0.008, 0.01), (0, 0.097, 0.105))]),
    # Plays in the park, and never in a hurry.
    "Soma": (dict(skin="#7a4f38", hair="#1d1715", shirt="#f0b93c", trousers="#6a3f8a", shoes="#8a6446", sleeves="Long", waist=1.0),
             [tube("#d8604c", ("UpperChest", (0, 0.185, 0.004), (0.11, 0.12)), ("UpperChest", (0, 0.175, 0.004), (0.17, 0.17)), ("UpperChest", (0, 0.14, 0.006), (0.215, 0.205)),
                   ("UpperChest", (0, 0.1, 0.006), (0.17, 0.18)), sides=16),
              tube("#d8604c", ("UpperChest", (0.05, 0.13, 0.078), (0.055, 0.03)), ("UpperChest", (0.056, 0.06, 0.108), (0.06, 0.016)), ("UpperChest", (0.06, -0.01, 0.124), (0.065, 0.016)),
                   ("Chest", (0.062, 0.03, 0.117), (0.07, 0.016)), sides=8),
              tube("#3f9a7a", ("Head", (0, 0.12, -0.01), (0.2, 0.22)), ("Head", (0, 0.17, -0.018), (0.24, 0.27)), ("Head", (0, 0.24, -0.04), (0.2, 0.22)), ("Head", (0, 0.265, -0.05), (0.06, 0.08)), sides=16),
              ball("Head", "#1d1715", (0.07, 0.05, 0.04), (0, 0.0, 0.1))]),
    "Eddie": (dict(skin="#e2b598", hair="#17131a", shirt="#f3ead6", trousers="#8a2c3c", shoes="#a8322c", sleeves="Long"),
              [shirt_front("#a8322c"), tie("#17131a"),
               *(ball("Head", "#17131a", (0.056, 0.036, 0.016), (side * 0.037, 0.088, 0.11)) for side in (-1, 1)), patch("Head", "#17131a", (0.17, 0.008, 0.01), (0, 0.097, 0.105)),
               *(ball("Head", "#17131a", (0.045, 0.01, 0.014), (side * 0.022, 0.045, 0.118), turn=(0, 0, side * -16)) for side in (-1, 1)),
               tube("#f3ead6", ("Head", (0, 0.15, 0), (0.33, 0.36)), ("Head", (0, 0.162, 0), (0.33, 0.36)), ("Head", (0, 0.163, 0), (0.2, 0.225)), sides=20),
               tube("#a8322c", ("Head", (0, 0.16, 0), (0.2, 0.225)), ("Head", (0, 0.195, 0), (0.196, 0.22)), sides=16),
               tube("#f3ead6", ("Head", (0, 0.194, 0), (0.194, 0.218)), ("Head", (0, 0.27, 0), (0.17, 0.19)), ("Head", (0, 0.274, 0), (0.06, 0.1)), sides=16)]),
    "Jackson": (dict(skin="#9a6246", hair="#d8d4cc", shirt="#d8604c", trousers=DENIM, shoes="#6a4630", sleeves="Long", waist=1.15),
                [tube("#7a5a40", ("UpperChest", (0, 0.06, 0.0), (0.37, 0.23)), ("UpperChest", (0, -0.03, 0.0), (0.375, 0.25)), ("Chest", (0, 0.0, 0.0), (0.36, 0.255)),
                      ("Spine", (0, 0.03, 0.0), (0.355, 0.25)), sides=16),
                 tube("#d8604c", ("UpperChest", (0, 0.062, 0.109), (0.07, 0.016)), ("UpperChest", (0, -0.03, 0.121), (0.07, 0.016)), ("Chest", (0, 0.0, 0.1235), (0.07, 0.016)),
                      ("Spine", (0, 0.03, 0.121), (0.07, 0.016)), sides=8),
                 ball("Head", "#d8d4cc", (0.1, 0.036, 0.045), (0, 0.045, 0.112)), ball("Hips", GOLD, (0.07, 0.045, 0.02), (0, 0.05, 0.135)),
                 tube("#8a6446", ("Head", (0, 0.14, 0), (0.4, 0.36)), ("Head", (0, 0.152, 0), (0.4, 0.36)), ("Head", (0, 0.153, 0), (0.2, 0.22)), sides=20),
                 tube("#8a6446", ("Head", (0, 0.15, 0), (0.2, 0.225)), ("Head", (0, 0.25, 0), (0.16, 0.2)), ("Head", (0, 0.254, 0), (0.05, 0.1)), sides=16)]),
}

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


def sores(colour, *places):
    return [ball(bone, colour, (size, size, size), middle, surface="Lamp") for bone, size, middle in places]


# What some have on top.
GROWTHS = {
    # What makes it a suit: shirt, tie, lapels and buttons.
    "Jonas": [shirt_front(WHITE),
              tube(WHITE, ("UpperChest", (0, 0.14, 0), (0.15, 0.14)), ("UpperChest", (0, 0.172, 0.003), (0.125, 0.13)), ("UpperChest", (0, 0.172, 0.003), (0.09, 0.09)), sides=14),
              tie("#c8324a"),
              *(tube("#2b3340", ("Chest", (side * 0.01, -0.02, 0.124), (0.02, 0.016)), ("UpperChest", (side * 0.048, -0.03, 0.134), (0.055, 0.016)),
                     ("UpperChest", (side * 0.055, 0.04, 0.125), (0.048, 0.016)), ("UpperChest", (side * 0.069, 0.11, 0.086), (0.034, 0.016)),
                     ("UpperChest", (side * 0.072, 0.142, 0.056), (0.028, 0.016)), sides=8) for side in (-1, 1)),
              *(patch("Chest", GOLD, (0.016, 0.016, 0.012), (0, y, 0.116)) for y in (-0.1, -0.04))],
    "UndeadSpitter": [*sores("#b8ff40", ("Neck", 0.12, (0, 0.045, 0.05)), ("UpperChest", 0.07, (0.09, 0.06, 0.1)), ("UpperChest", 0.05, (-0.1, 0.0, 0.12))),
                      ball("Head", "#c8ff50", (0.05, 0.03, 0.03), (0, 0.03, 0.1), surface="Lamp")],
    # About to burst.
    "UndeadGlutton": [ball("Spine", "#a4b07c", (0.56, 0.5, 0.54), (0, 0.06, 0.07), topColour="#8a7a5c"),
                      *sores("#ffa040", ("Spine", 0.14, (0.13, 0.12, 0.27)), ("Spine", 0.1, (-0.15, 0.02, 0.27)), ("Spine", 0.12, (-0.05, 0.2, 0.25)),
                             ("Spine", 0.12, (0.24, 0.0, 0.12)), ("Spine", 0.13, (-0.1, 0.1, -0.17)), ("UpperChest", 0.1, (0.12, 0.08, -0.1)))],
}
SIZES = {"UndeadGunner": 1.22, "UndeadGlutton": 1.08}


def look(extras=(), **dress): return mesh(sum(parts(**{**DRESS, **dress}).values(), []) + list(extras))


def local(bone):
    """Place and turn of a bone's object, as seen from its parent."""
    parent, (x, y, z) = BONES[bone]
    if parent not in TURNS:
        return {"position": rounded((x, y, z)), **({"rotation": TURNS[bone]} if bone in TURNS else {})}
    return {"position": rounded((x, -y, -z)), "rotation": (-180, 0, 0)}


def skeleton(bone, bodies, layer="NPC", places={}):
    result = {"name": bone, **local(bone)}
    if bone in bodies:
        result["layer"] = layer
        parent, mass, collider, limits = bodies[bone]
        result["components"] = [collider, {"class": "Rigidbody", "mass": mass, "angularDamping": 0.5}, "CollisionEnterRouter"]
        if limits:
            low, high, swing, second = limits
            result["components"].append({"class": "RagdollJoint", "connectedBody": path(parent), "lowTwist": low,
                                         "highTwist": high, "swing": swing, "secondSwing": second})
    children = [skeleton(child, bodies, layer, places) for child, (parent, _) in BONES.items() if parent == bone]
    if bone == "RightHand":
        children.append({"name": "Weapon", "position": [0, 0.06, -0.01], "rotation": GRIP,
                         "components": ["WeaponPlaceholderPseudoTag"]})
    children += [{"name": slot + "Place", "position": at} for slot, (holder, at) in places.items() if holder == bone]
    return {**result, "children": children} if children else result


def ground_shadow(kind):
    """Over the sharp shadow of the sun, and all there is where that is switched off."""
    return {"scale": [1.3, 1.3, 1], "maxAlpha": 0.6, "prototype": kind}


def figure(name, components, bodies, skin="/Human/Body"):
    body = {"class": "SkinnedMeshRenderer", "mesh": skin, "rootBone": "Hips", "materials": ["/Materials/World"]}
    return {"name": name, "components": components + [body], "children": [skeleton("Hips", bodies)]}


write("Avatar", {"class": "Avatar", "bones": [
    {"bone": bone, "position": local(bone)["position"], **({"rotation": TURNS[bone]} if bone in TURNS else {})} for bone in BONES]})
write("Body", look())
for name, (dress, extras) in {**{name: (dress, GROWTHS.get(name, ())) for name, dress in PEOPLE.items()}, **FRIENDS}.items():
    write("People/" + name + "Body", look(extras, **dress))
    for suffix in ("", "Falling"):
        write("People/" + suffix + name, {"template": "/Human/" + (suffix + "Figure" if suffix else "Person"), "name": suffix + name, **({"scale": SIZES[name]} if name in SIZES else {}), "components": [
            {"class": "SkinnedMeshRenderer", "mesh": "/Human/People/" + name + "Body"}]})
HELPER = {"class": "ModelHelper", "shadowSettings": ground_shadow("Npc")}
write("Figure", figure("Figure", [HELPER], {}))


def below(bones, things):
    """The things at the end of a chain of bones."""
    for bone in reversed(bones):
        things = [{"name": bone, "children": things}]
    return things


def thing(name, at, shapes, **more):
    write(name, {"class": "Mesh", "shapes": shapes})
    return {"name": name, "active": False, "position": at, "components": [{"class": "MeshRenderer", "mesh": "/Human/" + name, "materials": ["/Materials/Small"]}], **more}


PHONE = thing("Phone", [-0.03, 0.03, 0], [{"size": [0.012, 0.15, 0.075], "at": [0, 0, 0], "colour": "#23262e", "bevel": 0.004},
                                          {"size": [0.004, 0.13, 0.064], "at": [-0.006, 0.01, 0], "colour": "#8fd0f0", "surface": "Lamp"}])
CIGARETTE = thing("Cigarette", [0.01, 0.107, -0.018], [{"kind": "Cylinder", "size": [0.012, 0.07, 0.012], "at": [0, 0, 0], "colour": "#f6f1e6", "sides": 6, "turn": [0, 0, -70]},
                                                       {"kind": "Ball", "size": [0.015, 0.015, 0.015], "at": [0.068, 0.018, 0], "colour": "#ff7a30", "surface": "Lamp", "sides": 6}],
                  children=[{"name": "Smoke", "position": [0.07, 0.02, 0], "components": [
                      {"class": "ParticleSystem", "materials": ["/Effects/Whiff"], "startLifetime": [1.2, 2], "startSize": [0.05, 0.09], "startSpeed": 0.05, "rate": 5, "gravity": -0.035,
                       "shape": {"kind": "Sphere", "radius": 0.01}, "sizeOverLife": [[0, 0.5], [1, 3]], "colourOverLife": [[0, "#ffffff00"], [0.2, "#ffffff90"], [1, "#ffffff00"]]}]}])
# People carry both in the right hand, whose y runs along the fingers. Clips show them.
HAND = below(["RightShoulder", "RightUpperArm", "RightLowerArm", "RightHand"], [PHONE, CIGARETTE])
# Shots that pass through it hurt more.
HEAD = {"name": "Head", "components": [{"class": "Hittable", "bodyPartType": "Head", "posibleHitPositions": [[0, 0.1, 0.01]], "radius": 0.14}]}
write("Person", {"template": "/Human/Figure", "name": "Person", "layer": "NPC", "components": [
    {"class": "CapsuleCollider", "centre": [0, 0.9, 0], "radius": 0.36, "height": 1.78}, "CollisionEnterRouter", "Hittable",
    {"class": "ObjectOutline", "enabled": False, "outlineColor": "#ff5a3c", "outlineWidth": 3, "maskMaterial": "/Materials/OutlineMask", "fillMaterial": "/Materials/OutlineFill"}], "children": below(["Hips", "Spine", "Chest", "UpperChest"], HAND + below(["Neck"], [HEAD]))})
write("FallingFigure", figure("FallingFigure", [HELPER, "Ragdoll"], other_side(BODIES)))


def ice(bone, collider):
    """An edged piece as large as the body's part."""
    colour = "#cfeaf4" if bone in ("Chest", "Head", "LeftLowerArm", "LeftLowerLeg") else "#a9d6e8"
    centre = collider["centre"]
    if "size" in collider:
        width, height, depth = collider["size"]
    else:
        width = depth = collider["radius"] * 2.1
        height = collider.get("height", width)
    def ring(up, part): return (bone, add(centre, (0, up * height, 0)), (width * part, depth * part))
    return tube(colour, ring(-0.5, 0.5), ring(-0.42, 0.95), ring(0.05, 1.12), ring(0.4, 0.9), ring(0.5, 0.45), sides=6)


# Falls apart.
write("IceBody", mesh([ice(bone, collider) for bone, (_, _, collider, _) in BODIES.items()]))
write("Shattered", figure("Shattered", [HELPER, "Ragdoll"], {bone: (*row[:3], None) for bone, row in other_side(BODIES).items()},
                          "/Human/IceBody"))


# The player changes clothes: the model has a skin for each place that they can take, and objects that carry other things.
# What is worn where nothing else is:
DEFAULT_CLOTHES = {"Head": "Head", "Body": "Body", "Arms": "UpperArm", "Forearms": "HandlessForearm", "Hands": "Hands",
                   "Thighs": "Thighs", "Shins": "Shins", "Foots": "Foots"}
OTHER_CLOTHES = ("ExternalBody", "ExternalFoots", "ExternalForearms")
PLACES = {"Hat": ("Head", (0, 0.2, 0)), "Glass": ("Head", (0, 0.09, 0.1)), "Mask": ("Head", (0, 0.05, 0.112)),
          "BackPack": ("UpperChest", (0, 0.02, -0.13)), "SkateBoardChest": ("UpperChest", (0, 0, -0.16)),
          "LeftBracelet": ("LeftLowerArm", (0, -0.21, 0)), "RightBracelet": ("RightLowerArm", (0, -0.21, 0)),
          "RightPalm": ("RightHand", (0, 0.07, -0.02))}


# For flying head first.
LEVEL_COLLIDER = {"class": "CapsuleCollider", "enabled": False, "radius": 0.28, "height": 1.78}


# Which objects of a model wear or carry what.
SKINS = list(DEFAULT_CLOTHES) + list(OTHER_CLOTHES)
WARDROBE = [{"slot": slot, "renderer": slot + "Skin"} for slot in SKINS]
WARDROBE += [{"slot": "SkateBoardFoot", "placeHolder": "SkateBoardFootPlace"}]
WARDROBE += [{"slot": slot, "placeHolder": "Hips/" + path(holder)[5:] + "/" + slot + "Place"} for slot, (holder, _) in PLACES.items()]


def dressed(hips):
    skin = {"class": "SkinnedMeshRenderer", "rootBone": "Hips", "materials": ["/Materials/Player"]}
    return [hips, {"name": "SkateBoardFootPlace"}] + [{"name": slot + "Skin", "components": [skin]} for slot in SKINS]


def player(name, bodies, components):
    helper = {"class": "PlayerModelHelper", "shadowSettings": ground_shadow("Player"), "clotheObjectsInfo": WARDROBE}
    hips = skeleton("Hips", bodies, "Player", PLACES)
    if not bodies:
        hips.update(layer="Player", components=[LEVEL_COLLIDER])
        helper["hipsOrientedCollider"] = "Hips"
    return {"name": name, "layer": "Player", "components": [helper] + components,
            "children": dressed(hips)}


for character, dress in CHARACTERS.items():
    for slot, garment in DEFAULT_CLOTHES.items():
        write("../Player/Clothes/" + character + garment, {"name": garment, "components": [
            {"class": "SkinnedMeshRenderer", "mesh": mesh(parts(**dress)[slot]), "materials": ["/Materials/Player"]}]})
write("../Player/Model", player("Model", {}, [
    {"class": "CapsuleCollider", "centre": [0, 0.9, 0], "radius": 0.28, "height": 1.78}, "CollisionEnterRouter"]))
write("../Player/FallingModel", player("FallingModel", other_side(BODIES), ["Ragdoll"]))

# Shows in the menu what the player wears.
write("../Shop/Mannequin", {"name": "Mannequin", "components": [
    {"class": "Animator", "controller": "/Shop/MannequinPoses", "avatar": "/Human/Avatar", "updateMode": "Unscaled"},
    {"class": "ShopMannequin", "clotheObjectsInfo": WARDROBE, "weaponPlaceholder": "Hips/" + path("RightHand")[5:] + "/Weapon",
     "itemPlaceholder": "ItemPlace"},
    {"class": "BoxCollider", "enabled": False, "centre": [0, 0.9, 0], "size": [0.7, 1.8, 0.5]}],
    "children": dressed(skeleton("Hips", {}, "Default", PLACES)) + [
        {"name": "ItemPlace", "position": [-0.72, 0, 0.3], "rotation": [0, 195, 0], "scale": [0.45, 0.45, 0.45]}]})


# Bosses move like people, but are larger and of iron.

STEEL, DARK, YELLOW, GLOW = "#7d8692", "#343a44", "#e0a030", "#ff8a3c"


def plate(bone, colour, size, middle, **more):
    return {"kind": "Box", "colour": colour, "bone": bone, "size": size, "middle": middle, "bevel": 0.02, **more}


def drum(bone, colour, size, middle, **more):
    return {"kind": "Cylinder", "colour": colour, "bone": bone, "size": size, "middle": middle, "sides": 12, "bevel": 0.015, **more}


def lamp(bone, colour, size, middle): return plate(bone, colour, size, middle, surface="Lamp", bevel=0)


# A wrecking machine. Its fists are hammers.
TRANSFORMER = [
    plate("Hips", DARK, (0.36, 0.16, 0.26), (0, 0, 0)),
    drum("Spine", DARK, (0.24, 0.2, 0.24), (0, 0.05, 0)),
    plate("UpperChest", YELLOW, (0.5, 0.34, 0.36), (0, 0.0, 0), taper=(1.25, 1.1)),
    plate("UpperChest", DARK, (0.34, 0.05, 0.02), (0, -0.08, 0.185)),
    lamp("UpperChest", GLOW, (0.14, 0.1, 0.03), (0, 0.04, 0.19)),
    plate("UpperChest", DARK, (0.3, 0.3, 0.12), (0, 0.02, -0.22)),
    drum("UpperChest", STEEL, (0.07, 0.34, 0.07), (-0.1, 0.2, -0.23), surface="Metal"),
    plate("Head", YELLOW, (0.2, 0.17, 0.22), (0, 0.06, 0.02), taper=(0.8, 0.8)),
    lamp("Head", GLOW, (0.15, 0.035, 0.02), (0, 0.07, 0.13)),
    drum("Neck", DARK, (0.13, 0.12, 0.13), (0, 0.02, 0)),
    plate("LeftUpperArm", YELLOW, (0.22, 0.18, 0.26), (-0.07, 0.0, 0), taper=(0.8, 0.8)),
    drum("LeftUpperArm", STEEL, (0.11, 0.26, 0.11), (-0.05, -0.16, 0), surface="Metal"),
    plate("LeftLowerArm", DARK, (0.19, 0.22, 0.2), (-0.05, -0.12, 0), taper=(0.8, 0.8)),
    plate("LeftHand", YELLOW, (0.26, 0.2, 0.3), (-0.05, -0.07, 0), bevel=0.03),
    plate("LeftHand", DARK, (0.28, 0.05, 0.32), (-0.05, -0.17, 0)),
    drum("LeftUpperLeg", STEEL, (0.15, 0.36, 0.15), (-0.03, -0.2, 0), surface="Metal"),
    ball("LeftLowerLeg", DARK, (0.19, 0.19, 0.19), (-0.035, 0, 0)),
    plate("LeftLowerLeg", YELLOW, (0.2, 0.34, 0.22), (-0.04, -0.2, 0), taper=(0.85, 0.9)),
    ball("LeftFoot", DARK, (0.17, 0.17, 0.17), (-0.04, 0.02, 0)),
    plate("LeftFoot", DARK, (0.22, 0.1, 0.36), (-0.04, -0.04, 0.05)),
]

# A boiler on legs, with fire in it.
FURNACE = [
    drum("Hips", DARK, (0.4, 0.16, 0.36), (0, 0, 0)),
    {"kind": "Ball", "colour": "#8a4a38", "topColour": "#b5694c", "bone": "Chest", "size": (0.74, 0.74, 0.7), "middle": (0, 0.1, 0.02), "sides": 18},
    drum("Chest", DARK, (0.77, 0.05, 0.73), (0, 0.1, 0.02)),
    drum("Chest", DARK, (0.36, 0.06, 0.36), (0, 0.1, 0.37), turn=(90, 0, 0)),
    *(lamp("Chest", GLOW, (0.24, 0.035, 0.03), (0, 0.02 + 0.07 * i, 0.43)) for i in range(3)),
    drum("UpperChest", DARK, (0.12, 0.36, 0.12), (0.17, 0.3, -0.2)),
    drum("UpperChest", STEEL, (0.16, 0.05, 0.16), (0.17, 0.48, -0.2), surface="Metal"),
    drum("Head", "#c07a4a", (0.22, 0.17, 0.22), (0, 0.08, 0.04), taper=(0.75, 0.75)),
    lamp("Head", "#ffd070", (0.04, 0.04, 0.02), (-0.05, 0.07, 0.14)), lamp("Head", "#ffd070", (0.04, 0.04, 0.02), (0.05, 0.07, 0.14)),
    ball("LeftUpperArm", DARK, (0.22, 0.22, 0.22), (-0.12, 0.0, 0)),
    drum("LeftUpperArm", STEEL, (0.11, 0.28, 0.11), (-0.12, -0.14, 0), surface="Metal"),
    drum("LeftLowerArm", "#8a4a38", (0.16, 0.24, 0.16), (-0.12, -0.13, 0)),
    drum("LeftHand", DARK, (0.2, 0.14, 0.2), (-0.12, -0.05, 0)),
    drum("LeftHand", GLOW, (0.13, 0.02, 0.13), (-0.12, -0.13, 0), surface="Lamp"),
    drum("LeftUpperLeg", STEEL, (0.14, 0.38, 0.14), (-0.05, -0.2, 0), surface="Metal"),
    ball("LeftLowerLeg", DARK, (0.19, 0.19, 0.19), (-0.05, 0, 0)),
    drum("LeftLowerLeg", "#8a4a38", (0.2, 0.32, 0.2), (-0.05, -0.2, 0)),
    ball("LeftFoot", DARK, (0.17, 0.17, 0.17), (-0.05, 0.02, 0)),
    plate("LeftFoot", DARK, (0.2, 0.1, 0.32), (-0.05, -0.04, 0.04)),
]

for name, shapes, size, width in (("Transformer", TRANSFORMER, 1.9, 0.42), ("Furnace", FURNACE, 1.5, 0.44)):
    write("../Boss/" + name + "Body", mesh(shapes))
    body = figure(name, [HELPER, {"class": "CapsuleCollider", "centre": [0, 0.92, 0], "radius": width, "height": 1.84},
                         "CollisionEnterRouter", "Hittable"], {}, "/Boss/" + name + "Body")
    write("../Boss/" + name, {**body, "layer": "NPC", "scale": size})
