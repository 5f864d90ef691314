#!/usr/bin/env python3
"""Makes the canyon: Scenes/ExternalLocation0.json with its meshes in Canyon/. Run it after any change here.

A dry valley among red mesas, in the light of the evening. One road leads round it, from the old petrol station past three
wind pumps. A camp lies in the north; from the great mesa in the middle one looks down on it.
"""
import math
import os
import random
import sys

sys.dont_write_bytecode = True
sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../City/Making"))

from ground_plan import save_map
from location import *
from scene import Group
from sectors import static_colliders, street_props
from shapes import Mesh, darker, lighter, mix, turned
from terrain import Terrain

SAND, DUNE, RED, DARK_RED, ORANGE, PALE = "#d8a06a", "#e0b07c", "#b65a38", "#8c4030", "#cc7a46", "#e6c49a"
WOOD, GREY_WOOD, RUST, TIN = "#8a6446", "#94836e", "#9a5436", "#a9b0ae"

CANYON = Location("ExternalLocation0", "Canyon", "Canyon/Making/canyon.py", corner=(-220, -220), size=440)

# The road, as corners that it swings through.
ROAD = [(0, -152), (-62, -136), (-132, -84), (-150, 8), (-122, 92), (-50, 112), (20, 116), (92, 108), (146, 50), (140, -50), (82, -122)]

# x, z, radius and height.
MESAS = [(0, 14, 34, 22), (-78, -14, 19, 31), (78, 8, 21, 27), (-70, 54, 13, 15), (64, -62, 16, 19), (-44, -78, 11, 11), (68, 66, 12, 34)]
RAMP = (0, -76, -16)  # x and from where to where one walks up the first of them
CAMP = (20, 158)  # its middle
MUSTER = (20, 72)  # where the assault on it begins


def smooth(low, high, value):
    t = min(1.0, max(0.0, (value - low) / (high - low)))
    return t * t * (3 - 2 * t)


def curve(corners, steps=9):
    """A closed line that runs softly through all corners."""
    points, count = [], len(corners)
    for i in range(count):
        a, b, c, d = (corners[(i + k) % count] for k in (-1, 0, 1, 2))
        for step in range(steps):
            t = step / steps
            points.append(tuple(0.5 * (2 * q + (r - p) * t + (2 * p - 5 * q + 4 * r - s) * t * t + (3 * q - p - 3 * r + s) * t**3) for p, q, r, s in zip(a, b, c, d)))
    return points


WAY = curve(ROAD)


def from_road(x, z):
    return min(math.dist((x, z), point) for point in WAY)


def rough(x, z):
    return math.sin(x * 0.071 + 2 * math.sin(z * 0.043)) * math.cos(z * 0.063 - 0.7) + 0.5 * math.sin(x * 0.17 + z * 0.13)


def is_camp(x, z, more=0):
    return abs(x - CAMP[0]) < 33 + more and abs(z - CAMP[1]) < 25 + more


def height(x, z):
    """Flat where one drives; steps of rock where one doesn't."""
    angle = math.atan2(x, z)
    out = math.hypot(x, z) + 13 * math.sin(3 * angle + 1) + 7 * math.sin(7 * angle) + 4 * rough(x, z)
    bay = smooth(15, 0, max(abs(x - CAMP[0]) - 30, abs(z - CAMP[1]) - 24))
    valley = 0 if is_camp(x, z, 3) else (1 - bay)
    if -206 < z < -150:  # the road to the tunnel
        valley *= 1 - smooth(20, 8, abs(x))
    cliff = valley * (smooth(186, 198, out) * 17 + smooth(206, 218, out) * 21 + smooth(236, 262, out) * 18)
    up = cliff + 0.55 * (1 + rough(x * 0.7, z * 0.7)) * smooth(13, 28, from_road(x, z)) * valley
    for mesa_x, mesa_z, radius, top in MESAS:
        away = math.dist((x, z), (mesa_x, mesa_z)) + 2.6 * rough(x * 1.7, z * 1.7)
        up = max(up, top * (0.3 * smooth(radius + 9, radius + 3, away) + 0.7 * smooth(radius + 1, radius - 5, away)))
    x_ramp, start, end = RAMP
    if abs(x - x_ramp) < 11 and start < z < end + 20:
        up = max(up, MESAS[0][3] * min(1, (z - start) / (end - start)) * smooth(11, 5, abs(x - x_ramp)))
    return up


