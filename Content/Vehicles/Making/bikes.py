"""Motorbikes and a bicycle. What is steered, the fork, has a mesh of its own."""
import math

from shapes import Mesh
from skin import Skin

DARK, RUBBER, CHROME, LEATHER = "#2c2f37", "#23262e", "#c9ced6", "#4a3528"


def tubes(mesh, colour, width, *lines, surface=None):
    skin = Skin(colour, surface)
    for points in lines:
        for start, end in zip(points, points[1:]):
            skin.bar(start, end, width)
    skin.into(mesh)


def motorbike():
    """A naked bike with a round tank."""
    body = Mesh()
    tubes(body, DARK, 0.05, [(0, 0.82, 0.42), (0, 0.42, 0.32), (0, 0.36, -0.25), (0, 0.72, -0.42), (0, 0.8, 0.3)])
    for x in (-0.11, 0.11):
        tubes(body, CHROME, 0.045, [(x, 0.38, -0.15), (x, 0.33, -0.7)], surface="Metal")
    body.box([0.3, 0.3, 0.42], [0, 0.34, 0.05], "#7c828c", surface="Metal", bevel=0.05)
    body.cylinder([0.24, 0.34, 0.24], [0, 0.5, 0.12], "#8f959f", surface="Metal", sides=12, turn=[20, 0, 0])
    for i in range(4):
        body.cylinder([0.3, 0.02, 0.3], [0, 0.56 + i * 0.055, 0.135 + i * 0.02], "#9aa0a8", surface="Metal", sides=12, turn=[20, 0, 0])
    body.ball([0.36, 0.3, 0.56], [0, 0.74, 0.14], "#ffffff", sides=16, surface="Paint0")
    body.box([0.3, 0.09, 0.62], [0, 0.77, -0.38], LEATHER, bevel=0.04, taper=[0.85, 0.95])
    body.box([0.2, 0.12, 0.32], [0, 0.84, -0.72], "#ffffff", surface="Paint0", bevel=0.05, turn=[14, 0, 0], taper=[0.7, 0.8])
    body.box([0.15, 0.06, 0.05], [0, 0.83, -0.88], "#d8382a", surface="Lamp")
    body.cylinder([0.1, 0.62, 0.1], [0.17, 0.33, -0.2], CHROME, surface="Metal", sides=10, turn=[-82, 0, 0], taper=[1.25, 1.25])
    body.cylinder([0.06, 0.3, 0.06], [0.15, 0.5, 0.2], CHROME, surface="Metal", sides=8, turn=[-160, 0, 0])
    for x in (-0.2, 0.2):
        body.box([0.14, 0.03, 0.05], [x, 0.36, -0.18], DARK)

    # The front, from the head of the frame.
    fork = Mesh()
    for x in (-0.09, 0.09):
        tubes(fork, CHROME, 0.045, [(x, 0.08, -0.03), (x, -0.56, 0.27)], surface="Metal")
    fork.ball([0.2, 0.2, 0.17], [0, -0.1, 0.12], "#ffffff", sides=12, surface="Paint0")
    fork.cylinder([0.16, 0.03, 0.16], [0, 0.0, 0.19], "#fff6de", surface="Lamp", sides=12, turn=[90, 0, 0])
    tubes(fork, DARK, 0.028, [(-0.36, 0.15, -0.16), (-0.16, 0.14, -0.04), (0.16, 0.14, -0.04), (0.36, 0.15, -0.16)])
    for x in (-0.33, 0.33):
        fork.cylinder([0.045, 0.13, 0.045], [x * 0.87, 0.13, -0.15], RUBBER, sides=8, turn=[0, 0, -90 if x > 0 else 90])
        tubes(fork, DARK, 0.015, [(x * 0.8, 0.14, -0.1), (x * 0.95, 0.28, -0.06)])
        fork.box([0.13, 0.08, 0.02], [x * 0.95, 0.26, -0.06], DARK, bevel=0.01)
    fork.box([0.13, 0.03, 0.44], [0, -0.27, 0.3], "#ffffff", surface="Paint0", bevel=0.012, turn=[8, 0, 0])
    return {"Body": body, "Fork": fork}


