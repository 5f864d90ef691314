#!/usr/bin/env python3
"""Writes the effects: their templates beside this file, and the list of them in Templates/Effects.json."""
import json
import os

HERE = os.path.dirname(os.path.abspath(__file__))
SMOKE, FIRE, GLOW, WAVE, DOME = "/Effects/Smoke", "/Effects/Fire", "/Materials/Glow", "/Effects/Wave", "/Effects/Dome"
GROUND = ["Default", "Default-IgnoreCameraCollision", "Terrain"]
GROW = [[0, 0.35], [0.3, 0.8], [1, 1.15]]
SHRINK = [[0, 1], [0.6, 0.8], [1, 0]]

effects = []


def system(name, material, life, size, speed=0, shape=None, **more):
    """Particles that come in one burst, or all the time with a rate."""
    fields = {"class": "ParticleSystem", "materials": [material], "startLifetime": life, "startSize": size, "startSpeed": speed,
              "rate": 0, "duration": 0.1, "isLooping": "rate" in more, "playsAtOnce": False,
              "shape": shape or {"kind": "Cone", "radius": 0.05, "angle": 40}, **more}
    return {"name": name, "components": [fields]}


def puffs(name, colour, life, size, speed, **more):
    """Smoke: comes quickly, grows and fades."""
    return system(name, SMOKE, life, size, speed, sizeOverLife=GROW, startRotation=[0, 360],
                  colourOverLife=[[0, colour + "00"], [0.08, colour + "ff"], [0.4, colour + "b0"], [1, colour + "00"]], **more)


def sparks(name, colours, life, size, speed, **more):
    """Glowing bits with a tail, from the first colour to the last."""
    fade = [[i / len(colours), colour] for i, colour in enumerate(colours)] + [[1, "#000000"]]
    return system(name, GLOW, life, size, speed, **{"stretch": 0.35, "gravity": 1, "drag": 1.5, "sizeOverLife": SHRINK, "colourOverLife": fade, **more})


def flames(colours, size, rate, shape, life=(0.35, 0.75), speed=(0.8, 1.8)):
    """Fire that can be seen by day, too."""
    return system("Flames", "/Materials/Particle", list(life), [size * 0.7, size * 1.2], list(speed), shape=shape, rate=rate, gravity=-0.15, startRotation=[0, 360],
                  sizeOverLife=[[0, 0.5], [0.25, 1], [1, 0.3]],
                  colourOverLife=[[0, colours[0] + "00"], [0.15, colours[0] + "ff"], [0.5, colours[1] + "f0"], [1, colours[2] + "00"]])


def flash(colour, size, life=0.12, followers=(), **more):
    """One light, with which everything else begins."""
    return system("Flash", GLOW, life, size, 0, burst=1, shape={"kind": "Point"}, followers=[f"../{name}" for name in followers],
                  colourOverLife=[[0, colour], [1, "#000000"]], **more)


def template(name, controller, children, **fields):
    content = {"name": "Effect" + name, "components": [{"class": controller, **fields}], "children": children}
    with open(os.path.join(HERE, name + ".json"), "w") as file:
        file.write("// Made by make-effects.py\n" + json.dumps(content, indent=1) + "\n")


def effect(kind, key, name, **fields):
    effects.append({"class": kind, "effectType": key, "rendererControllerTemplate": "/Effects/" + name, **fields})


def at_once(name, light, children):
    light["components"][0]["followers"] = ["../" + child["name"] for child in children]
    template(name, "SimplePSController", [light, *children], particles="./Flash")


def burst(key, name, light, *children, **more):
    """Something that happens at once, in a direction. Several may be seen at the same time."""
    at_once(name, light, children)
    effect("SimpleDirectedEffect", key, name, **{"instantiate": True, "oneshot": True, "lifeTime": 1.6, **more})


