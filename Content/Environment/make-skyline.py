#!/usr/bin/env python3
"""Makes what cars, glass and wet ground mirror: what stands all round somebody in each location, such as the houses of a street.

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


def colour(text):
    return bytes.fromhex(text[1:])


def houses():
    """Where each begins, in degrees, how high it rises, and its colour."""
    chance, at = random.Random(5), 0
    while at < 345:
        street = 70 < at % 180 < 100  # one sees far along the street
        yield at, chance.uniform(5, 9) if street else chance.uniform(17, 38), colour(chance.choice(TONES))
        at += chance.uniform(12, 24)


HOUSES = list(houses())


def city(around, up):
    start, height, wall = next(house for house in reversed(HOUSES) if house[0] <= around)
    if up > height or up < -8:
        return *wall, 0
    if up > height - 1.2:
        return *TRIM, WALL
    column, row = int((around - start) / 4), int(up / 5)
    if 0.25 < (around - start) / 4 % 1 < 0.8 and 0.25 < up / 5 % 1 < 0.8:
        return *GLASS, LIT if random.Random(column * 57 + row * 13 + int(start)).random() < 0.35 else WALL
    return *wall, WALL


def canyon(around, up):
    """Mesas in layers, with dunes between them."""
    mesa = next((height for middle, half, height in [(20, 24, 17), (95, 17, 11), (160, 30, 21), (238, 20, 13), (305, 26, 18)]
                 if abs(around - middle) < half - up * 0.3 and up < height), 0)
    if up < -8 or up > max(mesa, 4 + 1.5 * math.sin(math.radians(around * 5))):
        return *colour("#d8a06a"), 0
    layers = ["#b65a38", "#8c4030", "#cc7a46", "#b65a38", "#e6c49a"]
    return *colour(layers[int(up / 2.5) % 5] if mesa else "#d8a06a"), WALL


def fort(around, up):
    """A round wall with battlements and six dark vaults; a fire burns beside each."""
    if up < -8 or up > (14 if around % 10 < 6 else 12):
        return *colour("#8d8a94"), 0
    across = around % 60 - 30
    if math.hypot(across + 12, up - 1) < 1.6:
        return *colour("#ff9a40"), LIT
    return *colour("#3a3a48" if abs(across) < 6 and up < 7 else "#a7a2a6" if up % 3 < 0.5 else "#8d8a94"), WALL


def foundry(around, up):
    """Brick between iron posts, under a row of high windows."""
    if up < -8 or up > 24:
        return *colour("#4a3a3c"), 0
    if around % 15 < 1.5:
        return *colour("#3a3f4a"), WALL
    if 13 < up < 20 and 4 < around % 15 < 12.5:
        return *colour("#ffb83c"), LIT
    return *colour("#7d5046" if up > 2 else "#4a3a3c"), WALL


# To the right and down, then towards the middle of each side.
SIDES = {
    "East": lambda s, t: (1, -t, -s), "West": lambda s, t: (-1, -t, s), "Up": lambda s, t: (s, 1, t),
    "Down": lambda s, t: (s, -1, -t), "North": lambda s, t: (s, -t, 1), "South": lambda s, t: (-s, -t, -1),
}
STEPS = [(i + 0.5) / SIZE * 2 - 1 for i in range(SIZE)]


def seen(look, x, y, z):
    return look(math.degrees(math.atan2(x, z)) % 360, math.degrees(math.atan2(y, math.hypot(x, z))))


for place, look in {"Skyline": city, "Canyon": canyon, "Fort": fort, "Foundry": foundry}.items():
    for side, direction in SIDES.items():
        rows = [bytes(part for s in STEPS for part in seen(look, *direction(s, t))) for t in STEPS]
        png.write(os.path.join(HERE, f"{place}{side}.png"), SIZE, SIZE, rows)
    with open(os.path.join(HERE, f"{place}.json"), "w") as file:
        file.write(json.dumps({"class": "CubeTexture", "sides": [f"Environment/{place}{side}.png" for side in SIDES]}) + "\n")
