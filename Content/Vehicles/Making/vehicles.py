#!/usr/bin/env python3
"""Makes the models of all vehicles, with how they drive: Vehicles/Models and Vehicles/Meshes. Run it after any change
here. What a kind of vehicle costs, weighs and stands is in Databases/make-vehicles.py.
"""
import json
import math
import os
import shutil
import sys

sys.dont_write_bytecode = True
HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, os.path.join(HERE, "../../City/Making"))

import bikes
import cars
import flyers
import tank
from driving import TUNING, driving
from scene import Group, write_template
from skin import line
from truck import RampTruck, Truck

FOLDER = os.path.join(HERE, "..")
GLASS = "/Materials/Glass"


def save(name, mesh):
    mesh.write(f"{FOLDER}/Meshes/{name}.json")
    return f"/Vehicles/Meshes/{name}"


KNOWN = {}


def shared(name, mesh):
    """The same, but equal parts of several cars are one mesh, which is drawn at once for all."""
    text = json.dumps(mesh.shapes)
    if text not in KNOWN:
        KNOWN[text] = save(name, mesh)
    return KNOWN[text]


def shown(name, mesh, position=(0, 0, 0), material=None):
    thing = Group(name, position)
    return thing.component("MeshRenderer", mesh=mesh, **({"materials": [material]} if material else {}))


def box(size, centre):
    return {"class": "BoxCollider", "centre": centre, "size": size}


def smooth(colliders):
    """Slides along walls."""
    return [{**collider, "material": {"class": "PhysicsMaterial", "friction": 0.15, "footsteps": "Move/Metal"}} for collider in colliders]


def solid(name, boxes, active, ramp=None):
    """What others bump into. Wheels pass it, but not a ramp."""
    thing = Group(name, layer="IgnoreWheelController", active=active)
    thing["components"] = boxes + ["CollisionEnterRouter", "Hittable"]
    if ramp:
        length, slope, middle = ramp
        deck = Group("Ramp", middle, rotation=[-slope, 0, 0], layer="Default-IgnoreCameraCollision")
        deck["components"] = [{**box([2.7, 0.14, length], [0, -0.07, 0]), "material": {"class": "PhysicsMaterial", "footsteps": "Move/Metal"}}]
        thing.add(deck)
    return thing


def without_foot(length, slope, middle, foot=0.9):
    """Of a ramp that is driven about: once the front wheels stand on a step, its foot would catch on the kerb behind."""
    up, ahead = math.sin(math.radians(slope)), math.cos(math.radians(slope))
    return length - foot, slope, [0, middle[1] + up * foot / 2, middle[2] + ahead * foot / 2]


def place(name, position, yaw=0):
    return Group(name, position, yaw)


def brake_lights(places):
    """Red spots of light, seen while it brakes."""
    lights = Group("BackLights", active=False)
    for i, (x, y, z) in enumerate(places):
        spot = Group(f"Glow{i}", (x, y, z), scale=0.8)
        spot["components"] = [{"class": "MeshRenderer", "mesh": "/Vehicles/Meshes/Glow", "materials": ["/Materials/Glow"], "values": {"_Color": "#ff3a24"}}]
        lights.add(spot)
    return lights


def seat(name, x, y, z, outside, door=None, is_open=False):
    """The middle of the cushion; outside is where one stands to get in. A door hides the lap. Shots meet whoever sits in the open, and nothing else
    does: a body of its own keeps the vehicle's weight as it is."""
    lap = 0 if is_open and not door else 0.35
    person = Group(f"{name}Person", (x, y + lap, z), layer="Riders" if is_open else "IgnoreWheelController", active=False)
    if is_open:
        person["components"] = [{"class": "Rigidbody", "kinematic": True}, {"class": "CapsuleCollider", "centre": [0, 0.45 - lap / 2, 0], "radius": 0.2, "height": 0.9 - lap}, "Hittable"]
    else:
        person["components"] = [{"class": "CapsuleCollider", "radius": 0.2, "height": 0.9, "trigger": True}, "Hittable"]
    places = [place(f"{name}Seat", (x, y, z)), place(f"{name}Outside", (outside, 0, z), 90 if outside < 0 else -90), person]
    record = {
        "openPosition": f"./{name}Outside",
        "sitPosition": f"./{name}Seat",
        "damageCheckSitPosition": f"./{name}Person",
        "damageCheckCylinderRadius": 0.2,
        "damageCheckCylinderHeight": 0.9,
        "sitPositionEnum": "Driver" if name == "Driver" else "FirstPassenger",
        "animationEasing": [[0, 0], [1, 1]],
        "speedOpen": 0,
    }
    if door:
        record.update(doorJoint=f"./{door}", maxOpenAngle=68 if x < 0 else -68, speedOpen=2.6)
    return record, places


