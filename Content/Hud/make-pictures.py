#!/usr/bin/env python3
"""Draws the blood on the screen and the air that rushes past a fast player."""
import math
import random
import sys
from pathlib import Path

sys.path.insert(0, str(Path(__file__).parent.parent / "City" / "Making"))
import png  # noqa: E402


def write(name, width, height, colour):
    """colour(x, y) gives red, green, blue and opacity, 0..1."""
    rows = [bytearray(round(255 * max(0, min(1, part))) for x in range(width) for part in colour(x, y)) for y in range(height)]
    png.write(Path(__file__).parent / name, width, height, rows)


def blood(size, seed):
    chance = random.Random(seed)
    drops = [(size / 2, size / 2, size * 0.17)]
    for i in range(26):
        angle, way = chance.uniform(0, 2 * math.pi), chance.uniform(0.12, 0.45) * size
        drops.append((size / 2 + way * math.sin(angle), size / 2 + way * math.cos(angle), size * chance.uniform(0.012, 0.085) * (1.2 - way / size)))

    def colour(x, y):
        # Drops that are near each other flow together.
        thick = sum(r * r / ((x - dx) ** 2 + (y - dy) ** 2 + 1) for dx, dy, r in drops)
        alpha = max(0.0, min(1.0, (thick - 1.0) * 3))
        light = 0.68 + 0.27 * min(1.0, max(0.0, 1.6 - thick))
        return light, 0.03, 0.06, alpha * 0.85
    return size, size, colour


def air(width, height, seed):
    chance = random.Random(seed)
    streaks = [(chance.uniform(0, 360), chance.uniform(0.35, 1.1), chance.uniform(0.55, 0.85)) for _ in range(46)]

    def colour(x, y):
        dx, dy = (x - width / 2) / (width / 2), (y - height / 2) / (height / 2)
        angle, way = math.degrees(math.atan2(dx, dy)) % 360, math.hypot(dx, dy)
        alpha = 0.0
        for at, wide, start in streaks:
            off = abs((angle - at + 180) % 360 - 180)
            if off < wide and way > start:
                alpha = max(alpha, (1 - off / wide) * min(1.0, (way - start) * 2.2))
        return 1.0, 1.0, 1.0, alpha * 0.6
    return width, height, colour


write("Blood.png", *blood(192, 5))
for frame in range(3):
    write(f"Air{frame + 1}.png", *air(320, 180, frame))
