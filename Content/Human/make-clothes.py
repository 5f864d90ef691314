#!/usr/bin/env python3
"""Makes the clothes that the shop sells: their models in Player/Clothes, and their entries in Databases/Clothes.json. Run
Shop/make-icons.py afterwards. Names, prices and slots are in the table at the end.
"""
import sys

sys.dont_write_bytecode = True
from figure import *

SKIN = DRESS["skin"]
WHITE, BLACK, GOLD, STEEL, GLOW = "#f2eee4", "#1d1c22", "#e8b53a", "#9aa4b0", "#6fe8ff"


# Worn on the body: shapes of the figure, somewhat wider, with things on them

def part(slot, **dress): return parts(**{**DRESS, **dress})[slot]


def wider(shape, more, **changes):
    if "rings" not in shape:
        return {**shape, **changes}
    return {**shape, **changes, "rings": [(bone, at, (size[0] + more, size[1] + more)) for bone, at, size in shape["rings"]]}


def first(bone):
    """The one from which a ring is measured that moves with two."""
    return bone[0] if isinstance(bone, tuple) else bone


def at_height(shape, y):
    """The ring of an upright tube at a height above the ground. It moves with the rings on both sides of it."""
    heights = [(bone, add(place(first(bone)), at), size) for bone, at, size in shape["rings"]]
    for (below, low, small), (above, high, large) in zip(heights, heights[1:]):
        if low[1] <= y <= high[1]:
            t = (y - low[1]) / max(high[1] - low[1], 1e-6)
            middle = tuple(a + (b - a) * t for a, b in zip(low, high))
            size = tuple(a + (b - a) * t for a, b in zip(small, large))
            bone = below if below == above or t < 0.25 else above if t > 0.75 else (below, above)
            return bone, tuple(a - b for a, b in zip(middle, place(first(bone)))), size
    raise ValueError(y)


def with_rings(shape, heights):
    """The same shape; but what lies on it at these heights stays on it when he bends."""
    rings = [*shape["rings"], *(at_height(shape, y) for y in heights)]
    return {**shape, "rings": sorted(rings, key=lambda ring: place(first(ring[0]))[1] + ring[1][1])}


TORSO = part("Body")[0]


def hoop(colour, low, high, more=0.008, **look):
    """A band around the body between two heights."""
    return wider(tube(colour, *(at_height(TORSO, low + (high - low) * i / 3) for i in range(4)), sides=18), more, **look)


def on_chest(colour, size, x, y, lift=0.004, **look):
    """A flat thing before the chest, at a height above the ground."""
    bone, middle, (width, depth) = at_height(TORSO, y)
    front = depth / 2 * max(0.0, 1 - (2 * x / width) ** 2) ** 0.5
    return ball(first(bone), colour, size, (middle[0] + x, middle[1], middle[2] + front + lift), **look)


def box(bone, colour, size, middle, **look):
    return {"kind": "Box", "colour": colour, "bone": bone, "size": size, "middle": middle, "bevel": min(size) * 0.2, **look}


def top(colour, sleeve, more=0.006, cuff=None, **look):
    """A shirt with its sleeves: "Short" or "Long"."""
    result = [wider(shape, more, **look) for shape in part("Body", shirt=colour)]
    result += [wider(shape, more, **look) for shape in part("Arms", shirt=colour, sleeves=sleeve)]
    forearms = part("Forearms", shirt=colour, sleeves=sleeve)
    result += [wider(shape, more if sleeve == "Long" else 0, **(look if sleeve == "Long" else {})) for shape in forearms]
    if cuff:
        result.append(tube(cuff, ("LeftLowerArm", (0, -0.195, 0), (0.062, 0.072)), ("LeftLowerArm", (0, -0.2, 0), (0.07, 0.08)),
                           ("LeftLowerArm", (0, -0.232, 0), (0.066, 0.076)), ("LeftLowerArm", (0, -0.234, 0), (0.04, 0.05))))
    return result


def legs(colour, more=0.004, **look):
    return [wider(shape, more, **look) for slot in ("Thighs", "Shins") for shape in part(slot, trousers=colour)]


def shoes(colour, more=0.004, **look): return [wider(shape, more, **look) for shape in part("Foots", shoes=colour)]


def soles(colour, height=0.03, more=0.012):
    return [tube(colour, ("LeftFoot", (0, -0.055 - height * 0.3, -0.066), (0.05, height)), ("LeftFoot", (0, -0.073, -0.055), (0.086 + more, height)),
                 ("LeftFoot", (0, -0.073, 0.04), (0.092 + more, height)), (("LeftToes", "LeftFoot"), (0, -0.013, 0.0), (0.104 + more, height)),
                 ("LeftToes", (0, -0.013, 0.055), (0.094 + more, height)), ("LeftToes", (0, -0.013, 0.088), (0.05, height)), turn=(90, 0, 0))]


def strip(colour, *points, lift=0.003, depth=0.016, **look):
    """Cloth that lies on the chest, from the lowest point up. Each: x, height above the ground, width."""
    rings = []
    for (x0, y0, w0), (x1, y1, w1) in zip(points, points[1:]):
        steps = max(1, round((y1 - y0) / 0.03))
        rings += [(x0 + (x1 - x0) * i / steps, y0 + (y1 - y0) * i / steps, w0 + (w1 - w0) * i / steps) for i in range(steps)]
    shape = []
    for x, y, width in rings + [points[-1]]:
        bone, middle, (wide, deep) = at_height(TORSO, y)
        front = deep / 2 * max(0.0, 1 - (2 * x / wide) ** 2) ** 0.5
        shape.append((bone, (middle[0] + x, middle[1], middle[2] + front + lift), (width, depth)))
    return tube(colour, *shape, sides=8, **look)


def seam(colour, low, high, width=0.012, lift=0.008, **look): return strip(colour, (*low, width), (*high, width), lift=lift, **look)


def striped_top():
    stripes = (1.07, 1.13, 1.19, 1.25, 1.31, 1.37)
    shirt, *sleeves = top("#f4f0e6", "Short")
    return [with_rings(shirt, [y + 0.022 * i / 3 for y in stripes for i in range(4)]), *sleeves, *(hoop("#2c4a7c", y, y + 0.022) for y in stripes)]


def hoodie():
    cloth = "#e2a32e"
    return top(cloth, "Long", 0.022, cuff="#c98a1e") + [
        hoop("#c98a1e", 1.012, 1.05, 0.028),
        box("Chest", "#c98a1e", (0.2, 0.1, 0.02), (0, -0.05, 0.128)),
        tube(cloth, ("UpperChest", (0, 0.075, -0.12), (0.16, 0.05)), ("UpperChest", (0, 0.115, -0.085), (0.25, 0.13)),
             ("UpperChest", (0, 0.16, -0.045), (0.235, 0.18)), ("UpperChest", (0, 0.185, -0.035), (0.17, 0.16)), sides=16),
        seam(WHITE, (-0.04, 1.33), (-0.035, 1.44), lift=0.014), seam(WHITE, (0.04, 1.35), (0.035, 1.44), lift=0.014)]