def hit(key, name, light, *children):
    """The same, many times a second: one instance throws the particles of all hits, which fly on without it."""
    for child in children:
        child["components"][0]["maxParticles"] = 1000
    at_once(name, light, children)
    effect("SimpleDirectedEffect", key, name, singleton=True, oneshot=True, lifeTime=1.6, initPoolCount=1)


def attached(key, name, light, *children):
    """The same on an object."""
    at_once(name, light, children)
    effect("SimpleParentedEffect", key, name, initPoolCount=2)


def lasting(key, name, first, *children, **more):
    """Goes on at an object until it is stopped."""
    first["children"] = list(children)
    template(name, "SimplePSController", [first], particles="./" + first["name"], **more)
    effect("SimpleParentedEffect", key, name, initPoolCount=2)


def explosion(key, name, colour, smoke, bits, reach, is_low=False, is_small=False):
    """Sizes are those of an explosion of five metres. A low one sweeps over the ground, and a small one comes with each bullet: both hide nobody for long."""
    ball = {"kind": "Sphere", "radius": 1.6}
    fire_speed = 11 if is_low else 5
    shine = "#352d22" if is_low else colour  # a brighter one would show where the ground cuts it
    wave = system("Wave", WAVE, 0.35, reach * 2, burst=1, shape={"kind": "Point"}, followers=["../Fire", "../Smoke", "../Sparks", "../Light"],
                  sizeOverLife=[[0, 0.1], [0.4, 0.75], [1, 1]], colourOverLife=[[0, shine], [1, "#000000"]])
    fire = system("Fire", FIRE, [0.4, 0.8], [2, 3.8], 5, shape=ball, burst=16, drag=3, groundMask=GROUND, sizeOverLife=GROW, startRotation=[0, 360],
                  colourOverLife=[[0, "#fff6c8ff"], [0.35, colour + "ff"], [0.7, bits + "90"], [1, bits + "00"]])
    cloud = puffs("Smoke", smoke, [1.4, 2.6], [2.2, 4], [1, 3], shape=ball, burst=14, drag=1.2, gravity=-0.1, groundMask=GROUND)
    if is_low:
        ring = {"kind": "Cone", "radius": 1.6, "angle": 86}
        fire = puffs("Fire", colour, [0.5, 0.9], [0.8, 1.6], fire_speed, shape=ring, burst=46, drag=3, groundMask=GROUND)
        cloud = puffs("Smoke", smoke, [0.9, 1.6], [0.6, 1.3], [3, 7], shape={**ring, "angle": 74}, burst=14, drag=2.4, gravity=-0.03, groundMask=GROUND)
        fire["rotation"] = cloud["rotation"] = [-90, 0, 0]
    if is_small:
        fire["components"][0].update(startSize=[1, 1.9], startLifetime=[0.25, 0.5], burst=8)
        cloud["components"][0].update(startSize=[0.8, 1.5], startLifetime=[0.5, 0.9], burst=5)
    template(name, "SizedExplosionRendererController",
             [wave, fire, cloud, sparks("Sparks", ["#fff0b0", bits], [0.5, 1.1], [0.07, 0.16], [9, 20], shape=ball, burst=26, stretch=0.12),
              system("Light", DOME, 0.22, reach * 2.6, burst=1, shape={"kind": "Point"}, colourOverLife=[[0, shine], [1, "#000000"]])],
             WaveParticleSystem="./Wave", FireParticleSystem="./Fire", radiusForDefaultParams=5, defaultWaveStartSize=reach * 2,
             defaultFireStartSpeed=fire_speed, defaultFireConeRadius=1.6)
    effect("SizedExplosionEffect", key, name, instantiate=True, oneshot=True, lifeTime=3, initPoolCount=3)


# Hits

