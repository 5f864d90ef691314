"""Gulls and pigeons that rise before one's feet, and fish in the shallows."""
import math
import random

import land
from plan import CITY, KERB
from scene import Group

# Kind, x, height and z of the middle, and how many.
PLACES = [
    ("Bird", -163, KERB, -48, 9), ("Bird", -166, KERB, 22, 8), ("Bird", -185, -0.4, -95, 10), ("Bird", -192, -0.6, 60, 9),
    ("Bird", 75, KERB, 59, 12), ("Bird", 52, KERB, 2, 9), ("Bird", -6, KERB, -24, 8), ("Bird", 101, KERB, 7, 7),
    ("Fish", -252, None, -66, 14), ("Fish", -254, None, -112, 16), ("Fish", -250, None, 100, 14),
]


def flocks(scene):
    chance = random.Random("flocks")
    group, sectors = Group("Flocks"), {}
    for number, (kind, x, up, z, count) in enumerate(PLACES):
        isFish = kind == "Fish"
        if isFish:
            up = (land.ground(x, z) + land.SEA_LEVEL) / 2
        spawn = Group(f"{kind}{number}", (x, up, z))
        places = []
        for i in range(count):
            angle, away = i * 2.4, (0.5 + i * 0.35) ** 0.5 * 1.3
            spawn.add(Group(f"At{i}", (math.cos(angle) * away, chance.uniform(-0.3, 0.3) if isFish else 0, math.sin(angle) * away), chance.uniform(0, 360)))
            places.append(f"./At{i}")
        # Round above the place, or to and fro along the shore.
        if isFish:
            ways = [([0, 0, 14], [7, 0.8, 7]), ([-5, -0.2, -14], [7, 0.8, 7])]
        else:
            sea = -24 if x < -150 else 0  # away from the hotels
            ways = [([10 + sea, 14, 24], [18, 6, 18]), ([-16 + sea, 18, 4], [18, 6, 18]), ([4 + sea, 12, -24], [18, 6, 18])]
        anchors = [{"LimitBound": {"centre": at, "size": size}, "LimitAnchor": "."} for at, size in ways]
        size = [12, 6, 12] if isFish else [9, 6, 9]
        spawn.component("FlockSpawn", flockPrototype=kind, scareBound={"centre": [0, 0.5, 0], "size": size}, spawnPositions=places, anchors=anchors, spawnInFrustrum=True)  # they appear at the far end of the living sectors
        group.add(spawn)
        sectors.setdefault(CITY.sector_at(x, z)[0], []).append(f"./{spawn['name']}")
    containers = [{"sector": sector, "elements": names} for sector, names in sorted(sectors.items())]
    scene.append(group.component("SpawnFlockHelper", sectorContainers=containers))
