"""Houses of several kinds. All stand around the origin and look south (-z)."""
import math

from fronts import PAINTS, house_door, pieces, shop_fronts, show, washing, way_through
from shapes import Mesh, darker, lighter, mix, walls

GLASS = "#4d6a80"
WHITE = "#f4efe6"
ROOF_GREY = "#b9b4ac"
TERRACOTTA = "#c4694a"
IRON = "#3b4250"


def windows(wall, floors, first, height, trim, spacing=3.1, size=(1.25, 1.7), sill=True, margin=1.0, glass=GLASS, out=0.0):
    """Rows of framed windows, so far out of the wall; returns the places of the columns along the wall."""
    count = int((wall.width - 2 * margin) / spacing)
    if count < 1 or floors < 1:
        return []
    left = -(count - 1) * spacing / 2
    rows = {"repeat": [count, floors, 1], "step": [spacing, height, 0]}
    wall.panel(size[0] + 0.28, size[1] + 0.28, left, first + 0.86, out + 0.03, trim, **rows)
    wall.panel(size[0], size[1], left, first + 1.0, out + 0.05, glass, surface="Window", **rows)
    wall.panel(0.07, size[1], left, first + 1.0, out + 0.06, trim, **rows)
    if sill:
        wall.box([size[0] + 0.5, 0.12, 0.22], left, first + 0.8, 0.0, lighter(trim, 0.1), **rows)
    return [left + i * spacing for i in range(count)]


def roof_things(mesh, chance, width, depth, top):
    """What stands on flat roofs."""
    if chance.random() < 0.8:
        x, z = chance.uniform(-0.25, 0.25) * width, chance.uniform(-0.1, 0.3) * depth
        mesh.box([3.2, 2.6, 3.6], [x, top, z], "#cfc7ba", topColour="#ddd6ca")
        mesh.box([3.6, 0.2, 4.0], [x, top + 2.6, z], "#8f8a84")
        mesh.panel(1.0, 2.0, [x, top, z - 1.82], "#6d5346")
        mesh.solids.append(([3.2, 2.8, 3.6], [x, top, z]))
    for _ in range(chance.randint(1, 3)):
        x, z = chance.uniform(-0.38, 0.38) * width, chance.uniform(-0.38, -0.15) * depth
        mesh.box([1.5, 1.15, 1.1], [x, top, z], "#d9dadb", bevel=0.06)
        mesh.solids.append(([1.5, 1.2, 1.1], [x, top, z]))
        mesh.cylinder([0.8, 0.08, 0.8], [x, top + 1.15, z], "#5c626c", sides=10)
    if chance.random() < 0.3:
        x, z = chance.uniform(-0.3, 0.3) * width, 0.3 * depth
        for dx in (-0.8, 0.8):
            for dz in (-0.8, 0.8):
                mesh.box([0.14, 1.8, 0.14], [x + dx, top, z + dz], "#5d4a40")
        mesh.cylinder([2.4, 2.2, 2.4], [x, top + 1.8, z], "#9a6f52", sides=12)
        mesh.cylinder([2.7, 1.0, 2.7], [x, top + 4.0, z], "#6e5246", sides=12, taper=[0, 0])
        mesh.solids.append(([1.8, 4.5, 1.8], [x, top, z]))


def parapet(mesh, width, depth, top, colour, height=0.9, thick=0.3):
    for wall in walls(mesh, width, depth):
        wall.box([wall.width, height, thick], 0, top, -thick, colour)


