#!/usr/bin/env python3
"""Makes the arena: Scenes/ArenaLocation1.json with its meshes in Fort/. Run it after any change here.

A round sea fort on a rock, at night. The dead come out of its six vaults, which glow green; fires burn where one can hold out.
"""
import math
import os
import random
import sys

sys.dont_write_bytecode = True
sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../City/Making"))

from ground_plan import GROUND, HOUSE, ROAD, save_map
from location import *
from scene import Group, write_template
from sectors import static_colliders, street_props
from shapes import Mesh, darker, lighter, mix, turned
from terrain import Terrain

STONE, WORN, DARK, MOSS, IRON, PLANKS = "#8d8a94", "#a7a2a6", "#3a3a48", "#5f7358", "#2f333d", "#8a6648"
FIRE, GHOST = "#ff9a40", "#7dff7a"
SEA, ROCK, GRAVE = "#2b4a72", "#3f4a5a", "#4c9a50"  # on the map
SEA_LEVEL = -2.2

SEGMENTS = 18
RADIUS = 29.0  # from the middle to the walls
HEIGHT = 6.5
WIDE = 2 * RADIUS * math.tan(math.pi / SEGMENTS) + 0.7
VAULTS = [2, 5, 8, 11, 14, 17]
GATE = 0  # the way to the boat, in the south

FORT = Location("ArenaLocation1", "Fort", "Fort/Making/fort.py", corner=(-45, -45), size=90)


def rock(x, z):
    out = math.hypot(x, z)
    if out < 34:
        return 0
    rough = 0.7 * math.sin(x * 0.37 + z * 0.21) * math.sin(z * 0.29 - x * 0.13)
    return max(-9, -((out - 34) / 9) ** 1.4 * 1.5 + rough)


LAND = Terrain(range(-70, 71, 5), range(-70, 71, 5), rock)


def sea():
    """Red tells how near the rock is, as in the city's sea. No waves run out on sand here."""
    lines = [-6000, -1500, -400, -150, *range(-90, 91, 15), 150, 400, 1500, 6000]
    return Terrain(lines, lines, lambda x, z: 0).mesh(lambda x, z, up: mix("#990000", "#000000", min(1, math.hypot(x, z) / 90)))


def around(i, out):
    """A place in the i-th part of the ring, and the direction that looks from the middle to it."""
    yaw = 180 + 360 / SEGMENTS * i
    return turned(0, out, yaw), yaw


def brazier():
    mesh = Mesh()
    for angle in (0, 120, 240):
        x, z = turned(0, 0.28, angle)
        mesh.box([0.07, 1.0, 0.07], [x, 0, z], IRON)
    mesh.cylinder([0.62, 0.3, 0.62], [0, 0.9, 0], IRON, sides=9, taper=[1.35, 1.35])
    mesh.cylinder([0.7, 0.05, 0.7], [0, 1.18, 0], "#ff6a20", sides=9, surface="Lamp")
    return mesh


def fire(parent, x, z, up=0.0, reach=13):
    """A basket of coals that burns, and lights the ground."""
    thing = parent.add(Group("Brazier", (x, up, z))).component("MeshRenderer", mesh="/Fort/Meshes/Brazier")
    thing.add(Group("Solid", layer="Default-IgnoreCameraCollision").collider([0.7, 1.2, 0.7], [0, 0.6, 0]))
    thing.add(Group("Flames", (0, 1.2, 0), template="/Fort/Flames"))
    FORT.light.lamp(x, z, reach, 1.0, FIRE)


def wall():
    """A part of the ring, seen from the middle: +z is outwards."""
    mesh = Mesh()
    mesh.box([WIDE, HEIGHT, 3], [0, 0, 1.5], darker(STONE), topColour=STONE)
    # A little shorter, or their ends and the wall's would lie in one plane.
    mesh.box([WIDE - 0.04, 0.9, 3.4], [0, 0, 1.5], darker(MOSS), topColour=STONE, bevel=0.08)
    mesh.box([WIDE - 0.04, 0.35, 3.5], [0, HEIGHT - 0.9, 1.5], WORN, bevel=0.06)
    mesh.box([1.3, 1.1, 0.8], [-WIDE / 2 + 1.2, HEIGHT, 0.5], STONE, topColour=WORN, bevel=0.06, repeat=[4, 1, 1], step=[2.6, 0, 0])
    mesh.box([1.1, HEIGHT - 0.8, 0.9], [-WIDE / 2 + 0.3, 0, 0], STONE, topColour=WORN, taper=[0.8, 0.5], bevel=0.05)
    return mesh