# Pale dust is seen on asphalt, dark dirt on sand and paving.
hit("Hit/Dust", "HitDust", flash("#302820", 0.3), puffs("Dust", "#c9b79a", [0.5, 0.9], [0.35, 0.7], [0.8, 2], burst=4, drag=2, gravity=0.05),
    puffs("Dirt", "#6e5a40", [0.35, 0.6], [0.25, 0.45], [1.2, 2.8], burst=3, drag=2, gravity=0.1),
    system("Chips", SMOKE, [0.4, 0.7], [0.03, 0.07], [2, 4], burst=4, gravity=1, startColour="#7d7264"))
hit("Hit/Blood", "HitBody", flash("#ffd9a0", 0.55, 0.09), puffs("Puff", "#fff2e2", [0.3, 0.5], [0.25, 0.5], [0.8, 1.8], burst=6, drag=3),
    sparks("Flecks", ["#ffe08a", "#ff7a5c"], [0.25, 0.4], [0.05, 0.09], [2.5, 4.5], burst=8))
hit("Hit/Sparks", "HitSparks", flash("#ffd890", 0.5, 0.08), sparks("Sparks", ["#fff4c8", "#ffb040", "#c04010"], [0.25, 0.6], [0.03, 0.06], [3, 8], burst=16))
hit("Hit/DirectedSparks", "ScrapeSparks", flash("#ffc060", 0.35, 0.08),
    sparks("Sparks", ["#fff4c8", "#ffa030", "#a03008"], [0.3, 0.8], [0.03, 0.055], [4, 10], shape={"kind": "Cone", "radius": 0.05, "angle": 18}, burst=22))
hit("Hit/Water", "HitWater", flash("#405060", 0.3), puffs("Spray", "#f4fbff", [0.4, 0.7], [0.25, 0.5], [2.5, 5], burst=8, drag=2, gravity=0.6, shape={"kind": "Cone", "radius": 0.05, "angle": 12}),
    system("Drops", SMOKE, [0.5, 0.9], [0.04, 0.08], [3, 6], burst=12, gravity=1, startColour="#f4fbff"))
hit("Hit/Dance", "HitDance", flash("#ff80e0", 0.6),
    *(sparks(f"Confetti{i}", [colour, colour], [0.5, 0.9], [0.06, 0.1], [2, 4], burst=5, stretch=0, gravity=0.5) for i, colour in enumerate(["#ff50a0", "#40c0ff", "#ffd030"])))
hit("Hit/Fire", "HitFire", flash("#ffa040", 0.7), sparks("Flames", ["#ffe080", "#ff7020", "#601000"], [0.3, 0.6], [0.2, 0.4], [0.5, 1.6], burst=9, stretch=0, gravity=-0.3))
burst("Other/RopeBreak", "RopeBreak", flash("#404040", 0.3), system("Bits", SMOKE, [0.5, 0.8], [0.04, 0.08], [1.5, 3.5], burst=12, gravity=1, startColour="#d8c8a0"))

# Explosions

explosion("Explosion/Fire", "ExplosionFire", "#ffa040", "#4a423e", "#ff6010", 5)
explosion("Explosion/Ignition", "ExplosionIgnition", "#ff8020", "#5a4a40", "#ff5000", 4, is_small=True)
explosion("Explosion/Dust", "ExplosionDust", "#c8b090", "#a89878", "#806040", 4, is_low=True)
explosion("Environment/Acid", "ExplosionAcid", "#90f030", "#6a8a4a", "#40a010", 4)
explosion("Explosion/Impulse", "ExplosionImpulse", "#60c0ff", "#b8d0e0", "#3080ff", 6, is_small=True)

