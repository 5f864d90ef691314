"""The map of a location, drawn from the same plan as the location itself. Its colours are those of the interface."""
import math

from location import *
from scene import Group, write_template
from shapes import Mesh, clean

ROAD, GROUND, LAWN, HOUSE, WALK = "#d6cdc2", "#54476a", "#4c7450", "#80709a", "#75688c"


def rectangle(mesh, west, south, east, north, up, colour):
    mesh.flat(east - west, north - south, [(west + east) / 2, up, (south + north) / 2], colour)


def town(location):
    mesh = Mesh()
    for area in location.decks:
        rectangle(mesh, *area, 0.1, WALK)
    for west, south, east, north in location.blocks():
        rectangle(mesh, west, south, east, north, 0.1, GROUND)
    for area in location.lawns:
        rectangle(mesh, *area, 0.15, LAWN)
    for x, z, width, depth in location.light.houses:
        mesh.flat(width, depth, [x, 0.2, z], HOUSE)
    wide = STREET + 1  # else they would be hard to see
    for (x, z), (to_x, to_z) in location.stretches():
        rectangle(mesh, x - wide, z - wide, to_x + wide, to_z + wide, 0.3, ROAD)
    return mesh


def save_routes(location):
    """The middle lines of the streets, which route lines follow."""
    points, places = [], {}

    def place(x, z):
        if (x, z) not in places:
            places[x, z] = len(points)
            points.append({"point": clean([x, 0, z]), "linkedPointIndexes": []})
        return places[x, z]

    for (x, z), (to_x, to_z) in location.stretches():
        steps = max(1, round(math.dist((x, z), (to_x, to_z)) / 30))
        line = [place(x + (to_x - x) * i / steps, z + (to_z - z) * i / steps) for i in range(steps + 1)]
        for start, end in zip(line, line[1:]):
            points[start]["linkedPointIndexes"].append(end)
            points[end]["linkedPointIndexes"].append(start)
    location.save_list("GpsMap.json", '{"class": "GpsMap", "gpsPoints": [', points)


def save_map(location, surroundings, beyond=None):
    """surroundings: a mesh of what lies around the streets. beyond: the colour of what goes on around it, for the sea none."""
    for land in surroundings.shapes:
        if "heights" in land:  # hills would stand higher than the camera of the map
            land["heights"] = [0] * len(land["heights"])
    if beyond:
        surroundings.flat(12000, 12000, [0, -2, 0], beyond)
    plan = Group(location.folder + "Map")
    for name, mesh in (("MapLand", surroundings), ("MapCity", town(location))):
        plan.add(Group(name).component("MeshRenderer", mesh=location.save_mesh(name, mesh), materials=["/Materials/Map"]))
    write_template(location.path("Map.json"), plan)
    save_routes(location)
