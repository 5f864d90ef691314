"""Where the friends of the player work: Ola's bakery and Rosa's garage, on the promenade."""
from fronts import AWNINGS, LAMP, WHITE, show
from plan import *
from scene import Group
from shapes import Mesh, darker, lighter, walls

ROSE, CRUST, TYRE, STEEL, BLUE = "#f0b8a8", "#c8803c", "#2b2d33", "#8a939c", "#3f6f9a"

BAKERY = (-169.4, -38.2)
GARAGE = (-168.8, -119.4)


def friends(scene):
    """Both look at the street, in the east."""
    for name, make, (x, z), lamp in (("OlasBakery", bakery, BAKERY, "#ffd9a0"), ("RosasGarage", garage, GARAGE, "#ffe6c0")):
        place = Group(name, (x, KERB, z), 270).component("StaticBatch")
        house = place.add(Group("House"))
        house.component("MeshRenderer", mesh=save_mesh(name, make(house)))
        scene.append(place)
        light.lamp(x + 4, z, 9, 0.9, lamp)


def bakery(house):
    """One big loaf, with a shop below it."""
    mesh, width, depth, height = Mesh(), 6.0, 4.0, 3.1
    mesh.box([width, height, depth], [0, 0, 0], ROSE, bevel=0.05)
    mesh.box([width + 0.1, 0.5, depth + 0.1], [0, 0, 0], darker(ROSE, 0.3))
    mesh.box([width + 0.4, 0.2, depth + 0.4], [0, height, 0], WHITE, bevel=0.05)
    front, west, back, east = walls(mesh, width, depth)
    front.box([3.8, 2.0, 0.1], -0.8, 0.85, 0, WHITE)
    show(front, "Bread", 3.6, 1.75, -0.8, 0.95, 0.12)
    show(front, "Shop", 1.2, 2.35, 2.15, 0.1, 0.06)
    front.box([3.9, 0.9, 0.6], -0.8, 0, 0.02, "#a8734f", topColour="#d8a878")
    for i in range(6):  # what has just come out of the oven
        loaf = front.at(-2.3 + i * 0.6, 0.9, 0.36)
        mesh.ball([0.42, 0.2, 0.26], loaf, CRUST if i % 2 else lighter(CRUST, 0.3), sides=8, turn=[0, i * 25, 0])
    for side in (west, east):
        show(side, "Bread", 2.6, 1.5, 0, 1.0, 0.04)
    stripes = 10
    for i in range(stripes):
        mesh.box([width / stripes, 0.07, 1.4], front.at((i - (stripes - 1) / 2) * width / stripes, 2.62, 0.66), AWNINGS[0] if i % 2 else WHITE, turn=[-20, 0, 0])
    front.box([5.3, 0.85, 0.14], 0, height + 0.25, 0.12, darker(CRUST, 0.5))
    show(front, "Bakery", 5.1, 0.72, 0, height + 0.32, 0.28)
    mesh.ball([5.0, 2.1, 2.5], [0, height + 0.15, 0.4], CRUST, sides=18, topColour="#e0a458")
    for i in range(5):
        mesh.ball([0.4, 0.5, 1.7], [-1.6 + i * 0.8, height + (1.68, 1.85, 1.9, 1.85, 1.68)[i], 0.4], "#f2d49a", sides=8, turn=[0, 24, 0])
    mesh.box([0.4, 2.0, 0.4], [2.5, height, 1.4], "#b0604a")
    front.box([0.16, 0.16, 0.16], 1.3, 2.3, 0.1, LAMP, surface="Lamp")
    house.house([width, height + 0.2, depth], [0, 0, 0]).collider([3.9, 0.9, 0.6], [-0.8, 0.45, -depth / 2 - 0.3])
    house.collider([4.4, 1.9, 2.0], [0, height + 1.0, 0.4])
    return mesh


