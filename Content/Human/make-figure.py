#!/usr/bin/env python3
"""Writes the human figure: Avatar.json (its bones), Body.json (how it looks), Figure.json (for animation) and
FallingFigure.json (with a body on each larger bone, for physics). Run it after changing anything here or in rig.py.
"""
import json
import os
import sys

sys.dont_write_bytecode = True
from rig import BONES, add

FOLDER = os.path.dirname(os.path.abspath(__file__))

# Hands are held by their own axes: y along the fingers, so that what they grip knows its place.
TURNS = {"LeftHand": (180, 0, 0), "RightHand": (180, 0, 0)}
GRIP = (-90, 0, 0)  # from the hand to a thing in it: forward along the barrel, up along the thumb


def tube(colour, *rings, **more):
    """A smooth skin. Each ring: bone or bones, its middle as seen from the (first) bone, its width and depth."""
    return {"kind": "Tube", "colour": colour, "rings": rings, "sides": 12, **more}


def ball(bone, colour, size, middle, **more):
    return {"kind": "Ball", "colour": colour, "bone": bone, "size": size, "middle": middle, "sides": 10, **more}


def parts(skin, hair, shirt, trousers, shoes, sleeves="Short", hairstyle="Short", hat=None):
    """The shapes of a dressed figure by the places that clothes can take. Only the left one of a pair."""
    arm = skin if sleeves == "None" else shirt
    cuff = (0.106, 0.114) if sleeves == "Short" else (0.0865, 0.0935)
    forearm = shirt if sleeves == "Long" else skin
    elbow = ("LeftLowerArm", "LeftUpperArm")
    shoulder = ("LeftUpperArm", "LeftShoulder")
    knuckle = ("LeftMiddleIntermediate", "LeftMiddleProximal")
    knee = ("LeftLowerLeg", "LeftUpperLeg")
    result = {
        "Head": [
            tube(skin, ("UpperChest", (0, 0.11, 0), (0.12, 0.12)), ("Neck", (0, 0.02, 0.005), (0.105, 0.11)),
                 ("Neck", (0, 0.09, 0.015), (0.1, 0.11))),
            tube(skin, ("Head", (0, -0.018, 0.045), (0.06, 0.07)), ("Head", (0, 0.0, 0.035), (0.115, 0.135)),
                 ("Head", (0, 0.035, 0.022), (0.146, 0.176)), ("Head", (0, 0.085, 0.014), (0.16, 0.194)),
                 ("Head", (0, 0.14, 0.008), (0.162, 0.196)), ("Head", (0, 0.19, 0.0), (0.13, 0.16)),
                 ("Head", (0, 0.205, 0.0), (0.06, 0.08)), sides=16),
            tube(skin, ("Head", (0, 0.045, 0.112), (0.036, 0.034)), ("Head", (0, 0.062, 0.113), (0.03, 0.03)),
                 ("Head", (0, 0.1, 0.106), (0.016, 0.014)), sides=8),
            ball("Head", "#3a2a26", (0.02, 0.024, 0.012), (-0.034, 0.088, 0.104)),
            ball("Head", "#3a2a26", (0.02, 0.024, 0.012), (0.034, 0.088, 0.104)),
            ball("Head", hair, (0.034, 0.008, 0.012), (-0.035, 0.111, 0.103)),
            ball("Head", hair, (0.034, 0.008, 0.012), (0.035, 0.111, 0.103)),
            ball("Head", "#b5705f", (0.042, 0.008, 0.012), (0, 0.03, 0.107)),
            ball("Head", skin, (0.02, 0.05, 0.034), (-0.083, 0.075, 0.01)),
            ball("Head", skin, (0.02, 0.05, 0.034), (0.083, 0.075, 0.01)),
        ],
        "Body": [
            tube(shirt, ("Hips", (0, 0.035, 0.0), (0.325, 0.23)), ("Hips", (0, 0.07, 0.0), (0.31, 0.215)),
                 ("Spine", (0, 0.05, 0.005), (0.292, 0.205)), ("Chest", (0, 0.02, 0.008), (0.315, 0.22)),
                 ("UpperChest", (0, -0.01, 0.01), (0.345, 0.236)), ("UpperChest", (0, 0.06, 0.003), (0.36, 0.22)),
                 ("UpperChest", (0, 0.105, -0.002), (0.335, 0.17)), ("UpperChest", (0, 0.13, -0.002), (0.25, 0.145)),
                 ("UpperChest", (0, 0.15, 0), (0.16, 0.135)),
                 ("UpperChest", (0, 0.162, 0), (0.12, 0.12)), sides=18),
        ],
        "Arms": [
            tube(arm, (shoulder, (0.028, 0.032, 0), (0.05, 0.07)), (shoulder, (0.016, 0.022, 0), (0.085, 0.1)),
                 ("LeftUpperArm", (0.006, -0.012, 0), (0.108, 0.118)), ("LeftUpperArm", (0, -0.07, 0), (0.108, 0.118)),
                 ("LeftUpperArm", (0, -0.18, 0), cuff), ("LeftUpperArm", (0, -0.18, 0), (0.08, 0.085))),
        ],
        "Forearms": [
            tube(forearm, ("LeftUpperArm", (0, -0.16, 0), (0.085, 0.092)), ("LeftUpperArm", (0, -0.23, 0), (0.083, 0.088)),
                 (elbow, (0, 0, 0), (0.08, 0.084)), ("LeftLowerArm", (0, -0.06, 0), (0.085, 0.09)),
                 ("LeftLowerArm", (0, -0.15, 0), (0.068, 0.076)), ("LeftLowerArm", (0, -0.23, 0), (0.05, 0.06)),
                 ("LeftLowerArm", (0, -0.23, 0), (0.04, 0.05))),
        ],
        "Hands": [
            tube(skin, ("LeftLowerArm", (0, -0.2, 0), (0.04, 0.05)), ("LeftLowerArm", (0, -0.225, 0), (0.049, 0.059)),
                 ("LeftHand", (0, -0.01, 0), (0.042, 0.06)),
                 ("LeftHand", (0, -0.045, 0.002), (0.04, 0.084)), ("LeftHand", (0, -0.078, 0.0), (0.036, 0.084)),
                 ("LeftMiddleProximal", (0, -0.018, 0), (0.034, 0.08)), (knuckle, (0, 0, 0), (0.032, 0.078)),
                 ("LeftMiddleIntermediate", (0, -0.024, 0), (0.028, 0.07)), ("LeftMiddleIntermediate", (0, -0.045, 0), (0.018, 0.05)),
                 sides=10),
            tube(skin, ("LeftHand", (0.0, -0.02, 0.012), (0.03, 0.03)), ("LeftThumbProximal", (0, -0.01, 0.004), (0.03, 0.03)),
                 ("LeftThumbProximal", (0, -0.04, 0.01), (0.026, 0.026)), ("LeftThumbProximal", (0, -0.056, 0.012), (0.014, 0.014)),
                 sides=8),
        ],
        "Thighs": [
            tube(trousers, ("Hips", (0, -0.085, 0), (0.2, 0.17)), ("Hips", (0, -0.05, 0), (0.31, 0.215)),
                 ("Hips", (0, 0.0, 0), (0.325, 0.228)), ("Hips", (0, 0.06, 0), (0.3, 0.205)), sides=18),
            tube(trousers, ("Hips", (-0.08, -0.02, 0), (0.13, 0.17)), ("LeftUpperLeg", (0.004, -0.03, 0), (0.172, 0.2)),
                 ("LeftUpperLeg", (0.002, -0.12, 0), (0.17, 0.186)), ("LeftUpperLeg", (0, -0.27, 0.0), (0.145, 0.158)),
                 ("LeftUpperLeg", (0, -0.37, 0.0), (0.13, 0.142)), (knee, (0, 0, 0.002), (0.124, 0.136)),
                 ("LeftLowerLeg", (0, -0.055, -0.003), (0.127, 0.139)), ("LeftLowerLeg", (0, -0.055, -0.003), (0.11, 0.12))),
        ],
        "Shins": [
            tube(trousers, ("LeftLowerLeg", (0, -0.03, -0.003), (0.1, 0.11)), ("LeftLowerLeg", (0, -0.05, -0.003), (0.1255, 0.1375)),
                 ("LeftLowerLeg", (0, -0.15, -0.012), (0.122, 0.138)), ("LeftLowerLeg", (0, -0.27, -0.006), (0.108, 0.12)),
                 ("LeftLowerLeg", (0, -0.37, 0), (0.108, 0.12)), ("LeftLowerLeg", (0, -0.375, 0), (0.085, 0.095))),
        ],
        "Foots": [
            tube(shoes, ("LeftFoot", (0, -0.055, -0.06), (0.05, 0.045)), ("LeftFoot", (0, -0.048, -0.052), (0.078, 0.08)),
                 ("LeftFoot", (0, -0.038, -0.01), (0.088, 0.102)), ("LeftFoot", (0, -0.046, 0.05), (0.092, 0.086)),
                 (("LeftToes", "LeftFoot"), (0, 0.004, 0.0), (0.102, 0.066)), ("LeftToes", (0, -0.002, 0.05), (0.094, 0.054)),
                 ("LeftToes", (0, -0.008, 0.08), (0.054, 0.036)), turn=(90, 0, 0)),
            tube(shoes, ("LeftLowerLeg", (0, -0.33, 0), (0.07, 0.08)), ("LeftFoot", (0, -0.03, 0.0), (0.075, 0.09))),
        ],
    }
    if hairstyle != "None":
        result["Head"] += [
            tube(hair, ("Head", (0, 0.06, -0.045), (0.15, 0.09)), ("Head", (0, 0.1, -0.032), (0.176, 0.142)),
                 ("Head", (0, 0.142, -0.012), (0.18, 0.19)), ("Head", (0, 0.17, 0.006), (0.172, 0.2)),
                 ("Head", (0, 0.205, 0.0), (0.135, 0.165)), ("Head", (0, 0.222, -0.004), (0.06, 0.08)), sides=16),
        ]
    if hairstyle == "Long":
        result["Head"] += [
            tube(hair, ("UpperChest", (0, 0.09, -0.1), (0.1, 0.03)), ("UpperChest", (0, 0.14, -0.09), (0.16, 0.06)),
                 ("Head", (0, 0.0, -0.06), (0.178, 0.09)), ("Head", (0, 0.08, -0.035), (0.186, 0.14)),
                 ("Head", (0, 0.15, -0.02), (0.17, 0.16)), sides=14),
        ]
    if hat:
        result["Head"] += [
            tube(hat, ("Head", (0, 0.135, 0.0), (0.19, 0.215)), ("Head", (0, 0.175, 0.0), (0.19, 0.215)),
                 ("Head", (0, 0.215, -0.002), (0.16, 0.185)), ("Head", (0, 0.235, -0.004), (0.08, 0.1)), sides=16),
            ball("Head", hat, (0.15, 0.018, 0.13), (0, 0.138, 0.1)),
        ]
    return result


