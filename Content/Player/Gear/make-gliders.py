#!/usr/bin/env python3
"""Makes what the player can fly with besides his parachute: ControlledParachute.json and Glider.json, rucksacks out of
which a Canopy comes. ParachuteAnimation.json opens it."""
import json
import math
import sys
from pathlib import Path

sys.dont_write_bytecode = True
HERE = Path(__file__).resolve().parent
CONTENT = HERE.parents[1]
sys.path += [str(CONTENT / "City/Making"), str(CONTENT / "Vehicles/Making")]

from shapes import Mesh
from skin import Skin

GRIP = (0.27, 0.65, 0.24)  # where a raised hand holds
DARK, STEEL, WHITE = "#2c2f37", "#aeb4bc", "#f6f0e2"


def renderer(mesh, **more): return {"class": "MeshRenderer", "mesh": {"class": "Mesh", "shapes": mesh.shapes}, **more}


def trail(name, at, material, colours, **more):
    """Stays behind in the air; VFXHelper switches it on and off."""
    steps = [[i / (len(colours) - 1), colour] for i, colour in enumerate(colours)]
    return {"name": name, "position": list(at), "rotation": [0, 180, 0], "components": [
        {"class": "ParticleSystem", "materials": [material], "playsAtOnce": False, "shape": {"kind": "Cone", "radius": 0.03, "angle": 4}, "colourOverLife": steps, **more}]}


def save(name, pack, canopy, trails):
    systems = ["./" + thing["name"] for thing in trails]
    thing = {"name": name, "components": ["Animator", renderer(pack, materials=["/Materials/Player"]), {"class": "VFXHelper", "particleSystems": systems}],
             "children": [{"name": "Canopy", "active": False, "components": [renderer(canopy)]}, *trails]}
    (HERE / f"{name}.json").write_text("// Made by make-gliders.py\n" + json.dumps(thing, indent=1) + "\n")


def rucksack(first, second):
    mesh = Mesh()
    mesh.box([0.3, 0.4, 0.13], [0, -0.26, -0.07], first, bevel=0.04)
    mesh.box([0.22, 0.14, 0.05], [0, -0.2, -0.14], second, bevel=0.02)
    mesh.box([0.045, 0.42, 0.03], [-0.11, -0.26, 0], "#3a4254", repeat=[2, 1, 1], step=[0.22, 0, 0])
    return mesh


def controlled_parachute():
    """A flat wing of many cells, quick to turn, that leaves a coloured trail."""
    wing, cells, half = Mesh(), 13, 3.9
    skins = [Skin(colour, crease=60) for colour in ("#7a4fd0", "#ffd23c", "#f4f0ff")]

    def place(part, z, up=0.0):
        """part runs from -1 to 1 over the span."""
        return part * half, 4.5 - 0.75 * part * part + up, z * (1 - 0.18 * abs(part) ** 3)

    profile = [(1.1, 0.0), (0.95, 0.2), (0.3, 0.26), (-1.1, 0.02)]  # from the front over the top to the rear
    for i in range(cells):
        skin = skins[1 if i in (2, 10) else 2 if i in (0, 6, 12) else 0]
        parts = [2 * (i + end) / cells - 1 for end in (0, 0.5, 1)]
        for left, right, bulge in ((parts[0], parts[1], (0, 0.05)), (parts[1], parts[2], (0.05, 0))):
            for (z0, y0), (z1, y1) in zip(profile, profile[1:]):
                skin.face([place(left, z0, y0 + bulge[0]), place(right, z0, y0 + bulge[1]), place(right, z1, y1 + bulge[1]), place(left, z1, y1 + bulge[0])], (0, 1, 0.1))
            skin.face([place(left, 1.1), place(right, 1.1), place(right, -1.1), place(left, -1.1)], (0, -1, 0))
    lines = Skin(WHITE)
    for side in (-1, 1):
        skins[2].face([place(side, z, up) for z, up in profile], (side, 0, 0))
        for part in (0.2, 0.55, 0.97):
            for z in (0.7, -0.9):
                lines.bar((side * GRIP[0], GRIP[1], GRIP[2]), place(side * part, z), 0.014)
    for skin in (*skins, lines):
        skin.into(wing)
    smoke = dict(startLifetime=[1.6, 2.4], startSize=[0.35, 0.5], startSpeed=0.3, rate=85, sizeOverLife=[[0, 0.4], [1, 2.6]])
    save("ControlledParachute", rucksack("#7a4fd0", "#ffd23c"), wing,
         [trail("LeftTrail", (-0.2, -1.2, -0.1), "/Effects/Smoke", ["#ffd23c00", "#ffd23cd0", "#ffd23c00"], **smoke),
          trail("RightTrail", (0.2, -1.2, -0.1), "/Effects/Smoke", ["#a078f000", "#a078f0d0", "#a078f000"], **smoke)])


