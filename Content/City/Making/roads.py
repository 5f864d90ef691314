"""Where cars drive and park and where people walk, out of the same plan as the streets."""
import math
import random

from location import *
from shapes import clean, turned

LANE = 1.85  # from the middle of a street to that of a lane; one drives on the right
STOP = 11.0  # from the middle of a crossing to where one waits
WALKS = [2.2, 3.2]  # from the kerb, one for each way round a block
ZEBRA = STREET + 2.2  # from the middle of a crossing to that of a zebra crossing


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


def save_roads(location, beside=None, paths=(), guards=()):
    """beside: leads people along something else, as seafront does. paths and guards are explained in plan.py."""
    for name, roads in (("CarMap", car_map(location)), ("PedestrianMap", pedestrian_map(location, beside, paths, guards))):
        location.save_list(name + ".json", '{"class": "RoadMap", "points": [', roads.points)


def both_ways(streets):
    for start, end in streets:
        yield start, end
        yield end, start


def car_map(location):
    """One lane each way. Nobody's way crosses another's while a light is green, so that nobody has to give way."""
    cars, chance = RoadMap(), random.Random("cars")
    leaving, arriving = {}, {}
    for (x, z), (to_x, to_z) in both_ways(location.stretches()):
        if ((x, z), (to_x, to_z)) in location.one_way:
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
        turns = ways_on(location, x, z, yaw, leaving, arriving)
        if chance.random() < 0.35 or turns[-1] == 270:
            turns.reverse()
        for turn in turns:
            bend(cars, x, z, yaw, turn, end, leaving[x, z, (yaw + turn) % 360])

    lanes = range(len(cars.points))
    for x, up, z, yaw in location.parking:
        place = cars.add(x, z, up, yaw)
        ahead = cars.add(*(a + b for a, b in zip((x, z), turned(0, 3, yaw))), up, yaw, spawner=False, parking=False, speedLimit=4)
        cars.link(place, ahead)
        goal = turned(-2, 9, yaw)
        cars.link(ahead, cars.nearest(x + goal[0], z + goal[1], lanes))
    if len(list(location.blocks())) > 1:  # round a single block each direction is a ring of its own
        check_all_connected(cars, lanes)
    return cars


def ways_on(location, x, z, yaw, leaving, arriving):
    """With lights, to the left only where nobody comes the other way. Without, nobody shares a way on with others."""

    def is_free(turn):
        if x in location.across[1:-1]:
            return turn != 270 or (x, z, (yaw + 180) % 360) not in arriving
        more_to_the_right = {0: [90], 90: [], 270: [90, 0]}[turn]
        return all((x, z, (yaw + turn - other) % 360) not in arriving for other in more_to_the_right)

    return [turn for turn in (0, 90, 270) if (x, z, (yaw + turn) % 360) in leaving and is_free(turn)]


def bend(cars, x, z, yaw, turn, start, goal):
    """Round the corner on a part of a circle."""
    last = start
    if turn != 0:
        side = 1 if turn == 90 else -1
        radius = STOP - side * (LANE - 0.4)  # keeps the rear wheels of lorries off the kerb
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


def pedestrian_map(location, beside, paths, guards):
    """Two rings around each block, one for each way; at the corners one may cross the streets. Here and there somebody
    stands."""
    people = RoadMap()
    for ring, inward in enumerate(WALKS):
        corners = {}
        for west, south, east, north in location.blocks():
            way = [(west, south), (west, north), (east, north), (east, south)]
            middle = ((west + east) / 2, (south + north) / 2)
            places = []
            for x, z in way:
                at = [c + math.copysign(STREET + inward, m - c) for c, m in zip((x, z), middle)]
                index = walk(people, *at, spawner=False)
                corners[round(at[0]), round(at[1]), x, z] = index
                places.append(index)
            ways_round(people, places if ring == 0 else places[::-1])
        if beside:
            beside(location, people, corners, inward, ring)
        for (_, _, x, z), start in corners.items():
            for (_, _, other_x, other_z), end in corners.items():
                apart = math.dist(people.points[start]["point"], people.points[end]["point"])
                if (x, z) == (other_x, other_z) and start != end and apart < 2 * (STREET + inward) + 0.1 and keeps_right(people, start, end, x, z) == (ring == 0):
                    people.link(start, end)
    for start, *corners in paths:
        path(people, start, *corners)
    for x, z, yaw, kinds, *up in guards:
        people.add(x, z, *(up or [KERB]), yaw, isGuard=True, npcTypes=["NPC/" + kind for kind in kinds.split()])
    return people


def keeps_right(people, start, end, x, z):
    """Whether the middle of the crossing lies to the right, so that the line beside it is the right one."""
    (from_x, _, from_z), (to_x, _, to_z) = people.points[start]["point"], people.points[end]["point"]
    return (to_z - from_z) * (x - from_x) > (to_x - from_x) * (z - from_z)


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


def seafront(location, people, corners, inward, ring):
    """Up and down the promenade."""
    x = location.across[0] - STREET - inward
    places = []
    for z in location.along:
        for side in (-1, 1):
            at = z + side * (STREET + inward)
            places.append(walk(people, x, at, spawner=False))
            corners[round(x), round(at), location.across[0], z] = places[-1]
    places = places if ring == 0 else places[::-1]
    for start, end in zip(places, places[1:]):
        stretch(people, start, end)
    # At the ends one turns back on another way.
    back = [walk(people, x - 2.7, people.points[place]["point"][2]) for place in (places[-1], places[0])]
    people.link(places[-1], back[0])
    stretch(people, *back)
    people.link(back[1], places[0])
