"""A lorry: a short cab over the engine, and a box for its load."""
import math

from cars import DARK, METAL, PAINT, PLASTIC, Car


class Truck(Car):
    half = [(-0.05, 1.08), (0.05, 1.12), (1.6, 1.12), (1.95, 1.08), (2.05, 0.98)]
    deck = [(-0.05, 1.62), (1.7, 1.58), (2.05, 1.46)]
    cabin = (1.98, 0.0)
    roof = (1.72, 0.05)
    roof_height = 2.62
    pillars = (0.62,)
    axles = (1.05,)
    load_axles = (-3.6,)
    wheel_radius = 0.5
    wheel_width = 0.32
    track = 0.94
    seat = (0.5, 1.14, 0.72)
    door = (1.66, 0.58)
    roof_width = 1.02
    tyres = "Truck"
    floor = 0.64
    load = (-0.25, -5.1)

    def __init__(self):
        super().__init__()
        self.rear = self.load[1]

    def solids(self):
        length, middle = self.nose - self.rear, (self.nose + self.rear) / 2
        return [
            ([2.2, 2.1, self.nose + 0.2], [0, 1.55, (self.nose - 0.2) / 2]),
            ([2.34, 2.5, 4.9], [0, 2.1, -2.65]),
            ([1.2, 0.5, length - 0.2], [0, 0.75, middle]),
        ]

    def brake_lamps(self):
        return [(side * 0.93, 0.83, self.rear - 0.12) for side in (-1, 1)]

    def more(self, mesh):
        front, rear = self.load
        length, middle = front - rear, (front + rear) / 2
        mesh.box([0.9, 0.22, length + 0.6], [0, 0.62, middle + 0.2], DARK)
        mesh.box([2.34, 2.35, length], [0, 0.98, middle], "#ffffff", surface="Paint1", bevel=0.06)
        mesh.box([2.38, 0.12, length + 0.04], [0, 0.94, middle], PLASTIC)
        mesh.box([2.4, 0.42, length - 0.6], [0, 2.0, middle], **PAINT)
        for x in (-0.58, 0.58):
            mesh.box([1.1, 2.1, 0.03], [x, 1.1, rear - 0.01], "#e8e4da", bevel=0.01)
            mesh.box([0.04, 1.9, 0.05], [x * 0.25, 1.2, rear - 0.04], **METAL)
            mesh.box([0.3, 0.14, 0.05], [x * 1.6, 0.76, rear - 0.02], "#d8382a", surface="Lamp")
            mesh.box([0.05, 0.46, 0.5], [x * 1.95, 0.5, -1.6], PLASTIC)
        mesh.box([2.2, 0.12, 0.1], [0, 0.5, rear + 0.06], PLASTIC)
        mesh.cylinder([0.5, 0.95, 0.5], [0.78, 0.66, -1.0], **METAL, sides=14, turn=[-90, 0, 0])
        mesh.box([1.2, 0.28, 0.5], [0, 2.7, 1.0], **PAINT, bevel=0.1, taper=[0.8, 0.5])


class RampTruck(Truck):
    """Carries a ramp over its cab, for whoever comes from behind."""

    foot, top = (0.22, -6.4), (2.86, 0.5)  # height and place of the ramp's ends

    def __init__(self):
        super().__init__()
        self.rear = self.foot[1] + 0.6

    def solids(self):
        cab = ([2.2, 2.0, self.nose + 0.2], [0, 1.5, (self.nose - 0.2) / 2])
        return [cab, ([1.2, 0.5, 5.6], [0, 0.75, -1.2])]

    def ramp(self):
        """Its length, its slope in degrees, and the middle of its upper side."""
        (low, rear), (high, front) = self.foot, self.top
        return math.dist(self.foot, self.top), math.degrees(math.atan2(high - low, front - rear)), [0, (low + high) / 2, (rear + front) / 2]

    def brake_lamps(self):
        return [(side * 1.1, 0.78, -4.75) for side in (-1, 1)]

    def more(self, mesh):
        length, slope, (_, up, z) = self.ramp()
        mesh.box([0.9, 0.22, 5.4], [0, 0.62, -1.9], DARK)
        mesh.box([2.3, 0.14, 4.2], [0, 0.86, -2.2], PLASTIC)
        deck = {"turn": [-slope, 0, 0]}

        def on_ramp(size, x, along, raised, colour, **more):
            a = math.radians(slope)
            at = [x, up + math.sin(a) * along + math.cos(a) * raised, z + math.cos(a) * along - math.sin(a) * raised]
            mesh.box(size, at, colour, **deck, **more)

        on_ramp([2.7, 0.1, length], 0, 0, -0.1, "#7c838e", surface="Metal")
        for side in (-1, 1):
            on_ramp([0.12, 0.24, length], side * 1.36, 0, -0.16, **PAINT)
            for i in range(4):
                on_ramp([0.62, 0.015, 0.2], side * 0.3, -2.2 + i * 1.5, 0, "#ffd166", surface="Lamp")
            for at, height in ((-0.25, 1.5), (-1.8, 0.92), (-3.2, 0.4)):
                mesh.box([0.12, height, 0.12], [side * 0.95, 0.95, at], **PAINT)
            mesh.box([0.3, 0.14, 0.05], [side * 1.1, 0.7, -4.7], "#d8382a", surface="Lamp")
