"""Where everything lies in the city."""
import districts as who
from location import *

BIKE_PAINT = "#3f7a80"

# Something of everything, near where the player begins and in some other streets: kind, x, z, direction and paint.
# Two-wheelers stand where nothing is before them, others along the lane.
OWN_PLACES = [
    ("Sport", -154.8, -72, 180, "#d0584a"), ("Sedan", -154.8, -79, 180, "#4f8fb8"), ("Motorbike", -154.9, -66, 0, BIKE_PAINT),
    ("Truck", -154.7, -96, 180, "#5f8a6a"), ("Hatchback", -154.8, -86, 180, "#e8b84c"), ("Taxi", -154.8, -30, 180, "#f0b93c"),
    ("Van", -154.8, -37, 180, "#a8c4c8"), ("Motorbike", -154.9, -23, 0, BIKE_PAINT), ("Sport", -154.8, 10, 180, "#e8b84c"),
    ("Sedan", -154.8, 18, 180, "#8a93a0"), ("Police", 34.8, 92, 0, "#f2eee4"), ("Estate", -64.8, 12, 180, "#3f4a60"),
    ("Sport", -64.8, 20, 180, "#4f8fb8"), ("Motorbike", -64.9, 4, 180, BIKE_PAINT), ("Truck", 114.7, -20, 180, "#d88a50"),
    ("Hatchback", 25.2, 75, 180, "#4f8fb8"), ("Sport", 25.2, -95, 180, "#3f4a60"), ("Pickup", -154.8, 25.5, 180, "#5f8a6a"),
    ("Taxi", -145.2, 84, 0, "#f0b93c"), ("Convertible", -145.2, -77, 0, "#c8788c"), ("Scooter", -145.1, -84, 180, "#a8c4c8"),
    ("Chopper", -145.1, -106, 0, "#c83e3a"), ("OldTimer", -145.2, 13, 0, "#a8c4c8"), ("Jeep", -145.2, -66, 0, "#5f8a6a"),
    ("RampTruck", -154.7, -8, 0, "#d0584a"), ("Ambulance", -55.2, -5, 0, "#f0f0ec"), ("Muscle", 124.8, -83, 0, "#3f4a60"),
    ("RampTruck", 124.7, -107, 0, "#d88a50"), ("Coupe", 124.8, -20, 0, "#6a5a8c"),
]

# Where people walk beside the pavements, from one to the other.
PATHS = [
    [(-159, -84), (-164.5, -80), (-164.5, -8), (-164.5, 41), (-160.9, 43.5), (-160.9, 100), (-164.5, 102.5), (-164.5, 116), (-159, 120)],
    # On the sand of the park: round its pond and past it.
    [(-4, -40), (-4, -16.4), (-21.7, -14.4), (-24, -4), (-26.4, 3), (-24.4, 8.4), (-4, 10), (-4, 30)],
    [(-4, -16.4), (9.4, -14.4), (14.5, -12), (20.5, -8), (24.2, -3), (23.8, 2), (19.2, 6), (12.2, 8.4), (-4, 10)],
    [(36, -40), (36, 30)],
    [(40, 71.5), (52, 71.5), (52, 77), (110, 77)],
    [(40, 56), (110, 56)],
]

# Who stands where, out of the way, looking where: x, z, direction, kinds and, if need be, height.
IDLERS, GANGSTERS, WORKERS = "Asian2 BodyBuilder1 OldMan1 OldWoman1 UrbanMan1", "Mafia1 Mafia2 Boxer1 UrbanMan3 BlackGangster1 BlackGangster2", "UrbanMan2 BottleMan"
GUARDS = [
    *((-169.5, z, 270, IDLERS) for z in (-132, -98, -64, -27, 2, 34, 62, 104)),
    (-169.5, -51, 90, "Police2Weak"), (-162.9, 30, 270, "Police1Weak"),
    (68, 75, 180, "Police1Normal"), (82, 75, 180, "Police2Normal"), (-49, 46.8, 225, "Police1Weak"),
    (66, 58.5, 60, "FatMan1 Asian1"), (68, 60, 240, "FatMan1 Asian1"), (85, 59, 0, "SimpleWoman1 SimpleMan1"),
    (-6, 14, 180, IDLERS), (-12, -20, 90, IDLERS),
    *((x, z, yaw, GANGSTERS) for x, z, yaw in ((135.5, -43.3, 90), (137.7, -43.3, 270), (198.3, -43.3, 270), (196.1, -43.3, 90),
                                               (126.8, 21.5, 0), (126.8, 23.7, 180), (162.8, -43.2, 0))),
    *((x, z, yaw, WORKERS) for x, z, yaw in ((150, -95, 90), (152, -95, 270), (172, -94, 0), (183.4, -112, 200))),
    # The army keeps an eye on what flies, and on its tank.
    (-257.5, 8, 60, "Soldier1 Soldier2", 0.5), (-257.5, -19, 110, "Soldier3", 0.5), (-279, 9, 150, "SoldierWithLauncher", 0.5),
    (160.5, -99.5, 200, "Soldier1"), (169.5, -99.5, 160, "Soldier2"),
]

# Who walks and drives where: west, south, east and north.
REGIONS = [
    (-260, -260, -100, 260, who.PROMENADE, who.LEISURE_CARS),
    (-100, -260, 100, 0, who.SHOPPERS, who.TOWN_CARS),
    (-100, 0, 100, 260, who.CLERKS, who.TOWN_CARS),
    (100, -260, 260, -100, who.WORKERS, who.WORK_CARS),
    (100, -100, 260, 0, who.GANG, who.WORK_CARS),
    (100, 0, 260, 260, who.CLERKS, who.WORK_CARS),
]

# The street between two rows of blocks ends at the park. The last corner leads one way only; else one could drive round
# it for ever. The sectors lie as City/Services.json has them.
CITY = Location(
    "MainLocation", "City", "City/Making/city.py", (-215, -240), 480,
    across=[-150, -60, 30, 120, 210], along=[-140, -50, 40, 130], gaps=[(30, -50, 40)],
    one_way=[((120, 130), (210, 130)), ((210, 130), (210, 40))], own_places=OWN_PLACES, middle=(300, 0),
)
ACROSS, ALONG = CITY.across, CITY.along
light, save_mesh, put = CITY.light, CITY.save_mesh, CITY.put
