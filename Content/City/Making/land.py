"""The land around the city, the beach and the sea."""
import math

from shapes import Mesh, mix
from terrain import Terrain

SEA_LEVEL = -1.9
SAND, WET_SAND, MEADOW, GRASS, WOOD, STONE = "#dcc697", "#c2a876", "#8ea55a", "#74964d", "#5c8046", "#9c927d"


def smooth(low, high, value):
    t = min(1.0, max(0.0, (value - low) / (high - low)))
    return t * t * (3 - 2 * t)


def waves(x, z):
    return (
        math.sin(x * 0.013 + 1.3) * math.cos(z * 0.011 - 0.4)
        + 0.5 * math.sin(x * 0.031 - z * 0.017)
        + 0.25 * math.cos(x * 0.061 + z * 0.053)
    )


def shore(z):
    """x of the water's edge."""
    bay = 26 * math.cos((z - 10) / 120) - 18
    return (
        -214
        + bay * smooth(170, 330, abs(z - 0))
        - 60 * smooth(260, 420, z)
        + 12 * math.sin(z / 47) * smooth(120, 260, abs(z))
    )


def height(x, z):
    east, north, south = smooth(255, 620, x), smooth(185, 560, z), smooth(-215, -700, z)
    hills = max(east * 95, north * 120, south * 45) * (0.62 + 0.38 * waves(x, z))
    out = x - shore(z)  # metres from the water
    if out < 45:
        beach = SEA_LEVEL + out * 0.045 if out > 0 else SEA_LEVEL + out * 0.09
        return beach + (hills + 0.1) * smooth(15, 130, out)
    return (
        SEA_LEVEL + 45 * 0.045 + (hills * smooth(15, 130, out)) + (-0.35 - SEA_LEVEL - 45 * 0.045) * smooth(45, 60, out)
    )


def steepness(x, z):
    return abs(height(x + 4, z) - height(x - 4, z)) / 8 + abs(height(x, z + 4) - height(x, z - 4)) / 8


def colour(x, z, up):
    out = x - shore(z)
    patch = waves(x * 2.3 + 40, z * 2.3)
    green = mix(mix(MEADOW, GRASS, smooth(-0.9, 0.1, patch)), WOOD, smooth(0.1, 0.9, patch))
    land = mix(green, STONE, smooth(0.55, 0.95, steepness(x, z)))
    sand = mix(WET_SAND, SAND, smooth(SEA_LEVEL + 0.1, SEA_LEVEL + 0.6, up))
    return mix(sand, land, smooth(44, 62, out + 8 * waves(x * 3, z * 3)))


def lines(near, far, step):
    """Close together in the middle, further apart outside."""
    result, value = [], 0.0
    while value < far:
        result.append(value)
        value += step if value < near else (value - near) * 0.16 + step
    return result + [far]


def grid():
    xs = [-900, -700, -550, -440, -360, -310, -280]
    xs += [-260 + 5 * i for i in range(19)] + [-155, -100, 0, 100, 200]
    xs += [230 + value for value in lines(180, 1300, 16)]
    zs = sorted(
        {-170 - value for value in lines(220, 1300, 14)}
        | {-120, -60, 0, 60, 120}
        | {170 + value for value in lines(220, 1300, 14)}
    )
    return xs, zs


LAND = Terrain(*grid(), height)


def ground(x, z):
    return LAND.ground(x, z)


def kind(x, z, up):
    """What feet sound like there."""
    return "Water" if up < SEA_LEVEL - 0.05 else "Sand" if x - shore(z) < 52 else "Grass"


# Islands before the coast and mountains behind the hills, by the side on which one sees them: middle, half sizes and
# height of each.
ISLANDS = {
    "West": [(-1500, 420, 260, 190, 95), (-1750, 700, 340, 220, 150), (-1350, -900, 200, 260, 70), (-2300, -250, 420, 360, 190)],
    "East": [(2300, -900, 700, 900, 330), (2500, 300, 800, 900, 420), (2100, 1500, 900, 700, 360)],
    "North": [(900, 2400, 1100, 700, 390), (-100, 2300, 700, 500, 260)],
    "South": [(1200, -2300, 1100, 600, 300), (150, -2250, 700, 450, 210)],
}


def islands(side):
    mesh = Mesh()
    for x, z, wide, deep, up in ISLANDS[side]:
        steps = 16
        xs, zs = ([middle + half * (2 * i / steps - 1) for i in range(steps + 1)] for middle, half in ((x, wide), (z, deep)))
        heights, colours = [], []
        for b in zs:
            for a in xs:
                away = math.hypot((a - x) / wide, (b - z) / deep)
                rough = 0.72 + 0.3 * waves(a * 0.9 + 70, b * 0.9) + 0.22 * math.sin(a * 0.021 + b * 0.017)
                height = up * smooth(1.0, 0.1, away) * max(0.15, rough) if away < 1 else 0
                heights.append(round(height + SEA_LEVEL - 4, 1))
                colours.append(SAND if height < 9 else WOOD if height < up * 0.55 else GRASS if height < up * 0.8 else STONE)
        palette = sorted(set(colours))
        mesh.add("Terrain", [1, 1, 1], [0, 0, 0], "#ffffff", xs=xs, zs=zs, heights=heights, palette=palette, colours=[palette.index(tone) for tone in colours])
    return mesh


def sea():
    """Red tells how near the beach is: 1 three metres up the sand, 0 from 75 metres out."""
    xs = [-6000, -3000, -1500, -900, -600, -450, -380] + [-340 + 14 * i for i in range(16)] + [-100]
    zs = [-6000, -3000, -1500, -900] + [-700 + 28 * i for i in range(51)] + [900, 1500, 3000, 6000]
    steps = 250
    palette = [mix("#000000", "#ff0000", i / steps) for i in range(steps + 1)]
    colours = [round(steps * min(1.0, max(0.0, (x - shore(z) + 75) / 78)) * smooth(1400, 1000, abs(z))) for z in zs for x in xs]
    mesh = Mesh()
    mesh.add(
        "Terrain",
        [1, 1, 1],
        [0, 0, 0],
        "#ffffff",
        xs=xs,
        zs=zs,
        heights=[0] * (len(xs) * len(zs)),
        palette=palette,
        colours=colours,
    )
    # It goes on round the land, but not below its middle, where it would be drawn for nobody.
    for x, z, width, length in ((2940, 3500, 6120, 5000), (2940, -3500, 6120, 5000), (3500, 0, 5000, 2040)):
        mesh.flat(width, length, [x, 0, z], "#000000")
    return mesh