def leather_jacket():
    cloth = "#2b2628"
    return top(cloth, "Long", 0.02, cuff="#3d3638") + [
        strip("#e9e4da", (0, 1.05, 0.05), (0, 1.25, 0.06), (0, 1.47, 0.1), lift=0.01),
        strip("#4a4144", (-0.045, 1.05, 0.034), (-0.05, 1.25, 0.05), (-0.066, 1.47, 0.03), lift=0.014), strip("#4a4144", (0.045, 1.05, 0.034), (0.05, 1.25, 0.05), (0.066, 1.47, 0.03), lift=0.014),
        seam(STEEL, (-0.028, 1.05), (-0.026, 1.26), 0.007, 0.014, surface="Metal"), seam(STEEL, (-0.12, 1.28), (-0.09, 1.34), 0.008, 0.012, surface="Metal"),
        hoop("#3d3638", 1.012, 1.045, 0.026), on_chest(STEEL, (0.03, 0.022, 0.012), 0, 1.028, lift=0.012, surface="Metal"),
        tube("#3d3638", ("UpperChest", (0, 0.13, 0), (0.2, 0.17)), ("UpperChest", (0, 0.165, -0.004), (0.165, 0.165)),
             ("UpperChest", (0, 0.185, -0.01), (0.155, 0.155)), ("UpperChest", (0, 0.186, -0.01), (0.13, 0.13)), sides=16)]


def hawaiian_shirt():
    flowers = [(-0.1, 1.1, 0), (0.06, 1.14, 1), (-0.04, 1.21, 2), (0.12, 1.24, 0), (-0.13, 1.3, 1), (0.05, 1.33, 2), (-0.07, 1.39, 0), (0.13, 1.4, 1)]
    colours = ("#fff3dc", "#ffd23f", "#ff8fa8")
    result = top("#149a94", "Short", 0.016)
    for x, y, kind in flowers:
        result += [on_chest(colours[kind], (0.026, 0.026, 0.01), x + dx, y + dy) for dx, dy in ((0.014, 0), (-0.014, 0), (0, 0.014), (0, -0.014))]
        result.append(on_chest("#e8552e", (0.014, 0.014, 0.014), x, y))
    leaf = ball("LeftUpperArm", "#fff3dc", (0.014, 0.04, 0.04), (-0.062, -0.1, 0.0))
    return result + [leaf, strip(SKIN, (0, 1.38, 0.01), (0, 1.475, 0.1), lift=0.01), strip("#0f7a76", (-0.01, 1.37, 0.012), (-0.062, 1.475, 0.026), lift=0.014),
                     strip("#0f7a76", (0.01, 1.37, 0.012), (0.062, 1.475, 0.026), lift=0.014)]


def suit_jacket():
    cloth, lapel = "#27365c", "#1d2947"
    return top(cloth, "Long", 0.018, cuff=WHITE) + [
        strip(WHITE, (0, 1.2, 0.01), (0, 1.3, 0.06), (0, 1.475, 0.12), lift=0.006),
        strip("#c8324a", (0, 1.2, 0.012), (0, 1.24, 0.042), (0, 1.44, 0.024), lift=0.013),
        on_chest("#c8324a", (0.034, 0.028, 0.022), 0, 1.445, lift=0.016),
        strip(lapel, (-0.01, 1.18, 0.02), (-0.048, 1.33, 0.055), (-0.075, 1.47, 0.026), lift=0.012), strip(lapel, (0.01, 1.18, 0.02), (0.048, 1.33, 0.055), (0.075, 1.47, 0.026), lift=0.012),
        on_chest(GOLD, (0.014, 0.014, 0.01), 0, 1.17, lift=0.008, surface="Metal"), on_chest(GOLD, (0.014, 0.014, 0.01), 0, 1.11, lift=0.008, surface="Metal"),
        on_chest(WHITE, (0.04, 0.014, 0.012), -0.1, 1.36)]


BELT = [tube("#5a3a22", ("Hips", (0, 0.032, 0), (0.32, 0.22)), ("Hips", (0, 0.034, 0), (0.335, 0.238)), ("Hips", (0, 0.062, 0), (0.33, 0.234)),
             ("Hips", (0, 0.064, 0), (0.3, 0.2)), sides=18), ball("Hips", GOLD, (0.04, 0.03, 0.014), (0, 0.048, 0.118), surface="Metal")]


def jeans():
    turn_up = tube("#8fb2d6", ("LeftLowerLeg", (0, -0.322, 0), (0.1, 0.11)), ("LeftLowerLeg", (0, -0.325, 0), (0.124, 0.136)),
                   ("LeftLowerLeg", (0, -0.372, 0), (0.124, 0.136)), ("LeftLowerLeg", (0, -0.374, 0), (0.085, 0.095)))
    patch = ball("LeftUpperLeg", "#7ea4cc", (0.07, 0.09, 0.012), (0, -0.31, 0.072))
    return legs("#3f67a0") + BELT + [turn_up, patch]


def shorts():
    cloth = "#e8734a"
    hem = tube("#fff3dc", ("LeftUpperLeg", (0, -0.268, 0), (0.13, 0.14)), ("LeftUpperLeg", (0, -0.27, 0), (0.166, 0.18)),
               ("LeftUpperLeg", (0, -0.292, 0), (0.166, 0.18)), ("LeftUpperLeg", (0, -0.294, 0), (0.11, 0.12)))
    thighs = part("Thighs", trousers=cloth)
    bare = {**thighs[1], "colour": SKIN, "rings": thighs[1]["rings"][2:]}
    cut = wider({**thighs[1], "rings": thighs[1]["rings"][:4]}, 0.02)
    return [wider(thighs[0], 0.008), wider(bare, -0.012), cut, hem] + [wider(shape, -0.012) for shape in part("Shins", trousers=SKIN)]


def cargo_trousers():
    cloth, dark = "#6f7550", "#585e3e"
    pocket = box("LeftUpperLeg", dark, (0.03, 0.13, 0.11), (-0.088, -0.24, 0))
    flap = box("LeftUpperLeg", "#7d8460", (0.036, 0.035, 0.118), (-0.088, -0.19, 0))
    knee = ball("LeftLowerLeg", dark, (0.1, 0.13, 0.03), (0, -0.005, 0.062))
    return legs(cloth, 0.018) + BELT + [pocket, flap, knee]


def suit_trousers():
    crease = tube("#1b2643", ("LeftUpperLeg", (0, -0.08, 0.09), (0.008, 0.012)), ("LeftUpperLeg", (0, -0.36, 0.07), (0.008, 0.012)),
                  ("LeftLowerLeg", (0, -0.15, 0.058), (0.008, 0.012)), ("LeftLowerLeg", (0, -0.37, 0.062), (0.008, 0.012)), sides=6)
    return legs("#27365c", 0.002) + BELT + [crease]


