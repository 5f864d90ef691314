"""How each vehicle drives. The drive works with accelerations, so the mass plays no part in these numbers."""

GRAVITY = 9.81


def spring(tuning, wheel_count):
    """A spring that stands half way: so much force for each wheel, and its damping."""
    force = GRAVITY / wheel_count / (1 - tuning["stands"])
    return {
        "springForce": round(force, 3),
        "springDampening": tuning["damping"],
        "suspensionDistance": tuning["travel"],
        "hardContactForce": tuning.get("hardContact", 14),
    }


# Of an engine, over thousands of turns a minute.
TORQUE = [[0, 0.7, 0, 0.15], [4.5, 1, 0, 0], [8, 0.75, -0.1, 0]]

# The gears that the rider of a bicycle has, backwards and forwards.
PEDALS = [-2, -1, 0, 1, 2]

# Grip of a tyre over how much it slides: quickly there, then less.
FORWARD_GRIP = [[0, 0, 0, 1.6], [0.9, 1, 0, 0], [3, 0.9, 0, 0]]
SIDE_GRIP = [[0, 0, 0, 9], [0.16, 1, 0, 0], [0.7, 0.82, 0, 0]]

# How loud a tyre is over how much it slides. Ahead it has all its grip before one hears it, so a car that only pulls is
# quiet; aside one hears it from there on. Two wheels slide little more when they brake than when they pull.
LOUD_AHEAD = 0.2
LOUD_AHEAD_ON_TWO = 0.45
LOUD_ASIDE = 2.2

# How far the wheels turn, over the speed in metres a second. On two wheels no further than the tyres hold: the angle
# falls with the square of the speed.
LEANING = [[0, 1], [6, 0.5], [10, 0.23], [14, 0.12], [19, 0.065], [24, 0.041], [32, 0.023], [45, 0.012]]
STEERING = [[0, 1], [7, 0.72], [14, 0.36], [24, 0.18], [45, 0.07]]

# How quickly they turn, over the seconds of steering: a tap is for small corrections.
TURNING_IN = [[0, 0.3], [0.4, 1]]

# Gets back on its wheels by itself, or as the driver steers.
UPRIGHT = {"downforce": 0, "angularDragOnJump": True, "steerRollOver": True, "autoRollOver": True, "rollSpeedThreshold": 3}

# The back slides out by up to maxDriftAngle degrees while the driver steers, and the car stops turning when he lets go.
STEADY = {"autoSteerDrift": True, "maxDriftAngle": 15, "driftSpinAssist": 4, "driftSpinSpeed": 4, "driftSpinCurve": [[0, 0], [0.5, 0], [2.5, 1]], **UPRIGHT}

# Leans by up to the sine of an angle: forwards and backwards, and to the sides.
BALANCE = {"leanFactor": [0.3, 0, 0.32], "leanSmoothness": 0.6, "endoSpeedThreshold": 2, "pitchExponent": 1, "slideLeanFactor": 0}

# Turns on the spot, by its tracks.
TRACKS = {"driftSpinAssist": 22, "driftSpinSpeed": 1.1, "driftSpinCurve": [[0, 1], [1, 1]], **UPRIGHT}

# brakes and grip are what all wheels together can do, in metres a second squared. The back has the share rearGrip of that
# in bends, and of this once more when its wheels are locked. stretch: the more, the slower it gets away. rolls slows each
# wheel without a drive, engineBrakes those that have lost it when the driver lets go, or during a shift, which takes
# shiftDelay physics steps.
COMMON = {
    "radius": 0.33, "travel": 0.24, "stands": 0.5, "damping": 0.7,
    "power": 1.0, "gears": [-3.2, 0, 3.2, 2.1, 1.5, 1.1], "shiftDelay": 12, "driven": "rear", "stretch": 1.4, "bias": 0.4,
    "brakes": 10, "grip": 10.5, "steer": 34, "steerRate": 0.16,
    "centre": 0.5, "rearGrip": 1, "rolls": 0.45, "engineBrakes": 1.4, "assist": STEADY,
}

