"""What the city offers to those who like to fly and roll: a lookout with a ramp all round it, and ramps for skateboards."""
import math

from plan import *
from scene import Group
from shapes import Mesh, lighter, turned

CREAM, ORANGE, TEAL, LAMP = "#f6e7d2", "#f2672e", "#2f9c9a", "#ffd27a"

LOOKOUT = (-188.0, 112.0)
HALF = 11.0  # from its middle to the middle of the ramp
WIDTH = 4.5  # of the ramp
RISE = 6.0  # of each side
SIDES = 8
GATE = LOOKOUT[1] - HALF  # z of the way in, through the wall of the promenade


def lookout(scene):
    """Up the ramp on foot; down by parachute, by skateboard, or head first."""
    x, z = LOOKOUT
    group = Group("Lookout", (x, KERB, z)).component("StaticBatch")
    run = 2 * HALF - WIDTH
    slope = math.degrees(math.atan2(RISE, run))
    length = math.hypot(run, RISE) + 0.02

    ramp = Mesh()
    ramp.box([WIDTH, 0.3, length], [0, -0.3, 0], CREAM, surface="Tiles")
    ramp.flat(0.3, length, [0, 0.012, 0], ORANGE)
    for side in (-1, 1):
        ramp.box([0.16, 0.9, length], [side * (WIDTH / 2 - 0.08), 0, 0], lighter(CREAM))
        ramp.box([0.2, 0.1, length], [side * (WIDTH / 2 - 0.08), 0.9, 0], ORANGE if side > 0 else TEAL, surface="Lamp")
    ramp_mesh = save_mesh("LookoutRamp", ramp)

    corner = Mesh()
    corner.box([WIDTH, 0.3, WIDTH], [0, -0.3, 0], CREAM, surface="Tiles")
    corner.box([0.16, 0.9, WIDTH], [WIDTH / 2 - 0.08, 0, 0], lighter(CREAM))
    corner.box([WIDTH, 0.9, 0.16], [0, 0, 0.08 - WIDTH / 2], lighter(CREAM))
    corner.box([0.5, 0.6, 6.5], [-2.2, -0.9, 2.2], TEAL, turn=315)
    corner_mesh = save_mesh("LookoutCorner", corner)

    for i in range(SIDES):
        yaw = -90 * i
        up = RISE * i
        middle = turned(HALF, 0, yaw)
        leg = Group(f"Ramp{i}", (middle[0], up + RISE / 2, middle[1])).component("MeshRenderer", mesh=ramp_mesh)
        leg.set(rotation=[-slope, yaw % 360, 0])
        leg.collider([WIDTH, 0.3, length], [0, -0.15, 0])
        for side in (-1, 1):
            leg.collider([0.2, 1.0, length], [side * (WIDTH / 2 - 0.1), 0.5, 0])
        group.add(leg)
        if i == 0:
            continue
        place = turned(HALF, -HALF, yaw)
        pad = Group(f"Corner{i}", (place[0], up, place[1]), yaw).component("MeshRenderer", mesh=corner_mesh)
        pad.collider([WIDTH, 0.3, WIDTH], [0, -0.15, 0])
        pad.collider([0.2, 1.0, WIDTH], [WIDTH / 2 - 0.1, 0.5, 0]).collider([WIDTH, 1.0, 0.2], [0, 0.5, 0.1 - WIDTH / 2])
        group.add(pad)

    top, inner = RISE * SIDES, 2 * HALF - WIDTH
    mesh = Mesh()
    deck = Group("Deck")
    for cx in (-7, 7):
        for cz in (-7, 7):
            mesh.box([1.1, top + 4.5, 1.1], [cx, -5, cz], CREAM, topColour=lighter(CREAM), bevel=0.1)
            mesh.box([0.2, top, 0.2], [cx * 1.09, 0, cz * 1.09], LAMP, surface="Lamp")
            deck.collider([1.1, top + 4.5, 1.1], [cx, (top + 4.5) / 2 - 5, cz])

    def floor(size, at, colour=CREAM):
        mesh.box([size[0], 0.4, size[1]], [at[0], top - 0.4, at[1]], colour, surface="Tiles")
        deck.collider([size[0], 0.4, size[1]], [at[0], top - 0.2, at[1]])

    floor((inner, inner), (0, 0))
    floor((WIDTH, 2 * HALF + WIDTH), (HALF, 0))
    # Boards to jump off, towards the sea and the city.
    floor((9, 2.2), (-inner / 2 - 4.5, 0), ORANGE)
    floor((7, 2.2), (HALF + WIDTH / 2 + 3.5, 0), TEAL)
    # The way in, from the promenade.
    mesh.box([8.2, 3.2, WIDTH], [HALF + 1.8, -3.2, -HALF], CREAM, surface="Tiles")
    deck.collider([8.2, 3.2, WIDTH], [HALF + 1.8, -1.6, -HALF])
    for cx, cz in ((-4.5, 5.5), (4.5, 5.5), (-4.5, -5.5)):
        mesh.cylinder([0.14, 3.2, 0.14], [cx, top, cz], lighter(CREAM), sides=8)
        mesh.ball([0.5, 0.5, 0.5], [cx, top + 3.2, cz], LAMP, sides=8, surface="Lamp")
    deck.component("MeshRenderer", mesh=save_mesh("LookoutDeck", mesh))
    group.add(deck)
    scene.append(group)


def skate_ramps(scene):
    """Kickers and a box to jump over, on the promenade."""
    group = Group("SkateRamps").component("StaticBatch")
    length, angle, width = 3.4, 15, 4.0
    mesh = Mesh()
    mesh.box([width, 0.12, length], [0, -0.12, 0], ORANGE, surface="Tiles")
    for side in (-1, 1):
        mesh.box([0.12, 0.16, length + 0.04], [side * width / 2, -0.14, 0], TEAL)
    kicker = save_mesh("SkateRamp", mesh)
    half = length / 2 * math.cos(math.radians(angle))
    up = length / 2 * math.sin(math.radians(angle))
    # Upright: who walks against a wall that leans away rises from the ground.
    back = [width - 0.2, 2 * up - 0.1, 0.1]
    mesh = Mesh()
    mesh.box(back, [0, 0, half - 0.15], lighter(CREAM))
    upright = save_mesh("SkateRampBack", mesh)
    for i, (x, z, yaw) in enumerate(((-164, 47, 0), (-164, 58, 180), (-164, 78, 0), (-164, -92, 180), (-164, -108, 0))):
        ramp = Group(f"Ramp{i}", (x, KERB + up, z)).component("MeshRenderer", mesh=kicker)
        ramp.set(rotation=[-angle, yaw, 0])
        ramp.collider([width, 0.12, length], [0, -0.06, 0])
        group.add(ramp)
        group.add(Group(f"Back{i}", (x, KERB, z), yaw).component("MeshRenderer", mesh=upright).collider(back, [0, back[1] / 2, half - 0.15]))
    box = Mesh()
    gap = 11 - 2 * half
    box.box([width, 2 * up, gap], [0, 0, 0], CREAM, topColour=TEAL, bevel=0.05)
    group.add(Group("Box", (-164, KERB, 52.5)).component("MeshRenderer", mesh=save_mesh("SkateBox", box))
              .collider([width, 2 * up, gap], [0, up, 0]))
    scene.append(group)
