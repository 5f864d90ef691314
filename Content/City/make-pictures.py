#!/usr/bin/env python3
"""Draws City/Pictures.png: the signs, shop windows and doors of the city. Its alpha tells how they shine at night."""
import math
import random
import sys
from pathlib import Path

folder = Path(__file__).parent
sys.path[:0] = [str(folder.parent / "Interface"), str(folder / "Making")]
import png  # noqa: E402
from pictures import HEIGHT, PLACES, WIDTH  # noqa: E402
from shapes import box, circle, path, polygon, without  # noqa: E402


def hue(text): return [int(text[i:i + 2], 16) for i in (1, 3, 5)]


def mixed(a, b, t): return "#" + "".join(f"{round(x + (y - x) * t):02x}" for x, y in zip(hue(a), hue(b)))


rows = [bytearray(WIDTH * 4) for _ in range(HEIGHT)]


class Cell:
    """One picture, in pixels from its upper left corner."""

    def __init__(self, name):
        self.left, self.top, self.width, self.height = PLACES[name]
        self.chance = random.Random(name)

    def paint(self, colour, shape, glow=None, around=None):
        """`around`: left, upper, right and lower edge of what to look at. Glow 0..1; none leaves it as it is."""
        left, top, right, low = around or (0, 0, self.width, self.height)
        paint = hue(colour)
        for y in range(max(0, int(top)), min(self.height, int(low) + 1)):
            row = rows[self.top + y]
            for x in range(max(0, int(left)), min(self.width, int(right) + 1)):
                cover = 0.5 - shape(x + 0.5, y + 0.5)
                if cover <= 0:
                    continue
                cover = min(1, cover)
                at = (self.left + x) * 4
                for i in range(3):
                    row[at + i] += round((paint[i] - row[at + i]) * cover)
                if glow is not None:
                    row[at + 3] += round((glow * 255 - row[at + 3]) * cover)

    def box(self, colour, x, y, width, height, r=0.0, glow=None):
        """x, y: its middle."""
        self.paint(colour, box(x, y, width, height, r), glow, (x - width / 2 - 1, y - height / 2 - 1, x + width / 2 + 1, y + height / 2 + 1))

    def ball(self, colour, x, y, r, glow=None):
        self.paint(colour, circle(x, y, r), glow, (x - r - 1, y - r - 1, x + r + 1, y + r + 1))

    def polygon(self, colour, points, r=0.0, glow=None):
        xs, ys = zip(*points)
        self.paint(colour, polygon(points, r), glow, (min(xs) - r - 1, min(ys) - r - 1, max(xs) + r + 1, max(ys) + r + 1))

    def fill(self, above, below, glow=0.0, glow_below=None):
        glow_below = glow if glow_below is None else glow_below
        above, below = hue(above), hue(below)
        for y in range(self.height):
            t = y / self.height
            pixel = [round(a + (b - a) * t) for a, b in zip(above, below)] + [round(255 * (glow + (glow_below - glow) * t))]
            rows[self.top + y][self.left * 4:(self.left + self.width) * 4] = bytes(pixel) * self.width


# Letters: width, and strokes in a field 100 high.

def oval(x, y, rx, ry, start, end):
    """Clockwise in degrees; 0 is up."""
    steps = max(3, int(abs(end - start) / 18))
    angles = [math.radians(start + (end - start) * i / steps) for i in range(steps + 1)]
    return [(x + rx * math.sin(a), y - ry * math.cos(a)) for a in angles]