# A balloon is blown up or bursts: nobody is hurt, and nobody is hidden.
template("BalloonPop", "SizedExplosionRendererController",
         [system("Wave", WAVE, 0.2, 1.6, burst=1, shape={"kind": "Point"}, followers=["../Puff", "../Bits"],
                 sizeOverLife=[[0, 0.1], [1, 1]], colourOverLife=[[0, "#604030"], [1, "#000000"]]),
          puffs("Puff", "#fff2e2", [0.25, 0.4], [0.4, 0.7], 1, burst=4),
          system("Bits", SMOKE, [0.5, 0.9], [0.05, 0.1], [1.5, 3.5], shape={"kind": "Sphere", "radius": 0.2}, burst=14, gravity=0.6, startColour="#e8643c")],
         WaveParticleSystem="./Wave", FireParticleSystem="./Puff", radiusForDefaultParams=1, defaultWaveStartSize=1.6, isConstantStartSize=True)
effect("SizedExplosionEffect", "Explosion/AerostatProjectileExplosion", "BalloonPop", instantiate=True, oneshot=True, lifeTime=1.2, initPoolCount=2)

# Water

flat = {"kind": "Box", "scale": [1.1, 0.02, 1.1]}
foam = puffs("Foam", "#f4fbff", [0.4, 0.8], [0.2, 0.45], 0, shape=flat, rate=34, duration=1, isPrewarmed=True)
drops = system("Drops", SMOKE, [0.2, 0.45], [0.04, 0.08], [0.8, 2], shape={"kind": "Box", "scale": [0.7, 0.7, 0.02]}, rate=26, gravity=1, startColour="#f4fbff")
drops["rotation"] = [-90, 0, 0]
foam["children"] = [drops]
template("Swim", "SimplePSController", [foam], particles="./Foam")
effect("SimpleDirectedEffect", "Other/Swim", "Swim", initPoolCount=2)

# Shots. On the small screen of a phone one must see from afar who fires, and where to.

FAR = 5
for key, name, colour, size in (("Bullet/Medium", "MuzzleMedium", "#ffd070", 0.45), ("Bullet/Heavy", "MuzzleHeavy", "#ffb850", 0.8), ("Laser/Light", "MuzzleLaser", "#ff5040", 0.4),
                                ("Laser/Medium", "MuzzleBlueLaser", "#40c0ff", 0.5), ("Laser/Heavy", "MuzzleBeam", "#60ff60", 0.5), ("Impulse", "MuzzleImpulse", "#80b0ff", 0.9),
                                ("Zombie/Acid", "MuzzleAcid", "#90f030", 0.6)):
    attached("Muzzle fire/" + key, name, flash(colour, size, 0.09, shrinksUntil=FAR),
             system("Flame", "/Materials/Particle", [0.07, 0.11], [size * 0.2, size * 0.5], [1, 7], burst=12, stretch=0.06, shrinksUntil=FAR, shape={"kind": "Cone", "radius": 0.01, "angle": 24},
                    sizeOverLife=[[0, 0.7], [0.3, 1], [1, 0.5]], colourOverLife=[[0, "#ffffffff"], [0.5, "#fff0b0ff"], [0.8, colour + "f0"], [1, colour + "00"]]))
for key, name, colour in (("Bullet/Light", "BulletTracer", "#ffa030"), ("Laser/Light", "LaserTracer", "#ff4030"), ("Laser/Medium", "BlueLaserTracer", "#40c8ff")):
    template(name, "ShotTracerRendererController", [system("Tracer", "/Materials/Particle", 1, 0.06, 1, speedMultiplier=100, stretch=0.5, shrinksUntil=FAR, shape={"kind": "Cone", "radius": 0, "angle": 0}, startColour=colour)], particles="./Tracer")
    effect("ShotTracerVFX", "Shot tracer/" + key, name, singleton=True, initPoolCount=1)
shells = system("Shells", "/Materials/Particle", [0.5, 0.8], [0.022, 0.03], [1.6, 2.4], burst=1, gravity=1, stretch=0.02, startColour="#ffc860",
                shape={"kind": "Cone", "radius": 0.01, "angle": 16})
