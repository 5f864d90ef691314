#!/usr/bin/env python3
"""Takes the picture behind the menu in the city, on an evening. Run it when the city has changed."""
import subprocess
from pathlib import Path

content = Path(__file__).parent.parent
scene = content / "Scenes/MenuBackdrop.json"
sky = '{"name": "Sky", "template": "/Environment/Sky"}'
evening = sky.replace("}", ', "components": [{"class": "Sky", "hour": 18.3}]}')
camera = """{"tag": "MainCamera", "position": [-166, 1.6, -60], "rotation": [-2, 14, 0],
    "components": [{"class": "Camera", "fieldOfView": 50, "farDistance": 5000}]}"""
scene.write_text((content / "Scenes/MainLocation.json").read_text().replace(sky, f"{evening}, {camera}", 1))
subprocess.run([content.parent / "play", "--headless", "--seconds", "0.1", "--size", "2400x1080",
                "--scene", "MenuBackdrop", "--screenshot", content / "Menu/Backdrop.png"], check=True)
scene.unlink()