def shadow(width, length):
    return {"scale": [width * 1.25, length * 1.12, 1], "maxAlpha": 0.75, "prototype": "Car0" if width > 1 else "Bike0", "fadeByCameraDistance": False}


def wheels(name, model, tuning, mesh, places):
    """Adds what is seen of them and returns their names, front to rear and left to right."""
    names = []
    for i, (x, z) in enumerate(places):
        wheel = f"Wheel{i}"
        thing = shown(wheel, mesh, (x, tuning["radius"], z))
        thing.set(rotation=[0, -90 if x < 0 else 90, 0])
        model.add(thing)
        names.append(wheel)
    return names


def car(name, shape, palette=()):
    tuning = TUNING[name]
    parts = {part: shared(name + part, mesh) for part, mesh in shape.meshes().items()}
    model = Group(name + "Model")
    model.add(shown("Body", parts["Body"]))
    model.add(shown("Glass", parts["Glass"], material=GLASS))
    for side, door in ((-1, "LeftDoor"), (1, "RightDoor")):
        hinge = Group(door, shape.hinge(side))
        hinge.add(shown("Panel", parts[door]))
        hinge.add(shown("Pane", parts[door + "Glass"], material=GLASS))
        model.add(hinge)

    axles = [(x * shape.track, z) for z in (*shape.axles, *shape.load_axles) for x in (-1, 1)]
    wheel = shared(name + "Wheel", bikes.wheel(shape.wheel_radius, shape.wheel_width, shape.tyres))
    names = wheels(name, model, tuning, wheel, axles)

    x, y, z = shape.seat
    front = max(shape.cabin)
    column = Group("SteeringWheel", (-x, y + 0.32, z + 0.46), rotation=[-62, 0, 0])
    column.component("MeshRenderer", mesh="/Vehicles/Meshes/SteeringWheel", materials=["/Materials/Small"])
    column.add(place("LeftHand", (-0.18, 0.02, 0.0)))
    column.add(place("RightHand", (0.18, 0.02, 0.0)))
    model.add(column)
    for foot, foot_x, reach in (("LeftFoot", -0.1, 0.62), ("RightFoot", 0.1, 0.7)):
        model.add(place(foot, (-x + foot_x, shape.floor, z + reach)))

    half = shape.width / 2
    seats = []
    for seat_name, side, door in (("Driver", -1, "LeftDoor"), ("Passenger", 1, "RightDoor")):
        record, places = seat(seat_name, side * x, y, z, side * (half + 0.55), door, shape.is_open)
        if seat_name == "Driver":
            record["humanoidIKFollowTargets"] = {
                "leftHand": "./SteeringWheel/LeftHand", "rightHand": "./SteeringWheel/RightHand",
                "leftFoot": "./LeftFoot", "rightFoot": "./RightFoot",
            }
        seats.append(record)
        for thing in places:
            model.add(thing)

    nose, rear = shape.nose, shape.rear
    length, middle = nose - rear, (nose + rear) / 2
    body = [box(*solid_part) for solid_part in shape.solids()]
    # Without springs it stands on its tyres.
    tyres = [box([half * 2 - 0.16, 0.5, shape.wheel_radius], [0, 0.25, axle]) for axle in (axles[0][1], axles[-1][1])]
    ramp = shape.ramp()
    model.add(solid("ComplexBody", smooth(body), False, ramp and without_foot(*ramp)))
    model.add(solid("SimpleBody", body + tyres, True, ramp))

    model.add(brake_lights(shape.brake_lamps()))
    model.add(place("Engine", (0, line(shape.deck, nose - 0.5) + 0.05, nose - 0.6)))
    model.add(place("WayPoint", (0, 0.5, nose)))

    beacon = {}
    if shape.has_beacons:
        model.add(beacons(shape.beacons_at))
        beacon = {"beaconLights": "./Beacons"}
    guns = {}
    if shape.gun_at:
        model.add(gun("RoofGun", shape.gun_at, None, save("RoofGun", tank.roof_gun()), (0, 0, 0), 0.75, turnTowerRate=120, turnRate=90, elevation=40, depression=8))
        guns = {"mainGuns": ["./RoofGun"]}
    model["components"] = [
        {
            "class": "CarModelHelper", "vehicle": ".", "seats": seats,
            "complexBody": "./ComplexBody", "simpleBody": "./SimpleBody", "backLights": {"root": "./BackLights"},
            "damageParticlePoint": "./Engine", "wayPointDetector": "./WayPoint",
            "sourceSize": [half * 2 + 6, 3, length + 5], "sourceOffset": [0, 0.5, middle],  # from all sides, from below too when it lies on one
            "shadowSettings": {**shadow(half * 2, length), "offset": [0, 0, middle]}, **beacon, **guns,
        },
        driving(tuning, axles, names, shape.wheel_radius, steering={"part": "./SteeringWheel", "initialRotation": [-62, 0, 0], "steerRangeMin": -130, "steerRangeMax": 130}),
    ]
    write_template(f"{FOLDER}/Models/{name}.json", model)


