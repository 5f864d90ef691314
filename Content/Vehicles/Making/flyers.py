"""A helicopter and an aircraft: a smooth hull with a cabin behind glass, and what turns on it."""
import math

from shapes import Mesh
from skin import Skin, line

DARK, RUBBER, CHROME, FABRIC, LINING = "#2b2f38", "#23262e", "#c9ced6", "#5a5148", "#4b4f58"
WHITE = "#ffffff"


class Hull:
    """Drawn by lines over z: where its middle is, and half its width and height. `boxy` 2 is an ellipse, more has
    fuller corners."""

    corners = 20

    def __init__(self, middle, width, height, boxy=2.4):
        self.middle, self.width, self.height, self.boxy = middle, width, height, boxy

    @staticmethod
    def soft(points, z):
        """Like line, without its bends."""
        return sum(line(points, z + away) * weight for away, weight in ((-0.16, 1), (-0.08, 2), (0, 3), (0.08, 2), (0.16, 1))) / 9

    def at(self, z, corner, part=1.0):
        angle = 2 * math.pi * (corner + 0.5) / self.corners
        out = lambda value: math.copysign(abs(value) ** (2 / self.boxy), value)
        return (
            self.soft(self.width, z) * out(math.cos(angle)) * part,
            self.soft(self.middle, z) + self.soft(self.height, z) * out(math.sin(angle)) * part,
            z,
        )

    def into(self, zs, choose, lining=None):
        """choose(x, y, z) names the skin of a face by its middle; none leaves a hole. The lining is seen from inside."""
        for z0, z1 in zip(zs, zs[1:]):
            for corner in range(self.corners):
                places = [(z0, corner), (z0, corner + 1), (z1, corner + 1), (z1, corner)]
                face = [self.at(*place) for place in places]
                centre = [sum(values) / 4 for values in zip(*face)]
                inwards = (-centre[0], line(self.middle, centre[2]) - centre[1], 0)
                skin, is_open = choose(*centre)
                skin.face(face, [-value for value in inwards])
                if lining and not is_open and lining[0] < centre[2] < lining[1]:
                    lining[2].face([self.at(*place, part=0.96) for place in places], inwards)
        for z, towards in ((zs[0], -1), (zs[-1], 1)):
            skin, _ = choose(0, line(self.middle, z), z)
            skin.face([self.at(z, corner) for corner in range(self.corners)], (0, 0, towards))


def steps(start, end, count):
    return [start + (end - start) * i / count for i in range(count + 1)]


def chair(mesh, x, y, z):
    mesh.box([0.48, 0.14, 0.48], [x, y - 0.14, z], FABRIC, bevel=0.05)
    mesh.box([0.46, 0.66, 0.12], [x, y - 0.04, z - 0.27], FABRIC, bevel=0.05, turn=[-10, 0, 0])


