"""Where cars drive and park and where people walk, out of the same plan as the streets; and the squares of the city."""
import json
import math
import random

from plan import *
from scene import Group, write_template
from shapes import clean, turned

LANE = 1.85  # from the middle of a street to that of a lane; one drives on the right
STOP = 11.0  # from the middle of a crossing to where one waits
WALKS = [2.2, 3.2]  # from the kerb, one for each way round a block
ZEBRA = STREET + 2.2  # from the middle of a crossing to that of a zebra crossing

SECTOR, SECTORS, SECTORS_MIDDLE = 100, 32, (300, 0, 0)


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
    maps = {"carMap": "/City/CarMap", "pedestrianMap": "/City/PedestrianMap"}
    roads = Group("Roads", SECTORS_MIDDLE)
    roads.component("SectorManager", sectorLineCount=SECTORS, sectorSize=SECTOR).component("RoadManager", **maps)
    write_template(f"{CONTENT}/City/Roads.json", roads)


def car_map():
    cars, chance = RoadMap(), random.Random("cars")
    leaving, arriving = {}, []
    for (x, z), (to_x, to_z) in both_ways(stretches()):
        yaw = math.degrees(math.atan2(to_x - x, to_z - z)) % 360
        length = math.dist((x, z), (to_x, to_z)) - 2 * STOP
        steps = round(length / 13)
        lane = []
        for i in range(steps + 1):
            dx, dz = turned(LANE, STOP + length * i / steps, yaw)
            limit = 14 if 0 < i < steps - 1 else 9
            lane.append(cars.add(x + dx, z + dz, yaw=yaw, spawner=0 < i < steps, parking=False, speedLimit=limit))
        cars.chain(lane)
        leaving[x, z, round(yaw)] = lane[0]
        arriving.append((to_x, to_z, round(yaw), lane[-1]))

    for x, z, yaw, end in arriving:
        # Most drivers take the first way.
        turns = [turn for turn in (0, 90, 270) if (x, z, (yaw + turn) % 360) in leaving]
        first = 0 if 0 in turns and chance.random() < 0.6 else chance.choice(turns)
        for turn in sorted(turns, key=lambda turn: turn != first):
            goal = leaving[x, z, (yaw + turn) % 360]
            if turn == 0:
                cars.link(end, goal)
                continue
            # Round the bend.
            side = LANE if turn == 90 else -LANE
            dx, dz = turned((LANE * 3 + math.copysign(STOP, side)) / 4, (-STOP - 3 * side) / 4, yaw)
            bend = cars.add(x + dx, z + dz, yaw=yaw + side / LANE * 45, spawner=False, parking=False, speedLimit=6)
            cars.link(end, bend)
            cars.link(bend, goal)

    lanes = range(len(cars.points))
    for x, up, z, yaw in parking:
        ahead = turned(-2, 9, yaw)
        place = cars.add(x, z, up, yaw)
        cars.link(place, cars.nearest(x + ahead[0], z + ahead[1], lanes))
    return cars


def pedestrian_map():
    """Two rings around each block, one for each way; at the corners one may cross the streets."""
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
    return people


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
    back = [walk(people, x - 5, people.points[place]["point"][2]) for place in (places[-1], places[0])]
    people.link(places[-1], back[0])
    stretch(people, *back)
    people.link(back[1], places[0])
