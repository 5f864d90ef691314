"""Small things, sorted by the sectors of the city. Those of a sector are switched on and off together."""
from roads import SECTOR, SECTORS, SECTORS_MIDDLE
from scene import Group

# What nobody misses from the next sector but one.
SMALL = ["Bush", "Flowers", "RoseBush", "Sunbed", "Tulips"]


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
    scene.append(group.component("PDOHelper", PseudoDynObjects=[f"./{name}" for name in names]))


def sector_scenery(scene):
    sectors = {}
    for thing, place in take_out(scene, SMALL):
        put_into_sector(sectors, thing, place)
    groups = [sectors[key] for key in sorted(sectors)]
    scenery = Group("SectorScenery", children=groups)
    scenery.component("SemiStaticBatchingHelper", SectorStaticObjects=[f"./{group['name']}" for group in groups])
    scene.append(scenery)


def quest_things(scene):
    """What quests take out of the way. They know each by its number."""
    group, place = Group("QuestThings"), (-164.5, 0.15, 95)
    group.add(Group("Heap", place, template="/Quests/Simon/Heap", components=[{"class": "SpatialObject", "gameObjectId": 1}]))
    column, row, _ = sector_of(place)
    scene.append(group.component("SpatialObjectHelper", sectorContainers=[{"sector": column + row * SECTORS, "elements": ["./Heap"]}]))


def sector_of(place):
    corner = [middle - SECTOR * SECTORS / 2 for middle in (SECTORS_MIDDLE[0], SECTORS_MIDDLE[2])]
    column, row = (int((at - start) // SECTOR) for at, start in zip((place[0], place[2]), corner))
    return column, row, corner


def put_into_sector(sectors, thing, place):
    column, row, corner = sector_of(place)
    sector = column + row * SECTORS
    middle = [start + (index + 0.5) * SECTOR for start, index in zip(corner, (column, row))]
    if sector not in sectors:
        sectors[sector] = Group(f"Sector{sector}", (middle[0], 0, middle[1])).component("StaticBatch")
    thing.set(position=[place[0] - middle[0], place[1], place[2] - middle[1]])
    sectors[sector].add(thing)
