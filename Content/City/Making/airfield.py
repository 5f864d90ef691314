"""Where helicopters and aircraft stand: a runway on a quay in the sea, and a roof to land on."""
import math

import land
from plan import *
from scene import Group
from seaside import pillars
from shapes import Mesh

CONCRETE, EDGE, PILLAR = "#cfc7b6", "#e9dfca", "#a39c8e"
RUNWAY, ORANGE, TEAL, LAMP = "#5c5f66", "#f2672e", "#2f9c9a", "#ffd27a"

MIDDLE, WIDTH = -246.0, 18.0  # of the runway, which goes north
SOUTH, NORTH = -24.0, 170.0
TOP = 0.5  # of the quay
APRON = (-268.0, -6.0, 26.0, 36.0)  # x, z, and its size
BRIDGE = 48.0  # z


def helipad(mesh, x, y, z, size, colour=RUNWAY):
    mesh.outline([[a + x, b + z] for a, b in rounded(size, size, size * 0.2)], 0.03, [0, y, 0], colour)
    ring = [[math.cos(a) * size * 0.4, math.sin(a) * size * 0.4] for a in (i * math.tau / 40 for i in range(40))]
    mesh.outline([[a + x, b + z] for a, b in ring], 0.02, [0, y + 0.02, 0], PAINT)
    mesh.outline([[a * 0.92 + x, b * 0.92 + z] for a, b in ring], 0.02, [0, y + 0.03, 0], colour)
    for side in (-1, 1):
        mesh.flat(size * 0.07, size * 0.4, [x + side * size * 0.14, y + 0.06, z], PAINT)
        for other in (-1, 1):
            mesh.cylinder([0.22, 0.14, 0.22], [x + side * size * 0.44, y + 0.03, z + other * size * 0.44], LAMP, surface="Lamp", sides=8)
    mesh.flat(size * 0.24, size * 0.07, [x, y + 0.06, z], PAINT)


def windsock(mesh, x, y, z):
    mesh.cylinder([0.12, 5, 0.12], [x, y, z], EDGE, sides=8)
    for i in range(4):
        width = 0.62 - i * 0.11
        mesh.cylinder([width, 0.55, width], [x, y + 4.7 - i * 0.06, z + 0.1 + i * 0.54], ORANGE if i % 2 == 0 else "#f8f2e6", sides=10, turn=[96, 0, 0], taper=[0.85, 0.85])


def rails(mesh, solid, length, at):
    """On both sides of a way along x that is 7 m wide, so that nobody drives off it."""
    x, up, z = at
    for side in (-3.35, 3.35):
        mesh.box([length, 0.14, 0.14], [x, up + 0.75, z + side], EDGE)
        mesh.box([0.14, 0.75, 0.14], [x - length / 2 + 0.1, up, z + side], EDGE, repeat=[int(length / 2.2) + 1, 1, 1], step=[2.2, 0, 0])
        solid.collider([length, 0.9, 0.2], [x, up + 0.45, z + side])


