"""Cars: a shell with wheel arches and doors that open, a cabin with pillars and glass, and what is inside."""
import math

from shapes import Mesh
from skin import Skin, add, line, mul, sub

PLASTIC, DARK, FABRIC, TRIM = "#3b3f48", "#24272e", "#5a5148", "#6e6458"
CHROME = "#c9ced6"
HOUSING = "#17181c"  # round the wheels
SILL = 0.24  # the lower edge of a car

# What shapes are made of.
METAL = {"colour": CHROME, "surface": "Metal"}
PAINT = {"colour": "#ffffff", "surface": "Paint0"}


def window():
    return Skin("#26323c", "Glass")


def exhaust(mesh, width, length, at):
    mesh.cylinder([width, length, width], at, **METAL, turn=[90, 0, 0])


class Car:
    """All shapes are described by lines (z, y) seen from the side, and the half width (z, x) seen from above."""

    wheel_radius = 0.33
    wheel_width = 0.22
    track = 0.77  # half the distance between two wheels of an axle
    axles = (1.35, -1.35)
    load_axles = ()  # more of them, below a load
    seat = (0.36, 0.5, -0.12)  # the middle of the driver's cushion
    seat_rows = (0,)  # how far each is behind the driver's
    door = (0.72, -0.42)  # front and rear edge
    doors = 1
    pillars = ()  # z where the roof is held between the windscreen and the rear window
    roof_width = 0.58
    second_colour = False
    tyres = "Car"  # the look of its wheels
    floor = 0.34  # where the driver's feet are
    has_beacons = False
    beacons_at = (0, 1.47, -0.3)
    gun_at = None
    is_open = False  # whether people sit under the sky
    chrome = None  # a strip along each side: rear and front end, half width, lower edge

    def __init__(self):
        self.length = self.half[-1][0] - self.half[0][0]
        self.width = 2 * max(x for _, x in self.half)
        self.nose, self.rear = self.half[-1][0], self.half[0][0]

    def solids(self):
        """The boxes that others run into: size and middle of each."""
        width, length, middle = self.width, self.nose - self.rear, (self.nose + self.rear) / 2
        deck, top, (front, rear) = line(self.deck, 0), self.roof_height, self.roof
        return [
            ([width - 0.08, deck - 0.32, length * 0.8], [0, (deck + 0.32) / 2, middle]),
            ([width - 0.3, deck - 0.5, length - 0.04], [0, (deck + 0.42) / 2, middle]),
            ([self.roof_width * 2 + 0.12, top - deck, front - rear + 0.4], [0, (top + deck) / 2, (front + rear) / 2]),
        ]

    def ramp(self):
        """For wheels of others to drive up."""
        return None

    def brake_lamps(self):
        tail = line(self.deck, self.rear)
        return [(side * (self.half[0][1] - 0.2), tail - 0.15, self.rear - 0.08) for side in (-1, 1)]

    # The shell

    def upper_paint(self):
        """Of the roof and the doors."""
        return Skin("#ffffff", "Paint1" if self.second_colour else "Paint0")

    def arch(self, z):
        """The height of the body's lower edge."""
        radius = self.wheel_radius + 0.07
        lower = SILL
        for axle in self.axles:
            reach = radius**2 - (z - axle) ** 2
            if reach > 0:
                lower = max(lower, self.wheel_radius + math.sqrt(reach))
        return lower

    def section(self, z):
        """From the lower edge over the side to the middle of the top."""
        half, deck = line(self.half, z), line(self.deck, z)
        bottom = self.arch(z)
        shoulder = max(deck - 0.09, bottom + 0.03)
        waist = max(bottom + 0.02, min(0.52, shoulder - 0.02))
        crown = 0.035 * min(1, half)
        return [
            (half - 0.035, bottom),
            (half, bottom + 0.02),
            (half + 0.012, waist),
            (half - 0.025, shoulder),
            (half - 0.085, deck),
            (half * 0.45, deck + crown),
            (0, deck + crown * 1.25),
        ]

    def stations(self):
        radius = self.wheel_radius + 0.07
        places = {z for z, _ in self.half} | {z for z, _ in self.deck} | set(self.door) | set(self.cabin)
        for axle in self.axles:
            places |= {axle + radius * math.cos(math.radians(angle)) for angle in range(0, 181, 15)}
            places |= {axle + radius + 0.001, axle - radius - 0.001}
        front, rear = self.half[-1][0], self.half[0][0]
        ordered = []
        for z in sorted(place for place in places if rear <= place <= front):
            if not ordered or z - ordered[-1] > 0.0005:
                ordered.append(z)
        return ordered

    def shell(self):
        """The body and each door as skins."""
        paint = Skin("#ffffff", "Paint0")
        lower, lining = Skin(PLASTIC), Skin(HOUSING)
        doors = {side: (self.upper_paint(), Skin(PLASTIC)) for side in (-1, 1)}
        stations = self.stations()
        cabin_rear, cabin_front = min(self.cabin), max(self.cabin)
        door_front, door_rear = self.door
        for z0, z1 in zip(stations, stations[1:]):
            middle = (z0 + z1) / 2
            here, there = self.section(z0), self.section(z1)
            is_cabin = cabin_rear < middle < cabin_front
            is_door = self.doors and door_rear < middle < door_front
            for side in (-1, 1):
                for band in range(len(here) - 1):
                    if is_cabin and band >= 4:
                        continue
                    corners = [(*here[band], z0), (*here[band + 1], z0), (*there[band + 1], z1), (*there[band], z1)]
                    corners = [(x * side, y, z) for x, y, z in corners]
                    if is_door:
                        skin = doors[side][0 if band else 1]
                    else:
                        skin = paint if band else lower
                    skin.face(corners, (side * (1 if band < 3 else 0.01), 0.1 if band < 3 else 1, 0))
            self.wheel_housing(lining, z0, z1)
        for z, towards in ((stations[0], -1), (stations[-1], 1)):
            section = self.section(z)
            for (x0, y0), (x1, y1) in zip(section, section[1:]):
                skin = paint if y0 >= 0.42 else lower
                skin.face([(x0, y0, z), (x1, y1, z), (-x1, y1, z), (-x0, y0, z)], (0, 0, towards))
        return paint, lower, lining, doors

    def wheel_housing(self, skin, z0, z1, towards=1):
        """Closes the body above the wheels. It is seen from them, or from inside."""
        if self.arch((z0 + z1) / 2) <= SILL:
            return
        inner = self.track - self.wheel_width / 2 - 0.12
        for side in (-1, 1):
            edge = [(side * (line(self.half, z) - 0.035), self.arch(z), z) for z in (z0, z1)]
            inside = [(side * inner, y, z) for _, y, z in edge]
            floor = [(side * inner, SILL, z) for z in (z0, z1)]
            skin.face([edge[0], edge[1], inside[1], inside[0]], (0, -towards, 0))
            skin.face([inside[0], inside[1], floor[1], floor[0]], (side * towards, 0, 0))

    # The cabin

    def roof_edge(self, z):
        """Where the roof ends at its side."""
        front, rear = self.roof
        z = min(max(z, rear), front)
        bow = 0.05 * (1 - ((z - (front + rear) / 2) / ((front - rear) / 2)) ** 2)
        return self.roof_width, self.roof_height + bow - 0.03, z

    def belt(self, z):
        """The lower edge of the windows."""
        return line(self.half, z) - 0.1, line(self.deck, z), z

    def greenhouse(self):
        paint = self.upper_paint()
        lining = Skin("#b8b0a2")
        glass = window()
        door_glass = {side: window() for side in (-1, 1)}
        front, rear = self.roof
        steps = [front + (rear - front) * i / 6 for i in range(7)]

        def across(z, up=0.0):
            x, y, z = self.roof_edge(z)
            return [(x * part, y + 0.05 * (1 - part * part) ** 0.7 + up, z) for part in (-1, -0.86, -0.45, 0, 0.45, 0.86, 1)]

        for z0, z1 in zip(steps, steps[1:]):
            for up, skin, towards in ((0.0, paint, 1), (-0.03, lining, -1)):
                here, there = across(z0, up), across(z1, up)
                for i in range(6):
                    skin.face([here[i], here[i + 1], there[i + 1], there[i]], (0, towards, 0))

        screen, back = max(self.cabin), min(self.cabin)
        for side in (-1, 1):

            def right(place):
                return (place[0] * side, place[1], place[2])

            paint.bar(right(self.belt(screen)), right(self.roof_edge(front)), 0.06)
            paint.bar(right(self.belt(back)), right(self.roof_edge(rear)), 0.08)
            for z0, z1 in zip(steps[::2], steps[2::2]):  # the roof is arched
                paint.bar(right(self.roof_edge(z0)), right(self.roof_edge(z1)), 0.05)
            holds = [screen, *self.pillars, back]
            for z in self.pillars:
                paint.bar(right(self.belt(z)), right(self.roof_edge(z)), 0.07)
            for z0, z1 in zip(holds, holds[1:]):
                in_door = self.doors and self.door[1] - 0.05 <= (z0 + z1) / 2 <= self.door[0] + 0.05
                pane = door_glass[side] if in_door else glass
                pane.face([right(self.belt(z0)), right(self.belt(z1)), right(self.roof_edge(z1)), right(self.roof_edge(z0))], (side, 0.2, 0))
        for z, edge, towards in ((screen, front, 1), (back, rear, -1)):
            low, high = self.belt(z), self.roof_edge(edge)
            panes = 4
            for i in range(panes):
                a, b = (2 * i / panes - 1), (2 * (i + 1) / panes - 1)
                bend = lambda part: 0.06 * (1 - part * part) * towards
                glass.face(
                    [
                        (low[0] * a, low[1] + 0.02, low[2] + bend(a)),
                        (low[0] * b, low[1] + 0.02, low[2] + bend(b)),
                        (high[0] * b, high[1] + 0.03, high[2] + bend(b) * 0.3),
                        (high[0] * a, high[1] + 0.03, high[2] + bend(a) * 0.3),
                    ],
                    (0, 0.5, towards),
                )
        return paint, lining, glass, door_glass

    # What is inside, and lamps

    def interior(self, mesh, lining):
        back, front = min(self.cabin), max(self.cabin)
        inner = self.lined(0)
        deck = line(self.deck, front)
        mesh.box([inner * 2 + 0.02, 0.05, front - back - 0.02], [0, SILL + 0.02, (front + back) / 2], DARK)
        # Under the bonnet and the boot, between the wheels. What fills the boot ends behind the lining.
        nose, tail = self.half[-1][0] - 0.12, self.half[0][0] + 0.12
        for z0, z1 in ((front, nose), (tail, back - 0.03)):
            if z1 - z0 > 0.1:
                height = min(line(self.deck, z0), line(self.deck, z1)) - SILL - 0.06
                mesh.box([(self.track - self.wheel_width / 2) * 2 - 0.16, height, z1 - z0], [0, SILL, (z0 + z1) / 2], DARK)
        mesh.box([inner * 2, 0.3, 0.34], [0, deck - 0.3, front - 0.2], DARK, bevel=0.06)
        for skin in lining:
            skin.into(mesh)
        x, y, z = self.seat
        cushion = max(y - 0.16, SILL)
        for row in self.seat_rows:
            for side in (-1, 1):
                mesh.box([0.5, y - cushion, 0.5], [side * x, cushion, z + row], FABRIC, bevel=min(0.05, (y - cushion) / 3))
                mesh.box([0.48, 0.62, 0.13], [side * x, y - 0.06, z + row - 0.27], FABRIC, bevel=0.05, turn=[-12, 0, 0], taper=[0.85, 0.9])
                mesh.box([0.25, 0.17, 0.09], [side * x, y + 0.54, z + row - 0.41], FABRIC, bevel=0.04)

    def lined(self, z):
        """How far the lining is from the middle."""
        return line(self.half, z) - 0.13

    def lining(self):
        """The inside of the body and of each door up to the windows, their edges, and what hides the seats behind the wheels."""
        inside, outside = Skin(TRIM), Skin(HOUSING)
        doors = {side: (Skin(TRIM), Skin(HOUSING)) for side in (-1, 1)}
        stations = [z for z in self.stations() if min(self.cabin) <= z <= max(self.cabin)]
        door_front, door_rear = self.door
        for z0, z1 in zip(stations, stations[1:]):
            self.wheel_housing(inside, z0, z1, -1)
        for side in (-1, 1):

            def across(z, floor):
                places = (self.section(z)[0][0], floor), (self.lined(z), floor), (self.lined(z), line(self.deck, z)), self.belt(z)[:2]
                return [(side * x, y, z) for x, y in places]

            for z0, z1 in zip(stations, stations[1:]):
                middle = (z0 + z1) / 2
                is_door = door_rear < middle < door_front
                skin = doors[side][0] if is_door else inside
                floors = [self.arch(z) + 0.01 if is_door else SILL for z in (z0, z1)]  # a closed door is above the wheel's housing
                (sill0, floor0, top0, belt0), (sill1, floor1, top1, belt1) = across(z0, floors[0]), across(z1, floors[1])
                skin.face([floor0, top0, top1, floor1], (-side, 0, 0))
                skin.face([top0, belt0, belt1, top1], (0, 1, 0))
                if is_door:
                    doors[side][1].face([floor0, sill0, sill1, floor1], (0, -1, 0))
                elif self.arch(middle) > SILL:
                    outside.face([floor0, top0, top1, floor1], (side, 0, 0))
            for z, towards in ((door_front, -1), (door_rear, 1)):
                edge = [*self.section(z)[:5], (self.lined(z), line(self.deck, z)), (self.lined(z), self.arch(z))]
                for skin, way in ((inside, towards), (doors[side][0], -towards)):
                    skin.face([(side * x, y, z) for x, y in edge], (0, 0, way))
        back = min(self.cabin)
        x, top = self.lined(back), line(self.deck, back)
        inside.face([(-x, SILL, back), (x, SILL, back), (x, top, back), (-x, top, back)], (0, 0, 1))
        return (inside, outside), doors

    def face(self, mesh):
        """Lamps, grille, bumpers and plates."""
        front, rear = self.half[-1][0], self.half[0][0]
        x, nose, tail = self.half[-1][1], line(self.deck, front), line(self.deck, rear)
        for side in (-1, 1):
            mesh.box([0.36, 0.13, 0.1], [side * (x - 0.21), nose - 0.2, front - 0.03], "#fff6de", surface="Lamp", bevel=0.03, turn=[0, side * 8, 0])
            mesh.box([0.34, 0.13, 0.08], [side * (self.half[0][1] - 0.2), tail - 0.22, rear + 0.02], "#d8382a", surface="Lamp", bevel=0.03)
        mesh.box([x * 0.85, 0.12, 0.06], [0, nose - 0.2, front - 0.02], DARK, bevel=0.02)
        mesh.box([x * 2 - 0.1, 0.16, 0.14], [0, 0.29, front - 0.04], PLASTIC, bevel=0.05)
        mesh.box([self.half[0][1] * 2 - 0.1, 0.17, 0.14], [0, 0.29, rear + 0.04], PLASTIC, bevel=0.05)
        mesh.box([0.46, 0.11, 0.03], [0, 0.32, front + 0.03], "#f4f1e6")
        mesh.box([0.46, 0.11, 0.03], [0, tail - 0.36, rear - 0.015], "#f4f1e6")
        if self.has_beacons:
            _, up, z = self.beacons_at
            for side, colour in ((-1, "#8f2a2e"), (1, "#2a4a8f")):  # while they are off; lit ones hide them
                mesh.box([0.46, 0.11, 0.18], [side * 0.36, up, z], colour, bevel=0.03)

    def more(self, mesh):
        """What only some have."""

    def strip(self, mesh, rear, front, sides=(-1, 1), at=(0, 0, 0)):
        """The chrome between two places: a door takes its part along."""
        if not self.chrome:
            return
        z0, z1, x, y = self.chrome
        z0, z1 = max(z0, rear), min(z1, front)
        for side in sides:
            mesh.box([0.02, 0.05, z1 - z0], sub([side * x, y, (z0 + z1) / 2], at), **METAL)

    def meshes(self):
        """By the name of the part. Doors have their hinge as origin."""
        paint, lower, housing, doors = self.shell()
        roof, ceiling, glass, door_glass = self.greenhouse()
        lining, door_lining = self.lining()
        body, panes = Mesh(), Mesh()
        for skin in (paint, lower, housing, roof, ceiling):
            skin.into(body)
        self.interior(body, lining)
        self.face(body)
        self.more(body)
        front, rear = self.door
        self.strip(body, self.rear, rear)
        self.strip(body, front, self.nose)
        glass.into(panes)
        result = {"Body": body, "Glass": panes}
        for side, name in ((-1, "LeftDoor"), (1, "RightDoor")):
            if not self.doors:
                continue
            mesh, pane = Mesh(), Mesh()
            at = self.hinge(side)
            for skin in (*doors[side], *door_lining[side]):
                skin.into(mesh, at)
            self.strip(mesh, rear, front, [side], at)
            middle = (front + rear) / 2
            bottom, top = self.arch(middle), line(self.deck, middle) - 0.03
            mesh.box([0.07, 0.05, 0.4], [side * (self.lined(middle) - 0.02) - at[0], bottom + (top - bottom) * 0.65 - at[1], middle - at[2]], DARK, bevel=0.015)
            mesh.box([0.03, 0.035, 0.15], [side * (line(self.half, rear) + 0.01) - at[0], line(self.deck, rear) - 0.2 - at[1], rear + 0.16 - at[2]], **METAL)
            mesh.box([0.1, 0.04, 0.04], [side * (line(self.half, front) - 0.04) - at[0], line(self.deck, front) + 0.005 - at[1], front - 0.12 - at[2]], DARK)
            mesh.box([0.16, 0.11, 0.09], [side * (line(self.half, front) + 0.05) - at[0], line(self.deck, front) + 0.03 - at[1], front - 0.12 - at[2]], **PAINT, bevel=0.03)
            door_glass[side].into(pane, at)
            result[name], result[name + "Glass"] = mesh, pane
        return result

    def parked(self):
        """All in one mesh, for the many that nobody can get into. One can't look inside."""
        mesh = Mesh()
        paint, lower, housing, doors = self.shell()
        roof, _, glass, door_glass = self.greenhouse()
        for skin in (paint, lower, housing, roof, glass, *doors[-1], *doors[1], door_glass[-1], door_glass[1]):
            skin.into(mesh)
        if self.is_open:  # its seats, as they look from afar
            back, front = min(self.cabin), max(self.cabin)
            mesh.box([self.belt(0)[0] * 2, self.belt(0)[1] - SILL - 0.05, front - back - 0.2], [0, SILL, (front + back) / 2], FABRIC)
        self.face(mesh)
        self.more(mesh)
        self.strip(mesh, self.rear, self.nose)
        for x in (-1, 1):
            for z in (*self.axles, *self.load_axles):
                size, width = self.wheel_radius * 2, self.wheel_width
                for part, colour, sides, out in ((1, "#23262e", 14, 0), (0.62, "#c4c9d0", 8, 0.01)):
                    mesh.cylinder(
                        [size * part, width, size * part], [x * (self.track - width / 2 + out), self.wheel_radius, z],
                        colour, sides=sides, turn=[0, 0, -90 * x], surface="Metal" if out else None,
                    )
        return mesh

    def colliders(self):
        """One can climb the bonnet, and from there the roof."""
        deck = line(self.deck, self.axles[0])
        front, rear = ((roof + cabin) / 2 for roof, cabin in zip(self.roof, self.cabin))
        low = {"class": "BoxCollider", "centre": [0, deck / 2, 0], "size": [self.width, deck, self.length]}
        height = self.roof_height - deck
        roof = {"class": "BoxCollider", "centre": [0, deck + height / 2, (front + rear) / 2], "size": [self.roof_width * 2, height, front - rear]}
        return [low, roof]

    def hinge(self, side):
        z = self.door[0]
        return [side * (line(self.half, z) - 0.02), 0, z]