TUNING = {
    "Sedan": {**COMMON, "driven": "front"},
    "Hatchback": {**COMMON, "driven": "front", "steer": 36},
    "Taxi": {**COMMON, "driven": "front"},
    "Police": {**COMMON, "gears": [-3.2, 0, 3.2, 2.1, 1.5, 1.1, 0.85], "brakes": 11, "grip": 11.5, "stretch": 1.1},
    "Sport": {**COMMON, "radius": 0.34, "travel": 0.16, "brakes": 12.5, "grip": 12.5, "stretch": 0.8, "gears": [-3, 0, 3, 1.9, 1.3, 0.95, 0.75], "centre": 0.4, "rearGrip": 0.95, "assist": {**STEADY, "maxDriftAngle": 30}},
    "Van": {**COMMON, "radius": 0.36, "grip": 8.5, "brakes": 8.5, "stretch": 1.9, "centre": 0.75, "travel": 0.3, "height": 2.1},
    "Pickup": {**COMMON, "radius": 0.38, "grip": 9, "brakes": 9, "stretch": 1.5, "centre": 0.65, "height": 1.8, "travel": 0.32},
    "Truck": {**COMMON, "radius": 0.5, "travel": 0.36, "grip": 7, "brakes": 7, "stretch": 2.4, "steer": 32, "centre": 1.2, "height": 3.4, "centreForward": -1.2, "gears": [-4, 0, 4, 2.9, 2.2, 1.7]},
    "Tank": {**COMMON, "rolls": 3, "engineBrakes": 3, "stands": 0.75, "radius": 0.4, "travel": 0.26, "grip": 15, "brakes": 9, "stretch": 8, "steer": 0, "centre": 0.7, "height": 2.4, "driven": "all", "gears": [-4, 0, 3.5], "assist": TRACKS},
    "Aircraft": {**COMMON, "radius": 0.26, "travel": 0.16, "brakes": 5, "grip": 10, "steer": 26, "centre": 0.9, "centreForward": -0.77, "height": 6, "driven": "front", "stretch": 0.6, "rolls": 0.1, "engineBrakes": 0.1, "gears": [-4, 0, 1.6]},
    "Motorbike": {**COMMON, "engineBrakes": 4, "shiftDelay": 6, "radius": 0.32, "travel": 0.2, "power": 0.35, "brakes": 12.6, "grip": 12, "stretch": 10, "bias": 0.9, "steer": 24, "centre": 0.33, "gears": [-8, 0, 3, 1.9, 1.3, 0.85], "balance": BALANCE},
    "Bicycle": {**COMMON, "rolls": 1.5, "engineBrakes": 1.5, "radius": 0.34, "travel": 0.08, "power": 0.8, "brakes": 8, "grip": 10, "stretch": 20, "bias": 0.9, "steer": 28, "centre": 0.34, "gears": PEDALS, "balance": BALANCE},
}
TUNING.update({
    "Estate": {**TUNING["Sedan"], "travel": 0.26},
    "Muscle": {**COMMON, "radius": 0.35, "brakes": 10, "grip": 10, "stretch": 0.7, "gears": [-3, 0, 3.2, 2.1, 1.5, 1.15, 0.9], "travel": 0.2, "rearGrip": 0.85, "assist": {**STEADY, "maxDriftAngle": 35}},
    "Interceptor": {**TUNING["Police"], "radius": 0.35, "brakes": 12, "grip": 12, "stretch": 0.8, "travel": 0.2},
    "Jeep": {**COMMON, "radius": 0.42, "grip": 9.5, "brakes": 9.5, "stretch": 1.2, "centre": 0.6, "height": 1.9, "travel": 0.4},
    "Coupe": {**TUNING["Sport"], "rearGrip": 1, "brakes": 11.5, "grip": 11.5, "stretch": 1, "travel": 0.2},
    "OldTimer": {**COMMON, "radius": 0.35, "brakes": 8, "grip": 8.5, "stretch": 2, "travel": 0.32},
    "Ambulance": {**TUNING["Van"], "stretch": 1.3, "grip": 9.5, "brakes": 9.5},
    "Chopper": {**TUNING["Motorbike"], "grip": 11, "brakes": 10.5, "stretch": 12, "steer": 20},
    "Scooter": {**TUNING["Motorbike"], "radius": 0.24, "travel": 0.14, "power": 0.25, "brakes": 9, "grip": 10.5, "stretch": 8, "steer": 28},
})
TUNING["PoliceJeep"] = TUNING["Jeep"]
TUNING["Convertible"] = TUNING["Coupe"]
TUNING["RampTruck"] = {**TUNING["Truck"], "stretch": 2, "centre": 0.9}


