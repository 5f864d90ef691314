"""Who walks and drives in which part of the city."""
import json

from plan import CONTENT
from roads import SECTOR, SECTORS, SECTORS_MIDDLE

PROMENADE = {"Asian2": 4, "BodyBuilder1": 4, "SimpleWoman1": 2, "UrbanMan1": 2, "OldMan1": 2, "OldWoman1": 2}
SHOPPERS = {"SimpleMan1": 3, "SimpleWoman1": 3, "SimpleWoman2": 3, "UrbanMan1": 2, "OldMan1": 2, "OldWoman1": 2}
CLERKS = {"FatMan1": 5, "Asian1": 5, "SimpleWoman2": 2, "SimpleMan1": 2}
WORKERS = {"UrbanMan2": 6, "BottleMan": 3, "SimpleMan1": 1}
GANG = {"Mafia1": 4, "Mafia2": 3, "Boxer1": 3, "BottleMan": 3, "UrbanMan1": 1}

LEISURE_CARS = {"Hatchback": 4, "Sport": 3, "Sedan": 2, "Taxi": 2, "Motorbike": 1, "PatrolCar": 1}
TOWN_CARS = {"Sedan": 4, "Taxi": 3, "Hatchback": 2, "Van": 1, "Sport": 1, "Motorbike": 1, "PatrolCar": 1}
WORK_CARS = {"Van": 3, "Pickup": 3, "Truck": 2, "Sedan": 2, "GangCar": 1}

# By the x and z where each ends.
DISTRICTS = [
    (-100, 300, PROMENADE, LEISURE_CARS),
    (100, 0, SHOPPERS, TOWN_CARS),
    (100, 300, CLERKS, TOWN_CARS),
    (300, -100, WORKERS, WORK_CARS),
    (300, 0, GANG, WORK_CARS),
    (300, 300, CLERKS, WORK_CARS),
]


def save_districts():
    west, south = (middle - SECTOR * SECTORS / 2 for middle in SECTORS_MIDDLE[::2])
    sectors = []
    for i in range(SECTORS * SECTORS):
        x, z = west + (i % SECTORS + 0.5) * SECTOR, south + (i // SECTORS + 0.5) * SECTOR
        is_city = -260 < x < 260 and -260 < z < 260
        sectors.append(sector(*next(district[2:] for district in DISTRICTS if x <= district[0] and z <= district[1])) if is_city else {})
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