def beacons(at):
    lights = Group("Beacons", at, active=False)
    records = []
    for i, x in enumerate((-0.36, 0.36)):
        lamp = Group(f"Lamp{i}", (x, 0, 0))
        lamp["components"] = [{"class": "MeshRenderer", "mesh": "/Vehicles/Meshes/Beacon"}]
        halo = Group("Halo", (0, 0.08, 0), scale=1.1)
        halo["components"] = [{"class": "MeshRenderer", "mesh": "/Vehicles/Meshes/Glow", "materials": ["/Materials/Glow"], "values": {"_Color": "#3a6aff" if i else "#ff3a2a"}}]
        lamp.add(halo)
        lights.add(lamp)
        records.append({"baseDelay": i * 0.5, "renderer": f"./Lamp{i}", "haloContainer": f"./Lamp{i}/Halo"})
    lights.component("BeaconLights", beaconColors=[[0, "#402030"], [0.45, "#402030"], [0.55, "#ffffff"], [1, "#ffffff"]], renderers=records)
    return lights


def bike(name, shape, wheel_mesh, head, axles, saddle, hands, feet, height):
    """On two wheels. What is steered turns about the head of the frame."""
    tuning = TUNING[name]
    parts = {part: save(name + part, mesh) for part, mesh in shape.items()}
    model = Group(name + "Model")
    model.add(shown("Body", parts["Body"]))
    fork = Group("Fork", head)
    fork.component("MeshRenderer", mesh=parts["Fork"])
    for side, hand in ((-1, "LeftHand"), (1, "RightHand")):
        fork.add(place(hand, (side * hands[0], hands[1], hands[2])))
    model.add(fork)
    places = [(0, z) for z in axles]
    names = wheels(name, model, tuning, save(name + "Wheel", wheel_mesh), places)

    record, things = seat("Driver", 0, saddle[0], saddle[1], -0.6, is_open=True)
    record["openPosition"] = "./DriverOutside"
    targets = {"leftHand": "./Fork/LeftHand", "rightHand": "./Fork/RightHand"}
    pedals = {}
    if "Crank" in parts:
        crank = Group("Crank", (0, 0.3, -0.06))
        crank.component("MeshRenderer", mesh=parts["Crank"])
        for side, pedal, y in ((-1, "LeftPedal", 0.165), (1, "RightPedal", -0.165)):
            foot = shown(pedal, parts["Pedal"], (side * 0.12, y, 0))
            foot.add(place("Foot", (0, 0.02, 0)))
            crank.add(foot)
        model.add(crank)
        pedals = {"pedals": {"crank": "./Crank", "pedals": ["./Crank/LeftPedal", "./Crank/RightPedal"], "rotateFactor": 0.02}}
        targets.update(leftFoot="./Crank/LeftPedal/Foot", rightFoot="./Crank/RightPedal/Foot")
    else:
        for side, foot in ((-1, "LeftFoot"), (1, "RightFoot")):
            model.add(place(foot, (side * feet[0], feet[1], feet[2])))
            targets[foot[0].lower() + foot[1:]] = f"./{foot}"
    record["humanoidIKFollowTargets"] = targets
    for thing in things:
        model.add(thing)

    length = axles[0] - axles[1] + 0.5
    middle = (axles[0] + axles[1]) / 2
    body = [box([0.24, height - 0.42, length * 0.62], [0, (height + 0.42) / 2, middle])]
    stand = box([0.5, 0.3, length * 0.7], [0, 0.15, middle])  # so that it doesn't fall over
    # When it lands hard these keep the wheels out of the ground. Kerbs pass below them. They are as high as the wheels, or
    # they would slip below the edge of a truck.
    stop = max(tuning["radius"] + tuning["travel"] * 0.6, 2 * tuning["radius"] - 0.2, 0.38)
    stops = [{"class": "SphereCollider", "centre": [0, stop, z], "radius": 0.2} for z in axles]
    if name in ("Bicycle", "Scooter"):  # Nothing that lies on the road may get caught between them. Hard landings would end on it.
        stops.append(box([0.2, 0.5 - stop + 0.2, axles[0] - axles[1]], [0, (0.5 + stop - 0.2) / 2, middle]))
    if pedals:  # It is slow enough to end on a bench, with its wheels in the air. What is upright doesn't climb it.
        stops += [{"class": "CapsuleCollider", "centre": [0, 0.53, z], "radius": 0.1, "height": 0.5} for z in (axles[0] + 0.11, axles[1] - 0.11)]
    model.add(solid("ComplexBody", smooth(body + stops), False))
    model.add(solid("SimpleBody", body + [stand], True))
    model.add(brake_lights([(0, 0.86, axles[1] - 0.22)]))
    model.add(place("Engine", (0, 0.55, 0.1)))
    model.add(place("WayPoint", (0, 0.5, axles[0] + 0.3)))
    model["components"] = [
        {
            "class": "CarModelHelper", "vehicle": ".", "seats": [record],
            "complexBody": "./ComplexBody", "simpleBody": "./SimpleBody", "backLights": {"root": "./BackLights"},
            "damageParticlePoint": "./Engine", "wayPointDetector": "./WayPoint",
            "sourceSize": [4.6, 3, 5.2], "sourceOffset": [0, 0.5, 0], "shadowSettings": shadow(0.5, length),
        },
        {**driving(tuning, places, names, tuning["radius"], steering={"part": "./Fork", "steerRangeMin": -32, "steerRangeMax": 32}), **pedals},
    ]
    write_template(f"{FOLDER}/Models/{name}.json", model)