def basketball_shoes():
    collar = tube("#d83a3a", ("LeftLowerLeg", (0, -0.315, 0), (0.08, 0.09)), ("LeftLowerLeg", (0, -0.318, 0), (0.094, 0.104)),
                  ("LeftLowerLeg", (0, -0.38, 0), (0.096, 0.108)), ("LeftFoot", (0, -0.02, 0), (0.098, 0.12)))
    laces = [ball("LeftFoot", WHITE, (0.05, 0.01, 0.012), (0, 0.006 - i * 0.005, 0.064 + i * 0.018)) for i in range(3)]
    return shoes("#d83a3a", 0.01) + soles(WHITE, 0.034) + [collar] + laces + [ball("LeftFoot", WHITE, (0.012, 0.03, 0.06), (-0.05, -0.035, 0.01))]


def cowboy_boots():
    leather, dark = "#8a4f26", "#5f3417"
    shaft = tube(leather, ("LeftLowerLeg", (0, -0.13, -0.008), (0.11, 0.12)), ("LeftLowerLeg", (0, -0.135, -0.01), (0.15, 0.166)),
                 ("LeftLowerLeg", (0, -0.24, -0.006), (0.14, 0.154)), ("LeftLowerLeg", (0, -0.38, 0), (0.13, 0.144)), ("LeftFoot", (0, -0.03, 0), (0.098, 0.118)))
    rim = tube(GOLD, ("LeftLowerLeg", (0, -0.132, -0.01), (0.12, 0.13)), ("LeftLowerLeg", (0, -0.134, -0.01), (0.158, 0.174)),
               ("LeftLowerLeg", (0, -0.152, -0.01), (0.156, 0.171)), ("LeftLowerLeg", (0, -0.154, -0.01), (0.12, 0.13)))
    return shoes(leather, 0.008) + soles(dark, 0.018) + [shaft, rim, box("LeftFoot", dark, (0.075, 0.035, 0.06), (0, -0.073, -0.035)),
                                                         ball("LeftFoot", GOLD, (0.03, 0.05, 0.008), (0, 0.12, 0.078), surface="Metal")]


def golden_trainers():
    return shoes("#f0ab1e", 0.012) + soles(WHITE, 0.04, 0.018) + [
        ball("LeftFoot", WHITE, (0.012, 0.026, 0.075), (-0.053, -0.035, 0.01)), ball("LeftFoot", WHITE, (0.05, 0.012, 0.012), (0, 0.0, 0.06)),
        ball("LeftFoot", WHITE, (0.05, 0.012, 0.012), (0, -0.014, 0.082))]


def tracksuit():
    cloth = "#c23a5e"
    stripe = tube(WHITE, ("LeftUpperLeg", (-0.09, -0.03, 0), (0.014, 0.03)), ("LeftUpperLeg", (-0.083, -0.27, 0), (0.014, 0.03)),
                  ("LeftLowerLeg", (-0.067, -0.05, 0), (0.014, 0.03)), ("LeftLowerLeg", (-0.057, -0.36, 0), (0.014, 0.03)), sides=6)
    sleeve = tube(WHITE, ("LeftUpperArm", (-0.064, -0.03, 0), (0.014, 0.026)), ("LeftUpperArm", (-0.056, -0.2, 0), (0.014, 0.026)),
                  ("LeftLowerArm", (-0.05, -0.06, 0), (0.014, 0.026)), ("LeftLowerArm", (-0.036, -0.2, 0), (0.014, 0.026)), sides=6)
    return top(cloth, "Long", 0.016, cuff=WHITE) + legs(cloth, 0.016) + [stripe, sleeve, hoop(WHITE, 1.33, 1.355, 0.02), seam(WHITE, (0, 1.04), (0, 1.46), lift=0.012)]


def superhero():
    suit, bright = "#2a55c8", "#e23b3b"
    cape = tube(bright, ("UpperChest", (0, 0.12, -0.1), (0.3, 0.03)), ("UpperChest", (0, 0.09, -0.17), (0.36, 0.03)), ("Chest", (0, -0.1, -0.255), (0.47, 0.028)),
                ("Hips", (0, -0.12, -0.255), (0.52, 0.026)), ("Hips", (0, -0.24, -0.26), (0.54, 0.02)), sides=16)
    trunks = [wider(part("Thighs", trousers=bright)[0], 0.012)]
    star = [on_chest(GOLD, (0.075, 0.026, 0.016), 0, 1.33), on_chest(GOLD, (0.026, 0.085, 0.016), 0, 1.33), on_chest(GOLD, (0.055, 0.055, 0.018), 0, 1.325)]
    boots = tube(bright, ("LeftLowerLeg", (0, -0.14, -0.01), (0.11, 0.12)), ("LeftLowerLeg", (0, -0.145, -0.01), (0.136, 0.152)),
                 ("LeftLowerLeg", (0, -0.38, 0), (0.114, 0.128)), ("LeftFoot", (0, -0.02, 0), (0.1, 0.122)))
    glove = tube(bright, ("LeftLowerArm", (0, -0.1, 0), (0.08, 0.09)), ("LeftLowerArm", (0, -0.105, 0), (0.095, 0.104)), ("LeftLowerArm", (0, -0.235, 0), (0.06, 0.07)))
    return top(suit, "Long", 0.002) + legs(suit, 0.0) + shoes(bright, 0.006) + trunks + BELT + star + [boots, glove, cape]


def ninja():
    cloth, sash = "#23232c", "#c22f3c"
    wraps = [tube("#3b3b48", ("LeftLowerArm", (0, y, 0), (0.08, 0.09)), ("LeftLowerArm", (0, y - 0.004, 0), (0.096 + y * 0.12, 0.104 + y * 0.12)),
                  ("LeftLowerArm", (0, y - 0.022, 0), (0.094 + y * 0.12, 0.102 + y * 0.12))) for y in (-0.06, -0.1, -0.14, -0.18)]
    shins = [tube("#3b3b48", ("LeftLowerLeg", (0, y, -0.006), (0.1, 0.11)), ("LeftLowerLeg", (0, y - 0.004, -0.006), (0.14, 0.154)),
                  ("LeftLowerLeg", (0, y - 0.026, -0.006), (0.138, 0.152)), ("LeftLowerLeg", (0, y - 0.03, -0.006), (0.1, 0.11))) for y in (-0.1, -0.16, -0.22, -0.28)]
    knot = [ball("Hips", sash, (0.05, 0.05, 0.03), (-0.12, 0.06, 0.1)), box("Hips", sash, (0.035, 0.2, 0.012), (-0.13, -0.06, 0.115)), box("Hips", sash, (0.035, 0.16, 0.012), (-0.09, -0.04, 0.122))]
    return top(cloth, "Long", 0.01) + legs(cloth, 0.014) + shoes("#2d2d38") + [hoop(sash, 1.015, 1.075, 0.022)] + wraps + shins + knot + [
        strip("#3b3b48", (0.05, 1.09, 0.03), (-0.08, 1.46, 0.03), lift=0.008), strip("#3b3b48", (0, 1.28, 0.03), (0.08, 1.46, 0.03), lift=0.006)]


