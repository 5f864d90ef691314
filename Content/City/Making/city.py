#!/usr/bin/env python3
"""Makes the city: Scenes/City.json with its meshes and templates in City/. Run it after any change here.

The sea lies in the west (-x), hills in the north and east. Streets run along the axes; what lies between them is a block.
"""
import json
import os
import random
import shutil
import sys

sys.dont_write_bytecode = True

import buildings
import land
import props
from ground_light import GroundLight
from scene import Group, write, write_template
from shapes import Mesh, lighter, turned

CONTENT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../..")

# Middle lines of the streets, and half their width.
ACROSS = [-150, -60, 30, 120, 210]  # x of those that run north
ALONG = [-140, -50, 40, 130]        # z of those that run east
STREET = 6.0
PAVEMENT = 4.0
KERB = 0.15

ASPHALT, PAINT, YELLOW = "#62615f", "#ece7da", "#e3b24e"
PAVING, KERBSTONE, GRASS, SAND_PATH = "#c2b6a3", "#d8d0c2", "#71914e", "#d2bd94"
PASTELS = ["#ecc0a0", "#e8cf9c", "#a9cbbd", "#e3a99c", "#c9d3a8", "#b4c6d8", "#f0dcc0", "#d9b3b8", "#e6b87c", "#efe4d0"]
CAR_PAINTS = ["#d0584a", "#4f8fb8", "#e8b84c", "#f2eee4", "#5f8a6a", "#8a93a0", "#3f4a60", "#d88a50", "#a8c4c8"]

light = GroundLight((-215, -240), 480)


# Files

def save_mesh(name, mesh):
    mesh.write(f"{CONTENT}/City/Meshes/{name}.json")
    return f"/City/Meshes/{name}"


def save_props():
    for name, (mesh, colliders) in props.ALL.items():
        thing = Group(name).component("MeshRenderer", mesh=save_mesh(name, mesh))
        thing["components"] += colliders
        write_template(f"{CONTENT}/City/{name}.json", thing)


# Things on their own

def put(parent, kind, x, z, yaw=0.0, up=KERB, name=None, scale=None):
    thing = Group(name or kind, (x, up, z), yaw, template=f"/City/{kind}")
    if scale:
        thing["scale"] = round(scale, 2)
    if kind == "StreetLamp":
        arm = turned(0, -1.6, yaw)
        light.lamp(x + arm[0], z + arm[1], 17, 1.0)
    elif kind == "ParkLamp":
        light.lamp(x, z, 10, 0.85, "#ffd9a0")
    return parent.add(thing)


def park_car(parent, chance, x, z, yaw):
    kind = chance.choice(["Sedan", "Sedan", "Hatchback", "Hatchback", "Van", "Pickup", "Taxi"])
    paint = "#f0b93c" if kind == "Taxi" else chance.choice(CAR_PAINTS)
    car = put(parent, "Parked" + kind, x, z, yaw + chance.choice((0, 0, 0, 180)) + chance.uniform(-1.5, 1.5), up=0)
    car["components"] = [{"class": "MeshRenderer", "values": {"_ColorVar0": paint}}]


def rounded(width, depth, radius, steps=5):
    """A rectangle with round corners, around the origin."""
    import math
    points = []
    for corner, (x, z) in enumerate(((1, 1), (-1, 1), (-1, -1), (1, -1))):
        for i in range(steps + 1):
            angle = math.radians(corner * 90 + i * 90 / steps)
            points.append([x * (width / 2 - radius) + math.cos(angle) * radius, z * (depth / 2 - radius) + math.sin(angle) * radius])
    return points


# Blocks

