"""The blocks between the streets and what stands in them."""
import math
import random

import buildings
from fronts import Street
from location import *
from scene import Group
from shapes import Mesh, turned


class Block:
    """What lies between four streets. `places` are told from its middle. Buses stop on some of its sides."""

    def __init__(self, location, name, west, south, east, north, inside=PAVING, style="town", stops=()):
        self.location = location
        self.x, self.z = (west + east) / 2, (south + north) / 2
        self.width, self.depth = east - west - 2 * STREET, north - south - 2 * STREET
        self.chance = random.Random(name)
        self.street = Street(style, random.Random(name + " street"))
        self.stops = stops
        self.ends_street = any(west < x < east for x in location.across)  # in the middle of its long sides
        self.greens = []  # lawns within paving: x, z, width, depth
        self.name = name
        self.group = Group(name, (self.x, 0, self.z)).component("StaticBatch")
        pad = Mesh()
        # Its corners are hardly round: what carries people is a box.
        pad.outline(rounded(self.width, self.depth, 1.5), KERB, [0, 0, 0], KERBSTONE)
        pad.outline(rounded(self.width - 0.7, self.depth - 0.7, 1.15), KERB + 0.02, [0, 0, 0], PAVING, surface="Tiles")
        if inside != PAVING:
            pad.outline(
                rounded(self.width - 2 * PAVEMENT, self.depth - 2 * PAVEMENT, 2.5), KERB + 0.06, [0, 0, 0], inside, surface="Grass"
            )
        self.pad = pad
        self.inside = inside

    def finish(self, scene):
        ground = Group("Pavement").component("MeshRenderer", mesh=self.location.save_mesh(self.name + "Pavement", self.pad))
        ground.floor([self.width, 1, self.depth], [0, KERB + 0.02 - 0.5, 0])
        if self.inside != PAVING:
            x, z = self.width / 2 - PAVEMENT, self.depth / 2 - PAVEMENT
            self.location.lawns.append((self.x - x, self.z - z, self.x + x, self.z + z))
            ground.floor([self.width - 2 * PAVEMENT, 1, self.depth - 2 * PAVEMENT], [0, KERB + 0.06 - 0.5, 0], ground="Grass")
        for x, z, width, depth in self.greens:
            ground.floor([width, 1, depth], [x, KERB + 0.09 - 0.5, z], ground="Grass")
        self.group["children"].insert(0, ground)
        scene.append(self.group)

    def put(self, kind, x, z, yaw=0.0, up=KERB, **more):
        # Lights are told in the world.
        thing = self.location.put(self.group, kind, self.x + x, self.z + z, yaw, up, **more)
        thing["position"] = [round(x, 3), round(up, 3), round(z, 3)]
        return thing

    def build(self, name, made, x, z, yaw, width, depth, shops=False):
        mesh, height, *solids = made
        thing = Group(name, (x, KERB, z), yaw).component("MeshRenderer", mesh=self.location.save_mesh(self.name + name, mesh))
        for size, foot in (solids or [([width, height, depth], [0, 0, 0])]) + mesh.solids:
            thing.house(size, foot) if foot[1] == 0 else thing.collider(size, [foot[0], foot[1] + size[1] / 2, foot[2]])
        self.group.add(thing)
        turned_round = yaw % 180 == 90
        self.location.light.house(self.x + x, self.z + z, depth if turned_round else width, width if turned_round else depth, height)
        if shops:
            for i in range(max(1, round(width / 6))):
                along = -width / 2 + 6 * i + 3
                out = turned(along, -depth / 2 - 1.5, yaw)
                self.location.light.lamp(
                    self.x + x + out[0],
                    self.z + z + out[1],
                    7,
                    0.5,
                    self.chance.choice(["#ffd9a0", "#ffb98a", "#ffe2c0"]),
                )

    def water(self, name, outline, x, up, z):
        mesh = Mesh()
        mesh.outline(outline, 0, [0, 0, 0], "#700000")
        thing = Group(name, (x, up, z), layer="Water")
        self.group.add(thing.component("MeshRenderer", mesh=self.location.save_mesh(name, mesh), materials=["/City/Water"]))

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
            open_sides = [
                name
                for name, isOpen in (("west", i == 0), ("east", i == len(lengths) - 1))
                if isOpen and more.get("corners")
            ]
            gap = more.get("way", 0) if i == len(lengths) // 2 else 0
            made = kind(self.chance, length, depth, colour, self.street, open_sides, gap)
            self.build(f"House{side}{chr(65 + i)}", made, x, z, side, length, depth, more.get("shops", True))

    def street_side(self, side, trees="Lime", cars=0.22):
        """Lamps, trees and small things along the kerb, cars before it."""
        chance = self.chance
        half = (self.width if side % 180 == 0 else self.depth) / 2
        edge = (self.depth if side % 180 == 0 else self.width) / 2
        crossing = 12 if self.ends_street and side % 180 == 0 else 0  # how far it reaches from the middle
        free = crossing + 8 if crossing else 0  # so far from the middle nobody parks
        along = -half + 8
        while along < half - 7:
            # Traffic lights and zebra crossings have their place for themselves.
            place = math.copysign(crossing - 1, along) if 5 < abs(along) < crossing else along
            x, z = turned(place, -edge + 0.9, side)
            step = round((along + half - 8) / 7.5) % 4
            if step in (0, 2) and trees:
                self.put(trees, x, z, chance.uniform(0, 360), scale=chance.uniform(0.8, 1.05))
            elif step == 1:
                self.put("StreetLamp", x, z, side)
            elif step == 3 and side in self.stops and abs(along) < 16:
                place = math.copysign(max(abs(along), crossing + 6), along)
                self.bus_stop(place, edge, side)
                free = abs(place) + 8.5
            else:
                kind = chance.choice(["Bench", "Bench", "Bin", "Mailbox", "Flowers", "Hydrant", "Tulips", "Bicycles"])
                self.put(kind, x, z, side + 180)
            along += 7.5
        along = -half + 9
        while along < half - 8:
            x, z = turned(along, -edge - 1.25, side)
            place = chance.random()
            # Lorries need room to turn at the corners.
            stays_free = abs(along) > half - 14 or abs(along) < free or self.location.has_own_place(self.x + x, self.z + z)
            if place < cars:
                park_car(self.group, chance, x, z, side + 270)
                if stays_free:
                    self.group["children"].pop()
            elif place < 2 * cars and not stays_free:
                self.location.parking.append((self.x + x, 0, self.z + z, side + 270))
            along += 6.1

    def bus_stop(self, along, edge, side):
        x, z = turned(along, -edge + 0.75, side)
        self.put("BusStop", x, z, side)
        for offset in (-5.5, 5.5):
            x, z = turned(along + offset, -edge - 1.3, side)
            self.pad.flat(0.15, 2.4, [x, 0.025, z], YELLOW, yaw=side)
        x, z = turned(along, -edge - 2.5, side)
        self.pad.flat(11.1, 0.15, [x, 0.025, z], YELLOW, yaw=side)

    def sides(self, **more):
        for side in (0, 90, 180, 270):
            self.street_side(side, **more)


