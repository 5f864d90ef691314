#!/usr/bin/env python3
"""Takes the picture behind the menu in the city, on an evening. Run it when the city has changed."""
import json
import re
import subprocess
from pathlib import Path

content = Path(__file__).resolve().parent.parent
scene = content / "Scenes/MenuBackdrop.json"
city = json.loads(re.sub(r"^//.*$", "", (content / "Scenes/MainLocation.json").read_text(), flags=re.M))
sky = next(thing for thing in city["objects"] if thing["name"] == "Sky")
sky["components"] = [{"class": "Sky", "hour": 18.3}]
city["objects"].append({"tag": "MainCamera", "position": [-166, 1.6, -60], "rotation": [-2, 14, 0],
                        "components": [{"class": "Camera", "fieldOfView": 50, "farDistance": 5000}]})
scene.write_text(json.dumps(city))
subprocess.run([content.parent / "play", "--headless", "--seconds", "0.1", "--size", "2400x1080",
                "--scene", "MenuBackdrop", "--screenshot", content / "Menu/Backdrop.png"], check=True)
scene.unlink()
