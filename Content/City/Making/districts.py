"""Who walks and drives in which part of the city."""
import json

from plan import CONTENT
from roads import SECTOR, SECTORS, SECTORS_MIDDLE

PEOPLE = {"SimpleMan1": 2, "SimpleWoman1": 2, "SimpleWoman2": 2, "UrbanMan1": 2, "OldMan1": 1, "OldWoman1": 1}
WORKERS = {"UrbanMan2": 4, "SimpleMan1": 2, "OldMan1": 1, "SimpleWoman2": 1}

# By the x where each ends.
DISTRICTS = [
    (-100, PEOPLE, {"Hatchback": 4, "Sport": 3, "Sedan": 2, "Taxi": 2, "Motorbike": 1}),
    (100, PEOPLE, {"Sedan": 4, "Taxi": 3, "Hatchback": 2, "Van": 1, "Sport": 1, "Motorbike": 1}),
    (250, WORKERS, {"Van": 3, "Pickup": 3, "Truck": 2, "Sedan": 2, "GangCar": 1}),
]


def save_districts():
    west, south = (middle - SECTOR * SECTORS / 2 for middle in SECTORS_MIDDLE[::2])
    sectors = []
    for i in range(SECTORS * SECTORS):
        x, z = west + (i % SECTORS + 0.5) * SECTOR, south + (i // SECTORS + 0.5) * SECTOR
        is_city = -260 < x < 260 and -260 < z < 260
        sectors.append(sector(*next(district[1:] for district in DISTRICTS if x <= district[0])) if is_city else {})
    lines = ",\n".join("  " + json.dumps(entry) for entry in sectors)
    with open(f"{CONTENT}/Databases/Districts.json", "w") as file:
        file.write('// Made by City/Making/city.py\n{"class": "DistrictDatabase", "entities": [\n')
        file.write('{"class": "LocationDistricts", "locationName": "MainLocation", "spawnDistributionBySector": [\n')
        file.write(lines + "\n]}]}\n")


def sector(people, cars):
    def shares(weights, key, prefix):
        return [{key: prefix + name, "chance": round(weight / sum(weights.values()), 4)} for name, weight in weights.items()]

    return {
        "npcDistribution": shares(people, "npcId", "NPC/"),
        "carDistribution": shares(cars, "carForSpawn", "/Traffic/"),
    }