shells["rotation"] = [-50, 90, 0]
template("Shells", "SimplePSController", [shells], particles="./Shells")
effect("SimpleParentedEffect", "Muzzle fire/Bullet/BulletShell", "Shells", initPoolCount=2)
backblast = puffs("Smoke", "#d8d2c8", [0.3, 0.6], [0.2, 0.45], [2, 5], burst=9, drag=3, shape={"kind": "Cone", "radius": 0.05, "angle": 16})
backblast["rotation"] = [0, 180, 0]
template("Backblast", "SimplePSController", [backblast], particles="./Smoke")
effect("SimpleParentedEffect", "Muzzle fire/Launcher/Smoke", "Backblast", initPoolCount=2)

# Streams: each shot sends a puff that follows the last one closely.
for key, colours, gravity in (("Flame", ["#fff0a0", "#ff8a20", "#b02800"], -0.12), ("Freeze", ["#d8f6ff", "#7cc8f0", "#3a80d0"], 0.03),
                              ("Dance", ["#fff27a", "#ff5ad0", "#40b8ff"], -0.02)):
    stream = system("Stream", "/Materials/Particle", [0.45, 0.75], [0.7, 1.15], [13, 17], shape={"kind": "Cone", "radius": 0.02, "angle": 5}, rate=110, isLooping=False, duration=0.11,
                    drag=1.2, gravity=gravity, startRotation=[0, 360], sizeOverLife=[[0, 0.12], [0.3, 0.6], [1, 1.3]],
                    colourOverLife=[[0, colours[0] + "c0"], [0.25, colours[1] + "e0"], [0.7, colours[2] + "90"], [1, colours[2] + "00"]])
    stream["children"] = [system("Glow", GLOW, [0.2, 0.35], [0.25, 0.5], [10, 16], shape={"kind": "Cone", "radius": 0.02, "angle": 4}, rate=30, isLooping=False, duration=0.11,
                                 colourOverLife=[[0, colours[2]], [1, "#000000"]])]
    template("Stream" + key, "SimplePSController", [stream], particles="./Stream")
    effect("SimpleParentedEffect", "Muzzle fire/Throw/" + key, "Stream" + key, initPoolCount=2)

# Beams that follow the muzzle, or the player's eyes, as long as shots come.


def beam(key, name, first, last, width, seconds):
    template(name, "ShotTracerLineRendererController", [{"name": "Beam", "components": [
        {"class": "LineRenderer", "materials": [{"class": "Material", "shader": "/Shaders/Line.glsl", "blend": "Transparent", "isTwoSided": True,
                                                 "values": {"_MainTex": "/Effects/Beam.png"}}],
         "startWidth": width, "endWidth": width * 2.2, "startColour": first, "endColour": last}]}],
             lineRenderer="./Beam", startPositionByMuzzle=True)
    effect("ShotTracerVFX", "Shot tracer/Laser/" + key, name, instantiate=True, oneshot=True, lifeTime=seconds, initPoolCount=4)


attached("Muzzle fire/Laser/EyeLaser", "MuzzleEye", flash("#ff6040", 0.28, 0.1))
beam("EyeLaser", "EyeBeam", "#ff5030", "#ff2010", 0.09, 0.09)
beam("Heavy", "HeavyBeam", "#a0ff80", "#40ff40", 0.12, 0.12)

# On the player

halo = {"kind": "Box", "scale": [0.9, 0.9, 0.3]}
for key, name, colours in (("Inventory/MedKit", "Healing", ["#d0ffc0", "#50e070"]), ("Inventory/Armor", "Armour", ["#d0e8ff", "#4090ff"]),
                           ("Inventory/RepairKit", "Repairing", ["#fff0c0", "#ffb030"]), ("LevelUp/Player", "LevelUp", ["#fff8d0", "#ffd040"])):
    rising = system("Rising", "/Materials/Particle", [0.9, 1.6], [0.12, 0.24], [0.9, 2], shape=halo, burst=34, stretch=0.5, drag=0.3,
                    sizeOverLife=SHRINK, colourOverLife=[[0, colours[0]], [0.4, colours[1]], [1, colours[1]]])
    rising["rotation"] = [-90, 0, 0]
    light = flash(colours[1] + "90", 1.7, 0.4, sizeOverLife=[[0, 0.4], [1, 1.2]])
    light["position"] = [0, 0.9, 0]
    attached(key, name, light, rising)

