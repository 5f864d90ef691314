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


def pocket_pistol():
    w = Weapon()
    w.box(0.034, 0.09, 0.046, (0, -0.025, -0.002), "#f0e4cc", pitch=14, bevel=0.01)
    w.box(0.034, 0.038, 0.14, (0, 0.045, 0.03), "#9aa6b4", bevel=0.008)
    w.box(0.03, 0.022, 0.11, (0, 0.018, 0.03), "#6e7a8a")
    w.box(0.012, 0.008, 0.045, (0, -0.012, 0.046), "#6e7a8a", bevel=0)
    w.barrel(0.016, 0.02, (0, 0.047, 0.095), BLACK)
    return w, (0, 0.047, 0.117), (0.02, 0.065, 0.01), None


def silenced_pistol():
    w, _, shells, _ = pistol("#3c4250", "#2a2d36", "#58c0a0")
    w.barrel(0.044, 0.17, (0, 0.058, 0.17), BLACK, sides=12)
    w.barrel(0.046, 0.012, (0, 0.058, 0.2), "#58c0a0", sides=12)
    return w, (0, 0.058, 0.35), shells, None


def storm_revolver():
    w = Weapon()
    w.box(0.036, 0.12, 0.052, (0, -0.04, -0.012), "#7a2f2a", pitch=20, bevel=0.012)
    w.box(0.034, 0.075, 0.13, (0, 0.04, 0.03), DARK, bevel=0.01)
    w.barrel(0.078, 0.085, (0, 0.045, 0.025), "#d8b04a", sides=10)
    w.barrel(0.034, 0.15, (0, 0.045, 0.11), DARK)
    w.box(0.04, 0.03, 0.13, (0, 0.08, 0.16), "#7a2f2a", bevel=0.004)
    w.barrel(0.05, 0.04, (0, 0.045, 0.24), BLACK, sides=8)
    w.box(0.012, 0.008, 0.05, (0, -0.018, 0.045), DARK, bevel=0)
    return w, (0, 0.045, 0.29), (0.04, 0.05, 0.05), None


def tiny_submachine_gun():
    w = Weapon()
    w.box(0.036, 0.11, 0.046, (0, -0.035, 0), BLACK, pitch=8, bevel=0.008)
    w.box(0.03, 0.05, 0.036, (0, -0.105, -0.012), STEEL, pitch=8, bevel=0.004)
    w.box(0.05, 0.07, 0.25, (0, 0.05, 0.02), "#f2b632", bevel=0.014)
    w.barrel(0.03, 0.07, (0, 0.055, 0.145), BLACK)
    w.box(0.02, 0.02, 0.06, (0, 0.095, 0.03), BLACK, bevel=0)
    w.box(0.012, 0.03, 0.012, (0, 0.02, 0.11), BLACK, bevel=0)
    return w, (0, 0.055, 0.22), (0.028, 0.06, 0.04), (0, -0.02, 0.1)


def silenced_submachine_gun():
    w = Weapon()
    w.box(0.036, 0.11, 0.048, (0, -0.035, 0), RUBBER, pitch=12, bevel=0.008)
    w.box(0.046, 0.065, 0.24, (0, 0.05, 0.05), "#3f4a5a", bevel=0.01)
    w.box(0.028, 0.15, 0.042, (0, -0.04, 0.11), BLACK, pitch=-14, bevel=0.006)
    w.barrel(0.056, 0.27, (0, 0.055, 0.17), BLACK, sides=12)
    w.box(0.036, 0.07, 0.2, (0, 0.02, -0.17), "#3f4a5a", pitch=-4, bevel=0.012)
    w.barrel(0.03, 0.09, (0, 0.108, 0.02), BLACK)
    w.barrel(0.032, 0.008, (0, 0.108, 0.11), "#ff5a48")
    return w, (0, 0.055, 0.45), (0.028, 0.06, 0.06), (0, 0.02, 0.24)


def drum_gun():
    w = Weapon()
    w.box(0.036, 0.11, 0.048, (0, -0.035, 0), WOOD, pitch=14, bevel=0.01)
    w.box(0.046, 0.065, 0.28, (0, 0.05, 0.06), DARK, bevel=0.008)
    w.ball(0.06, 0.16, 0.16, (0, -0.045, 0.125), STEEL, sides=14)
    w.ball(0.066, 0.07, 0.07, (0, -0.045, 0.125), BLACK, sides=10)
    w.barrel(0.026, 0.22, (0, 0.055, 0.2), BLACK)
    w.box(0.036, 0.045, 0.12, (0, 0.02, 0.27), WOOD, bevel=0.012)
    w.box(0.038, 0.085, 0.22, (0, 0.01, -0.19), WOOD, pitch=-8, bevel=0.014)
    w.barrel(0.04, 0.04, (0, 0.055, 0.39), DARK)
    return w, (0, 0.055, 0.435), (0.028, 0.06, 0.06), (0, 0.0, 0.27)


