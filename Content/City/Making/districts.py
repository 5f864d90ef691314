"""Who walks and drives in which part of a location."""
from location import SECTOR, SECTORS

PROMENADE = {"Asian1": 1, "Asian2": 1, "BodyBuilder1": 1, "FatMan1": 1, "FatMan2": 1, "OldMan1": 1, "OldWoman1": 1, "SimpleMan1": 1, "SimpleWoman1": 1, "SimpleWoman2": 1, "UrbanMan1": 1}
SHOPPERS = {"SimpleMan1": 3, "SimpleWoman1": 3, "SimpleWoman2": 3, "UrbanMan1": 2, "OldMan1": 2, "OldWoman1": 2, "SimpleWoman1WithGun": 0.3}
CLERKS = {"FatMan1": 5, "Asian1": 5, "SimpleWoman2": 2, "SimpleMan1": 2, "SimpleWoman2WithGun": 0.3}
WORKERS = {"UrbanMan2": 6, "BottleMan": 3, "SimpleMan1": 1, "SimpleMan3WithGun": 0.5, "OldWomanWithGun": 0.5}
GANG = {"Mafia1": 4, "Mafia2": 3, "Boxer1": 3, "BlackGangster1": 2, "BlackGangster2": 1, "BlackGangster3": 1, "BottleMan": 3, "UrbanMan1": 1}

# The more kinds are in sight, the more calls it takes to draw them: some only wait at the kerb.
LEISURE_CARS = {"Hatchback": 4, "Sport": 2, "Convertible": 2, "Sedan": 2, "Taxi": 2, "Scooter": 1, "PatrolCar": 1}
TOWN_CARS = {"Sedan": 8, "Taxi": 6, "Hatchback": 4, "Van": 3, "PatrolCar": 2, "Ambulance": 1}
WORK_CARS = {"Van": 3, "Pickup": 3, "Truck": 2, "Sedan": 2, "Muscle": 1, "Chopper": 1, "GangCar": 1}


def save_districts(location, regions):
    """regions: west, south, east, north, who walks and who drives there; the first that holds a sector's middle counts. The
    file has to be named in Databases/Districts.json."""
    sectors = []
    west, south = (middle - SECTOR * SECTORS / 2 for middle in location.middle)
    for i in range(SECTORS * SECTORS):
        x, z = west + (i % SECTORS + 0.5) * SECTOR, south + (i // SECTORS + 0.5) * SECTOR
        found = (sector(*region[4:]) for region in regions if region[0] < x <= region[2] and region[1] < z <= region[3])
        sectors.append(next(found, {}))
    start = f'{{"class": "LocationDistricts", "locationName": "{location.scene}", "spawnDistributionBySector": ['
    location.save_list("Districts.json", start, sectors)


def sector(people, cars):
    def shares(weights, key, prefix):
        return [{key: prefix + name, "chance": round(weight / sum(weights.values()), 4)} for name, weight in weights.items()]

    return {
        "npcDistribution": shares(people, "npcId", "NPC/"),
        "carDistribution": shares(cars, "carForSpawn", "/Traffic/"),
    }
