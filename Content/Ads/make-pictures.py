#!/usr/bin/env python3
"""Draws the pictures that advertise our other games."""
import sys
from pathlib import Path

folder = Path(__file__).parent
sys.path.insert(0, str(folder.parent / "City/Making"))
sys.path.insert(0, str(folder.parent / "Interface"))
import png  # noqa: E402
from shapes import arc, both, box, circle, either, line, polygon, star, without  # noqa: E402


def hue(text): return [int(text[i:i + 2], 16) for i in (1, 3, 5)]


# Around the middle of a picture that is 200 high. Later layers lie on top.
KETTLE = ("#1b2a5c", "#e8743b", [
    ("#ffd98a", either(*(star(x, y, 5, 2, 4) for x, y in ((-170, -70), (-120, 30), (-60, -80), (70, -75), (150, -20), (180, 60), (110, 75), (-190, 70))))),
    ("#ffe9c4", polygon([(-150, 78), (-20, 8), (-38, 40)], 6)),
    ("#ff9d4d", polygon([(-120, 66), (-14, 10), (-30, 36)], 5)),
    ("#c7d3e6", either(circle(24, 4, 42), polygon([(58, -4), (92, -34), (98, -26), (66, 22)], 3))),
    ("#8b9bb8", either(box(24, 42, 66, 12, 5), both(circle(24, 4, 42), circle(50, 34, 44)))),
    ("#2b2340", either(arc(24, -26, 30, -80, 80, 8), circle(24, -42, 7))),
    ("#ffffff", either(circle(12, -6, 9), circle(38, -6, 9))), ("#2b2340", either(circle(14, -5, 4), circle(40, -5, 4), arc(26, 8, 11, 110, 250, 4)))])
MARBLES = ("#5fae7b", "#224f4a", [
    ("#3a7a5c", either(*(circle(x, 92, r) for x, r in ((-190, 50), (-110, 36), (-20, 44), (80, 38), (170, 54))))),
    ("#d9c18b", either(line(-180, -30, 10, 36, 12), line(190, -20, 20, 44, 12))),
    ("#e05a6d", circle(-70, -14, 24)), ("#f7b3bd", circle(-78, -23, 7)),
    ("#4d7fd1", circle(14, 6, 30)), ("#b5d0ff", circle(4, -5, 9)), ("#2f5596", arc(14, 6, 18, 30, 190, 6)),
    ("#f3c34f", circle(92, 2, 20)), ("#fff0c0", circle(86, -5, 6))])
FERRY = ("#2c1f4d", "#d8638a", [
    ("#ffe8b0", without(circle(110, -46, 26), circle(100, -52, 24))),
    ("#1f7089", box(0, 92, 900, 70)),
    ("#ffffff", either(box(0, 8, 104, 30, 4), box(8, -16, 66, 22, 4))), ("#e5533d", either(box(20, -40, 16, 30, 2), polygon([(-84, 26), (84, 26), (62, 62), (-66, 62)], 3))),
    ("#ffd36b", either(*(box(x, 8, 11, 13, 3) for x in range(-40, 45, 20)))),
    ("#7fd0dc", either(line(-170, 76, -120, 76, 4), line(-60, 88, 20, 88, 4), line(90, 74, 160, 74, 4), line(-20, 72, 40, 72, 3)))])


def draw(name, width, height, subject):
    above, below, layers = subject
    above, below, layers = hue(above), hue(below), [(hue(colour), shape) for colour, shape in layers]
    scale = 200 / height
    rows = []
    for row in range(height):
        t, line_, y = row / height, bytearray(), (row + 0.5) * scale - 100
        for column in range(width):
            x = (column + 0.5 - width / 2) * scale
            colour = [a + (b - a) * t for a, b in zip(above, below)]
            for paint, shape in layers:
                cover = max(0.0, min(1.0, 0.5 - shape(x, y) / scale))
                if cover:
                    colour = [a + (b - a) * cover for a, b in zip(colour, paint)]
            line_ += bytes([*map(round, colour), 255])
        rows.append(line_)
    png.write(folder / (name + ".png"), width, height, rows)


for game, picture in (("Kettle", KETTLE), ("Marbles", MARBLES), ("Ferry", FERRY)):
    draw(game + "Icon", 160, 160, picture)
    draw(game, 800, 450, picture)
    draw(game + "Banner", 480, 75, picture)