def bouncing_gun():
    w = Weapon()
    w.box(0.036, 0.11, 0.048, (0, -0.035, 0), RUBBER, pitch=12, bevel=0.01)
    w.box(0.054, 0.085, 0.34, (0, 0.045, 0.03), "#e8e2d4", bevel=0.022)
    w.box(0.058, 0.02, 0.3, (0, 0.05, 0.03), "#30a890", bevel=0.004)
    w.box(0.034, 0.05, 0.22, (0, 0.11, 0.04), "#30a890", bevel=0.01)
    w.barrel(0.03, 0.09, (0, 0.05, 0.19), BLACK)
    w.ball(0.05, 0.05, 0.05, (0, 0.05, 0.27), "#30a890", sides=10)
    w.box(0.04, 0.1, 0.03, (0, 0.01, -0.17), RUBBER, bevel=0.008)
    return w, (0, 0.05, 0.3), (0.03, 0.05, -0.02), (0, 0.0, 0.15)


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


def double_barrel():
    w = Weapon()
    w.box(0.038, 0.09, 0.05, (0, -0.02, -0.01), "#8a4a26", pitch=34, bevel=0.012)
    w.box(0.042, 0.09, 0.25, (0, -0.01, -0.16), "#8a4a26", pitch=-10, bevel=0.016)
    w.box(0.062, 0.07, 0.1, (0, 0.045, 0.04), "#c9a24a", bevel=0.01)
    for x in (-0.018, 0.018):
        w.barrel(0.034, 0.38, (x, 0.058, 0.08), DARK)
    w.box(0.06, 0.036, 0.16, (0, 0.024, 0.2), "#8a4a26", bevel=0.012)
    w.box(0.014, 0.014, 0.014, (0, 0.08, 0.44), "#e8b84a", bevel=0)
    return w, (0, 0.058, 0.47), (0.03, 0.05, 0.06), (0, 0.005, 0.2)


def automatic_shotgun():
    w = Weapon()
    w.box(0.036, 0.11, 0.048, (0, -0.035, 0), RUBBER, pitch=12, bevel=0.01)
    w.box(0.056, 0.095, 0.34, (0, 0.045, 0.09), "#59483a", bevel=0.012)
    w.ball(0.075, 0.17, 0.17, (0, -0.06, 0.16), "#2f3440", sides=14)
    w.ball(0.082, 0.06, 0.06, (0, -0.06, 0.16), "#c9503a", sides=10)
    w.barrel(0.044, 0.26, (0, 0.055, 0.25), BLACK)
    w.barrel(0.06, 0.06, (0, 0.055, 0.47), DARK, sides=8)
    w.box(0.04, 0.09, 0.22, (0, 0.02, -0.18), RUBBER, pitch=-5, bevel=0.012)
    w.box(0.03, 0.02, 0.2, (0, 0.105, 0.1), "#c9503a", bevel=0.004)
    return w, (0, 0.055, 0.54), (0.034, 0.05, 0.06), (0, 0.02, 0.33)


def rifle(body=DARK, wood="#8a5a34", length=0.26):
    w = Weapon()
    w.box(0.036, 0.11, 0.046, (0, -0.035, -0.004), wood, pitch=14, bevel=0.01)
    w.box(0.046, 0.075, 0.30, (0, 0.045, 0.06), body, bevel=0.008)
    w.box(0.038, 0.08, 0.24, (0, 0.015, -0.20), wood, pitch=-6, bevel=0.014)
    w.box(0.034, 0.13, 0.055, (0, -0.035, 0.125), BLACK, pitch=-10, bevel=0.008)
    w.box(0.034, 0.08, 0.05, (0, -0.105, 0.15), BLACK, pitch=-26, bevel=0.008)
    w.box(0.05, 0.055, 0.20, (0, 0.045, 0.30), wood, bevel=0.012)
    w.barrel(0.02, length + 0.06, (0, 0.05, 0.39), BLACK)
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