def gun(name, base, tower_mesh, barrel_mesh, barrel_at, muzzle, **limits):
    """A turret and the path to it."""
    holder = Group(name, base)
    tower = Group("Tower")
    if tower_mesh:
        tower.component("MeshRenderer", mesh=tower_mesh)
    barrel = shown("Barrel", barrel_mesh, barrel_at)
    barrel.add(place("Muzzle", (0, 0, muzzle)))
    tower.add(barrel)
    holder.add(tower)
    holder.component(
        "NonPhysicsTurret", turretBase=".", turretTower="./Tower", turretBarrel="./Tower/Barrel",
        firePositionTransforms=["./Tower/Barrel/Muzzle"], **limits,
    )
    return holder


def a_tank(name="Tank", is_pig=False):
    tuning = TUNING["Tank"]
    model = Group(name + "Model")
    model.add(shown("Body", save("Tank" + "Body", tank.hull())))
    for side, track in ((-1, "LeftTrack"), (1, "RightTrack")):
        model.add(shown(track, save("Tank" + track, tank.track(side)), material="/Vehicles/Track"))
    places = [(side * tank.TRACK, z) for z in tank.WHEELS for side in (-1, 1)]
    names = wheels(name, model, tuning, save("Tank" + "Wheel", bikes.wheel(tank.RADIUS, 0.3, "Truck")), places)
    cannon = gun("Cannon", (0, 1.36, 0.1), save("Tank" + "Turret", tank.turret()), save("Tank" + "Barrel", tank.barrel()), (0, 0.36, 1.0), 3.4,
                 turnTowerRate=55, turnRate=40, elevation=25, depression=8)
    if is_pig:
        cannon["children"][0].add(shown("Piglet", save("Piglet", tank.piglet())))
    model.add(cannon)
    gunner = gun("MachineGun", (-0.38, 0.86, -0.3), None, save("Tank" + "MachineGun", tank.machine_gun()), (0, 0.1, 0.1), 0.8,
                 turnTowerRate=180, turnRate=180, elevation=50, depression=12)
    cannon["children"][0].add(gunner)

    record, things = seat("Driver", 0, 0.8, 0.6, -2.1)
    for thing in things:
        model.add(thing)
    body = [box([2.1, 0.85, 5.2], [0, 0.95, 0]), box([3.2, 0.4, 4.6], [0, 0.9, 0]), box([1.8, 0.65, 2.4], [0, 1.7, -0.1])]
    stand = [box([3.1, 0.7, 4.2], [0, 0.36, 0])]
    model.add(solid("ComplexBody", smooth(body), False))
    model.add(solid("SimpleBody", body + stand, True))
    model.add(brake_lights([(x, 1.0, -2.85) for x in (-0.8, 0.8)]))
    model.add(place("Engine", (0, 1.4, -1.9)))
    model.add(place("WayPoint", (0, 0.6, 2.8)))
    tracks = {"trackRenderers": ["./LeftTrack", "./RightTrack"], "trackRotationSpeed": 0.009}
    model["components"] = [
        {
            "class": "TankModelHelper", "vehicle": ".", "seats": [record], "mainGuns": ["./Cannon"], "secondGuns": ["./Cannon/Tower/MachineGun"],
            "complexBody": "./ComplexBody", "simpleBody": "./SimpleBody", "backLights": {"root": "./BackLights"},
            "damageParticlePoint": "./Engine", "wayPointDetector": "./WayPoint",
            "sourceSize": [7.4, 3.4, 9.2], "sourceOffset": [0, 0.7, 0], "shadowSettings": {**shadow(3.2, 5.6), "prototype": "Tank"},
        },
        {**driving(tuning, places, names, tank.RADIUS, steering={}), "tracks": tracks},
    ]
    write_template(f"{FOLDER}/Models/{name}.json", model)