def sliding(direction, grip, stretch, loudness):
    """Its grip over how much it slides, counted so that it is as loud as wanted. How it drives doesn't depend on that."""
    return {
        f"{direction}CurveStretch": round(stretch / loudness, 3),
        f"{direction}FrictionCurve": [[round(slide * loudness, 3), share, *(round(slope / loudness, 3) for slope in slopes)]
                                      for slide, share, *slopes in grip],
    }


def driving(tuning, places, visuals, radius, steering):
    """places: (x, z) of each wheel."""
    front = max(z for _, z in places)
    count = len(places)
    suspensions = []
    for (x, z), visual in zip(places, visuals):
        is_front = z > (front + min(z for _, z in places)) / 2
        driven = tuning["driven"] in ("all", "front" if is_front else "rear")
        suspension = {
            "mountPosition": [x, round(radius + tuning["travel"] * tuning["stands"], 3), z],
            "steerRangeMin": -tuning["steer"], "steerRangeMax": tuning["steer"],
            "steerEnabled": is_front, "driveEnabled": driven, 
            "brakeForce": 0.9, "ebrakeForce": 0.6 if is_front else 1,
            **({"leaningForce": True} if "balance" in tuning else {}),
            **spring(tuning, count),
            "wheel": {
                "visual": f"./{visual}", "tireRadius": radius,
                "forwardFriction": round(tuning["brakes"] / count / 0.9, 2),
                "sidewaysFriction": round(tuning["grip"] / count / 0.9 * (0.95 if is_front else tuning["rearGrip"]), 2),
                **sliding("forward", FORWARD_GRIP, tuning["stretch"], LOUD_AHEAD_ON_TWO if "balance" in tuning else LOUD_AHEAD),
                **sliding("sideways", SIDE_GRIP, 1, LOUD_ASIDE),
                "slipDependence": "independent", "feedbackRpmBias": tuning["bias"], "axleFriction": tuning["engineBrakes" if driven else "rolls"],
                "compressionFrictionFactor": 0.2, "applyForceAtGroundContact": count > 2,
                "sidewaysSlipDependence": 2 if is_front else 1 + tuning["rearGrip"],
            },
        }
        suspensions.append(suspension)
    return {
        "class": "CarVehicleParent",
        "centerOfMassOffset": [0, tuning["centre"], tuning.get("centreForward", 0)],
        "engine": {"ignition": True, "power": tuning["power"], "inertia": 0.7 if "balance" in tuning else 0.2, "torqueCurve": TORQUE},
        "gearbox": gearbox(tuning),
        "steering": {"steerRate": tuning["steerRate"], "steerPerTimeCurve": TURNING_IN, "alignRate": 0.2, "steerCurve": LEANING if "balance" in tuning else STEERING, "rotationPart": steering},
        "assist": {**tuning["assist"], "rollCheckDistance": tuning.get("height", 1.5) + 0.5, "rollOverForce": 28},
        "suspensions": suspensions,
        **({"balance": tuning["balance"]} if "balance" in tuning else {}),
    }


def gearbox(tuning):
    common = {"gears": [{"ratio": ratio} for ratio in tuning["gears"]], "startGear": 2, "choice": "Automatic"}
    if tuning["assist"] is TRACKS:
        return {**common, "skidSteerDrive": True, "driveDividePower": 0.6}
    if tuning["gears"] == PEDALS:
        return {**common, "choice": "Rider"}
    return {**common, "skipNeutral": True, "shiftDelay": tuning["shiftDelay"], "shiftThreshold": 2}
