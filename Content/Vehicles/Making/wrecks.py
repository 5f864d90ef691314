#!/usr/bin/env python3
"""Makes a wreck of each model in Vehicles/Models: burnt, without glass, with parts that come off. Run it after
vehicles.py.
"""
import json
import os
import shutil
import sys

sys.dont_write_bytecode = True
HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, os.path.join(HERE, "../../City/Making"))

from scene import Group, write_template

FOLDER = os.path.join(HERE, "..")
BURNT = {"_Color": "#4a4440", "_ColorVar0": "#57504a", "_ColorVar1": "#3a3532"}
LOOSE = ("LeftDoor", "RightDoor", "Wheel0", "Wheel1", "Wheel2", "Wheel3", "Fork", "Rotor", "Propeller")


def meshes(thing):
    return [part["mesh"] for part in thing.get("components", []) if isinstance(part, dict) and part["class"] == "MeshRenderer" and "materials" not in part]


def burnt(thing):
    result = Group(thing["name"])
    result.update({key: thing[key] for key in ("position", "rotation") if key in thing})
    for mesh in meshes(thing):
        result.component("MeshRenderer", mesh=mesh, values=BURNT)
    for child in thing.get("children", []):
        if meshes(child):
            result.add(burnt(child))
    return result


def loose(thing, mass):
    """A part with a body of its own."""
    part = burnt(thing)
    part["layer"] = "IgnoreWheelController"
    size, centre = ([0.1, 0.8, 1.0], [0, 0.75, -0.5]) if "Door" in thing["name"] else ([0.5, 0.5, 0.2], [0, 0, 0])
    part.component("Rigidbody", mass=mass).collider(size, centre)
    return part


def wreck(name, model):
    result = Group(name + "Wreck")
    parts = []
    for child in model["children"]:
        if child["name"] in LOOSE:
            result.add(loose(child, 20 if "Door" in child["name"] else 12))
            parts.append("./" + child["name"])
        elif meshes(child) and child["name"] != "BackLights":
            result.add(burnt(child))
        elif child["name"] == "SimpleBody":
            solid = Group("Solid", layer="IgnoreWheelController")
            solid["components"] = child["components"]
            result.add(solid)
    result.add(Group("Smouldering", (0, 0.6, 0), template="/Effects/Smouldering"))
    helper = next(part for part in model["components"] if part["class"].endswith("ModelHelper"))
    result["components"] = [
        {
            "class": "DestroyedVehicleModelHelper", "forceOfExplosion": 35, "partsForScatterring": parts,
            **{key: helper[key] for key in ("sourceSize", "sourceOffset", "shadowSettings") if key in helper},
        }
    ]
    write_template(f"{FOLDER}/Wrecks/{name}.json", result)


def main():
    shutil.rmtree(f"{FOLDER}/Wrecks", ignore_errors=True)
    os.makedirs(f"{FOLDER}/Wrecks")
    for file in sorted(os.listdir(f"{FOLDER}/Models")):
        with open(f"{FOLDER}/Models/{file}") as source:
            model = json.load(source)
        if "children" in model:
            wreck(file[:-5], model)


if __name__ == "__main__":
    main()
