"""What each weapon looks like. Each returns its parts and the places of muzzle, thrown shells and left hand."""
from parts import BLACK, DARK, RUBBER, STEEL, WOOD, Weapon, darker, lighter


def pistol(body="#59626f", grip=BLACK, accent="#d98a3a"):
    w = Weapon()
    w.box(0.034, 0.115, 0.05, (0, -0.035, -0.004), grip, pitch=14, bevel=0.008)
    w.box(0.036, 0.04, 0.215, (0, 0.055, 0.055), body, bevel=0.006)
    w.box(0.033, 0.026, 0.17, (0, 0.024, 0.05), darker(body, 0.35))
    w.box(0.012, 0.008, 0.055, (0, -0.014, 0.055), grip, bevel=0)
    w.box(0.012, 0.03, 0.008, (0, 0, 0.083), grip, bevel=0)
    w.barrel(0.018, 0.02, (0, 0.058, 0.16), BLACK)
    w.box(0.008, 0.01, 0.012, (0, 0.08, 0.148), accent, bevel=0)
    w.box(0.018, 0.01, 0.012, (0, 0.08, -0.04), BLACK, bevel=0)
    w.box(0.038, 0.016, 0.035, (0, 0.06, 0.005), lighter(body, 0.25), bevel=0)
    return w, (0, 0.058, 0.185), (0.02, 0.075, 0.02), None


def revolver():
    w = Weapon()
    w.box(0.034, 0.12, 0.052, (0, -0.04, -0.012), WOOD, pitch=20, bevel=0.012)
    w.box(0.03, 0.06, 0.10, (0, 0.035, 0.03), STEEL, bevel=0.008)
    w.barrel(0.058, 0.065, (0, 0.045, 0.02), lighter(STEEL), sides=8)
    w.barrel(0.03, 0.20, (0, 0.06, 0.085), STEEL)
    w.box(0.014, 0.018, 0.17, (0, 0.035, 0.17), darker(STEEL))
    w.box(0.01, 0.014, 0.02, (0, 0.08, 0.27), BLACK, bevel=0)
    w.box(0.012, 0.03, 0.014, (0, 0.082, -0.025), BLACK, pitch=-30, bevel=0)
    w.box(0.012, 0.008, 0.05, (0, -0.018, 0.045), darker(STEEL), bevel=0)
    return w, (0, 0.06, 0.29), (0.03, 0.05, 0.04), None


def submachine_gun():
    w = Weapon()
    w.box(0.036, 0.11, 0.048, (0, -0.035, 0), RUBBER, pitch=12, bevel=0.008)
    w.box(0.046, 0.065, 0.30, (0, 0.05, 0.06), DARK, bevel=0.01)
    w.box(0.03, 0.17, 0.045, (0, -0.04, 0.12), BLACK, pitch=6, bevel=0.006)
    w.barrel(0.032, 0.11, (0, 0.055, 0.21), BLACK)
    w.box(0.03, 0.012, 0.20, (0, 0.012, -0.16), STEEL, pitch=0)
    w.box(0.032, 0.09, 0.02, (0, 0.0, -0.26), RUBBER, bevel=0.006)
    w.box(0.02, 0.022, 0.16, (0, 0.093, 0.06), "#c8703a", bevel=0.004)
    w.box(0.01, 0.02, 0.012, (0, 0.105, 0.18), BLACK, bevel=0)
    return w, (0, 0.055, 0.33), (0.028, 0.06, 0.06), (0, 0.02, 0.2)


