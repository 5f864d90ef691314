"""Small things, sorted by the sectors of a location. Those of a sector are switched on and off together."""
from scene import Group

# What nobody misses from the next sector but one.
SMALL = ["Bush", "Flowers", "RoseBush", "Tulips"]


def take_out(scene, kinds):
    """Takes all things of some kinds out of the blocks, which stand along the axes. Gives each with its place."""
    for block in list(scene):
        x, up, z = block.get("position", [0, 0, 0])
        for thing in list(block.get("children", [])):
            if thing.get("template", "").removeprefix("/City/") in kinds:
                block["children"].remove(thing)
                local = thing["position"]
                yield thing, [x + local[0], up + local[1], z + local[2]]


def street_props(scene, kinds):
    """What can be knocked over."""
    group, names = Group("StreetProps", layer="Default-IgnoreCameraCollision").component("StaticBatch"), []
    for thing, place in take_out(scene, kinds):
        names.append(f"{thing['template'].removeprefix('/City/')}{len(names)}")
        thing.set(position=place)
        thing["name"] = names[-1]
        group.add(thing)
    crossings = [crossing["name"] for thing in scene if thing["name"] == "Crossings" for crossing in thing.get("children", [])]
    lights = [f"../Crossings/{name}/{corner}" for name in crossings for corner in ("SouthWest", "SouthEast", "NorthWest", "NorthEast")]
    scene.append(group.component("PDOHelper", PseudoDynObjects=[f"./{name}" for name in names] + lights))


# Small groups that are drawn with the whole city, and those that nobody climbs.
JOINED = ["Verge", "Streets", "Beach", "Pier", "OlasBakery", "RosasGarage", "Lookout", "SkateRamps", "JumpPads", "Landings", "Metro", "Airfield", "RoofPad"]
LOOSE = ["ParkedVehicles", "StreetProps", "Crossings", "Ends", "Sea", "Water", "Places", "Flocks", "QuestThings"]


def join_small(scene):
    for thing in scene:
        if thing["name"] in JOINED and "StaticBatch" in thing.get("components", []):
            thing["components"].remove("StaticBatch")
    return [name for name in JOINED if any(thing["name"] == name for thing in scene)]


def static_colliders(scene):
    names = [thing["name"] for thing in scene if isinstance(thing, Group) and thing["name"] not in LOOSE]
    scene.append(Group("StaticColliders").component("StaticCollidersHelper", colliders=names))


def sector_scenery(location, scene):
    sectors = {}
    for thing, place in take_out(scene, SMALL):
        put_into_sector(location, sectors, thing, place)
    groups = [sectors[key] for key in sorted(sectors)]
    scenery = Group("SectorScenery", children=groups).component("StaticBatch")
    scenery.component("SemiStaticBatchingHelper", SectorStaticObjects=[f"./{group['name']}" for group in groups], StaticGlobal=join_small(scene))
    scene.append(scenery)


def quest_things(location, scene):
    """What quests take out of the way. They know each by its number."""
    group, place = Group("QuestThings"), (-164.5, 0.15, 95)
    heap = group.add(Group("Heap", place, template="/Quests/Simon/Heap"))
    heap.component("SpatialObject", gameObjectId=1).component("NavObstacle", radius=1.6)
    heap.add(Group("Solid", yaw=20).collider([2.4, 1.1, 2], [0, 0.55, 0]))
    sector, _ = location.sector_at(place[0], place[2])
    scene.append(group.component("SpatialObjectHelper", sectorContainers=[{"sector": sector, "elements": ["./Heap"]}]))


def put_into_sector(location, sectors, thing, place):
    sector, middle = location.sector_at(place[0], place[2])
    if sector not in sectors:
        sectors[sector] = Group(f"Sector{sector}", (middle[0], 0, middle[1]))
    thing.set(position=[place[0] - middle[0], place[1], place[2] - middle[1]])
    sectors[sector].add(thing)