FAR = [-900, -640, -460, -370, -320, -285]
LAND = Terrain([*FAR, *range(-260, 261, 5), *(-x for x in FAR[::-1])], [*FAR, *range(-260, 261, 5), *(-x for x in FAR[::-1])], lambda x, z: height(x, z) if max(abs(x), abs(z)) < 280 else 54 + 22 * rough(x * 0.2, z * 0.2))


def steepness(x, z):
    return math.hypot(height(x + 2, z) - height(x - 2, z), height(x, z + 2) - height(x, z - 2)) / 4


def colour(x, z, up):
    """Rock lies in bands; sand lies on what is flat."""
    bands = [RED, ORANGE, DARK_RED, RED, PALE, ORANGE, DARK_RED, ORANGE]
    rock = bands[int((up + 0.8 * rough(x, z)) / 2.9) % len(bands)]
    flat = mix(SAND, DUNE, smooth(-0.5, 0.9, rough(x * 1.3, z * 1.3)))
    if up > 6:
        flat = mix(flat, ORANGE, 0.45)
    return mix(flat, rock, smooth(0.35, 0.75, steepness(x, z)))


def ground(x, z):
    return LAND.ground(x, z)


def strip(mesh, points, width, up, tone):
    for (x, z), (to_x, to_z) in zip(points, points[1:]):
        yaw = math.degrees(math.atan2(to_x - x, to_z - z))
        mesh.flat(width, math.dist((x, z), (to_x, to_z)) + 0.9, [(x + to_x) / 2, up, (z + to_z) / 2], tone, yaw=yaw)


def road(scene):
    """Old asphalt with sand on it."""
    mesh, chance = Mesh(), random.Random("road")
    strip(mesh, [*WAY, WAY[0]], 8.4, 0.03, "#b98a62")
    strip(mesh, [*WAY, WAY[0]], 6.6, 0.05, "#77696a")
    strip(mesh, [(0, -152), (0, -178), (0, -212)], 6.6, 0.04, "#77696a")
    for i, ((x, z), (to_x, to_z)) in enumerate(zip(WAY, WAY[1:] + WAY[:1])):
        yaw = math.degrees(math.atan2(to_x - x, to_z - z))
        if i % 2 == 0:
            mesh.flat(0.18, 3.4, [x, 0.08, z], "#e3b24e", yaw=yaw)
        if chance.random() < 0.3:
            side = turned(chance.choice([-3.6, 3.6]), 0, yaw)
            drift = [(1.9 * across, 3.6 * along) for across, along in (turned(0, chance.uniform(0.8, 1.1), corner * 30) for corner in range(12))]
            mesh.outline(drift, 0, [x + side[0], 0.07, z + side[1]], SAND, turn=yaw)
    scene.append(Group("Road").component("MeshRenderer", mesh=CANYON.save_mesh("Road", mesh)))


def throws_down(x, z):
    """Whether what stands here has its shadow on lower land. It would lie there alone, since the land itself throws none."""
    return any(ground(x + 4.1 * down, z + 0.7 * down) < ground(x, z) - down for down in range(3, 60))  # the way of the evening's light


def wild(scene):
    """Cacti, rocks and dry bushes, away from the road."""
    chance = random.Random("wild")
    looks = ["TallCactus", "Cactus", "LowCactus", "RedRock", "WideRock", "FlatRock", "DryBush", "DryBush", "DryBush"]
    group = Group("Wild").component("StaticBatch")
    for i in range(520):
        x, z = chance.uniform(-195, 195), chance.uniform(-195, 195)
        if from_road(x, z) < 7 or steepness(x, z) > 0.3 or is_camp(x, z, 8) or math.dist((x, z), STATION) < 34 or abs(x) < 8 and z < -20:
            continue
        yaw, scale = chance.uniform(0, 360), chance.uniform(0.8, 1.35)
        # The great mesa stays bare: one walks on it, and would miss the shadows of what stands there.
        if math.dist((x, z), MUSTER) < 8 or math.dist((x, z), MESAS[0][:2]) < MESAS[0][2]:
            continue
        thing = CANYON.put(group, looks[i % len(looks)], x, z, yaw, up=ground(x, z), scale=scale)
        if throws_down(x, z):
            thing.component("MeshRenderer", materials=["/City/Land"])
    scene.append(group)