def shotgun():
    w = Weapon()
    w.box(0.038, 0.09, 0.05, (0, -0.02, -0.01), WOOD, pitch=30, bevel=0.012)
    w.box(0.042, 0.085, 0.26, (0, -0.005, -0.16), WOOD, pitch=-8, bevel=0.014)
    w.box(0.044, 0.08, 0.03, (0, -0.022, -0.30), BLACK, pitch=-8, bevel=0.006)
    w.box(0.046, 0.07, 0.20, (0, 0.045, 0.07), STEEL, bevel=0.008)
    w.barrel(0.034, 0.50, (0, 0.062, 0.16), DARK)
    w.barrel(0.03, 0.42, (0, 0.026, 0.16), darker(STEEL))
    w.box(0.054, 0.05, 0.17, (0, 0.024, 0.33), WOOD, bevel=0.014)
    w.ball(0.012, 0.012, 0.012, (0, 0.084, 0.645), "#e8b84a", sides=6)
    return w, (0, 0.062, 0.67), (0.03, 0.05, 0.06), (0, 0.005, 0.33)


def rifle(body=DARK, wood="#8a5a34", length=0.26):
    w = Weapon()
    w.box(0.036, 0.11, 0.046, (0, -0.035, -0.004), wood, pitch=14, bevel=0.01)
    w.box(0.046, 0.075, 0.30, (0, 0.045, 0.06), body, bevel=0.008)
    w.box(0.038, 0.08, 0.24, (0, 0.015, -0.20), wood, pitch=-6, bevel=0.014)
    w.box(0.034, 0.13, 0.055, (0, -0.035, 0.125), BLACK, pitch=-10, bevel=0.008)
    w.box(0.034, 0.08, 0.05, (0, -0.105, 0.15), BLACK, pitch=-26, bevel=0.008)
    w.box(0.05, 0.055, 0.20, (0, 0.045, 0.30), wood, bevel=0.012)
    w.barrel(0.02, length + 0.05, (0, 0.05, 0.39), BLACK)
    w.barrel(0.014, 0.24, (0, 0.088, 0.16), body)
    w.barrel(0.032, 0.05, (0, 0.05, 0.39 + length), body, sides=8)
    w.box(0.012, 0.05, 0.014, (0, 0.085, 0.37 + length), BLACK, bevel=0)
    w.box(0.016, 0.02, 0.05, (0, 0.098, 0.14), BLACK, bevel=0)
    return w, (0, 0.05, 0.45 + length), (0.03, 0.05, 0.06), (0, 0.02, 0.3)


def sniper():
    w = Weapon()
    w.box(0.036, 0.11, 0.046, (0, -0.035, -0.004), "#55604a", pitch=14, bevel=0.01)
    w.box(0.044, 0.06, 0.46, (0, 0.03, 0.13), "#55604a", bevel=0.01)
    w.box(0.04, 0.10, 0.26, (0, 0.0, -0.20), "#55604a", pitch=-4, bevel=0.016)
    w.barrel(0.024, 0.56, (0, 0.062, 0.28), BLACK)
    w.barrel(0.038, 0.07, (0, 0.062, 0.82), DARK, sides=8)
    w.barrel(0.042, 0.24, (0, 0.118, 0.0), BLACK)
    w.barrel(0.056, 0.05, (0, 0.118, 0.22), DARK)
    w.barrel(0.048, 0.01, (0, 0.118, 0.272), "#58c0e8")
    w.box(0.014, 0.03, 0.02, (0, 0.085, 0.05), STEEL, bevel=0)
    w.box(0.014, 0.03, 0.02, (0, 0.085, 0.17), STEEL, bevel=0)
    return w, (0, 0.062, 0.9), (0.03, 0.06, 0.06), (0, 0.0, 0.3)