def low_house(floors, **more):
    return lambda chance, width, depth, colour, street, sides, gap: buildings.townhouse(
        chance, width, depth, chance.choice(floors), colour, street, sides, gap, **more
    )


def perimeter(block, floors, depth=15, way=4.4):
    """A closed ring of houses around a green yard, with a way in from the south and from the north."""
    half, side = block.width / 2 - PAVEMENT, block.depth / 2 - PAVEMENT
    for yaw in (0, 180):
        block.row(yaw, low_house(floors), -half, half, depth, corners=True, way=way)
    for yaw in (90, 270):
        block.row(yaw, low_house(floors), -side + depth, side - depth, depth)
    yard(block, half - depth, side - depth)


def yard(block, wide, deep):
    """Where the people of the houses around dry their linen and leave their bicycles. Half its width and depth."""
    pad, up = block.pad, KERB + 0.08
    pad.flat(2 * wide, 2 * deep, [0, up - 0.02, 0], PAVING, surface="Tiles")
    for x in (-1, 1):
        for z in (-1, 1):
            middle = (x * (wide / 2 + 0.2), z * (deep / 2 + 0.2))
            pad.outline(rounded(wide - 5, deep - 5, 2), 0.03, [middle[0], up, middle[1]], GRASS, surface="Grass")
            block.greens.append((*middle, wide - 5, deep - 5))
            edge = middle[1] - z * (deep / 2 - 2.1)
            for i in (-1, 0, 1):
                block.put("Hedge", middle[0] + i * 3.0, edge, up=up)
            for dx, dz in ((-3, 1.5), (3.4, 2.6)):
                block.put(block.chance.choice(["Maple", "Lime", "Jacaranda"]), middle[0] + dx, middle[1] + z * dz, scale=block.chance.uniform(0.7, 0.95))
            block.put("WashingLine", middle[0], middle[1] - z * 0.6, x * 8)
    for x, z, yaw in ((-wide + 1, 0, 90), (wide - 1, 2, 270), (wide - 1, -2.5, 270)):
        block.put("Bicycles", x, z, yaw)
    for x in (-2.4, 2.4):
        block.put("ParkLamp", x, x)
        block.put("Bench", x * 2.6, 1.2 if x > 0 else -1.2, 0 if x > 0 else 180)
    block.put("Chest", wide - 1.2, deep - 1.5, 225)


