#!/usr/bin/env python3
"""Makes the pictures of particles: Puff.png, a cloud of smoke, Ring.png, a wave, Dome.png, a light on the ground,
Box.png, a shadow with round corners, and Beam.png, a ray of light."""
import math
import os
import random
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.append(os.path.join(HERE, "../City/Making"))
import png

SIZE = 128
chance = random.Random(4)
BALLS = []
for _ in range(60):
    angle, away = chance.uniform(0, math.tau), 0.62 * chance.random() ** 0.5
    BALLS.append((math.cos(angle) * away, math.sin(angle) * away, chance.uniform(0.18, 0.34)))


def puff(x, y):
    """Balls of smoke, lit from above."""
    cover, light = 0.0, 0.0
    for ball_x, ball_y, size in BALLS:
        away = math.hypot(x - ball_x, y - ball_y) / size
        if away < 1:
            part = (1 - away * away) ** 1.5
            cover += part * 0.75
            light += part * (0.5 + 0.5 * (y - ball_y) / size)
    edge = max(0.0, 1 - math.hypot(x, y)) ** 0.5
    return 0.55 + 0.45 * min(1.0, light / max(cover, 0.01) * 1.1), min(1.0, cover * 0.8) * min(1.0, edge * 1.6)


def ring(x, y):
    away = math.hypot(x, y)
    return 1.0, max(0.0, 1 - abs(away - 0.8) / (0.18 if away < 0.8 else 0.12)) ** 1.6


def dome(x, y):
    """A light on the ground, which cuts it below the middle."""
    up = max(0.0, min(1.0, y / 0.45))
    return 1.0, max(0.0, 1 - math.hypot(x, y)) ** 2 * up * up * (3 - 2 * up)


def box(x, y):
    outside = math.hypot(max(abs(x) - 0.55, 0), max(abs(y) - 0.7, 0))
    return 1.0, max(0.0, 1 - outside / (0.3 if abs(x) > 0.55 and abs(y) <= 0.7 else 0.28)) ** 1.5


def beam(x, y):
    return 1.0, min(1.0, max(0.0, 1 - abs(y)) ** 3 * 0.7 + max(0.0, 1 - abs(y) / 0.3))


for name, look in (("Puff", puff), ("Ring", ring), ("Dome", dome), ("Box", box), ("Beam", beam)):
    rows = []
    for j in range(SIZE):
        row = bytearray()
        for i in range(SIZE):
            light, alpha = look((i + 0.5) / SIZE * 2 - 1, 1 - (j + 0.5) / SIZE * 2)
            row += bytes([int(255 * light)] * 3 + [int(255 * max(0.0, min(1.0, alpha)))])
        rows.append(row)
    png.write(os.path.join(HERE, name + ".png"), SIZE, SIZE, rows)