class Block:
    """What lies between four streets. `places` are told from its middle."""

    def __init__(self, name, west, south, east, north, inside=PAVING):
        self.x, self.z = (west + east) / 2, (south + north) / 2
        self.width, self.depth = east - west - 2 * STREET, north - south - 2 * STREET
        self.chance = random.Random(name)
        self.name = name
        self.group = Group(name, (self.x, 0, self.z)).component("StaticBatch")
        pad = Mesh()
        pad.outline(rounded(self.width, self.depth, 4.5), KERB, [0, 0, 0], KERBSTONE)
        pad.outline(rounded(self.width - 0.7, self.depth - 0.7, 4.2), KERB + 0.02, [0, 0, 0], PAVING, surface="Tiles")
        if inside != PAVING:
            pad.outline(rounded(self.width - 2 * PAVEMENT, self.depth - 2 * PAVEMENT, 2.5), KERB + 0.06, [0, 0, 0], inside)
        self.pad = pad

    def finish(self, scene):
        ground = Group("Pavement").component("MeshRenderer", mesh=save_mesh(self.name + "Pavement", self.pad))
        ground.collider([self.width, 1, self.depth], [0, KERB - 0.5, 0])
        self.group["children"].insert(0, ground)
        scene.append(self.group)

    def put(self, kind, x, z, yaw=0.0, up=KERB, **more):
        # Lights are told in the world.
        thing = put(self.group, kind, self.x + x, self.z + z, yaw, up, **more)
        thing["position"] = [round(x, 3), round(up, 3), round(z, 3)]
        return thing

    def build(self, name, made, x, z, yaw, width, depth, shops=False):
        mesh, height = made
        thing = Group(name, (x, KERB, z), yaw).component("MeshRenderer", mesh=save_mesh(self.name + name, mesh))
        thing.collider([width, height, depth], [0, height / 2, 0])
        self.group.add(thing)
        turned_round = yaw % 180 == 90
        light.house(self.x + x, self.z + z, depth if turned_round else width, width if turned_round else depth, height)
        if shops:
            for i in range(max(1, round(width / 6))):
                along = -width / 2 + 6 * i + 3
                out = turned(along, -depth / 2 - 1.5, yaw)
                light.lamp(self.x + x + out[0], self.z + z + out[1], 7, 0.5, self.chance.choice(["#ffd9a0", "#ffb98a", "#ffe2c0"]))

    def row(self, side, kind, start, end, depth, **more):
        """Houses wall to wall along one side: 0 south, 90 west, 180 north, 270 east."""
        lengths, left = [], end - start
        while left > 26:
            lengths.append(self.chance.choice([13, 15, 17, 19, 21]))
            left -= lengths[-1]
        lengths += [left] if left < 22 else [left / 2, left / 2]
        edge = (self.depth if side % 180 == 0 else self.width) / 2 - PAVEMENT - depth / 2
        place, last = start, None
        for i, length in enumerate(lengths):
            along = place + length / 2
            place += length
            colour = self.chance.choice([tone for tone in PASTELS if tone != last])
            last = colour
            x, z = turned(along, -edge, side)
            open_sides = [name for name, isOpen in (("west", i == 0), ("east", i == len(lengths) - 1)) if isOpen and more.get("corners")]
            made = kind(self.chance, length, depth, colour, open_sides)
            self.build(f"House{side}{chr(65 + i)}", made, x, z, side, length, depth, more.get("shops", True))

    def street_side(self, side, trees="Lime", cars=0.22):
        """Lamps, trees and small things along the kerb, cars before it."""
        chance = self.chance
        half = (self.width if side % 180 == 0 else self.depth) / 2
        edge = (self.depth if side % 180 == 0 else self.width) / 2
        along = -half + 8
        while along < half - 7:
            x, z = turned(along, -edge + 0.9, side)
            step = round((along + half - 8) / 7.5) % 4
            if step in (0, 2) and trees:
                self.put(trees, x, z, chance.uniform(0, 360), scale=chance.uniform(0.8, 1.05))
            elif step == 1:
                self.put("StreetLamp", x, z, side)
            else:
                kind = chance.choice(["Bench", "Bench", "Bin", "Mailbox", "Flowers", "Hydrant", "Tulips"])
                self.put(kind, x, z, side + 180)
            along += 7.5
        along = -half + 9
        while along < half - 8:
            if chance.random() < cars:
                x, z = turned(along, -edge - 1.25, side)
                park_car(self.group, chance, x, z, side + 90)
            along += 6.1

    def sides(self, **more):
        for side in (0, 90, 180, 270):
            self.street_side(side, **more)


def low_house(floors):
    return lambda chance, width, depth, colour, sides: buildings.townhouse(chance, width, depth, chance.choice(floors), colour, sides)


def perimeter(block, floors, depth=15):
    """A closed ring of houses around a green yard."""
    half, side = block.width / 2 - PAVEMENT, block.depth / 2 - PAVEMENT
    for yaw in (0, 180):
        block.row(yaw, low_house(floors), -half, half, depth, corners=True)
    for yaw in (90, 270):
        block.row(yaw, low_house(floors), -side + depth, side - depth, depth)
    block.pad.flat(2 * half - 2 * depth, 2 * side - 2 * depth, [0, KERB + 0.08, 0], GRASS)
    for _ in range(7):
        block.put(block.chance.choice(["Maple", "Lime", "Jacaranda"]), block.chance.uniform(-14, 14), block.chance.uniform(-14, 14),
                  scale=block.chance.uniform(0.8, 1.1))