def towers(block, plans):
    for i, (x, z, width, depth, floors, colour) in enumerate(plans):
        block.build(
            f"Tower{chr(65 + i)}",
            buildings.tower(block.chance, width, depth, floors, colour, ("Bank", "Insurance", "Trips", "Notary")[i]),
            x,
            z,
            0,
            width + 1.5,
            depth + 1.5,
        )
    for x in range(-24, 25, 12):
        for z in (-1.5, 1.5):
            block.put("Flowers" if z < 0 else "Tulips", x, z * 2.4)
    for x in (-30, -6, 18):
        block.put("ParkLamp", x, 0)
        block.put("Bench", x + 6, 0, 90)


def hotels(block, tones, names):
    half = block.depth / 2 - PAVEMENT
    width = 2 * half / len(tones)
    # Where the tables stand: a little over the edge of the lawn on all sides.
    block.pad.box([4.4, 0.1, 2 * half + 0.2], [-block.width / 2 + PAVEMENT + 2.1, KERB, 0], "#d8c4a8", surface="Tiles")
    for i, tone in enumerate(tones):
        z = half - width * (i + 0.5)
        floors = block.chance.choice([4, 5, 6, 7])
        made = buildings.hotel(block.chance, width - 3, 19, floors, tone, names[i])
        block.build(f"Hotel{chr(65 + i)}", made, -block.width / 2 + PAVEMENT + 12.5, z, 90, width - 3, 19, shops=True)
        for along in (-6, 0, 6):
            block.put("CafeTable", -block.width / 2 + PAVEMENT + (0.9 if along else -0.4), z + along, block.chance.uniform(0, 120))
        # The path between two hotels.
        block.pad.flat(22, 2.0, [-block.width / 2 + PAVEMENT + 14, KERB + 0.09, z + width / 2], SAND_PATH)
        for along in (-3.4, 3.4):
            block.put("Hedge", -block.width / 2 + PAVEMENT + 1.5, z + along, 90, up=KERB + 0.08)
    block.row(270, low_house([2, 3, 4], alone=True), -half, half, 15, corners=True)
    block.pad.flat(24, 2 * half - 4, [-1, KERB + 0.08, 0], GRASS, surface="Grass")
    block.pad.outline(rounded(9, 18, 3), 0.12, [1, KERB + 0.08, 4], "#efe6d6")
    block.water("Pool", rounded(7.6, 16.6, 2.4), 1, KERB + 0.22, 4)
    for i in range(6):
        block.put("Palm", 8 if i % 2 else -7, -24 + i * 9, i * 70, scale=0.9)
        block.put("Sunbed", 7, -3 + i * 2.6, 90)