LETTERS = {
    "A": (72, [[(0, 100), (36, 0), (72, 100)], [(13, 64), (59, 64)]]),
    "B": (58, [[(0, 0), (32, 0), *oval(32, 24, 22, 24, 0, 180), (0, 48)], [(32, 48), *oval(32, 74, 26, 26, 0, 180), (0, 100), (0, 0)]]),
    "C": (70, [oval(42, 50, 42, 50, 48, -228)]),
    "D": (68, [[(0, 0), (24, 0), *oval(24, 50, 44, 50, 0, 180), (0, 100), (0, 0)]]),
    "E": (50, [[(50, 0), (0, 0), (0, 100), (50, 100)], [(0, 48), (42, 48)]]),
    "F": (48, [[(48, 0), (0, 0), (0, 100)], [(0, 48), (40, 48)]]),
    "G": (76, [[*oval(42, 50, 42, 50, 48, -270), (50, 50)]]),
    "H": (64, [[(0, 0), (0, 100)], [(64, 0), (64, 100)], [(0, 48), (64, 48)]]),
    "I": (0, [[(0, 0), (0, 100)]]),
    "J": (44, [[(44, 0), *oval(20, 74, 24, 26, 90, 250)]]),
    "K": (60, [[(0, 0), (0, 100)], [(58, 0), (2, 56)], [(20, 40), (60, 100)]]),
    "L": (46, [[(0, 0), (0, 100), (46, 100)]]),
    "M": (82, [[(0, 100), (0, 0), (41, 66), (82, 0), (82, 100)]]),
    "N": (66, [[(0, 100), (0, 0), (66, 100), (66, 0)]]),
    "O": (84, [oval(42, 50, 42, 50, 0, 360)]),
    "P": (56, [[(0, 100), (0, 0), (28, 0), *oval(28, 28, 28, 28, 0, 180), (0, 56)]]),
    "Q": (84, [oval(42, 50, 42, 50, 0, 360), [(52, 72), (82, 104)]]),
    "R": (60, [[(0, 100), (0, 0), (28, 0), *oval(28, 27, 28, 27, 0, 180), (0, 54)], [(28, 54), (60, 100)]]),
    "S": (56, [[*oval(28, 25, 26, 25, 62, -180), *oval(28, 75, 28, 25, 0, 242)]]),
    "T": (62, [[(0, 0), (62, 0)], [(31, 0), (31, 100)]]),
    "U": (64, [[(0, 0), *oval(32, 68, 32, 32, 270, 90), (64, 0)]]),
    "V": (70, [[(0, 0), (35, 100), (70, 0)]]),
    "W": (100, [[(0, 0), (25, 100), (50, 20), (75, 100), (100, 0)]]),
    "X": (62, [[(0, 0), (62, 100)], [(62, 0), (0, 100)]]),
    "Y": (64, [[(0, 0), (32, 52), (64, 0)], [(32, 52), (32, 100)]]),
    "Z": (58, [[(0, 0), (58, 0), (0, 100), (58, 100)]]),
    "&": (70, [[(70, 100), (16, 28), *oval(32, 20, 17, 20, 240, 480), (14, 58), *oval(28, 76, 26, 24, 300, 130), (68, 58)]]),
    "2": (54, [[*oval(27, 27, 26, 27, 290, 470), (0, 100), (54, 100)]]),
    "4": (60, [[(44, 100), (44, 0), (0, 70), (60, 70)]]),
    " ": (22, []),
}
GAP = 26


def length_of(word):
    return sum(LETTERS[letter][0] + GAP for letter in word) - GAP


def write(cell, word, x, y, height, colour, thick, glow, slant=0.0, longest=None):
    """In the middle of x and y."""
    size = height / 100
    wide = min(1.0, longest / (length_of(word) * size)) if longest else 1.0
    left = x - length_of(word) * size * wide / 2
    for letter in word:
        width, strokes = LETTERS[letter]
        for stroke in strokes:
            points = [(left + px * size * wide + (50 - py) * slant * size, y + (py - 50) * size) for px, py in stroke]
            points = points[:1] + [b for a, b in zip(points, points[1:]) if math.dist(a, b) > 0.01]
            xs, ys = zip(*points)
            cell.paint(colour, path(points, thick), glow, (min(xs) - thick, min(ys) - thick, max(xs) + thick, max(ys) + thick))
        left += (width + GAP) * size * wide