def towers(block, plans):
    for i, (x, z, width, depth, floors, colour) in enumerate(plans):
        block.build(f"Tower{chr(65 + i)}", buildings.tower(block.chance, width, depth, floors, colour), x, z, 0, width + 1.5, depth + 1.5)
    for x in range(-24, 25, 12):
        for z in (-1.5, 1.5):
            block.put("Flowers" if z < 0 else "Tulips", x, z * 2.4)
    for x in (-30, -6, 18):
        block.put("ParkLamp", x, 0)
        block.put("Bench", x + 6, 0, 90)


def hotels(block, tones):
    half = block.depth / 2 - PAVEMENT
    width = 2 * half / len(tones)
    for i, tone in enumerate(tones):
        z = half - width * (i + 0.5)
        floors = block.chance.choice([4, 5, 6, 7])
        made = buildings.hotel(block.chance, width - 3, 19, floors, tone)
        block.build(f"Hotel{chr(65 + i)}", made, -block.width / 2 + PAVEMENT + 12.5, z, 90, width - 3, 19, shops=True)
        for along in (-6, 0, 6):
            block.put("CafeTable", -block.width / 2 + PAVEMENT + 0.6, z + along, block.chance.uniform(0, 120))
    block.row(270, low_house([2, 3, 4]), -half, half, 15, corners=True)
    block.pad.flat(24, 2 * half - 4, [-1, KERB + 0.08, 0], GRASS)
    block.pad.outline(rounded(9, 18, 3), 0.12, [1, KERB + 0.08, 4], "#efe6d6")
    block.pad.outline(rounded(7.6, 16.6, 2.4), 0.14, [1, KERB + 0.08, 4], "#5fb8c8", surface="Glass")
    for i in range(6):
        block.put("Palm", 8 if i % 2 else -7, -24 + i * 9, i * 70, scale=0.9)
        block.put("Sunbed", 7, -3 + i * 2.6, 90)


def park(block):
    """Meadows around a pond, with winding paths and a pavilion."""
    import math
    chance = block.chance
    pond = [[math.cos(a) * (19 + 4 * math.sin(a * 3 + 1)), math.sin(a) * (12 + 2.5 * math.cos(a * 2))] for a in (i * math.tau / 36 for i in range(36))]
    rim = [[x * 1.07, z * 1.1] for x, z in pond]
    path = [[x * 1.32, z * 1.42] for x, z in pond]
    at = [-34, KERB + 0.06, 2]
    block.pad.outline(path, 0.03, at, SAND_PATH)
    block.pad.outline([[x * 1.2, z * 1.25] for x, z in pond], 0.06, at, GRASS)
    block.pad.outline(rim, 0.16, at, "#c9bda6")
    water = Mesh()
    water.outline(pond, 0, [0, 0, 0], "#700000")
    block.group.add(Group("Pond", (at[0], at[1] + 0.18, at[2]), layer="Water").component("MeshRenderer", mesh=save_mesh("Pond", water), materials=["/City/Water"]))

    for width, length, x, z, yaw in ((3, 70, 6, 0, 0), (2.6, 80, 46, 0, 90), (2.6, 34, -68, 0, 90), (2.4, 36, 60, 18, 0), (2.4, 36, 30, -18, 0), (2.4, 22, -34, -28, 0), (2.4, 20, -34, 28, 0)):
        block.pad.flat(width, length, [x, KERB + 0.095, z], SAND_PATH, yaw=yaw)
    block.pad.outline(rounded(20, 20, 9.9, 8), 0.04, [46, KERB + 0.07, 0], SAND_PATH)
    block.put("Pavilion", 46, 0, up=KERB + 0.1)
    light.lamp(block.x + 46, block.z, 12, 1.0, "#ffd9a0")

    taken = [(46, 0, 12), (-34, 2, 29)]
    for x, z in ((6, -20), (6, 0), (6, 20), (24, 3), (66, 3), (30, -24), (60, 24), (-64, 3), (-34, -24), (-34, 26)):
        block.put("ParkLamp", x + 2.2, z)
        block.put("Bench", x - 2.4, z + 2, 90)
        taken.append((x, z, 3.5))
    for i in range(64):
        for _ in range(20):
            x, z = chance.uniform(-77, 77), chance.uniform(-32, 32)
            on_path = abs(x - 6) < 3 or (abs(z) < 3 and x > 6) or (abs(z) < 3 and x < -50) or (abs(x - 60) < 2.5 and z > 0) or (abs(x - 30) < 2.5 and z < 0)
            if not on_path and all((x - a) ** 2 + (z - b) ** 2 > r * r for a, b, r in taken):
                break
        else:
            continue
        kind = chance.choice(["Maple", "Oak", "Lime", "Maple", "Jacaranda", "Pine", "Bush", "RoseBush"])
        block.put(kind, x, z, chance.uniform(0, 360), up=KERB + 0.05, scale=chance.uniform(0.85, 1.25))
        taken.append((x, z, 4.5))
    for x in (-8, 12, 16, 76):
        block.put("Flowers", x, 31, 0)
        block.put("Tulips", x, -31, 0)


