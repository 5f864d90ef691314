"""Ground floors as one sees them from the street: shops with their goods, signs, doors, and ways into the yards."""
from pictures import part
from shapes import Wall, darker, lighter, mix

IRON, WHITE, LAMP = "#3b4250", "#f4efe6", "#ffd9a0"
AWNINGS = ["#c8503f", "#2f7f86", "#e0a83c", "#4a6fa5", "#7a9a4f", "#d27a94"]
PAINTS = ["#7c4f3c", "#3f6f74", "#a84a3c", "#4a5f86", "#5f7a4c", "#c89a4c"]  # of house doors
CLOTHES = ["#e8e2d4", "#d8604c", "#4f8fb8", "#e8b84c", "#8a6a9a", "#f4f0e8", "#6f9a7c"]

# Signs and what lies in the window below each; how many shops have awnings, and how many are closed for ever.
STYLES = {
    "sea": ([("Louma", "Cafe"), ("Nini", "Cafe"), ("Caldo", "Bar"), ("Surf", "Clothes"), ("Oysters", "Bar"), ("Flowers", "Plants")], 0.9, 0.0),
    "town": ([("Bakery", "Bread"), ("Books", "Library"), ("Flowers", "Plants"), ("Grocer", "Fruit"), ("Records", "Devices"),
              ("Tailor", "Clothes"), ("Shoes", "Footwear"), ("Radio", "Devices"), ("Cellar", "Bar")], 0.7, 0.0),
    "offices": ([("Insurance", "Lobby"), ("Notary", "Lobby"), ("Lunch", "Cafe"), ("Trips", "Lobby"), ("Paper", "Library"), ("Cellar", "Bar")], 0.3, 0.0),
    "gang": ([("Pawn", "Devices"), ("Tattoo", "Lobby"), ("Noodles", "Cafe"), ("Boxing", "Lobby"), ("Open", "Fruit"), ("Club", "Bar")], 0.15, 0.3),
}


class Street:
    """What the houses of one block have in common. Knows what was built last, so that neighbours differ."""

    def __init__(self, style, chance):
        self.shops, self.awnings, self.closed = STYLES[style]
        self.isPoor = style == "gang"
        self.chance = chance
        self.waiting = []

    def next_shop(self):
        if not self.waiting:
            self.waiting = self.chance.sample(self.shops, len(self.shops))
        return self.waiting.pop()


def show(wall, name, width, height, along, up, out, colour="#ffffff", **more):
    """One of the city's pictures."""
    wall.panel(width, height, along, up, out, colour, surface="Picture", picture=part(name), **more)


def pieces(wall, gap):
    """A wall to the left and to the right of a way through its middle."""
    if not gap:
        return [wall]
    width = (wall.width - gap) / 2
    return [Wall(wall.mesh, wall.at(side * (gap + width) / 2, 0)[::2], wall.yaw, width) for side in (-1, 1)]


def shop_fronts(wall, street, colour, height=4.0, door=False):
    """Shops side by side, and the door to the flats above them."""
    chance = street.chance
    left, free = -wall.width / 2, wall.width
    if door and free > 9:
        house_door(wall, left + 1.3, chance.choice(PAINTS), lighter(colour, 0.5))
        left, free = left + 2.3, free - 2.3
    parts = max(1, round(free / 7.0))
    width = free / parts
    for i in range(parts):
        shop(wall, street, left + width * (i + 0.5), width - 0.7, colour, height)