def minigun():
    w = Weapon()
    w.box(0.04, 0.11, 0.05, (0, -0.02, 0), RUBBER, pitch=10, bevel=0.01)
    w.box(0.13, 0.15, 0.26, (0, 0.03, 0.16), "#5a6474", bevel=0.02)
    w.box(0.10, 0.11, 0.14, (-0.06, -0.06, 0.17), "#6f7a45", bevel=0.01)
    for x, y in ((0, 0.042), (0.037, 0.021), (0.037, -0.021), (0, -0.042), (-0.037, -0.021), (-0.037, 0.021)):
        w.barrel(0.024, 0.46, (x, 0.03 + y, 0.28), DARK, sides=6)
    for z in (0.34, 0.54, 0.70):
        w.barrel(0.125, 0.025, (0, 0.03, z), STEEL, sides=12)
    w.box(0.03, 0.03, 0.16, (0, 0.15, 0.16), BLACK, bevel=0.01)
    w.box(0.02, 0.06, 0.02, (0, 0.12, 0.09), BLACK, bevel=0)
    w.box(0.02, 0.06, 0.02, (0, 0.12, 0.23), BLACK, bevel=0)
    return w, (0, 0.03, 0.76), (0.07, 0.03, 0.14), (0, 0.1, 0.2)


def launcher():
    w = Weapon()
    w.box(0.036, 0.11, 0.046, (0, -0.045, 0), RUBBER, pitch=12, bevel=0.01)
    w.barrel(0.088, 0.72, (0, 0.06, -0.34), "#6d7a4c", sides=12)
    w.barrel(0.125, 0.09, (0, 0.06, -0.40), "#58633e", sides=12)
    w.barrel(0.10, 0.05, (0, 0.06, 0.36), "#58633e", sides=12)
    w.barrel(0.075, 0.12, (0, 0.06, 0.40), "#c9503a", sides=10)
    w.ball(0.075, 0.075, 0.15, (0, 0.06, 0.52), "#d9d2c0", sides=10)
    w.box(0.10, 0.05, 0.16, (0, 0.06, -0.05), WOOD, bevel=0.012)
    w.box(0.034, 0.09, 0.04, (0, -0.035, 0.19), WOOD, pitch=-8, bevel=0.01)
    w.box(0.02, 0.07, 0.05, (-0.03, 0.13, 0.1), BLACK, bevel=0.006)
    return w, (0, 0.06, 0.62), (0, 0.06, -0.42), (0, -0.03, 0.19)


def thrower(tank, nozzle, glow):
    w = Weapon()
    w.box(0.036, 0.11, 0.048, (0, -0.035, 0), RUBBER, pitch=12, bevel=0.01)
    w.box(0.06, 0.08, 0.24, (0, 0.045, 0.05), DARK, bevel=0.014)
    w.barrel(0.10, 0.24, (0, -0.06, 0.11), tank, sides=12)
    w.ball(0.10, 0.10, 0.08, (0, -0.06, 0.35), lighter(tank), sides=12)
    w.barrel(0.108, 0.02, (0, -0.06, 0.20), BLACK, sides=12)
    w.barrel(0.036, 0.36, (0, 0.055, 0.16), STEEL)
    w.barrel(0.066, 0.10, (0, 0.055, 0.50), nozzle, sides=10)
    w.barrel(0.042, 0.012, (0, 0.055, 0.598), glow, sides=10)
    w.box(0.044, 0.07, 0.14, (0, 0.02, -0.13), RUBBER, pitch=-6, bevel=0.012)
    w.box(0.02, 0.02, 0.18, (0, 0.10, 0.08), glow, bevel=0.004)
    return w, (0, 0.055, 0.62), (0.03, 0.05, 0.06), (0, -0.02, 0.3)


def gravigun():
    w = Weapon()
    w.box(0.036, 0.11, 0.048, (0, -0.035, 0), RUBBER, pitch=12, bevel=0.01)
    w.box(0.09, 0.11, 0.28, (0, 0.05, 0.07), "#e6e0d2", bevel=0.03)
    w.box(0.096, 0.03, 0.16, (0, 0.05, 0.07), "#3c8fe0", bevel=0.004)
    w.ball(0.09, 0.09, 0.09, (0, 0.05, 0.27), "#70e0ff", sides=12)
    for x, y, pitch in ((0, 0.075, 8), (0, -0.06, -8)):
        w.box(0.03, 0.024, 0.28, (x, 0.05 + y, 0.34), "#e08a3a", pitch=pitch, bevel=0.006)
    for x in (-0.075, 0.075):
        w.box(0.024, 0.03, 0.26, (x, 0.05, 0.34), "#e08a3a", bevel=0.006)
    w.box(0.05, 0.08, 0.13, (0, 0.03, -0.13), DARK, bevel=0.02)
    return w, (0, 0.05, 0.42), (0.03, 0.05, 0.06), (0, -0.01, 0.24)