def chopper():
    """Long and low, with its front wheel far ahead."""
    body = Mesh()
    tubes(body, DARK, 0.05, [(0, 0.86, 0.42), (0, 0.32, 0.36), (0, 0.28, -0.42), (0, 0.56, -0.5), (0, 0.84, 0.36)])
    for x in (-0.12, 0.12):
        tubes(body, CHROME, 0.045, [(x, 0.3, -0.3), (x, 0.34, -0.78)], surface="Metal")
    body.box([0.3, 0.26, 0.4], [0, 0.26, -0.1], "#8f959f", surface="Metal", bevel=0.06)
    for tilt, z in ((24, 0.14), (-24, -0.06)):
        for i in range(4):
            body.cylinder([0.22, 0.03, 0.22], [0, 0.46 + i * 0.05, z + (1 if tilt > 0 else -1) * i * 0.022], CHROME, surface="Metal", sides=12, turn=[tilt, 0, 0])
    body.ball([0.3, 0.24, 0.6], [0, 0.68, 0.12], "#ffffff", sides=16, surface="Paint0")
    body.box([0.32, 0.1, 0.42], [0, 0.56, -0.36], LEATHER, bevel=0.045, taper=[0.8, 0.95])
    body.box([0.24, 0.08, 0.3], [0, 0.66, -0.7], LEATHER, bevel=0.035)
    tubes(body, CHROME, 0.025, [(-0.11, 0.68, -0.84), (-0.09, 1.12, -0.96), (0.09, 1.12, -0.96), (0.11, 0.68, -0.84)], surface="Metal")
    body.box([0.22, 0.05, 0.62], [0, 0.66, -0.74], "#ffffff", surface="Paint0", bevel=0.02)
    body.box([0.2, 0.26, 0.05], [0, 0.42, -1.06], "#ffffff", surface="Paint0", bevel=0.02, turn=[-14, 0, 0])
    body.box([0.14, 0.06, 0.05], [0, 0.62, -1.08], "#d8382a", surface="Lamp")
    for y in (0.24, 0.34):
        body.cylinder([0.08, 0.95, 0.08], [0.2, y, -0.1], CHROME, surface="Metal", sides=10, turn=[-88, 0, 0], taper=[1.2, 1.2])
    for x in (-0.26, 0.26):
        body.box([0.16, 0.03, 0.08], [x, 0.32, 0.42], CHROME, surface="Metal")
        tubes(body, DARK, 0.025, [(0, 0.34, 0.38), (x, 0.32, 0.42)])

    fork = Mesh()
    for x in (-0.1, 0.1):
        tubes(fork, CHROME, 0.045, [(x, 0.12, -0.06), (x, -0.54, 0.62)], surface="Metal")
    fork.ball([0.2, 0.2, 0.18], [0, -0.06, 0.2], CHROME, surface="Metal", sides=12)
    fork.cylinder([0.16, 0.03, 0.16], [0, 0.04, 0.28], "#fff6de", surface="Lamp", sides=12, turn=[90, 0, 0])
    for side in (-1, 1):
        tubes(fork, CHROME, 0.026, [(side * 0.08, 0.12, -0.06), (side * 0.26, 0.42, -0.14), (side * 0.38, 0.4, -0.34)], surface="Metal")
        fork.cylinder([0.045, 0.14, 0.045], [side * 0.33, 0.41, -0.24], RUBBER, sides=8, turn=[-72, side * -30, 0])
    fork.box([0.12, 0.03, 0.36], [0, -0.2, 0.66], "#ffffff", surface="Paint0", bevel=0.012, turn=[16, 0, 0])
    return {"Body": body, "Fork": fork}