class Sedan(Car):
    half = [(-2.25, 0.74), (-2.1, 0.83), (-1.5, 0.89), (1.4, 0.89), (2.0, 0.82), (2.25, 0.68)]
    deck = [(-2.25, 0.86), (-2.0, 0.93), (-1.35, 0.96), (0.95, 0.93), (1.9, 0.82), (2.25, 0.7)]
    cabin = (1.02, -1.55)
    roof = (0.28, -0.95)
    roof_height = 1.43
    pillars = (-0.4,)
    seat_rows = (0, -0.82)


class Hatchback(Car):
    half = [(-1.85, 0.76), (-1.7, 0.83), (-1.2, 0.86), (1.2, 0.86), (1.7, 0.8), (1.92, 0.66)]
    deck = [(-1.85, 0.94), (-1.6, 0.98), (0.9, 0.95), (1.6, 0.84), (1.92, 0.72)]
    cabin = (0.98, -1.72)
    roof = (0.3, -1.35)
    roof_height = 1.5
    pillars = (-0.42,)
    axles = (1.2, -1.2)
    track = 0.74
    seat_rows = (0, -0.8)


class Sport(Car):
    half = [(-2.1, 0.84), (-1.9, 0.92), (-1.3, 0.96), (-0.4, 0.91), (1.2, 0.93), (1.8, 0.88), (2.2, 0.66)]
    deck = [(-2.1, 0.86), (-1.8, 0.9), (-1.2, 0.88), (0.7, 0.8), (1.6, 0.75), (2.2, 0.5)]
    cabin = (0.85, -1.3)
    roof = (-0.05, -0.6)
    roof_height = 1.2
    pillars = (-0.5,)
    axles = (1.32, -1.28)
    wheel_radius = 0.34
    wheel_width = 0.27
    track = 0.8
    seat = (0.36, 0.3, -0.26)
    door = (0.68, -0.52)
    roof_width = 0.54

    def more(self, mesh):
        mesh.box([1.62, 0.04, 0.26], [0, 1.08, -1.95], **PAINT, bevel=0.015, turn=[-6, 0, 0])
        for side in (-1, 1):
            mesh.box([0.05, 0.2, 0.18], [side * 0.6, 0.88, -1.92], DARK)
            exhaust(mesh, 0.1, 0.1, [side * 0.45, 0.31, -2.16])


