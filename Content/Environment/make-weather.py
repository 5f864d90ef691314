#!/usr/bin/env python3
"""Makes what weather leaves on the ground, and a handful of rain drops.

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
save("Snow", lambda spot: (int(160 + 45 * spot), int(170 + 42 * spot), int(190 + 35 * spot), int(255 * (0.72 + 0.28 * smooth(0.2, 0.5, spot)))))

chance = random.Random(7)
drops = []
for _ in range(16):
    at = [round(chance.uniform(-0.6, 0.6), 2), round(chance.uniform(-1.2, 1.2), 2), round(chance.uniform(-0.6, 0.6), 2)]
    drops.append({"kind": "Panel", "size": [0.008, round(chance.uniform(0.35, 0.7), 2), 0], "at": at, "turn": [0, round(chance.uniform(-60, 60)), 0]})
with open(os.path.join(HERE, "Drops.json"), "w") as file:
    file.write('// Made by make-weather.py\n{"class": "Mesh", "shapes": [\n    ' + ",\n    ".join(map(json.dumps, drops)) + "\n]}\n")