def disco():
    suit = "#f0c24a"
    flare = tube(suit, ("LeftLowerLeg", (0, -0.08, -0.003), (0.12, 0.13)), ("LeftLowerLeg", (0, -0.2, 0), (0.15, 0.17)), ("LeftLowerLeg", (0, -0.38, 0.01), (0.22, 0.25)),
                 ("LeftLowerLeg", (0, -0.382, 0.01), (0.1, 0.11)), surface="Metal")
    wing = tube(WHITE, ("UpperChest", (-0.03, 0.165, 0.05), (0.04, 0.02)), ("UpperChest", (-0.09, 0.12, 0.09), (0.07, 0.02)), ("UpperChest", (-0.11, 0.07, 0.115), (0.03, 0.014)))
    right = {**wing, "rings": [(bone, (-at[0], *at[1:]), size) for bone, at, size in wing["rings"]]}
    shine = [on_chest("#ff7ab8", (0.02, 0.02, 0.012), x, y, surface="Metal") for y in (1.1, 1.18, 1.26, 1.34) for x in (-0.12, -0.06, 0.06, 0.12)]
    return top(suit, "Long", 0.01, surface="Metal") + legs(suit, 0.004, surface="Metal") + shoes(WHITE) + soles("#ff7ab8", 0.05, 0.016) + BELT + [flare, wing, right] + shine + [
        strip(SKIN, (0, 1.27, 0.01), (0, 1.475, 0.13), lift=0.005)]


def exosuit():
    dark, plate = "#2d3442", "#7d8ca3"
    metal, lamp = dict(surface="Metal"), dict(surface="Lamp")
    limbs = [
        tube(plate, ("LeftUpperArm", (0, 0.03, 0), (0.1, 0.12)), ("LeftUpperArm", (-0.012, 0.02, 0), (0.17, 0.19)), ("LeftUpperArm", (-0.01, -0.07, 0), (0.155, 0.17)), ("LeftUpperArm", (0, -0.1, 0), (0.1, 0.1)), **metal),
        tube(plate, ("LeftLowerArm", (0, -0.05, 0), (0.08, 0.09)), ("LeftLowerArm", (0, -0.06, 0), (0.125, 0.135)), ("LeftLowerArm", (0, -0.2, 0), (0.1, 0.11)), ("LeftLowerArm", (0, -0.21, 0), (0.06, 0.07)), **metal),
        tube(plate, ("LeftUpperLeg", (0, -0.1, 0), (0.14, 0.15)), ("LeftUpperLeg", (0, -0.11, 0), (0.2, 0.215)), ("LeftUpperLeg", (0, -0.32, 0), (0.165, 0.18)), ("LeftUpperLeg", (0, -0.33, 0), (0.12, 0.13)), **metal),
        tube(plate, ("LeftLowerLeg", (0, -0.05, 0), (0.11, 0.12)), ("LeftLowerLeg", (0, -0.06, 0), (0.165, 0.18)), ("LeftLowerLeg", (0, -0.34, 0), (0.135, 0.15)), ("LeftLowerLeg", (0, -0.35, 0), (0.09, 0.1)), **metal),
        ball("LeftLowerLeg", GLOW, (0.05, 0.07, 0.03), (0, 0.0, 0.078), **lamp), ball("LeftLowerArm", GLOW, (0.02, 0.09, 0.03), (-0.062, -0.13, 0), **lamp),
        box("LeftUpperLeg", GLOW, (0.014, 0.13, 0.02), (-0.1, -0.21, 0), **lamp)]
    chest = [hoop(plate, 1.24, 1.44, 0.05, **metal), hoop(plate, 1.05, 1.1, 0.03, **metal), on_chest(GLOW, (0.075, 0.075, 0.03), 0, 1.35, lift=0.024, **lamp),
             on_chest(STEEL, (0.11, 0.11, 0.024), 0, 1.35, lift=0.018, **metal), box("UpperChest", dark, (0.24, 0.28, 0.1), (0, -0.03, -0.16), **metal),
             box("UpperChest", GLOW, (0.03, 0.2, 0.012), (-0.07, -0.03, -0.214), **lamp), box("UpperChest", GLOW, (0.03, 0.2, 0.012), (0.07, -0.03, -0.214), **lamp)]
    return top(dark, "Long", 0.004) + legs(dark, 0.002) + shoes(plate, 0.014, **metal) + soles(dark, 0.04) + limbs + chest


# Carried by the head: seen from the place that carries them

def shell(colour, *rings, sides=18, **look):
    """Rings: height, width, depth, and how far to the front."""
    return {"kind": "Tube", "colour": colour, "sides": sides, **look,
            "rings": [{"at": (0, ring[0], ring[3] if len(ring) > 3 else -0.003), "size": ring[1:3]} for ring in rings]}


def bead(colour, size, middle, **look):
    return {"kind": "Ball", "colour": colour, "size": size, "at": rounded(add(middle, (0, -size[1] / 2, 0))), "sides": 12, **look}


def block(colour, size, middle, **look):
    return {"size": size, "at": rounded(add(middle, (0, -size[1] / 2, 0))), "colour": colour, "bevel": round(min(size) * 0.2, 4), **look}


def pair(shape):
    at = shape["at"]
    other = {**shape, "at": (-at[0], *at[1:])}
    if "turn" in shape:
        x, y, z = shape["turn"]
        other["turn"] = (x, -y, -z)
    return [shape, other]


def crown_of(colour, height=0.04, more=0.0, **look):
    """The round part of a hat, close to the hair."""
    return shell(colour, (-0.07, 0.186 + more, 0.212 + more), (-0.035, 0.196 + more, 0.222 + more), (0.005, 0.184 + more, 0.208 + more),
                 (height - 0.012, 0.14 + more, 0.16 + more), (height, 0.06, 0.07), **look)


def brim(colour, width, depth, y=-0.062, thick=0.012, **look): return bead(colour, (width, thick, depth), (0, y, 0), **look)


def cap(): return [crown_of("#d8413f", 0.045), bead("#b52f30", (0.165, 0.016, 0.17), (0, -0.058, 0.105)), bead(WHITE, (0.05, 0.045, 0.02), (0, -0.015, 0.107)), bead(WHITE, (0.02, 0.01, 0.02), (0, 0.046, 0))]
def beanie(): return [crown_of("#2f8f7a", 0.06, 0.01), shell("#256f60", (-0.075, 0.19, 0.215), (-0.074, 0.218, 0.245), (-0.035, 0.218, 0.245), (-0.034, 0.19, 0.215)), bead("#f2eee4", (0.055, 0.055, 0.055), (0, 0.078, 0))]
def straw_hat(): return [crown_of("#e6c67c", 0.07, 0.012), brim("#e6c67c", 0.42, 0.44), shell("#c8433f", (-0.054, 0.2, 0.226), (-0.053, 0.213, 0.24), (-0.028, 0.213, 0.239), (-0.027, 0.2, 0.226))]