def window_wall(chance):
    mesh = wall()
    for x in (-2.4, 2.4):
        mesh.box([1.3, 2.2, 0.12], [x, 1.9, -0.02], darker(STONE, 0.5))
        mesh.cylinder([1.3, 0.12, 1.3], [x, 4.1, 0.04], darker(STONE, 0.5), sides=12, turn=[-90, 0, 0])
        mesh.box([0.07, 2.7, 0.07], [x - 0.4, 1.9, -0.1], IRON, repeat=[3, 1, 1], step=[0.4, 0, 0])
    for _ in range(5):
        mesh.box([chance.uniform(0.6, 1.3), 0.4, 0.1], [chance.uniform(-4, 4), chance.uniform(1, 5), -0.02], chance.choice([WORN, MOSS, darker(STONE)]), bevel=0.03)
    return mesh


MOUTH, LINTEL, DEPTH = 4.2, 3.6, 6.5  # width, height and length of a vault
BACK = 2.0  # so thick is the wall at its end: a blast throws nobody through it


def casing():
    """Size and foot of the blocks around a vault, outside the ring. They reach down into the rock."""
    side, high, long = (WIDE - MOUTH) / 2 - 0.2, LINTEL + 2.45, DEPTH - 2.9
    beside = [([side, high, long], [x * (WIDE - side) / 2, -2, 3 + long / 2]) for x in (-1, 1)]
    return [*beside, ([WIDE, high, BACK], [0, -2, DEPTH + 0.1 + BACK / 2])]


def vault(glow, back):
    """A way through the wall with a tunnel behind it. What shines at its end shows whoever comes."""
    mesh = Mesh()
    side = (WIDE - MOUTH) / 2
    for x in (-1, 1):
        mesh.box([side, LINTEL, 3], [x * (MOUTH + side) / 2, 0, 1.5], darker(STONE), topColour=STONE)
        mesh.box([0.7, LINTEL + 0.3, 0.7], [x * (MOUTH / 2 + 0.3), 0, -0.1], WORN, bevel=0.07)
        mesh.box([0.5, LINTEL + 0.4, DEPTH], [x * (MOUTH / 2 + 0.25), 0, DEPTH / 2 + 0.3], DARK, topColour=mix(DARK, glow, 0.2))
        mesh.box([0.14, 0.5, 0.14], [x * (MOUTH / 2 + 0.3), LINTEL - 1.2, -0.5], glow, surface="Lamp")
    mesh.box([WIDE, HEIGHT - LINTEL, 3], [0, LINTEL, 1.5], STONE, topColour=WORN)
    mesh.box([MOUTH + 1.6, 0.7, 0.8], [0, LINTEL - 0.05, -0.1], WORN, bevel=0.08)
    mesh.box([0.9, 1.0, 0.9], [0, LINTEL - 0.1, -0.15], lighter(WORN), taper=[1.3, 1], bevel=0.06)
    mesh.box([WIDE - 0.04, 0.35, 3.5], [0, HEIGHT - 0.9, 1.5], WORN, bevel=0.06)
    mesh.box([1.3, 1.1, 0.8], [-WIDE / 2 + 1.2, HEIGHT, 0.5], STONE, topColour=WORN, bevel=0.06, repeat=[4, 1, 1], step=[2.6, 0, 0])
    mesh.box([MOUTH + 1, 0.4, DEPTH], [0, LINTEL + 0.1, DEPTH / 2 + 0.3], DARK)
    for size, foot in casing():
        mesh.box(size, foot, darker(STONE), topColour=STONE)
    mesh.panel(MOUTH, LINTEL + 0.1, [0, 0, DEPTH], back, surface="Lamp")
    mesh.box([0.12, LINTEL, 0.12], [-MOUTH / 2 + 0.35, 0, DEPTH - 0.3], IRON, repeat=[6, 1, 1], step=[0.7, 0, 0])
    return mesh


