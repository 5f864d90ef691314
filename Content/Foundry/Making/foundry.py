#!/usr/bin/env python3
"""Makes the foundry: Scenes/ArenaLocation2.json with its meshes in Foundry/. Run it after any change here.

The hall in which Eddie had his giants cast. Iron runs from two furnaces through the floor; between them sits the greatest
giant of all, unfinished.
"""
import os
import random
import sys

sys.dont_write_bytecode = True
sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../City/Making"))

from ground_plan import save_map
from location import *
from scene import Group
from sectors import static_colliders, street_props
from shapes import Mesh, darker, lighter, mix
from terrain import Terrain

BRICK, SOOT, IRON, RUST, STEEL, PLATES = "#7d5046", "#4a3a3c", "#3a3f4a", "#8a5a3c", "#737c88", "#5d5f68"
MOLTEN, HOT, EMBER = "#f4651a", "#ffb83c", "#c83a14"

WIDE, DEEP, HEIGHT = 30.0, 24.0, 9.0  # half the width and the depth of the hall, and its walls
POST = 0.35  # how far the walls' posts stand out of them
CHANNEL, HALF = 13.0, 1.3  # how far the two channels lie from the middle, and half their width
POOL = -12.0  # they end here, in the south

FOUNDRY = Location("ArenaLocation2", "Foundry", "Foundry/Making/foundry.py", corner=(-40, -40), size=80)


def is_molten(x, z):
    return POOL < z < DEEP and abs(abs(x) - CHANNEL) < HALF + 0.1


def floor():
    edges = [side * (CHANNEL + way * (HALF + out)) for side in (-1, 1) for way in (-1, 1) for out in (0, 0.6)]
    xs = sorted({*range(-60, 61, 6), *edges} - {x for x in range(-60, 61, 6) if abs(abs(x) - CHANNEL) < 2.2})
    zs = sorted({*range(-60, 61, 6), POOL + 0.6})
    return Terrain(xs, zs, lambda x, z: -0.3 if is_molten(x, z) and z < DEEP else 0)


LAND = floor()


def outside(scene):
    """What flyers see over the walls, up to the horizon. Below the hall it would be drawn for nobody."""
    mesh = Mesh()
    for side in (-1, 1):
        mesh.flat(12000, 5950, [0, -0.5, side * 3025], darker(PLATES, 0.12))
        mesh.flat(5950, 104, [side * 3025, -0.5, 0], darker(PLATES, 0.12))
    scene.append(Group("Outside").component("MeshRenderer", mesh=FOUNDRY.save_mesh("Outside", mesh), materials=["/City/Land"]))
    scene.append(Group("FarScenery").component("BackgroundObjectsRegistry", renderers=["Outside"]))


def lamp(mesh, x, up, z, colour=HOT, size=0.4):
    mesh.box([size, size, 0.12], [x, up, z], colour, surface="Lamp")


def long_wall():
    """Ten metres of it, along x, seen from -z: brick between iron posts, high windows, pipes."""
    mesh = Mesh()
    mesh.box([9.8, HEIGHT, 1], [0, 0, 0.5], SOOT, topColour=BRICK)
    mesh.box([10, 0.9, 1.2], [0, 0, 0.5], IRON, bevel=0.05)
    mesh.box([0.6, HEIGHT + 1, 0.5], [-4.85, 0, -0.1], IRON, repeat=[2, 1, 1], step=[9.7, 0, 0], bevel=0.05)
    mesh.box([10, 0.5, 1.5], [0, HEIGHT - 0.3, 0.4], IRON, bevel=0.05)
    mesh.box([2.3, 3.1, 0.1], [-2.6, 4.5, -0.03], "#2b2d38", repeat=[3, 1, 1], step=[2.6, 0, 0])
    for x in (-2.6, 0, 2.6):
        mesh.panel(2.0, 2.8, [x, 4.65, -0.1], "#c8743a", surface="Lamp")
        mesh.box([0.08, 2.8, 0.06], [x - 0.5, 4.65, -0.13], IRON, repeat=[3, 1, 1], step=[0.5, 0, 0])
        mesh.box([2.0, 0.08, 0.06], [x, 5.5, -0.13], IRON, repeat=[1, 2, 1], step=[0, 0.95, 0])
    mesh.cylinder([0.35, 10, 0.35], [5, 3.3, -0.4], RUST, sides=8, turn=[0, 0, 90])
    mesh.cylinder([0.22, 10, 0.22], [5, 2.7, -0.3], STEEL, sides=8, turn=[0, 0, 90])
    return mesh