DRESS = dict(skin="#d9a588", hair="#4a3527", shirt="#3f7fb5", trousers="#39435a", shoes="#2c2a2e")

# Other people; what is left out is as above.
PEOPLE = {
    "Alma": dict(skin="#c98f6b", hair="#2e2320", shirt="#c8553d", trousers="#4b5a6b", shoes="#e8e4dc", hairstyle="Long"),
    "Bruno": dict(skin="#e0b196", hair="#8a5a33", shirt="#e0dccf", trousers="#7d6b55", shoes="#4a3527", sleeves="Long"),
    "Chidi": dict(skin="#7a4f38", hair="#1d1715", shirt="#e2b33c", trousers="#3b3f46", shoes="#f0eee8"),
    "Dora": dict(skin="#e6bda4", hair="#c9a25a", shirt="#7c5aa6", trousers="#2f3440", hairstyle="Long", sleeves="Long"),
    "Emil": dict(skin="#d3a082", hair="#9a9690", shirt="#5b7f57", trousers="#8c8471", shoes="#5a4636", sleeves="Long"),
    "Farah": dict(skin="#a9744f", hair="#201816", shirt="#e88fa2", trousers="#e6e2d8", shoes="#b5544a", hairstyle="Long"),
    "Worker": dict(skin="#c08a68", shirt="#f08a24", trousers="#2f4a6d", shoes="#5a4024", hat="#f2c531"),
    "Police": dict(skin="#d9a588", shirt="#2b3f6b", trousers="#1f2738", sleeves="Long", hat="#1b2338"),
    "Gangster": dict(skin="#b98463", shirt="#2a2a2c", trousers="#5a2230", hairstyle="None", sleeves="None"),
    "Rocker": dict(skin="#d8a98c", hair="#6b2f22", shirt="#8a3038", trousers="#23262e", hairstyle="Long", sleeves="None"),
    "Dealer": dict(skin="#8a5b41", hair="#17120f", shirt="#5c4a7a", trousers="#2c2c34", shoes="#e6e0d2", sleeves="Long"),
    "Soldier": dict(skin="#c79a7c", hair="#3a2c22", shirt="#66704a", trousers="#59613f", shoes="#3a3128", sleeves="Long", hat="#4f5738"),
    "Undead": dict(skin="#8fa684", hair="#3d4238", shirt="#6e6a5c", trousers="#4a4640", shoes="#38342f"),
    "Burnt": dict(skin="#38302c", hair="#1c1816", shirt="#2a2522", trousers="#231f1d", shoes="#1a1716", hairstyle="None"),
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


def mirrored(shape):
    def turn(name): return tuple(map(turn, name)) if isinstance(name, tuple) else name.replace("Left", "Right")
    if "rings" not in shape:
        return {**shape, "bone": turn(shape["bone"]), "middle": (-shape["middle"][0], *shape["middle"][1:])}
    return {**shape, "rings": [(turn(bone), (-at[0], *at[1:]), size) for bone, at, size in shape["rings"]]}


def is_left(shape): return "Left" in json.dumps(shape)


def placed(shape):
    """As the mesh wants it: seen from the ground, tubes that are turned seen from their own axes."""
    shape = dict(shape)
    if "rings" in shape:
        rings = []
        for bone, at, size in shape["rings"]:
            first, other = bone if isinstance(bone, tuple) else (bone, None)
            x, y, z = add(place(first), at)
            at = (x, z, -y) if "turn" in shape else (x, y, z)
            rings.append({"bone": first, **({"otherBone": other} if other else {}), "at": rounded(at), "size": size})
        shape["rings"] = rings
    else:
        middle = shape.pop("middle")
        shape["at"] = rounded(add(place(shape["bone"]), add(middle, (0, -shape["size"][1] / 2, 0))))
    return shape


def mesh(shapes):
    shapes = shapes + [mirrored(shape) for shape in shapes if is_left(shape)]
    bones = [{"name": bone, "at": rounded(place(bone)), **({"turn": TURNS[bone]} if bone in TURNS else {})} for bone in BONES]
    return {"class": "Mesh", "bones": bones, "shapes": [placed(shape) for shape in shapes]}


def look(**dress): return mesh(sum(parts(**{**DRESS, **dress}).values(), []))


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
        result["components"] = [collider, {"class": "Rigidbody", "mass": mass, "angularDamping": 0.5, "smooth": True}, "CollisionEnterRouter"]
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
    body = {"class": "SkinnedMeshRenderer", "mesh": skin, "rootBone": "Hips", "materials": ["/Materials/Figure"]}
    return {"name": name, "components": components + [body], "children": [skeleton("Hips", bodies)]}


write("Avatar", {"class": "Avatar", "bones": [
    {"bone": bone, "position": local(bone)["position"], **({"rotation": TURNS[bone]} if bone in TURNS else {})} for bone in BONES]})
write("Body", look())
for name, dress in PEOPLE.items():
    write("People/" + name + "Body", look(**dress))
    for suffix in ("", "Falling"):
        write("People/" + suffix + name, {"template": "/Human/" + (suffix + "Figure" if suffix else "Person"), "name": suffix + name, "components": [
            {"class": "SkinnedMeshRenderer", "mesh": "/Human/People/" + name + "Body"}]})
HELPER = {"class": "ModelHelper", "shadowSettings": ground_shadow("Npc")}
write("Figure", figure("Figure", [HELPER], {}))
write("Person", {"template": "/Human/Figure", "name": "Person", "layer": "NPC", "components": [
    {"class": "CapsuleCollider", "centre": [0, 0.9, 0], "radius": 0.36, "height": 1.78}, "CollisionEnterRouter", "Hittable"]})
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
PLACES = {"Hat": ("Head", (0, 0.2, 0)), "Glass": ("Head", (0, 0.09, 0.1)), "Mask": ("Head", (0, 0.05, 0.1)),
          "BackPack": ("UpperChest", (0, 0.02, -0.13)), "SkateBoardChest": ("UpperChest", (0, 0, -0.16)),
          "LeftBracelet": ("LeftLowerArm", (0, -0.21, 0)), "RightBracelet": ("RightLowerArm", (0, -0.21, 0)),
          "RightPalm": ("RightHand", (0, 0.07, -0.02))}


# For flying head first.
LEVEL_COLLIDER = {"class": "CapsuleCollider", "enabled": False, "radius": 0.28, "height": 1.78}


def player(name, bodies, components):
    slots = list(DEFAULT_CLOTHES) + list(OTHER_CLOTHES)
    table = [{"slot": slot, "renderer": slot + "Skin"} for slot in slots]
    table += [{"slot": "SkateBoardFoot", "placeHolder": "SkateBoardFootPlace"}]
    table += [{"slot": slot, "placeHolder": "Hips/" + path(holder)[5:] + "/" + slot + "Place"} for slot, (holder, _) in PLACES.items()]
    skin = {"class": "SkinnedMeshRenderer", "rootBone": "Hips", "materials": ["/Materials/Figure"]}
    helper = {"class": "PlayerModelHelper", "shadowSettings": ground_shadow("Player"), "clotheObjectsInfo": table}
    hips = skeleton("Hips", bodies, "Player", PLACES)
    if not bodies:
        hips.update(layer="Player", components=[LEVEL_COLLIDER])
        helper["hipsOrientedCollider"] = "Hips"
    return {"name": name, "layer": "Player", "components": [helper] + components,
            "children": [hips, {"name": "SkateBoardFootPlace"}] + [{"name": slot + "Skin", "components": [skin]} for slot in slots]}


for slot, garment in DEFAULT_CLOTHES.items():
    write("../Player/Clothes/Default" + garment, {"name": garment, "components": [
        {"class": "SkinnedMeshRenderer", "mesh": mesh(parts(**DRESS)[slot]), "materials": ["/Materials/Figure"]}]})
write("../Player/Model", player("Model", {}, [
    {"class": "CapsuleCollider", "centre": [0, 0.9, 0], "radius": 0.28, "height": 1.78}, "CollisionEnterRouter"]))
write("../Player/FallingModel", player("FallingModel", other_side(BODIES), ["Ragdoll"]))
