"""Flat shapes as signed distances: negative inside, in pixels. x goes right, y down."""
import math
import sys
from pathlib import Path

sys.path.insert(0, str(Path(__file__).parent.parent / "City" / "Making"))
import png  # noqa: E402


def circle(x, y, r):
    return lambda px, py: math.hypot(px - x, py - y) - r


def ring(x, y, r, width):
    return lambda px, py: abs(math.hypot(px - x, py - y) - r) - width / 2


def box(x, y, width, height, r=0.0):
    """Around its centre, with round corners."""
    def distance(px, py):
        dx, dy = abs(px - x) - width / 2 + r, abs(py - y) - height / 2 + r
        return math.hypot(max(dx, 0), max(dy, 0)) + min(max(dx, dy), 0) - r
    return distance


def line(x1, y1, x2, y2, width):
    length = (x2 - x1) ** 2 + (y2 - y1) ** 2

    def distance(px, py):
        t = max(0, min(1, ((px - x1) * (x2 - x1) + (py - y1) * (y2 - y1)) / length))
        return math.hypot(px - x1 - t * (x2 - x1), py - y1 - t * (y2 - y1)) - width / 2
    return distance


def path(points, width):
    return either(*(line(*a, *b, width) for a, b in zip(points, points[1:])))


def arc(x, y, r, start, end, width):
    """From one angle to another, clockwise in degrees; 0 is up."""
    steps = max(4, int(abs(end - start) / 12))
    angles = [math.radians(start + (end - start) * i / steps) for i in range(steps + 1)]
    return path([(x + r * math.sin(a), y - r * math.cos(a)) for a in angles], width)


def polygon(points, r=0.0):
    """r rounds the corners and makes it larger."""
    def distance(px, py):
        best, inside = 1e9, False
        for (x1, y1), (x2, y2) in zip(points, points[1:] + points[:1]):
            t = ((px - x1) * (x2 - x1) + (py - y1) * (y2 - y1)) / ((x2 - x1) ** 2 + (y2 - y1) ** 2)
            t = max(0, min(1, t))
            best = min(best, math.hypot(px - x1 - t * (x2 - x1), py - y1 - t * (y2 - y1)))
            if (y1 > py) != (y2 > py) and px < (x2 - x1) * (py - y1) / (y2 - y1) + x1:
                inside = not inside
        return (-best if inside else best) - r
    return distance


def star(x, y, outer, inner, count, r=0.0, turn=0.0):
    points = []
    for i in range(count * 2):
        angle = math.radians(turn) + math.pi * i / count
        radius = inner if i % 2 else outer
        points.append((x + radius * math.sin(angle), y - radius * math.cos(angle)))
    return polygon(points, r)


def either(*shapes):
    return lambda px, py: min(shape(px, py) for shape in shapes)


def both(*shapes):
    return lambda px, py: max(shape(px, py) for shape in shapes)


def without(shape, *holes):
    return lambda px, py: max(shape(px, py), *(-hole(px, py) for hole in holes))


def turned(shape, degrees, x=48, y=48):
    sin, cos = math.sin(math.radians(degrees)), math.cos(math.radians(degrees))
    return lambda px, py: shape(x + (px - x) * cos + (py - y) * sin, y - (px - x) * sin + (py - y) * cos)


def moved(shape, dx, dy):
    return lambda px, py: shape(px - dx, py - dy)


def mirrored(shape, x=48):
    return either(shape, lambda px, py: shape(2 * x - px, py))


def coverage(shape, x, y):
    """How much of a pixel the shape covers."""
    return max(0.0, min(1.0, 0.5 - shape(x + 0.5, y + 0.5)))


def write(name, width, height, colour, tint="#ffffff"):
    """colour(x, y) gives brightness and opacity of a pixel, 0..1."""
    parts = bytes.fromhex(tint[1:])
    rows = []
    for y in range(height):
        row = bytearray()
        for x in range(width):
            light, alpha = colour(x, y)
            row += bytes([round(part * max(0, min(1, light))) for part in parts] + [round(255 * max(0, min(1, alpha)))])
        rows.append(row)
    png.write(Path(__file__).parent / name, width, height, rows)