def ring(scene):
    """The walls. Gives where the dead appear."""
    chance = random.Random("fort")
    meshes = {
        "Wall": FORT.save_mesh("Wall", window_wall(chance)),
        "Vault": FORT.save_mesh("Vault", vault(GHOST, "#3fae4c")),
        "Gate": FORT.save_mesh("Gate", vault("#ffd27a", "#131c30")),
    }
    group, graves = Group("Walls").component("StaticBatch"), []
    for i in range(SEGMENTS):
        (x, z), yaw = around(i, RADIUS)
        kind = "Gate" if i == GATE else "Vault" if i in VAULTS else "Wall"
        part = group.add(Group(f"{kind}{i}", (x, 0, z), yaw)).component("MeshRenderer", mesh=meshes[kind])
        if kind == "Wall":
            part.collider([WIDE, HEIGHT, 3], [0, HEIGHT / 2, 1.5])
            continue
        side = (WIDE - MOUTH) / 2
        for out in (-1, 1):
            part.collider([side, LINTEL, DEPTH], [out * (MOUTH + side) / 2, LINTEL / 2, DEPTH / 2])
        part.collider([WIDE, HEIGHT - LINTEL, 3], [0, (HEIGHT + LINTEL) / 2, 1.5])
        part.collider([MOUTH, 0.4, DEPTH], [0, LINTEL + 0.3, DEPTH / 2 + 0.3])
        part.collider([MOUTH, LINTEL, 0.5], [0, LINTEL / 2, DEPTH - 0.1])
        for size, (x, up, z) in casing():
            part.collider(size, [x, up + size[1] / 2, z])
        (x, z), _ = around(i, RADIUS + 1)
        FORT.light.lamp(x, z, 9, 1.0, GHOST if kind == "Vault" else "#ffd9a0")
        if kind == "Vault":
            (x, z), _ = around(i, RADIUS + 3.8)
            graves.append((x, z, yaw + 180))
    scene.append(group)
    return graves


def rim(ends):
    """Behind the walk on the walls' top they go on in the air, and behind the plain ones down to the rock."""
    for i in range(SEGMENTS):
        (x, z), yaw = around(i, RADIUS + 2.2)
        foot = LINTEL + 1 if i == GATE or i in VAULTS else -2
        ends.add(Group(f"End{i}", (x, 0, z), yaw, layer="Ends")).collider([WIDE + 5, SKY - foot, 12], [0, (SKY + foot) / 2, 6], ground="Air")


PLATFORM, RISE = 6.5, 1.7  # half the width of the one in the middle, and its height


def ramp(group, name, x, z, yaw, width, run, rise, up=0.0):
    """Leads up towards +z from the middle of its lower edge."""
    slope, length = math.degrees(math.atan2(rise, run)), math.hypot(run, rise)
    mesh = Mesh()
    mesh.box([width, 0.4, length], [0, -0.4, 0], WORN, surface="Tiles")
    for side in (-1, 1):
        mesh.box([0.3, 0.6, length], [side * (width / 2 + 0.1), -0.35, 0], STONE, topColour=WORN, bevel=0.04)
    dx, dz = turned(0, run / 2, yaw)
    look = FORT.save_mesh(name.rstrip("0123456789"), mesh)
    thing = group.add(Group(name, (x + dx, up + rise / 2, z + dz))).component("MeshRenderer", mesh=look)
    thing.set(rotation=[-slope, yaw % 360, 0])
    thing.collider([width, 0.4, length], [0, -0.2, 0])


def platform(scene):
    """Where the guns stood: one sees all vaults from there, and all see him. A great lamp burns in its middle."""
    group = Group("Platform").component("StaticBatch")
    mesh = Mesh()
    corner = PLATFORM * math.tan(math.pi / 8)
    outline = [(PLATFORM, corner), (corner, PLATFORM), (-corner, PLATFORM), (-PLATFORM, corner), (-PLATFORM, -corner), (-corner, -PLATFORM), (corner, -PLATFORM), (PLATFORM, -corner)]
    mesh.outline(outline, RISE, [0, 0, 0], darker(STONE), topColour=WORN, surface="Tiles")
    mesh.outline([(x * 1.03, z * 1.03) for x, z in outline], 0.25, [0, RISE - 0.3, 0], WORN)
    mesh.cylinder([2.6, 0.5, 2.6], [0, RISE, 0], STONE, sides=8, bevel=0.08)
    mesh.cylinder([1.5, 2.0, 1.5], [0, RISE + 0.5, 0], WORN, sides=8, taper=[0.75, 0.75])
    mesh.cylinder([1.9, 0.2, 1.9], [0, RISE + 2.5, 0], IRON, sides=8)
    mesh.cylinder([1.1, 1.2, 1.1], [0, RISE + 2.7, 0], "#ffdf9a", sides=8, surface="Lamp")
    mesh.cylinder([2.0, 0.8, 2.0], [0, RISE + 3.9, 0], IRON, sides=8, taper=[0.1, 0.1])
    # Low walls between the ramps.
    deck = group.add(Group("Deck")).component("MeshRenderer", mesh="/Fort/Meshes/Deck")
    for yaw in (0, 45, 90, 135):
        deck.add(Group("Block", (0, 0, 0), yaw)).collider([2 * corner, RISE, 2 * PLATFORM], [0, RISE / 2, 0])
    for yaw in (45, 135, 225, 315):
        x, z = turned(0, PLATFORM - 0.35, yaw)
        mesh.box([3.6, 0.85, 0.5], [x, RISE, z], STONE, topColour=WORN, turn=yaw, bevel=0.06)
        deck.add(Group("Parapet", (x, RISE, z), yaw)).collider([3.6, 0.85, 0.5], [0, 0.42, 0])
    deck.collider([1.6, 6, 1.6], [0, RISE + 3, 0])
    FORT.save_mesh("Deck", mesh)
    for i, yaw in enumerate((0, 90, 180, 270)):
        x, z = turned(0, PLATFORM + 3.9, yaw)
        ramp(group, f"Ramp{i}", x, z, yaw + 180, 3.2, 4.0, RISE)
    FORT.light.lamp(0, 0, 20, 0.9, "#ffdf9a")
    scene.append(group)