def plaza(block):
    """The city hall on a terrace with wide stairs, a fountain before it."""
    terrace, steps = 1.6, 8
    stone, edge = "#e2d8c4", "#f2ebdc"
    block.pad.flat(68, 68, [0, KERB + 0.05, 0], "#cdbfa7", surface="Tiles")
    for i in range(6):
        block.pad.flat(68, 0.5, [0, KERB + 0.07, -30 + i * 6.5], "#c9b89c")
    base = Mesh()
    base.box([66, terrace, 34], [0, 0, 16], stone)
    base.box([66.6, 0.15, 34.6], [0, terrace - 0.1, 16], edge, bevel=0.04)
    for i in range(steps):
        base.box([36, terrace * (steps - i) / (steps + 1), 0.42], [0, 0, -1.25 - i * 0.42], edge if i % 2 else stone)
    for x in (-18.6, 18.6):
        base.box([1.2, terrace + 0.5, 4.4], [x, 0, -2.8], edge, bevel=0.06)
    thing = Group("Terrace", (0, KERB, 0)).component("MeshRenderer", mesh=save_mesh("Terrace", base)).collider([66, terrace, 34], [0, terrace / 2, 16])
    for i in range(steps):
        up = terrace * (steps - i) / (steps + 1)
        thing.collider([36, up, 0.42], [0, up / 2, -1.25 - i * 0.42])
    for x in (-18.6, 18.6):
        thing.collider([1.2, terrace + 0.5, 4.4], [x, (terrace + 0.5) / 2, -2.8])
    block.group.add(thing)

    hall, height = buildings.city_hall(block.chance)
    building = Group("CityHall", (0, KERB + terrace, 17)).component("MeshRenderer", mesh=save_mesh("CityHall", hall))
    for x, width, up, depth, z in ((-17, 16, 10, 18, 2), (17, 16, 10, 18, 2), (0, 20, 12, 20, 2), (0, 8, 33, 8, 4)):
        building.collider([width, up, depth], [x, up / 2, z])
    block.group.add(building)
    light.house(block.x, block.z + 19, 50, 20, 11)
    light.lamp(block.x, block.z + 5, 22, 0.8, "#ffe0b0")

    block.put("Fountain", 0, -18)
    light.lamp(block.x, block.z - 18, 11, 0.7, "#bfe6ff")
    for x in (-26, -13, 13, 26):
        block.put("ParkLamp", x, -12)
        block.put("Bench", x, -15, 180 if x % 2 else 0)
        block.put("Jacaranda", x, -24, x * 7)
        block.put("Tulips" if x > 0 else "Flowers", x, -28.5)


def works(block):
    """Warehouses around a yard, and a car park."""
    block.build("WarehouseA", buildings.warehouse(block.chance, 42, 22, "#c07a60"), -12, 23, 180, 42, 22)
    block.build("WarehouseB", buildings.warehouse(block.chance, 28, 20, "#b4685a"), -19, -24, 0, 28, 20)
    block.build("Workshop", buildings.warehouse(block.chance, 24, 16, "#8fa8a4"), 23, 23, 180, 24, 16)
    block.pad.flat(70, 22, [0, KERB + 0.06, -1], "#8f8f94")
    block.pad.flat(36, 24, [17, KERB + 0.06, -22], "#8f8f94")
    for i in range(11):
        for z in (-14.5, -29.5):
            block.pad.flat(0.12, 5.0, [0.5 + i * 3.1, KERB + 0.08, z], PAINT)
            if i < 10 and block.chance.random() < 0.4:
                park_car(block.group, block.chance, 2.05 + i * 3.1, z, 0)
                block.group["children"][-1]["position"][1] = KERB
    for x in (0, 17, 33):
        block.put("StreetLamp", x, -22, 90)


