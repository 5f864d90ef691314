"""The picture from above that tells how lamps and houses light the ground; see Engine/Picture/GroundLight.h."""
import png

SIDE = 512


class GroundLight:
    def __init__(self, corner, size):
        self.corner, self.size = corner, size
        self.houses = []  # x, z, width and depth of each
        self.heights = [[0.0] * SIDE for _ in range(SIDE)]
        self.light = [[[0.0, 0.0, 0.0] for _ in range(SIDE)] for _ in range(SIDE)]

    def place(self, x, z):
        return (x - self.corner[0]) / self.size * SIDE, (z - self.corner[1]) / self.size * SIDE

    def house(self, x, z, width, depth, height):
        """Along the axes."""
        self.houses.append((x, z, width, depth))
        left, low = self.place(x - width / 2, z - depth / 2)
        right, high = self.place(x + width / 2, z + depth / 2)
        for row in range(max(0, round(low)), min(SIDE, round(high))):
            for column in range(max(0, round(left)), min(SIDE, round(right))):
                self.heights[row][column] = max(self.heights[row][column], height)

    def lamp(self, x, z, reach=15.0, strength=1.0, colour="#ffc98a"):
        red, green, blue = (int(colour[i : i + 2], 16) / 255 * strength for i in (1, 3, 5))
        column, row = self.place(x, z)
        texels = reach / self.size * SIDE
        for y in range(max(0, int(row - texels)), min(SIDE, int(row + texels) + 2)):
            for i in range(max(0, int(column - texels)), min(SIDE, int(column + texels) + 2)):
                near = 1 - ((i + 0.5 - column) ** 2 + (y + 0.5 - row) ** 2) / texels**2
                if near > 0:
                    texel = self.light[y][i]
                    texel[0] += red * near**3
                    texel[1] += green * near**3
                    texel[2] += blue * near**3

    def write(self, path):
        hidden = [[0.0] * SIDE for _ in range(SIDE)]
        for metres, weight, full in ((2.5, 0.34, 5.0), (7.0, 0.36, 12.0), (18.0, 0.30, 28.0)):
            part = blurred(
                [[min(height / full, 1.0) for height in row] for row in self.heights], int(metres / self.size * SIDE)
            )
            for row in range(SIDE):
                hidden[row] = [a + b * weight for a, b in zip(hidden[row], part[row])]
        rows = []
        for y in reversed(range(SIDE)):
            row = bytearray()
            for light, shade in zip(self.light[y], hidden[y]):
                row += bytes(round(min(1.0, value) ** 0.5 * 255) for value in light)
                row.append(round(255 * (1 - 0.72 * min(1.0, shade))))
            rows.append(row)
        png.write(path, SIDE, SIDE, rows)


def blurred(rows, reach):
    """The mean of a square around each place, twice, which is nearly round."""
    for _ in range(4):
        rows = [list(column) for column in zip(*[mean(row, reach) for row in rows])]
    return rows


def mean(row, reach):
    total = sum(row[:reach]) + row[0] * (reach + 1)
    result = []
    for i in range(len(row)):
        total += row[min(i + reach, len(row) - 1)] - row[max(i - reach - 1, 0)]
        result.append(total / (2 * reach + 1))
    return result