def cowboy_hat():
    hat = "#8b5a32"
    sides = pair({**bead(hat, (0.1, 0.016, 0.34), (0.155, -0.045, 0)), "turn": (0, 0, 32)})
    return [shell(hat, (-0.07, 0.2, 0.226), (0.0, 0.195, 0.22), (0.06, 0.17, 0.2), (0.085, 0.11, 0.17), (0.089, 0.04, 0.1)), brim(hat, 0.3, 0.4, -0.062, 0.016), *sides,
            shell("#3c2616", (-0.055, 0.19, 0.216), (-0.054, 0.208, 0.234), (-0.03, 0.206, 0.232), (-0.029, 0.19, 0.216)), bead(GOLD, (0.03, 0.024, 0.012), (0, -0.04, 0.116), surface="Metal")]


def top_hat():
    return [shell(BLACK, (-0.07, 0.196, 0.222), (-0.02, 0.196, 0.22), (0.13, 0.215, 0.24), (0.133, 0.2, 0.22), (0.134, 0.05, 0.05), sides=22), brim(BLACK, 0.31, 0.34, -0.06, 0.014),
            shell("#b3284a", (-0.052, 0.19, 0.21), (-0.051, 0.206, 0.23), (-0.01, 0.208, 0.231), (-0.009, 0.19, 0.21))]


def party_hat():
    cone = shell("#ff5aa4", (-0.04, 0.15, 0.16), (0.02, 0.125, 0.13), (0.2, 0.01, 0.01))
    dots = [bead(colour, (0.022, 0.022, 0.022), (x, y, z)) for colour, x, y, z in (("#ffd23f", 0.03, 0.02, 0.055), (GLOW, -0.035, 0.05, 0.036), ("#ffd23f", 0.0, 0.09, 0.036), (WHITE, 0.03, 0.06, 0.03), (WHITE, -0.03, 0.0, 0.066), (GLOW, 0.012, 0.13, 0.022))]
    return [cone, bead("#ffd23f", (0.05, 0.05, 0.05), (0, 0.2, 0))] + dots


def crown():
    gold = dict(surface="Metal")
    band = shell(GOLD, (-0.05, 0.18, 0.205), (-0.049, 0.205, 0.23), (0.005, 0.212, 0.238), (0.006, 0.19, 0.215), sides=24, **gold)
    import math
    points = []
    for i in range(8):
        turn = math.tau * i / 8
        x, z = math.sin(turn) * 0.1, math.cos(turn) * 0.112
        points += [{"kind": "Tube", "sides": 6, "colour": GOLD, **gold, "rings": [{"at": rounded((x, -0.005, z)), "size": (0.055, 0.055)}, {"at": rounded((x * 1.1, 0.05, z * 1.1)), "size": (0.012, 0.012)}]},
                   bead("#ff4f6e" if i % 2 else "#5ad1ff", (0.022, 0.022, 0.022), rounded((x * 1.11, 0.056, z * 1.11)))]
        points.append(bead("#5ad1ff" if i % 2 else "#ff4f6e", (0.026, 0.026, 0.014), rounded((x * 1.02, -0.025, z * 1.02))))
    return [band] + points


def hard_hat(): return [crown_of("#f5c22e", 0.052, 0.014), brim("#f5c22e", 0.25, 0.31, -0.06), block("#e0a91c", (0.03, 0.03, 0.2), (0, 0.045, 0)), bead(WHITE, (0.05, 0.05, 0.02), (0, -0.01, 0.112))]


def head_shell(colour, more=0.0, low=-0.2, **look):
    """Around the whole head, open below."""
    return shell(colour, (low, 0.17 + more, 0.2 + more, 0.005), (-0.14, 0.215 + more, 0.25 + more, 0.005), (-0.07, 0.232 + more, 0.268 + more), (-0.01, 0.22 + more, 0.25 + more),
                 (0.04, 0.165 + more, 0.19 + more), (0.058, 0.07, 0.08), sides=22, **look)


def visor(colour, low, high, more=0.0, **look):
    """A pane before the face, somewhat in front of the shell."""
    return shell(colour, (low - 0.01, 0.17 + more, 0.13 + more, 0.066), (low, 0.2 + more, 0.16 + more, 0.066), ((low + high) / 2, 0.212 + more, 0.17 + more, 0.066),
                 (high, 0.2 + more, 0.16 + more, 0.062), (high + 0.01, 0.17 + more, 0.13 + more, 0.06), sides=28, **look)


def motorbike_helmet():
    return [head_shell("#e5e8ee", 0.01), visor("#20242e", -0.125, -0.045, 0.01, surface="Glass"), shell("#d8413f", (-0.02, 0.2, 0.2), (-0.019, 0.236, 0.27), (0.008, 0.224, 0.252), (0.009, 0.18, 0.2), sides=22), bead("#c9ced6", (0.12, 0.05, 0.05), (0, -0.165, 0.118))]


def fire_helmet(): return [crown_of("#c22a25", 0.056, 0.016), brim("#c22a25", 0.27, 0.38, -0.062, 0.014), block("#a51f1c", (0.02, 0.03, 0.22), (0, 0.05, -0.01)), block(GOLD, (0.075, 0.09, 0.016), (0, 0.005, 0.118), surface="Metal")]


def viking_helmet():
    horn = {"kind": "Tube", "sides": 10, "colour": "#f0e6cf", "topColour": "#7a6248", "rings": [{"at": at, "size": size} for at, size in (
        ((0.09, -0.02, 0), (0.06, 0.06)), ((0.15, 0.0, 0.005), (0.05, 0.05)), ((0.185, 0.06, 0.01), (0.036, 0.036)), ((0.185, 0.13, 0.015), (0.008, 0.008)))]}
    other = {**horn, "rings": [{"at": (-ring["at"][0], *ring["at"][1:]), "size": ring["size"]} for ring in horn["rings"]]}
    return [crown_of(STEEL, 0.056, 0.012, surface="Metal"), shell(GOLD, (-0.068, 0.19, 0.21), (-0.067, 0.215, 0.24), (-0.04, 0.217, 0.242), (-0.039, 0.19, 0.21), surface="Metal"), horn, other, block(GOLD, (0.022, 0.09, 0.014), (0, -0.09, 0.116), surface="Metal")]


