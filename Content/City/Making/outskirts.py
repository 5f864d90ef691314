"""The land around the city, the sea, family houses and woods."""
import math
import random

import buildings
import land
from pads import is_free
from plan import *
from scene import Group
from shapes import Mesh, mix, turned
from terrain import Terrain

WATER, BEACH, MEADOWS, HILLS = "#2b4a72", "#a08d69", "#3f5a48", "#66755c"  # on the map


def outskirts(scene):
    """Rows of family houses beyond the last streets, then woods."""
    chance = random.Random("outskirts")
    rows = [
        ("HomesNorth", 180 + 180, [(x, ALONG[-1] + STREET + 17) for x in range(-135, 215, 19)]),
        ("HomesSouth", 180, [(x, ALONG[0] - STREET - 17) for x in range(-135, 215, 19)]),
        ("HomesEast", 90, [(ACROSS[-1] + STREET + 17, z) for z in range(-128, 130, 19)]),
    ]
    for name, yaw, places in rows:
        group = Group(name).component("StaticBatch")
        for i, (x, z) in enumerate(place for place in places if is_free(*place)):
            width, depth = chance.choice([(10, 9), (11, 10), (9, 11)])
            made, height = buildings.house(
                chance, width, depth, chance.choice([1, 2, 2]), chance.choice(PASTELS + ["#f2ead8"])
            )
            up = max(land.ground(x, z), 0.0)
            home = Group(f"Home{i + 1}", (x, up, z), yaw + chance.uniform(-4, 4)).component(
                "MeshRenderer", mesh=save_mesh(f"{name}{i + 1}", made)
            )
            for size, foot in [([width, height, depth], [0, 0, 0]), *made.solids]:
                home.house(size, foot)
            group.add(home)
            light.house(x, z, width, depth, height)
            out = turned(0, -13, yaw)
            put(group, chance.choice(["Bush", "RoseBush"]), x + out[0] + 4, z + out[1], up=0)
            put(
                group,
                chance.choice(["Maple", "Lime", "Oak", "Jacaranda"]),
                x - out[0] * 0.8 + 4,
                z - out[1] * 0.8,
                up=land.ground(x - out[0] * 0.8, z - out[1] * 0.8) - 0.1,
                scale=chance.uniform(0.9, 1.2),
            )
        scene.append(group)

    woods = Group("Woods").component("StaticBatch")
    for _ in range(2600):
        x, z = chance.uniform(-200, 700), chance.uniform(-560, 620)
        inside = x < 262 and -195 < z < 182
        patch = land.waves(x * 2.3 + 40, z * 2.3) + chance.uniform(-0.25, 0.25)
        if inside or not is_free(x, z) or x - land.shore(z) < 70 or patch < 0.35 or land.steepness(x, z) > 0.75:
            continue
        far = max(x - 250, z - 180, -z - 190) > 130
        kind = chance.choice(["FarPine", "FarTree"] if far else ["Pine", "Pine", "Oak", "Maple"])
        put(woods, kind, x, z, chance.uniform(0, 360), up=land.ground(x, z) - 0.3, scale=chance.uniform(1.1, 1.8))
    scene.append(woods)


def surroundings():
    """For the map: land that is the lighter the higher it lies; sand and water over it."""
    steps = 8
    far = [1900, 2400, 3100, 4000]  # past all that the map shows when it is zoomed out and dragged
    plan = Terrain([*land.LAND.xs, *far], [*(-z for z in reversed(far)), *land.LAND.zs, *far], land.height)
    mesh = plan.mesh(lambda x, z, up: mix(MEADOWS, HILLS, round(steps * min(1, max(0, up / 70))) / steps))
    zs = [plan.zs[0], land.LAND.zs[0], *range(-420, 440, 20), land.LAND.zs[-1], plan.zs[-1]]
    for south, north in zip(zs, zs[1:]):
        for out, up, colour in ((45, 0.05, BEACH), (0, 0.07, WATER)):
            edge = [[land.LAND.xs[0], south], [land.shore(south) + out, south], [land.shore(north) + out, north], [land.LAND.xs[0], north]]
            mesh.outline(edge, 0, [0, up, 0], colour)
    return mesh