def glider():
    """A sail over a frame, and a jet at its keel. The packed tubes show behind the shoulders."""
    pack = rucksack("#d8452f", "#2c2f37")
    for side in (-1, 1):
        pack.box([0.07, 0.6, 0.07], [side * 0.18, -0.6, -0.15], "#d8452f", bevel=0.02, turn=[0, 0, side * -5])
        pack.box([0.075, 0.12, 0.075], [side * 0.23, -0.04, -0.15], WHITE, bevel=0.02, turn=[0, 0, side * -5])
    pack.cylinder([0.16, 0.34, 0.16], [0, -0.3, -0.22], STEEL, surface="Metal", sides=12)

    mesh = Mesh()
    nose, tail, up = (0, 2.0, 1.7), (0, 1.95, -1.3), 1.95
    red, white = Skin("#d8452f", crease=50), Skin(WHITE, crease=50)
    steps = 6
    for side in (-1, 1):
        def edge(part): return side * 4.6 * part, up + 0.12 * part, 1.7 - 2.7 * part
        def rear(part): return side * 4.6 * part, up + 0.12 * part, -1.3 + 0.25 * part + 0.35 * math.sin(part * math.pi)
        def crown(part): return side * 4.6 * part, up + 0.12 * part + 0.24 * math.sin(math.pi * min(1, part * 0.85 + 0.1)), edge(part)[2] * 0.6 + rear(part)[2] * 0.4
        for i in range(steps):
            a, b = i / steps, (i + 1) / steps
            skin = white if i in (2, 5) else red
            for first, second in ((edge, crown), (crown, rear)):
                for towards in (1, -1):
                    skin.face([first(a), first(b), second(b), second(a)], (0, towards, 0))
    frame = Skin(DARK)
    for start, end, width in ((nose, (4.6, up + 0.1, -1.0), 0.06), (nose, (-4.6, up + 0.1, -1.0), 0.06), (nose, tail, 0.06), ((-2.6, up, 0.15), (2.6, up, 0.15), 0.04),
                              ((-0.5, GRIP[1], GRIP[2]), (0.5, GRIP[1], GRIP[2]), 0.035), ((-0.5, GRIP[1], GRIP[2]), (0, up, 0.2), 0.035), ((0.5, GRIP[1], GRIP[2]), (0, up, 0.2), 0.035)):
        frame.bar(start, end, width)
    for skin in (red, white, frame):
        skin.into(mesh)
    mesh.cylinder([0.26, 0.9, 0.26], [0, up - 0.18, -0.4], STEEL, surface="Metal", sides=14, turn=[-90, 0, 0], taper=[0.75, 0.75])
    mesh.cylinder([0.3, 0.2, 0.3], [0, up - 0.18, -0.3], "#d8452f", sides=14, turn=[-90, 0, 0])
    at = (0, up - 0.18, -1.35)
    save("Glider", pack, mesh,
         [trail("Flame", at, "/Materials/Glow", ["#ffffff", "#70b0ff", "#3040c0", "#000000"], startLifetime=[0.08, 0.16], startSize=[0.3, 0.45], startSpeed=6, rate=70, inheritedSpeed=1,
                sizeOverLife=[[0, 1], [1, 0.2]]),
          trail("Trail", at, "/Effects/Smoke", ["#ffffff00", "#ffffff90", "#ffffff00"], startLifetime=[1, 1.6], startSize=[0.3, 0.45], startSpeed=2, rate=60, sizeOverLife=[[0, 0.4], [1, 2]])])


controlled_parachute()
glider()
