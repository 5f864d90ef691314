"""The promenade, the beach and the pier."""
import math
import random

import heights
import land
from plan import *
from roads import ZEBRA
from scene import Group
from shapes import Mesh, lighter

PIER = -45.0  # z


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
        mesh.flat(4.2, 4.2, [west + 6.5, KERB + 0.02, south + 5 + i * 8], "#e3b89a" if i % 2 else "#9fc3bd", yaw=45, surface="Tiles")
    thing = Group("Walk").component("MeshRenderer", mesh=save_mesh("Promenade", mesh))
    thing.floor([east - west, 3.2, length], [(west + east) / 2, KERB - 1.6, middle])

    rail = Mesh()
    gaps = sorted([(z, 3) for z in stairs + [heights.GATE]] + [(PIER, 4.5)])
    edges = [south] + [edge for z, half in gaps for edge in (z - half, z + half)] + [north]
    for low, high in zip(edges[::2], edges[1::2]):
        rail.box([0.5, 0.65, high - low], [west + 0.3, KERB, (low + high) / 2], wall)
        rail.box([0.7, 0.14, high - low + 0.1], [west + 0.3, KERB + 0.62, (low + high) / 2], "#c0714f", bevel=0.03)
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
        put(group, "Palm", east - 0.9, beside_zebras(z), chance.uniform(0, 360), scale=chance.uniform(0.9, 1.15))
        if round(z) % 3 and all(abs(z + 4 - gap) > half + 1 for gap, half in gaps):
            put(group, "Bench", west + 2.0, z + 4, 270 + 180)
            put(group, "Bin", west + 1.6, z + 5.6)
        put(group, "StreetLamp", east - 1.2, beside_zebras(z + 6.5), 270)
        put(group, "ParkLamp", west + 1.4, z + 8)
        z += 13.5
    scene.append(group)
    beach(scene, chance)
    pier(scene)


def beside_zebras(z):
    """The nearest place along the kerb where nobody comes over the street."""
    for zebra in (street + side * ZEBRA for street in ALONG for side in (-1, 1)):
        if abs(z - zebra) < 2.4:
            return zebra + math.copysign(2.4, z - zebra)
    return z


def beach(scene, chance):
    group = Group("Beach").component("StaticBatch")
    for z in range(-150, 150, 7):
        if abs(z + 45) < 14 or abs(z - heights.LOOKOUT[1]) < 18:
            continue
        for x in (-184, -191.5):
            if chance.random() < 0.62:
                px, pz = x + chance.uniform(-1.5, 1.5), z + chance.uniform(-1.5, 1.5)
                up = land.ground(px, pz)
                put(group, chance.choice(["Parasol", "BlueParasol"]), px, pz, up=up - 0.05)
                put(group, "Sunbed", px + 0.3, pz - 1.2, 90, up=up)
                if chance.random() < 0.6:
                    put(group, "Sunbed", px + 0.3, pz + 1.2, 90, up=up)
    for z in (-95, 20, 140):
        put(group, "LifeguardTower", -199, z, 90, up=land.ground(-199, z) - 0.1)
        put(group, "Chest", -202.5, z + 3, 60, up=land.ground(-202.5, z + 3) - 0.05)
    for i, (x, z, yaw) in enumerate(
        ((-262, 60, 20), (-285, 95, 200), (-300, -120, 120), (-250, -105, 70), (-330, 10, 160), (-275, 140, 40))
    ):
        put(group, "Boat" if i % 2 else "RedBoat", x, z, yaw, up=land.SEA_LEVEL)
    scene.append(group)


def pillars(mesh, deck, size, first, count, step, colour="#8a6a50"):
    """In rows along x and z, from the first one on."""
    mesh.cylinder(size, first, colour, sides=7, repeat=[count[0], 1, count[1]], step=[step[0], 0, step[1]])
    for i in range(count[0]):
        for j in range(count[1]):
            deck.collider(size, [first[0] + i * step[0], first[1] + size[1] / 2, first[2] + j * step[1]])


def pier(scene):
    """A wooden pier with the big wheel and, at its end, the lighthouse."""
    z, start, end, up = PIER, -172.0, -305.0, 0.55
    wood, white = "#b98a64", "#f4ecdc"
    group = Group("Pier").component("StaticBatch")
    mesh = Mesh()
    length, middle = start - end, (start + end) / 2
    mesh.box([length, 0.3, 9], [middle, up - 0.3, z], wood)
    mesh.flat(0.12, 8.6, [end + 1.5, up + 0.015, z], "#a07552", repeat=[int(length / 2.2), 1, 1], step=[2.2, 0, 0])
    deck = Group("Deck")
    pillars(mesh, deck, [0.5, 8, 0.5], [end + 4, up - 8.2, z - 3.6], (int(length / 9), 2), (9, 7.2))
    head = [[x - 0, y] for x, y in rounded(34, 30, 6)]
    mesh.outline(head, 0.3, [end - 12, up - 0.28, z], wood)
    pillars(mesh, deck, [0.6, 9, 0.6], [end - 25, up - 9.1, z - 11], (4, 4), (8.5, 7.3))
    for side in (-4.4, 4.4):
        mesh.box([length - 6, 0.1, 0.12], [middle, up + 0.95, z + side], white)
        mesh.box([0.12, 0.95, 0.12], [end + 4, up, z + side], white, repeat=[int(length / 3), 1, 1], step=[3, 0, 0])
    mesh.box([3, 0.2, 9], [start + 1.4, up - 0.42, z], wood)  # a step up from the promenade
    deck.component("MeshRenderer", mesh=save_mesh("Pier", mesh))
    deck.collider([length, 0.4, 9], [middle, up - 0.2, z], "Wood")
    deck.collider([34, 0.4, 30], [end - 12, up - 0.2, z], "Wood")
    for side in (-4.4, 4.4):
        deck.collider([length - 6, 1, 0.15], [middle, up + 0.5, z + side])
    CITY.decks.extend([(end, z - 4.5, start, z + 4.5), (end - 29, z - 15, end + 5, z + 15)])
    deck.collider([3, 0.2, 9], [start + 1.4, up - 0.32, z], "Wood")
    group.add(deck)
    put(group, "Chest", end - 20, z + 12, 180, up=up)
    for i in range(3):
        put(group, "Barrel", end + 6 + i * 0.7, z - 3.6, up=up)
    put(group, "BigWheel", end - 8, z + 4, 90, up=up)
    put(group, "Lighthouse", end - 24, z - 9, up=up)
    for x in range(-180, -300, -16):
        put(group, "ParkLamp", x, z + 3.9, up=up)
    for x in range(-188, -300, -32):
        put(group, "Bench", x, z - 3.6, 180, up=up)
    for dx, dz in ((-2, -10), (-5, -11), (-14, 10), (-20, 9)):
        put(group, "CafeTable", end + dx, z + dz, dx * 9, up=up)
    scene.append(group)