def park(block):
    """Meadows around a pond, with winding paths and a pavilion."""
    chance = block.chance
    pond = [
        [math.cos(a) * (19 + 4 * math.sin(a * 3 + 1)), math.sin(a) * (12 + 2.5 * math.cos(a * 2))]
        for a in (i * math.tau / 36 for i in range(36))
    ]
    rim = [[x * 1.07, z * 1.1] for x, z in pond]
    path = [[x * 1.32, z * 1.42] for x, z in pond]
    at = [-34, KERB + 0.06, 2]
    block.pad.outline(path, 0.015, at, SAND_PATH)
    block.pad.outline([[x * 1.2, z * 1.25] for x, z in pond], 0.03, at, GRASS, surface="Grass")
    block.pad.outline(rim, 0.16, at, "#c9bda6")
    block.water("Pond", pond, at[0], at[1] + 0.18, at[2])

    for width, length, x, z, yaw in (
        (3, 70, 6, 0, 0),
        (2.6, 74, 43, 0, 90),
        (2.6, 29, -65.5, 0, 90),
        (2.4, 36, 60, 18, 0),
        (2.4, 36, 30, -18, 0),
        (2.4, 22, -34, -28, 0),
        (2.4, 20, -34, 28, 0),
        (4.5, 2.4, 66, -34, 0),
    ):
        block.pad.flat(width, length, [x, KERB + 0.08, z], SAND_PATH, yaw=yaw)
    block.pad.outline(rounded(20, 20, 9.9, 8), 0.025, [46, KERB + 0.065, 0], SAND_PATH)
    block.put("Pavilion", 46, 0, up=KERB + 0.1)
    block.location.light.lamp(block.x + 46, block.z, 12, 1.0, "#ffd9a0")

    taken = [(46, 0, 12), (-34, 2, 29), (66, -31, 7)]
    for x, z in ((6, -20), (6, 0), (6, 20), (24, 3), (66, 3), (30, -24), (60, 24), (-64, 3), (-34, -24), (-34, 26)):
        block.put("ParkLamp", x + 2.2, z)
        block.put("Bench", x - 2.4, z + 2, 90)
        taken.append((x, z, 3.5))
    for i in range(64):
        for _ in range(20):
            x, z = chance.uniform(-77, 77), chance.uniform(-32, 32)
            on_path = (
                abs(x - 6) < 3
                or abs(x + 34) < 2.5
                or (abs(z) < 3 and x > 6)
                or (abs(z) < 3 and x < -50)
                or (abs(x - 60) < 2.5 and z > 0)
                or (abs(x - 30) < 2.5 and z < 0)
            )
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
    stone, edge, floor = "#e2d8c4", "#f2ebdc", "#cdbfa7"
    block.pad.flat(68, 68, [0, KERB + 0.05, 0], floor, surface="Tiles")
    for i in range(6):
        block.pad.flat(68, 0.5, [0, KERB + 0.07, -30 + i * 6.5], "#c9b89c")
    base = Mesh()
    base.box([66, terrace, 34], [0, 0, 16], stone)
    base.box([66.6, 0.15, 34.6], [0, terrace - 0.1, 16], edge, topColour=floor, surface="Tiles", bevel=0.04)
    for i in range(steps):
        base.box([36, terrace * (steps - i) / (steps + 1), 0.42], [0, 0, -1.21 - i * 0.42], floor if i % 2 else stone)
    for x in (-18.6, 18.6):
        base.box([1.2, terrace + 0.5, 4.4], [x, 0, -2.8], edge, bevel=0.06)
    thing = (
        Group("Terrace", (0, KERB, 0))
        .component("MeshRenderer", mesh=block.location.save_mesh("Terrace", base))
        .house([66, terrace, 34], [0, 0, 16])
    )
    for i in range(steps):
        up = terrace * (steps - i) / (steps + 1)
        thing.collider([36, up, 0.42], [0, up / 2, -1.21 - i * 0.42])
    for x in (-18.6, 18.6):
        thing.collider([1.2, terrace + 0.5, 4.4], [x, (terrace + 0.5) / 2, -2.8])
    block.group.add(thing)

    hall, height = buildings.city_hall(block.chance)
    building = Group("CityHall", (0, KERB + terrace, 17)).component("MeshRenderer", mesh=block.location.save_mesh("CityHall", hall))
    for x, width, up, depth, z in ((-17, 16, 10, 18, 2), (17, 16, 10, 18, 2), (0, 20, 12, 20, 2), (0, 8, 33, 8, 4)):
        building.house([width, up, depth], [x, 0, z])
    for i in range(6):
        building.house([0.95, 9, 0.95], [-7.5 + i * 3, 0, -10.6])
    block.group.add(building)
    block.location.light.house(block.x, block.z + 19, 50, 20, 11)
    block.location.light.lamp(block.x, block.z + 5, 22, 0.8, "#ffe0b0")

    block.put("Fountain", 0, -18)
    basin = [[math.cos(a) * 3.6, math.sin(a) * 3.6] for a in (i * math.tau / 24 for i in range(24))]
    block.water("FountainWater", basin, 0, KERB + 0.36, -18)
    block.location.light.lamp(block.x, block.z - 18, 11, 0.7, "#bfe6ff")
    for x, side in ((-20, 90), (20, 270)):
        for i, z in enumerate((-27, -23.5, -20)):
            block.put("GreenStall" if i % 2 else "RedStall", x, z, side + 180)
    for x in (-26, -13, 13, 26):
        block.put("ParkLamp", x, -12)
        block.put("Bench", x, -15, 180 if x % 2 else 0)
        block.put("Jacaranda", x, -24, x * 7)
        block.put("Tulips" if x > 0 else "Flowers", x, -28.5)