STATION = (-18, -172)


def station(scene):
    """Petrol, cold drinks and the end of the bus line."""
    x, z = STATION
    group = Group("Station", (x, 0, z)).component("StaticBatch")
    mesh = Mesh()
    mesh.box([9, 3.4, 6], [0, 0, -5], "#e8d8b8", topColour="#f2e8d0", bevel=0.05)
    mesh.box([9.6, 0.5, 6.6], [0, 3.3, -5], "#c8503c", bevel=0.06)
    mesh.box([1.2, 2.2, 0.1], [-2.6, 0, -1.98], "#4f8f96")
    mesh.box([4.0, 1.5, 0.1], [1.4, 1.0, -1.98], "#3c4450", surface="Window")
    mesh.box([9.6, 0.15, 2.4], [0, 2.7, -1.1], RUST, turn=[8, 0, 0])
    mesh.box([8.5, 0.45, 6.5], [0, 4.1, 4.2], "#e8e0cc", topColour="#d8604c", bevel=0.05)
    mesh.box([8.7, 0.2, 6.7], [0, 4.15, 4.2], "#d8604c")
    mesh.box([0.35, 4.1, 0.35], [-3.4, 0, 4.2], TIN, repeat=[2, 1, 1], step=[6.8, 0, 0])
    mesh.box([5.4, 0.2, 1.8], [0, 0, 4.2], "#b8ac98", bevel=0.04)
    for side in (-1, 1):
        mesh.box([0.8, 1.7, 0.6], [side * 1.3, 0.2, 4.2], "#d8604c", topColour="#f0e6d0", bevel=0.08)
        mesh.cylinder([0.7, 0.25, 0.7], [side * 1.3, 2.25, 4.1], "#f6e8b0", sides=14, turn=[-90, 0, 0], surface="Lamp")
    mesh.box([0.3, 8.5, 0.3], [7.4, 0, 6], TIN)
    mesh.cylinder([3.2, 0.4, 3.2], [7.4, 8.2, 6.2], "#d8604c", sides=22, turn=[-90, 0, 0])
    mesh.cylinder([2.3, 0.5, 2.3], [7.4, 8.2, 6.25], "#ffe2a0", sides=22, turn=[-90, 0, 0], surface="Lamp")
    mesh.box([0.4, 1.2, 0.1], [7.4, 7.6, 5.72], "#d8604c", turn=[0, 0, 35])
    group.component("MeshRenderer", mesh=CANYON.save_mesh("Station", mesh))
    group.collider([9, 4, 6], [0, 2, -5]).collider([0.35, 4, 0.35], [-3.4, 2, 4.2]).collider([0.35, 4, 0.35], [3.4, 2, 4.2])
    group.collider([3.4, 1.9, 0.6], [0, 0.95, 4.2]).collider([8.5, 0.5, 6.5], [0, 4.3, 4.2]).collider([0.3, 8, 0.3], [7.4, 4, 6])
    scene.append(group)
    for dx, dz in ((0, 4), (0, -1), (7, 5)):
        CANYON.light.lamp(x + dx, z + dz, 12, 0.9, "#ffdc9a")

    yard = Group("Yard")
    CANYON.put(yard, "BusStop", 6.5, -170, 90, up=0)
    for kind, dx, dz, yaw in (("Bench", -6, -1, 180), ("Barrel", 5.6, -2, 0), ("Barrel", 6.3, -2.6, 0), ("Bin", 5, 1.4, 0), ("RedBarrel", -6.5, -4, 0), ("Chest", -5.6, -7, 90)):
        CANYON.put(yard, kind, x + dx, z + dz, yaw, up=0)
    scene.append(yard)
    cars = Group("ParkedVehicles").component("StaticBatch")
    park_vehicle(cars, "Pickup", x - 12, z + 10, 25, "#d88a50")
    park_vehicle(cars, "Motorbike", x - 7, z + 4, 160, "#c8503c")
    scene.append(cars)