def walls(scene, ends):
    look = FOUNDRY.save_mesh("Wall", long_wall())
    group = Group("Walls").component("StaticBatch")
    places = [(x, DEEP, 0) for x in (-25, -15, -5, 5, 15, 25)] + [(x, -DEEP, 180) for x in (-25, -15, 15, 25)]
    places += [(side * WIDE, z, side * 90) for side in (-1, 1) for z in (-19, -9.5, 0, 9.5, 19)]
    for i, (x, z, yaw) in enumerate(places):
        group.add(Group(f"Wall{i}", (x, 0, z), yaw)).component("MeshRenderer", mesh=look)
    for side in (-1, 1):
        # From the posts on: a camera behind who stands at the wall would see their backs.
        x, z = side * (WIDE + 6 - POST), side * (DEEP + 6 - POST)
        group.collider([12, SKY, 2 * DEEP + 24], [x, SKY / 2, 0]).collider([2 * WIDE + 24, SKY, 12], [0, SKY / 2, z])
        # Over the bricks nothing is to be seen of them, so flyers slow down there as at the lid.
        ends.collider([12, SKY - HEIGHT, 2 * DEEP + 24], [x, (SKY + HEIGHT) / 2, 0], "Air")
        ends.collider([2 * WIDE + 24, SKY - HEIGHT, 12], [0, (SKY + HEIGHT) / 2, z], "Air")
    scene.append(group)
    # All over the floor: dark legs would be lost on a dark one.
    for x, z in ((-24, -18), (24, -18), (-25, 0), (25, 0), (-24, 17), (24, 17), (-7, -13), (7, -13), (-6, -2), (6, -2), (-6, 9), (6, 9)):
        FOUNDRY.light.lamp(x, z, 12, 0.8, "#ffd8a8")


def gate(scene):
    """Where one comes in."""
    mesh = Mesh()
    mesh.box([19.8, HEIGHT, 1], [0, 0, 0.5], SOOT, topColour=BRICK)
    mesh.box([8.4, 6.6, 0.5], [0, 0, -0.1], IRON, bevel=0.08)
    for side in (-1, 1):
        mesh.box([3.7, 5.9, 0.3], [side * 1.95, 0.1, -0.3], RUST, topColour=STEEL, bevel=0.05)
        mesh.box([3.5, 0.25, 0.2], [side * 1.95, 1.4, -0.5], IRON, repeat=[1, 3, 1], step=[0, 1.7, 0])
        mesh.cylinder([0.9, 0.2, 0.9], [side * 6.5, 4.4, -0.1], IRON, sides=14, turn=[-90, 0, 0])
        mesh.cylinder([0.7, 0.2, 0.7], [side * 6.5, 4.4, -0.2], "#7dff9a", sides=14, turn=[-90, 0, 0], surface="Lamp")
    for i in range(8):
        mesh.box([0.55, 0.12, 0.25], [-3.85 + 1.1 * i, 6.2, -0.4], "#e8b52c", turn=[0, 0, 25])
    mesh.box([20, 0.5, 1.5], [0, HEIGHT - 0.3, 0.4], IRON, bevel=0.05)
    scene.append(Group("Gate", (0, 0, -DEEP), 180).component("MeshRenderer", mesh=FOUNDRY.save_mesh("Gate", mesh)).collider([8.4, 6.6, 0.6], [0, 3.3, -0.3]))
    FOUNDRY.light.lamp(0, -DEEP + 3, 9, 0.8, "#b8ffc8")


def furnace():
    """Seen from -z. Iron runs out of its mouth."""
    mesh = Mesh()
    mesh.cylinder([9.6, 3.4, 9.6], [0, 0, 0], SOOT, topColour=BRICK, sides=14)
    mesh.cylinder([9.6, 8, 9.6], [0, 3.4, 0], BRICK, topColour=SOOT, sides=14, taper=[0.62, 0.62])
    for up, size in ((3.2, 9.9), (6.0, 8.5), (9.0, 7.1), (11.2, 6.2)):
        mesh.cylinder([size, 0.5, size], [0, up, 0], IRON, sides=14)
    mesh.cylinder([5, 9, 5], [0, 11.6, 0], IRON, topColour=SOOT, sides=14, taper=[0.8, 0.8])
    mesh.cylinder([3.6, 0.4, 3.6], [0, 20.5, 0], EMBER, sides=12, surface="Lamp")
    mesh.box([4.4, 3.7, 1.2], [0, 0, -4.5], IRON, bevel=0.15)
    mesh.panel(3.0, 2.9, [0, 0, -5.15], MOLTEN, surface="Lamp")
    mesh.panel(1.7, 1.9, [0, 0, -5.2], HOT, surface="Lamp")
    mesh.box([0.14, 2.9, 0.14], [-1.0, 0.3, -5.3], SOOT, repeat=[3, 1, 1], step=[1.0, 0, 0])
    for side in (-1, 1):
        mesh.cylinder([0.8, 8, 0.8], [side * 5.2, 0, -1], RUST, sides=9)
        mesh.cylinder([0.8, 2.8, 0.8], [side * 5.2, 7.8, -1], RUST, sides=9, turn=[0, 0, side * 70])
    return mesh


