"""Who walks and drives in which part of a location."""
from location import SECTOR, SECTORS

PROMENADE = {"Asian2": 4, "BodyBuilder1": 4, "SimpleWoman1": 2, "UrbanMan1": 2, "OldMan1": 2, "OldWoman1": 2, "FatMan2": 1}
SHOPPERS = {"SimpleMan1": 3, "SimpleWoman1": 3, "SimpleWoman2": 3, "UrbanMan1": 2, "OldMan1": 2, "OldWoman1": 2, "FatMan2": 1,
            "SimpleMan3WithGun": 0.3, "SimpleWoman1WithGun": 0.3, "OldWomanWithGun": 0.3}
CLERKS = {"FatMan1": 5, "Asian1": 5, "SimpleWoman2": 2, "SimpleMan1": 2, "SimpleWoman2WithGun": 0.3}
WORKERS = {"UrbanMan2": 6, "BottleMan": 3, "SimpleMan1": 1}
GANG = {"Mafia1": 4, "Mafia2": 3, "Boxer1": 3, "BlackGangster1": 2, "BlackGangster2": 1, "BlackGangster3": 1, "BottleMan": 3, "UrbanMan1": 1}

LEISURE_CARS = {"Hatchback": 8, "Sport": 4, "Convertible": 4, "Sedan": 3, "Taxi": 4, "Jeep": 3, "OldTimer": 2, "Scooter": 2, "Motorbike": 1, "PatrolCar": 2, "Ambulance": 1}
TOWN_CARS = {"Sedan": 6, "Estate": 4, "Taxi": 6, "Hatchback": 4, "Coupe": 3, "Van": 2, "Sport": 1, "OldTimer": 1, "Scooter": 2, "Motorbike": 1, "PatrolCar": 2, "Ambulance": 1}
WORK_CARS = {"Van": 6, "Pickup": 6, "Truck": 4, "Sedan": 3, "Muscle": 3, "Jeep": 1, "Chopper": 2, "GangCar": 2, "RampTruck": 1}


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
