"""The kit that locations are made of. City/Making/plan.py lays out the city with it; a smaller location needs less."""
import json
import math
import os
import shutil

from ground_light import GroundLight
from scene import Group, write
from shapes import turned

CONTENT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../..")

STREET = 6.0  # half its width
PAVEMENT = 4.0
KERB = 0.15
SKY = 60.0  # over an arena, from which no way leads

ASPHALT, PAINT, YELLOW = "#62615f", "#ece7da", "#e3b24e"
PAVING, KERBSTONE, GRASS, SAND_PATH = "#c2b6a3", "#d8d0c2", "#71914e", "#d2bd94"
PASTELS = ["#ecc0a0", "#e8cf9c", "#a9cbbd", "#e3a99c", "#c9d3a8", "#b4c6d8", "#f0dcc0", "#d9b3b8", "#e6b87c", "#efe4d0"]
CAR_PAINTS = ["#d0584a", "#4f8fb8", "#e8b84c", "#f2eee4", "#5f8a6a", "#8a93a0", "#3f4a60", "#d88a50", "#a8c4c8"]

SECTOR, SECTORS = 100, 32  # metres of each, and how many in a row


class Location:
    """A scene and the folder with its meshes, ways and people. Streets run along the axes; what lies between four is a block."""

    def __init__(self, scene, folder, maker, corner, size, across=(), along=(), gaps=(), one_way=(), own_places=(), middle=(0, 0)):
        """The folder begins empty but for what others made. `corner` and `size` are of the square that lamps light.

        across, along: x of the streets that run north, z of those that run east.
        gaps: x, from and to of a street's pieces that are missing.
        one_way: stretches where nobody drives: from where to where.
        own_places: vehicles that always stand there, as in plan.py.
        middle: of its sectors; the mission's SectorManager stands there.
        """
        self.scene, self.folder, self.comment = scene, folder, f"Made by {maker}"
        self.across, self.along, self.gaps, self.one_way = list(across), list(along), gaps, one_way
        self.own_places, self.middle = own_places, middle
        self.light = GroundLight(corner, size)  # where lamps shine and houses shade

        # Filled while the location is made
        self.parking = []  # x, up, z and direction of each place
        self.lawns = []  # west, south, east and north of each block with grass inside
        self.decks = []  # the same of what stands in the sea

    def begin(self):
        """Forgets the meshes of the last time."""
        shutil.rmtree(self.path("Meshes"), ignore_errors=True)
        os.makedirs(self.path("Meshes"))

    def surroundings(self, sea_level=-100.0, hour=10, day_minutes=48, mirrored=None):
        """What a scene begins with: sky, weather and where people and AI drivers find their way. A day of 0 minutes stands still.
        What shiny things mirror, if not the city, is made by make-skyline.py."""
        solid = ["Default", "Default-IgnoreCameraCollision", "Terrain", "IgnoreWheelController", "Water"]
        cars = {"class": "NavSurface", "layers": solid, "area": "Drive", "radius": 2.0, "height": 2.5, "step": 0.3, "slope": 30, "lowest": round(sea_level - 0.2, 2)}
        light = {"texture": f"/{self.folder}/GroundLight.png", "corner": list(self.light.corner), "size": self.light.size}
        look = {"class": "LocationLook", "shared": "/Environment/Look", **({"surroundings": mirrored} if mirrored else {})}
        return [
            {"name": "Sky", "template": "/Environment/Sky", "components": [{"class": "Sky", "hour": hour, "dayMinutes": day_minutes}]},
            {"name": "Look", "components": [look]},
            {"name": "Weather", "template": "/Environment/Weather"},
            {"name": "Lights", "components": [{"class": "LocationLightsHelper", "lights": ["Sky"]}]},
            {"name": "Ways", "components": [{"class": "NavSurface", "layers": solid, "lowest": round(sea_level - 0.9, 2)}, cars]},
            Group("GroundLight").component("GroundLight", **light),
        ]

    def lid(self, scene):
        """Closes an arena above, since from outside no way leads back. Bodies stop at its ends, while no rope holds on to them."""
        ends = next(thing for thing in scene if thing["name"] == "Ends")
        return ends.collider([140, 20, 140], [0, SKY + 10, 0], ground="Air")

    def sea(self, scene, mesh, level, middle, size):
        """One sees `mesh`, and swims in the rectangle of that middle and size."""
        bounds = {"center": [middle[0], level - 50, middle[1]], "size": [size[0], 100, size[1]]}
        scene.append(Group("Water").component("WaterHelper", bounds=["Water"]).component("SimpleWaterBounds", **bounds))
        scene.append(Group("Sea", (0, level, 0), layer="Water").component("MeshRenderer", mesh=self.save_mesh("Sea", mesh), materials=["/City/Water"]))

    def places(self, scene, places):
        """Kind, icon, x, z, direction and, if need be, height of each. The player begins at Home, and comes back at the others after each kind of
        death; what is there only for its icon has no kind."""
        group, entries = Group("Places"), []
        for kind, icon, x, z, yaw, *up in places:
            name = f"{kind or icon}{len(entries)}"
            group.add(Group(name, (x, *(up or [KERB]), z), yaw))
            entries.append({**({"placeType": kind} if kind else {}), "iconType": icon, "placePoint": f"./{name}"})
        scene.append(group.component("MapPlacesHelper", places=entries))

    def supplies(self, scene, supplies):
        """What lies there again and again: name, amount, seconds until it is back, x, z and, if need be, height."""
        group = Group("Supplies")
        for i, (kind, amount, pause, x, z, *up) in enumerate(supplies):
            place = group.add(Group(f"Supply{i}", (x, *(up or [0]), z)))
            place.component("PickupSpawner", pickupName="Pickup/" + kind, amount=amount, respawnTime=pause)
        scene.append(group.component("PickupSpawnerHelper", pickupSpawners=[f"./Supply{i}" for i in range(len(supplies))]))

    def save(self, scene):
        write(f"{CONTENT}/Scenes/{self.scene}.json", scene, self.comment)
        self.light.write(self.path("GroundLight.png"))

    def path(self, name):
        return f"{CONTENT}/{self.folder}/{name}"

    def save_list(self, name, start, entries):
        """A file with one entry a line."""
        with open(self.path(name), "w") as file:
            lines = ",\n".join("  " + json.dumps(entry) for entry in entries)
            file.write(f"// {self.comment}\n{start}\n{lines}\n]}}\n")

    def save_mesh(self, name, mesh):
        mesh.write(self.path(f"Meshes/{name}.json"))
        return f"/{self.folder}/Meshes/{name}"

    def has_street(self, x, z):
        return not any(x == gap and start < z < end for gap, start, end in self.gaps)

    def stretches(self):
        """The streets between two crossings."""
        for x in self.across:
            for low, high in zip(self.along, self.along[1:]):
                if self.has_street(x, (low + high) / 2):
                    yield (x, low), (x, high)
        for z in self.along:
            for low, high in zip(self.across, self.across[1:]):
                yield (low, z), (high, z)

    def blocks(self):
        """West, south, east and north of each, between the middle lines of its streets."""
        for south, north in zip(self.along, self.along[1:]):
            columns = [x for x in self.across if self.has_street(x, (south + north) / 2)]
            for west, east in zip(columns, columns[1:]):
                yield west, south, east, north

    def edges(self):
        """West, south, east and north of all streets."""
        return self.across[0] - STREET, self.along[0] - STREET, self.across[-1] + STREET, self.along[-1] + STREET

    def sector_at(self, x, z):
        """Its number and its middle."""
        corner = [middle - SECTOR * SECTORS / 2 for middle in self.middle]
        column, row = (int((at - start) // SECTOR) for at, start in zip((x, z), corner))
        return column + row * SECTORS, [start + (index + 0.5) * SECTOR for start, index in zip(corner, (column, row))]

    def put(self, parent, kind, x, z, yaw=0.0, up=KERB, name=None, scale=None):
        """Something out of Content/City, such as a tree or a lamp, which lights the ground too."""
        thing = Group(name or kind, (x, up, z), yaw, template=f"/City/{kind}")
        if scale:
            thing["scale"] = round(scale, 2)
        if kind == "StreetLamp":
            arm = turned(0, -1.6, yaw)
            self.light.lamp(x + arm[0], z + arm[1], 17, 1.0)
        elif kind == "ParkLamp":
            self.light.lamp(x, z, 10, 0.85, "#ffd9a0")
        return parent.add(thing)

    def has_own_place(self, x, z):
        """Whether one of the vehicles that always stand there does so here, or too near."""
        return any(math.dist((x, z), place[1:3]) < 7.5 for place in self.own_places)


# The scenery of a vehicle that one can take, and what it becomes then.
VEHICLES = {"Sedan": "Car/Cadilo", "Hatchback": "Car/BeachCar", "Sport": "Car/Jhevrole", "Police": "Car/Police/Police",
            "Truck": "Car/VanDravburger", "RampTruck": "Special/TruckRamp", "Ambulance": "Car/Ambulance", "Convertible": "Car/BMW2", "Coupe": "Car/BMW", "Estate": "Car/Audi", "Jeep": "Car/Jeep",
            "Muscle": "Car/Chevrole", "OldTimer": "Tutorial/Car/QuestCarDodge", "Chopper": "Moto/Chopper", "Scooter": "Moto/Bike", "Motorbike": "Moto/Sport", "Bicycle": "Moto/Bicycle"}


def park_vehicle(parent, kind, x, z, yaw, paint, up=0):
    car = parent.add(Group("Parked" + kind, (x, up, z), yaw, template=f"/City/Parked{kind}"))
    car["components"] = [
        {"class": "MeshRenderer", "values": {"_ColorVar0": paint}},
        {"class": "ParkedCar", "vehicleName": "Vehicle/" + VEHICLES.get(kind, "Car/" + kind)},
    ]


def park_car(parent, chance, x, z, yaw, some_turned=0):
    kind = chance.choice(["Sedan", "Sedan", "Hatchback", "Hatchback", "Van", "Pickup", "Taxi"])
    paint = "#f0b93c" if kind == "Taxi" else chance.choice(CAR_PAINTS)
    park_vehicle(parent, kind, x, z, yaw + chance.choice((0, 0, 0, some_turned)) + chance.uniform(-1.5, 1.5), paint)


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
