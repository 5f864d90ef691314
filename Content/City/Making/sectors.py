"""Small things, sorted by the sectors of the city. Those of a sector are switched on and off together."""
from roads import SECTOR, SECTORS, SECTORS_MIDDLE
from scene import Group

# What nobody misses from the next sector but one.
SMALL = ["Bench", "Bin", "Bush", "Flowers", "Hydrant", "Mailbox", "RoseBush", "Sunbed", "Tulips"]


def sector_scenery(scene):
    """Takes the small things out of the blocks, which stand along the axes."""
    sectors = {}
    for block in list(scene):
        x, up, z = block.get("position", [0, 0, 0])
        for thing in list(block.get("children", [])):
            if thing.get("template", "").removeprefix("/City/") not in SMALL:
                continue
            block["children"].remove(thing)
            local = thing["position"]
            put_into_sector(sectors, thing, (x + local[0], up + local[1], z + local[2]))
    groups = [sectors[key] for key in sorted(sectors)]
    scenery = Group("SectorScenery", children=groups)
    scenery.component("SemiStaticBatchingHelper", SectorStaticObjects=[f"./{group['name']}" for group in groups])
    scene.append(scenery)


def put_into_sector(sectors, thing, place):
    corner = [middle - SECTOR * SECTORS / 2 for middle in (SECTORS_MIDDLE[0], SECTORS_MIDDLE[2])]
    column, row = (int((at - start) // SECTOR) for at, start in zip((place[0], place[2]), corner))
    sector = column + row * SECTORS
    middle = [start + (index + 0.5) * SECTOR for start, index in zip(corner, (column, row))]
    if sector not in sectors:
        sectors[sector] = Group(f"Sector{sector}", (middle[0], 0, middle[1])).component("StaticBatch")
    thing.set(position=[place[0] - middle[0], place[1], place[2] - middle[1]])
    sectors[sector].add(thing)