def furnaces(scene):
    look = FOUNDRY.save_mesh("Furnace", furnace())
    group = Group("Furnaces").component("StaticBatch")
    zones = []
    for i, x in enumerate((-CHANNEL, CHANNEL)):
        thing = group.add(Group(f"Furnace{i}", (x, 0, DEEP))).component("MeshRenderer", mesh=look)
        thing.collider([9, 12, 6], [0, 6, 1]).collider([5, 12, 3], [0, 6, -3.6])
        mesh = Mesh()
        end = DEEP - 4.5
        mesh.flat(2 * HALF + 1.0, end - POOL, [0, -0.12, (end + POOL) / 2], MOLTEN, surface="Lamp")
        chance = random.Random(i)
        for j in range(26):  # slag, each piece a little higher than the last
            size = chance.uniform(0.3, 1.1)
            at = [chance.uniform(-HALF, HALF), -0.11 + j * 0.002, chance.uniform(POOL + 1, end - 1)]
            mesh.flat(size, size * 1.7, at, chance.choice([HOT, HOT, "#a8300c", "#5a2018"]), yaw=chance.uniform(-20, 20), surface="Lamp")
        for side in (-1, 1):  # a low kerb with a yellow edge
            mesh.box([0.3, 0.1, end - POOL], [side * (HALF + 0.75), -0.04, (end + POOL) / 2], IRON, topColour="#c89a2c")
        mesh.box([2 * HALF + 1.8, 0.1, 0.3], [0, -0.04, POOL], IRON, topColour="#c89a2c")
        name = FOUNDRY.save_mesh(f"Iron{i}", mesh)
        channel = Group(f"Iron{i}", (x, 0, 0)).component("MeshRenderer", mesh=name)
        channel.component("VoidZoneBox", voidZoneName="Lava", center=[0, -0.1, (end + POOL) / 2], size=[2 * HALF, 0.7, end - POOL])
        scene.append(channel)
        zones.append((channel["name"], x))
        for z in range(int(POOL) + 2, int(end), 5):
            FOUNDRY.light.lamp(x, z, 9, 0.9, "#ff9038")
        bridges(group, i, x)
    scene.append(group)
    containers = [{"sector": FOUNDRY.sector_at(x, 0)[0], "elements": [f"../{name}"]} for name, x in zones]
    scene.append(Group("Danger").component("VoidZoneHelper", sectorContainers=containers))


def bridges(group, i, x):
    """Steel plates to cross the iron on."""
    mesh = Mesh()
    mesh.box([2 * HALF + 2.4, 0.12, 4.2], [0, 0, 0], STEEL, surface="Tiles")
    mesh.box([2 * HALF + 2.3, 0.1, 0.2], [0, 0.05, -1.95], "#e8b52c", repeat=[1, 1, 2], step=[0, 0, 3.9])
    look = FOUNDRY.save_mesh("Bridge", mesh)
    for j, z in enumerate((-6, 8)):
        thing = group.add(Group(f"Bridge{i}{j}", (x, 0, z))).component("MeshRenderer", mesh=look)
        thing.collider([2 * HALF + 2.4, 0.6, 4.2], [0, -0.18, 0])