def scooter():
    """One sits on it as on a chair; the small engine is below."""
    body = Mesh()
    body.box([0.36, 0.08, 0.52], [0, 0.26, 0.14], DARK, bevel=0.03)
    body.box([0.42, 0.4, 0.78], [0, 0.3, -0.46], "#ffffff", surface="Paint0", bevel=0.14, taper=[0.72, 0.82])
    body.box([0.3, 0.1, 0.68], [0, 0.68, -0.42], LEATHER, bevel=0.045, taper=[0.85, 0.95])
    body.box([0.4, 0.52, 0.08], [0, 0.3, 0.42], "#ffffff", surface="Paint0", bevel=0.035, turn=[-12, 0, 0], taper=[0.75, 1])
    body.box([0.14, 0.07, 0.05], [0, 0.56, -0.83], "#d8382a", surface="Lamp")
    tubes(body, CHROME, 0.024, [(-0.12, 0.72, -0.76), (-0.12, 0.78, -0.98), (0.12, 0.78, -0.98), (0.12, 0.72, -0.76)], surface="Metal")
    body.box([0.36, 0.3, 0.34], [0, 0.78, -0.94], "#ffffff", surface="Paint1", bevel=0.03)
    body.cylinder([0.08, 0.4, 0.08], [0.2, 0.24, -0.5], CHROME, surface="Metal", sides=10, turn=[-84, 0, 0], taper=[1.2, 1.2])

    fork = Mesh()
    tubes(fork, CHROME, 0.05, [(0, 0.14, -0.03), (0, -0.62, 0.2)], surface="Metal")
    fork.box([0.24, 0.2, 0.18], [0, 0.04, 0.02], "#ffffff", surface="Paint0", bevel=0.06)
    fork.cylinder([0.14, 0.03, 0.14], [0, 0.14, 0.11], "#fff6de", surface="Lamp", sides=12, turn=[90, 0, 0])
    tubes(fork, DARK, 0.026, [(-0.33, 0.18, -0.12), (0, 0.17, -0.02), (0.33, 0.18, -0.12)])
    for x in (-0.29, 0.29):
        tubes(fork, DARK, 0.014, [(x * 0.8, 0.17, -0.08), (x, 0.36, -0.04)])
        fork.ball([0.11, 0.11, 0.03], [x, 0.34, -0.04], CHROME, surface="Metal", sides=10)
    fork.box([0.17, 0.14, 0.44], [0, -0.44, 0.18], "#ffffff", surface="Paint0", bevel=0.05, taper=[0.8, 0.7])
    return {"Body": body, "Fork": fork}


def bicycle():
    body = Mesh()
    head, seat, bottom, axle = (0, 0.86, 0.38), (0, 0.88, -0.24), (0, 0.3, -0.06), (0, 0.34, -0.52)
    frame = Skin("#ffffff", "Paint0")
    for start, end in ((head, seat), ((0, 0.76, 0.42), bottom), (seat, bottom)):
        frame.bar(start, end, 0.036)
    for x in (-0.045, 0.045):
        frame.bar((x * 0.5, 0.86, -0.24), (x, axle[1], axle[2]), 0.02)
        frame.bar((x * 0.5, 0.3, -0.06), (x, axle[1], axle[2]), 0.02)
    frame.into(body)
    tubes(body, CHROME, 0.026, [seat, (0, 0.97, -0.27)], surface="Metal")
    body.box([0.17, 0.06, 0.27], [0, 0.96, -0.28], LEATHER, bevel=0.025, taper=[0.8, 0.9])
    body.box([0.05, 0.04, 0.02], [0, 0.86, -0.33], "#d8382a", surface="Lamp")
    tubes(body, DARK, 0.012, [(0.04, 0.35, -0.06), (0.04, 0.37, -0.52)], [(0.04, 0.25, -0.06), (0.04, 0.31, -0.52)])
    body.box([0.14, 0.015, 0.36], [0, 0.73, -0.57], DARK)

    fork = Mesh()
    for x in (-0.05, 0.05):
        tubes(fork, "#ffffff", 0.022, [(x * 0.8, -0.06, 0.02), (x, -0.52, 0.15)], surface="Paint0")
    tubes(fork, CHROME, 0.026, [(0, -0.08, 0.02), (0, 0.14, -0.03)], surface="Metal")
    tubes(fork, DARK, 0.022, [(-0.27, 0.15, -0.15), (-0.2, 0.15, -0.04), (0.2, 0.15, -0.04), (0.27, 0.15, -0.15)])
    fork.box([0.26, 0.16, 0.2], [0, -0.02, 0.14], "#b08a5c", bevel=0.02, taper=[1.15, 1.15])
    fork.box([0.05, 0.05, 0.04], [0, -0.1, 0.1], "#fff6de", surface="Lamp")

    crank = Mesh()
    crank.cylinder([0.15, 0.012, 0.15], [0.045, 0, 0], CHROME, surface="Metal", sides=14, turn=[0, 0, 90])
    tubes(crank, CHROME, 0.02, [(0.07, 0, 0), (0.07, -0.165, 0)], [(-0.07, 0, 0), (-0.07, 0.165, 0)], surface="Metal")
    pedal = Mesh()
    pedal.box([0.09, 0.02, 0.08], [0, -0.01, 0], DARK)
    return {"Body": body, "Fork": fork, "Crank": crank, "Pedal": pedal}


