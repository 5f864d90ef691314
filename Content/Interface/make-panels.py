#!/usr/bin/env python3
"""Draws what the interface is built of: panels, buttons, bars, knobs. Layouts give them their colours."""
from shapes import box, circle, coverage, ring, write


def panel(width, height, shape, rim=0.0, light=1.0):
    """A shape whose upper rim catches light."""
    inner = lambda x, y: shape(x, y) + 3

    def colour(x, y):
        edge = coverage(shape, x, y) - coverage(inner, x, y)
        return light + edge * rim * (1 - y / height), coverage(shape, x, y)
    return width, height, colour


def button(width, height, r, lip):
    """Stands out: a darker lip below the face."""
    whole = box(width / 2, height / 2, width, height, r)
    face = box(width / 2, (height - lip) / 2, width, height - lip, r)

    def colour(x, y):
        on_face = coverage(face, x, y)
        shine = 0.06 * (1 - y / (height - lip))
        return 0.62 + (0.32 + shine) * on_face, coverage(whole, x, y)
    return width, height, colour


def shadow(size, r, blur, drop):
    """Lies around a panel, not below it, so that it can be drawn after it."""
    side = size - 2 * blur
    thing = box(size / 2, size / 2, side, side, r)
    shade = box(size / 2, size / 2 + drop, side - 8, side - 8, r)

    def colour(x, y):
        t = max(0.0, min(1.0, 0.5 - shade(x + 0.5, y + 0.5) / (2 * blur - 2 * drop)))
        return 0.0, t * t * (3 - 2 * t) * (1 - coverage(thing, x, y))
    return size, size, colour


def frame(size, r, width):
    """Along the edge of a rounded square."""
    edge = box(size / 2, size / 2, size, size, r)
    return lambda x, y: abs(edge(x, y) + width / 2) - width / 2


def round_button(size):
    """For play: the world stays visible through it."""
    middle = size / 2
    disc, rim = circle(middle, middle, middle - 1), ring(middle, middle, middle - 4, 4)

    def colour(x, y):
        on_rim = coverage(rim, x, y)
        return 0.12 + 0.88 * on_rim, max(0.5 * coverage(disc, x, y), 0.8 * on_rim)
    return size, size, colour


write("Sprites/Panel.png", *panel(64, 64, box(32, 32, 64, 64, 20), rim=0.35, light=0.88))
write("Sprites/Choice.png", *panel(64, 64, box(32, 32, 64, 64, 20), rim=0.2, light=0.42))
write("Sprites/Chosen.png", *panel(64, 64, box(32, 32, 64, 64, 20), rim=0.4, light=1))
write("Sprites/Button.png", *button(64, 68, 18, 6))
write("Sprites/Bar.png", *panel(64, 64, circle(32, 32, 32)))
write("Sprites/Knob.png", *button(56, 60, 28, 4))
write("Sprites/Disc.png", *panel(128, 128, circle(64, 64, 63)))
write("Sprites/Ring.png", *panel(128, 128, ring(64, 64, 59, 8)))
write("Sprites/Frame.png", *panel(64, 64, frame(64, 20, 8)))
write("Sprites/Rim.png", *panel(256, 256, ring(128, 128, 125, 5)))
write("Sprites/RoundButton.png", *round_button(160))
write("Sprites/Shadow.png", *shadow(96, 20, 22, 5))


def waiting(step, size=96, count=8):
    """A circle of dots, one of which is bright; the next ones fade behind it."""
    import math
    dots = [circle(size / 2 + math.sin(math.tau * i / count) * 34, size / 2 - math.cos(math.tau * i / count) * 34, 8) for i in range(count)]

    def colour(x, y):
        return 1.0, max(coverage(dot, x, y) * (1 - (step - i) % count / count * 0.85) for i, dot in enumerate(dots))
    return size, size, colour


# Played from the last one to the first.
for frame in range(8):
    write(f"Sprites/Waiting{frame}.png", *waiting(-frame))