def blaster():
    w = Weapon()
    w.box(0.034, 0.11, 0.05, (0, -0.035, -0.004), DARK, pitch=16, bevel=0.01)
    w.box(0.05, 0.06, 0.17, (0, 0.045, 0.04), "#e4e8ee", bevel=0.018)
    w.barrel(0.03, 0.13, (0, 0.05, 0.12), DARK)
    for z in (0.14, 0.17, 0.20):
        w.barrel(0.05, 0.012, (0, 0.05, z), "#ff5a48", sides=10)
    w.ball(0.03, 0.03, 0.03, (0, 0.05, 0.25), "#ff7a60", sides=8)
    w.box(0.016, 0.02, 0.07, (0, 0.083, 0.03), "#ff5a48", bevel=0.004)
    return w, (0, 0.05, 0.265), (0.02, 0.06, 0.02), None


def balloon(size=0.1, z=0.0):
    w = Weapon()
    w.ball(size, size, size * 1.15, (0, 0, z), "#e8643c", sides=12)
    w.ball(size * 0.3, size * 0.3, size * 0.25, (0, 0, z - size * 0.6), "#b8452a", sides=8)
    return w


def balloon_gun():
    w = balloon(0.11, 0.235)
    w.box(0.034, 0.11, 0.05, (0, -0.055, -0.004), "#f7ead2", pitch=16, bevel=0.01)
    w.box(0.046, 0.055, 0.12, (0, 0.02, 0.03), "#3f8fc4", bevel=0.014)
    w.barrel(0.036, 0.10, (0, 0, 0.08), "#f7ead2", sides=10)
    w.barrel(0.06, 0.14, (0, 0.075, -0.03), "#f2c14a", sides=10)
    return w, (0, 0, 0.30), None, None


def grenade():
    w = Weapon()
    w.ball(0.078, 0.095, 0.078, (0, 0.01, 0.02), "#5f7045", sides=10)
    w.barrel(0.082, 0.012, (0, 0.01, 0.014), darker("#5f7045"))
    w.pole(0.034, 0.035, (0, 0.05, 0.02), STEEL)
    w.box(0.016, 0.075, 0.01, (0, 0.045, 0.062), "#d8b04a", pitch=-12, bevel=0.002)
    w.ball(0.008, 0.034, 0.034, (0, 0.075, -0.01), "#d8b04a", sides=8)
    return w, (0, 0.05, 0.1), None, None


def molotov():
    w = Weapon()
    w.pole(0.075, 0.13, (0, -0.06, 0.02), "#3f8a5a", bevel=0.01)
    w.pole(0.030, 0.09, (0, 0.07, 0.02), "#4a9a68")
    w.pole(0.038, 0.02, (0, 0.15, 0.02), "#e8dcc0")
    w.box(0.03, 0.07, 0.03, (0, 0.19, 0.03), "#f0e6d0", pitch=20, bevel=0.01)
    w.ball(0.045, 0.065, 0.045, (0, 0.235, 0.05), "#ff9a30", sides=6)
    w.box(0.04, 0.05, 0.078, (0, 0.0, 0.02), "#e8dcc0", bevel=0)
    return w, (0, 0.1, 0.1), None, None