def knight_helmet():
    slits = [block("#101318", (0.07, 0.01, 0.012), (x, -0.1, 0.142)) for x in (-0.042, 0.042)] + [block("#101318", (0.008, 0.035, 0.012), (x, -0.165, 0.132)) for x in (-0.03, -0.01, 0.01, 0.03)]
    plume = {"kind": "Tube", "sides": 10, "colour": "#c8324a", "turn": (90, 0, 0), "rings": [{"at": (0, z, -y), "size": size} for y, z, size in (
        (0.05, 0.03, (0.01, 0.02)), (0.06, 0.02, (0.035, 0.05)), (0.075, -0.04, (0.05, 0.1)), (0.06, -0.11, (0.05, 0.1)), (0.015, -0.16, (0.045, 0.09)), (-0.04, -0.2, (0.02, 0.025)))]}
    return [head_shell(STEEL, 0.012, surface="Metal"), shell("#b9c2cc", (-0.125, 0.21, 0.23, 0.01), (-0.124, 0.25, 0.292, 0.01), (-0.085, 0.25, 0.292, 0.008), (-0.084, 0.21, 0.23, 0.01), sides=22, surface="Metal"), plume] + slits


def diver_helmet():
    copper = dict(surface="Metal")
    return [head_shell("#c07a3e", 0.05, -0.22, **copper), shell("#8a5428", (-0.235, 0.2, 0.22), (-0.23, 0.29, 0.31), (-0.2, 0.29, 0.31), (-0.196, 0.22, 0.24), **copper),
            bead("#e0b060", (0.15, 0.15, 0.05), (0, -0.1, 0.138), **copper), bead("#22384a", (0.12, 0.12, 0.05), (0, -0.1, 0.148), surface="Glass"), *pair(bead("#e0b060", (0.04, 0.09, 0.09), (0.138, -0.08, 0), **copper)),
            *pair(bead("#22384a", (0.04, 0.065, 0.065), (0.146, -0.08, 0), surface="Glass"))]


def space_helmet():
    return [head_shell("#f4f5f7", 0.05, -0.22), visor("#f0a93a", -0.145, -0.025, 0.05, surface="Metal"), shell("#e2672c", (-0.232, 0.2, 0.22), (-0.228, 0.28, 0.3), (-0.2, 0.28, 0.3), (-0.196, 0.2, 0.22)),
            *pair(bead("#c9ced6", (0.04, 0.09, 0.09), (0.14, -0.08, -0.01))), *pair(bead(GLOW, (0.03, 0.03, 0.03), (0.12, 0.0, 0.07), surface="Lamp"))]


def samurai_helmet():
    red, gold = "#8f1f2b", dict(surface="Metal")
    plates = [shell(red if i % 2 == 0 else "#6f1520", (-0.085 - i * 0.034, 0.2 + i * 0.03, 0.2 + i * 0.02, -0.045), (-0.08 - i * 0.034, 0.225 + i * 0.034, 0.2 + i * 0.02, -0.045), (-0.05 - i * 0.034, 0.21 + i * 0.03, 0.19 + i * 0.02, -0.045)) for i in range(3)]
    horns = pair({**block(GOLD, (0.02, 0.16, 0.01), (0.06, 0.09, 0.105), **gold), "turn": (0, 0, -28)})
    return [crown_of(red, 0.06, 0.014), *plates, brim("#6f1520", 0.22, 0.29, -0.058), *horns, bead(GOLD, (0.055, 0.055, 0.02), (0, 0.0, 0.116), **gold), bead(GOLD, (0.03, 0.02, 0.03), (0, 0.066, 0), **gold)]


def robot_head():
    metal, lamp = dict(surface="Metal"), dict(surface="Lamp")
    return [block("#8fa0b8", (0.25, 0.25, 0.26), (0, -0.085, 0.005), bevel=0.025, **metal), block("#5a6a80", (0.21, 0.1, 0.02), (0, -0.07, 0.135), **metal), *pair(bead(GLOW, (0.055, 0.055, 0.03), (0.05, -0.07, 0.145), **lamp)),
            block("#20242e", (0.13, 0.035, 0.02), (0, -0.165, 0.135)), *[block(GLOW, (0.012, 0.022, 0.02), (x, -0.165, 0.14), **lamp) for x in (-0.045, -0.015, 0.015, 0.045)],
            *pair(bead("#5a6a80", (0.04, 0.08, 0.08), (0.13, -0.08, 0), **metal)), block("#5a6a80", (0.01, 0.09, 0.01), (0, 0.08, 0), **metal), bead("#ff5a5a", (0.035, 0.035, 0.035), (0, 0.135, 0), **lamp)]


# Before the face. The place is between mouth and nose, whose tip reaches 17 mm to its front. Glasses begin 17 mm above it.

def muzzle(colour, *rings, **look): return shell(colour, *rings, sides=18, **look)


def bandana():
    dots = [bead(WHITE, (0.012, 0.012, 0.01), (x, y, z)) for x, y, z in ((-0.03, 0.002, 0.016), (0.03, 0.002, 0.016), (0, -0.018, 0.02), (-0.035, -0.036, 0.004), (0.035, -0.036, 0.004))]
    return [muzzle("#c22f3c", (-0.085, 0.07, 0.06, -0.055), (-0.05, 0.14, 0.182, -0.081), (0.0, 0.176, 0.224, -0.09), (0.014, 0.178, 0.226, -0.09), (0.016, 0.15, 0.192, -0.09))] + dots


def medical_mask():
    folds = [muzzle("#8cc3d6", (y - 0.002, *size), (y + 0.002, *size))
             for y, *size in ((-0.032, 0.126, 0.151, -0.055), (-0.016, 0.137, 0.167, -0.06), (0.0, 0.148, 0.183, -0.064))]
    return [muzzle("#a8d8e8", (-0.062, 0.06, 0.06, -0.03), (-0.05, 0.11, 0.13, -0.05), (0.0, 0.145, 0.18, -0.064), (0.014, 0.138, 0.175, -0.063), (0.016, 0.09, 0.12, -0.06)), *folds]


def face_plate(colour, **look):
    """A whole mask, from chin to forehead, which goes under hats."""
    return muzzle(colour, (-0.075, 0.07, 0.05, -0.035), (-0.05, 0.13, 0.13, -0.05), (0.0, 0.168, 0.19, -0.07), (0.062, 0.18, 0.184, -0.0745), (0.075, 0.172, 0.194, -0.0905), (0.1, 0.166, 0.178, -0.096), (0.12, 0.12, 0.15, -0.097), **look)


def eyes(colour, size=(0.034, 0.024, 0.016), x=0.036, y=0.04, z=0.018, **look): return pair(bead(colour, size, (x, y, z), **look))


def hockey_mask():
    holes = [bead("#2b2b30", (0.01, 0.01, 0.01), (x, y, z - abs(x) * 0.5)) for x, y, z in ((-0.03, -0.01, 0.022), (0, -0.01, 0.022), (0.03, -0.01, 0.022), (-0.02, -0.03, 0.022), (0.02, -0.03, 0.022), (-0.03, 0.085, 0.0095), (0.03, 0.085, 0.0095))]
    return [face_plate("#efeade"), *eyes("#17171b"), bead("#c8324a", (0.02, 0.03, 0.01), (0, 0.064, 0.015)), *holes]


