"""The streets with their paint and traffic lights."""
from location import *
from scene import Group
from shapes import Mesh, turned


def streets(location, scene):
    west, south, east, north = location.edges()
    width, depth = east - west, north - south
    mesh = Mesh()
    mesh.flat(width, depth, [(west + east) / 2, 0, (south + north) / 2], ASPHALT)
    up = 0.02

    for (x, z), (to_x, to_z) in location.stretches():
        marks(mesh, (x + to_x) / 2, (z + to_z) / 2, to_x - x + to_z - z - 2 * STREET, 90 if to_x > x else 0, up)
    group = Group("Streets").component("MeshRenderer", mesh=location.save_mesh("Streets", mesh))
    group.floor([width, 2, depth], [(west + east) / 2, -1, (south + north) / 2], street=True)
    scene.append(group)

    crossings = Group("Crossings")
    for x in location.across[1:-1]:
        for z in location.along:
            if location.has_street(x, z):
                location.put(crossings, "Crossing", x, z, up=0, name=f"Crossing{len(crossings.get('children', []))}")
    names = [f"./{crossing['name']}" for crossing in crossings.get("children", [])]
    scene.append(crossings.component("StreetIntersectionContainer", Intersections=names))


def marks(mesh, x, z, length, yaw, up):
    """The paint of one stretch of street between two crossings."""

    def flat(width, long, along, side, colour, **more):
        dx, dz = turned(side, along, yaw)
        mesh.flat(width, long, [x + dx, up, z + dz], colour, yaw=yaw, **more)

    dashes = int((length - 20) / 5)
    flat(0.16, 2.6, -(dashes - 1) * 2.5, 0, YELLOW, repeat=[1, 1, dashes], step=[0, 0, 5])
    for side in (-1, 1):
        flat(0.1, length - 16, 0, side * 3.65, PAINT)
        end = side * (length / 2 - 2.2)
        flat(0.55, 2.8, end, -4.95, PAINT, repeat=[10, 1, 1], step=[1.1, 0, 0])
        flat(4.6, 0.4, side * (length / 2 - 5.0), side * 2.9, PAINT)