def carbine():
    w = Weapon()
    w.box(0.036, 0.11, 0.046, (0, -0.035, -0.004), BLACK, pitch=14, bevel=0.01)
    w.box(0.05, 0.085, 0.42, (0, 0.045, 0.0), "#7d8a55", bevel=0.016)
    w.box(0.034, 0.14, 0.055, (0, -0.05, -0.13), BLACK, pitch=8, bevel=0.008)
    w.barrel(0.026, 0.14, (0, 0.05, 0.2), BLACK)
    w.box(0.02, 0.04, 0.2, (0, 0.115, 0.02), BLACK, bevel=0.006)
    w.box(0.042, 0.05, 0.1, (0, 0.0, 0.15), "#5f6a40", bevel=0.012)
    return w, (0, 0.05, 0.345), (0.03, 0.05, -0.08), (0, -0.01, 0.16)


def marksman_rifle():
    w = Weapon()
    w.box(0.036, 0.1, 0.046, (0, -0.03, -0.004), "#6b3f22", pitch=20, bevel=0.012)
    w.box(0.04, 0.085, 0.26, (0, 0.005, -0.18), "#6b3f22", pitch=-8, bevel=0.016)
    w.box(0.044, 0.06, 0.44, (0, 0.035, 0.16), "#6b3f22", bevel=0.014)
    w.box(0.046, 0.03, 0.16, (0, 0.07, 0.06), STEEL, bevel=0.006)
    w.barrel(0.024, 0.36, (0, 0.062, 0.3), DARK)
    w.box(0.034, 0.05, 0.06, (0, -0.005, 0.11), DARK, bevel=0.006)
    w.barrel(0.034, 0.14, (0, 0.115, 0.0), BLACK)
    w.barrel(0.036, 0.008, (0, 0.115, 0.142), "#58c0e8")
    w.box(0.012, 0.03, 0.02, (0, 0.09, 0.06), STEEL, bevel=0)
    return w, (0, 0.062, 0.67), (0.03, 0.06, 0.06), (0, 0.005, 0.3)


def bursting_rifle():
    w = Weapon()
    w.box(0.036, 0.11, 0.046, (0, -0.035, -0.004), BLACK, pitch=14, bevel=0.01)
    w.box(0.056, 0.09, 0.32, (0, 0.045, 0.08), "#b5472e", bevel=0.014)
    w.box(0.06, 0.03, 0.24, (0, 0.045, 0.08), "#f2c14a", bevel=0.004)
    w.box(0.05, 0.11, 0.08, (0, -0.045, 0.14), DARK, bevel=0.01)
    w.barrel(0.04, 0.2, (0, 0.05, 0.23), BLACK)
    w.barrel(0.064, 0.08, (0, 0.05, 0.42), DARK, sides=8)
    w.box(0.04, 0.085, 0.2, (0, 0.02, -0.16), BLACK, pitch=-5, bevel=0.014)
    w.barrel(0.036, 0.1, (0, 0.112, 0.04), BLACK)
    return w, (0, 0.05, 0.51), (0.034, 0.05, 0.06), (0, 0.0, 0.28)


def laser_rifle():
    w = Weapon()
    w.box(0.036, 0.11, 0.046, (0, -0.035, -0.004), DARK, pitch=14, bevel=0.01)
    w.box(0.05, 0.075, 0.36, (0, 0.045, 0.08), "#e4e8ee", bevel=0.02)
    w.box(0.04, 0.07, 0.2, (0, 0.02, -0.18), "#e4e8ee", pitch=-6, bevel=0.018)
    w.barrel(0.03, 0.34, (0, 0.05, 0.24), DARK)
    for z in (0.31, 0.39, 0.47, 0.55):
        w.barrel(0.056, 0.014, (0, 0.05, z), "#30d0f0", sides=10)
    w.box(0.054, 0.016, 0.26, (0, 0.045, 0.08), "#30d0f0", bevel=0)
    w.ball(0.032, 0.032, 0.032, (0, 0.05, 0.59), "#a0f4ff", sides=8)
    return w, (0, 0.05, 0.61), (0.03, 0.05, 0.06), (0, 0.0, 0.2)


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