# Around what comes down by parachute
template("BoxShield", "SizedBoxEffectRendererController",
         [system("Shield", "/Materials/Particle", [0.5, 1.1], [0.1, 0.22], [0, 0.3], shape={"kind": "Box", "scale": [1, 1, 1]}, rate=90, duration=1, inheritedSpeed=1,
                 sizeOverLife=SHRINK, colourOverLife=[[0, "#ffffffff"], [0.3, "#7fe0ffe0"], [1, "#40a0ff00"]])],
         boxParticleSystem="./Shield", normalizedBoxScale=[1, 1, 1])
effect("SizedBoxEffect", "Other/BoxShield", "BoxShield", initPoolCount=1)

# Damage

# Smoke and fire rise by themselves, since a car may lie on its roof. Drag soon gives them an even speed.
engine = {"kind": "Sphere", "radius": 0.25}
FLAMES = ["#fff0a0", "#ff8020", "#a02000"]
for key, name, colour, rate in (("LightSmoke", "LightSmoke", "#c8c8c8", 7), ("MediumSmoke", "MediumSmoke", "#6a6866", 12)):
    lasting("Damaged/Vehicle/" + key, name, puffs("Smoke", colour, [1.2, 2.2], [0.7, 1.3], [0, 0.4], shape=engine, rate=rate, gravity=-0.35, drag=2.5))
smoke = puffs("Smoke", "#3a3634", [1.4, 2.6], [0.9, 1.8], [0, 0.5], shape=engine, rate=14, gravity=-0.9, drag=4)
fire = flames(FLAMES, 0.9, 40, engine, speed=(0, 0.4))
fire["components"][0].update(gravity=-1.2, drag=6)
lasting("Damaged/Vehicle/FireAndSmoke", "FireAndSmoke", smoke, fire)
# A wreck burns, whichever way up it lies.
around = {"kind": "Sphere", "radius": 0.8}
smoke = puffs("Smoke", "#3a3634", [1.6, 2.8], [1.2, 2.2], [0, 0.5], shape=around, rate=11, gravity=-0.15)
fire = flames(FLAMES, 1.0, 36, around, speed=(0, 0.4))
fire["components"][0]["gravity"] = -0.25
for part in (smoke, fire):
    part["components"][0]["playsAtOnce"] = True
template("Smouldering", "SimplePSController", [smoke, fire], particles="./Smoke")
burst("Damaged/Vehicle/BurntOut", "BurntOut", flash("#000000", 0.1),
      puffs("Smoke", "#4a4542", [0.9, 1.55], [2.6, 4.2], [0.2, 1.2], burst=16, shape={"kind": "Sphere", "radius": 1.7}, drag=1, gravity=-0.1, groundMask=GROUND))
# Where its wheels and doors lie. One instance for all, so these stay small enough not to be cut by the ground.
hit("Damaged/Vehicle/BurntPart", "BurntPart", flash("#000000", 0.1),
    puffs("Smoke", "#4a4542", [0.8, 1.2], [0.9, 1.3], [0, 0.3], burst=6, shape={"kind": "Sphere", "radius": 0.25}, drag=1, gravity=-0.05))
