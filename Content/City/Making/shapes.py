"""Meshes out of simple solids, as Engine/Picture/MeshShape.h describes them."""
import json
import math


def number(value):
    value = round(value, 3)
    return int(value) if value == int(value) else value


def clean(value):
    if isinstance(value, float):
        return number(value)
    if isinstance(value, (list, tuple)):
        return [clean(item) for item in value]
    return value


def mix(a, b, t):
    """A colour between two."""
    pairs = [(int(a[i : i + 2], 16), int(b[i : i + 2], 16)) for i in (1, 3, 5)]
    return "#" + "".join(f"{round(x + (y - x) * t):02x}" for x, y in pairs)


def darker(colour, t=0.15):
    return mix(colour, "#1c1e2c", t)


def lighter(colour, t=0.2):
    return mix(colour, "#ffffff", t)


def turned(x, z, yaw):
    angle = math.radians(yaw)
    return x * math.cos(angle) + z * math.sin(angle), -x * math.sin(angle) + z * math.cos(angle)


class Mesh:
    """All solids stand on the middle of their lower side. +x is right, +y up, +z forward."""

    def __init__(self):
        self.shapes = []
        self.solids = []  # sizes of things before its walls that nobody walks through, and where they stand

    def add(self, kind, size, at, colour, **more):
        shape = {"kind": kind} if kind != "Box" else {}
        shape.update(size=size, at=at, colour=colour)
        if isinstance(more.get("turn"), (int, float)):
            more["turn"] = [0, more["turn"], 0]
        shape.update({key: value for key, value in more.items() if value is not None and value != [0, 0, 0]})
        self.shapes.append({key: clean(value) for key, value in shape.items()})

    def box(self, size, at, colour, **more):
        self.add("Box", size, at, colour, **more)

    def cylinder(self, size, at, colour, sides=10, **more):
        self.add("Cylinder", size, at, colour, sides=sides, **more)

    def ball(self, size, at, colour, sides=10, **more):
        self.add("Ball", size, at, colour, sides=sides, **more)

    def panel(self, width, height, at, colour, **more):
        self.add("Panel", [width, height, 1], at, colour, **more)

    def outline(self, points, height, at, colour, **more):
        self.add("Outline", [1, height, 1], at, colour, points=points, **more)

    def flat(self, width, length, at, colour, yaw=0, **more):
        """A rectangle on the ground, seen from above."""
        x, z = width / 2, length / 2
        self.outline([[-x, -z], [x, -z], [x, z], [-x, z]], 0, at, colour, turn=yaw, **more)

    def write(self, path):
        lines = ",\n        ".join(json.dumps(shape) for shape in self.shapes)
        with open(path, "w") as file:
            file.write('{\n    "class": "Mesh",\n    "shapes": [\n        ' + lines + "\n    ]\n}\n")


class Wall:
    """One side of a house. Places on it are told as metres along it from its middle, up, and out of it."""

    def __init__(self, mesh, middle, yaw, width):
        """yaw 0 is a wall seen from the south (-z), 90 from the west, 180 from the north, 270 from the east."""
        self.mesh, self.middle, self.yaw, self.width = mesh, middle, yaw, width

    def at(self, along, up, out=0.0):
        x, z = turned(along, -out, self.yaw)
        return [self.middle[0] + x, up, self.middle[1] + z]

    def panel(self, width, height, along, up, out, colour, **more):
        self.mesh.panel(width, height, self.at(along, up, out), colour, turn=self.yaw, **more)

    def box(self, size, along, up, out, colour, **more):
        """size: along, up, out. The box begins at the wall and reaches out."""
        self.mesh.box(size, self.at(along, up, out + size[2] / 2), colour, turn=self.yaw, **more)

    def solid(self, size, along, out):
        """Of a box that stands on the ground."""
        width, height, deep = size
        turned_size = [width, height, deep] if self.yaw % 180 == 0 else [deep, height, width]
        self.mesh.solids.append((turned_size, self.at(along, 0, out + deep / 2)))

    def pilasters(self, size, left, count, step, colour):
        """Pillars before the wall, from the ground up."""
        self.box(size, left, 0, 0, colour, repeat=[count, 1, 1], step=[step, 0, 0])
        for i in range(count):
            self.solid(size, left + i * step, 0)


def walls(mesh, width, depth, centre=(0, 0)):
    """South, west, north, east."""
    x, z = centre
    return [
        Wall(mesh, (x, z - depth / 2), 0, width),
        Wall(mesh, (x - width / 2, z), 90, depth),
        Wall(mesh, (x, z + depth / 2), 180, width),
        Wall(mesh, (x + width / 2, z), 270, depth),
    ]