def machete():
    w = Weapon()
    w.pole(0.034, 0.13, (0, -0.06, 0), WOOD, sides=8)
    w.box(0.03, 0.016, 0.07, (0, 0.075, 0), BLACK)
    w.box(0.010, 0.40, 0.055, (0, 0.28, 0.004), "#c4ccd6", bevel=0.002)
    w.box(0.010, 0.10, 0.062, (0, 0.50, 0.012), "#d4dbe4", pitch=12, bevel=0.002)
    w.box(0.011, 0.40, 0.010, (0, 0.28, 0.030), "#eef2f6", bevel=0)
    return w, None, None, None


def katana():
    w = Weapon()
    w.pole(0.030, 0.22, (0, -0.13, 0), "#2c3350", sides=8)
    for y in (-0.10, -0.05, 0.0, 0.05):
        w.box(0.034, 0.014, 0.034, (0, y, 0), "#d8b04a", pitch=35, bevel=0)
    w.pole(0.085, 0.012, (0, 0.09, 0), "#d8b04a")
    w.box(0.008, 0.34, 0.034, (0, 0.27, 0), "#c8d4e0", bevel=0.002)
    w.box(0.008, 0.34, 0.032, (0, 0.59, -0.012), "#c8d4e0", pitch=-4, bevel=0.002)
    w.box(0.009, 0.62, 0.007, (0, 0.43, 0.012), "#ff5a6a", pitch=-1, bevel=0)
    return w, None, None, None


def hockey_club():
    w = Weapon()
    w.box(0.028, 0.95, 0.034, (0, 0.35, 0), "#d9a860", bevel=0.006)
    w.box(0.032, 0.20, 0.038, (0, -0.03, 0), BLACK, bevel=0.006)
    w.box(0.026, 0.07, 0.26, (0, 0.83, 0.11), "#d9a860", pitch=-14, bevel=0.006)
    w.box(0.030, 0.074, 0.15, (0, 0.845, 0.15), "#c23b3b", pitch=-14, bevel=0.004)
    w.box(0.031, 0.05, 0.037, (0, 0.55, 0), "#c23b3b", bevel=0)
    return w, None, None, None


def hammer():
    w = Weapon()
    w.pole(0.034, 0.72, (0, -0.12, 0), WOOD, sides=8)
    w.pole(0.042, 0.18, (0, -0.12, 0), RUBBER, sides=8)
    w.box(0.085, 0.095, 0.21, (0, 0.60, 0), "#7a8494", bevel=0.014)
    w.box(0.095, 0.105, 0.04, (0, 0.60, 0.10), "#a8b2c0", bevel=0.008)
    w.box(0.095, 0.105, 0.04, (0, 0.60, -0.10), "#a8b2c0", bevel=0.008)
    w.box(0.09, 0.03, 0.06, (0, 0.60, 0), "#e0b030", bevel=0)
    return w, None, None, None


def rocket():
    w = Weapon()
    w.barrel(0.08, 0.26, (0, 0, -0.16), "#6d7a4c")
    w.ball(0.08, 0.08, 0.20, (0, 0, 0.10), "#c9503a")
    w.box(0.18, 0.01, 0.08, (0, 0, -0.13), BLACK, bevel=0)
    w.box(0.01, 0.18, 0.08, (0, 0, -0.13), BLACK, bevel=0)
    return w


MODELS = {
    "Pistol": pistol, "Revolver": revolver, "Blaster": blaster, "BalloonGun": balloon_gun, "SubmachineGun": submachine_gun, "Shotgun": shotgun,
    "Rifle": rifle, "SniperRifle": sniper, "Minigun": minigun, "Launcher": launcher,
    "FlameThrower": lambda: thrower("#c9503a", "#3a3f4a", "#ffa040"),
    "Freezer": lambda: thrower("#4aa3e0", "#dbe6ee", "#a0f0ff"),
    "DanceGun": lambda: thrower("#d04fc0", "#ffd84a", "#60ffb0"),
    "Gravigun": gravigun, "Grenade": grenade, "Molotov": molotov,
    "Machete": machete, "Katana": katana, "HockeyClub": hockey_club, "Hammer": hammer,
}