class Helicopter:
    mast = (0, 2.62, -0.25)
    tail = (0.3, 2.12, -5.75)
    seat = (0.38, 1.02, 0.72)
    hull = Hull(
        middle=[(-5.9, 1.98), (-2.4, 1.78), (-1.2, 1.45), (0, 1.32), (1.2, 1.24), (2.3, 1.02)],
        width=[(-5.9, 0.1), (-2.6, 0.22), (-1.7, 0.55), (-0.8, 0.84), (0.9, 0.84), (1.6, 0.68), (2.15, 0.36), (2.35, 0.12)],
        height=[(-5.9, 0.12), (-2.6, 0.24), (-1.7, 0.48), (-0.8, 0.74), (0.9, 0.76), (1.6, 0.58), (2.15, 0.3), (2.35, 0.1)],
    )

    def body(self, is_police=False):
        """The body, and its glass."""
        mesh, panes = Mesh(), Mesh()
        paint, second, glass, lining = Skin(WHITE, "Paint0"), Skin(WHITE, "Paint1"), Skin("#26323c", "Glass"), Skin(LINING)

        def choose(x, y, z):
            if (0.85 < z < 2.12 and y > 1.02 + 0.12 * (z - 0.85)) or (-0.2 < z < 0.75 and 1.22 < y < 1.86 and abs(x) > 0.5):
                return glass, True
            stripe = 1.12 - 0.06 * z if z > -1.4 else 1.74 - 0.06 * z
            return (second if y < stripe else paint), False

        self.hull.into([*steps(-5.9, -2.0, 8), *steps(-1.8, 2.35, 26)], choose, (-0.9, 2.35, lining))
        for skin in (paint, second, lining):
            skin.into(mesh)
        glass.into(panes)

        # The cabin
        x, y, z = self.seat
        mesh.box([1.3, 0.05, 2.2], [0, 0.74, 0.7], DARK)
        mesh.box([1.1, 0.34, 0.3], [0, 0.86, 1.72], DARK, bevel=0.08)
        mesh.box([0.5, 0.3, 0.16], [0, 1.12, 1.62], DARK, bevel=0.05, turn=[-20, 0, 0])
        mesh.box([1.5, 1.2, 0.08], [0, 0.78, -0.62], LINING)
        for side in (-1, 1):
            chair(mesh, side * x, y, z)
            mesh.cylinder([0.035, 0.42, 0.035], [side * x, 0.78, z + 0.42], RUBBER, sides=6, turn=[-12, 0, 0])

        # The engine behind the mast, its air and its pipes
        mesh.box([0.92, 0.44, 1.9], [0, 1.94, -0.75], WHITE, surface="Paint0", bevel=0.14, taper=[0.72, 0.82])
        mesh.cylinder([0.3, 0.34, 0.3], [0, 2.3, self.mast[2]], DARK, sides=14, taper=[0.6, 0.6])
        for side in (-1, 1):
            mesh.box([0.2, 0.22, 0.1], [side * 0.28, 2.04, 0.2], RUBBER, bevel=0.04)
            mesh.cylinder([0.22, 0.42, 0.22], [side * 0.26, 2.12, -1.6], CHROME, surface="Metal", sides=12, turn=[-78, 0, 0])

        # Fins
        fins = Skin(WHITE, "Paint1")
        fins.bar((0, 2.0, -5.55), (0, 3.02, -6.1), 0.07, 0.62)
        fins.bar((0, 1.9, -5.6), (0, 1.42, -5.85), 0.06, 0.4)
        fins.into(mesh)
        mesh.box([2.1, 0.05, 0.46], [0, 1.9, -4.5], WHITE, surface="Paint1", bevel=0.02)
        for side in (-1, 1):
            mesh.box([0.05, 0.42, 0.46], [side * 1.05, 1.76, -4.5], WHITE, surface="Paint0", bevel=0.02)

        # Skids
        skids = Skin(DARK, "Metal")
        for side in (-1, 1):
            skids.bar((side * 1.08, 0.05, -1.5), (side * 1.08, 0.05, 1.55), 0.1)
            skids.bar((side * 1.08, 0.05, 1.55), (side * 1.08, 0.26, 1.95), 0.09)
            for z in (-0.75, 0.95):
                skids.bar((side * 0.4, 0.66, z), (side * 1.08, 0.08, z), 0.08)
        skids.into(mesh)

        mesh.ball([0.14, 0.1, 0.14], [0, 2.08, -5.95], "#ff5a3a", surface="Lamp", sides=8)
        mesh.box([0.22, 0.1, 0.06], [0, 0.78, 2.12], "#fff6de", surface="Lamp", bevel=0.02)
        for side, colour in ((-1, "#ff4a34"), (1, "#3ad86a")):
            mesh.box([0.05, 0.06, 0.14], [side * 1.08, 2.17, -4.4], colour, surface="Lamp")
        if not is_police:
            for side in (-1, 1):
                mesh.box([0.85, 0.07, 0.5], [side * 1.165, 0.98, -0.2], WHITE, surface="Paint1", bevel=0.02)
        return mesh, panes

    def rotor(self):
        mesh = Mesh()
        mesh.cylinder([0.3, 0.16, 0.3], [0, -0.04, 0], CHROME, surface="Metal", sides=12)
        mesh.cylinder([0.12, 0.2, 0.12], [0, 0.1, 0], DARK, sides=10, taper=[0.5, 0.5])
        for angle in (0, 120, 240):
            x, z = math.sin(math.radians(angle)), math.cos(math.radians(angle))
            for length, near, width, colour in ((0.6, 0.1, 0.1, CHROME), (3.3, 0.7, 0.27, "#353943"), (0.35, 4.0, 0.27, "#e8b84c")):
                away = near + length / 2
                mesh.box([width, 0.035, length], [x * away, 0.04, z * away], colour, turn=[0, angle, 0])
        return mesh

    def tail_rotor(self):
        """Turns about its y axis, as the large one does."""
        mesh = Mesh()
        mesh.cylinder([0.14, 0.12, 0.14], [0, -0.03, 0], CHROME, surface="Metal", sides=10)
        for angle in (0, 120, 240):
            x, z = math.sin(math.radians(angle)), math.cos(math.radians(angle))
            mesh.box([0.13, 0.025, 0.72], [x * 0.38, 0.03, z * 0.38], "#353943", turn=[0, angle, 0])
        return mesh

    def pod(self):
        """Rockets, from where it is held."""
        mesh = Mesh()
        mesh.cylinder([0.4, 1.3, 0.4], [0, 0, -0.65], WHITE, surface="Paint1", sides=14, turn=[90, 0, 0])
        mesh.cylinder([0.36, 0.03, 0.36], [0, 0, 0.65], DARK, sides=14, turn=[90, 0, 0])
        for angle in range(0, 360, 60):
            x, y = 0.11 * math.cos(math.radians(angle)), 0.11 * math.sin(math.radians(angle))
            mesh.cylinder([0.075, 0.05, 0.075], [x, y, 0.65], "#d8382a", sides=8, turn=[90, 0, 0])
        return mesh

    def chin_gun(self):
        mesh = Mesh()
        mesh.ball([0.3, 0.3, 0.3], [0, -0.15, 0], DARK, sides=12)
        for x, y in ((-0.035, 0), (0.035, 0), (0, 0.06)):
            mesh.cylinder([0.035, 0.66, 0.035], [x, y, 0.1], "#8a8f96", surface="Metal", sides=7, turn=[90, 0, 0])
        return mesh

    def search_light(self):
        """Shines along z."""
        mesh = Mesh()
        mesh.cylinder([0.3, 0.3, 0.3], [0, 0, -0.2], DARK, sides=14, turn=[90, 0, 0], taper=[1.15, 1.15])
        mesh.cylinder([0.3, 0.03, 0.3], [0, 0, 0.1], "#fffbe8", surface="Lamp", sides=14, turn=[90, 0, 0])
        return mesh