class Taxi(Sedan):
    def more(self, mesh):
        mesh.box([0.62, 0.17, 0.22], [0, 1.5, -0.3], "#ffe9a0", surface="Lamp", bevel=0.04)
        for side in (-1, 1):
            for z, count in ((-1.05, 5), (0.79, 3)):  # between doors and wheels
                mesh.box([0.01, 0.07, 0.07], [side * 0.9, 0.66, z], DARK, repeat=[1, 1, count], step=[0, 0, 0.14])


class Police(Sedan):
    second_colour = True
    has_beacons = True


class Van(Car):
    """Tall, with a sliding load behind one row of seats."""

    half = [(-2.5, 0.9), (-2.4, 0.95), (1.8, 0.95), (2.2, 0.88), (2.42, 0.72)]
    deck = [(-2.5, 1.2), (1.35, 1.18), (1.9, 1.02), (2.42, 0.84)]
    cabin = (1.5, -2.46)
    roof = (0.75, -2.42)
    roof_height = 2.02
    pillars = (-0.2,)
    axles = (1.55, -1.5)
    wheel_radius = 0.36
    track = 0.8
    seat = (0.42, 0.74, 0.25)
    door = (1.2, -0.2)
    roof_width = 0.82


class Pickup(Car):
    """A load bed behind one row of seats."""

    half = [(-2.55, 0.88), (-2.45, 0.95), (1.5, 0.95), (2.1, 0.9), (2.5, 0.78)]
    deck = [(-2.55, 1.04), (-0.65, 1.05), (1.1, 1.06), (2.1, 0.98), (2.5, 0.86)]
    cabin = (1.12, -0.62)
    roof = (0.5, -0.52)
    roof_height = 1.72
    pillars = (-0.3,)
    axles = (1.55, -1.6)
    wheel_radius = 0.38
    wheel_width = 0.26
    track = 0.8
    seat = (0.4, 0.68, 0.08)
    door = (0.95, -0.3)
    roof_width = 0.66

    def more(self, mesh):
        mesh.box([1.6, 0.05, 1.75], [0, 1.07, -1.6], DARK)
        for x in (-0.86, 0.86):
            mesh.box([0.1, 0.16, 1.85], [x, 1.0, -1.6], **PAINT, bevel=0.02)
        mesh.box([1.8, 0.16, 0.1], [0, 1.0, -2.48], **PAINT, bevel=0.02)
        for z in (-1.1, -1.6, -2.1):
            mesh.box([1.5, 0.02, 0.05], [0, 1.11, z], PLASTIC)


