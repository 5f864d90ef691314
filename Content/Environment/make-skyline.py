#!/usr/bin/env python3
"""Makes what cars, glass and wet streets mirror: houses all round one who stands in a street.

Alpha tells the sky (0) from walls and windows, which are 1 where somebody leaves the light on at night."""
import json
import math
import os
import random
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.append(os.path.join(HERE, "../City/Making"))
sys.dont_write_bytecode = True
import png

SIZE = 128
WALL, LIT = 180, 255
TONES = ["#f2d2b6", "#e8b8a8", "#d8d4c8", "#b8ccd4", "#f0e0c0", "#c8a890"]
GLASS, TRIM = (70, 110, 140), (236, 228, 214)


def houses():
    """Where each begins, in degrees, how high it rises, and its colour."""
    chance, at = random.Random(5), 0
    while at < 345:
        street = 70 < at % 180 < 100  # one sees far along the street
        yield at, chance.uniform(5, 9) if street else chance.uniform(17, 38), bytes.fromhex(chance.choice(TONES)[1:])
        at += chance.uniform(12, 24)


HOUSES = list(houses())


def look(x, y, z):
    around = math.degrees(math.atan2(x, z)) % 360
    up = math.degrees(math.atan2(y, math.hypot(x, z)))
    start, height, wall = next(house for house in reversed(HOUSES) if house[0] <= around)
    if up > height or up < -8:
        return *wall, 0
    if up > height - 1.2:
        return *TRIM, WALL
    column, row = int((around - start) / 4), int(up / 5)
    if 0.25 < (around - start) / 4 % 1 < 0.8 and 0.25 < up / 5 % 1 < 0.8:
        return *GLASS, LIT if random.Random(column * 57 + row * 13 + int(start)).random() < 0.35 else WALL
    return *wall, WALL


# To the right and down, then towards the middle of each side.
SIDES = {
    "East": lambda s, t: (1, -t, -s), "West": lambda s, t: (-1, -t, s), "Up": lambda s, t: (s, 1, t),
    "Down": lambda s, t: (s, -1, -t), "North": lambda s, t: (s, -t, 1), "South": lambda s, t: (-s, -t, -1),
}
for name, direction in SIDES.items():
    steps = [(i + 0.5) / SIZE * 2 - 1 for i in range(SIZE)]
    rows = [bytes(part for s in steps for part in look(*direction(s, t))) for t in steps]
    png.write(os.path.join(HERE, f"Skyline{name}.png"), SIZE, SIZE, rows)
with open(os.path.join(HERE, "Skyline.json"), "w") as file:
    file.write(json.dumps({"class": "CubeTexture", "sides": [f"Environment/Skyline{name}.png" for name in SIDES]}) + "\n")