def machine_gun():
    w = Weapon()
    w.box(0.036, 0.11, 0.048, (0, -0.035, 0), RUBBER, pitch=12, bevel=0.01)
    w.box(0.06, 0.1, 0.36, (0, 0.04, 0.09), "#566044", bevel=0.01)
    w.box(0.1, 0.13, 0.13, (-0.03, -0.07, 0.15), "#6f7a45", bevel=0.01)
    w.barrel(0.046, 0.32, (0, 0.055, 0.26), DARK, sides=8)
    w.barrel(0.026, 0.2, (0, 0.055, 0.56), BLACK)
    w.box(0.04, 0.1, 0.2, (0, 0.02, -0.18), RUBBER, pitch=-4, bevel=0.012)
    w.box(0.02, 0.03, 0.14, (0, 0.135, 0.2), BLACK, bevel=0.006)
    for z in (0.15, 0.25):
        w.box(0.012, 0.05, 0.014, (0, 0.105, z), BLACK, bevel=0)
    for x in (-0.03, 0.03):
        w.box(0.012, 0.2, 0.014, (x, -0.04, 0.55), BLACK, pitch=-24, bevel=0)
    return w, (0, 0.055, 0.77), (0.04, 0.05, 0.1), (0, 0.0, 0.3)


def grenade_launcher():
    w = Weapon()
    w.box(0.036, 0.11, 0.046, (0, -0.045, 0), RUBBER, pitch=12, bevel=0.01)
    w.box(0.05, 0.05, 0.16, (0, 0.045, 0.03), DARK, bevel=0.01)
    w.barrel(0.17, 0.15, (0, 0.045, 0.09), "#5f7045", sides=12)
    w.barrel(0.176, 0.02, (0, 0.045, 0.155), "#d8b04a", sides=12)
    w.barrel(0.07, 0.2, (0, 0.09, 0.24), BLACK, sides=12)
    w.barrel(0.082, 0.03, (0, 0.09, 0.42), DARK, sides=12)
    w.box(0.034, 0.09, 0.04, (0, -0.0, 0.31), RUBBER, pitch=-8, bevel=0.01)
    w.box(0.038, 0.08, 0.2, (0, 0.015, -0.15), RUBBER, pitch=-5, bevel=0.014)
    return w, (0, 0.09, 0.46), (0.05, 0.05, 0.1), (0, -0.01, 0.31)


def impulse_rifle():
    w = Weapon()
    w.box(0.036, 0.11, 0.048, (0, -0.035, 0), RUBBER, pitch=12, bevel=0.01)
    w.box(0.08, 0.11, 0.26, (0, 0.045, 0.06), "#3a4d8a", bevel=0.026)
    w.barrel(0.05, 0.3, (0, 0.05, 0.18), DARK)
    for z, width in ((0.24, 0.11), (0.32, 0.135), (0.4, 0.16)):
        w.barrel(width, 0.03, (0, 0.05, z), "#c8d4ea", sides=14)
    w.ball(0.09, 0.09, 0.05, (0, 0.05, 0.46), "#70a0ff", sides=12)
    w.box(0.05, 0.085, 0.14, (0, 0.02, -0.13), "#3a4d8a", pitch=-5, bevel=0.02)
    w.box(0.084, 0.02, 0.18, (0, 0.06, 0.06), "#70a0ff", bevel=0)
    return w, (0, 0.05, 0.49), (0.03, 0.05, 0.06), (0, -0.02, 0.2)


def heavy_laser():
    w = Weapon()
    w.box(0.04, 0.11, 0.05, (0, -0.02, 0), RUBBER, pitch=10, bevel=0.01)
    w.box(0.13, 0.15, 0.34, (0, 0.04, 0.14), "#e0dccf", bevel=0.03)
    w.box(0.136, 0.03, 0.26, (0, 0.04, 0.14), "#50e060", bevel=0)
    w.barrel(0.09, 0.3, (0, 0.04, 0.3), DARK, sides=12)
    for z in (0.37, 0.46, 0.55):
        w.barrel(0.115, 0.022, (0, 0.04, z), "#50e060", sides=12)
    w.ball(0.07, 0.07, 0.04, (0, 0.04, 0.6), "#c8ffc0", sides=12)
    w.box(0.03, 0.03, 0.16, (0, 0.17, 0.16), BLACK, bevel=0.01)
    for z in (0.09, 0.23):
        w.box(0.02, 0.06, 0.02, (0, 0.14, z), BLACK, bevel=0)
    return w, (0, 0.04, 0.63), None, (0, 0.13, 0.2)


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
    for x, y, pitch in ((0, 0.045, 8), (0, -0.045, -8)):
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