class Aircraft:
    """A little one with a low wing, for fun."""

    seat = (0, 0.98, -0.25)
    radius, tail_radius = 0.26, 0.15
    nose = (0, 1.2, 2.62)
    axles = [(-0.95, 0.62), (0.95, 0.62), (0, -3.55)]
    hull = Hull(
        middle=[(-4.1, 1.34), (-1.5, 1.2), (0.8, 1.16), (2.55, 1.2)],
        width=[(-4.1, 0.07), (-2.4, 0.28), (-1.0, 0.46), (0.6, 0.5), (1.9, 0.48), (2.35, 0.42), (2.55, 0.3)],
        height=[(-4.1, 0.12), (-2.4, 0.3), (-1.0, 0.44), (0.6, 0.48), (1.9, 0.46), (2.35, 0.4), (2.55, 0.3)],
        boxy=2.3,
    )

    def body(self):
        mesh, panes = Mesh(), Mesh()
        paint, second, lining = Skin(WHITE, "Paint0"), Skin(WHITE, "Paint1"), Skin(LINING)
        hole = Skin(WHITE)  # the cockpit

        def choose(x, y, z):
            if -0.85 < z < 0.62 and y > 1.5 and abs(x) < 0.42:
                return hole, True
            is_stripe = abs(y - line(self.hull.middle, z)) < 0.32 * line(self.hull.height, z)
            return (second if is_stripe or 2.0 < z < 2.2 else paint), False

        self.hull.into([*steps(-4.1, -1.2, 10), *steps(-1.0, 2.55, 22)], choose, (-0.95, 0.75, lining))
        for z, towards in ((-0.85, 1), (0.7, -1)):  # behind the seat, and before the feet
            lining.face([self.hull.at(z, corner, 0.97) for corner in range(Hull.corners)], (0, 0, towards))
        for skin in (paint, second, lining):
            skin.into(mesh)

        canopy = Hull([(-1.3, 1.5), (0.9, 1.5)], [(-1.4, 0.02), (-0.8, 0.36), (0.3, 0.4), (0.85, 0.12)], [(-1.4, 0.04), (-0.75, 0.44), (0.1, 0.48), (0.85, 0.04)], boxy=2)
        glass, frame = Skin("#26323c", "Glass"), Skin(WHITE, "Paint0")
        canopy.into(steps(-1.35, 0.85, 14), lambda x, y, z: ((glass if y > 1.52 else hole), True))
        glass.into(panes)
        for z in (0.34, -0.62):
            for corner in range(10):
                frame.bar(canopy.at(z, corner - 0.5), canopy.at(z, corner + 0.5), 0.035)
        frame.into(mesh)

        chair(mesh, 0, self.seat[1], self.seat[2])
        mesh.box([0.7, 0.3, 0.2], [0, 1.3, 0.6], DARK, bevel=0.05, taper=[0.55, 1])
        mesh.cylinder([0.035, 0.4, 0.035], [0, 0.8, 0.2], RUBBER, sides=6, turn=[-8, 0, 0])

        # Wings, with a slot for what moves
        for side in (-1, 1):
            wing = Skin(WHITE, "Paint0")
            tip = Skin(WHITE, "Paint1")
            self.wing(wing, side, 0.2, 4.3, 0.94, 0.66)
            self.wing(tip, side, 4.3, 4.75, 0.94, 0.66)
            wing.into(mesh)
            tip.into(mesh)
            mesh.box([0.06, 0.07, 0.16], [side * 4.75, 1.12, 0.45], "#ff4a34" if side < 0 else "#3ad86a", surface="Lamp")
            mesh.box([1.3, 0.06, 0.62], [side * 0.72, 1.4, -3.62], WHITE, surface="Paint0", bevel=0.02, taper=[1, 0.9])
        fin = Skin(WHITE, "Paint1")
        outline = [(-4.2, 1.4), (-4.35, 2.3), (-3.95, 2.42), (-3.55, 2.2), (-3.0, 1.48)]
        for x in (-0.035, 0.035):
            fin.face([(x, y, z) for z, y in outline], (x, 0, 0))
        for (z0, y0), (z1, y1) in zip(outline, outline[1:] + outline[:1]):
            fin.outwards([(-0.035, y0, z0), (0.035, y0, z0), (0.035, y1, z1), (-0.035, y1, z1)], (0, 1.9, -3.8))
        fin.into(mesh)

        # Legs, in trousers
        legs = Skin(WHITE, "Paint0")
        for side in (-1, 1):
            legs.bar((side * 0.62, 0.95, 0.55), (side * 0.95, 0.34, 0.62), 0.09, 0.2)
            mesh.ball([0.24, 0.44, 0.86], [side * 0.95, 0.2, 0.56], WHITE, surface="Paint1", sides=14)
        legs.bar((0, 1.24, -3.4), (0, 0.18, -3.55), 0.06)
        legs.into(mesh)
        for side in (-1, 1):
            mesh.cylinder([0.07, 0.4, 0.07], [side * 0.24, 0.84, 1.8], CHROME, surface="Metal", sides=8, turn=[-110, 0, 0])
            mesh.box([0.2, 0.13, 0.05], [side * 0.22, 1.16, 2.52], RUBBER, bevel=0.02)
        return mesh, panes

    @staticmethod
    def wing(skin, side, near, far, height, thin):
        """Thick in front, thin behind; it rises a little outwards."""

        def profile(x):
            part = (x - 0.2) / 4.55
            length, thickness, y = 1.62 - 0.5 * part, 0.2 - 0.09 * part, height + 0.2 * part
            lead = 1.08 - 0.34 * part
            return [(side * x, y + up * thickness, lead - back * length) for back, up in ((0, 0), (0.1, 0.5), (0.4, 0.62), (1, 0.05), (1, -0.02), (0.4, -0.3), (0.08, -0.28))]

        here, there = profile(near), profile(far)
        middle = [(side * (near + far) / 2), height + 0.12, 0.4]
        for i in range(len(here)):
            j = (i + 1) % len(here)
            skin.outwards([here[i], here[j], there[j], there[i]], middle)
        skin.face(there, (side, 0, 0))
        skin.face(here, (-side, 0, 0))

    def aileron(self):
        """Hangs behind the wing on its front edge."""
        mesh = Mesh()
        mesh.box([1.7, 0.045, 0.34], [0, -0.02, -0.17], WHITE, surface="Paint1", bevel=0.015)
        return mesh

    def propeller(self):
        """Turns about z."""
        mesh = Mesh()
        mesh.cylinder([0.36, 0.42, 0.36], [0, 0, -0.08], WHITE, surface="Paint1", sides=16, turn=[90, 0, 0], taper=[0.15, 0.15])
        for angle in (0, 180):
            x, y = math.sin(math.radians(angle)), math.cos(math.radians(angle))
            mesh.box([0.17, 0.72, 0.035], [x * 0.1, y * 0.1, 0.06], "#3a2f28", turn=[0, 18, angle], bevel=0.01, taper=[0.7, 1])
            mesh.box([0.12, 0.16, 0.034], [x * 0.82, y * 0.82, 0.06], "#e8b84c", turn=[0, 18, angle])
        return mesh


def beam():
    """One sheet of a cone of light along z: one metre long, and one wide at its end."""
    mesh, light = Mesh(), Skin(WHITE)
    light.face([(-0.02, 0, 0), (0.02, 0, 0), (0.5, 0, 1), (-0.5, 0, 1)], (0, 1, 0))
    light.into(mesh)
    return mesh