def homes(block):
    """Family houses with gardens."""
    chance = block.chance
    for side in (0, 180):
        for i in range(4):
            along = -26.5 + i * 17.6
            x, z = turned(along, -(block.depth / 2 - PAVEMENT - 11), side)
            width, depth = chance.choice([(10, 9), (11, 10), (9, 11)])
            made = buildings.house(chance, width, depth, chance.choice([1, 2, 2]), chance.choice(PASTELS + ["#f2ead8"]))
            block.build(f"Home{side}{chr(65 + i)}", made, x, z, side + chance.uniform(-2, 2), width, depth)
            path = turned(along, -(block.depth / 2 - PAVEMENT - 3), side)
            block.pad.flat(1.4, 6, [path[0], KERB + 0.08, path[1]], SAND_PATH)
            for offset in (-7.6, -4.5, 4.5, 7.6):
                bush = turned(along + offset, -(block.depth / 2 - PAVEMENT - 0.9), side)
                block.put(chance.choice(["Bush", "RoseBush", "Bush"]), *bush, chance.uniform(0, 360), up=KERB + 0.05)
            tree = turned(along + 7, -(block.depth / 2 - PAVEMENT - 19), side)
            block.put(chance.choice(["Maple", "Lime", "Jacaranda", "Oak"]), *tree, up=KERB + 0.05, scale=chance.uniform(0.7, 1))


# Streets

def streets(scene):
    west, east, south, north = ACROSS[0] - STREET, ACROSS[-1] + STREET, ALONG[0] - STREET, ALONG[-1] + STREET
    width, depth = east - west, north - south
    mesh = Mesh()
    mesh.flat(width, depth, [(west + east) / 2, 0, (south + north) / 2], ASPHALT)
    up = 0.02

    def has_street(x, z):
        """The street between two rows of blocks ends at the park."""
        return not (x == 30 and -50 < z < 40)

    for x in ACROSS:
        for low, high in zip(ALONG, ALONG[1:]):
            if has_street(x, (low + high) / 2):
                marks(mesh, x, (low + high) / 2, high - low - 2 * STREET, 0, up)
    for z in ALONG:
        for low, high in zip(ACROSS, ACROSS[1:]):
            marks(mesh, (low + high) / 2, z, high - low - 2 * STREET, 90, up)
    group = Group("Streets").component("MeshRenderer", mesh=save_mesh("Streets", mesh))
    group.collider([width, 2, depth], [(west + east) / 2, -1, (south + north) / 2])
    scene.append(group)

    crossings = Group("Crossings").component("StaticBatch")
    for x in ACROSS[1:-1]:
        for z in ALONG:
            corners = [(-1, -1, 0), (1, 1, 180), (-1, 1, 90), (1, -1, 270)]
            for dx, dz, yaw in corners if has_street(x, z) else []:
                put(crossings, "TrafficLight", x + dx * (STREET + 0.9), z + dz * (STREET + 0.9), yaw)
    scene.append(crossings)


def marks(mesh, x, z, length, yaw, up):
    """The paint of one stretch of street between two crossings."""
    def flat(width, long, along, side, colour, **more):
        dx, dz = turned(side, along, yaw)
        mesh.flat(width, long, [x + dx, up, z + dz], colour, yaw=yaw, **more)

    dashes = int((length - 20) / 5)
    flat(0.16, 2.6, -(dashes - 1) * 2.5, 0, YELLOW, repeat=[1, 1, dashes], step=[0, 0, 5])
    for side in (-1, 1):
        flat(0.1, length - 16, 0, side * 3.65, PAINT)
        end = side * (length / 2 - 2.2)
        flat(0.55, 2.8, end, -4.95, PAINT, repeat=[10, 1, 1], step=[1.1, 0, 0])
        flat(4.6, 0.4, side * (length / 2 - 5.0), side * -2.9, PAINT)


# By the sea

