"""Pads that throw whatever comes upon them."""
from plan import *
from scene import Group, write_template
from shapes import Mesh

# At the ends of some streets, on the pavement beyond: x, z and direction, and how fast they throw, in metres a second.
PADS = [(-150, 138.8, 0, 9), (-150, -148.8, 180, 9), (218.8, -140, 90, 10), (218.8, 40, 90, 10), (120, 138.8, 0, 9), (30, -148.8, 180, 10)]


def pads(scene):
    mesh = Mesh()
    mesh.box([2.6, 0.06, 3.0], [0, 0, 0], "#39424f", bevel=0.03)
    for side in (-1, 1):
        mesh.box([0.1, 0.09, 3.0], [side * 1.25, 0, 0], "#ffb52e", surface="Lamp")
    for i in range(3):
        for side in (-1, 1):
            mesh.box([0.95, 0.02, 0.2], [side * 0.38, 0.06, -0.95 + i * 0.85], "#ffd166", turn=side * 35, surface="Lamp")
    pad = Group("JumpPad").component("MeshRenderer", mesh=save_mesh("JumpPad", mesh))
    write_template(f"{CONTENT}/City/JumpPad.json", pad)

    group = Group("JumpPads")
    names = []
    for i, (x, z, yaw, speed) in enumerate(PADS):
        place = put(group, "JumpPad", x, z, yaw, name=f"Pad{i}")
        field = Group("Field")
        field["components"] = [
            {"class": "BoxCollider", "centre": [0, 0.6, 0], "size": [2.4, 1.2, 2.6], "trigger": True},
            {"class": "SimpleJumper", "forceMultipler": speed, "forceDirection": [0, 1, 0.3], "jumpSound": "Environment/Jumper"},
        ]
        place["children"] = [field]
        names.append(f"./Pad{i}/Field")
    scene.append(group.component("JumperHelper", jumpers=names))