def townhouse(chance, width, depth, floors, colour, street, open_sides=(), gap=0, alone=False):
    """Three to six floors with shops below. open_sides: walls besides front and back that no neighbour hides. A gap is the
    width of a way through its middle. alone: no house adjoins the back of its row. Returns its height and what of it is solid."""
    mesh = Mesh()
    storey, first = 3.3, 4.2
    height = first + floors * storey
    trim = chance.choice([WHITE, WHITE, lighter(colour, 0.6), "#e9dcc4"])
    stone = mix(darker(colour, 0.18), "#9c9488", 0.45)
    front, west, back, east = walls(mesh, width, depth)
    solids = [([width, height, depth], [0, 0, 0])]
    if gap:
        side, low = (width - gap) / 2, first - 0.4
        solids = [([side, low, depth], [x * (gap + side) / 2, 0, 0]) for x in (-1, 1)] + [([width, height - low, depth], [0, low, 0])]
        way_through(mesh, gap, low, depth, street, colour)
    for size, foot in solids:
        mesh.box(size, foot, darker(colour, 0.1), topColour=lighter(colour, 0.06))

    sides = [front, back] + [{"west": west, "east": east}[name] for name in open_sides]
    for wall in sides:
        ground = pieces(wall, gap if wall in (front, back) else 0)
        for piece in ground:
            piece.box([piece.width, first - 0.3, 0.1], 0, 0, 0, stone)

        # Ledges end with their wall, since neighbours have theirs in the same planes. Only round free corners they go on.
        corners = []
        if wall is front or wall is back and alone:
            west_end = -1 if wall is front else 1
            corners = [{"west": west_end, "east": -west_end}[name] for name in open_sides]
        ledges = ((0.28, first - 0.3, 0.28, trim), (0.35, height - 0.3, 0.5, trim), (0.25, height - 0.75, 0.28, lighter(colour, 0.25)))
        for high, up, out, tone in ledges:
            wall.box([wall.width + len(corners) * out, high, out], sum(corners) * out / 2, up, 0, tone)

        columns = windows(wall, floors, first, storey, trim, sill=wall is not back)
        if wall is front and columns and chance.random() < 0.75:
            chosen = columns[::2] if chance.random() < 0.5 else columns[1:-1] or columns
            for along in chosen[:4]:
                rows = {"repeat": [1, floors, 1], "step": [0, storey, 0]}
                wall.box([2.2, 0.14, 1.1], along, first + 0.5, 0, trim, **rows)
                wall.box([2.2, 0.06, 0.06], along, first + 1.5, 1.04, IRON, **rows)
                for bar in range(7):
                    wall.box([0.04, 0.9, 0.04], along - 1.05 + bar * 0.35, first + 0.62, 1.04, IRON, **rows)
        if wall is back:
            for piece in ground:
                windows(piece, 1, 0.6, storey, trim, sill=False, out=0.1, margin=2.0)
                house_door(piece, piece.width / 2 - 1.2, street.chance.choice(PAINTS), trim, "Panels")
        else:
            for i, piece in enumerate(ground):
                shop_fronts(piece, street, colour, door=wall is front and i == 0)
        if columns and (wall is back or street.isPoor):
            for floor in range(floors):
                if street.chance.random() < 0.45:
                    washing(wall, street.chance.choice(columns), first + floor * storey + 0.75, street.chance)
    parapet(mesh, width, depth, height, lighter(colour, 0.12))
    mesh.flat(width - 0.6, depth - 0.6, [0, height + 0.05, 0], chance.choice([ROOF_GREY, "#c9b8a0", "#a9a39c"]))
    roof_things(mesh, chance, width, depth, height + 0.05)
    return mesh, height, *solids


