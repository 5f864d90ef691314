"""Things that stand about in the city, each in a file of its own. `colliders` are those of the whole thing."""
import math
import os
import random
import sys

from pictures import part
from shapes import Mesh, darker, lighter, mix

sys.path.append(os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../Vehicles/Making"))
import cars
from skin import Skin
from truck import RampTruck, Truck

IRON = "#3b4250"
WOOD = "#a8734f"


def palm():
    mesh, chance = Mesh(), random.Random(3)
    x = 0.0
    for i in range(6):
        lean = 4 + i * 1.5
        mesh.cylinder(
            [0.42 - i * 0.03, 1.35, 0.42 - i * 0.03],
            [x, i * 1.28, 0],
            mix("#a08466", "#c0a888", i / 6),
            sides=7,
            taper=[0.82, 0.82],
            turn=[0, 0, -lean],
        )
        x += math.sin(math.radians(lean)) * 1.28
    top = 7.65
    mesh.ball([0.7, 0.7, 0.7], [x, top - 0.4, 0], "#8a7048", sides=6)
    for i in range(11):
        yaw = i * 360 / 11 + chance.uniform(-8, 8)
        angle, droop = math.radians(yaw), chance.uniform(-6, 14)
        out = (math.sin(angle), math.cos(angle))
        green = mix("#5f9a48", "#8fbe58", chance.random())
        # Two pieces: one rises, the next hangs.
        for start, height, pitch, length, width in (
            (0.1, top, 70 + droop, 1.7, 0.55),
            (1.62, top + 0.42 - droop * 0.02, 112 + droop, 1.8, 0.5),
        ):
            mesh.box(
                [width, length, 0.05],
                [x + out[0] * start, height, out[1] * start],
                green,
                surface="Leaf",
                turn=[pitch, yaw, 0],
                taper=[1.25 if pitch < 90 else 0.15, 1],
                topColour=lighter(green, 0.1),
            )
    return mesh


def tree(seed, height, green, width=3.6):
    """Several round crowns that are lighter above."""
    mesh, chance = Mesh(), random.Random(seed)
    trunk = height * 0.42
    for i in range(6):
        angle = i * 2.4
        far = 0.0 if i == 5 else width * 0.28
        size = width * chance.uniform(0.55, 0.75) * (1.15 if i == 5 else 1)
        up = trunk + (height - trunk - size * 0.85) * (1.0 if i == 5 else chance.uniform(0.15, 0.65))
        mesh.ball(
            [size, size * 0.85, size],
            [math.cos(angle) * far, up, math.sin(angle) * far],
            darker(green, 0.22),
            sides=9,
            topColour=lighter(green, 0.16),
            surface="Leaf",
        )
    # Up into the last crown, which stands in the middle.
    mesh.cylinder([0.5, up + 0.5, 0.5], [0, 0, 0], "#7d5f4b", sides=7, taper=[0.6, 0.6])
    return mesh


def pine(seed):
    mesh, chance = Mesh(), random.Random(seed)
    height = chance.uniform(7, 10)
    mesh.cylinder([0.45, 2, 0.45], [0, 0, 0], "#6f5443", sides=6)
    for i in range(4):
        size = 3.6 - i * 0.75
        mesh.cylinder(
            [size, height * 0.36, size],
            [0, 1.2 + i * height * 0.2, 0],
            "#3f6b4c",
            sides=8,
            taper=[0.06, 0.06],
            topColour="#6d9a62",
            surface="Leaf",
            turn=i * 20,
        )
    return mesh


def far_tree():
    mesh = Mesh()
    mesh.cylinder([0.6, 3, 0.6], [0, -0.8, 0], "#6f5443", sides=3)
    mesh.ball([4.6, 5, 4.6], [0, 1.2, 0], "#4f7a42", sides=6, topColour="#86ac58")
    return mesh


def far_pine():
    mesh = Mesh()
    mesh.cylinder([0.6, 2.3, 0.6], [0, -0.8, 0], "#6f5443", sides=3)
    mesh.cylinder([3.6, 8.5, 3.6], [0, 1.2, 0], "#3a6446", sides=6, taper=[0.03, 0.03], topColour="#6d9a62")
    return mesh


def bush(green, size=1.3):
    mesh = Mesh()
    for x, z, scale in ((0, 0, 1), (0.45, 0.2, 0.75), (-0.4, 0.25, 0.7)):
        mesh.ball(
            [size * scale, size * 0.8 * scale, size * scale],
            [x * size, -0.1, z * size],
            darker(green, 0.2),
            sides=8,
            topColour=lighter(green, 0.15),
            surface="Leaf",
        )
    return mesh


def flowers(colour):
    mesh, chance = Mesh(), random.Random(colour)
    mesh.box([3.0, 0.3, 1.2], [0, 0, 0], "#c9bda8", bevel=0.05)
    mesh.box([2.7, 0.12, 0.9], [0, 0.25, 0], "#6f8a45")
    for i in range(14):
        mesh.ball(
            [0.3, 0.28, 0.3],
            [-1.2 + i % 7 * 0.4, 0.34, -0.22 + i // 7 * 0.42],
            mix(colour, "#ffffff", chance.random() * 0.35),
            sides=5,
        )
    return mesh


def halo(mesh, size, up, z):
    """The light that hangs in the air around a lamp at night; a part with a material of its own."""
    mesh.ball([size] * 3, [0, up - size / 2, z], "#ffd08a", sides=14, part=1)


def lamp():
    """The arm reaches over the road, to -z."""
    mesh = Mesh()
    mesh.cylinder([0.34, 0.7, 0.34], [0, 0, 0], IRON, sides=8)
    mesh.cylinder([0.16, 5.6, 0.16], [0, 0.6, 0], IRON, sides=8, taper=[0.7, 0.7])
    mesh.box([0.09, 0.09, 1.5], [0, 6.1, -0.65], IRON, turn=[8, 0, 0])
    mesh.box([0.34, 0.14, 0.8], [0, 6.15, -1.5], IRON, bevel=0.05)
    mesh.box([0.26, 0.05, 0.66], [0, 6.11, -1.5], "#ffe2a8", surface="Lamp")
    halo(mesh, 1.5, 6.1, -1.5)
    return mesh


def park_lamp():
    mesh = Mesh()
    mesh.cylinder([0.3, 0.5, 0.3], [0, 0, 0], IRON, sides=8, taper=[0.6, 0.6])
    mesh.cylinder([0.11, 3.0, 0.11], [0, 0.4, 0], IRON, sides=6)
    mesh.ball([0.55, 0.55, 0.55], [0, 3.35, 0], "#ffe8bc", sides=10, surface="Lamp")
    halo(mesh, 1.9, 3.62, 0)
    mesh.cylinder([0.4, 0.12, 0.4], [0, 3.84, 0], IRON, sides=8, taper=[0.3, 0.3])
    return mesh


def bench():
    """Looks to -z."""
    mesh = Mesh()
    mesh.box([1.9, 0.06, 0.13], [0, 0.45, -0.2], WOOD, repeat=[1, 1, 3], step=[0, 0, 0.16])
    mesh.box([1.9, 0.12, 0.05], [0, 0.62, 0.24], WOOD, repeat=[1, 2, 1], step=[0, 0.18, 0])
    mesh.box([0.08, 0.45, 0.5], [-0.75, 0, 0], IRON, repeat=[2, 1, 1], step=[1.5, 0, 0])
    mesh.box([0.08, 0.5, 0.06], [-0.75, 0.45, 0.27], IRON, repeat=[2, 1, 1], step=[1.5, 0, 0])
    return mesh


def bin_():
    mesh = Mesh()
    mesh.cylinder([0.5, 0.85, 0.5], [0, 0.05, 0], "#4f7a66", sides=10, bevel=0.03)
    mesh.cylinder([0.56, 0.1, 0.56], [0, 0.88, 0], IRON, sides=10)
    return mesh


def hydrant():
    mesh = Mesh()
    red = "#d0503c"
    mesh.cylinder([0.34, 0.1, 0.34], [0, 0, 0], red, sides=8)
    mesh.cylinder([0.22, 0.6, 0.22], [0, 0.1, 0], red, sides=8)
    mesh.ball([0.28, 0.24, 0.28], [0, 0.62, 0], lighter(red), sides=8)
    mesh.cylinder([0.12, 0.44, 0.12], [-0.22, 0.45, 0], lighter(red), sides=6, turn=[0, 0, -90])
    return mesh


def mailbox():
    mesh = Mesh()
    mesh.box([0.5, 0.95, 0.45], [0, 0.2, 0], "#3f78b0", bevel=0.06)
    mesh.cylinder([0.45, 0.54, 0.45], [-0.27, 1.12, 0], "#4a86c0", sides=12, turn=[0, 0, -90])
    mesh.box([0.08, 0.25, 0.08], [-0.18, 0, -0.15], IRON, repeat=[2, 1, 2], step=[0.36, 0, 0.3])
    return mesh


def bus_stop():
    """Open to -z."""
    mesh = Mesh()
    mesh.box([0.1, 2.5, 0.1], [-2, 0, 0.6], IRON, repeat=[2, 1, 1], step=[4, 0, 0])
    mesh.box([4.6, 0.12, 1.45], [0, 2.5, 0.05], "#2f7f86", bevel=0.04)
    mesh.box([3.6, 0.04, 0.1], [0, 2.46, 0], "#fff2d0", surface="Lamp")
    mesh.box([2.5, 1.9, 0.05], [-0.6, 0.4, 0.62], "#a9cbd4", surface="Glass")
    mesh.box([2.4, 0.08, 0.4], [-0.6, 0.5, 0.38], WOOD)
    mesh.box([0.1, 0.5, 0.3], [-1.5, 0, 0.4], IRON, repeat=[2, 1, 1], step=[1.8, 0, 0])
    mesh.box([1.2, 2.0, 0.1], [1.35, 0.35, 0.62], IRON)
    mesh.panel(1.05, 1.84, [1.35, 0.43, 0.56], "#ffffff", surface="Picture", picture=part("Timetable"))
    mesh.panel(1.05, 1.84, [1.35, 0.43, 0.69], "#ffffff", surface="Picture", picture=part("Concert"), turn=180)
    return mesh


def bicycle(mesh, z, paint):
    """Stands along x."""
    rear, front, bottom, seat, head = (-0.52, 0.33), (0.52, 0.33), (-0.06, 0.3), (-0.22, 0.9), (0.36, 0.86)
    tyres = [[(x + math.cos(math.radians(i * 30)) * 0.31, y + math.sin(math.radians(i * 30)) * 0.31) for i in range(13)] for x, y in (rear, front)]
    for colour, width, lines in (
        ("#2c2f36", 0.045, tyres),
        (paint, 0.04, [[rear, seat, head, bottom, rear], [seat, bottom], [front, head, (0.33, 0.98)]]),
        ("#c4c9d0", 0.012, [[(x - 0.3, y), (x + 0.3, y)] for x, y in (rear, front)] + [[(x, y - 0.3), (x, y + 0.3)] for x, y in (rear, front)]),
    ):
        skin = Skin(colour)
        for points in lines:
            for start, end in zip(points, points[1:]):
                skin.bar((*start, z), (*end, z), width)
        skin.into(mesh)
    mesh.box([0.28, 0.06, 0.14], [-0.25, 0.9, z], "#4a342c")
    mesh.box([0.04, 0.04, 0.46], [0.32, 0.98, z], IRON)


def bicycles():
    """Two at their stand, along x."""
    mesh = Mesh()
    bicycle(mesh, -0.24, "#d8604c")
    bicycle(mesh, 0.24, "#3f8a90")
    mesh.box([0.05, 0.75, 0.05], [-0.3, 0, 0], "#b9c2c8", repeat=[2, 1, 1], step=[0.6, 0, 0])
    mesh.box([0.65, 0.05, 0.05], [0, 0.75, 0], "#b9c2c8")
    return mesh


def washing_line():
    """Between two posts, along x."""
    mesh, chance = Mesh(), random.Random("washing")
    mesh.box([0.09, 2.0, 0.09], [-2.2, 0, 0], "#efe7d8", repeat=[2, 1, 1], step=[4.4, 0, 0])
    mesh.box([0.08, 0.06, 1.1], [-2.2, 1.94, 0], "#efe7d8", repeat=[2, 1, 1], step=[4.4, 0, 0])
    for z in (-0.45, 0.45):
        mesh.box([4.4, 0.02, 0.02], [0, 1.98, z], "#f4f0e8")
        for i in range(6):
            wide, long = chance.uniform(0.35, 0.62), chance.uniform(0.5, 1.15)
            colour = chance.choice(["#f4f0e8", "#d8604c", "#4f8fb8", "#e8b84c", "#f4f0e8", "#8a6a9a", "#6f9a7c"])
            mesh.box([wide, long, 0.025], [-1.75 + i * 0.7, 1.99 - long, z], colour, taper=[0.92, 1])
    return mesh


def hedge():
    """Three metres of it, along x."""
    mesh = Mesh()
    mesh.box([3.0, 0.85, 0.6], [0, 0, 0], "#4c7438", topColour="#86ac50", bevel=0.1)
    for i in range(3):
        mesh.ball([0.9, 0.4, 0.62], [-0.95 + i * 0.95, 0.6, 0], "#6f9648", sides=6, topColour="#94b85a")
    return mesh


def signal_lamp(colour):
    """Shows to -z, around its own place."""
    mesh = Mesh()
    mesh.cylinder([0.34, 0.06, 0.34], [0, 0, 0], colour, sides=14, turn=[-90, 0, 0], surface="Lamp")
    return mesh


def traffic_light():
    """Cars look at it from -z; its arm reaches over their lane. People look at it from -x and from z."""
    mesh, dark = Mesh(), "#2c313c"
    mesh.cylinder([0.34, 0.5, 0.34], [0, 0, 0], dark, sides=8)
    mesh.cylinder([0.18, 5.5, 0.18], [0, 0, 0], IRON, sides=8, taper=[0.75, 0.75])
    mesh.cylinder([0.12, 4.1, 0.12], [0, 5.25, 0], IRON, sides=8, turn=[0, 0, 90], taper=[0.7, 0.7])
    mesh.box([0.5, 1.12, 0.26], [-3.9, 4.6, 0], "#e0b040", bevel=0.04)
    mesh.box([0.4, 1.0, 0.08], [-3.9, 4.66, -0.11], dark)
    for up in (2.3, 2.66):
        mesh.box([0.24, 0.34, 0.34], [-0.2, up, 0], dark, bevel=0.03)
        mesh.box([0.34, 0.34, 0.24], [0, up, 0.2], dark, bevel=0.03)
    return mesh


def parasol(colour):
    """Hangs above the eye that looks on from behind the player. It stays below 3 m, since what is taller is drawn from afar, too."""
    mesh = Mesh()
    mesh.cylinder([0.06, 2.75, 0.06], [0, 0, 0], "#e8e0d0", sides=6)
    mesh.cylinder([2.8, 0.5, 2.8], [0, 2.45, 0], colour, sides=10, taper=[0.03, 0.03])
    mesh.cylinder([2.84, 0.08, 2.84], [0, 2.41, 0], "#fbf5e8", sides=10)
    return mesh


def cafe_table():
    mesh = parasol("#e8b84c")
    mesh.cylinder([0.9, 0.05, 0.9], [0, 0.72, 0], "#f2ece0", sides=12)
    for angle in (0, 120, 240):
        x, z = math.sin(math.radians(angle)) * 0.85, math.cos(math.radians(angle)) * 0.85
        mesh.box([0.42, 0.05, 0.42], [x, 0.45, z], WOOD, turn=angle)
        mesh.box([0.42, 0.4, 0.05], [x * 1.24, 0.5, z * 1.24], WOOD, turn=angle)
        mesh.box([0.3, 0.45, 0.3], [x, 0, z], IRON, turn=angle, taper=[0.5, 0.5])
    return mesh


def sunbed(colour):
    mesh = Mesh()
    mesh.box([0.7, 0.08, 1.3], [0, 0.28, -0.2], "#f5efe2")
    mesh.box([0.7, 0.08, 0.75], [0, 0.4, 0.72], "#f5efe2", turn=[-35, 0, 0])
    mesh.box([0.5, 0.03, 1.2], [0, 0.37, -0.2], colour)
    mesh.box([0.06, 0.28, 0.06], [-0.3, 0, -0.7], WOOD, repeat=[2, 1, 2], step=[0.6, 0, 1.1])
    return mesh


def lifeguard_tower():
    """Looks to -z, with a ramp behind."""
    mesh = Mesh()
    for x in (-1.2, 1.2):
        for z in (-1.0, 1.2):
            mesh.box([0.18, 2.3, 0.18], [x, 0, z], "#efe7d8")
    mesh.box([3.4, 0.16, 3.2], [0, 2.2, 0], "#efe7d8")
    mesh.box([2.3, 2.0, 2.0], [0, 2.36, 0.4], "#e8725c", topColour="#f08a70")
    mesh.panel(1.7, 0.9, [0, 3.1, -0.62], "#4d6a80", surface="Window")
    mesh.box([3.2, 0.2, 3.3], [0, 4.3, 0], "#3f9a9c", turn=[6, 0, 0])
    mesh.box([3.4, 0.07, 0.07], [0, 3.0, -1.55], "#f5efe2")
    mesh.box([1.0, 0.1, 4.6], [0, 1.0, 3.4], "#d8c4a0", turn=[29, 0, 0])
    return mesh


def boat(colour):
    mesh = Mesh()
    mesh.box([2.2, 0.8, 6.0], [0, -0.3, 0], colour, taper=[1.15, 1.08], topColour=lighter(colour, 0.3))
    mesh.box([1.9, 0.1, 5.6], [0, 0.46, 0], "#d8b48a")
    mesh.box([1.6, 1.1, 1.8], [0, 0.5, 0.4], "#f8f3e8", taper=[0.8, 0.8])
    mesh.cylinder([0.1, 7, 0.1], [0, 0.5, -0.8], "#efe7d8", sides=6)
    return mesh


def boat_colliders():
    """Swimmers can climb the deck."""
    cabin = box([1.5, 1.1, 1.7], 1.05)
    cabin["centre"][2] = 0.4
    return [box([2.3, 1.3, 6.2], -0.1), cabin]


# Length, width, height of the body and of the cabin on it.
CAR_SIZES = {
    "Sedan": (4.4, 1.8, 0.72, 0.62),
    "Hatchback": (3.8, 1.75, 0.76, 0.68),
    "Van": (4.9, 1.95, 0.95, 1.0),
    "Pickup": (5.1, 1.95, 0.88, 0.72),
    "Taxi": (4.5, 1.82, 0.74, 0.66),
}

# Length and middle.
CABINS = {"Sedan": (2.3, -0.25), "Taxi": (2.35, -0.25), "Hatchback": (2.35, -0.4), "Van": (3.6, -0.4), "Pickup": (1.7, 0.45)}


def car_colliders(kind):
    """One can climb the bonnet, and from there the roof."""
    length, width, low, high = CAR_SIZES[kind]
    cabin, middle = CABINS[kind]
    top = 0.32 + low
    roof = box([width * 0.75, high, cabin * 0.8], top + high / 2)
    roof["centre"][2] = middle
    return [box([width, top, length]), roof]


def car(kind):
    """Drives towards +z. The first paint colour is each car's own."""
    mesh = Mesh()
    length, width, low, high = CAR_SIZES[kind]
    paint = {"surface": "Paint0"}
    mesh.box([width, low, length], [0, 0.32, 0], "#ffffff", bevel=0.16, taper=[0.94, 0.97], **paint)
    mesh.box([width * 0.98, 0.16, length * 0.985], [0, 0.26, 0], "#3a3f4a", bevel=0.04)
    cabin, middle = CABINS[kind]
    base = 0.32 + low - 0.04
    taper = [0.8, 0.66] if kind != "Van" else [0.86, 0.84]
    mesh.box([width * 0.9, high, cabin], [0, base, middle], "#22303e", taper=taper, surface="Glass")
    mesh.box(
        [width * 0.9 * taper[0] + 0.05, 0.09, cabin * taper[1] + 0.08],
        [0, base + high - 0.03, middle],
        "#ffffff",
        bevel=0.04,
        **paint
    )
    for x in (-1, 1):
        lean = math.degrees(math.atan2(width * 0.45 * (1 - taper[0]), high))
        for z in (-0.02, 0.3) if kind != "Pickup" else (0.1,):
            mesh.box(
                [0.06, high, 0.1],
                [x * width * 0.45, base, middle + z * cabin * 0.9 - 0.1],
                "#ffffff",
                turn=[0, 0, x * lean],
                **paint
            )
    if kind == "Pickup":
        mesh.box([width * 0.82, 0.06, 1.7], [0, base + 0.02, -1.35], "#3a3f4a")
        mesh.box(
            [0.12, 0.25, 1.9],
            [-width * 0.43, base - 0.02, -1.4],
            "#ffffff",
            repeat=[2, 1, 1],
            step=[width * 0.86, 0, 0],
            **paint
        )
        mesh.box([width * 0.9, 0.25, 0.12], [0, base - 0.02, -2.38], "#ffffff", **paint)
    if kind == "Taxi":
        mesh.box([0.6, 0.2, 0.22], [0, base + high + 0.05, middle], "#ffe9a0", surface="Lamp", bevel=0.03)
    for x in (-1, 1):
        for z in (length * 0.31, -length * 0.31):
            mesh.cylinder(
                [0.66, 0.24, 0.66],
                [x * (width * 0.5 - 0.33), 0.33, z],
                "#23262e",
                sides=14,
                turn=[0, 0, -90 * x],
                bevel=0.04,
            )
            mesh.cylinder(
                [0.38, 0.26, 0.38],
                [x * (width * 0.5 - 0.33), 0.33, z],
                "#c4c9d0",
                sides=8,
                turn=[0, 0, -90 * x],
                surface="Metal",
            )
        mesh.box([0.42, 0.16, 0.06], [x * width * 0.33, 0.72, length * 0.487], "#fff4d8", surface="Lamp")
        mesh.box([0.4, 0.14, 0.06], [x * width * 0.34, 0.74, -length * 0.487], "#e0402c", surface="Lamp")
    mesh.box([0.5, 0.13, 0.04], [0, 0.5, -length * 0.493], "#f4f1e6")
    mesh.box([0.5, 0.13, 0.04], [0, 0.45, length * 0.493], "#f4f1e6")
    return mesh


def fountain():
    mesh = Mesh()
    stone = "#ddd2be"
    mesh.cylinder([9, 0.17, 9], [0, 0, 0], stone, sides=24, bevel=0.04)
    mesh.cylinder([8, 0.34, 8], [0, 0, 0], stone, sides=24, bevel=0.04)
    mesh.cylinder([1.2, 1.8, 1.2], [0, 0.3, 0], stone, sides=12, taper=[0.6, 0.6])
    mesh.cylinder([3.2, 0.35, 3.2], [0, 2.0, 0], stone, sides=18, taper=[1.15, 1.15])
    mesh.cylinder([0.7, 1.0, 0.7], [0, 2.3, 0], stone, sides=10, taper=[0.5, 0.5])
    mesh.ball([0.6, 0.6, 0.6], [0, 3.2, 0], "#7cc4d0", sides=8, surface="Glass")
    return mesh


PAVILION_STEPS = (0.525, 0.35, 0.175)  # metres up, from the inside out


def pavilion():
    """A round music pavilion for the park."""
    mesh = Mesh()
    mesh.cylinder([9, 0.7, 9], [0, 0, 0], "#d8ccb6", sides=8, bevel=0.05)
    for side in (-1, 1):
        for i, up in enumerate(PAVILION_STEPS):
            mesh.box([3.2, up, 0.4], [0, 0, side * (4.3 + i * 0.4)], "#d8ccb6")
    for i in range(8):
        angle = math.radians(i * 45 + 22.5)
        mesh.cylinder([0.28, 3.4, 0.28], [math.cos(angle) * 3.9, 0.7, math.sin(angle) * 3.9], "#fbf6ea", sides=8)
    mesh.cylinder([9.6, 0.35, 9.6], [0, 4.0, 0], "#fbf6ea", sides=8)
    mesh.cylinder([9.4, 2.2, 9.4], [0, 4.35, 0], "#d0705a", sides=8, taper=[0.12, 0.12])
    mesh.ball([0.7, 0.8, 0.7], [0, 6.5, 0], "#e6c26a", sides=8)
    return mesh


def lighthouse():
    mesh = Mesh()
    mesh.cylinder([9, 2, 9], [0, -1, 0], "#a39a8e", sides=14, taper=[0.85, 0.85])
    for i in range(5):
        size = 5.2 - i * 0.45
        mesh.cylinder(
            [size, 3.6, size],
            [0, 1 + i * 3.6, 0],
            "#f8f2e6" if i % 2 == 0 else "#d8604c",
            sides=18,
            taper=[(size - 0.45) / size] * 2,
        )
    mesh.cylinder([4.6, 0.35, 4.6], [0, 19, 0], IRON, sides=18)
    mesh.cylinder([2.2, 2.4, 2.2], [0, 19.3, 0], "#fff0b8", sides=12, surface="Lamp")
    mesh.cylinder([2.9, 1.6, 2.9], [0, 21.7, 0], "#d8604c", sides=14, taper=[0.05, 0.05])
    return mesh


def wheel():
    """A big wheel for the pier, turned to the side (it shows to -z)."""
    mesh = Mesh()
    hub, radius, white = 15.5, 13.5, "#f8f2e6"
    for z in (-1.3, 1.3):
        for x in (-1, 1):
            mesh.box([0.5, 16.8, 0.5], [x * 6.2, 0, z * 1.8], white, turn=[0, 0, x * 21.5])
        for i in range(24):
            angle = math.radians(i * 15)
            x, y = math.cos(angle) * radius, math.sin(angle) * radius
            mesh.box([0.22, radius * 0.263, 0.22], [x, hub + y, z], white, turn=[0, 0, i * 15 + 7.5])
            if i % 2 == 0:
                mesh.box([0.1, radius, 0.1], [0, hub, z], white, turn=[0, 0, i * 15 - 90])
    mesh.cylinder([1.4, 3.6, 1.4], [0, hub, -1.8], "#e0a83c", sides=12, turn=[90, 0, 0])
    colours = ["#d8604c", "#3f9a9c", "#e8b84c", "#5f86c0"]
    for i in range(12):
        angle = math.radians(i * 30)
        x, y = math.cos(angle) * radius, math.sin(angle) * radius
        mesh.box([1.9, 1.1, 1.9], [x, hub + y - 2.2, 0], colours[i % 4], bevel=0.2)
        mesh.box([2.0, 0.2, 2.0], [x, hub + y - 0.5, 0], colours[i % 4], bevel=0.05)
        mesh.box([0.1, 1.0, 0.1], [x - 0.8, hub + y - 1.2, 0], white, repeat=[2, 1, 1], step=[1.6, 0, 0])
        mesh.box([0.12, 0.12, 2.6], [x, hub + y - 0.06, 0], white)
        mesh.box([0.1, 0.3, 0.1], [x, hub + y - 0.32, 0], white)
        mesh.ball([0.35, 0.35, 0.35], [x, hub + y, -1.5], "#ffe2a0", sides=5, surface="Lamp")
    return mesh


def fence():
    """A piece of a low garden fence, along x."""
    mesh = Mesh()
    white = "#f6f0e2"
    mesh.box([2.4, 0.07, 0.04], [0, 0.28, 0], white, repeat=[1, 2, 1], step=[0, 0.34, 0])
    mesh.box([0.09, 0.78, 0.05], [-1.12, 0.02, -0.04], white, repeat=[9, 1, 1], step=[0.28, 0, 0], taper=[1, 0.6])
    return mesh


def barrel(colour, band):
    mesh = Mesh()
    mesh.cylinder([0.6, 0.9, 0.6], [0, 0, 0], colour, sides=14, bevel=0.03)
    mesh.cylinder([0.63, 0.05, 0.63], [0, 0.26, 0], darker(colour), sides=14, repeat=[1, 2, 1], step=[0, 0.34, 0])
    mesh.cylinder([0.61, 0.16, 0.61], [0, 0.37, 0], band, sides=14)
    mesh.cylinder([0.12, 0.03, 0.12], [0.14, 0.89, 0], IRON, sides=8)
    return mesh


def chest():
    mesh, gold = Mesh(), "#e8b848"
    mesh.box([1.0, 0.42, 0.62], [0, 0, 0], "#8a5634", bevel=0.02)
    mesh.box([1.02, 0.24, 0.64], [0, 0.43, 0], "#a0683e", bevel=0.06, taper=[1, 0.7])
    for x in (-0.36, 0.36):
        mesh.box([0.1, 0.68, 0.66], [x, 0, 0], gold, bevel=0.02, taper=[1, 0.8])
    mesh.box([0.18, 0.2, 0.06], [0, 0.34, -0.31], gold, bevel=0.02)
    return mesh


def stall(colour):
    """Sells fruit to -z."""
    mesh, chance = Mesh(), random.Random(colour)
    mesh.box([2.6, 0.8, 0.9], [0, 0, 0.1], WOOD, bevel=0.02)
    mesh.box([2.7, 0.06, 1.1], [0, 0.8, 0], lighter(WOOD), turn=[-8, 0, 0])
    for x in (-1.25, 1.25):
        for z in (-0.5, 0.55):
            mesh.box([0.07, 2.2, 0.07], [x, 0, z], "#efe7d8")
    for i in range(6):
        mesh.box([0.47, 0.05, 1.6], [-1.175 + i * 0.47, 2.2, 0], colour if i % 2 else "#fbf5e8", turn=[-12, 0, 0])
        mesh.box([0.47, 0.2, 0.04], [-1.175 + i * 0.47, 1.86, -0.77], colour if i % 2 else "#fbf5e8")
    for i, fruit in enumerate(("#e0702c", "#d8403c", "#8fb83c", "#e8c040")):
        for j in range(9):
            size = chance.uniform(0.13, 0.17)
            mesh.ball([size] * 3, [-1.05 + i * 0.64 + j % 3 * 0.16, 0.84 + j // 3 * 0.03, -0.34 + j // 3 * 0.2], fruit, sides=6)
    return mesh


def cactus(kind):
    mesh, green = Mesh(), "#5f8a54"
    tall = (4.2, 3.2, 2.2)[kind]
    mesh.cylinder([0.6, tall, 0.6], [0, -0.1, 0], darker(green), topColour=green, sides=8, taper=[0.85, 0.85])
    mesh.ball([0.52, 0.5, 0.52], [0, tall - 0.35, 0], lighter(green, 0.1), sides=8)
    for side, up, long in ((-1, 1.5, 1.4), (1, 2.0, 1.1))[: 2 - kind // 2]:
        mesh.cylinder([0.36, 0.8, 0.36], [side * 0.1, up, 0], green, sides=7, turn=[0, 0, -side * 80])
        mesh.cylinder([0.36, long, 0.36], [side * 0.85, up, 0], green, topColour=lighter(green, 0.12), sides=7)
        mesh.ball([0.34, 0.3, 0.34], [side * 0.85, up + long - 0.15, 0], lighter(green, 0.15), sides=7)
    if kind == 1:
        mesh.ball([0.25, 0.2, 0.25], [0, tall + 0.05, 0], "#e0587c", sides=6)
    return mesh


def rock(kind):
    mesh, chance = Mesh(), random.Random(kind)
    for i in range(3):
        size = [chance.uniform(1.1, 2.0) * (1 - i * 0.25) for _ in range(3)]
        mesh.box([size[0] * 1.4, size[1], size[2]], [chance.uniform(-0.6, 0.6), -0.15 + i * 0.5, chance.uniform(-0.6, 0.6)],
                 chance.choice(["#b65a38", "#8c4030"]), topColour="#cc7a46", bevel=0.22, turn=[chance.uniform(-9, 9), chance.uniform(0, 90), chance.uniform(-9, 9)], taper=[0.8, 0.8])
    return mesh


def dry_bush():
    mesh = Mesh()
    for i in range(7):
        mesh.box([0.05, 0.9, 0.05], [0, 0, 0], "#a88a58", turn=[28 + i * 5, i * 51, 0], taper=[0.3, 0.3])
    return mesh


def sandbags():
    mesh = Mesh()
    for row, count in ((0, 5), (1, 4), (2, 3)):
        mesh.box([0.8, 0.36, 0.55], [-(count - 1) * 0.41, row * 0.34, 0], mix("#d8a06a", "#94836e", row * 0.25), bevel=0.12, repeat=[count, 1, 1], step=[0.82, 0, 0])
    return mesh


def box(size, up=None, x=0, z=0):
    return {"class": "BoxCollider", "centre": [x, up if up is not None else size[1] / 2, z], "size": size}


# Name: (mesh, colliders)
ALL = {
    "Palm": (palm(), [box([0.45, 7, 0.45])]),
    "Maple": (tree(1, 7.5, "#6d9a48", 4.4), [box([0.5, 4, 0.5])]),
    "Lime": (tree(2, 6.2, "#86ac4c", 3.6), [box([0.5, 4, 0.5])]),
    "Oak": (tree(5, 9.0, "#5f8a4a", 5.8), [box([0.6, 4, 0.6])]),
    "Jacaranda": (tree(7, 6.8, "#a78ac8", 4.6), [box([0.5, 4, 0.5])]),
    "Pine": (pine(1), [box([0.5, 5, 0.5])]),
    "FarTree": (far_tree(), [box([0.5, 4, 0.5])]),
    "FarPine": (far_pine(), [box([0.5, 4, 0.5])]),
    "Bush": (bush("#6f9648"), []),
    "RoseBush": (bush("#c8788c", 1.1), []),
    "Flowers": (flowers("#e8a03c"), [box([3.0, 0.4, 1.2])]),
    "Tulips": (flowers("#d8506c"), [box([3.0, 0.4, 1.2])]),
    "StreetLamp": (lamp(), [box([0.3, 6, 0.3])]),
    "ParkLamp": (park_lamp(), [box([0.25, 3.5, 0.25])]),
    "Bench": (bench(), [box([1.9, 0.5, 0.6])]),
    "Bin": (bin_(), [box([0.5, 0.95, 0.5])]),
    "Hydrant": (hydrant(), [box([0.35, 0.85, 0.35])]),
    "Mailbox": (mailbox(), [box([0.5, 1.3, 0.45])]),
    "BusStop": (bus_stop(), [box([4.2, 2.5, 0.15], z=0.6)]),
    "Bicycles": (bicycles(), [box([1.7, 1.0, 0.7])]),
    "WashingLine": (washing_line(), [box([4.4, 2.0, 0.1])]),
    "Hedge": (hedge(), [box([3.0, 0.9, 0.6])]),
    # Its head is solid so that it doesn't sink into the street once it lies there.
    "TrafficLightPole": (traffic_light(), [box([0.2, 5.5, 0.2]), box([0.5, 1.12, 0.26], 5.16, x=-3.9)]),
    "RedLamp": (signal_lamp("#ff4030"), []),
    "GreenLamp": (signal_lamp("#30f090"), []),
    "Parasol": (parasol("#e8725c"), [box([0.1, 2.75, 0.1])]),
    "BlueParasol": (parasol("#4f8fb8"), [box([0.1, 2.75, 0.1])]),
    "CafeTable": (cafe_table(), [box([0.9, 0.8, 0.9])]),
    "Sunbed": (sunbed("#e8b84c"), [box([0.7, 0.4, 2.0])]),
    "LifeguardTower": (
        lifeguard_tower(),
        [box([3.4, 2.2, 3.2], 3.3)]
        + [box([0.2, 2.2, 0.2], x=x, z=z) for x in (-1.2, 1.2) for z in (-1.0, 1.2)],
    ),
    "Boat": (boat("#4f8fb8"), boat_colliders()),
    "RedBoat": (boat("#d8604c"), boat_colliders()),
    "Fountain": (fountain(), [box([8.2, 0.17, 8.2]), box([7.4, 0.34, 7.4]), box([1.4, 3.4, 1.4]),
                             {"class": "AudioSource", "clip": "/Sounds/WaterStream.ogg", "mixer": "/Sounds/Mixer", "group": "Effects", "volume": 0.3,
                              "isLooping": True, "playsAtOnce": True, "isSpatial": True, "nearDistance": 5, "farDistance": 35}]),
    "Pavilion": (pavilion(), [box([8.4, 0.7, 8.4]), box([9.4, 1.6, 9.4], 4.9)]
                 + [box([3.2, up, 2 * (4.5 + i * 0.4)]) for i, up in enumerate(PAVILION_STEPS)]),
    "Lighthouse": (lighthouse(), [box([4.6, 20, 4.6])]),
    "Fence": (fence(), [box([2.4, 0.8, 0.12])]),
    "RedBarrel": (barrel("#d0402c", "#f4e8d0"), [box([0.56, 0.9, 0.56])]),
    "Barrel": (barrel("#4f7f96", "#e8dcc0"), [box([0.56, 0.9, 0.56])]),
    "Chest": (chest(), [box([1.0, 0.66, 0.62])]),
    "GreenStall": (stall("#4f9a6a"), [box([2.6, 0.85, 1.0]), box([2.8, 0.1, 1.5], 2.2)]),
    "RedStall": (stall("#d8604c"), [box([2.6, 0.85, 1.0]), box([2.8, 0.1, 1.5], 2.2)]),
    "TallCactus": (cactus(0), [box([0.6, 3.4, 0.6])]),
    "Cactus": (cactus(1), [box([0.6, 2.4, 0.6])]),
    "LowCactus": (cactus(2), [box([0.6, 1.4, 0.6])]),
    "RedRock": (rock(0), [box([2, 1.4, 2], 0.6)]),
    "WideRock": (rock(1), [box([2, 1.4, 2], 0.6)]),
    "FlatRock": (rock(2), [box([2, 1.4, 2], 0.6)]),
    "DryBush": (dry_bush(), []),
    "Sandbags": (sandbags(), [box([4, 1.05, 0.6])]),
    # One walks below it, past the three lowest cabins and the legs.
    "BigWheel": (wheel(), [box([2, 1.7, 2]), *(box([2, 2, 2], 2.6, x) for x in (-6.75, 6.75)),
                           *(box([0.9, 2.2, 0.5], x=x, z=z) for x in (-5.85, 5.85) for z in (-2.34, 2.34))]),
    **{
        "Parked" + car.__name__: (car().parked(), car().colliders())
        for car in (cars.Sedan, cars.Hatchback, cars.Van, cars.Pickup, cars.Taxi, cars.Sport, cars.Police, cars.Ambulance, cars.Convertible, cars.Coupe, cars.Estate, cars.Jeep, cars.Muscle, cars.OldTimer,
                    Truck, RampTruck)
    },
}

# What the camera sees through when leaves would fill the picture: width, and from where to where.
CROWNS = {"Maple": (4.0, 3.2, 7.5), "Lime": (3.4, 2.6, 6.2), "Oak": (5.2, 3.8, 9), "Jacaranda": (4.2, 2.9, 6.8), "Pine": (2.6, 1.4, 8)}


def loose(mass, stands, effect="None", sound="Environment/MetalHit", kind="PseudoDynamicObject", place=None, **more):
    """What can be knocked over: its mass, and the impulse in newton seconds that it stands."""
    prop = {"class": kind, "bodyMass": mass, "stayImpulse": stands, "source": "./Source",
            "onTurnDynamicEffects": [{"onTurnDynamicVFXType": effect, "onTurnDynamicSound": sound}], **more}
    if place:
        prop["onTurnDynamicEffects"][0]["onTurnDynamicVFXPlace"] = place
    return prop


WOODEN = {"effect": "Hit/Dust", "sound": "Environment/PlasticHit"}
ELECTRIC = "Environment/ElectricSparks", "Environment/ElectricSpark"
SHOT_OVER = {"kind": "HittablePseudoDynamicObject", "dynamicOnHit": True, "maxHP": 400}  # a bullet is enough to upset it
UPWARDS = "./Upwards"  # where make_loose() lets effects rise
PILLAR, TRASH_CAN, FENCE = ({"nameForAchievements": "PDO/" + name} for name in ("Pillar", "TrashCan", "Fence"))

# A man who runs has 350 newton seconds, a car in the city ten thousand.
LOOSE = {
    "StreetLamp": loose(180, 2000, *ELECTRIC, **PILLAR),
    "ParkLamp": loose(80, 1200, *ELECTRIC, **PILLAR),
    "TrafficLightPole": loose(200, 2500, *ELECTRIC, **PILLAR),
    "Bench": loose(55, 600, **WOODEN),
    "Bin": loose(18, 200, "Environment/Garbage", **TRASH_CAN, **SHOT_OVER),
    "Hydrant": loose(70, 1500, "Environment/WaterStream", place=UPWARDS, **SHOT_OVER),
    "Mailbox": loose(60, 900, "Environment/Papers", **SHOT_OVER),
    "Bicycles": loose(32, 300, **SHOT_OVER),
    "WashingLine": loose(20, 250, **WOODEN),
    "CafeTable": loose(22, 300, **WOODEN, **SHOT_OVER),
    "Parasol": loose(10, 200, **WOODEN, **SHOT_OVER),
    "BlueParasol": loose(10, 200, **WOODEN, **SHOT_OVER),
    "Sunbed": loose(12, 300, **WOODEN),
    "Fence": loose(16, 450, **WOODEN, **FENCE),
    "GreenStall": loose(90, 900, **WOODEN),
    "RedStall": loose(90, 900, **WOODEN),
    "TallCactus": loose(300, 2500, **WOODEN),
    "Cactus": loose(200, 2000, **WOODEN),
    "LowCactus": loose(100, 1500, **WOODEN),
    "Sandbags": loose(300, 2500, **WOODEN),
    "Barrel": loose(35, 300, **SHOT_OVER),
    "RedBarrel": loose(35, 500, kind="ExplosivePseudoDynamicObject", maxHP=25, explosionType="RedBarrel", explosionCenterOffset=[0, 0.5, 0],
                       explosionDelay=1.2, onDelayEffect="Damaged/PDO/RedBarrel", onDelaySound="Environment/Fire"),
    "Chest": loose(60, 900, **WOODEN, kind="LootablePseudoDynamicObject", maxHP=15, mainCollider=".", lootableEffect="Other/LootableCrate", lootableSound="Environment/LootableCrate",
                   dropLootSound="Environment/LootableDrop", dropLootEffect="Other/LootableDrop", lootableCooldown=900, openDelay=0.25,
                   dropLootPointOffset=[0, 0.8, 0], pickupForceMultipler=[2, 5], lootInfo="/City/Treasure"),
}