def tunnel(scene):
    """The bus came from here. The rest of the road is closed."""
    mesh = Mesh()
    mesh.box([15, 9, 5], [0, 0, 0], DARK_RED, topColour=RED, bevel=0.5)
    mesh.box([9.4, 6.6, 1], [0, 0, 2.3], "#b8a890", bevel=0.1)
    mesh.box([8.0, 5.9, 0.3], [0, 0, 2.8], "#241c22")
    mesh.box([8.0, 0.35, 0.2], [0, 1.0, 3.6], "#f0e6d0", repeat=[1, 2, 1], step=[0, 0.6, 0])
    mesh.box([0.7, 0.37, 0.22], [-3.3, 1.0, 3.6], "#c8503c", repeat=[5, 2, 1], step=[1.6, 0.6, 0])
    mesh.box([0.2, 1.9, 0.16], [-3.6, 0, 3.6], GREY_WOOD, repeat=[2, 1, 1], step=[7.2, 0, 0])
    portal = Group("Tunnel", (0, 0, -205)).component("MeshRenderer", mesh=CANYON.save_mesh("Tunnel", mesh))
    scene.append(portal.collider([15, 9, 5.6], [0, 4.5, 0.2]).collider([7.4, 1.9, 0.3], [0, 0.95, 3.6]))


PUMPS = [(-149, -70), (-150, 62), (143, 82)]


def wind_pump():
    """A wheel on an iron tower, and a trough of water."""
    mesh = Mesh()
    for a, b in ((-1, -1), (1, -1), (-1, 1), (1, 1)):
        mesh.box([0.16, 9.2, 0.16], [a * 1.3, 0, b * 1.3], TIN, turn=[-b * 7, 0, a * 7])
    for up in (2, 4.4, 6.6):
        wide = 2.7 - up * 0.25
        mesh.box([wide, 0.1, 0.1], [0, up, -wide / 2], RUST, repeat=[1, 1, 2], step=[0, 0, wide])
        mesh.box([0.1, 0.1, wide], [-wide / 2, up, 0], RUST, repeat=[2, 1, 1], step=[wide, 0, 0])
    mesh.cylinder([0.14, 9, 0.14], [0, 0, 0], RUST, sides=6)
    mesh.box([0.12, 1.1, 2.0], [0, 8.9, 2.3], "#d8604c", topColour="#e8a06a")
    mesh.cylinder([0.12, 3.2, 0.12], [0, 9.4, -1.0], RUST, sides=6, turn=[90, 0, 0])
    for i in range(14):
        dx, dy = math.sin(i * math.tau / 14), math.cos(i * math.tau / 14)
        mesh.box([0.42, 1.6, 0.05], [dx * 0.5, 9.4 + dy * 0.5, -1.0], lighter(TIN), turn=[0, 22, -i * 360 / 14])
    mesh.cylinder([2.6, 0.7, 2.6], [3.6, 0, 0], TIN, sides=16)
    mesh.cylinder([2.3, 0.05, 2.3], [3.6, 0.68, 0], "#4f9aa8", sides=16)
    return mesh


def pumps(scene):
    look = CANYON.save_mesh("WindPump", wind_pump())
    group = Group("WindPumps").component("StaticBatch")
    for i, (x, z) in enumerate(PUMPS):
        thing = group.add(Group(f"Pump{i}", (x, ground(x, z) - 0.05, z), 40 * i)).component("MeshRenderer", mesh=look)
        thing.collider([2.8, 9, 2.8], [0, 4.5, 0]).collider([2.4, 0.7, 2.4], [3.6, 0.35, 0])
    scene.append(group)


def palisade():
    mesh, chance = Mesh(), random.Random("palisade")
    for i in range(10):
        tall = chance.uniform(3.2, 3.9)
        mesh.cylinder([0.62, tall, 0.62], [-2.7 + i * 0.6, 0, chance.uniform(-0.05, 0.05)], mix(WOOD, GREY_WOOD, chance.random()), sides=7)
        mesh.cylinder([0.6, 0.55, 0.6], [-2.7 + i * 0.6, tall, 0], PALE, sides=7, taper=[0.1, 0.1])
    mesh.box([6, 0.22, 0.2], [0, 2.4, -0.35], GREY_WOOD)
    return mesh