def baguette():
    w = Weapon()
    for y in range(9):
        width = 0.052 + 0.02 * min(y, 8 - y, 2) / 2
        w.ball(width, 0.13, width, (0, -0.08 + y * 0.075, 0), "#d99a4a" if y % 2 else "#c98538", sides=8)
    for y in (0.12, 0.24, 0.36):
        w.box(0.02, 0.012, 0.06, (0, y, 0.012), "#f6e0b0", pitch=35, bevel=0)
    return w, None, None, None


def bayonet():
    w = Weapon()
    w.pole(0.032, 0.12, (0, -0.06, 0), "#5f6a40", sides=8)
    w.box(0.028, 0.016, 0.08, (0, 0.066, 0), BLACK, bevel=0.004)
    w.box(0.008, 0.24, 0.034, (0, 0.19, 0), "#c4ccd6", bevel=0.002)
    w.box(0.008, 0.07, 0.022, (0, 0.33, -0.004), "#d4dbe4", pitch=-10, bevel=0.002)
    w.box(0.010, 0.22, 0.008, (0, 0.19, -0.002), "#8a94a4", bevel=0)
    return w, None, None, None


def cane():
    w = Weapon()
    w.pole(0.026, 0.86, (0, -0.08, 0), "#4a2c1c", sides=8)
    w.pole(0.03, 0.05, (0, 0.74, 0), "#d8b04a", sides=8)
    w.ball(0.055, 0.055, 0.055, (0, -0.1, 0), "#d8b04a", sides=10)
    w.pole(0.032, 0.02, (0, 0.05, 0), "#d8b04a", sides=8)
    return w, None, None, None


def folding_knife():
    w = Weapon()
    w.box(0.022, 0.13, 0.032, (0, 0.0, 0), "#c23b3b", bevel=0.008)
    w.box(0.024, 0.02, 0.034, (0, 0.06, 0), "#e8dcc0", bevel=0.002)
    w.box(0.006, 0.12, 0.026, (0, 0.13, 0.002), "#dfe6ee", bevel=0.001)
    w.box(0.006, 0.04, 0.016, (0, 0.195, 0.006), "#dfe6ee", pitch=18, bevel=0.001)
    return w, None, None, None


def pickaxe():
    w = Weapon()
    w.pole(0.034, 0.74, (0, -0.12, 0), "#b07a44", sides=8)
    w.box(0.05, 0.07, 0.07, (0, 0.6, 0), DARK, bevel=0.008)
    for side in (-1, 1):
        w.box(0.036, 0.05, 0.16, (0, 0.6, side * 0.1), "#7a8494", pitch=side * 8, bevel=0.008)
        w.box(0.024, 0.03, 0.13, (0, 0.575, side * 0.225), "#a8b2c0", pitch=side * 20, bevel=0.006)
    return w, None, None, None


def selfie_stick():
    w = Weapon()
    w.pole(0.034, 0.15, (0, -0.07, 0), "#ff6a8a", sides=10)
    w.pole(0.02, 0.34, (0, 0.07, 0), "#c8d0da", sides=8)
    w.pole(0.014, 0.3, (0, 0.4, 0), "#e8eef4", sides=8)
    w.box(0.03, 0.03, 0.03, (0, 0.7, 0), BLACK, bevel=0.004)
    w.box(0.014, 0.15, 0.08, (0, 0.78, 0), "#2b2f3a", bevel=0.006)
    w.box(0.016, 0.13, 0.068, (0, 0.78, 0), "#70d0ff", bevel=0)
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
    "PocketPistol": pocket_pistol, "SilencedPistol": silenced_pistol, "StormRevolver": storm_revolver,
    "TinySubmachineGun": tiny_submachine_gun, "SilencedSubmachineGun": silenced_submachine_gun, "DrumGun": drum_gun, "BouncingGun": bouncing_gun,
    "DoubleBarrel": double_barrel, "AutomaticShotgun": automatic_shotgun,
    "Carbine": carbine, "MarksmanRifle": marksman_rifle, "BurstingRifle": bursting_rifle, "LaserRifle": laser_rifle,
    "MachineGun": machine_gun, "GrenadeLauncher": grenade_launcher, "ImpulseRifle": impulse_rifle, "HeavyLaser": heavy_laser,
    "Baguette": baguette, "Bayonet": bayonet, "Cane": cane, "FoldingKnife": folding_knife, "Pickaxe": pickaxe, "SelfieStick": selfie_stick,
}