def shop(wall, street, middle, width, colour, height):
    chance = street.chance
    sign, goods = street.next_shop()
    awning = chance.choice(AWNINGS)
    wall.panel(width, height - 0.95, middle, 0.1, 0.12, darker(colour, 0.6))
    if width < 3:
        return show(wall, "Shutter", width - 0.3, 2.5, middle, 0.12, 0.14)
    glass = width - 1.9
    isClosed = chance.random() < street.closed
    if isClosed:
        count = 2
        for i in range(count):
            show(wall, "Shutter", glass / count - 0.05, 2.5, middle - 0.8 + (i - 0.5) * glass / count, 0.3, 0.14)
    else:
        show(wall, goods, glass, 2.4, middle - 0.8, 0.55, 0.14)
        wall.box([glass + 0.1, 0.12, 0.24], middle - 0.8, 0.44, 0.1, lighter(colour, 0.3))
    show(wall, "Steel" if isClosed else "Shop", 1.3, 2.5, middle + width / 2 - 0.85, 0.1, 0.15)
    wall.box([1.5, 0.06, 0.4], middle + width / 2 - 0.85, 0.02, 0.1, "#a89f92")

    board = min(width * 0.92, 5.2)
    wall.box([board + 0.14, board / 7.1 + 0.14, 0.16], middle, height - 0.86, 0.1, darker(awning, 0.4))
    show(wall, sign, board, board / 7.1, middle, height - 0.79, 0.27)
    if chance.random() < street.awnings:
        wall.mesh.box([width, 0.06, 1.3], wall.at(middle, height - 1.22, 0.72), awning, turn=[-20, wall.yaw, 0])
        stripes = max(2, int(width / 1.1))
        step = width / stripes
        # Seen from above and from below.
        wall.mesh.box([step / 2, 0.1, 1.32], wall.at(middle - width / 2 + step / 2, height - 1.24, 0.72), WHITE, turn=[-20, wall.yaw, 0],
                      repeat=[stripes, 1, 1], step=[step, 0, 0])
        wall.box([width, 0.2, 0.03], middle, height - 1.62, 1.31, awning)
    else:
        # One that reaches over the pavement, to be read along the street.
        out, up = 1.0, height + 0.5
        wall.box([0.14, 0.62, 0.95], middle + width / 2 - 0.2, up, 0.12, IRON)
        wall.box([0.05, 0.05, 0.12], middle + width / 2 - 0.2, up + 0.1, 0, IRON, repeat=[1, 2, 1], step=[0, 0.37, 0])
        for side in (-1, 1):
            at = wall.at(middle + width / 2 - 0.2 + side * 0.08, up + 0.07, 0.6)
            wall.mesh.panel(0.85, 0.48, at, "#ffffff", turn=wall.yaw - side * 90, surface="Picture", picture=part(goods))
    if goods in ("Fruit", "Plants") and not isClosed:
        wall.box([glass * 0.8, 0.45, 0.4], middle - 0.8, 0, 0.15, "#a8734f", topColour="#c08a5c")
        wall.solid([glass * 0.8, 0.6, 0.55], middle - 0.8, 0)
        tones = ("#e0702c", "#d8382c", "#8fb83c") if goods == "Fruit" else ("#e8506c", "#f0b83c", "#a86ac8")
        for i, tone in enumerate(tones):
            wall.box([glass * 0.24, 0.14, 0.34], middle - 0.8 + (i - 1) * glass * 0.26, 0.45, 0.18, tone, taper=[0.8, 0.6], topColour=lighter(tone))


def house_door(wall, along, paint, frame, kind="Wood"):
    wall.panel(1.7, 3.0, along, 0.02, 0.12, frame)
    show(wall, kind, 1.3, 2.3, along, 0.1, 0.14, paint)
    wall.panel(1.3, 0.36, along, 2.48, 0.14, LAMP, surface="Lamp")
    wall.box([1.6, 0.08, 0.4], along, 0, 0.1, "#b5aa9b")
    wall.box([2.0, 0.12, 0.7], along, 3.02, 0.1, frame)


def washing(wall, along, up, chance):
    """A line before a window, with what hangs on it."""
    wall.box([0.04, 0.04, 0.9], along - 1.2, up, 0, IRON, repeat=[2, 1, 1], step=[2.4, 0, 0])
    wall.box([2.5, 0.02, 0.02], along, up + 0.02, 0.8, WHITE)
    for i in range(4):
        long = chance.uniform(0.5, 0.95)
        wall.box([chance.uniform(0.34, 0.5), long, 0.03], along - 0.9 + i * 0.6, up - long + 0.02, 0.8, chance.choice(CLOTHES), taper=[0.9, 1])


def way_through(mesh, width, height, depth, street, colour):
    """What one sees in a way through a house: paving, a lamp, painted walls."""
    mesh.flat(width, depth, [0, 0.05, 0], "#b8ab98", surface="Tiles")
    mesh.box([0.9, 0.12, 0.9], [0, height - 0.14, 0], "#ffe2a8", surface="Lamp")
    for side in (-1, 1):
        inner = Wall(mesh, (side * width / 2, 0), side * 90, depth)
        if street.isPoor:
            show(inner, "Crown" if side > 0 else "Wall", 3.0, 2.4, 1.5, 0.4, 0.03, mix(colour, "#ffffff", 0.4))
        else:
            inner.box([depth, 0.9, 0.05], 0, 0, 0, darker(colour, 0.35))
        show(inner, "Steel", 1.1, 2.2, -3.5, 0.05, 0.07, "#8a9aa0")