def giant():
    """Sits between the furnaces, three men high without its legs, and has one eye so far. Looks to -z."""
    mesh = Mesh()
    mesh.box([10, 1.2, 6], [0, 0, 0], SOOT, topColour=BRICK, bevel=0.15)
    mesh.box([4.6, 1.8, 3.2], [0, 1.2, 0.3], IRON, topColour=STEEL, bevel=0.25)
    mesh.box([3.4, 1.4, 2.4], [0, 2.9, 0.3], RUST, bevel=0.2)
    mesh.box([5.8, 3.8, 3.4], [0, 4.1, 0.3], STEEL, topColour=lighter(STEEL, 0.1), bevel=0.45, taper=[1.2, 1.05])
    mesh.cylinder([2.3, 0.4, 2.3], [0, 6.2, -1.5], IRON, sides=18, turn=[-90, 0, 0])
    mesh.cylinder([1.7, 0.4, 1.7], [0, 6.2, -1.7], EMBER, sides=18, turn=[-90, 0, 0], surface="Lamp")
    mesh.cylinder([1.5, 0.9, 1.5], [0, 7.8, 0.2], IRON, sides=12)
    mesh.box([2.9, 2.5, 2.6], [0, 8.5, 0.1], STEEL, topColour=lighter(STEEL, 0.15), bevel=0.35, taper=[0.85, 0.85])
    mesh.box([2.4, 0.55, 0.5], [0, 9.7, -1.2], SOOT, bevel=0.08)
    mesh.ball([0.5, 0.5, 0.3], [-0.6, 9.7, -1.45], "#ffb030", surface="Lamp")
    mesh.box([1.8, 0.18, 0.2], [0, 8.85, -1.25], SOOT, repeat=[1, 2, 1], step=[0, 0.3, 0])
    for side in (-1, 1):  # thighs that end in rods
        mesh.cylinder([1.5, 3.2, 1.5], [side * 1.5, 2.0, -0.6], STEEL, sides=12, turn=[-90, 0, 0])
        mesh.cylinder([0.5, 1.3, 0.5], [side * 1.5, 2.0, -3.6], RUST, sides=9, turn=[-90, 0, 0])
    mesh.ball([2.6, 2.4, 2.6], [-4.2, 6.3, 0.3], IRON, sides=12)  # the only arm
    mesh.cylinder([1.5, 3.0, 1.5], [-4.7, 3.9, 0.2], STEEL, sides=12)
    mesh.cylinder([1.9, 2.6, 1.9], [-4.7, 1.5, -0.4], STEEL, sides=12, taper=[0.75, 0.75])
    mesh.cylinder([1.2, 1.6, 1.2], [3.6, 7.0, 0.3], RUST, sides=10, turn=[0, 0, -80])
    for i, (x, up, z) in enumerate([(5.1, 7.0, 0.6), (5.2, 7.3, 0.1), (5.0, 6.8, 0.1)]):
        mesh.cylinder([0.12, 1.4, 0.12], [x, up, z], ["#d8434b", "#e8b52c", "#3f7fd0"][i], sides=6, turn=[0, i * 50, -100 - i * 12])
    return mesh


def scaffold(scene):
    group = Group("Giant", (0, 0, DEEP - 4)).component("StaticBatch")
    group.add(Group("Body")).component("MeshRenderer", mesh=FOUNDRY.save_mesh("Giant", giant())).collider([11, 9, 7], [0, 4.5, 0])
    mesh = Mesh()
    for x in (-7.4, 7.4):
        mesh.box([0.25, 13, 0.25], [x, 0, -1.5], "#c89a2c", repeat=[1, 1, 2], step=[0, 0, 3.5])
        mesh.box([0.18, 0.18, 3.5], [x, 3, 0.25], "#c89a2c", repeat=[1, 4, 1], step=[0, 3, 0])
    mesh.box([15.2, 0.7, 0.6], [0, 13, 0.2], "#c89a2c", bevel=0.05)
    mesh.box([1.6, 0.9, 1.2], [3.6, 12.3, 0.2], IRON, bevel=0.08)
    mesh.cylinder([0.12, 3.2, 0.12], [3.6, 9.2, 0.2], IRON, sides=6)
    mesh.box([1.3, 1.5, 1.3], [3.6, 7.9, 0.2], STEEL, bevel=0.2)  # the other shoulder comes
    group.add(Group("Scaffold")).component("MeshRenderer", mesh=FOUNDRY.save_mesh("Scaffold", mesh))
    scene.append(group)
    FOUNDRY.light.lamp(0, DEEP - 9, 12, 0.8, "#ffb060")


def roof(scene):
    """Iron girders below the open sky, with a crane and its ladle."""
    mesh = Mesh()
    for z in (-16, -2, 12):
        mesh.box([2 * WIDE + 1, 0.5, 0.5], [0, 13.5, z], IRON)
        mesh.box([2 * WIDE + 1, 0.3, 0.3], [0, 15.3, z], IRON)
        for i in range(20):
            mesh.box([0.2, 2.5, 0.2], [-WIDE + 2 + 3 * i, 13.5, z], IRON, turn=[0, 0, 38])
        for side in (-1, 1):
            mesh.box([0.8, 15.5, 0.8], [side * (WIDE - 0.2), 0, z], IRON, bevel=0.06)
    mesh.box([0.6, 0.6, 42], [-6, 12.9, -2], RUST, repeat=[2, 1, 1], step=[12, 0, 0])
    mesh.box([13, 0.9, 1.6], [0, 12.4, -9], "#c89a2c", bevel=0.1)
    mesh.cylinder([0.14, 3.6, 0.14], [-0.9, 8.9, -9], IRON, sides=6, repeat=[2, 1, 1], step=[1.8, 0, 0])
    mesh.cylinder([2.8, 2.6, 2.8], [0, 6.6, -9], IRON, topColour=RUST, sides=14, taper=[1.25, 1.25])
    mesh.cylinder([3.1, 0.1, 3.1], [0, 9.16, -9], MOLTEN, sides=14, surface="Lamp")
    scene.append(Group("Roof").component("MeshRenderer", mesh=FOUNDRY.save_mesh("Roof", mesh)))