def ground(scene):
    land.LAND.lay(CITY, scene, land.colour, land.kind)
    CITY.sea(scene, land.sea(), land.SEA_LEVEL, middle=(-800, 0), size=(1600, 3200))

    for side in land.ISLANDS:
        name = f"Islands{side}"
        scene.append(Group(name).component("MeshRenderer", mesh=save_mesh(name, land.islands(side)), materials=["/City/Land"]))
    far = ["Land", "Sea", *(f"Islands{side}" for side in land.ISLANDS)]
    scene.append(Group("FarScenery").component("BackgroundObjectsRegistry", renderers=far))

    verge = Mesh()
    thing = Group("Verge").component("MeshRenderer", mesh="/City/Meshes/Verge")
    west, south, east, north = CITY.edges()
    # It begins under the pavement, a metre behind the kerb, at whose foot it would show.
    for width, depth, x, z in (
        (east - west + 34, 29, (west + east) / 2 + 17, north + 15.5),
        (east - west + 34, 29, (west + east) / 2 + 17, south - 15.5),
        (33, north - south + 2, east + 17.5, (south + north) / 2),
    ):
        verge.box([width, 1, depth], [x, -1 + 0.03, z], "#789650", surface="Grass")
        thing.floor([width, 1, depth], [x, -0.5 + 0.03, z], ground="Grass")
    for width, depth, x, z in (
        (east - west, 3, (west + east) / 2, north + 1.5),
        (east - west, 3, (west + east) / 2, south - 1.5),
        (3, north - south + 6, east + 1.5, (south + north) / 2),
    ):
        verge.box([width, 1, depth], [x, -1 + KERB, z], PAVING, bevel=0.03)
        thing.floor([width, 1, depth], [x, -0.5 + KERB, z])
    save_mesh("Verge", verge)
    for width, x, z, yaw in (
        (east - west + 34, (west + east) / 2 + 17, north + 30, 0),
        (north - south + 60, east + 34, (south + north) / 2, 90),
        (east - west + 34, (west + east) / 2 + 17, south - 30, 180),
        (30, west, north + 15, 270),
        (30, west, south - 15, 270),
    ):
        thing.add(slope(width, x, 0.03, z, yaw))
    scene.append(thing)


def slope(width, x, up, z, yaw):
    """Leads from the edge of the verge down to the meadows: nobody walks up a step of that height."""
    thick, deep, pitch = 0.4, 3.2, 8
    sine, cosine = math.sin(math.radians(pitch)), math.cos(math.radians(pitch))
    out = turned(0, (deep * cosine - thick * sine) / 2, yaw)
    place = (round(x + out[0], 3), round(up - (thick * cosine + deep * sine) / 2, 3), round(z + out[1], 3))
    near, far = width / 2, width / 2 + deep * cosine  # two of them meet at a corner
    edge = [[-near, -deep / 2], [near, -deep / 2], [far, deep / 2], [-far, deep / 2]]
    mesh = Mesh()
    mesh.outline(edge, thick, [0, -thick / 2, 0], "#789650", surface="Grass")
    name = f"Slope{yaw}" if width > 30 else "SlopeWest"
    group = Group(name, place).component("MeshRenderer", mesh=save_mesh(name, mesh))
    group.set(rotation=[pitch, yaw, 0])
    group.floor([width, thick, deep], [0, 0, 0], ground="Grass")
    corners = [[x, thick / 2, z] for x, z in (edge[0], edge[3], [-near, deep / 2], edge[1], [near, deep / 2], edge[2])]
    group["children"][0].component("MeshCollider", points=corners, triangles=[0, 1, 2, 3, 4, 5], material="/City/Ground/Grass")
    return group