def tower(chance, width, depth, floors, colour, name, glass=None):
    """An office tower: a stone foot, a shaft of glass between slim pillars, steps towards its top.

    Returns its height and, for climbers, what of it is solid: sizes, and where they stand."""
    mesh = Mesh()
    storey, foot = 3.6, 6.5
    glass = glass or chance.choice(["#3f6a86", "#3a7480", "#55708c", "#4a6478"])
    mesh.box([width + 1.5, foot, depth + 1.5], [0, 0, 0], darker(colour, 0.2), topColour=colour)
    for wall in walls(mesh, width + 1.5, depth + 1.5):
        count = int((wall.width - 1) / 3.4)
        rows = {"repeat": [count, 1, 1], "step": [3.4, 0, 0]}
        left = -(count - 1) * 1.7
        wall.panel(2.8, 1.5, left, 3.9, 0.05, glass, surface="Window", **rows)
        for i in range(count):
            isWayIn = abs(left + 3.4 * i) < 1.8
            show(wall, "Entrance" if isWayIn else ("Lobby", "Cafe", "Library")[i % 3], 2.8, 2.9, left + 3.4 * i, 0.1 if isWayIn else 0.6, 0.05)
        wall.box([5.4, 0.9, 0.16], 0, 3.85, 2.0, darker(colour, 0.5))
        show(wall, name, 5.2, 0.73, 0, 3.93, 2.18)
        wall.box([wall.width + 0.8, 0.5, 0.7], 0, foot - 0.4, 0, lighter(colour, 0.2))
        wall.box([5.4, 0.2, 2.2], 0, 3.6, 0, IRON)

    levels = [(width, depth, floors)]
    if floors > 9:
        upper = chance.randint(3, max(3, floors // 3))
        levels = [(width, depth, floors - upper), (width * 0.76, depth * 0.76, upper)]
    bottom = foot
    solids = [([width + 1.5, foot + 0.1, depth + 1.5], [0, 0, 0])]
    for level_width, level_depth, level_floors in levels:
        height = level_floors * storey
        solids.append(([level_width + 0.5, height + 0.7, level_depth + 0.5], [0, bottom, 0]))
        mesh.box([level_width, height, level_depth], [0, bottom, 0], darker(glass, 0.35), topColour=darker(glass, 0.15))
        for wall in walls(mesh, level_width, level_depth):
            count = max(1, round(wall.width / 2.7))
            pitch = wall.width / count
            left = -(count - 1) * pitch / 2
            wall.panel(
                pitch - 0.1,
                storey - 0.9,
                left,
                bottom + 0.7,
                0.05,
                glass,
                surface="Window",
                repeat=[count, level_floors, 1],
                step=[pitch, storey, 0],
            )
            wall.box(
                [wall.width, 0.55, 0.16], 0, bottom + 0.1, 0, colour, repeat=[1, level_floors, 1], step=[0, storey, 0]
            )
            wall.box(
                [0.3, height, 0.34],
                left - pitch / 2,
                bottom,
                0,
                lighter(colour, 0.15),
                repeat=[count + 1, 1, 1],
                step=[pitch, 0, 0],
            )
        bottom += height
        mesh.box([level_width + 0.9, 0.8, level_depth + 0.9], [0, bottom - 0.1, 0], lighter(colour, 0.1))
        bottom += 0.7
    mesh.box([levels[-1][0] * 0.5, 3.2, levels[-1][1] * 0.45], [0, bottom, 0], darker(colour, 0.12))
    solids.append(([levels[-1][0] * 0.5, 3.2, levels[-1][1] * 0.45], [0, bottom, 0]))
    if floors > 12:
        mesh.cylinder([0.5, 11, 0.5], [0, bottom + 3.2, 0], "#d8dce0", sides=6, taper=[0.3, 0.3])
        mesh.ball([0.8, 0.8, 0.8], [0, bottom + 14, 0], "#ff5040", sides=6, surface="Lamp")
    else:
        roof_things(mesh, chance, levels[-1][0], levels[-1][1], bottom)
    return mesh, bottom, *solids


def hotel(chance, width, depth, floors, colour, name):
    """By the sea: light colours, round corners, long bands over the windows and a tall fin with a sign."""
    mesh = Mesh()
    storey, first = 3.4, 4.6
    height = first + floors * storey
    band = chance.choice(["#f9f4ea", "#fff6e2"])
    accent = chance.choice(["#e88f7c", "#5fb3ad", "#f0b95c", "#7fa8d6", "#e79ab0"])
    # Its lower edges are round, too, and lie in the ground.
    mesh.box([width, height + 1.2, depth], [0, -1.2, 0], darker(colour, 0.07), topColour=lighter(colour, 0.1), bevel=1.2)
    front, west, back, east = walls(mesh, width, depth)
    for wall in (front, west, back, east):
        inner = wall.width - 2.6
        count = max(2, int(inner / 2.9))
        pitch = inner / count
        left = -(count - 1) * pitch / 2
        rows = {"repeat": [count, floors, 1], "step": [pitch, storey, 0]}
        wall.panel(pitch - 0.55, 1.75, left, first + 0.85, 0.04, GLASS, surface="Window", **rows)
        wall.panel(0.08, 1.75, left, first + 0.85, 0.06, band, **rows)
        lines = {"repeat": [1, floors, 1], "step": [0, storey, 0]}
        wall.box([inner + 0.4, 0.16, 0.85], 0, first + 2.75, 0, band, **lines)
        wall.box([inner + 0.4, 0.16, 0.8], 0, height - 0.65, -0.8, band)  # the uppermost reaches back to the round edge
        wall.box([inner + 0.2, 0.1, 0.1], 0, first + 0.62, 0, accent, **lines)
    for wall in (front, west, east):
        bays = max(2, int(wall.width / 4))
        bay = (wall.width - 3.2) / bays
        left = -(wall.width - 3.2) / 2
        for i in range(bays):
            middle = left + bay * (i + 0.5)
            isWayIn = wall is front and i == bays // 2
            show(wall, "Entrance" if isWayIn else ("Lobby", "Cafe", "Bar")[i % 3], bay - 0.5, 3.2, middle, 0.05 if isWayIn else 0.25, 0.05)
        wall.pilasters([0.45, 4.0, 0.3], left, bays + 1, bay, band)
    front.box([width * 0.5, 0.35, 2.8], 0, 3.9, 0, accent, bevel=0.1)
    front.panel(width * 0.45, 0.22, 0, 3.96, 2.82, "#fff0c8", surface="Lamp")
    front.box([6.2, 1.0, 0.2], 0, 4.25, 2.4, IRON)
    show(front, name, 6.0, 0.84, 0, 4.33, 2.62)

    fin = height + 4.5
    front.box([2.0, fin - 4.0, 1.0], 0, 4.0, 0, band, bevel=0.2)
    front.box([0.5, fin - 6.0, 0.25], 0, 5.0, 0.95, accent, surface="Lamp")
    mesh.box([width - 3, 0.6, depth - 3], [0, height, 0], band)
    mesh.flat(width - 3.4, depth - 3.4, [0, height + 0.62, 0], "#d8c8ae")
    mesh.box(
        [width * 0.4, 2.8, depth * 0.35], [width * 0.2, height + 0.6, depth * 0.15], lighter(colour, 0.25), bevel=0.3
    )
    mesh.box([width * 0.44, 0.25, depth * 0.39], [width * 0.2, height + 3.4, depth * 0.15], band)
    solids = [
        ([width, height, depth], [0, 0, 0]),
        ([2.0, fin - 4.0, 1.2], [0, 4.0, -depth / 2 - 0.6]),
        ([width - 3, 0.62, depth - 3], [0, height, 0]),
        ([width * 0.4, 3.0, depth * 0.35], [width * 0.2, height + 0.6, depth * 0.15]),
    ]
    return mesh, height, *solids


def house(chance, width, depth, floors, colour):
    """For one family, with a gable roof and a porch."""
    mesh = Mesh()
    storey = 3.0
    height = 0.4 + floors * storey
    roof = chance.choice([TERRACOTTA, TERRACOTTA, "#a65b48", "#5f7488", "#7c5a50"])
    mesh.box([width + 0.3, 0.4, depth + 0.3], [0, 0, 0], "#b5aa9b")
    mesh.box([width, height, depth], [0, 0, 0], darker(colour, 0.06), topColour=lighter(colour, 0.08))
    mesh.box([width, 2.6, depth], [0, height, 0], lighter(colour, 0.08), taper=[0, 1])
    # Two slabs that meet over the ridge and reach beyond the walls.
    slope, eaves = math.atan2(2.6, width / 2), 0.45
    length = math.hypot(2.6, width / 2) + eaves
    for side in (-1, 1):
        middle = length / 2
        mesh.box(
            [length + 0.1, 0.2, depth + 1.2],
            [side * middle * math.cos(slope), height + 2.63 - middle * math.sin(slope), 0],
            roof,
            turn=[0, 0, -side * math.degrees(slope)],
            topColour=lighter(roof, 0.08),
        )
    mesh.box([0.9, 2.4, 0.9], [width * 0.22, height + 1.0, depth * 0.2], "#b0705a")
    mesh.box([1.1, 0.2, 1.1], [width * 0.22, height + 3.4, depth * 0.2], "#8c8078")
    front, west, back, east = walls(mesh, width, depth)
    for wall in (front, west, back, east):
        if wall is front:
            for along in (-width * 0.32, width * 0.32):
                framed_window(wall, along, 1.3, WHITE)
        else:
            windows(wall, 1, 0.4, storey, WHITE, spacing=3.4, size=(1.2, 1.3))
        if floors > 1:
            windows(wall, floors - 1, 0.4 + storey, storey, WHITE, spacing=3.0, size=(1.2, 1.3))
    house_door(front, 0, chance.choice(["#7c4f3c", "#3f6f74", "#b2503e", "#4a5f86"]), WHITE, "Panels")
    front.box([3.4, 0.4, 1.8], 0, 0, 0, "#c9bba6")
    front.box([1.8, 0.2, 0.45], 0, 0, 1.8, "#c9bba6")
    front.solid([3.4, 0.4, 1.8], 0, 0)
    front.solid([1.8, 0.2, 0.45], 0, 1.8)
    front.box([3.8, 0.2, 2.1], 0, 3.05, 0, roof)
    for along in (-1.6, 1.6):
        front.box([0.18, 2.65, 0.18], along, 0.4, 1.55, WHITE)
    return mesh, height + 2.6


def framed_window(wall, along, up, trim, size=(1.5, 1.4)):
    wall.panel(size[0] + 0.3, size[1] + 0.3, along, up - 0.15, 0.03, trim)
    wall.panel(size[0], size[1], along, up, 0.05, GLASS, surface="Window")
    wall.panel(0.07, size[1], along, up, 0.06, trim)
    wall.box([size[0] + 0.5, 0.3, 0.35], along, up - 0.45, 0, "#9c6a4c")
    wall.mesh.ball([size[0] + 0.3, 0.4, 0.4], wall.at(along, up - 0.28, 0.2), "#d8607a", sides=8)


def bays(wall):
    """Of a warehouse: the middles between its pillars, and how far they are apart."""
    count = int(wall.width / 5)
    pitch = (wall.width - 0.6) / count
    return [(i - (count - 1) / 2) * pitch for i in range(count)], pitch


def warehouse(chance, width, depth, colour, name):
    """Brick, with a saw-tooth roof that lets in the light, and large gates."""
    mesh = Mesh()
    height = 7.5
    mesh.box([width, height, depth], [0, 0, 0], darker(colour, 0.12), topColour=colour)
    front, west, back, east = walls(mesh, width, depth)
    for wall in (front, west, back, east):
        count = max(1, int(wall.width / 5))
        pitch = wall.width / count
        left = -(count - 1) * pitch / 2
        wall.pilasters([0.6, height, 0.25], -wall.width / 2 + 0.3, count + 1, (wall.width - 0.6) / count, darker(colour, 0.2))
        wall.panel(
            pitch * 0.6,
            1.5,
            left,
            height - 2.3,
            0.05,
            GLASS,
            surface="Window",
            repeat=[count, 1, 1],
            step=[pitch, 0, 0],
        )
        wall.box([wall.width + 0.4, 0.4, 0.4], 0, height - 0.2, 0, "#d6cdbf")
    # Gates and door between the pillars of the front, the sign before them.
    middles, pitch = bays(front)
    gate = pitch - 1.0
    gates = middles[len(middles) // 4], middles[-1 - len(middles) // 4]
    for along in gates:
        front.panel(gate, 4.6, along, 0, 0.08, WHITE)
        front.panel(gate - 0.5, 4.2, along, 0, 0.1, "#3f7c84")
        front.box([gate - 0.5, 0.06, 0.05], along, 0.6, 0.1, "#356a72", repeat=[1, 6, 1], step=[0, 0.6, 0])
    free = [along for along in middles if along not in gates]
    house_door(front, free[len(free) // 2], "#c8b070", WHITE, "Steel")
    front.box([7.4, 1.15, 0.35], 0, 5.35, 0, IRON)
    show(front, name, 7.2, 1.0, 0, 5.42, 0.37)
    for wall, picture in ((west, "Wall"), (east, "Crown")):
        middles, pitch = bays(wall)
        show(wall, picture, pitch - 0.9, 0.72 * (pitch - 0.9), middles[0], 0.4, 0.06, lighter(colour, 0.2))
        show(wall, "Shutter", 2.6, 2.9, middles[-1], 0.02, 0.06)
    teeth = max(2, int(width / 7))
    step = width / teeth
    for i in range(teeth):
        x = -width / 2 + step * (i + 0.5)
        mesh.box([step - 0.2, 2.2, depth - 1], [x, height, 0], "#8d959c", taper=[0.05, 1])
        run = (step - 0.2) * 0.475  # from the eaves to the ridge
        mesh.panel(depth - 2, 1.7, [x - run * 0.82, height + 0.54, 0], GLASS, turn=[math.degrees(math.atan(run / 2.2)), 90, 0], surface="Window")
    return mesh, height + 2.2


def city_hall(chance):
    """White stone with columns, wings and a clock tower."""
    mesh = Mesh()
    stone, trim = "#efe6d4", "#fbf6ea"
    for x, width, height in ((-17, 16, 10), (17, 16, 10), (0, 20, 12)):
        depth = 18 if x else 20
        mesh.box([width, height, depth], [x, 0, 2], darker(stone, 0.08), topColour=stone)
        for wall in walls(mesh, width, depth, (x, 2)):
            wall.box([wall.width + 0.6, 0.6, 0.6], 0, height - 0.4, 0, trim)
            if x or wall.yaw == 180:
                windows(wall, 2, 0.8, 4.4, trim, spacing=3.4, size=(1.4, 2.4))
        parapet(mesh, width, depth, height, trim, 0.7)
    # The portico.
    for i in range(6):
        x = -7.5 + i * 3
        mesh.box([1.4, 0.4, 1.4], [x, 0, -10.6], trim)
        mesh.cylinder([1.0, 8.2, 1.0], [x, 0.4, -10.6], trim, sides=14, taper=[0.85, 0.85])
        mesh.box([1.3, 0.4, 1.3], [x, 8.6, -10.6], trim)
    mesh.box([18, 1.2, 4.2], [0, 9.0, -10], stone)
    mesh.box([18.8, 2.8, 4.8], [0, 10.2, -10], trim, taper=[0, 1])
    mesh.panel(2.4, 4.6, [0, 0.1, -8.12], "#6b4636", repeat=[3, 1, 1], step=[5, 0, 0])
    mesh.shapes[-1]["at"][0] = -5
    # The tower.
    mesh.box([7, 17, 7], [0, 12, 4], stone)
    mesh.box([8, 0.8, 8], [0, 21, 4], trim)
    mesh.box([8.2, 0.9, 8.2], [0, 28.6, 4], trim)
    for wall in walls(mesh, 7, 7, (0, 4)):
        mesh.cylinder([4.2, 0.25, 4.2], wall.at(0, 25.2, -0.05), trim, sides=24, turn=[-90, wall.yaw, 0])
        mesh.cylinder(
            [3.6, 0.1, 3.6], wall.at(0, 25.2, 0.2), "#fff2cc", sides=24, turn=[-90, wall.yaw, 0], surface="Lamp"
        )
        wall.box([0.16, 1.5, 0.06], 0, 25.2, 0.32, IRON)
        wall.box([1.1, 0.16, 0.06], 0.5, 25.1, 0.32, IRON)
    mesh.box([5, 3.4, 5], [0, 29.5, 4], stone)
    for wall in walls(mesh, 5, 5, (0, 4)):
        wall.panel(1.6, 2.4, -1.1, 29.9, 0.04, darker(stone, 0.6), repeat=[2, 1, 1], step=[2.2, 0, 0])
    mesh.box([6, 5.5, 6], [0, 32.9, 4], "#5f9a8c", taper=[0, 0])
    mesh.cylinder([0.2, 3, 0.2], [0, 38, 4], "#e6c26a", sides=6)
    return mesh, 12
