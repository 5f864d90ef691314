"""Weapons out of simple solids. One list of parts makes both the mesh and the icon, which is its side view.

z points where the muzzle points, y up. The hand closes round the origin. Places are those of the middle of a part.
"""
import math
import sys
from pathlib import Path

sys.path.append(str(Path(__file__).resolve().parent.parent.parent / "City" / "Making"))
import png  # noqa: E402
from shapes import Mesh, darker, lighter  # noqa: E402

STEEL, DARK, BLACK, WOOD, RUBBER = "#8d98a6", "#4a5160", "#2b2f3a", "#9a6236", "#343843"


def turned(y, z, pitch):
    """About the x axis. Positive angles lower what is in front."""
    a = math.radians(pitch)
    return y * math.cos(a) - z * math.sin(a), y * math.sin(a) + z * math.cos(a)


class Weapon(Mesh):
    def __init__(self):
        super().__init__()
        self.outlines = []

    def part(self, kind, size, at, colour, turn, outline, **more):
        """at: the middle of the lower side."""
        self.add(kind, size, at, colour, turn=turn, **more)
        self.outlines.append((outline, colour))

    def box(self, width, height, length, at, colour, pitch=0, bevel=0.004, **more):
        x, y, z = at
        corners = [turned(sy * height / 2, sz * length / 2, pitch) for sy, sz in ((-1, -1), (-1, 1), (1, 1), (1, -1))]
        dy, dz = turned(-height / 2, 0, pitch)
        self.part("Box", [width, height, length], [x, y + dy, z + dz], colour, [pitch, 0, 0],
                  [(z + cz, y + cy) for cy, cz in corners], bevel=bevel, **more)

    def barrel(self, width, length, at, colour, sides=10, x_width=None, **more):
        """A cylinder that begins there and goes forward."""
        x, y, z = at
        self.part("Cylinder", [x_width or width, length, width], at, colour, [90, 0, 0],
                  [(z, y - width / 2), (z + length, y - width / 2), (z + length, y + width / 2), (z, y + width / 2)], sides=sides, **more)

    def pole(self, width, height, at, colour, pitch=0, sides=10, **more):
        """A cylinder that stands there and goes up."""
        x, y, z = at
        corners = [turned(cy, cz, pitch) for cy, cz in ((0, -width / 2), (0, width / 2), (height, width / 2), (height, -width / 2))]
        self.part("Cylinder", [width, height, width], at, colour, [pitch, 0, 0], [(z + cz, y + cy) for cy, cz in corners], sides=sides, **more)

    def ball(self, width, height, length, at, colour, sides=10, **more):
        x, y, z = at
        ring = [2 * math.pi * i / 16 for i in range(16)]
        self.part("Ball", [width, height, length], [x, y - height / 2, z], colour, None,
                  [(z + length / 2 * math.cos(a), y + height / 2 * math.sin(a)) for a in ring], sides=sides, **more)

    def icon(self, path, width=192, height=96, margin=9):
        """The side view, in colour, with a dark line around and a white one around that, to be seen on any ground."""
        points = [point for outline, _ in self.outlines for point in outline]
        tilt = 0 if max(z for z, _ in points) - min(z for z, _ in points) > max(y for _, y in points) - min(y for _, y in points) else 62
        outlines = [([turned(y, z, tilt)[::-1] for z, y in outline], colour) for outline, colour in self.outlines]
        points = [point for outline, _ in outlines for point in outline]
        low = [min(p[i] for p in points) for i in (0, 1)]
        high = [max(p[i] for p in points) for i in (0, 1)]
        scale = min((width - 2 * margin) / (high[0] - low[0]), (height - 2 * margin) / (high[1] - low[1]))
        middle = [(low[i] + high[i]) / 2 for i in (0, 1)]
        placed = [([(width / 2 + (z - middle[0]) * scale, height / 2 - (y - middle[1]) * scale) for z, y in outline], colour)
                  for outline, colour in outlines]
        rows = []
        for y in range(height):
            row = bytearray()
            for x in range(width):
                row += pixel(placed, x + 0.5, y + 0.5)
            rows.append(row)
        png.write(path, width, height, rows)


def distance(points, px, py):
    """Negative inside a polygon."""
    best, inside = 1e9, False
    for (x1, y1), (x2, y2) in zip(points, points[1:] + points[:1]):
        length = (x2 - x1) ** 2 + (y2 - y1) ** 2 or 1e-9
        t = max(0, min(1, ((px - x1) * (x2 - x1) + (py - y1) * (y2 - y1)) / length))
        best = min(best, math.hypot(px - x1 - t * (x2 - x1), py - y1 - t * (y2 - y1)))
        if (y1 > py) != (y2 > py) and px < (x2 - x1) * (py - y1) / (y2 - y1) + x1:
            inside = not inside
    return -best if inside else best


def pixel(placed, x, y, line=1.8, rim=3.2):
    nearest, colour = 1e9, [24, 26, 38]
    for points, text in placed:
        d = distance(points, x, y)
        nearest = min(nearest, d)
        cover = max(0.0, min(1.0, 0.5 - d))
        if cover:
            top, bottom = min(p[1] for p in points), max(p[1] for p in points)
            light = 1.28 - 0.42 * (y - top) / max(bottom - top, 1)
            part = [min(255, int(text[i : i + 2], 16) * light + 22) for i in (1, 3, 5)]
            colour = [a + (b - a) * cover for a, b in zip(colour, part)]
    white = max(0.0, min(1.0, nearest - line + 0.5))
    colour = [a + (255 - a) * white for a in colour]
    alpha = max(0.0, min(1.0, line + rim + 0.5 - nearest))
    return bytes([*(round(c) for c in colour), round(alpha * 255)])
