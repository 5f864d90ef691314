"""A tank. Its turret turns on the hull, and the barrel rises on the turret."""
import math

from shapes import Mesh
from skin import Skin

STEEL, DARK = "#8a8f96", "#2b2d33"
WHEELS = (2.1, 1.05, 0.0, -1.05, -2.1)
RADIUS, TRACK = 0.4, 1.32  # of the wheels, and half the distance between the tracks


def track(side):
    """Runs around the wheels."""
    mesh, skin = Mesh(), Skin("#ffffff")
    front, rear, low, high = 2.45, -2.45, 0.05, 0.98
    path = [(front - 0.3, low), (rear + 0.3, low)]
    path += [(rear + 0.25 - math.sin(math.radians(a)) * 0.5, 0.52 - math.cos(math.radians(a)) * 0.46) for a in range(20, 181, 32)]
    path += [(rear + 0.3, high), (front - 0.3, high)]
    path += [(front - 0.25 + math.sin(math.radians(a)) * 0.5, 0.52 + math.cos(math.radians(a)) * 0.46) for a in range(20, 181, 32)]
    for (z0, y0), (z1, y1) in zip(path, path[1:] + path[:1]):
        skin.bar((side * TRACK, y0, z0), (side * TRACK, y1, z1), 0.46, 0.08)
    skin.into(mesh)
    return mesh


def hull():
    mesh, paint = Mesh(), Skin("#ffffff", "Paint0", crease=25)
    # From the side: (z, y).
    outline = [(-2.7, 0.75), (-2.75, 1.05), (-2.45, 1.36), (1.35, 1.36), (2.8, 0.92), (2.55, 0.6), (-2.45, 0.5)]
    half = 1.06
    for (z0, y0), (z1, y1) in zip(outline, outline[1:] + outline[:1]):
        paint.outwards([(-half, y0, z0), (half, y0, z0), (half, y1, z1), (-half, y1, z1)], (0, 0.95, 0))
    for side in (-1, 1):
        paint.face([(side * half, y, z) for z, y in outline], (side, 0, 0))
    paint.into(mesh)
    for x in (-1, 1):
        mesh.box([0.62, 0.07, 5.1], [x * 1.32, 1.06, -0.1], "#ffffff", surface="Paint0", bevel=0.02)
        mesh.box([0.04, 0.26, 4.6], [x * 1.6, 0.84, -0.1], "#ffffff", surface="Paint1", bevel=0.01)
        mesh.box([0.2, 0.14, 0.08], [x * 0.8, 0.98, 2.5], "#fff6de", surface="Lamp", turn=[-16, 0, 0])
        mesh.box([0.2, 0.1, 0.05], [x * 0.8, 0.95, -2.76], "#d8382a", surface="Lamp")
        mesh.cylinder([0.16, 0.4, 0.16], [x * 0.55, 1.0, -2.7], DARK, sides=10, turn=[-90, 0, 0])
    for z in (-2.2, -1.95, -1.7):
        mesh.box([1.6, 0.03, 0.1], [0, 1.36, z], DARK)
    mesh.cylinder([0.55, 0.05, 0.55], [-0.45, 1.22, 1.65], "#ffffff", surface="Paint0", sides=14, turn=[17, 0, 0])
    return mesh


def turret():
    """Stands on the middle of its ring."""
    mesh = Mesh()
    mesh.cylinder([1.7, 0.08, 1.7], [0, 0, 0], DARK, sides=24)
    mesh.box([1.9, 0.6, 2.3], [0, 0.06, -0.15], "#ffffff", surface="Paint0", bevel=0.1, taper=[0.72, 0.74])
    mesh.box([0.7, 0.42, 0.5], [0, 0.14, 0.85], "#ffffff", surface="Paint0", bevel=0.08, taper=[0.8, 0.7])
    mesh.cylinder([0.62, 0.16, 0.62], [-0.38, 0.64, -0.3], "#ffffff", surface="Paint0", sides=14, bevel=0.03)
    mesh.cylinder([0.5, 0.06, 0.5], [0.4, 0.64, -0.25], DARK, sides=14)
    mesh.box([1.2, 0.34, 0.4], [0, 0.14, -1.36], "#ffffff", surface="Paint1", bevel=0.04)
    mesh.cylinder([0.02, 1.5, 0.02], [0.6, 0.6, -0.8], DARK, sides=5)
    return mesh


def piglet():
    """What turns the turret into the head of a pig: ears, eyes, and a snout below the barrel."""
    mesh, pink, dark = Mesh(), "#f4a6bc", "#c8647e"
    for side in (-1, 1):
        mesh.box([0.46, 0.5, 0.12], [side * 0.56, 0.62, 0.2], pink, bevel=0.05, taper=[0.25, 0.8], turn=[-18, 0, side * -16])
        mesh.box([0.24, 0.3, 0.06], [side * 0.57, 0.66, 0.27], dark, bevel=0.02, taper=[0.25, 0.8], turn=[-18, 0, side * -16])
        mesh.ball([0.26, 0.28, 0.16], [side * 0.46, 0.38, 0.86], "#ffffff", sides=12)
        mesh.ball([0.13, 0.15, 0.08], [side * 0.44, 0.42, 0.94], DARK, sides=10)
        mesh.ball([0.1, 0.16, 0.06], [side * 0.24, 0.14, 1.3], dark, sides=8)
    mesh.cylinder([0.74, 0.2, 0.5], [0, 0.22, 1.1], pink, sides=18, turn=[90, 0, 0], bevel=0.04)
    for i in range(10):  # the tail
        angle = math.radians(i * 62)
        mesh.ball([0.1, 0.1, 0.1], [math.cos(angle) * 0.12, 0.3 + math.sin(angle) * 0.12, -1.55 - i * 0.04], dark, sides=6)
    return mesh


def barrel():
    """Points forwards from where it is held."""
    mesh = Mesh()
    mesh.cylinder([0.34, 0.6, 0.34], [0, 0, 0.05], "#ffffff", surface="Paint0", sides=14, turn=[90, 0, 0])
    mesh.cylinder([0.19, 2.9, 0.19], [0, 0, 0.5], STEEL, surface="Metal", sides=12, turn=[90, 0, 0], taper=[0.85, 0.85])
    mesh.cylinder([0.25, 0.36, 0.25], [0, 0, 2.95], DARK, sides=12, turn=[90, 0, 0])
    return mesh


def machine_gun():
    mesh = Mesh()
    mesh.box([0.1, 0.12, 0.4], [0, -0.04, 0], DARK, bevel=0.02)
    mesh.cylinder([0.05, 0.6, 0.05], [0, 0.02, 0.15], STEEL, surface="Metal", sides=8, turn=[90, 0, 0])
    return mesh


def roof_gun():
    """Grenades out of a drum, behind a shield."""
    mesh = Mesh()
    mesh.cylinder([0.34, 0.2, 0.34], [0, 0, -0.12], DARK, sides=14, turn=[90, 0, 0], bevel=0.02)
    mesh.cylinder([0.13, 0.62, 0.13], [0, 0.06, 0.08], STEEL, surface="Metal", sides=12, turn=[90, 0, 0])
    mesh.cylinder([0.17, 0.08, 0.17], [0, 0.06, 0.66], DARK, sides=12, turn=[90, 0, 0])
    mesh.box([0.86, 0.4, 0.04], [0, -0.1, 0.14], "#3f4754", bevel=0.015, turn=[-8, 0, 0])
    mesh.cylinder([0.12, 0.2, 0.12], [0, -0.2, 0], DARK, sides=10)
    return mesh
