#!/usr/bin/env python3
"""Makes what weather leaves on the ground, and a handful of rain drops and of snowflakes.

Puddles.png and Snow.png repeat without a seam. Alpha tells how much lies there; black is water, white is snow."""
import json
import os
import random
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.append(os.path.join(HERE, "../City/Making"))
sys.dont_write_bytecode = True
import png
from noise import SIZE, clouds


def smooth(low, high, value):
    t = min(1.0, max(0.0, (value - low) / (high - low)))
    return t * t * (3 - 2 * t)


def save(name, look):
    spots = clouds(6, 70)
    rows = [bytes(part for x in range(SIZE) for part in look(spots[y][x] / 255)) for y in range(SIZE)]
    png.write(os.path.join(HERE, name + ".png"), SIZE, SIZE, rows)
    with open(os.path.join(HERE, name + ".json"), "w") as file:
        file.write(json.dumps({"class": "Texture", "file": f"Environment/{name}.png", "repeat": True}) + "\n")


save("Puddles", lambda spot: (0, 0, 0, int(255 * smooth(0.5, 0.72, spot))))
save("Snow", lambda spot: (int(150 + 20 * spot), int(160 + 18 * spot), int(180 + 14 * spot), int(255 * spot)))

def handful(name, count, seed, spread, size, roll=0):
    """Panels that fall together, at random places of a small space."""
    chance = random.Random(seed)
    panels = []
    for _ in range(count):
        at = [round(chance.uniform(-reach, reach), 2) for reach in spread]
        panels.append({"kind": "Panel", "size": size(chance), "at": at, "turn": [0, round(chance.uniform(-60, 60)), roll]})
    with open(os.path.join(HERE, name + ".json"), "w") as file:
        file.write('// Made by make-weather.py\n{"class": "Mesh", "shapes": [\n    ' + ",\n    ".join(map(json.dumps, panels)) + "\n]}\n")


handful("Drops", 16, 7, [1.1, 1.2, 1.1], lambda chance: [0.008, round(chance.uniform(0.35, 0.7), 2), 0])
handful("Flakes", 14, 8, [1.3, 1.1, 1.3], lambda chance: [flake := round(chance.uniform(0.022, 0.042), 3), flake, 0], 45)
