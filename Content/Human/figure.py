"""The shapes of the human figure and its clothes, and how they are written."""
import json
import os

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


def finger(skin, aside, length):
    """All four bend like the middle one."""
    knuckle = ("LeftMiddleIntermediate", "LeftMiddleProximal")
    return tube(skin, ("LeftHand", (0, -0.07, aside), (0.026, 0.02)), ("LeftMiddleProximal", (0, -0.015, aside), (0.026, 0.0215)),
                (knuckle, (0, 0.012 * (1 - length), aside), (0.024, 0.021)),
                ("LeftMiddleIntermediate", (0, -0.028 * length, aside * 0.97), (0.021, 0.019)),
                ("LeftMiddleIntermediate", (0, 0.012 - 0.06 * length, aside * 0.94), (0.01, 0.01)), sides=7)


def parts(skin, hair, shirt, trousers, shoes, sleeves="Short", hairstyle="Short", hat=None, waist=1.0, eyes=None):
    """The shapes of a dressed figure by the places that clothes can take. Only the left one of a pair. A waist below 1 is
    slimmer, with a fuller chest above it. Only the eyes of the dead have a colour: they shine."""
    bust = 0.12 * (1 - waist)
    arm = skin if sleeves == "None" else shirt
    cuff = (0.106, 0.114) if sleeves == "Short" else (0.0865, 0.0935)
    forearm = shirt if sleeves == "Long" else skin
    elbow = ("LeftLowerArm", "LeftUpperArm")
    shoulder = ("LeftUpperArm", "LeftShoulder")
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
            *(part for side in (-1, 1) for part in (
                ball("Head", "#26221e" if eyes else "#f6f1ea", (0.036, 0.019, 0.011), (side * 0.034, 0.088, 0.1015)),
                ball("Head", eyes or "#3a2a26", (0.018, 0.0195, 0.011), (side * 0.033, 0.0885, 0.105), **({"surface": "Lamp"} if eyes else {})),
                ball("Head", hair, (0.04, 0.009, 0.012), (side * 0.035, 0.108, 0.104)))),
            *(ball("Head", "#b5705f", (0.027, 0.008, 0.012), (side * 0.0105, 0.031, 0.106), turn=(0, 0, side * 14)) for side in (-1, 1)),
            ball("Head", skin, (0.02, 0.05, 0.034), (-0.083, 0.075, 0.01)),
            ball("Head", skin, (0.02, 0.05, 0.034), (0.083, 0.075, 0.01)),
        ],
        "Body": [
            tube(shirt, ("Hips", (0, 0.035, 0.0), (0.325, 0.23)), ("Hips", (0, 0.07, 0.0), (0.31, 0.215)),
                 ("Spine", (0, 0.05, 0.005), (0.292 * waist, 0.205 * waist)), ("Chest", (0, 0.02, 0.008), (0.315 * (0.4 + 0.6 * waist), 0.22)),
                 ("UpperChest", (0, -0.01, 0.01 + bust), (0.345, 0.236 + bust)), ("UpperChest", (0, 0.06, 0.003 + bust / 2), (0.36, 0.22 + bust / 2)),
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
                 ("LeftMiddleProximal", (0, -0.012, 0), (0.026, 0.072)), sides=10),
            *(finger(skin, 0.0315 - 0.021 * i, length) for i, length in enumerate((0.9, 1.0, 0.94, 0.74))),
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

# The characters that the player can be.
CHARACTERS = {
    "Default": DRESS,
    "First": dict(skin="#c98f6b", hair="#2e2320", shirt="#c8476f", trousers="#34406a", shoes="#f0eee8", hairstyle="Long"),
    "Second": dict(skin="#7a4f38", hair="#1d1715", shirt="#e2a52e", trousers="#3b3f46", shoes="#e8e4dc"),
    "Third": dict(skin="#f0cdb4", hair="#d98a3d", shirt="#3f9a7c", trousers="#5b4a6b", shoes="#3a2c30", hairstyle="Long"),
}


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