def dyed(mesh, first, second):
    """With fixed colours in place of paint."""
    for shape in mesh.shapes:
        if shape.get("surface") in ("Paint0", "Paint1"):
            shape["colour"] = first if shape.pop("surface") == "Paint0" else second
    return mesh


def seats_beside(x, y, z, outside):
    """The pilot's and a passenger's, without doors that open."""
    records, things = [], []
    for name, side in (("Driver", -1), ("Passenger", 1)):
        record, places = seat(name, side * x, y, z, side * outside)
        records.append(record)
        things += places
    return records, things


def search_light(at):
    """Throws a beam, and a spot of light where it ends."""
    holder = shown("SearchLight", save("SearchLight", flyers.Helicopter().search_light()), at)

    def glow(name, mesh, colour, **more):
        return Group(name).component("MeshRenderer", mesh=mesh, materials=["/Materials/Beam"], values={"_Color": colour, **more})

    beam, sheet = Group("Beam", active=False), save("Beam", flyers.beam())
    for angle in (0, 60, 120):
        beam.add(glow(f"Sheet{angle}", sheet, "#fff2c830", _UvRect=[0.5, 0.5, 1, 0.5])).set(rotation=[0, 0, angle])
    holder.add(beam)
    holder.add(glow("Spot", "/Vehicles/Meshes/Glow", "#fff2c890")).update(active=False)
    return holder.component("SearchLight", beam="./Beam", spot="./Spot", solid=["Default", "Default-IgnoreCameraCollision", "Terrain", "Water"])


