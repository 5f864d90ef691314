#!/usr/bin/env python3
"""Makes Pictures/Noise.png: soft random spots that repeat without a seam, for clouds, water and ground."""
import os
import random

import png

SIZE = 256


def layer(cells, seed):
    """Smooth noise with so many cells along each side."""
    numbers = random.Random(seed)
    grid = [[numbers.random() for _ in range(cells)] for _ in range(cells)]
    soft = [(t := (i * cells / SIZE) % 1.0) * t * (3 - 2 * t) for i in range(SIZE)]
    result = []
    for y in range(SIZE):
        upper, lower = grid[y * cells // SIZE], grid[(y * cells // SIZE + 1) % cells]
        row = []
        for x in range(SIZE):
            left, right = x * cells // SIZE, (x * cells // SIZE + 1) % cells
            a = upper[left] + (upper[right] - upper[left]) * soft[x]
            b = lower[left] + (lower[right] - lower[left]) * soft[x]
            row.append(a + (b - a) * soft[y])
        result.append(row)
    return result


def clouds(cells, seed):
    """Several layers, each finer and weaker, stretched over 0..1."""
    layers = [(layer(cells << i, seed + i), 0.5**i) for i in range(5)]
    sums = [[sum(noise[y][x] * weight for noise, weight in layers) for x in range(SIZE)] for y in range(SIZE)]
    low, high = min(map(min, sums)), max(map(max, sums))
    return [[int((value - low) / (high - low) * 255) for value in row] for row in sums]


if __name__ == "__main__":
    channels = [clouds(4, 1), clouds(8, 20), clouds(16, 40)]
    rows = [
        bytes(value for x in range(SIZE) for value in (*(channel[y][x] for channel in channels), 255)) for y in range(SIZE)
    ]
    png.write(os.path.join(os.path.dirname(__file__), "../../Pictures/Noise.png"), SIZE, SIZE, rows)
