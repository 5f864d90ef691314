"""Where cars drive and park and where people walk, out of the same plan as the streets; and the squares of the city."""
import json
import math
import random

from plan import *
from shapes import clean, turned

LANE = 1.85  # from the middle of a street to that of a lane; one drives on the right
STOP = 11.0  # from the middle of a crossing to where one waits
WALKS = [2.2, 3.2]  # from the kerb, one for each way round a block
ONE_WAY = [((120, 130), (210, 130)), ((210, 130), (210, 40))]  # nobody drives there; else one could drive round for ever
ZEBRA = STREET + 2.2  # from the middle of a crossing to that of a zebra crossing

SECTOR, SECTORS, SECTORS_MIDDLE = 100, 32, (300, 0, 0)  # as City/Services.json has them

# Where people walk beside the pavements, from one to the other.
PATHS = [
    [(-159, -84), (-164.5, -80), (-164.5, -8), (-164.5, 41), (-160.9, 43.5), (-160.9, 81.5), (-164.5, 84), (-164.5, 116), (-159, 120)],
    [(-9, -40), (-9, -5), (-9, 30)],
    [(-9, -5), (13, -5), (15, -25), (15, -40)],
    [(-9, -5), (-4, -3), (24, -3), (24, 8), (45, 8), (45, 30)],
    [(40, 71.5), (49, 71.5), (52, 77), (110, 77)],
    [(40, 56), (110, 56)],
]

# Who stands where, out of the way, looking where: x, z, direction and kinds.
IDLERS, GANGSTERS, WORKERS = "Asian2 BodyBuilder1 OldMan1 OldWoman1 UrbanMan1", "Mafia1 Mafia2 Boxer1 UrbanMan3", "UrbanMan2 BottleMan"
GUARDS = [
    *((-169.5, z, 270, IDLERS) for z in (-132, -98, -64, -36, 2, 34, 62, 104)),
    (-169.5, -51, 90, "Police1Weak"), (-160.8, 30, 270, "Police1Weak"),
    (68, 75, 180, "Police1Normal"), (82, 75, 180, "Police1Normal"), (-49, 44, 225, "Police1Weak"),
    (66, 58.5, 60, "FatMan1 Asian1"), (68, 60, 240, "FatMan1 Asian1"), (85, 59, 0, "SimpleWoman1 SimpleMan1"),
    (-6, 6, 90, IDLERS), (-12, -20, 90, IDLERS),
    *((x, z, yaw, GANGSTERS) for x, z, yaw in ((130, -43.2, 90), (131.4, -43.2, 270), (200, -43.2, 270), (198.6, -43.2, 90),
                                               (129.4, 27.6, 0), (129.4, 29, 180), (162.8, -43.2, 0))),
    *((x, z, yaw, WORKERS) for x, z, yaw in ((150, -95, 90), (152, -95, 270), (172, -94, 0), (183.4, -112, 200))),
]


class RoadMap:
    def __init__(self):
        self.points = []

    def add(self, x, z, up=0.0, yaw=0.0, **more):
        point = {"point": clean([x, up, z]), "rotation": clean([0, yaw % 360, 0]), "linkedPointIndexes": [], **more}
        self.points.append(point)
        return len(self.points) - 1

    def link(self, start, end):
        self.points[start]["linkedPointIndexes"].append(end)

    def chain(self, points):
        for start, end in zip(points, points[1:]):
            self.link(start, end)

    def nearest(self, x, z, candidates):
        return min(candidates, key=lambda i: math.dist((x, z), self.points[i]["point"][::2]))

    def write(self, path):
        with open(path, "w") as file:
            lines = ",\n".join("  " + json.dumps(point) for point in self.points)
            file.write('// Made by City/Making/city.py\n{"class": "RoadMap", "points": [\n' + lines + "\n]}\n")


parking = []  # x, up, z and direction of each place; filled while the blocks are made


def save_roads():
    car_map().write(f"{CONTENT}/City/CarMap.json")
    pedestrian_map().write(f"{CONTENT}/City/PedestrianMap.json")


def car_map():
    """One lane each way. Nobody's way crosses another's while a light is green, so that nobody has to give way."""
    cars, chance = RoadMap(), random.Random("cars")
    leaving, arriving = {}, {}
    for (x, z), (to_x, to_z) in both_ways(stretches()):
        if ((x, z), (to_x, to_z)) in ONE_WAY:
            continue
        yaw = round(math.degrees(math.atan2(to_x - x, to_z - z))) % 360
        length = math.dist((x, z), (to_x, to_z)) - 2 * STOP
        steps = round(length / 11)
        lane = []
        for i in range(steps + 1):
            dx, dz = turned(LANE, STOP + length * i / steps, yaw)
            limit = 14 if 0 < i < steps - 1 else 8
            lane.append(cars.add(x + dx, z + dz, yaw=yaw, spawner=0 < i < steps, parking=False, speedLimit=limit))
        cars.chain(lane)
        leaving[x, z, yaw] = lane[0]
        arriving[to_x, to_z, yaw] = lane[-1]

    for (x, z, yaw), end in arriving.items():
        # Most drivers take the first way. Few crossings let them turn left, so there they do.
        turns = ways_on(x, z, yaw, leaving, arriving)
        if chance.random() < 0.35 or turns[-1] == 270:
            turns.reverse()
        for turn in turns:
            bend(cars, x, z, yaw, turn, end, leaving[x, z, (yaw + turn) % 360])

    lanes = range(len(cars.points))
    for x, up, z, yaw in parking:
        place = cars.add(x, z, up, yaw)
        ahead = cars.add(*(a + b for a, b in zip((x, z), turned(0, 3, yaw))), up, yaw, spawner=False, parking=False, speedLimit=4)
        cars.link(place, ahead)
        goal = turned(-2, 9, yaw)
        cars.link(ahead, cars.nearest(x + goal[0], z + goal[1], lanes))
    check_all_connected(cars, lanes)
    return cars


