#!/usr/bin/env python3
"""Makes the city: Scenes/MainLocation.json with its meshes, templates and roads in City/. Run it after any change here.

The sea lies in the west (-x), hills in the north and east. Streets run along the axes; what lies between
them is a block.
"""
import sys

sys.dont_write_bytecode = True

import land
import props
from airfield import airfield, roof_pad
from blocks import Block, homes, hotels, park, perimeter, plaza, towers, works
from danger import danger
from districts import save_districts
from flocks import flocks
from friends import friends
from ground_plan import save_map
from heights import lookout, skate_ramps
from metro import stations
from outskirts import ground, outskirts, surroundings
from pads import pads
from plan import *
from roads import save_roads, seafront
from scene import Group, write_template
from seaside import promenade
from sectors import quest_things, sector_scenery, static_colliders, street_props
from streets import streets
from turf import turf


def is_slight(colliders):
    """Narrow or low: the camera may pass it."""
    sizes = [part["size"] for part in colliders if part["class"] == "BoxCollider"]
    return bool(sizes) and all(max(x, z) < 1 or y < 1 for x, y, z in sizes)


def make_loose(thing, colliders, prop):
    """Its colliders are its own, so that they move with it. Whoever looks for things to kick finds it by its source."""
    size, centre = colliders[0]["size"], colliders[0]["centre"]
    thing["layer"] = "Default-IgnoreCameraCollision"
    thing["components"] += [*colliders, prop]
    source = Group("Source", layer="Sources").component("BoxCollider", trigger=True, centre=[0, 1, 0], size=[size[0] + 2, 2, size[2] + 2])
    thing.add(source.component("PDOSource"))
    if any(effect.get("onTurnDynamicVFXPlace") == props.UPWARDS for effect in prop["onTurnDynamicEffects"]):
        thing.add(Group("Upwards", (0, 0.1, 0)))["rotation"] = [-90, 0, 0]


def save_props():
    for name, (mesh, colliders) in props.ALL.items():
        look = {"mesh": save_mesh(name, mesh)}
        if any(shape.get("part") for shape in mesh.shapes):
            look["materials"] = ["/Materials/World", "/Materials/Halo"]
        thing = Group(name).component("MeshRenderer", **look)
        if name in props.LOOSE:
            make_loose(thing, colliders, props.LOOSE[name])
        elif is_slight(colliders):
            thing.add(Group("Solid", layer="Default-IgnoreCameraCollision", components=colliders))
        else:
            thing["components"] += colliders
        if name in props.CROWNS:
            width, bottom, top = props.CROWNS[name]
            thing.add(Group("Crown", layer="Crowns").collider([width, top - bottom, width], [0, (bottom + top) / 2, 0]))
        write_template(f"{CONTENT}/City/{name}.json", thing)


def save_bikes():
    """Parked ones, out of the parts of those that one can ride."""
    for name, head, axles, radius in (("Motorbike", (0, 0.86, 0.48), (0.78, -0.7), 0.32), ("Chopper", (0, 0.86, 0.5), (1.12, -0.76), 0.32),
                                     ("Scooter", (0, 0.86, 0.46), (0.66, -0.6), 0.24), ("Bicycle", (0, 0.86, 0.38), (0.54, -0.52), 0.34)):

        def part(kind, at):
            values = {"_ColorVar0": BIKE_PAINT}
            return Group(kind, at).component("MeshRenderer", mesh=f"/Vehicles/Meshes/{name}{kind}", values=values)

        bike = part("Body", (0, 0, 0))
        bike["name"] = "Parked" + name
        bike.add(part("Fork", head))
        for z in axles:
            bike.add(part("Wheel", (0, radius, z)))["rotation"] = [0, 90, 0]
        length = axles[0] - axles[1] + 0.5
        bike.add(Group("Solid", layer="Default-IgnoreCameraCollision").collider([0.4, 0.9, length], [0, 0.45, sum(axles) / 2]))
        write_template(f"{CONTENT}/City/Parked{name}.json", bike)


def vehicles(scene):
    """Something of everything, near where the player begins and in some other streets."""
    group = Group("ParkedVehicles").component("StaticBatch")
    for kind, x, z, yaw, paint in OWN_PLACES:
        park_vehicle(group, kind, x, z, yaw, paint)
    for x, z, yaw in ((-162.5, -66, 0), (-160.5, -25, 90), (-53.2, 0, 90)):
        park_vehicle(group, "Bicycle", x, z, yaw, BIKE_PAINT, up=KERB)
    scene.append(group)
    CITY.parking.extend((-154.75, 0, z, 180) for z in (-108, 0, 58, 70))