class Estate(Sedan):
    """Its roof goes on to the rear, and carries a rack."""

    deck = [(-2.25, 0.94), (0.95, 0.93), (1.9, 0.82), (2.25, 0.7)]
    cabin = (1.02, -2.18)
    roof = (0.28, -1.85)
    roof_height = 1.47
    pillars = (-0.4, -1.3)

    def more(self, mesh):
        for side in (-1, 1):
            mesh.box([0.04, 0.05, 1.9], [side * 0.5, 1.53, -0.8], **METAL)
            mesh.box([0.04, 0.08, 0.06], [side * 0.5, 1.46, -1.65], **METAL, repeat=[1, 1, 3], step=[0, 0, 0.85])


class Muscle(Car):
    """A long bonnet over a big engine, and two stripes."""

    half = [(-2.3, 0.8), (-2.1, 0.91), (-1.3, 0.95), (-0.4, 0.91), (1.5, 0.92), (2.1, 0.88), (2.4, 0.8)]
    deck = [(-2.3, 0.9), (-1.3, 0.97), (0.6, 0.95), (2.1, 0.9), (2.4, 0.8)]
    cabin = (0.62, -1.75)
    roof = (0.0, -0.85)
    roof_height = 1.36
    pillars = (-0.6,)
    axles = (1.5, -1.35)
    wheel_radius = 0.35
    wheel_width = 0.28
    track = 0.79
    seat = (0.38, 0.42, -0.42)
    door = (0.4, -0.68)
    stripes = "#ffffff"

    def more(self, mesh):
        mesh.box([0.62, 0.13, 0.66], [0, 0.94, 1.3], DARK, bevel=0.05, taper=[0.85, 0.7])
        for side in (-1, 1):
            for length, up, z, tilt in ((1.3, 0.975, 1.35, 2.5), (0.85, 1.415, -0.42, 0)):
                mesh.box([0.2, 0.015, length], [side * 0.2, up, z], self.stripes, surface="Paint1", turn=[tilt, 0, 0])
            exhaust(mesh, 0.11, 0.14, [side * 0.55, 0.3, -2.28])
        mesh.box([1.5, 0.06, 0.2], [0, 0.99, -2.12], **PAINT, bevel=0.02, turn=[-10, 0, 0])