def helicopter(name, is_police=False):
    shape = flyers.Helicopter()
    model = Group(name + "Model")
    body, panes = shape.body(is_police)
    if not is_police:
        dyed(body, "#2b7f97", "#f4eede")
    model.add(shown("Body", save(name + "Body", body)))
    model.add(shown("Glass", save(name + "Glass", panes), material=GLASS))
    model.add(shown("Rotor", save("Rotor", shape.rotor()), shape.mast))
    tail = Group("Tail", shape.tail, rotation=[0, 0, -90])
    tail.add(shown("TailRotor", save("TailRotor", shape.tail_rotor())))
    model.add(tail)

    more = {}
    if is_police:
        model.add(beacons((0, 0.62, 0.2)))
        model.add(search_light((0, 0.52, 1.55)))
        more = {"beaconLights": "./Beacons"}
    model.add(gun("ChinGun", (0, 0.6, 1.75 if not is_police else 2.0), None, save("ChinGun", shape.chin_gun()), (0, 0, 0), 0.8, turnTowerRate=180, turnRate=180, elevation=15, depression=70))
    if not is_police:
        pod = save("RocketPod", dyed(shape.pod(), "#2b7f97", "#f4eede"))
        for side, pod_name in ((-1, "LeftPod"), (1, "RightPod")):
            model.add(gun(pod_name, (side * 1.45, 0.76, -0.15), None, pod, (0, 0, 0), 0.8, turnTowerRate=60, turnRate=60, elevation=8, depression=50, limitTraverse=True, leftTraverse=6, rightTraverse=6))
        more = {"secondGuns": ["./LeftPod", "./RightPod"]}

    x, y, z = shape.seat
    records, things = seats_beside(x, y, z, 1.7)
    for thing in things:
        model.add(thing)
    skids = [box([0.16, 0.2, 3.2], [side * 1.08, 0.1, 0.1]) for side in (-1, 1)]
    cabin = [box([1.6, 1.45, 3.2], [0, 1.35, 0.4]), box([0.5, 0.5, 4.6], [0, 1.9, -3.4])]
    model.add(solid("ComplexBody", smooth([*cabin, box([0.1, 1.1, 0.8], [0, 2.4, -5.8])]) + skids, False))
    model.add(solid("SimpleBody", cabin + skids, True))
    model.add(place("Engine", (0, 2.3, -0.9)))
    model["components"] = [
        {
            "class": "HelicopterModelHelper", "vehicle": ".", "seats": records, "mainGuns": ["./ChinGun"],
            "complexBody": "./ComplexBody", "simpleBody": "./SimpleBody", "damageParticlePoint": "./Engine",
            "sourceSize": [6.4, 3.6, 7], "sourceOffset": [0, 0.7, 0.2], "shadowSettings": {**shadow(2.2, 6), "prototype": "Tank"}, **more,
        },
        {"class": "HelicopterVehicleParent", "bladesBig": ["./Rotor"], "bladesSmall": ["./Tail/TailRotor"], "bladeRotationSpeed": 110},
    ]
    write_template(f"{FOLDER}/Models/{name}.json", model)


def aircraft(name="Aircraft"):
    shape, tuning = flyers.Aircraft(), TUNING["Aircraft"]
    model = Group(name + "Model")
    body, panes = shape.body()
    colours = "#d8452f", "#f6f0e2"
    model.add(shown("Body", save(name + "Body", dyed(body, *colours))))
    model.add(shown("Glass", save(name + "Glass", panes), material=GLASS))
    model.add(shown("Propeller", save("Propeller", dyed(shape.propeller(), *colours)), shape.nose))
    aileron = save("Aileron", dyed(shape.aileron(), *colours))
    for side, flap in ((-1, "LeftAileron"), (1, "RightAileron")):
        model.add(Group(flap, (side * 3.2, 1.12, -0.33), yaw=side * -4).component("MeshRenderer", mesh=aileron))
    names = wheels(name, model, tuning, save(name + "Wheel", bikes.wheel(shape.radius, 0.12, "Car")), shape.axles)

    # They fire where the nose points.
    for side, wing in ((-1, "LeftGun"), (1, "RightGun")):
        fixed = model.add(shown(wing, save("WingGun", tank.machine_gun()), (side * 1.5, 1.0, 1.05)))
        fixed.add(place("Muzzle", (0, 0.02, 0.85)))
        fixed.component("SimpleTurret", firePositionTransforms=["./Muzzle"])
    drive = driving(tuning, shape.axles, names, shape.radius, steering={})
    lower = shape.radius - shape.tail_radius  # the wheel at the tail is a small one
    drive["suspensions"][2]["mountPosition"][1] -= lower
    drive["suspensions"][2]["wheel"]["tireRadius"] = shape.tail_radius
    model["children"][-1]["scale"] = shape.tail_radius / shape.radius

    x, y, z = shape.seat
    record, things = seat("Driver", x, y, z, -2.2)
    things[1].set(position=[-2.2, 0, -1.6])  # behind the wing
    for thing in things:
        model.add(thing)
    body = [box([0.8, 0.8, 6.4], [0, 1.2, -0.8]), box([9, 0.2, 1.2], [0, 1.05, 0.3]), box([2.6, 0.15, 0.6], [0, 1.4, -3.6]), box([0.1, 0.9, 0.8], [0, 1.9, -3.8])]
    # Too fast for its springs it slides on these.
    stops = [{"class": "SphereCollider", "centre": [x, 0.22, z], "radius": 0.2} for x, z in shape.axles]
    # Nobody's weight is on the springs of one that waits: its wheels are pushed in.
    stand = [box([2, 0.4, 0.4], [0, 0.28, 0.62]), box([0.2, 0.4, 0.2], [0, 0.28, -3.55])]
    model.add(solid("ComplexBody", smooth(body + stops), False))
    model.add(solid("SimpleBody", body + stand, True))
    model.add(place("Engine", (0, 1.6, 1.9)))
    model["components"] = [
        {
            "class": "AircraftModelHelper", "vehicle": ".", "seats": [record], "mainGuns": ["./LeftGun", "./RightGun"],
            "complexBody": "./ComplexBody", "simpleBody": "./SimpleBody", "damageParticlePoint": "./Engine",
            "sourceSize": [11, 3.6, 10], "sourceOffset": [0, 0.7, -0.9], "shadowSettings": {**shadow(5, 5.6), "prototype": "Tank"},
        },
        {
            **drive, "class": "AircraftVehicleParent",
            "blades": ["./Propeller"], "bladeRotationSpeed": 90, "leftAilerons": ["./LeftAileron"], "rightAilerons": ["./RightAileron"],
            "turbulenceCurve": [[0, 0], [1.3, 1.1], [2.9, -0.8], [4.2, 0.5], [5.6, -1.2], [7, 0]],
            "groundCheckPos": [0, 0.6, 0],
        },
    ]
    write_template(f"{FOLDER}/Models/{name}.json", model)


