#!/usr/bin/env python3
"""Makes the marks of the map out of the icons of the interface, and Map.json, which says how each type looks."""
import json
import math
import re
import sys
import zlib
from pathlib import Path

HERE = Path(__file__).parent
sys.path.insert(0, str(HERE.parent / "City" / "Making"))
import png  # noqa: E402

SIDE = 96
RED, BLUE, GREEN, ORANGE, PURPLE, GREY = "#d8434b", "#3f7fd0", "#2fa866", "#f09a1e", "#8a55c8", "#6a6f80"

# type: icon, colour, and whether it sticks to the edge of the map
MARKS = {
    "UserMark": ("Pin", ORANGE, True), "RedDot": (None, RED, False), "PoliceCar": (None, BLUE, False), "PoliceMan": (None, BLUE, False),
    "StartQuestPoint": ("Flag", ORANGE, True), "NotBoughtProperty": ("Home", GREY, False), "MyProperty": ("Home", GREEN, False),
    "QuestTarget": ("Star", ORANGE, True), "ArenaExit": ("Door", GREEN, True),
    "QuestSpawnedEnemyCar": ("Car", RED, True), "QuestSpawnedPlayerCar": ("Car", GREEN, True), "QuestSpawnedEnemyNPC": ("Skull", RED, True),
    "PlayerHome": ("Home", PURPLE, True), "HelicopterPlace": ("Helicopter", GREY, False), "TankPlace": ("Tank", GREY, False),
    "PolicePlace": ("Badge", BLUE, False), "HospitalPlace": ("Medkit", RED, False), "PortPlace": ("Boat", GREY, False),
    "DeliveredVehicle": ("Car", ORANGE, True), "Property": ("Home", GREY, False), "MetroStation": ("Metro", PURPLE, False),
}
for number, colour in enumerate([ORANGE, RED, BLUE, PURPLE, GREEN, ORANGE, PURPLE, BLUE, RED], 1):
    MARKS[f"QuestLine{number}"] = ("Flag", colour, True)

# Quests show the icon that their own panel has.
quest_icons = {}
for path in sorted((HERE.parent / "Quests").rglob("*Line.json")):
    kind, icon = (re.search(rf'"{field}": "(?:/Interface/Icons/)?(\w+)', path.read_text(encoding="utf-8"))[1] for field in ("mapIcon", "questLineImage"))
    if quest_icons.setdefault(kind, icon) != icon:
        sys.exit(f"{path}: {kind} already stands for quests with the icon {quest_icons[kind]}")
    MARKS[kind] = (icon, *MARKS[kind][1:])


def opacity(icon):
    """Of an icon's pixels, from above."""
    data, raw = (HERE.parent / "Interface/Icons" / f"{icon}.png").read_bytes(), b""
    at = 8
    while at < len(data):
        length, kind = int.from_bytes(data[at : at + 4], "big"), data[at + 4 : at + 8]
        raw += data[at + 8 : at + 8 + length] if kind == b"IDAT" else b""
        at += length + 12
    rows = zlib.decompress(raw)
    line = SIDE * 4 + 1
    return [[rows[y * line + 1 + x * 4 + 3] / 255 for x in range(SIDE)] for y in range(SIDE)]


def write(name, colour_at):
    rows = [bytearray(round(255 * max(0, min(1, part))) for x in range(SIDE) for part in colour_at(x + 0.5, y + 0.5)) for y in range(SIDE)]
    png.write(HERE / "Marks" / f"{name}.png", SIDE, SIDE, rows)


def badge(name, icon, colour, tip=False):
    """A disc with a white rim and the icon on it, or a mere dot. With a tip it points upwards."""
    tone = [int(colour[i : i + 2], 16) / 255 for i in (1, 3, 5)]
    picture = opacity(icon) if icon else None
    radius, middle = (37, 58) if tip else (46 if icon else 26, 48)
    scale = 0.62 * radius / 46

    def at(x, y):
        way = math.hypot(x - 48, y - middle) - radius
        if tip:
            way = min(way, max((abs(x - 48) - (y - 2) * 0.88) * 0.75, y - 40))
        white = max(0.0, min(1.0, way + 7.5))
        if picture:
            u, v = int((x - 48) / scale + 48), int((y - middle) / scale + 48)
            if 0 <= u < SIDE and 0 <= v < SIDE:
                white = max(white, picture[v][u])
        return *(part + (1 - part) * white for part in tone), max(0.0, min(1.0, 0.5 - way))
    write(name, at)


def player(x, y):
    """An arrow that points upwards."""
    def inside(grow):
        side = abs(x - 48)
        outer = (y - 6 + grow) * 0.46 - side
        notch = (y - 66 - grow) * 1.3 - side
        return max(0.0, min(1.0, min(outer, -notch, 90 + grow - y)))
    core, rim = inside(-7), inside(0)
    return 0.16 + 0.84 * core, 0.08 + 0.92 * core, 0.24 + 0.76 * core, rim


(HERE / "Marks").mkdir(exist_ok=True)
write("PlayerIcon", player)
packs = [{"type": "PlayerIcon", "orderValue": 1, "sprites": [
    {"state": state, "sprite": "/Map/Marks/PlayerIcon.png", "canRotate": True, "additionalSizeFactor": 0.25} for state in ("Icon", "HighlightedIcon")]}]
for order, (kind, (icon, colour, sticks)) in enumerate(MARKS.items()):
    badge(kind, icon, colour)
    look = {"sprite": f"/Map/Marks/{kind}.png", "perspectiveLookOnCamera": True}
    if kind.startswith("Police") and not icon:
        look.update(extraColorChangeDelay=0.4, extraColors=["#ffffff", "#ff6a6a"])
    looks = [{"state": "Icon", **look}, {"state": "HighlightedIcon", **look}]
    if sticks:
        badge(kind + "Arrow", icon, colour, tip=True)
        looks.append({"state": "Arrow", "sprite": f"/Map/Marks/{kind}Arrow.png", "additionalSizeFactor": -0.15})
    packs.append({"type": kind, "arrowWhenOffscreen": sticks, "givesWay": kind.endswith(("Place", "Property", "Home", "Station", "Point")) or "Line" in kind, "orderValue": round(0.9 - 0.02 * order, 2), "sprites": looks})

lines = ",\n    ".join(json.dumps(pack) for pack in packs)
(HERE / "Map.json").write_text(
    '// Made by make-icons.py\n{\n  "name": "Map", "layer": "Map",\n  "MapManager": {"mapCamera": "./Camera", "renderTexture": "/Map/Picture", "largeRenderTexture": "/Map/LargePicture", "iconTemplate": "/Map/Icon", "circleTemplate": "/Map/Circle", '
    '"defaultMapTemplate": "/Map/Default", "mapShader": "/Materials/Sprite", "mapSpritesPack": [\n    ' + lines + '\n  ]},\n  "children": [{"template": "/Map/Camera"}]\n}\n')
