#!/usr/bin/env python3
"""Draws the name of the game as a neon sign: its tubes, and the glow around them."""
import math
import sys
from pathlib import Path

folder = Path(__file__).parent
sys.path.insert(0, str(folder.parent / "City/Making"))
import png  # noqa: E402

HEIGHT = 180  # of a letter
MARGIN = 70
TUBE = 8  # radius


def arc(x, y, r, start, end):
    """Clockwise in degrees; 0 is up."""
    steps = max(4, int(abs(end - start) / 9))
    angles = [math.radians(start + (end - start) * i / steps) for i in range(steps + 1)]
    return [(x + r * math.sin(a), y - r * math.cos(a)) for a in angles]


# Width and strokes of each letter.
LETTERS = {
    "D": (132, [[(0, 0), *arc(42, 90, 90, 0, 180), (0, HEIGHT), (0, 0)]]),
    "R": (124, [[(0, HEIGHT), (0, 0), *arc(68, 50, 50, 0, 180), (0, 100)], [(64, 100), (122, HEIGHT)]]),
    "A": (148, [[(0, HEIGHT), (74, 0), (148, HEIGHT)], [(36, 128), (112, 128)]]),
    "V": (148, [[(0, 0), (74, HEIGHT), (148, 0)]]),
    "O": (180, [arc(90, 90, 90, 0, 360)]),
    "N": (134, [[(0, HEIGHT), (0, 0), (134, HEIGHT), (134, 0)]]),
}


def lines(word, gap):
    x, result = MARGIN, []
    for letter in word:
        width, strokes = LETTERS[letter]
        for stroke in strokes:
            points = [(x + px, MARGIN + py) for px, py in stroke]
            result += list(zip(points, points[1:]))
        x += width + gap
    return x - gap + MARGIN, result


def distance(px, py, line):
    (x1, y1), (x2, y2) = line
    dx, dy = x2 - x1, y2 - y1
    t = max(0.0, min(1.0, ((px - x1) * dx + (py - y1) * dy) / (dx * dx + dy * dy)))
    return math.hypot(px - x1 - t * dx, py - y1 - t * dy)


def mix(a, b, t):
    return [x + (y - x) * t for x, y in zip(a, b)]


def tube(d):
    """White-hot in the middle."""
    t = min(1.0, d / TUBE)
    colour = mix((255, 246, 250), (255, 84, 160), t ** 3)
    return colour, max(0.0, min(1.0, TUBE + 0.5 - d))


def glow(d):
    near, far = math.exp(-d / 9) * 0.55, math.exp(-((d / 34) ** 2)) * 0.42
    edge = max(0.0, 1 - d / MARGIN)  # ends within the picture
    return (255, 46, 136), min(1.0, (near + far) * min(1.0, edge * 3))


def draw(name, width, segments, look, scale):
    """Only segments near a column count."""
    rows = []
    height = HEIGHT + 2 * MARGIN
    columns = []
    for x in range(0, width, scale):
        columns.append([s for s in segments if min(s[0][0], s[1][0]) - MARGIN <= x <= max(s[0][0], s[1][0]) + MARGIN])
    for y in range(0, height, scale):
        row = bytearray()
        for i, near in enumerate(columns):
            px, py = (i + 0.5) * scale, y + 0.5 * scale
            d = min((distance(px, py, s) for s in near), default=1e9)
            colour, alpha = look(d)
            row += bytes([*(int(c) for c in colour), round(alpha * 255)])
        rows.append(row)
    png.write(folder / name, len(columns), len(rows), rows)


width, segments = lines("DRAVON", 44)
draw("Title.png", width, segments, tube, 1)
draw("TitleGlow.png", width, segments, glow, 4)
print(width, HEIGHT + 2 * MARGIN)

# Dark from the left, for what stands on the backdrop.
shade = b"".join(bytes([30, 10, 44, round(225 * (1 - (x + 0.5) / 128) ** 1.4)]) for x in range(128))
png.write(folder / "Shade.png", 128, 4, [shade] * 4)

# The sky of the loading screen: black above, the last light below.
rows = []
for y in range(256):
    t = (y + 0.5) / 256
    rows.append(bytes([*(int(c) for c in mix((10, 6, 20), (92, 30, 96), t ** 2.2)), 255]) * 4)
png.write(folder / "Evening.png", 4, 256, rows)
