"""Pads that throw whatever comes upon them, and what stands where one comes down."""
import land
from pictures import part
from plan import *
from scene import Group, write_template
from shapes import Mesh, darker, turned

# x, height, z, direction, and how fast they throw, in metres a second.
PADS = [
    (-180, 0.55, -45, 270, 10),  # along the pier,
    (-326, 0.55, -45, 270, 13),  # and from its end
    (-167, KERB, -140, 270, 15), (-167, KERB, 130, 270, 15),  # over the beach into the sea
    (30, KERB, -148.8, 180, 14), (120, KERB, 138.8, 0, 14), (218.8, KERB, 40, 90, 14),  # over the last houses
]

# Up the front of a hall, for those who come on foot: how far before it, and how fast.
STEP, STEP_SPEED = 3.4, 17

# Halls to land on: the middle of the side towards the city, and the direction away from it.
HALLS = [(30, -176, 180), (120, 166, 0), (246, 40, 90)]
HALL_WIDTH, HALL_LENGTH, HALL_HEIGHT = 22, 64, 4.6
RAFT = (-236, -140)


def is_free(x, z, around=9):
    """Whether nothing is thrown over this place, or onto it."""
    for start_x, start_z, yaw in HALLS:
        dx, dz = turned(x - start_x, z - start_z, -yaw)
        if abs(dx) < (HALL_WIDTH / 2 + 6 if dz > -8 else around) and -40 < dz < HALL_LENGTH + 12:
            return False
    return True


def pads(scene):
    mesh = Mesh()
    mesh.box([2.6, 0.06, 3.0], [0, 0, 0], "#39424f", bevel=0.03)
    for side in (-1, 1):
        mesh.box([0.1, 0.09, 2.8], [side * 1.2, 0, 0], "#ffb52e", surface="Lamp")
    for i in range(3):
        for side in (-1, 1):
            mesh.box([0.95, 0.02, 0.2], [side * 0.38, 0.06, -0.95 + i * 0.85], "#ffd166", turn=side * 35, surface="Lamp")
    pad = Group("JumpPad").component("MeshRenderer", mesh=save_mesh("JumpPad", mesh))
    write_template(f"{CONTENT}/City/JumpPad.json", pad)

    group = Group("JumpPads")
    names = []
    all_pads = [(*pad, 0.3) for pad in PADS]
    for x, z, yaw in HALLS:
        dx, dz = turned(0, -STEP, yaw)
        all_pads.append((x + dx, max(land.ground(x + dx, z + dz), 0.03), z + dz, yaw, STEP_SPEED, 0.5))
    for i, (x, up, z, yaw, speed, ahead) in enumerate(all_pads):
        place = put(group, "JumpPad", x, z, yaw, up=up, name=f"Pad{i}")
        field = Group("Field")
        field["components"] = [
            {"class": "BoxCollider", "centre": [0, 0.6, 0], "size": [2.4, 1.2, 2.6], "trigger": True},
            {"class": "SimpleJumper", "forceMultipler": speed, "forceDirection": [0, 1, ahead], "jumpSound": "Environment/Jumper"},
        ]
        place["children"] = [field]
        names.append(f"./Pad{i}/Field")
    scene.append(group.component("JumperHelper", jumpers=names))
    landings(scene)


def landings(scene):
    group = Group("Landings").component("StaticBatch")
    mesh = hall()
    look = save_mesh("MarketHall", mesh)
    for i, (x, z, yaw) in enumerate(HALLS):
        middle = turned(0, HALL_LENGTH / 2, yaw)
        place = Group(f"Hall{i}", (x + middle[0], 0, z + middle[1]), yaw).component("MeshRenderer", mesh=look)
        place.house([HALL_WIDTH, HALL_HEIGHT, HALL_LENGTH], [0, 0, 0])
        group.add(place)

        def at(side, along):
            dx, dz = turned(side, along - HALL_LENGTH / 2, yaw)
            return x + middle[0] + dx, z + middle[1] + dz

        for kind, side, along, turn in (("Chest", -8, 58, 180), ("Chest", 8, 58, 180), ("RedBarrel", -2, 50, 0), ("RedBarrel", -1.3, 50, 0),
                                        ("RedBarrel", 1.8, 52, 0), ("Bench", 8, 30, 90), ("Parasol", 7.5, 27, 0)):
            put(group, kind, *at(side, along), yaw + turn, up=HALL_HEIGHT)

    # A raft for swimmers, and for those who have lost their car.
    raft, (x, z), up = Mesh(), RAFT, land.SEA_LEVEL + 0.35
    raft.box([9, 0.3, 7], [0, -0.3, 0], "#b98a64", bevel=0.04)
    raft.flat(0.1, 6.8, [-4, 0.01, 0], "#8a6448", repeat=[9, 1, 1], step=[1, 0, 0])
    raft.cylinder([0.9, 7.4, 0.9], [-3, -0.65, -3.7], "#e8b84c", sides=8, turn=[90, 0, 0], repeat=[3, 1, 1], step=[3, 0, 0])
    thing = Group("Raft", (x, up, z)).component("MeshRenderer", mesh=save_mesh("Raft", raft)).collider([9, 0.4, 7], [0, -0.2, 0], "Wood")
    group.add(thing)
    put(group, "Chest", x - 3, z + 2, 120, up=up)
    put(group, "Sunbed", x + 2, z - 1, 90, up=up)
    put(group, "BlueParasol", x + 2, z + 1, up=up)
    # One that lies on the ground of the sea, with what it carried.
    wreck = put(group, "RedBoat", -285, -80, 25, up=land.ground(-285, -80) + 0.2, name="Wreck")
    wreck.set(rotation=[6, 25, 28])
    scene.append(group)


def hall():
    """Where the market gets its goods from; its flat roof shows where to come down. Its way in is on -z."""
    mesh, wall = Mesh(), "#c98f6c"
    width, length, height = HALL_WIDTH, HALL_LENGTH, HALL_HEIGHT
    mesh.box([width, height + 2.9, length], [0, -3, 0], darker(wall, 0.15), topColour=wall)
    mesh.box([width, 0.11, length], [0, height - 0.1, 0], "#b9b4ac")
    for i in range(5):
        for side in (-1, 1):
            mesh.flat(6.4, 1.1, [side * 2.1, height + 0.03, -24 + i * 6], "#f2a03c", yaw=side * 45)
    for size, tone in ((13, "#f4ecdc"), (10, "#d8604c"), (7, "#f4ecdc"), (4, "#d8604c")):
        mesh.outline(rounded(size, size, size * 0.499, 8), 0.0, [0, height + 0.05 - size * 0.001, 14], tone)
    for side in (-1, 1):
        mesh.box([0.16, 0.14, length], [side * (width / 2 - 0.1), height, 0], "#ffb52e", surface="Lamp")
        mesh.panel(2.8, 3.2, [side * (width / 2 + 0.04), 0, -24], "#8a9aa0", turn=side * -90, surface="Picture", picture=part("Steel"),
                   repeat=[6, 1, 1], step=[9.6 * side, 0, 0])
    for x in (-7, 0, 7):
        mesh.panel(3.8, 3.4, [x, 0, -length / 2 - 0.04], "#ffffff", surface="Picture", picture=part("Shutter"))
    mesh.panel(7.0, 0.98, [0, 3.5, -length / 2 - 0.06], "#ffffff", surface="Picture", picture=part("Grocer"))
    return mesh