def tower():
    """Five metres high, open to all sides. One climbs up its boards."""
    mesh = Mesh()
    mesh.box([3.1, 5, 3.1], [0, 0, 0], darker(WOOD))  # or one sees through between the boards
    mesh.box([3.2, 0.46, 3.2], [0, 0, 0], WOOD, repeat=[1, 10, 1], step=[0, 0.5, 0])
    mesh.box([0.3, 5.2, 0.3], [-1.5, 0, -1.5], GREY_WOOD, repeat=[2, 1, 2], step=[3, 0, 3])
    mesh.box([3.8, 0.25, 3.8], [0, 5, 0], WOOD, surface="Tiles")
    mesh.box([3.8, 0.9, 0.12], [0, 5.25, -1.85], WOOD, repeat=[1, 1, 2], step=[0, 0, 3.7])
    mesh.box([0.12, 0.9, 3.8], [-1.85, 5.25, 0], WOOD, repeat=[2, 1, 1], step=[3.7, 0, 0])
    mesh.box([0.2, 2.3, 0.2], [-1.7, 5.2, -1.7], GREY_WOOD, repeat=[2, 1, 2], step=[3.4, 0, 3.4])
    mesh.box([4.6, 1.1, 4.6], [0, 7.4, 0], RUST, taper=[0.1, 0.1])
    mesh.box([0.5, 0.3, 0.3], [0, 6.0, -2.0], "#fff0c0", surface="Lamp")
    return mesh


def tent(tone):
    mesh = Mesh()
    mesh.box([6.2, 3.0, 4.6], [0, 0, 0], darker(tone), topColour=tone, taper=[1, 0.06])
    mesh.box([0.08, 2.0, 1.5], [3.12, 0, 0], "#2c2a30", taper=[1, 0.3])
    return mesh


def camp(scene):
    """Of Eddie's old friends: a palisade with a gate to the road, two towers, tents, and a bunker at the back."""
    middle_x, middle_z = CAMP
    group = Group("Camp", (middle_x, 0, middle_z)).component("StaticBatch")

    def place(name, mesh, x, z, yaw=0, solids=()):
        thing = group.add(Group(f"{name}{len(group.get('children', []))}", (x, 0, z), yaw)).component("MeshRenderer", mesh=mesh)
        for size, centre in solids:
            thing.collider(size, centre)

    fence = CANYON.save_mesh("Palisade", palisade())
    wall = [([6, 4, 0.6], [0, 2, 0])]
    for x in range(-27, 28, 6):
        if abs(x) > 4:
            place("Wall", fence, x, -22, 0, wall)
    for side in (-1, 1):
        for z in range(-19, 24, 6):
            place("Wall", fence, side * 30, z, 90, wall)
    watch = CANYON.save_mesh("Tower", tower())
    for side in (-1, 1):
        place("Tower", watch, side * 8.4, -18.5, 0, [([3.8, 0.3, 3.8], [0, 5.1, 0]), ([3.6, 5, 3.6], [0, 2.5, 0])])
        CANYON.light.lamp(middle_x + side * 6, middle_z - 22, 13, 0.9, "#fff0c0")
    tents = [CANYON.save_mesh(f"Tent{i}", tent(tone)) for i, tone in enumerate(("#7d8a5c", "#b08a5a"))]
    for i, (x, z, yaw) in enumerate([(-21, -8, 20), (-22, 2, -10), (22, -7, 170), (21, 3, 190)]):
        place("Tent", tents[i % 2], x, z, yaw, [([6, 2.4, 3], [0, 1.2, 0])])
    mesh = Mesh()
    mesh.box([16, 4.2, 8], [0, 0, 0], "#9a8f80", topColour="#b8aa94", taper=[0.9, 0.85], bevel=0.1)
    mesh.box([3.2, 2.9, 0.6], [0, 0, -3.9], "#4a4a50", bevel=0.05)
    mesh.box([2.6, 0.5, 0.4], [-5, 2.2, -3.6], "#2c2a30", repeat=[2, 1, 1], step=[10, 0, 0])
    mesh.box([0.15, 5, 0.15], [5, 4, 0], TIN)
    mesh.box([2.4, 1.4, 0.06], [6.2, 7.5, 0], "#2f333d")
    mesh.cylinder([0.7, 0.08, 0.7], [6.2, 8.2, -0.02], "#f0e6d0", sides=10, turn=[-90, 0, 0])
    place("Bunker", CANYON.save_mesh("Bunker", mesh), 0, 19, 0, [([16, 5, 8], [0, 2.5, 0])])
    scene.append(group)

    things = Group("CampThings", (middle_x, 0, middle_z))
    for x, z in ((-12, -9), (-11.2, -9.4), (12.5, -10), (13, -9.3), (-17, 7), (16, 8), (16.7, 8.4), (-9, 13), (9.5, 14)):
        CANYON.put(things, "RedBarrel", x, z, up=0)
    for x, z, yaw in ((-7.5, -27, 0), (8, -28, 10), (-9, -4, 20), (8, -2, -15), (-5, 8, 0), (6, 9, 5), (-14, -27, -20), (15, -27, 15)):
        CANYON.put(things, "Sandbags", x, z, yaw, up=0)
    for x, z, yaw in ((-11, 15, 10), (12, 16, -20)):
        CANYON.put(things, "Chest", x, z, yaw, up=0)
    for x in (-2.2, 0, 2.2):
        CANYON.put(things, "Fence", x, -22, up=0)
    scene.append(things)