class Interceptor(Muscle):
    """What the police follow the fastest with."""

    second_colour = True
    has_beacons = True
    beacons_at = (0, 1.42, -0.4)

    def more(self, mesh):
        for side in (-1, 1):
            mesh.box([0.06, 0.4, 0.06], [side * 0.4, 0.42, 2.46], **METAL)
        mesh.box([1.1, 0.07, 0.07], [0, 0.52, 2.47], **METAL)
        mesh.box([1.1, 0.07, 0.07], [0, 0.74, 2.47], **METAL)


class Jeep(Car):
    """Upright, high above its wheels, with a spare one at the back."""

    half = [(-1.95, 0.84), (-1.88, 0.9), (1.75, 0.9), (1.95, 0.84)]
    deck = [(-1.95, 1.12), (0.75, 1.14), (1.9, 1.08), (1.95, 1.04)]
    cabin = (0.85, -1.9)
    roof = (0.62, -1.84)
    roof_height = 1.88
    pillars = (-0.35, -1.15)
    axles = (1.25, -1.2)
    wheel_radius = 0.42
    wheel_width = 0.3
    track = 0.78
    seat = (0.38, 0.74, -0.08)
    seat_rows = (0, -0.95)
    door = (0.72, -0.4)
    roof_width = 0.74
    floor = 0.5

    def more(self, mesh):
        mesh.cylinder([0.76, 0.24, 0.76], [0, 1.0, -1.97], "#23262e", sides=18, turn=[-90, 0, 0], bevel=0.04)
        mesh.cylinder([0.44, 0.02, 0.44], [0, 1.0, -2.22], **METAL, sides=12, turn=[-90, 0, 0])
        for side in (-1, 1):
            mesh.box([0.07, 0.5, 0.07], [side * 0.42, 0.44, 2.02], DARK)
            mesh.box([0.2, 0.05, 1.5], [side * 0.92, 0.18, 0.02], DARK, bevel=0.02)  # below the doors
            mesh.box([0.06, 0.07, 1.9], [side * 0.62, 1.93, -0.65], DARK)
        mesh.box([1.2, 0.07, 0.07], [0, 0.9, 2.02], DARK)
        mesh.box([1.24, 0.05, 0.06], [0, 1.95, -1.4], DARK, repeat=[1, 1, 4], step=[0, 0, 0.5])