def garage(house):
    """Open to the street, with room for one car and many tools."""
    mesh, width, depth, height, wall = Mesh(), 7.2, 5.2, 3.5, 0.25
    mesh.box([width - 2 * wall, 0.06, depth - wall], [0, 0, -wall / 2], "#8f8f94")
    for x in (-1, 1):
        mesh.box([wall, height, depth], [x * (width - wall) / 2, 0, 0], BLUE)
        house.collider([wall, height, depth], [x * (width - wall) / 2, height / 2, 0])
        mesh.box([0.5, height, 0.3], [x * (width / 2 - 0.2), 0, -depth / 2 + 0.1], "#f2b53c")
    mesh.box([width - 2 * wall, height, wall], [0, 0, (depth - wall) / 2], lighter(BLUE, 0.35))
    house.collider([width, height, wall], [0, height / 2, (depth - wall) / 2])
    mesh.box([width + 0.4, 0.25, depth + 0.5], [0, height, 0], "#f2b53c", bevel=0.05)
    house.collider([width + 0.4, 0.25, depth + 0.5], [0, height + 0.12, 0])
    front = walls(mesh, width, depth)[0]
    front.box([width - 1, 0.5, 0.25], 0, height - 0.5, -0.2, STEEL, surface="Metal")  # the gate, rolled up
    front.box([5.4, 0.9, 0.16], 0, height + 0.2, 0.08, darker(BLUE, 0.5))
    show(front, "Garage", 5.2, 0.73, 0, height + 0.28, 0.26)
    mesh.box([2.4, 0.08, 0.4], [0, height - 0.1, 0], "#fff2d0", surface="Lamp", repeat=[1, 1, 2], step=[0, 0, 1.4])

    # A bench along the back with the tools over it.
    mesh.box([4.4, 0.9, 0.7], [-1.0, 0, 2.0], "#a8734f", topColour="#c89868")
    house.collider([4.4, 0.9, 0.7], [-1.0, 0.45, 2.0])
    mesh.box([4.0, 1.2, 0.05], [-1.0, 1.3, 2.32], "#e8dcc0")
    for i, (long, tone) in enumerate(((0.8, STEEL), (0.6, "#d8382c"), (0.9, STEEL), (0.5, "#f2b53c"), (0.7, STEEL), (0.55, "#4f9a6a"), (0.85, STEEL))):
        mesh.box([0.08, long, 0.05], [-2.7 + i * 0.56, 2.35 - long, 2.27], tone)
        mesh.box([0.2, 0.14, 0.05], [-2.7 + i * 0.56, 2.3, 2.27], tone)
    mesh.box([0.7, 0.35, 0.4], [-2.3, 0.9, 2.0], "#d8382c", bevel=0.03)
    mesh.box([0.7, 0.55, 0.5], [0, 0.9, 2.0], STEEL, surface="Metal", bevel=0.06)  # an engine
    mesh.cylinder([0.2, 0.3, 0.2], [-0.2, 1.4, 2.0], "#e07a48", repeat=[3, 1, 1], step=[0.22, 0, 0])
    for x, z, count in ((2.7, 1.9, 4), (2.65, 1.0, 2), (-3.95, -1.9, 3)):
        for i in range(count):
            mesh.cylinder([0.72, 0.24, 0.72], [x, i * 0.25, z], TYRE, sides=16, bevel=0.06)
            mesh.cylinder([0.36, 0.25, 0.36], [x, i * 0.25, z], "#c4c9d0", sides=10)
        house.collider([0.7, count * 0.25, 0.7], [x, count * 0.125, z])
    # A wrench on the roof, for those who can't read.
    mesh.box([0.5, 3.5, 0.3], [0.52, height + 0.16, 0.4], STEEL, surface="Metal", turn=[0, 0, 35], bevel=0.08)
    for side in (-1, 1):
        mesh.box([0.36, 0.9, 0.32], [-1.7 + side * 0.36, height + 2.75 + side * 0.25, 0.4], STEEL, surface="Metal", turn=[0, 0, 35], bevel=0.08)
    mesh.box([1.0, 0.5, 0.32], [-1.42, height + 2.7, 0.4], STEEL, surface="Metal", turn=[0, 0, 35], bevel=0.08)
    return mesh