def mould(kind):
    """What is cast here: a hand, a head, a pile of plates. One hides behind it."""
    mesh = Mesh()
    mesh.box([3.4, 0.9, 2.0], [0, 0, 0], SOOT, topColour=BRICK, bevel=0.12)
    if kind == 0:
        mesh.box([1.9, 0.5, 1.5], [-0.3, 0.9, 0], STEEL, bevel=0.12)
        mesh.cylinder([0.42, 1.2, 0.42], [0.6, 1.15, -0.5], STEEL, sides=9, turn=[0, 0, -80], repeat=[1, 1, 3], step=[0, 0, 0.5])
        mesh.cylinder([0.42, 0.9, 0.42], [-0.3, 1.15, 0.7], STEEL, sides=9, turn=[60, 0, 0])
    elif kind == 1:
        mesh.box([1.5, 1.2, 1.4], [0, 0.9, 0], STEEL, topColour=lighter(STEEL), bevel=0.25, turn=[0, 25, 0])
        mesh.box([1.3, 0.3, 0.3], [-0.3, 1.6, -0.65], SOOT, bevel=0.05, turn=[0, 25, 0])
    else:
        mesh.box([2.8, 0.12, 1.6], [0, 0.9, 0], RUST, topColour=STEEL, repeat=[1, 5, 1], step=[0.03, 0.17, 0.02])
    return mesh


MOULDS = [(-5.5, 4, 80, 0), (6.5, 2, 100, 1), (-4.5, -7, 20, 2), (5, -14, -15, 0), (-21, 3, 95, 1), (22, -5, 80, 2), (-21, -14, 30, 0), (21, 10, 60, 1)]


def cover(scene):
    looks = [FOUNDRY.save_mesh(f"Mould{kind}", mould(kind)) for kind in range(3)]
    group = Group("Moulds").component("StaticBatch")
    for i, (x, z, yaw, kind) in enumerate(MOULDS):
        group.add(Group(f"Mould{i}", (x, 0, z), yaw)).component("MeshRenderer", mesh=looks[kind]).collider([3.4, 1.6, 2.0], [0, 0.8, 0])
    scene.append(group)
    barrels = Group("Barrels")
    for x, z in ((-9, -3), (-8.2, -3.2), (9.3, 6), (17.5, -9), (18.1, -9.5), (-18, 9), (-25.5, -4), (26, 3)):
        FOUNDRY.put(barrels, "RedBarrel", x, z, up=0)
    scene.append(barrels)


SUPPLIES = [("Medkit", 1, 45, -27, 0), ("Medkit", 1, 45, 27, 0), ("Medkit", 1, 60, 0, 13), ("Ammo/5.56mm", 40, 40, -26, -19), ("Ammo/12cal", 10, 40, 26, -19)]


def main():
    FOUNDRY.begin()
    scene = FOUNDRY.surroundings(hour=18.6, day_minutes=0, mirrored="/Environment/Foundry")
    LAND.lay(FOUNDRY, scene, lambda x, z, up: MOLTEN if up < -0.1 else PLATES if (x // 6 + z // 6) % 2 else darker(PLATES, 0.12), lambda x, z, up: "Sand")
    outside(scene)
    walls(scene, FOUNDRY.lid(scene))
    gate(scene)
    furnaces(scene)
    scaffold(scene)
    roof(scene)
    cover(scene)
    FOUNDRY.places(scene, [("Home", "PlayerHome", 0, -20, 0, 0.1)])
    FOUNDRY.supplies(scene, SUPPLIES)
    street_props(scene, ["RedBarrel"])
    static_colliders(scene)
    FOUNDRY.save(scene)
    save_map(FOUNDRY, LAND.mesh(lambda x, z, up: "#d87030" if up < -0.1 else "#4a4c58"), beyond="#33303f")


if __name__ == "__main__":
    main()
