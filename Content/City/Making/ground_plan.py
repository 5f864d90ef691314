"""The map of the city, drawn from the same plan as the city itself. Its colours are those of the interface."""
import json
import math

import land
from plan import *
from scene import Group, write_template
from shapes import Mesh, clean, mix

WATER, BEACH, MEADOWS, HILLS = "#2b4a72", "#a08d69", "#3f5a48", "#66755c"
ROAD, GROUND, LAWN, HOUSE, WALK = "#d6cdc2", "#54476a", "#4c7450", "#80709a", "#75688c"

lawns = []  # west, south, east and north of each block with grass inside; filled while the blocks are made
decks = []  # the same of what stands in the sea


def rectangle(mesh, west, south, east, north, up, colour):
    mesh.flat(east - west, north - south, [(west + east) / 2, up, (south + north) / 2], colour)


def surroundings():
    """Land that is the lighter the higher it lies; sand and water over it."""
    steps = 8
    palette = [mix(MEADOWS, HILLS, i / steps) for i in range(steps + 1)]
    colours = [round(steps * min(1, max(0, up / 70))) for row in land.HEIGHTS for up in row]
    mesh = Mesh()
    heights = [0] * len(colours)
    mesh.add("Terrain", [1, 1, 1], [0, 0, 0], "#ffffff", xs=land.XS, zs=land.ZS, heights=heights, palette=palette, colours=colours)

    zs = [land.ZS[0], *range(-420, 440, 20), land.ZS[-1]]
    for south, north in zip(zs, zs[1:]):
        for out, up, colour in ((45, 0.05, BEACH), (0, 0.07, WATER)):
            edge = [[land.XS[0], south], [land.shore(south) + out, south], [land.shore(north) + out, north], [land.XS[0], north]]
            mesh.outline(edge, 0, [0, up, 0], colour)
    return mesh


def city():
    mesh = Mesh()
    rectangle(mesh, -172, -165, ACROSS[0] - STREET, 155, 0.1, WALK)
    for area in decks:
        rectangle(mesh, *area, 0.1, WALK)
    for west, south, east, north in blocks():
        rectangle(mesh, west, south, east, north, 0.1, GROUND)
    for area in lawns:
        rectangle(mesh, *area, 0.15, LAWN)
    for x, z, width, depth in light.houses:
        mesh.flat(width, depth, [x, 0.2, z], HOUSE)
    wide = STREET + 1  # else they would be hard to see
    for (x, z), (to_x, to_z) in stretches():
        rectangle(mesh, x - wide, z - wide, to_x + wide, to_z + wide, 0.3, ROAD)
    return mesh


def save_routes():
    """The middle lines of the streets, which route lines follow."""
    points, places = [], {}

    def place(x, z):
        if (x, z) not in places:
            places[x, z] = len(points)
            points.append({"point": clean([x, 0, z]), "linkedPointIndexes": []})
        return places[x, z]

    for (x, z), (to_x, to_z) in stretches():
        steps = max(1, round(math.dist((x, z), (to_x, to_z)) / 30))
        line = [place(x + (to_x - x) * i / steps, z + (to_z - z) * i / steps) for i in range(steps + 1)]
        for start, end in zip(line, line[1:]):
            points[start]["linkedPointIndexes"].append(end)
            points[end]["linkedPointIndexes"].append(start)
    with open(f"{CONTENT}/City/GpsMap.json", "w") as file:
        lines = ",\n".join("  " + json.dumps(point) for point in points)
        file.write('// Made by City/Making/city.py\n{"class": "GpsMap", "gpsPoints": [\n' + lines + "\n]}\n")


def save_map():
    plan = Group("CityMap")
    for name, mesh in (("MapLand", surroundings()), ("MapCity", city())):
        plan.add(Group(name).component("MeshRenderer", mesh=save_mesh(name, mesh), materials=["/Materials/Map"]))
    write_template(f"{CONTENT}/City/Map.json", plan)
    save_routes()
