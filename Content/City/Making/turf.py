"""Whose ground is dangerous, and which houses are for sale."""
from plan import *
from scene import Group

# Blocks of gangs: west, south, east and north, on the middle lines of their streets. The strip in front of the metro
# station "Works" is nobody's, and so is the pavement before the workshop, which is for sale.
GANG_BLOCKS = [(136, -140, 210, -59), (120, -50, 210, 40)]

# Place, direction of the way out, income, hours between two, and price.
HOUSES = {
    "WaterBen": (-141.5, 10, 270, 1700, 24, 5000),
    "SilencePlace": (66, -58.5, 0, 170, 8, 1500),
    "Workshop": (188, -58.5, 0, 500, 12, 3000),
}


def turf(scene):
    areas = [{"Center": [(west + east) / 2, 30, (south + north) / 2], "Size": [east - west - 2 * STREET, 80, north - south - 2 * STREET],
              "FractionOwner": "Gangster"} for west, south, east, north in GANG_BLOCKS]
    scene.append(Group("Turf").component("DangerAreaHelper", Areas=areas))

    houses = Group("HousesForSale")
    for name, (x, z, yaw, income, period, price) in HOUSES.items():
        house = Group(name, (x, KERB + 0.05, z), yaw)
        houses.add(house.component("Property", id=f"Property/{name}", propertyTitle=f"Property/{name}", description=f"Property/{name}/Description",
                                   income=income, period=period, price=price, entranceTransform="."))
    scene.append(houses.component("PropertyHelper", PropertyList=[f"./{name}" for name in HOUSES]))