SUPPLIES = [("Medkit", 1, 60, 3, 160), ("Medkit", 1, 60, 37, 163), ("Ammo/9mm", 24, 45, 8, 146), ("Ammo/5.56mm", 40, 45, 33, 147), ("Medkit", 1, 90, -24, -173)]


def arch(scene):
    """Wind made it. The road leads through below."""
    mesh = Mesh()
    for i in range(13):
        angle = math.pi * i / 12
        size = 4.6 + 1.5 * abs(math.cos(angle)) + (i % 3) * 0.4
        mesh.box([size, size, size], [11 * math.cos(angle), 11.5 * math.sin(angle) - 1.5, 0], [RED, ORANGE, DARK_RED][i % 3], topColour=ORANGE, bevel=0.7, turn=[i * 4, i * 17, math.degrees(angle)])
    x, z = 143.5, 0
    thing = Group("Arch", (x, 0, z), 4).component("MeshRenderer", mesh=CANYON.save_mesh("Arch", mesh))
    for side in (-1, 1):
        thing.collider([5.5, 9, 5.5], [side * 10.8, 4, 0])
    scene.append(thing.collider([14, 4, 5], [0, 12, 0]))


def main():
    CANYON.begin()
    scene = CANYON.surroundings(hour=16.9, day_minutes=0, mirrored="/Environment/Canyon")
    LAND.lay(CANYON, scene, colour, lambda x, z, up: "Sand")
    road(scene)
    wild(scene)
    station(scene)
    tunnel(scene)
    pumps(scene)
    camp(scene)
    arch(scene)
    CANYON.supplies(scene, SUPPLIES)
    CANYON.places(scene, [("Home", "PlayerHome", 4, -166, 0, 0.1), ("TutorialStart", "None", *MUSTER, 0, ground(*MUSTER) + 0.1)])
    street_props(scene, ["Barrel", "RedBarrel", "Bench", "Bin", "Chest", "Fence", "Sandbags", "TallCactus", "Cactus", "LowCactus"])
    static_colliders(scene)
    CANYON.save(scene)
    plan = LAND.mesh(lambda x, z, up: mix("#c89468", "#7a4030", min(1, up / 30)))
    strip(plan, [*WAY, WAY[0]], 11, 0.1, "#f0dcc0")
    save_map(CANYON, plan, beyond="#7a4030")
    route = WAY[::3]
    points = [{"point": [round(x, 1), 0, round(z, 1)], "linkedPointIndexes": [(i - 1) % len(route), (i + 1) % len(route)]} for i, (x, z) in enumerate(route)]
    CANYON.save_list("GpsMap.json", '{"class": "GpsMap", "gpsPoints": [', points)


if __name__ == "__main__":
    main()
