"""What burns whoever gets too near: fires to warm one's hands at, and a vat of acid at the works."""
from plan import *
from props import IRON
from scene import Group, write_template
from shapes import Mesh

# Where gangs and workers stand in the evening.
FIRES = [(136.6, -43.3), (197.2, -43.3), (126.8, 22.6), (151, -93.4)]
VATS = [(186, -97)]
FLAMES = {"playsAtOnce": True, "shape": {"kind": "Sphere", "radius": 0.16}, "startSize": [0.5, 0.75], "startSpeed": [0, 0.1], "gravity": -0.6, "rate": 50}
RUST, EMBER, ACID = "#8a4a32", "#ff9a30", "#86d82a"


def fire():
    mesh = Mesh()
    mesh.cylinder([0.6, 0.86, 0.6], [0, 0, 0], RUST, sides=14, bevel=0.03)
    mesh.cylinder([0.64, 0.05, 0.64], [0, 0.26, 0], IRON, sides=14, repeat=[1, 3, 1], step=[0, 0.29, 0])
    mesh.cylinder([0.52, 0.02, 0.52], [0, 0.86, 0], EMBER, sides=14, surface="Lamp")
    for yaw in range(0, 360, 60):  # holes that let the air in
        x, z = turned(0, 0.305, yaw)
        mesh.box([0.09, 0.09, 0.02], [x, 0.1, z], EMBER, turn=[0, yaw, 0], surface="Lamp")
    return (
        Group("Fire")
        .component("MeshRenderer", mesh=save_mesh("Fire", mesh))
        .component("VoidZoneSphere", voidZoneName="Fire", center=[0, 0.9, 0], radius=0.36)
        .component("AudioSource", clip="/Sounds/Fire.ogg", mixer="/Sounds/Mixer", group="Effects", volume=0.4, isLooping=True, playsAtOnce=True,
                   isSpatial=True, nearDistance=2, farDistance=14)
        .collider([0.56, 0.88, 0.56], [0, 0.44, 0])
    )


def vat():
    mesh = Mesh()
    for side in (-1, 1):
        mesh.box([3.6, 0.5, 0.25], [0, 0, side * 1.3], "#a8a49a", bevel=0.03)
        mesh.box([0.25, 0.5, 2.35], [side * 1.675, 0, 0], "#a8a49a", bevel=0.03)
        mesh.box([3.62, 0.08, 0.27], [0, 0.36, side * 1.3], "#e8b52c")
        mesh.box([0.27, 0.08, 2.35], [side * 1.675, 0.36, 0], "#e8b52c")
    mesh.flat(3.2, 2.4, [0, 0.3, 0], ACID, surface="Lamp")
    for x, z, size in ((-1.0, 0.5, 0.5), (0.4, -0.6, 0.35), (1.0, 0.4, 0.6), (-0.3, 0.1, 0.25)):  # bubbles
        mesh.ball([size, size * 0.5, size], [x, 0.3, z], "#b8f04a", sides=10, surface="Lamp")
    thing = (
        Group("AcidVat")
        .component("MeshRenderer", mesh=save_mesh("AcidVat", mesh))
        .component("VoidZoneBox", voidZoneName="Acid", center=[0, 0.3, 0], size=[3.1, 0.6, 2.3])
    )
    for side in (-1, 1):
        thing.collider([3.6, 0.5, 0.25], [0, 0.25, side * 1.3]).collider([0.25, 0.5, 2.35], [side * 1.675, 0.25, 0])
    return thing


def danger(scene):
    group, sectors = Group("Danger").component("StaticBatch"), {}
    for made, places, colour in ((fire(), FIRES, "#ff9038"), (vat(), VATS, "#a0ff40")):
        kind = made["name"]
        if kind == "Fire":
            made.add(Group("Flames", (0, 0.8, 0), template="/Effects/ZoneFire", children=[{"name": "Flames", "ParticleSystem": FLAMES}]))
        write_template(f"{CONTENT}/City/{kind}.json", made)
        for i, (x, z) in enumerate(places):
            thing = put(group, kind, x, z, up=KERB + 0.06, name=f"{kind}{i}")
            light.lamp(x, z, 9, 0.9, colour)
            sectors.setdefault(CITY.sector_at(x, z)[0], []).append(f"./{thing['name']}")
    containers = [{"sector": sector, "elements": names} for sector, names in sorted(sectors.items())]
    scene.append(group.component("VoidZoneHelper", sectorContainers=containers))