def gas_mask():
    return [face_plate("#4b5240"), *eyes("#7fb0b8", (0.062, 0.062, 0.03), 0.042, 0.04, 0.012, surface="Glass"), bead("#2c3028", (0.075, 0.075, 0.08), (0, -0.025, 0.03)), *pair(bead("#6d7560", (0.065, 0.065, 0.06), (0.06, -0.045, 0.005)))]


def skull_mask():
    teeth = [block(BLACK, (0.004, 0.026, 0.008), (x, -0.035, 0.012)) for x in (-0.03, -0.018, -0.006, 0.006, 0.018, 0.03)]
    return [face_plate("#f2ecd8"), *eyes(BLACK, (0.05, 0.046, 0.02), 0.036, 0.042, 0.016), bead(BLACK, (0.02, 0.028, 0.016), (0, 0.005, 0.024)), *teeth, block(BLACK, (0.075, 0.004, 0.008), (0, -0.035, 0.013))]


def fox_mask():
    ear = {"kind": "Tube", "sides": 8, "colour": "#e8762c", "rings": [{"at": (0.06, 0.1, -0.02), "size": (0.06, 0.03)}, {"at": (0.085, 0.19, -0.02), "size": (0.008, 0.008)}]}
    other = {**ear, "rings": [{"at": (-ring["at"][0], *ring["at"][1:]), "size": ring["size"]} for ring in ear["rings"]]}
    return [face_plate("#e8762c"), *pair(bead(WHITE, (0.07, 0.06, 0.04), (0.045, -0.015, 0.002))), bead(WHITE, (0.06, 0.05, 0.07), (0, -0.012, 0.03)), bead(BLACK, (0.024, 0.02, 0.02), (0, 0.004, 0.066)), *eyes(BLACK), ear, other]


def golden_mask():
    gold = dict(surface="Metal")
    return [face_plate(GOLD, **gold), *eyes("#16304a"), *pair(block("#2a62b8", (0.05, 0.008, 0.01), (0.038, 0.064, 0.01))), bead(GOLD, (0.026, 0.05, 0.03), (0, 0.015, 0.022), **gold), bead("#b5842a", (0.05, 0.012, 0.012), (0, -0.025, 0.02), **gold),
            *[muzzle("#2a62b8", (y - 0.005, *size), (y + 0.005, *size)) for y, *size in ((0.088, 0.172, 0.188, -0.0935), (0.108, 0.152, 0.174, -0.096))], bead("#ff4f6e", (0.024, 0.024, 0.016), (0, 0.068, 0.014))]


# On the nose. The place is between the eyes.

def frame(colour, **look):
    """The temples and the bridge."""
    return [*pair(block(colour, (0.006, 0.01, 0.12), (0.084, 0.002, -0.062), **look)), block(colour, (0.18, 0.008, 0.008), (0, 0.012, 0.004), **look)]


def lenses(colour, size, x=0.038, z=0.012, **look): return pair(bead(colour, size, (x, 0, z), **look))


def sunglasses(): return frame(BLACK) + lenses("#1b2230", (0.062, 0.046, 0.016), surface="Glass")
def round_glasses(): return frame(GOLD, surface="Metal") + lenses(GOLD, (0.058, 0.058, 0.01), surface="Metal") + lenses("#7fc4d6", (0.046, 0.046, 0.016), z=0.013, surface="Glass")


def shape_of(colour, points, z=0.008):
    """A flat polygon before each eye."""
    flat = {"kind": "Outline", "points": rounded_points(points), "size": (1, 0.012, 1), "colour": colour, "at": (0.04, 0, z), "turn": (90, 0, 0)}
    return [flat, {**flat, "at": (-0.04, 0, z)}]


def rounded_points(points): return [rounded(point) for point in points]


def star_glasses():
    import math
    star = [(math.sin(math.tau * i / 10) * (0.04 if i % 2 == 0 else 0.018), -math.cos(math.tau * i / 10) * (0.04 if i % 2 == 0 else 0.018)) for i in range(10)]
    return frame("#ff5aa4") + shape_of("#ff5aa4", star) + lenses("#ffd23f", (0.03, 0.03, 0.016), 0.04, 0.018)


def heart_glasses():
    import math
    heart = []
    for i in range(18):
        t = math.tau * i / 18
        heart.append((0.0022 * 16 * math.sin(t) ** 3, -0.0022 * (13 * math.cos(t) - 5 * math.cos(2 * t) - 2 * math.cos(3 * t) - math.cos(4 * t))))
    return frame("#e23b5a") + shape_of("#e23b5a", heart)


def ski_goggles(): return [shell("#2f3440", (-0.012, 0.19, 0.21, -0.088), (-0.011, 0.19, 0.22, -0.088), (0.014, 0.19, 0.22, -0.088), (0.015, 0.18, 0.2, -0.088)), bead("#e8e8ee", (0.17, 0.085, 0.06), (0, 0, 0.0)), bead("#f0823a", (0.15, 0.068, 0.06), (0, 0, 0.008), surface="Metal")]
def laser_visor(): return [shell("#39424f", (-0.02, 0.17, 0.2, -0.086), (-0.019, 0.186, 0.216, -0.086), (0.02, 0.188, 0.218, -0.086), (0.021, 0.17, 0.2, -0.086), surface="Metal"), bead("#39424f", (0.17, 0.055, 0.05), (0, 0, 0.0), surface="Metal"), block("#ff3a4a", (0.14, 0.014, 0.012), (0, 0, 0.024), surface="Lamp")]


# Key after "Clothes/", its shape, category, what it covers, price (in gems with a g), level, and what it improves

