"""The land around the city, the beach and the sea."""
import math

from shapes import Mesh, mix

SEA_LEVEL = -1.9
PALETTE = ["#e9d6a8", "#dcc593", "#8fae5c", "#7ba052", "#6a934e", "#9a9a7c", "#b3ab98", "#c8b98c"]
SAND, WET_SAND, MEADOW, GRASS, WOOD, STONE, PALE_STONE, DRY = range(8)


def smooth(low, high, value):
    t = min(1.0, max(0.0, (value - low) / (high - low)))
    return t * t * (3 - 2 * t)


def waves(x, z):
    return (math.sin(x * 0.013 + 1.3) * math.cos(z * 0.011 - 0.4) + 0.5 * math.sin(x * 0.031 - z * 0.017) +
            0.25 * math.cos(x * 0.061 + z * 0.053))


def shore(z):
    """x of the water's edge."""
    bay = 26 * math.cos((z - 10) / 120) - 18
    return -214 + bay * smooth(170, 330, abs(z - 0)) - 60 * smooth(260, 420, z) + 12 * math.sin(z / 47) * smooth(120, 260, abs(z))


def height(x, z):
    east, north, south = smooth(255, 620, x), smooth(185, 560, z), smooth(-215, -700, z)
    hills = max(east * 95, north * 120, south * 45) * (0.62 + 0.38 * waves(x, z))
    out = x - shore(z)  # metres from the water
    if out < 45:
        beach = SEA_LEVEL + out * 0.045 if out > 0 else SEA_LEVEL + out * 0.09
        return beach + (hills + 0.1) * smooth(15, 130, out)
    return SEA_LEVEL + 45 * 0.045 + (hills * smooth(15, 130, out)) + (-0.35 - SEA_LEVEL - 45 * 0.045) * smooth(45, 60, out)


def colour(x, z, up, slope):
    out = x - shore(z)
    if up < SEA_LEVEL + 0.35:
        return WET_SAND
    if out < 48 + 6 * waves(x * 4, z * 4) and up < 4:
        return SAND
    if slope > 0.75:
        return PALE_STONE if waves(x * 3, z * 3) > 0 else STONE
    patch = waves(x * 2.3 + 40, z * 2.3)
    return WOOD if patch > 0.55 else GRASS if patch > -0.2 else MEADOW if patch > -0.9 else DRY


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
    zs = sorted({-170 - value for value in lines(220, 1300, 14)} | {-120, -60, 0, 60, 120} | {170 + value for value in lines(220, 1300, 14)})
    return xs, zs


def terrain():
    """The mesh, and its points and triangles for the collider."""
    xs, zs = grid()
    heights = [round(height(x, z), 2) for z in zs for x in xs]
    colours = []
    for j, z in enumerate(zs):
        for i, x in enumerate(xs):
            slope = abs(height(x + 4, z) - height(x - 4, z)) / 8 + abs(height(x, z + 4) - height(x, z - 4)) / 8
            colours.append(colour(x, z, heights[j * len(xs) + i], slope))
    mesh = Mesh()
    mesh.add("Terrain", [1, 1, 1], [0, 0, 0], "#ffffff", xs=xs, zs=zs, heights=heights, palette=PALETTE, colours=colours)
    points = [[x, heights[j * len(xs) + i], z] for j, z in enumerate(zs) for i, x in enumerate(xs)]
    triangles, row = [], len(xs)
    for j in range(len(zs) - 1):
        for i in range(row - 1):
            a = j * row + i
            triangles += [a, a + row, a + 1, a + 1, a + row, a + row + 1]
    return mesh, points, triangles


def sea():
    """Red tells how shallow the water is, 0 deep to 1 at the edge."""
    xs = [-6000, -3000, -1500, -900, -600, -450, -380] + [-340 + 6 * i for i in range(36)] + [-100]
    zs = [-6000, -3000, -1500, -900] + [-700 + 20 * i for i in range(71)] + [900, 1500, 3000, 6000]
    steps = 24
    palette = [mix("#000000", "#ff0000", i / steps) for i in range(steps + 1)]
    colours = [round(steps * smooth(-75, 3, x - shore(z))) for z in zs for x in xs]
    mesh = Mesh()
    mesh.add("Terrain", [1, 1, 1], [0, 0, 0], "#ffffff", xs=xs, zs=zs, heights=[0] * (len(xs) * len(zs)), palette=palette, colours=colours)
    return mesh