# Word, board, letters, and how the sign is made.
SIGNS = {
    "WaterBen": ("HOTEL WATER BEN", "#27445c", "#ffe9bd", "neon"), "Osola": ("HOTEL OSOLA", "#5c2f4a", "#ffc0d0", "neon"),
    "Tivara": ("TIVARA PALACE", "#2c5752", "#d8fff0", "neon"), "Louma": ("CAFE LOUMA", "#f6ead2", "#b4492f", "board"),
    "Nini": ("GELATO NINI", "#f7c6cf", "#a8324f", "board"), "Caldo": ("BAR CALDO", "#3c2440", "#ff9a5c", "neon"),
    "Surf": ("SURF & SALT", "#2f8fa0", "#fff3d0", "board"), "Oysters": ("PORTA OYSTERS", "#1f3d58", "#f0d8a0", "board"),
    "Bakery": ("BAKERY PANELLA", "#8a4a2c", "#ffe2a8", "board"), "Books": ("BOOKS & TEA", "#2f4f46", "#f3e6c4", "board"),
    "Flowers": ("FIORA FLOWERS", "#eef0dc", "#4f7f3f", "board"), "Grocer": ("GROCER DORBI", "#3f7a48", "#fff6d8", "board"),
    "Records": ("VIBRA RECORDS", "#2a2238", "#ff7fb0", "neon"), "Tailor": ("TAILOR OLMO", "#3a4258", "#e8d6b0", "board"),
    "Shoes": ("SHOES SOLANO", "#e8b23c", "#8a2f3f", "board"), "Radio": ("RADIO LINDEL", "#d8643c", "#fff2dc", "board"),
    "Bank": ("BANK OF DRAVON", "#22344c", "#e9d9a4", "board"), "Insurance": ("ORVALO INSURANCE", "#e8e4d8", "#2f5f8a", "board"),
    "Notary": ("NOTARY QUILLEN", "#4a3a30", "#e6cf9c", "board"), "Lunch": ("LUNCH & LATER", "#c8503f", "#fff0cc", "board"),
    "Trips": ("FARAWAY TRIPS", "#3f86b8", "#fff6e0", "board"), "Paper": ("PAPER & PENS", "#f2eee2", "#2f7f86", "board"),
    "Theatre": ("TEATRO SALVIA", "#4a1f30", "#ffd27a", "neon"), "Cellar": ("WINE CELLAR", "#5a2434", "#f0d8b0", "board"),
    "Pawn": ("PAWN & LOAN", "#30282c", "#ffd04a", "neon"), "Tattoo": ("TATTOO RAZKA", "#1f1f28", "#6fe8d8", "neon"),
    "Garage": ("GARAGE MOTTO", "#4f5a64", "#ffc24a", "board"), "Noodles": ("NOODLES", "#2c1c24", "#ff6a4c", "neon"),
    "Boxing": ("BOXING HALL", "#8a3028", "#f4e4c8", "board"), "Open": ("OPEN 24 H", "#1c2838", "#7fd0ff", "neon"),
    "Scrap": ("SCRAP & PARTS", "#6a5a3c", "#f4e0a8", "board"), "Club": ("CLUB VORTIK", "#24183c", "#c890ff", "neon"),
}


def sign(name):
    cell = Cell(name)
    word, board, letters, kind = SIGNS[name]
    width, height = cell.width, cell.height
    if kind == "neon":
        cell.fill(board, mixed(board, "#000000", 0.35), 0.12)
        cell.paint(letters, without(box(width / 2, height / 2, width - 14, height - 14, 12), box(width / 2, height / 2, width - 20, height - 20, 10)), 0.9)
        longest = width - 70
        for thick, t, glow in ((17, 0.25, 0.25), (11, 0.5, 0.45)):
            write(cell, word, width / 2, height / 2, 34, mixed(board, letters, t), thick, glow, 0.12, longest)
        write(cell, word, width / 2, height / 2, 34, letters, 5.5, 1.0, 0.12, longest)
    else:
        cell.fill(mixed(board, "#ffffff", 0.08), board, 0.28)
        rim = mixed(board, letters, 0.55)
        cell.paint(rim, without(box(width / 2, height / 2, width - 8, height - 8, 6), box(width / 2, height / 2, width - 13, height - 13, 4)))
        write(cell, word, width / 2, height / 2 + 1.5, 34, mixed(board, "#000000", 0.4), 7, None, 0, width - 60)
        write(cell, word, width / 2, height / 2, 34, letters, 7, 0.75, 0, width - 60)


# Shop windows

def room(cell, wall, floor, lamps=3, glow=0.5):
    """What lies behind the pane: a lit room with lamps below its ceiling."""
    cell.fill(mixed(wall, "#ffffff", 0.2), mixed(wall, "#000000", 0.35), glow, glow * 0.7)
    cell.polygon(floor, [(0, 224), (30, 176), (226, 176), (256, 224)], glow=glow * 0.5)
    for i in range(lamps):
        x = (i + 0.5) * cell.width / lamps
        cell.box("#3a3430", x, 10, 2, 20)
        for r, t in ((22, 0.3), (14, 0.6)):
            cell.ball(mixed(wall, "#fff0c0", t), x, 27, r, glow + 0.2 * t)
        cell.ball("#fff6d8", x, 26, 7, 1.0)


