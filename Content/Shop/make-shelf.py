#!/usr/bin/env python3
"""Puts vehicles on the shelves of the shop: their looks alone, without what makes them drive. Run it when a model has
changed, and make-icons.py afterwards."""
import json
import re
from pathlib import Path

CONTENT = Path(__file__).resolve().parent.parent
VEHICLES = {"Bicycle": (0.6, 1.1, 1.8), "Hatchback": (1.74, 1.5, 3.8), "Sedan": (1.8, 1.45, 4.5), "Pickup": (1.92, 2.05, 4.95), "Motorbike": (0.8, 1.2, 2.1),
            "Sport": (1.94, 1.2, 4.3), "Tank": (3.4, 2.4, 6), "PigTank": (3.4, 2.9, 6), "Helicopter": (3, 3, 9), "Aircraft": (8, 2.5, 7),
            "Scooter": (0.8, 1.2, 1.9), "Chopper": (0.9, 1.3, 2.5), "OldTimer": (1.9, 1.55, 5), "Estate": (1.8, 1.55, 4.5), "Jeep": (1.84, 2, 4.1),
            "Coupe": (1.84, 1.35, 4.4), "Convertible": (1.84, 1.25, 4.4), "Muscle": (1.9, 1.4, 4.7), "RampTruck": (2.7, 2.9, 8.5)}

SCALES = {"RampTruck": 0.62, "Tank": 0.68, "PigTank": 0.68, "Helicopter": 0.75, "Aircraft": 0.66}  # so that they stand between the list and their description


def read(path): return json.loads(re.sub(r"^\s*//.*$", "", path.read_text(), flags=re.M))


def looks(node):
    """The object with its meshes only; none when it has none."""
    if node.get("active") is False or node["name"].startswith("Glow"):
        return None
    seen = [part for part in node.get("components", []) if isinstance(part, dict) and part["class"] == "MeshRenderer"]
    below = [part for part in map(looks, node.get("children", [])) if part]
    if not seen and not below:
        return None
    result = {key: node[key] for key in ("name", "position", "rotation", "scale") if key in node}
    return {**result, **({"components": seen} if seen else {}), **({"children": below} if below else {})}


(CONTENT / "Shop/Shelf").mkdir(exist_ok=True)
for name, size in VEHICLES.items():
    vehicle = read(CONTENT / "Vehicles/Models" / (name + ".json"))
    model, shade = looks(vehicle), vehicle["components"][0]["shadowSettings"]
    model.update(name=name, **({"scale": [SCALES[name]] * 3} if name in SCALES else {}))
    model.setdefault("components", []).append({"class": "BoxCollider", "enabled": False, "centre": [0, size[1] / 2, 0], "size": size})
    model["children"].append({"name": "Shade", "position": [0, 0.01, shade.get("offset", [0, 0, 0])[2]], "rotation": [90, 0, 0], "scale": shade["scale"], "components": [
        {"class": "SpriteRenderer", "sprite": "/Effects/LongShadow", "colour": "#1a0c2ad0"}]})
    (CONTENT / "Shop/Shelf" / (name + ".json")).write_text("// Made by make-shelf.py\n" + json.dumps(model, indent=1) + "\n")