GALLERY = 3.0  # its height


def gallery(scene):
    """A wooden walk along the eastern wall, with a ramp at each end."""
    group = Group("Gallery").component("StaticBatch")
    out, deep = RADIUS - 2.0, 3.6
    width = 2 * (out + deep / 2) * math.tan(math.pi / SEGMENTS) + 0.25
    edge = -deep / 2 + 0.1
    looks = []
    for has_rail in (False, True):
        mesh = Mesh()
        mesh.box([width, 0.25, deep], [0, GALLERY - 0.25, 0], PLANKS, surface="Tiles")
        mesh.box([0.25, GALLERY - 0.2, 0.25], [-width / 2 + 0.6, 0, edge + 0.2], darker(PLANKS, 0.3), repeat=[2, 1, 1], step=[width - 1.2, 0, 0])
        if has_rail:
            mesh.box([width, 0.12, 0.12], [0, GALLERY + 0.8, edge], darker(PLANKS, 0.3))
            mesh.box([0.12, 0.9, 0.12], [-width / 2 + 0.3, GALLERY, edge], darker(PLANKS, 0.3), repeat=[4, 1, 1], step=[(width - 0.6) / 3, 0, 0])
        looks.append(FORT.save_mesh(f"Gallery{int(has_rail)}", mesh))
    for i, has_rail in ((12, False), (13, True), (14, True), (15, False)):
        (x, z), yaw = around(i, out)
        part = group.add(Group(f"Part{i}", (x, 0, z), yaw)).component("MeshRenderer", mesh=looks[has_rail])
        part.collider([width, 0.25, deep], [0, GALLERY - 0.125, 0])
        for side in (-1, 1):
            part.collider([0.25, GALLERY, 0.25], [side * (width / 2 - 0.6), GALLERY / 2, edge + 0.2])
        if has_rail:
            part.collider([width, 0.9, 0.15], [0, GALLERY + 0.45, edge])
        else:
            run = 6.5
            (x, z), _ = around(i, out - deep / 2 - run + 0.05)
            ramp(group, f"GalleryRamp{i}", x, z, yaw, 2.6, run, GALLERY)
    scene.append(group)


# x, z and direction of what one can hide behind.
BLOCKS = [(-13, -6, 20), (-15, 5, 75), (-9, 14, 130), (7, 15, 10), (14, -11, 140), (-8, -16, 60), (10, -18, 100), (-20, -2, 95)]
GRAVES = [(x, z) for x in (-22, -19.4, -16.8) for z in (9.5, 12.5, 15.5) if math.hypot(x, z) < 27]