def promenade(scene):
    """From the first street to the beach: palms, benches, a wall with stairs down to the sand, and the pier."""
    group = Group("Promenade").component("StaticBatch")
    west, east, south, north = -172.0, ACROSS[0] - STREET, -165.0, 155.0
    middle, length, wall = (south + north) / 2, north - south, "#e9dfca"
    stairs = [-110, -20, 75]
    mesh = Mesh()
    mesh.box([east - west, 3.2, length], [(west + east) / 2, KERB - 3.2, middle], PAVING, surface="Tiles")
    mesh.flat(0.35, length, [east - 0.2, KERB + 0.02, middle], KERBSTONE)
    for i in range(int(length / 8)):
        mesh.flat(4.2, 4.2, [west + 6.5, KERB + 0.02, south + 5 + i * 8], "#e3b89a" if i % 2 else "#9fc3bd", yaw=45)
    thing = Group("Walk").component("MeshRenderer", mesh=save_mesh("Promenade", mesh))
    thing.collider([east - west, 3.2, length], [(west + east) / 2, KERB - 1.6, middle])

    rail = Mesh()
    edges = [south] + [edge for z in stairs for edge in (z - 3, z + 3)] + [north]
    for low, high in zip(edges[::2], edges[1::2]):
        rail.box([0.5, 0.65, high - low], [west + 0.3, KERB, (low + high) / 2], wall)
        rail.box([0.7, 0.14, high - low + 0.1], [west + 0.3, KERB + 0.62, (low + high) / 2], lighter(wall), bevel=0.03)
        thing.collider([0.5, 0.8, high - low], [west + 0.3, KERB + 0.4, (low + high) / 2])
    for z in stairs:
        for i in range(6):
            up = KERB - 0.22 * (i + 1)
            rail.box([0.42, 2.2, 6], [west - 0.2 - i * 0.42, up - 2.2, z], wall if i % 2 else lighter(wall))
            thing.collider([0.42, 2.2, 6], [west - 0.2 - i * 0.42, up - 1.1, z])
    group.add(thing)
    group.add(Group("SeaWall").component("MeshRenderer", mesh=save_mesh("SeaWall", rail)))

    chance = random.Random("promenade")
    z = south + 6
    while z < north - 4:
        put(group, "Palm", east - 1.6, z, chance.uniform(0, 360), scale=chance.uniform(0.9, 1.15))
        if round(z) % 3:
            put(group, "Bench", west + 2.0, z + 4, 270 + 180)
        put(group, "StreetLamp", east - 1.2, z + 6.5, 270)
        put(group, "ParkLamp", west + 1.4, z + 8)
        z += 13.5
    scene.append(group)
    beach(scene, chance)
    pier(scene)


def beach(scene, chance):
    group = Group("Beach").component("StaticBatch")
    for z in range(-150, 150, 7):
        if abs(z + 45) < 14:
            continue
        for x in (-184, -191.5):
            if chance.random() < 0.62:
                px, pz = x + chance.uniform(-1.5, 1.5), z + chance.uniform(-1.5, 1.5)
                up = land.ground(px, pz)
                put(group, chance.choice(["Parasol", "BlueParasol"]), px, pz, up=up - 0.05)
                put(group, "Sunbed", px + 0.3, pz - 1.2, 90, up=up)
                if chance.random() < 0.6:
                    put(group, "Sunbed", px + 0.3, pz + 1.2, 90, up=up)
    for z in (-95, 20, 110):
        put(group, "LifeguardTower", -199, z, 90, up=land.ground(-199, z) - 0.1)
    for i, (x, z, yaw) in enumerate(((-262, 60, 20), (-285, 95, 200), (-300, -120, 120), (-250, -105, 70), (-330, 10, 160), (-275, 140, 40))):
        put(group, "Boat" if i % 2 else "RedBoat", x, z, yaw, up=land.SEA_LEVEL)
    scene.append(group)


