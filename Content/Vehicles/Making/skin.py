"""Bodies of vehicles out of single faces. Metres; x is right, y up, z forward. The ground is at y = 0."""
import math


def line(points, z):
    """The height of a line drawn through points (z, y), which are ordered by z."""
    if z <= points[0][0]:
        return points[0][1]
    for (z0, y0), (z1, y1) in zip(points, points[1:]):
        if z <= z1:
            return y0 + (y1 - y0) * (z - z0) / (z1 - z0)
    return points[-1][1]


def sub(a, b):
    return [x - y for x, y in zip(a, b)]


def add(a, b):
    return [x + y for x, y in zip(a, b)]


def mul(a, f):
    return [x * f for x in a]


def cross(a, b):
    return [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]]


def dot(a, b):
    return sum(x * y for x, y in zip(a, b))


def unit(a):
    length = math.sqrt(dot(a, a)) or 1
    return [x / length for x in a]


class Skin:
    """Faces of one colour and surface. Corners at the same place are shared, so that light runs over them."""

    def __init__(self, colour, surface=None, crease=40):
        self.colour, self.surface, self.crease = colour, surface, crease
        self.corners, self.faces, self.places = [], [], {}

    def corner(self, place):
        key = tuple(round(value, 3) + 0.0 for value in place)
        if key not in self.places:
            self.places[key] = len(self.corners)
            self.corners.append(list(key))
        return self.places[key]

    def face(self, places, towards):
        """Seen from where `towards` points."""
        indexes = []
        for place in places:
            index = self.corner(place)
            if index not in indexes:
                indexes.append(index)
        if len(indexes) < 3:
            return
        corners = [self.corners[index] for index in indexes]
        if sum(dot(cross(a, b), towards) for a, b in zip(corners, corners[1:] + corners[:1])) < 0:
            indexes.reverse()
        self.faces.append(indexes)

    def bar(self, start, end, width, height=None):
        """A beam with square ends between two points."""
        along = unit(sub(end, start))
        side = unit(cross(along, [0, 1, 0] if abs(along[1]) < 0.9 else [0, 0, 1]))
        up = cross(side, along)
        side, up = mul(side, width / 2), mul(up, (height or width) / 2)
        ends = [
            [add(place, add(mul(side, x), mul(up, y))) for x, y in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
            for place in (start, end)
        ]
        middle = mul(add(start, end), 0.5)
        for i in range(4):
            j = (i + 1) % 4
            self.outwards([ends[0][i], ends[0][j], ends[1][j], ends[1][i]], middle)
        for corners in ends:
            self.outwards(corners, middle)

    def outwards(self, places, middle):
        centre = mul([sum(values) for values in zip(*places)], 1 / len(places))
        self.face(places, sub(centre, middle))

    def into(self, mesh, at=(0, 0, 0)):
        """Moves it, so that `at` is the origin of the mesh."""
        if not self.faces:
            return
        corners = [sub(corner, at) for corner in self.corners]
        mesh.add("Faces", [1, 1, 1], [0, 0, 0], self.colour, corners=corners, faces=self.faces, surface=self.surface)
        del mesh.shapes[-1]["at"], mesh.shapes[-1]["size"]