def airfield(scene):
    group = Group("Airfield").component("StaticBatch")
    mesh, quay = Mesh(), Group("Quay")
    length, middle = NORTH - SOUTH, (SOUTH + NORTH) / 2

    def deck(width, depth, x, z):
        mesh.box([width, 0.7, depth], [x, TOP - 0.7, z], CONCRETE, bevel=0.05)
        mesh.box([width + 0.4, 0.25, depth + 0.4], [x, TOP - 0.32, z], EDGE, bevel=0.05)
        quay.collider([width, 0.7, depth], [x, TOP - 0.35, z])
        CITY.decks.append((x - width / 2, z - depth / 2, x + width / 2, z + depth / 2))

    deck(WIDTH, length, MIDDLE, middle)
    pillars(mesh, quay, [0.8, 9, 0.8], [MIDDLE - 7.5, TOP - 9.5, SOUTH + 3], (3, 20), (7.5, 9.9), PILLAR)
    x, z, width, depth = APRON
    deck(width, depth, x, z)
    pillars(mesh, quay, [0.8, 9, 0.8], [x - 11, TOP - 9.5, z - 16], (3, 4), (9, 10.6), PILLAR)

    # The runway
    up = TOP + 0.02
    mesh.flat(13, length - 4, [MIDDLE, up, middle], RUNWAY)
    mesh.flat(0.35, 5, [MIDDLE, up + 0.015, SOUTH + 22], PAINT, repeat=[1, 1, 14], step=[0, 0, 10.4])
    for end in (SOUTH + 7, NORTH - 7):
        mesh.flat(0.8, 6, [MIDDLE - 5, up + 0.015, end], PAINT, repeat=[8, 1, 1], step=[1.43, 0, 0])
    for side in (-1, 1):
        mesh.flat(0.25, length - 6, [MIDDLE + side * 6.2, up + 0.015, middle], PAINT)
        mesh.cylinder([0.2, 0.3, 0.2], [MIDDLE + side * 7.6, TOP, SOUTH + 4], LAMP, surface="Lamp", sides=8, repeat=[1, 1, 19], step=[0, 0, 10.3])
    helipad(mesh, x - 2, TOP, z - 5, 14)
    windsock(mesh, x - 10.5, TOP, z + 14)

    # A hut for whoever waits
    hut = (x + 2, z + 13.5)
    mesh.box([7, 3, 4], [hut[0], TOP, hut[1]], "#f4e3c8", bevel=0.08)
    mesh.box([7.9, 0.25, 5], [hut[0], TOP + 3, hut[1]], TEAL, bevel=0.05)
    mesh.box([5.6, 1.2, 0.06], [hut[0], TOP + 1.1, hut[1] - 2.02], "#26323c", surface="Window")
    mesh.box([3, 1.9, 3], [hut[0] - 1.5, TOP + 3.2, hut[1]], "#26323c", surface="Window", taper=[1.15, 1.15])
    mesh.box([3.9, 0.2, 3.9], [hut[0] - 1.5, TOP + 5.1, hut[1]], ORANGE, bevel=0.05)
    quay.collider([7, 3.2, 4], [hut[0], TOP + 1.6, hut[1]]).collider([3.4, 2.1, 3.4], [hut[0] - 1.5, TOP + 4.25, hut[1]])
    group.add(quay.component("MeshRenderer", mesh="/City/Meshes/Airfield"))

    # From the beach
    foot, head = -202.0, -220.0
    low = land.ground(foot, BRIDGE) - 0.1
    bridge, there = -MIDDLE + head - WIDTH / 2 + 0.4, (head + MIDDLE + WIDTH / 2) / 2
    deck(bridge, 7, there, BRIDGE)
    rails(mesh, quay, bridge - 0.4, [there + 0.2, TOP, BRIDGE])
    slope, run = math.atan2(TOP - low, foot - head), math.hypot(TOP - low, foot - head)
    ramp = Mesh()
    ramp.box([run, 0.4, 7], [0, -0.4, 0], CONCRETE)
    ramp.box([run, 0.08, 0.3], [0, 0, -3.3], ORANGE, repeat=[1, 1, 2], step=[0, 0, 6.6])
    way = Group("Ramp", ((foot + head) / 2, (TOP + low) / 2, BRIDGE))
    way.set(rotation=[0, 0, round(-math.degrees(slope), 3)])
    rails(ramp, way, run - 7, [-3.5, 0, 0])  # as far as it stands in the sea
    group.add(way.collider([run, 0.4, 7], [0, -0.2, 0]))
    way.component("MeshRenderer", mesh=save_mesh("AirfieldRamp", ramp))
    CITY.decks.append((head, BRIDGE - 3.5, foot, BRIDGE + 3.5))
    scene.append(group)
    save_mesh("Airfield", mesh)


def roof_pad(scene, block="OceanMiddle", house="HotelA"):
    """On the free half of a flat roof."""
    area = next(thing for thing in scene if thing["name"] == block)
    home = next(thing for thing in area["children"] if thing["name"] == house)
    solids = [part for part in home["components"] if part["class"] == "BoxCollider"]
    roof = solids[2]
    x, _, z = (a + b for a, b in zip(area["position"], home["position"]))
    along = turned(-roof["size"][0] / 4, 0, home["rotation"][1])
    top = home["position"][1] + roof["centre"][1] + roof["size"][1] / 2
    mesh = Mesh()
    helipad(mesh, 0, 0, 0, 13)
    pad = Group("RoofPad", (x + along[0], top, z + along[1])).component("MeshRenderer", mesh=save_mesh("RoofPad", mesh))
    scene.append(pad)