def shelf(cell, y, colour="#8a6444", left=10, right=246):
    cell.box(colour, (left + right) / 2, y, right - left, 6)
    cell.box(mixed(colour, "#000000", 0.45), (left + right) / 2, y + 5, right - left, 4)


def shine(cell):
    """Frame and bars; the sky on the pane."""
    for x in (0, cell.width):
        cell.box("#2f3038", x, cell.height / 2, 12, cell.height, glow=0)
    for y in (0, cell.height):
        cell.box("#2f3038", cell.width / 2, y, cell.width, 10, glow=0)


def bread(cell):
    room(cell, "#c89a68", "#7a5238")
    for y in (84, 124, 166):
        shelf(cell, y)
        x = 24
        while x < 230:
            tone = cell.chance.choice(["#d8944a", "#c47a38", "#e6b068", "#b8682f"])
            if cell.chance.random() < 0.5:
                cell.box(tone, x + 10, y - 10, 28, 14, 7)
                for i in (-7, 0, 7):
                    cell.box(mixed(tone, "#ffffff", 0.4), x + 10 + i, y - 12, 2, 7)
                x += 34
            else:
                cell.ball(tone, x + 4, y - 11, 9)
                cell.ball(mixed(tone, "#ffffff", 0.3), x + 2, y - 14, 4)
                x += 23
    for x, colour in ((50, "#f4d8dc"), (128, "#f8f0dc"), (206, "#8a4a34")):
        cell.box("#e8e0d4", x, 206, 46, 5)
        cell.box(colour, x, 194, 36, 20, 4)
        cell.box("#ffffff", x, 185, 36, 5, 2)
        cell.ball("#d8384c", x, 180, 4)


def clothes(cell):
    room(cell, "#d8c4b8", "#8a6a58")
    cell.box("#b8a8a0", 128, 62, 200, 3)
    for i in range(19):
        tone = cell.chance.choice(["#4f6f9a", "#c8705c", "#e0b45c", "#6f9a7c", "#8a6a9a", "#efe6d6"])
        cell.box(tone, 38 + i * 10, 84, 8, 40, 2)
    for x, tone, skirt in ((56, "#d0483c", True), (128, "#2f5f78", False), (200, "#e8b040", True)):
        cell.ball("#efe0d0", x, 100, 9)
        cell.box("#efe0d0", x, 112, 6, 10)
        cell.polygon(tone, [(x - 18, 118), (x + 18, 118), (x + 12, 152), (x - 12, 152)], 2)
        if skirt:
            cell.polygon(mixed(tone, "#000000", 0.15), [(x - 12, 152), (x + 12, 152), (x + 24, 194), (x - 24, 194)], 2)
        else:
            for side in (-7, 7):
                cell.box("#3a3a48", x + side, 174, 11, 44, 2)
        cell.box("#6a5a50", x, 202, 4, 16)
        cell.box("#5a4a44", x, 212, 34, 5, 2)


def library(cell):
    room(cell, "#a8805c", "#5a4030", lamps=2)
    for y in (78, 116, 154, 194):
        shelf(cell, y, "#6a4630")
        x = 16
        while x < 236:
            wide, tall = cell.chance.randint(5, 10), cell.chance.randint(20, 29)
            if cell.chance.random() < 0.1:
                x += 12
                continue
            tone = cell.chance.choice(["#b84838", "#2f6a78", "#d8a848", "#4f7a4c", "#7a4a78", "#e8dcc0", "#364a78"])
            cell.box(tone, x + wide / 2, y - 3 - tall / 2, wide - 1, tall)
            cell.box(mixed(tone, "#fff0c0", 0.6), x + wide / 2, y - tall + 4, wide - 3, 2)
            x += wide


def plants(cell):
    room(cell, "#b8c89a", "#5f6a48")
    for y, step in ((104, 34), (156, 40), (212, 48)):
        shelf(cell, y, "#7a6a50")
        for i in range(int(230 / step)):
            x = 28 + i * step
            cell.polygon(cell.chance.choice(["#c46a44", "#d8d0c0", "#4f7f96"]), [(x - 10, y - 18), (x + 10, y - 18), (x + 7, y - 4), (x - 7, y - 4)])
            tone = cell.chance.choice(["#e8506c", "#f0b83c", "#f4f0e8", "#a86ac8", "#ff8a4c"])
            for _ in range(9):
                dx, dy = cell.chance.uniform(-13, 13), cell.chance.uniform(-36, -18)
                cell.ball(cell.chance.choice(["#3f7a3c", "#5f9a48"]), x + dx, y + dy + 3, 6)
            for _ in range(6):
                cell.ball(tone, x + cell.chance.uniform(-12, 12), y + cell.chance.uniform(-40, -22), 4)