def ways_on(x, z, yaw, leaving, arriving):
    """With lights, to the left only where nobody comes the other way. Without, nobody shares a way on with others."""

    def is_free(turn):
        if x in ACROSS[1:-1]:
            return turn != 270 or (x, z, (yaw + 180) % 360) not in arriving
        more_to_the_right = {0: [90], 90: [], 270: [90, 0]}[turn]
        return all((x, z, (yaw + turn - other) % 360) not in arriving for other in more_to_the_right)

    return [turn for turn in (0, 90, 270) if (x, z, (yaw + turn) % 360) in leaving and is_free(turn)]


def bend(cars, x, z, yaw, turn, start, goal):
    """Round the corner on a part of a circle."""
    last = start
    if turn != 0:
        side = 1 if turn == 90 else -1
        radius = STOP - side * LANE - 0.4  # they swing out a little
        for angle in (30, 60):
            around = math.radians(angle)
            dx, dz = turned(side * (STOP - radius * math.cos(around)), radius * math.sin(around) - STOP, yaw)
            place = cars.add(x + dx, z + dz, yaw=yaw + side * angle, spawner=False, parking=False, speedLimit=6)
            cars.link(last, place)
            last = place
    cars.link(last, goal)


def check_all_connected(cars, points):
    """From each point of the lanes one can come to all others."""
    back = [[] for _ in cars.points]
    for i, point in enumerate(cars.points):
        for link in point["linkedPointIndexes"]:
            back[link].append(i)
    for links in ([point["linkedPointIndexes"] for point in cars.points], back):
        reached, waiting = {0}, [0]
        while waiting:
            new = [i for i in links[waiting.pop()] if i not in reached]
            reached.update(new)
            waiting += new
        assert reached.issuperset(points), "Some streets can't be reached, or left"


def pedestrian_map():
    """Two rings around each block, one for each way; at the corners one may cross the streets. Paths lead through the
    park, over the square and along the sea, and here and there somebody stands."""
    people = RoadMap()
    for ring, inward in enumerate(WALKS):
        corners = {}
        for west, south, east, north in blocks():
            way = [(west, south), (west, north), (east, north), (east, south)]
            middle = ((west + east) / 2, (south + north) / 2)
            places = []
            for x, z in way:
                at = [c + math.copysign(STREET + inward, m - c) for c, m in zip((x, z), middle)]
                index = walk(people, *at, spawner=False)
                corners[round(at[0]), round(at[1]), x, z] = index
                places.append(index)
            ways_round(people, places if ring == 0 else places[::-1])
        seafront(people, corners, inward, ring)
        for (_, _, x, z), start in corners.items():
            for (_, _, other_x, other_z), end in corners.items():
                apart = math.dist(people.points[start]["point"], people.points[end]["point"])
                if (x, z) == (other_x, other_z) and start != end and apart < 2 * (STREET + inward) + 0.1:
                    people.link(start, end)
    for start, *corners in PATHS:
        path(people, start, *corners)
    for x, z, yaw, kinds in GUARDS:
        people.add(x, z, KERB, yaw, isGuard=True, npcTypes=["NPC/" + kind for kind in kinds.split()])
    return people


def path(people, *corners):
    """One lane for each way, between the nearest pavements or other paths."""
    count = len(people.points)
    for way in (corners, corners[::-1]):
        lane = []
        for i, (x, z) in enumerate(way):
            before, after = way[max(0, i - 1)], way[min(len(way) - 1, i + 1)]
            yaw = math.degrees(math.atan2(after[0] - before[0], after[1] - before[1]))
            dx, dz = turned(0.6, 0, yaw)
            lane.append(walk(people, x + dx, z + dz, spawner=False))
        for start, end in zip(lane, lane[1:]):
            stretch(people, start, end)
        for end, link in ((lane[0], lambda place, end: people.link(place, end)), (lane[-1], lambda place, end: people.link(end, place))):
            x, _, z = people.points[end]["point"]
            link(people.nearest(x, z, range(count)), end)


def walk(people, x, z, **more):
    return people.add(x, z, KERB, reachRadius=0.8, **more)


def ways_round(people, corners):
    for start, end in zip(corners, corners[1:] + corners[:1]):
        stretch(people, start, end)


def stretch(people, start, end):
    (x, _, z), (to_x, _, to_z) = people.points[start]["point"], people.points[end]["point"]
    steps = max(1, round(math.dist((x, z), (to_x, to_z)) / 12))
    between = [walk(people, x + (to_x - x) * i / steps, z + (to_z - z) * i / steps) for i in range(1, steps)]
    people.chain([start, *between, end])


def seafront(people, corners, inward, ring):
    """Up and down the promenade."""
    x = ACROSS[0] - STREET - inward
    places = []
    for z in ALONG:
        for side in (-1, 1):
            at = z + side * (STREET + inward)
            places.append(walk(people, x, at, spawner=False))
            corners[round(x), round(at), ACROSS[0], z] = places[-1]
    places = places if ring == 0 else places[::-1]
    for start, end in zip(places, places[1:]):
        stretch(people, start, end)
    # At the ends one turns back on the way along the water.
    back = [walk(people, x - 8.7, people.points[place]["point"][2]) for place in (places[-1], places[0])]
    people.link(places[-1], back[0])
    stretch(people, *back)
    people.link(back[1], places[0])