# On people: from knees to head, whatever was hit first.
burning = flames(FLAMES, 0.42, 110, {"kind": "Box", "scale": [0.45, 0.4, 1.1]}, life=(0.2, 0.42), speed=(0.9, 1.7))
burning["components"][0]["inheritedSpeed"] = 0.9
burning["rotation"] = [-90, 0, 0]
ember = system("Glow", GLOW, [0.14, 0.26], [1.2, 1.8], 0, shape={"kind": "Sphere", "radius": 0.2}, rate=14, colourOverLife=[[0, "#000000"], [0.4, "#70300a"], [1, "#000000"]], inheritedSpeed=0.9)
soot = puffs("Soot", "#5a5350", [0.7, 1.2], [0.25, 0.55], [0.6, 1.2], shape={"kind": "Box", "scale": [0.3, 0.3, 0.6]}, rate=9, gravity=-0.12, inheritedSpeed=0.6)
crackle = {"name": "Crackle", "components": [{"class": "AudioSource", "mixer": "/Sounds/Mixer", "group": "Effects", "clip": "/Sounds/Fire.ogg",
                                              "isSpatial": True, "nearDistance": 2, "farDistance": 30, "isLooping": True}]}
lasting("Damaged/NPC/Flame", "Burning", burning, ember, soot, crackle, sound="./Flames/Crackle")
stars = sparks("Stars", ["#fff8b0", "#ffe040"], [0.7, 1], [0.07, 0.1], [0.1, 0.25], shape={"kind": "Sphere", "radius": 0.25}, rate=6, gravity=0, stretch=0)
stars["position"] = [0, 0.35, 0]
lasting("NPCRagdolled/Unconscious", "Unconscious", stars)

# On giants of iron, in their size
short = sparks("Sparks", ["#ffffff", "#ffd070", "#c04010"], [0.4, 0.9], [0.06, 0.12], [4, 10], rate=38, shape={"kind": "Sphere", "radius": 0.5})
oil = puffs("Oil", "#4a4542", [1, 1.8], [0.6, 1.2], [0.6, 1.4], rate=7, gravity=-0.08, shape={"kind": "Sphere", "radius": 0.4})
lasting("Damaged/Robot/Sparks", "IronSparks", short, oil)
scrap = {"burst": 18, "gravity": 1, "shape": {"kind": "Sphere", "radius": 0.3}}
burst("Death/Robot/Head explosion", "HeadBurst", flash("#a0d0ff", 4, 0.2), sparks("Sparks", ["#ffffff", "#80c0ff", "#2040a0"], [0.5, 1.2], [0.08, 0.18], [7, 16], burst=40),
      system("Scrap", "/Effects/Letter", [1, 1.8], [0.12, 0.3], [4, 9], startColour="#5a6068", startRotation=[0, 360], **scrap), puffs("Smoke", "#6a6866", [1, 2], [0.9, 1.6], [0.5, 2], burst=8), lifeTime=2.2)
burst("Death/Robot/Explosion", "IronBurst", flash("#ffb050", 9, 0.25, materials=[DOME]), sparks("Sparks", ["#fff4c8", "#ffa030", "#a03008"], [0.6, 1.4], [0.1, 0.22], [8, 20], burst=60),
      system("Fire", FIRE, [0.5, 0.9], [1.6, 3], [2, 6], burst=14, drag=3, groundMask=GROUND, sizeOverLife=GROW, startRotation=[0, 360], shape={"kind": "Sphere", "radius": 1},
             colourOverLife=[[0, "#fff6c8ff"], [0.35, "#ffa040ff"], [0.7, "#ff601090"], [1, "#ff601000"]]),
      puffs("Smoke", "#4a423e", [1.5, 2.8], [2, 3.6], [1, 3], burst=14, groundMask=GROUND, shape={"kind": "Sphere", "radius": 1.2}), lifeTime=3)

# Things in the street

effect("SimpleParentedEffect", "Damaged/PDO/RedBarrel", "FireAndSmoke", initPoolCount=2)
glitter = system("Glitter", "/Materials/Particle", [0.8, 1.4], [0.08, 0.15], [0.2, 0.6], shape={"kind": "Box", "scale": [1.3, 1.0, 0.4]}, rate=16,
                 gravity=-0.05, sizeOverLife=[[0, 0], [0.3, 1], [1, 0]], startColour="#ffe890")