def works(block):
    """Warehouses around a yard, and a car park."""
    block.build("WarehouseA", buildings.warehouse(block.chance, 42, 22, "#c07a60", "Scrap"), -12, 23, 180, 42, 22)
    block.build("WarehouseB", buildings.warehouse(block.chance, 28, 20, "#b4685a", "Boxing"), -19, -24, 0, 28, 20)
    block.build("Workshop", buildings.warehouse(block.chance, 24, 16, "#8fa8a4", "Garage"), 23, 23, 180, 24, 16)
    block.pad.flat(70, 22, [0, KERB + 0.06, -1], "#8f8f94")
    block.pad.flat(36, 24, [17, KERB + 0.06, -22], "#8f8f94")
    for i in range(11):
        for z in (-14.5, -29.5):
            block.pad.flat(0.12, 5.0, [0.5 + i * 3.1, KERB + 0.08, z], PAINT)
            if i < 10 and block.chance.random() < 0.4:
                park_car(block.group, block.chance, 2.05 + i * 3.1, z, 0, some_turned=180)
                block.group["children"][-1]["position"][1] = KERB
    for x in (0, 17, 33):
        block.put("StreetLamp", x, -22, 90)
    for x, z in ((-22, -9.5), (-12, 8), (16, 8.5), (29, 5)):
        store(block, x, z)
    block.put("Chest", -33, 6, 90)


def store(block, x, z):
    """Barrels that somebody left there. One is enough to light them all."""
    for dx, dz in ((0, 0), (0.8, 0.1), (0.35, 0.75), (1.7, 0.5), (2.6, 0.2)):
        block.put("RedBarrel" if dx < 1.5 else "Barrel", x + dx, z + dz)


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
            for offset in (-7.4, -4.9, -2.4, 2.4, 4.9, 7.4):
                place = turned(along + offset, -(block.depth / 2 - PAVEMENT - 0.15), side)
                block.put("Fence", *place, side, up=KERB + 0.05)
            for offset in (-7.6, -4.5, 4.5, 7.6):
                bush = turned(along + offset, -(block.depth / 2 - PAVEMENT - 0.9), side)
                block.put(chance.choice(["Bush", "RoseBush", "Bush"]), *bush, chance.uniform(0, 360), up=KERB + 0.05)
            tree = turned(along + 7, -(block.depth / 2 - PAVEMENT - 19), side)
            block.put(
                chance.choice(["Maple", "Lime", "Jacaranda", "Oak"]),
                *tree,
                up=KERB + 0.05,
                scale=chance.uniform(0.7, 1),
            )
