"""What all parts of the city share: its plan, its colours, and how things are put into it."""
import math
import os

from ground_light import GroundLight
from scene import Group
from shapes import turned

CONTENT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../..")

# Middle lines of the streets, and half their width.
ACROSS = [-150, -60, 30, 120, 210]  # x of those that run north
ALONG = [-140, -50, 40, 130]  # z of those that run east
STREET = 6.0
PAVEMENT = 4.0
KERB = 0.15

ASPHALT, PAINT, YELLOW = "#62615f", "#ece7da", "#e3b24e"
PAVING, KERBSTONE, GRASS, SAND_PATH = "#c2b6a3", "#d8d0c2", "#71914e", "#d2bd94"
PASTELS = ["#ecc0a0", "#e8cf9c", "#a9cbbd", "#e3a99c", "#c9d3a8", "#b4c6d8", "#f0dcc0", "#d9b3b8", "#e6b87c", "#efe4d0"]
CAR_PAINTS = ["#d0584a", "#4f8fb8", "#e8b84c", "#f2eee4", "#5f8a6a", "#8a93a0", "#3f4a60", "#d88a50", "#a8c4c8"]


def has_street(x, z):
    """The street between two rows of blocks ends at the park."""
    return not (x == 30 and -50 < z < 40)


def stretches():
    """The streets between two crossings."""
    for x in ACROSS:
        for low, high in zip(ALONG, ALONG[1:]):
            if has_street(x, (low + high) / 2):
                yield (x, low), (x, high)
    for z in ALONG:
        for low, high in zip(ACROSS, ACROSS[1:]):
            yield (low, z), (high, z)


def both_ways(streets):
    for start, end in streets:
        yield start, end
        yield end, start


def blocks():
    """West, south, east and north of each, between the middle lines of its streets."""
    for south, north in zip(ALONG, ALONG[1:]):
        columns = [x for x in ACROSS if has_street(x, (south + north) / 2)]
        for west, east in zip(columns, columns[1:]):
            yield west, south, east, north


# Where lamps shine and houses shade; filled while the city is made.
light = GroundLight((-215, -240), 480)


def save_mesh(name, mesh):
    mesh.write(f"{CONTENT}/City/Meshes/{name}.json")
    return f"/City/Meshes/{name}"


def put(parent, kind, x, z, yaw=0.0, up=KERB, name=None, scale=None):
    thing = Group(name or kind, (x, up, z), yaw, template=f"/City/{kind}")
    if scale:
        thing["scale"] = round(scale, 2)
    if kind == "StreetLamp":
        arm = turned(0, -1.6, yaw)
        light.lamp(x + arm[0], z + arm[1], 17, 1.0)
    elif kind == "ParkLamp":
        light.lamp(x, z, 10, 0.85, "#ffd9a0")
    return parent.add(thing)


# The scenery of a vehicle that one can take, and what it becomes then.
VEHICLES = {"Sedan": "Car/Cadilo", "Hatchback": "Car/BeachCar", "Sport": "Car/Jhevrole", "Police": "Car/Police/Police",
            "Truck": "Car/VanDravburger", "Motorbike": "Moto/Sport", "Bicycle": "Moto/Bicycle"}


BIKE_PAINT = "#3f7a80"

# Something of everything, near where the player begins and in some other streets: kind, x, z, direction and paint.
OWN_PLACES = [
    ("Sport", -154.8, -72, 0, "#d0584a"), ("Sedan", -154.8, -79, 0, "#4f8fb8"), ("Motorbike", -154.9, -66, 0, BIKE_PAINT),
    ("Truck", -154.7, -96, 0, "#5f8a6a"), ("Hatchback", -154.8, -86, 0, "#e8b84c"), ("Taxi", -154.8, -30, 0, "#f0b93c"),
    ("Van", -154.8, -37, 0, "#a8c4c8"), ("Motorbike", -154.9, -23, 0, BIKE_PAINT), ("Sport", -154.8, 10, 0, "#e8b84c"),
    ("Sedan", -154.8, 18, 0, "#8a93a0"), ("Police", 34.8, 92, 180, "#f2eee4"), ("Sedan", -64.8, 12, 180, "#d0584a"),
    ("Sport", -64.8, 20, 180, "#4f8fb8"), ("Motorbike", -64.9, 4, 180, BIKE_PAINT), ("Truck", 114.7, -20, 180, "#d88a50"),
    ("Hatchback", 25.2, 75, 0, "#4f8fb8"), ("Sport", 25.2, -95, 0, "#3f4a60"), ("Pickup", -154.8, 25.5, 0, "#5f8a6a"),
    ("Taxi", -145.2, 84, 0, "#f0b93c"),
]


def has_own_place(x, z):
    """Whether one of these stands there, or too near."""
    return any(math.dist((x, z), place[1:3]) < 7.5 for place in OWN_PLACES)


def park_vehicle(parent, kind, x, z, yaw, paint, up=0):
    car = put(parent, "Parked" + kind, x, z, yaw, up=up)
    car["components"] = [
        {"class": "MeshRenderer", "values": {"_ColorVar0": paint}},
        {"class": "ParkedCar", "vehicleName": "Vehicle/" + VEHICLES.get(kind, "Car/" + kind)},
    ]


def park_car(parent, chance, x, z, yaw):
    kind = chance.choice(["Sedan", "Sedan", "Hatchback", "Hatchback", "Van", "Pickup", "Taxi"])
    paint = "#f0b93c" if kind == "Taxi" else chance.choice(CAR_PAINTS)
    park_vehicle(parent, kind, x, z, yaw + chance.choice((0, 0, 0, 180)) + chance.uniform(-1.5, 1.5), paint)


def rounded(width, depth, radius, steps=5):
    """A rectangle with round corners, around the origin."""
    points = []
    for corner, (x, z) in enumerate(((1, 1), (-1, 1), (-1, -1), (1, -1))):
        for i in range(steps + 1):
            angle = math.radians(corner * 90 + i * 90 / steps)
            points.append(
                [
                    x * (width / 2 - radius) + math.cos(angle) * radius,
                    z * (depth / 2 - radius) + math.sin(angle) * radius,
                ]
            )
    return points