def blocks(scene):
    def block(name, column, row, inside=PAVING, last=None, **more):
        return Block(CITY, name, ACROSS[column], ALONG[row], ACROSS[(last or column) + 1], ALONG[row + 1], inside, **more)

    def finish(area, **more):
        area.sides(**more)
        area.finish(scene)

    for name, row, tones, names in (
        ("OceanSouth", 0, ["#f4cfc0", "#bfe0da", "#f6e3b8"], ["Louma", "Osola", "Surf"]),
        ("OceanMiddle", 1, ["#f7d9a8", "#f2b8b0"], ["WaterBen", "Tivara"]),
        ("OceanNorth", 2, ["#cfe0ee", "#f8e8d0", "#f0c0a8"], ["Oysters", "Nini", "Caldo"]),
    ):
        area = block(name, 0, row, GRASS, style="sea", stops=[270])
        hotels(area, tones, names)
        finish(area, trees="Palm")

    area = block("Market", 1, 0, stops=[180])
    perimeter(area, [3, 4, 4, 5])
    finish(area)
    area = block("Gardens", 2, 0, GRASS)
    homes(area)
    finish(area, trees="Jacaranda")
    area = block("Works", 3, 0, style="gang", stops=[90])
    works(area)
    finish(area, trees=None)

    area = block("Park", 1, 1, GRASS, last=2, stops=[0])
    park(area)
    finish(area, trees="Maple")
    area = block("Theatre", 3, 1, style="gang")
    perimeter(area, [4, 5, 6])
    finish(area)

    area = block("Bank", 1, 2, style="offices", stops=[0])
    towers(
        area,
        [
            (-19, 19, 24, 24, 17, "#ebe4d6"),
            (19, 18, 26, 22, 11, "#c9b49a"),
            (-19, -19, 26, 22, 9, "#d8d4cc"),
            (18, -19, 24, 24, 14, "#e2c4ac"),
        ],
    )
    finish(area)
    area = block("Plaza", 2, 2)
    plaza(area)
    finish(area, trees=None)
    area = block("Exchange", 3, 2, style="offices", stops=[90])
    towers(
        area,
        [
            (-18, 18, 26, 24, 13, "#d8cfc0"),
            (19, 19, 24, 24, 21, "#f0ebe0"),
            (-18, -19, 24, 24, 16, "#b8c4cc"),
            (19, -18, 26, 22, 8, "#dcb89c"),
        ],
    )
    finish(area)


def places(scene):
    """Where the player begins, and comes back after each kind of death."""
    CITY.places(scene, [
        ("Home", "PlayerHome", -165, -60, 14),
        ("Hospital", "HospitalPlace", -51, -5, 270), ("Hospital", "HospitalPlace", 129, 85, 270), ("Hospital", "HospitalPlace", 39, -95, 270),
        ("Police", "PolicePlace", 39, 85, 180), ("Port", "PortPlace", -165, 75, 90),
        # Where one finds what flies and what crushes; City/Services.json puts it there. The promenade's tank comes later.
        (None, "HelicopterPlace", -127.5, 19.75, 0), (None, "HelicopterPlace", -270, -11, 0),
        (None, "TankPlace", 165, -96, 0),
    ])


def main():
    CITY.begin()
    CITY.decks.append((-172, -165, ACROSS[0] - STREET, 155))  # the promenade
    save_props()
    save_bikes()

    scene = CITY.surroundings(land.SEA_LEVEL)
    ground(scene)
    streets(CITY, scene)
    blocks(scene)
    vehicles(scene)
    promenade(scene)
    friends(scene)
    lookout(scene)
    skate_ramps(scene)
    outskirts(scene)
    pads(scene)
    stations(scene)
    airfield(scene)
    roof_pad(scene)
    places(scene)
    turf(scene)
    danger(scene)
    quest_things(CITY, scene)
    street_props(scene, props.LOOSE)
    sector_scenery(CITY, scene)
    static_colliders(scene)
    flocks(scene)
    CITY.save(scene)
    save_roads(CITY, seafront, PATHS, GUARDS)
    save_districts(CITY, REGIONS)
    save_map(CITY, surroundings())


if __name__ == "__main__":
    main()
