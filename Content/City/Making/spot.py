#!/usr/bin/env python3
"""Makes Pictures/Spot.png: a round, soft spot for particles, glows and simple shadows."""
import os

import png

SIZE = 64


def alpha(x, y):
    distance = ((x + 0.5 - SIZE / 2) ** 2 + (y + 0.5 - SIZE / 2) ** 2) ** 0.5 / (SIZE / 2)
    return int(255 * max(0.0, 1 - distance) ** 1.5)


rows = [b"".join(bytes((255, 255, 255, alpha(x, y))) for x in range(SIZE)) for y in range(SIZE)]
png.write(os.path.join(os.path.dirname(__file__), "../../Pictures/Spot.png"), SIZE, SIZE, rows)
