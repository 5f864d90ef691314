#!/usr/bin/python3
"""Takes the pictures of clothes, vehicles and things that the shop shows in its list. Run it when one has changed.
Needs Debian's python3-pil."""
import json
import math
import re
import subprocess
from pathlib import Path

from PIL import Image, ImageChops

CONTENT = Path(__file__).resolve().parent.parent
COLUMNS, CELL, SIZE = 8, 360, (192, 128)


def read(name): return json.loads(re.sub(r"^\s*//.*$", "", (CONTENT / (name + ".json")).read_text(), flags=re.M))


def corners(shape):
    """Roughly where a shape reaches."""
    if "rings" in shape:
        for ring in shape["rings"]:
            x, y, z = ring["at"]
            if "turn" in shape:  # shoes lie on their heels
                y, z = -z, y
            half = max(ring["size"]) / 2
            yield from ((x - half, y, z - half), (x + half, y, z + half))
    else:
        at, size = shape.get("at", (0, 0, 0)), shape["size"]
        if shape.get("kind") == "Outline":
            size = (0.08, 0.08, 0.02)
        yield from ((at[0] - size[0] / 2, at[1], at[2] - size[2] / 2), (at[0] + size[0] / 2, at[1] + size[1], at[2] + size[2] / 2))


def garment(name, turn):
    renderer = read("Player/Clothes/" + name)["components"][0]
    reach = list(zip(*(corner for shape in renderer["mesh"]["shapes"] for corner in corners(shape))))
    low, high = [min(axis) for axis in reach], [max(axis) for axis in reach]
    look = {"name": "Look", "position": [-(a + b) / 2 for a, b in zip(low, high)],
            "components": [{**renderer, "class": "MeshRenderer"}]}
    return look, max(b - a for a, b in zip(low, high)) * 1.12, turn


def thing(template, size, height, turn): return {"name": "Look", "template": template, "position": [0, -height / 2, 0]}, size, turn


def gear(name):
    """A parachute as it is in the air."""
    model = read("Player/Gear/" + name)
    canopy = next(child for child in model["children"] if child["name"] == "Canopy")
    looks = [{"name": "Pack", "components": [{"class": "MeshRenderer", "mesh": part["mesh"]} for part in model["components"] if "mesh" in part]}, {**canopy, "active": True}]
    size, height = (9.4, 2.2) if name == "Glider" else (8.2, 5)
    return {"name": "Look", "position": [0, -height / 2, 0], "children": looks}, size, 215


def painted(part, values):
    renderers = [{**component, "values": values} for component in part.get("components", []) if component["class"] == "MeshRenderer"]
    return {**part, "components": renderers, "children": [painted(child, values) for child in part.get("children", [])]}


def vehicle(name, size, height):
    """In the first of its colours, as the shop shows it."""
    colours = next((entry["vehicleColors"][0] for entry in read("Databases/Vehicles")["entities"]
                    if entry.get("icon") == f"/Shop/Icons/{name}.png" and entry.get("vehicleColors")), None)
    paint = next((entry["palette"] for entry in read("Databases/VehicleColors")["entities"] if entry["vehicleColorsName"] == colours), None)
    values = {"_ColorVar0": paint["colorRedChannel"], "_ColorVar1": paint["colorGreenChannel"]} if paint else {}
    return {**painted(read("Shop/Shelf/" + name), values), "position": [0, -height / 2, 0]}, size, 125