def pier(scene):
    """A wooden pier with the big wheel and, at its end, the lighthouse."""
    z, start, end, up = -45.0, -172.0, -305.0, 0.55
    wood, white = "#b98a64", "#f4ecdc"
    group = Group("Pier").component("StaticBatch")
    mesh = Mesh()
    length, middle = start - end, (start + end) / 2
    mesh.box([length, 0.3, 9], [middle, up - 0.3, z], wood)
    mesh.flat(0.12, 8.6, [end + 1.5, up + 0.015, z], "#a07552", repeat=[int(length / 2.2), 1, 1], step=[2.2, 0, 0])
    mesh.cylinder([0.5, 8, 0.5], [end + 4, up - 8.2, z - 3.6], "#8a6a50", sides=7, repeat=[int(length / 9), 1, 2], step=[9, 0, 7.2])
    head = [[x - 0, y] for x, y in rounded(34, 30, 6)]
    mesh.outline(head, 0.3, [end - 12, up - 0.28, z], wood)
    mesh.cylinder([0.6, 9, 0.6], [end - 25, up - 9.1, z - 11], "#8a6a50", sides=7, repeat=[4, 1, 4], step=[8.5, 0, 7.3])
    for side in (-4.4, 4.4):
        mesh.box([length - 6, 0.1, 0.12], [middle, up + 0.95, z + side], white)
        mesh.box([0.12, 0.95, 0.12], [end + 4, up, z + side], white, repeat=[int(length / 3), 1, 1], step=[3, 0, 0])
    deck = Group("Deck").component("MeshRenderer", mesh=save_mesh("Pier", mesh))
    deck.collider([length, 0.4, 9], [middle, up - 0.2, z]).collider([34, 0.4, 30], [end - 12, up - 0.2, z])
    for side in (-4.4, 4.4):
        deck.collider([length - 6, 1, 0.15], [middle, up + 0.5, z + side])
    # The way up from the promenade.
    deck.collider([3, 0.2, 9], [start + 1.4, up - 0.32, z])
    group.add(deck)
    put(group, "BigWheel", end - 8, z + 4, 90, up=up)
    put(group, "Lighthouse", end - 24, z - 9, up=up)
    for x in range(-180, -300, -16):
        put(group, "ParkLamp", x, z + 3.9, up=up)
    for x in range(-188, -300, -32):
        put(group, "Bench", x, z - 3.6, 180, up=up)
    for dx, dz in ((-2, -10), (-5, -11), (-14, 10), (-20, 9)):
        put(group, "CafeTable", end + dx, z + dz, dx * 9, up=up)
    scene.append(group)


# Around the city

def outskirts(scene):
    """Rows of family houses beyond the last streets, then woods."""
    chance = random.Random("outskirts")
    rows = [("HomesNorth", 180 + 180, [(x, ALONG[-1] + STREET + 17) for x in range(-135, 215, 19)]),
            ("HomesSouth", 180, [(x, ALONG[0] - STREET - 17) for x in range(-135, 215, 19)]),
            ("HomesEast", 90, [(ACROSS[-1] + STREET + 17, z) for z in range(-128, 130, 19)])]
    for name, yaw, places in rows:
        group = Group(name).component("StaticBatch")
        for i, (x, z) in enumerate(places):
            width, depth = chance.choice([(10, 9), (11, 10), (9, 11)])
            made, height = buildings.house(chance, width, depth, chance.choice([1, 2, 2]), chance.choice(PASTELS + ["#f2ead8"]))
            up = max(land.ground(x, z), 0.0)
            home = Group(f"Home{i + 1}", (x, up, z), yaw + chance.uniform(-4, 4)).component("MeshRenderer", mesh=save_mesh(f"{name}{i + 1}", made))
            home.collider([width, height, depth], [0, height / 2, 0])
            group.add(home)
            light.house(x, z, width, depth, height)
            out = turned(0, -13, yaw)
            put(group, chance.choice(["Bush", "RoseBush"]), x + out[0] + 4, z + out[1], up=0)
            put(group, chance.choice(["Maple", "Lime", "Oak", "Jacaranda"]), x - out[0] * 0.8 + 4, z - out[1] * 0.8, up=land.ground(x - out[0] * 0.8, z - out[1] * 0.8) - 0.1, scale=chance.uniform(0.9, 1.2))
        scene.append(group)

    woods = Group("Woods").component("StaticBatch")
    for _ in range(2600):
        x, z = chance.uniform(-200, 700), chance.uniform(-560, 620)
        inside = x < 262 and -195 < z < 182
        patch = land.waves(x * 2.3 + 40, z * 2.3) + chance.uniform(-0.25, 0.25)
        if inside or x - land.shore(z) < 70 or patch < 0.35 or land.steepness(x, z) > 0.75:
            continue
        far = max(x - 250, z - 180, -z - 190) > 130
        kind = chance.choice(["FarPine", "FarTree"] if far else ["Pine", "Pine", "Oak", "Maple"])
        put(woods, kind, x, z, chance.uniform(0, 360), up=land.ground(x, z) - 0.3, scale=chance.uniform(1.1, 1.8))
    scene.append(woods)