class PoliceJeep(Jeep):
    second_colour = True
    has_beacons = True
    beacons_at = (0, 1.9, 0.45)
    gun_at = (0, 2.12, -0.75)


class Coupe(Car):
    """Low and smooth, for two who are in no hurry to get out."""

    half = [(-2.15, 0.76), (-1.95, 0.86), (-1.3, 0.92), (1.35, 0.9), (1.95, 0.84), (2.25, 0.66)]
    deck = [(-2.15, 0.88), (-1.7, 0.95), (0.85, 0.9), (1.8, 0.78), (2.25, 0.62)]
    cabin = (0.92, -1.85)
    roof = (0.1, -0.75)
    roof_height = 1.34
    pillars = (-0.5,)
    axles = (1.36, -1.3)
    wheel_radius = 0.34
    wheel_width = 0.25
    track = 0.78
    seat = (0.36, 0.4, -0.22)
    door = (0.72, -0.54)

    def more(self, mesh):
        for side in (-1, 1):
            exhaust(mesh, 0.09, 0.1, [side * 0.5, 0.3, -2.14])


class Convertible(Coupe):
    """The same without a roof, which lies folded behind the seats."""

    cabin = (0.92, -0.95)
    is_open = True

    def greenhouse(self):
        frame, lining, glass = Skin("#ffffff", "Paint0"), Skin("#b8b0a2"), window()
        belt, top = self.belt(0.92), (0.6, 1.24, 0.34)
        corners = [(side * x, y, z) for side in (-1, 1) for x, y, z in (belt, top)]
        frame.bar(corners[0], corners[1], 0.05)
        frame.bar(corners[2], corners[3], 0.05)
        frame.bar(corners[1], corners[3], 0.04)
        glass.face([corners[0], corners[1], corners[3], corners[2]], (0, 0.5, 1))
        return frame, lining, glass, {side: window() for side in (-1, 1)}

    def solids(self):
        return super().solids()[:2] + [([1.2, 0.3, 0.1], [0, 1.05, 0.6])]

    def colliders(self):
        return super().colliders()[:1]

    def more(self, mesh):
        super().more(mesh)
        mesh.box([1.3, 0.16, 0.5], [0, 0.92, -1.18], "#5a4638", bevel=0.07)
        for side in (-1, 1):
            mesh.cylinder([0.34, 0.04, 0.34], [side * 0.36, 1.0, -0.86], **METAL, sides=12, turn=[90, 0, 0])