glitter.update(rotation=[-90, 0, 0], position=[0, 0.75, 0])
lasting("Other/LootableCrate", "Glitter", glitter)
shine = flash("#ffd860", 1.6, 0.25)
shine["position"] = [0, 0, 0.75]  # upwards: the ground would cut it
burst("Other/LootableDrop", "LootDrop", shine, sparks("Coins", ["#fff8d0", "#ffc030"], [0.5, 1], [0.06, 0.1], [3, 6], burst=24, stretch=0))

# Out of what was knocked over
burst("Environment/ElectricSparks", "ElectricSparks", flash("#a0d0ff", 1.3, 0.14),
      sparks("Sparks", ["#ffffff", "#90c8ff", "#2050a0"], [0.3, 0.8], [0.03, 0.06], [2, 7], rate=60, duration=0.7, isLooping=False, shape={"kind": "Sphere", "radius": 0.15}))
litter = {"burst": 9, "gravity": 0.8, "drag": 1, "startRotation": [0, 360], "shape": {"kind": "Cone", "radius": 0.2, "angle": 50}}
burst("Environment/Garbage", "Garbage", flash("#000000", 0.1),
      *(system(f"Litter{i}", "/Effects/Letter", [0.9, 1.5], [0.07, 0.15], [1.5, 4], **{**litter, "startColour": colour}) for i, colour in enumerate(["#6a8a5a", "#c8a070", "#d8604c"])))
burst("Environment/Papers", "Papers", flash("#000000", 0.1),
      system("Letters", "/Effects/Letter", [1.8, 3], [0.16, 0.26], [2, 4.5], burst=16, gravity=0.25, drag=1.8, startRotation=[0, 360], shape={"kind": "Cone", "radius": 0.2, "angle": 45}), lifeTime=3)

# Out of the ground where a hydrant stood
jet = {"kind": "Cone", "radius": 0.06, "angle": 5}
foot = flash("#405060", 0.5, followers=["Spray", "Drops"])
template("WaterJet", "SimplePSController", [foot,
         puffs("Spray", "#f4fbff", [0.7, 1.1], [0.3, 0.7], [6, 8], rate=45, duration=7, isLooping=False, gravity=0.9, shape=jet),
         system("Drops", SMOKE, [0.8, 1.4], [0.05, 0.1], [6, 9], rate=50, duration=7, isLooping=False, gravity=1, shape={**jet, "angle": 14}, startColour="#f4fbff"),
         {"name": "Stream", "components": [{"class": "AudioSource", "mixer": "/Sounds/Mixer", "group": "Effects", "clip": "/Sounds/WaterStream.ogg",
                                            "isSpatial": True, "nearDistance": 4, "farDistance": 40, "isLooping": True}]}],
         particles="./Flash", sound="./Stream")
effect("SimpleDirectedEffect", "Environment/WaterStream", "WaterJet", instantiate=True, oneshot=True, lifeTime=9)

# Zones

for key, name, colours in (("Fire", "ZoneFire", FLAMES), ("Acid", "ZoneAcid", ["#f0ffa0", "#70d020", "#205000"])):
    zone = flames(colours, 0.9, 90, {"kind": "Sphere"}, speed=(0.1, 0.3))
    template(name, "VoidZoneRendererController", [zone], particles=["./Flames"])
    effect("VoidZoneEffect", "VoidZone/" + key, name, oneshot=True, lifeTime=8, initPoolCount=2)

lines = ",\n                ".join(json.dumps(entry) for entry in effects)
with open(os.path.join(HERE, "../Templates/Effects.json"), "w") as file:
    file.write("""// The effects of the game; belongs into the menu scene. Made by Effects/make-effects.py
{
    "name": "Effects",
    "components": [
        {
            "class": "VFXManager",
            "effects": [
                %s
            ]
        }
    ]
}
""" % lines)