def ground(scene):
    mesh, points, triangles = land.terrain()
    scene.append(Group("Land").component("MeshRenderer", mesh=save_mesh("Land", mesh)).component("MeshCollider", points=points, triangles=triangles))
    scene.append(Group("Sea", (0, land.SEA_LEVEL, 0), layer="Water").component("MeshRenderer", mesh=save_mesh("Sea", land.sea()), materials=["/City/Water"]))

    verge = Mesh()
    west, east, south, north = ACROSS[0] - STREET, ACROSS[-1] + STREET, ALONG[0] - STREET, ALONG[-1] + STREET
    for width, depth, x, z in ((east - west + 34, 30, (west + east) / 2 + 17, north + 15), (east - west + 34, 30, (west + east) / 2 + 17, south - 15), (34, north - south, east + 17, (south + north) / 2)):
        verge.box([width, 1, depth], [x, -1 + 0.03, z], "#789650")
    for width, depth, x, z in ((east - west, 3, (west + east) / 2, north + 1.5), (east - west, 3, (west + east) / 2, south - 1.5), (3, north - south + 6, east + 1.5, (south + north) / 2)):
        verge.box([width, 1, depth], [x, -1 + KERB, z], PAVING, bevel=0.03)
    scene.append(Group("Verge").component("MeshRenderer", mesh=save_mesh("Verge", verge)))


def blocks(scene):
    def block(name, column, row, inside=PAVING, last=None):
        return Block(name, ACROSS[column], ALONG[row], ACROSS[(last or column) + 1], ALONG[row + 1], inside)

    def finish(area, **more):
        area.sides(**more)
        area.finish(scene)

    for name, row, tones in (("OceanSouth", 0, ["#f4cfc0", "#bfe0da", "#f6e3b8"]), ("OceanMiddle", 1, ["#f7d9a8", "#f2b8b0"]), ("OceanNorth", 2, ["#cfe0ee", "#f8e8d0", "#f0c0a8"])):
        area = block(name, 0, row, GRASS)
        hotels(area, tones)
        finish(area, trees="Palm")

    area = block("Market", 1, 0)
    perimeter(area, [3, 4, 4, 5])
    finish(area)
    area = block("Gardens", 2, 0, GRASS)
    homes(area)
    finish(area, trees="Jacaranda")
    area = block("Works", 3, 0)
    works(area)
    finish(area, trees=None)

    area = block("Park", 1, 1, GRASS, last=2)
    park(area)
    finish(area, trees="Maple")
    area = block("Theatre", 3, 1)
    perimeter(area, [4, 5, 6])
    finish(area)

    area = block("Bank", 1, 2)
    towers(area, [(-19, 19, 24, 24, 17, "#ebe4d6"), (19, 18, 26, 22, 11, "#c9b49a"), (-19, -19, 26, 22, 9, "#d8d4cc"), (18, -19, 24, 24, 14, "#e2c4ac")])
    finish(area)
    area = block("Plaza", 2, 2)
    plaza(area)
    finish(area, trees=None)
    area = block("Exchange", 3, 2)
    towers(area, [(-18, 18, 26, 24, 13, "#d8cfc0"), (19, 19, 24, 24, 21, "#f0ebe0"), (-18, -19, 24, 24, 16, "#b8c4cc"), (19, -18, 26, 22, 8, "#dcb89c")])
    finish(area)


def main():
    for folder in ("City/Meshes",):
        shutil.rmtree(f"{CONTENT}/{folder}", ignore_errors=True)
        os.makedirs(f"{CONTENT}/{folder}")
    save_props()

    cars = {"class": "NavSurface", "area": "Drive", "radius": 1.4, "height": 2.5, "step": 0.3, "slope": 30}
    scene = [{"name": "Sky", "template": "/Environment/Sky"},
             {"name": "Ways", "components": ["NavSurface", cars]},
             Group("GroundLight").component("GroundLight", texture="/City/GroundLight.png", corner=list(light.corner), size=light.size)]
    ground(scene)
    streets(scene)
    blocks(scene)
    promenade(scene)
    outskirts(scene)
    write(f"{CONTENT}/Scenes/City.json", scene, "Made by City/Making/city.py")
    light.write(f"{CONTENT}/City/GroundLight.png")


if __name__ == "__main__":
    main()