class OldTimer(Car):
    """Round as cars were once, with a lot of chrome and fins."""

    half = [(-2.5, 0.74), (-2.3, 0.86), (-1.4, 0.92), (1.5, 0.92), (2.2, 0.88), (2.45, 0.74)]
    deck = [(-2.5, 0.92), (-2.2, 0.99), (-1.5, 1.0), (0.85, 1.0), (1.9, 0.98), (2.3, 0.92), (2.45, 0.8)]
    cabin = (0.95, -1.45)
    roof = (0.42, -0.95)
    roof_height = 1.54
    pillars = (-0.35,)
    axles = (1.5, -1.4)
    wheel_radius = 0.35
    seat = (0.38, 0.55, -0.1)
    seat_rows = (0, -0.82)
    chrome = (-1.05, 1.15, 0.935, 0.62)  # between the wheels

    def more(self, mesh):
        for side in (-1, 1):
            mesh.box([0.07, 0.24, 1.1], [side * 0.74, 0.92, -1.9], **PAINT, bevel=0.02, turn=[8, 0, 0])
            mesh.cylinder([0.13, 0.1, 0.13], [side * 0.7, 0.96, -2.44], "#d8382a", surface="Lamp", turn=[-90, 0, 0])
            mesh.ball([0.26, 0.26, 0.14], [side * 0.56, 0.62, 2.4], **METAL, sides=12)
        mesh.box([1.6, 0.14, 0.12], [0, 0.4, 2.5], **METAL, bevel=0.05)
        mesh.box([1.6, 0.14, 0.12], [0, 0.4, -2.54], **METAL, bevel=0.05)
        mesh.box([0.9, 0.03, 0.04], [0, 0.58, 2.46], **METAL, repeat=[1, 3, 1], step=[0, 0.07, 0])


class Ambulance(Van):
    """White with a green stripe, and a cross on each side."""

    has_beacons = True
    beacons_at = (0, 2.03, 0.5)

    def more(self, mesh):
        for side in (-1, 1):
            mesh.box([0.02, 0.2, 2.02], [side * 0.965, 0.78, -1.24], "#2f9a66")  # behind the door
            for width, height in ((0.16, 0.5), (0.5, 0.16)):
                mesh.box([0.02, height, width], [side * 0.885, 1.58 - height / 2, -1.3], "#2f9a66", turn=[0, 0, side * 6])
        for width, height in ((0.14, 0.44), (0.44, 0.14)):
            mesh.box([width, height, 0.02], [0, 0.98 - height / 2, -2.53], "#2f9a66")
        mesh.box([1.5, 0.1, 0.3], [0, 2.05, -2.1], **PAINT, bevel=0.03)