def wheel(radius, width, kind="Car"):
    """The axle is z, which points away from the vehicle."""
    mesh = Mesh()
    if kind == "Bicycle":
        ring = Skin(RUBBER)
        rim = Skin(CHROME, "Metal")
        steps = 20
        for i in range(steps):
            a, b = (math.radians(360 / steps * j) for j in (i, i + 1))
            for skin, size in ((ring, radius - width / 2), (rim, radius - width * 1.3)):
                skin.bar((math.cos(a) * size, math.sin(a) * size, 0), (math.cos(b) * size, math.sin(b) * size, 0), width if skin is ring else width * 0.6)
        for i in range(10):
            a = math.radians(36 * i)
            rim.bar((0, 0, 0), (math.cos(a) * (radius - width), math.sin(a) * (radius - width), 0), 0.006)
        ring.into(mesh)
        rim.into(mesh)
        mesh.cylinder([0.05, 0.1, 0.05], [0, 0, -0.05], CHROME, surface="Metal", sides=8, turn=[90, 0, 0])
        return mesh

    rim = radius * (0.66 if kind == "Car" else 0.7)
    mesh.cylinder([radius * 2, width, radius * 2], [0, 0, -width / 2], RUBBER, sides=22, turn=[90, 0, 0], bevel=width * 0.16)
    face = width / 2 + 0.004
    both = (1,) if kind in ("Car", "Truck") else (1, -1)
    for side in both:
        mesh.cylinder([rim * 2, 0.012, rim * 2], [0, 0, face * side], "#4c515b", surface="Metal", sides=20, turn=[90 * side, 0, 0])
        for i in range(5 if kind != "Truck" else 8):
            angle = 360 / (5 if kind != "Truck" else 8) * i
            x, y = math.sin(math.radians(angle)), math.cos(math.radians(angle))
            mesh.box([rim * 0.26, rim * 0.97, 0.03], [0, 0, face * side], "#d3d7dd", surface="Metal", turn=[0, 0, angle], taper=[0.75, 1])
        mesh.cylinder([rim * 0.5, 0.03, rim * 0.5], [0, 0, face * side], "#aeb4bc", surface="Metal", sides=10, turn=[90 * side, 0, 0])
    return mesh


def steering_wheel(radius=0.18):
    """Lies flat; its top is in front."""
    mesh = Mesh()
    skin = Skin("#2a2c33")
    steps = 16
    for i in range(steps):
        a, b = (math.radians(360 / steps * j) for j in (i, i + 1))
        skin.bar((math.cos(a) * radius, 0, math.sin(a) * radius), (math.cos(b) * radius, 0, math.sin(b) * radius), 0.028)
    for x, z in ((-radius, 0), (radius, 0), (0, -radius)):
        skin.bar((0, -0.02, 0), (x, 0, z), 0.03, 0.02)
    skin.into(mesh)
    mesh.box([0.1, 0.05, 0.08], [0, -0.05, 0], "#3a3d46", bevel=0.02)
    return mesh