def fruit(cell):
    room(cell, "#d8c890", "#6a6a48")
    for y in (76, 108):
        shelf(cell, y)
        for i in range(17):
            tone = cell.chance.choice(["#c84838", "#e8c848", "#4f8a4c", "#f0e8d8", "#3f78a8"])
            cell.box(tone, 22 + i * 13, y - 12, 10, 19, 3)
            cell.box("#fff8e8", 22 + i * 13, y - 11, 10, 6)
    for row, y in enumerate((136, 172, 208)):
        for i, tone in enumerate(("#e0702c", "#d8382c", "#8fb83c", "#f0cc3c", "#7a3a78")):
            tone = ("#e0702c", "#d8382c", "#8fb83c", "#f0cc3c", "#7a3a78")[(i + row * 2) % 5]
            x = 30 + i * 49
            cell.box("#a87a4c", x, y + 4, 44, 18, 2)
            for j in range(12):
                cell.ball(mixed(tone, "#ffffff" if j % 3 == 0 else "#000000", 0.14), x - 17 + j % 6 * 7, y - 6 - j // 6 * 6, 5)


def cafe(cell):
    room(cell, "#b87a54", "#5a3a30", lamps=4, glow=0.6)
    cell.box("#4a2f28", 128, 112, 210, 48, 3)
    cell.box("#e8d8b8", 128, 88, 216, 6, 2)
    for i in range(14):
        cell.box(cell.chance.choice(["#5a8a5c", "#c8883c", "#e8e0c8", "#8a3a38"]), 34 + i * 14, 74, 6, 20, 2)
    cell.box("#b8bcc0", 178, 72, 40, 28, 4)
    people(cell, ((62, 176, "#3f6a8a"), (112, 178, "#d8a04c"), (186, 176, "#a84a4c")))
    for x in (87, 206):
        cell.box("#efe2c8", x, 178, 44, 5, 2)
        cell.box("#3a2a28", x, 201, 4, 42)
        cell.box("#fff8ec", x - 8, 172, 8, 8, 2)


def people(cell, places):
    for x, y, tone in places:
        cell.ball("#6a4638", x, y - 42, 10)
        cell.ball("#d8a07c", x, y - 37, 9)
        cell.box(tone, x, y - 8, 28, 42, 10)


def devices(cell):
    room(cell, "#8a98b0", "#3a4058")
    for row, y in enumerate((98, 152, 206)):
        shelf(cell, y, "#4a5068")
        for i in range(4):
            x = 36 + i * 61
            tone = ("#4fb8e8", "#f0785c", "#78d8a0", "#f0c850", "#b888e8")[(i + row * 3) % 5]
            if (i + row) % 3 == 2:
                cell.box("#2a2c38", x, y - 18, 30, 30, 3)
                cell.ball("#6a7080", x, y - 22, 9)
                cell.ball("#c8ccd8", x, y - 22, 3)
            else:
                cell.box("#20222c", x, y - 20, 50, 34, 3)
                cell.box(tone, x, y - 20, 44, 28, 1, glow=0.95)
                cell.polygon(mixed(tone, "#203050", 0.5), [(x - 22, y - 7), (x - 6, y - 24), (x + 6, y - 13), (x + 12, y - 18), (x + 22, y - 7)])


def shoes(cell):
    room(cell, "#d0b8c0", "#7a5a68")
    for y in (90, 130, 170, 210):
        shelf(cell, y, "#f0e4dc")
        for i in range(6):
            x, tone = 32 + i * 38, cell.chance.choice(["#b8402f", "#2f4a6a", "#e8b850", "#f4f0e8", "#4a3430", "#4f8a78"])
            cell.polygon(tone, [(x - 13, y - 5), (x - 13, y - 19), (x - 4, y - 19), (x + 2, y - 12), (x + 13, y - 9), (x + 13, y - 5)], 1)
            cell.box("#f8f4ec", x, y - 5, 28, 3)


def bar(cell):
    room(cell, "#5a2f48", "#2a1828", lamps=3, glow=0.35)
    for y in (74, 106):
        cell.box("#ff8a5c", 128, y + 5, 210, 3, glow=0.9)
        for i in range(20):
            cell.box(cell.chance.choice(["#5fb88a", "#e8a848", "#d8485c", "#88b8e8", "#e8e0d0"]), 28 + i * 10.5, y - 8, 6, 18, 2, glow=0.6)
            cell.box("#e8dcc8", 28 + i * 10.5, y - 19, 3, 6)
    cell.box("#3a2028", 128, 184, 230, 70, 4)
    cell.box("#c88a5c", 128, 148, 236, 7, 3)
    people(cell, ((58, 160, "#2f2838"), (150, 162, "#4a6a5c"), (196, 160, "#6a3a48")))


def lobby(cell):
    room(cell, "#d0c0a4", "#9a8a74", lamps=2, glow=0.55)
    cell.box("#8a6a4c", 128, 154, 120, 44, 4)
    cell.box("#e8dcc4", 128, 131, 128, 6, 2)
    people(cell, ((128, 140, "#34405a"),))
    cell.box("#8a6a4c", 128, 156, 120, 40, 3)
    for x in (32, 224):
        cell.box("#f0e6d0", x, 110, 14, 150)
        cell.polygon("#b87a54", [(x - 14, 184), (x + 14, 184), (x + 10, 212), (x - 10, 212)])
        for i in range(10):
            cell.ball("#4f7f48", x + cell.chance.uniform(-15, 15), 172 + cell.chance.uniform(-24, 8), 9)
    for x, tone in ((78, "#4f86a0"), (178, "#c8784c")):
        cell.box("#5a4638", x, 88, 44, 34)
        cell.box(tone, x, 88, 38, 28)


def wall(cell):
    """Painted with letters as somebody left them; white takes the colour of the wall."""
    cell.fill("#ffffff", "#e8e4e0")
    for word, x, y, size, slant, tone in (("RAZ", 88, 66, 66, 0.2, "#e8543c"), ("KO", 178, 128, 64, -0.15, "#3f9aa8")):
        write(cell, word, x + 4, y + 5, size, "#2a2434", 23, None, slant)
        write(cell, word, x, y, size, tone, 15, None, slant)
        write(cell, word, x - 2, y - 3, size, mixed(tone, "#fff4c0", 0.6), 5, None, slant)
    for x, length in ((30, 20), (74, 14), (150, 24), (214, 18)):
        cell.box("#e8543c" if x < 100 else "#3f9aa8", x, 160 + length / 2, 5, length, 2)
    write(cell, "NO NIGHT NO DAY", 128, 204, 13, "#4a4458", 3, None, 0.2)


def crown(cell):
    cell.fill("#ffffff", "#e4e0dc")
    points = [(38, 168), (24, 66), (82, 112), (128, 40), (174, 112), (232, 66), (218, 168)]
    cell.polygon("#2a2434", [(x + 5, y + 6) for x, y in points], 9)
    cell.polygon("#f0b83c", points, 6)
    cell.polygon("#ffe08a", [(x * 0.72 + 36, y * 0.6 + 52) for x, y in points], 2)
    for x, y in ((24, 62), (128, 36), (232, 62)):
        cell.ball("#d8405c", x, y, 13)
    cell.box("#8a3f9a", 128, 176, 186, 16, 6)
    write(cell, "VORTIK", 128, 204, 24, "#8a3f9a", 7, None, 0.15)


# Doors

def wood(cell):
    """In the colour of its owner."""
    cell.fill("#ffffff", "#dcd8d4")
    for x in (36, 92):
        for y, height in ((64, 76), (158, 84)):
            cell.box("#a8a29c", x, y, 42, height, 3)
            cell.box("#f4f0ec", x + 1.5, y + 2, 36, height - 6, 2)
    cell.box("#7a746e", 64, 112, 2, 224)
    for x in (58, 70):
        cell.ball("#e8c04c", x, 118, 4)
    cell.box("#c8b070", 64, 150, 30, 5, 2)


def panels(cell):
    cell.fill("#f4f0ec", "#d0ccc8")
    cell.box("#8fb0c0", 64, 56, 86, 70, 4, glow=0.55)
    cell.box("#ffe8b8", 64, 64, 78, 50, 3, glow=0.65)
    for x in (36, 92):
        cell.box("#b0aaa4", x, 160, 40, 84, 3)
        cell.box("#f0ece8", x + 1.5, 162, 35, 79, 2)
    cell.box("#e4e0dc", 64, 56, 4, 76)
    cell.ball("#e8c04c", 112, 118, 5)


def shop(cell):
    cell.fill("#e8c898", "#9a7a5c", 0.5, 0.35)
    cell.box("#b8906a", 44, 130, 36, 120, 2)
    for y in (90, 120, 150):
        for x in (32, 44, 56):
            cell.box(cell.chance.choice(["#d8503c", "#4f8a9a", "#e8c048"]), x, y, 9, 16, 2)
    cell.paint("#3a3a44", without(box(64, 112, 128, 224), box(64, 106, 100, 188, 3)), 0)
    cell.box("#e8e4d8", 104, 116, 5, 54, 2)
    cell.box("#fff8e8", 64, 60, 46, 22, 3, glow=0.8)
    write(cell, "OPEN", 64, 60, 11, "#b8402f", 2.5, 0.8)


def entrance(cell):
    cell.fill("#f0dcb0", "#a08a68", 0.65, 0.45)
    cell.polygon("#7a6a54", [(0, 224), (24, 184), (104, 184), (128, 224)], glow=0.3)
    cell.box("#8a6a4c", 64, 168, 70, 34, 3)
    for x in (33, 95):
        cell.paint("#4a4a50", without(box(x, 112, 62, 224), box(x, 112, 52, 208, 2)), 0)
    for x in (56, 72):
        cell.box("#f0d890", x, 124, 4, 60, 2)


def shutter(cell):
    cell.fill("#a8acb0", "#8a8e94")
    for i in range(16):
        cell.box("#6a6e76", 64, i * 14 + 12, 128, 3)
        cell.box("#c4c8cc", 64, i * 14 + 1, 128, 2)
    write(cell, "OZO", 65, 117, 34, "#2a2434", 13, None, 0.2)
    write(cell, "OZO", 64, 115, 34, "#c8e84c", 8, None, 0.2)


def steel(cell):
    cell.fill("#ffffff", "#c8c4c0")
    for x in (36, 92):
        cell.box("#b8b4b0", x, 112, 46, 196, 2)
        cell.box("#eceae6", x + 1, 113, 41, 191, 2)
    cell.box("#8a8680", 64, 112, 3, 224)
    cell.box("#3a3a40", 54, 118, 5, 26, 2)
    for i in range(5):
        cell.box("#a09c98", 92, 44 + i * 7, 30, 3)


def concert(cell):
    cell.fill("#f0a83c", "#d8503c", 0.12)
    cell.ball("#fff0c8", 64, 84, 38)
    for i in range(5):
        cell.box("#3a2440", 64 + (i - 2) * 13, 88, 6, (24, 48, 34, 56, 28)[i], 3)
    write(cell, "LIVE", 64, 150, 30, "#fff6dc", 7, 0.25)
    write(cell, "ON THE PIER", 64, 186, 13, "#3a2440", 3.5, None)
    cell.paint("#f8f2e4", without(box(64, 112, 128, 224), box(64, 112, 114, 210, 3)))


def timetable(cell):
    cell.fill("#f8f4e8", "#ece6d6", 0.5)
    cell.box("#2f7f86", 64, 24, 128, 48, glow=0.6)
    write(cell, "BUS", 64, 25, 24, "#ffffff", 6, 0.9)
    for y in range(64, 214, 10):
        cell.box("#4a5a68", 22, y, 22, 4)
        for x in range(46, 118, 15):
            cell.box("#9aa4a8", x, y, 10, 3)


def draw():
    for name in SIGNS:
        sign(name)
    scenes = {"Bread": bread, "Clothes": clothes, "Library": library, "Plants": plants, "Fruit": fruit, "Cafe": cafe, "Devices": devices,
              "Footwear": shoes, "Bar": bar, "Lobby": lobby}
    for name, scene in scenes.items():
        cell = Cell(name)
        scene(cell)
        shine(cell)
    for name, scene in {"Wall": wall, "Crown": crown, "Wood": wood, "Panels": panels, "Shop": shop, "Entrance": entrance, "Shutter": shutter,
                        "Steel": steel, "Concert": concert, "Timetable": timetable}.items():
        scene(Cell(name))
    png.write(folder / "Pictures.png", WIDTH, HEIGHT, rows)


if __name__ == "__main__":
    draw()