def cover(scene):
    """Fallen stones, graves, barrels that burst, and fires to see by."""
    chance = random.Random("cover")
    group = Group("Cover").component("StaticBatch")
    looks = []
    for kind in range(3):
        mesh = Mesh()
        mesh.box([3.0, 1.15, 1.1], [0, 0, 0], darker(STONE, 0.1), topColour=WORN, bevel=0.12)
        mesh.box([1.3, 0.7, 0.9], [(kind - 1) * 0.7, 1.1, 0], STONE, topColour=WORN, bevel=0.1, turn=kind * 7)
        mesh.box([0.8, 0.45, 0.7], [1.9 - kind * 0.2, 0, 0.7], MOSS, topColour=STONE, bevel=0.1, turn=30 + kind * 20)
        looks.append(FORT.save_mesh(f"Stones{kind}", mesh))
    for i, (x, z, yaw) in enumerate(BLOCKS):
        stone = group.add(Group(f"Stones{i}", (x, 0, z), yaw)).component("MeshRenderer", mesh=looks[i % 3])
        stone.collider([3.0, 1.15, 1.1], [0, 0.57, 0])
    grave = Mesh()
    grave.box([0.8, 1.0, 0.22], [0, 0, 0], STONE, topColour=WORN, bevel=0.05)
    grave.cylinder([0.8, 0.22, 0.8], [0, 1.0, 0.11], WORN, sides=14, turn=[-90, 0, 0])
    grave.box([1.0, 0.22, 2.0], [0, 0, -1.1], "#4a4038", topColour=MOSS, bevel=0.08)
    look = FORT.save_mesh("Grave", grave)
    for i, (x, z) in enumerate(GRAVES):
        stone = group.add(Group(f"Grave{i}", (x, 0, z), 115 + chance.uniform(-9, 9))).component("MeshRenderer", mesh=look)
        stone.collider([0.8, 1.4, 0.25], [0, 0.7, 0])
    scene.append(group)

    fires = Group("Fires")
    for i in (1, 4, 7, 10, 13, 16):
        (x, z), _ = around(i, RADIUS - 5)
        fire(fires, x, z)
    for yaw in (45, 135, 225, 315):
        fire(fires, *turned(0, PLATFORM - 1.2, yaw), RISE, 10)
    scene.append(fires)

    barrels = Group("Barrels")
    for i in VAULTS[::2]:  # beside the way of the dead, not of those who fight them
        (x, z), _ = around(i + 0.5, RADIUS - 1.6)
        FORT.put(barrels, "RedBarrel", x, z, up=0)
    scene.append(barrels)


SUPPLIES = [
    ("Ammo/9mm", 24, 35, 0, 4.3, RISE), ("Ammo/5.56mm", 40, 45, 4.3, 0, RISE), ("Ammo/12cal", 10, 45, -4.3, 0, RISE),
    ("Medkit", 1, 60, 0, -4.3, RISE), ("Medkit", 1, 75, -20.5, 12.5, 0), ("Ammo/9mm", 24, 35, 12, 21, 0), ("Ammo/5.56mm", 40, 50, 26.2, 0, GALLERY),
]


def save_vaults(graves):
    """Where the dead come from, for the quest that wakes them."""
    vaults = Group("Vaults")
    for i, (x, z, yaw) in enumerate(graves):
        vaults.add(Group(str(i), (x, 0.1, z), yaw))
    write_template(FORT.path("Vaults.json"), vaults)


def plan():
    """The fort from above, for the map."""
    mesh = Mesh()
    mesh.flat(400, 400, [0, 0, 0], SEA)

    def disc(radius, up, colour, sides=36):
        mesh.outline([turned(0, radius, 360 / sides * (i + 0.5)) for i in range(sides)], 0, [0, up, 0], colour)

    disc(42, 0.05, ROCK)
    disc(RADIUS + 3, 0.1, HOUSE, SEGMENTS)
    for i in (GATE, *VAULTS):
        (x, z), yaw = around(i, RADIUS + DEPTH / 2)
        mesh.flat(MOUTH, DEPTH, [x, 0.15, z], ROAD if i == GATE else GRAVE, yaw=yaw)
    disc(RADIUS, 0.2, GROUND, SEGMENTS)
    disc(PLATFORM, 0.25, ROAD, 8)
    return mesh


def main():
    FORT.begin()
    FORT.save_mesh("Brazier", brazier())
    scene = FORT.surroundings(SEA_LEVEL, hour=23.2, day_minutes=0, mirrored="/Environment/Fort")
    LAND.lay(FORT, scene, lambda x, z, up: "#6c6a74" if math.hypot(x, z) < 34 else mix("#4a4c58", "#63614e", 0.5), lambda x, z, up: "Sand")
    rim(FORT.lid(scene))
    FORT.sea(scene, sea(), SEA_LEVEL, middle=(0, 0), size=(12000, 12000))
    scene.append(Group("FarScenery").component("BackgroundObjectsRegistry", renderers=["Sea"]))
    graves = ring(scene)
    platform(scene)
    gallery(scene)
    cover(scene)
    FORT.places(scene, [("Home", "PlayerHome", 0, -22, 0)])
    FORT.supplies(scene, SUPPLIES)
    save_vaults(graves)
    street_props(scene, ["RedBarrel"])
    static_colliders(scene)
    FORT.save(scene)
    save_map(FORT, plan())


if __name__ == "__main__":
    main()