def small_parts():
    save("SteeringWheel", bikes.steering_wheel())
    glow = cars.Mesh()
    glow.panel(1, 1, [0, -0.5, 0], "#ffffff")
    save("Glow", glow)
    beacon = cars.Mesh()
    beacon.box([0.5, 0.13, 0.22], [0, 0, 0], "#ffffff", surface="Lamp", bevel=0.03)
    save("Beacon", beacon)


def main():
    for folder in ("Meshes", "Models"):
        shutil.rmtree(f"{FOLDER}/{folder}", ignore_errors=True)
        os.makedirs(f"{FOLDER}/{folder}")
    small_parts()
    car("Sedan", cars.Sedan())
    car("Hatchback", cars.Hatchback())
    car("Sport", cars.Sport())
    car("Van", cars.Van())
    car("Pickup", cars.Pickup())
    car("Taxi", cars.Taxi())
    car("Police", cars.Police())
    car("Truck", Truck())
    car("Estate", cars.Estate())
    car("Muscle", cars.Muscle())
    car("Interceptor", cars.Interceptor())
    car("Jeep", cars.Jeep())
    car("PoliceJeep", cars.PoliceJeep())
    car("Coupe", cars.Coupe())
    car("Convertible", cars.Convertible())
    car("OldTimer", cars.OldTimer())
    car("Ambulance", cars.Ambulance())
    car("RampTruck", RampTruck())
    a_tank()
    a_tank("PigTank", is_pig=True)
    helicopter("Helicopter")
    helicopter("PoliceHelicopter", is_police=True)
    aircraft()
    bike("Motorbike", bikes.motorbike(), bikes.wheel(0.32, 0.16, "Motorbike"), (0, 0.86, 0.48), (0.78, -0.7), (0.84, -0.32), (0.33, 0.16, -0.15), (0.2, 0.39, -0.18), 0.9)
    bike("Chopper", bikes.chopper(), bikes.wheel(0.32, 0.16, "Motorbike"), (0, 0.86, 0.5), (1.12, -0.76), (0.68, -0.4), (0.36, 0.4, -0.32), (0.26, 0.37, 0.42), 0.9)
    bike("Scooter", bikes.scooter(), bikes.wheel(0.24, 0.13, "Motorbike"), (0, 0.86, 0.46), (0.66, -0.6), (0.8, -0.3), (0.3, 0.2, -0.12), (0.12, 0.35, 0.2), 0.9)
    bike("Bicycle", bikes.bicycle(), bikes.wheel(0.34, 0.045, "Bicycle"), (0, 0.86, 0.38), (0.54, -0.52), (1.0, -0.27), (0.25, 0.17, -0.12), None, 0.95)


if __name__ == "__main__":
    main()