UPPER = ["Body", "Arms", "Forearms"]
WHOLE = ["ExternalBody", "Body", "Arms", "Forearms", "Thighs", "Shins", "Foots"]
FULL_FACE = ["Hat", "Glass", "Mask"]
TABLE = [
    ("Body/Shirt/Shirt1", striped_top, "Body", UPPER, 150, 1, 0),
    ("Body/Shirt/Shirt4", hawaiian_shirt, "Body", UPPER, 350, 1, 0),
    ("Body/Shirt/Shirt2", hoodie, "Body", UPPER, 600, 2, 0),
    ("Body/Shirt/Shirt3", leather_jacket, "Body", UPPER, 1800, 4, 5),
    ("Body/Shirt/Shirt5", suit_jacket, "Body", UPPER, 2500, 5, 0),
    ("ExternalBody/Set1", tracksuit, "Body", WHOLE[:-1], 3000, 4, 0),
    ("ExternalBody/Set3", ninja, "Body", WHOLE, 15000, 8, 10),
    ("ExternalBody/Set4", disco, "Body", WHOLE, 20000, 9, 5),
    ("ExternalBody/Set2", superhero, "Body", WHOLE, 35000, 12, 15),
    ("ExternalBody/Exo", exosuit, "Body", WHOLE, "g250", 0, 40),
    ("Head/Hat/Hat1", cap, "Head", ["Hat"], 120, 1, 0),
    ("Head/Hat/Hat2", beanie, "Head", ["Hat"], 150, 1, 0),
    ("Head/Hat/Hat3", straw_hat, "Head", ["Hat"], 200, 1, 0),
    ("Head/Hat/Hat6", party_hat, "Head", ["Hat"], 250, 1, 0),
    ("Head/Helm/Helm1", hard_hat, "Head", ["Hat"], 400, 2, 3),
    ("Head/Hat/Hat4", cowboy_hat, "Head", ["Hat"], 700, 2, 0),
    ("Head/Helm/Helm2", motorbike_helmet, "Head", FULL_FACE, 900, 3, 5),
    ("Head/Hat/Hat5", top_hat, "Head", ["Hat"], 1200, 3, 0),
    ("Head/Helm/Helm3", fire_helmet, "Head", ["Hat"], 1400, 4, 7),
    ("Head/Helm/Helm4", viking_helmet, "Head", ["Hat"], 2200, 5, 8),
    ("Head/Helm/Helm6", diver_helmet, "Head", FULL_FACE, 3500, 6, 10),
    ("Head/Helm/Helm5", knight_helmet, "Head", FULL_FACE, 5000, 7, 12),
    ("Head/Helm/Helm8", samurai_helmet, "Head", ["Hat"], 12000, 8, 14),
    ("Head/Helm/Helm7", space_helmet, "Head", FULL_FACE, 18000, 10, 16),
    ("Head/Helm/Helm9", robot_head, "Head", FULL_FACE, "g90", 10, 20),
    ("Head/Hat/Hat7", crown, "Head", ["Hat"], 50000, 12, 0),
    ("Head/Face/Glasses1", sunglasses, "Accessory", ["Glass"], 100, 1, 0),
    ("Head/Face/Mask2", medical_mask, "Accessory", ["Mask"], 100, 1, 0),
    ("Head/Face/Glasses2", round_glasses, "Accessory", ["Glass"], 180, 1, 0),
    ("Head/Face/Mask1", bandana, "Accessory", ["Mask"], 200, 1, 0),
    ("Head/Face/Glasses3", star_glasses, "Accessory", ["Glass"], 300, 1, 0),
    ("Head/Face/Glasses5", heart_glasses, "Accessory", ["Glass"], 300, 1, 0),
    ("Head/Face/Glasses4", ski_goggles, "Accessory", ["Glass"], 450, 2, 0),
    ("Head/Face/Mask3", hockey_mask, "Accessory", ["Mask", "Glass"], 800, 3, 3),
    ("Head/Face/Mask4", gas_mask, "Accessory", ["Mask", "Glass"], 1000, 4, 3),
    ("Head/Face/Mask6", fox_mask, "Accessory", ["Mask", "Glass"], 1500, 4, 0),
    ("Head/Face/Mask5", skull_mask, "Accessory", ["Mask", "Glass"], 2000, 5, 0),
    ("Head/Face/Glasses6", laser_visor, "Accessory", ["Glass"], 10000, 8, 5),
    ("Head/Face/Mask7", golden_mask, "Accessory", ["Mask", "Glass"], 30000, 11, 10),
    ("Leg/Pants/Pants2", shorts, "Legs", ["Thighs", "Shins"], 150, 1, 0),
    ("Leg/Pants/Pants1", jeans, "Legs", ["Thighs", "Shins"], 300, 1, 0),
    ("Leg/Pants/Pants3", cargo_trousers, "Legs", ["Thighs", "Shins"], 700, 2, 0),
    ("Leg/Pants/Pants4", suit_trousers, "Legs", ["Thighs", "Shins"], 1500, 4, 0),
    ("Leg/Boots/Boots1", basketball_shoes, "Shoes", ["Foots"], 350, 1, 0),
    ("Leg/Boots/Boots2", cowboy_boots, "Shoes", ["Foots"], 1200, 3, 0),
    ("Leg/Boots/Boots3", golden_trainers, "Shoes", ["Foots"], 25000, 10, 0),
]


def of_skin(shapes, character):
    """What can be seen of the body has the colour of its character."""
    return [{**shape, "colour": CHARACTERS[character]["skin"]} if shape["colour"] == SKIN else shape for shape in shapes]


REQUIRED = {"Exo": "PlayerLevel_Grade1", "Mask5": "ArenaWaves_Grade1"}
SHOWN = {"Body": "Jacket", "Head": "Hats", "Accessory": "Hats", "Legs": "Pants", "Shoes": "Pants"}
entries = []
for key, shapes, category, slots, price, level, health in TABLE:
    name = key.split("/")[-1]
    is_worn = slots[0] not in ("Hat", "Glass", "Mask")
    if is_worn:
        bares = list(CHARACTERS) if any(shape["colour"] == SKIN for shape in shapes()) else ["Default"]
        for character in bares:
            look = {"class": "SkinnedMeshRenderer", "mesh": mesh(of_skin(shapes(), character)), "materials": ["/Materials/Player"]}
            write("../Player/Clothes/" + character.replace("Default", "") + name, {"name": name, "components": [look]})
    else:
        look = {"class": "MeshRenderer", "mesh": {"class": "Mesh", "shapes": shapes()}, "materials": ["/Materials/Player"]}
        write("../Player/Clothes/" + name, {"name": name, "components": [look]})
    entry = {"class": "ClothesInfo", "clothesName": "Clothes/" + key, "titleKey": "Clothes/" + key, "descriptionKey": "Clothes/" + category + "/Description",
             "shopCategory": category, "icon": "/Shop/Icons/" + name + ".png", "shopPreviewAnim": SHOWN[category],
             "riggedModelTemplate": "/Player/Clothes/" + name, "occupiedSlots": slots, "currencyPrice": price, "lvlRequier": level}
    if not is_worn:
        entry["clothesType"] = "Accessory"
    elif len(bares) > 1:
        entry["class"] = "CustomClothesInfo"
        entry["customRiggedModels"] = [{"persType": character, "riggedModelTemplate": "/Player/Clothes/" + character + name} for character in bares[1:]]
    if isinstance(price, str):
        entry.update(currencyName="Currency/Gems", currencyPrice=int(price[1:]))
    if name in REQUIRED:
        entry["specialRequirements"] = ["SpecialRequirements/" + REQUIRED[name]]
    if health:
        entry["statsUpgrade"] = [{"statName": "Stat/MaxHP", "modifier": health}]
    entries.append("        " + json.dumps(entry))

START, END = "        // Made by Human/make-clothes.py:\n", "        // Made by hand:\n"
path_to_entries = os.path.join(FOLDER, "../Databases/Clothes.json")
with open(path_to_entries) as file:
    text = file.read()
first, last = text.index(START) + len(START), text.index(END)
with open(path_to_entries, "w") as file:
    file.write(text[:first] + "".join(entry + ",\n" for entry in entries) + text[last:])