def wares():
    for entry in read("Databases/Clothes")["entities"]:
        if "/Shop/Icons/" in entry.get("icon", "") and entry["class"] != "ParachuteInfo":
            name = Path(entry["icon"]).stem
            yield name, garment(name, 205 if entry["shopCategory"] != "Shoes" else 235)
    for name, size, height in (("Bicycle", 2.2, 1.1), ("Hatchback", 4.4, 1.5), ("Sedan", 5, 1.45), ("Pickup", 5.4, 2), ("Motorbike", 2.5, 1.2),
                               ("Sport", 4.8, 1.2), ("Tank", 7, 2.4), ("Helicopter", 10, 3), ("Aircraft", 9, 2.5),
                               ("PigTank", 7, 2.8), ("Scooter", 2.2, 1.2), ("Chopper", 2.8, 1.3), ("OldTimer", 5.4, 1.5), ("Estate", 5, 1.5), ("Jeep", 4.8, 2),
                               ("Coupe", 4.9, 1.3), ("Convertible", 4.9, 1.2), ("Muscle", 5.2, 1.4), ("RampTruck", 9, 2.9)):
        yield name, vehicle(name, size, height)
    for name in ("Parachute", "ControlledParachute", "Glider"):
        yield name, gear(name)
    for name in ("Medkit", "Armour", "RepairKit"):
        yield name, thing("/Items/" + name, 2.7, 1.6 if name == "Armour" else 1.3, 25)


def photograph(goods, background):
    rows = math.ceil(len(goods) / COLUMNS)
    objects = [
        {"name": "Light", "template": "/Environment/Sky", "components": [{"class": "Sky", "hour": 15, "noonTilt": -60}]},
        {"name": "Camera", "tag": "MainCamera", "position": [(COLUMNS - 1) / 2, -(rows - 1) / 2 + 2, -20], "rotation": [6, 0, 0], "components": [
            {"class": "Camera", "isOrthographic": True, "orthographicSize": rows / 2, "farDistance": 60, "background": "Colour", "backgroundColour": background, "hasFeatures": False}]}]
    for i, (name, (look, size, turn)) in enumerate(goods):
        x, y = i % COLUMNS, -(i // COLUMNS)
        objects.append({"name": name, "position": [x, y, 0], "rotation": [0, turn, 0], "scale": [0.86 / size] * 3, "children": [look]})
    scene, picture = CONTENT / "Scenes/ShopIcons.json", CONTENT / "Shop/Icons/All.png"
    scene.write_text(json.dumps({"objects": objects}))
    subprocess.run([CONTENT.parent / "play", "--headless", "--seconds", "0.2", "--size", f"{COLUMNS * CELL}x{rows * CELL}",
                    "--scene", "ShopIcons", "--screenshot", picture], check=True)
    scene.unlink()
    result = Image.open(picture).convert("RGB")
    picture.unlink()
    return result


def looks_different(icon, other):
    """Another place in the common picture changes some pixels at the edges."""
    seen = [Image.alpha_composite(Image.new("RGBA", SIZE, "#808080"), each).convert("RGB") for each in (icon, other)]
    return sum(max(pixel) > 24 for pixel in ImageChops.difference(*seen).getdata()) > 80


(CONTENT / "Shop/Icons").mkdir(exist_ok=True)
goods = list(wares())
dark, light = photograph(goods, "#000000"), photograph(goods, "#ffffff")
alpha = ImageChops.invert(ImageChops.subtract(light, dark).convert("L"))  # what hides the background is there
alpha = alpha.point(lambda value: 0 if value < 12 else value)
picture = dark.convert("RGBA")
picture.putalpha(alpha)
for i, (name, _) in enumerate(goods):
    left, upper = i % COLUMNS * CELL, i // COLUMNS * CELL
    cell = picture.crop((left, upper, left + CELL, upper + CELL))
    cell = cell.crop(cell.getbbox())
    cell = cell.crop((0, 0, cell.width, min(cell.height, round(cell.width * 1.35))))  # of long things the upper part
    scale = min((SIZE[0] - 4) / cell.width, (SIZE[1] - 4) / cell.height)
    cell = cell.resize((max(1, round(cell.width * scale)), max(1, round(cell.height * scale))), Image.LANCZOS)
    icon = Image.new("RGBA", SIZE)
    icon.paste(cell, ((SIZE[0] - cell.width) // 2, (SIZE[1] - cell.height) // 2))
    path = CONTENT / "Shop/Icons" / (name + ".png")
    if not path.exists() or looks_different(icon, Image.open(path).convert("RGBA")):
        icon.save(path, optimize=True)
