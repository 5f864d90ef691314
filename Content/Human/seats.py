"""Clips of people in vehicles: how they sit, get in and out, and are dragged out.

Who sits is at the middle of the seat. Who gets in or out by the left door is outside of it, and looks at the vehicle.
"""
from rig import *

STAND = {
    "hips": (0, -0.012, 0), "hipsTurn": (0, 0, 0), "LeftSole": (-0.11, 0, 0.0), "RightSole": (0.11, 0, 0.02),
    "LeftTread": (0, -10), "RightTread": (0, 12), "spine": (1, 0, 0), "chest": (1, 0, 0), "neck": (0, 0, 0), "head": (-1, 0, 0),
    "LeftGrab": (-0.25, 0.88, 0.07), "RightGrab": (0.25, 0.88, 0.07), "LeftElbow": (-0.5, 0, -1), "RightElbow": (0.5, 0, -1),
    "LeftFist": 0.3, "RightFist": 0.3,
}
DRIVE = {
    "hips": (0, -0.90, -0.04), "hipsTurn": (-22, 0, 0), "spine": (6, 0, 0), "chest": (6, 0, 0), "neck": (4, 0, 0), "head": (4, 0, 0),
    "LeftSole": (-0.12, -0.25, 0.56), "RightSole": (0.12, -0.25, 0.60), "LeftTread": (-20, -4), "RightTread": (-20, 4),
    "LeftGrab": (-0.18, 0.33, 0.40), "RightGrab": (0.18, 0.33, 0.40), "LeftElbow": (-1, -0.8, 0), "RightElbow": (1, -0.8, 0),
    "LeftFist": 0.9, "RightFist": 0.9, "LeftKnee": 6, "RightKnee": 6,
}
BESIDE = {**DRIVE, "LeftGrab": (-0.14, 0.16, 0.28), "RightGrab": (0.14, 0.16, 0.28), "LeftFist": 0.3, "RightFist": 0.3}
RIDE = {
    **DRIVE, "hips": (0, -0.84, -0.02), "hipsTurn": (24, 0, 0), "spine": (10, 0, 0), "chest": (4, 0, 0), "neck": (-14, 0, 0), "head": (-16, 0, 0),
    "LeftSole": (-0.21, -0.47, 0.06), "RightSole": (0.21, -0.47, 0.06), "LeftTread": (0, -6), "RightTread": (0, 6),
    "LeftGrab": (-0.33, 0.26, 0.60), "RightGrab": (0.33, 0.26, 0.60), "LeftKnee": 14, "RightKnee": 14,
}
CRUISE = {
    **RIDE, "hips": (0, -0.86, 0), "hipsTurn": (6, 0, 0), "spine": (6, 0, 0), "neck": (0, 0, 0), "head": (-8, 0, 0),
    "LeftSole": (-0.26, -0.38, 0.72), "RightSole": (0.26, -0.38, 0.72), "LeftTread": (-35, -6), "RightTread": (-35, 6),
    "LeftGrab": (-0.36, 0.60, 0.58), "RightGrab": (0.36, 0.60, 0.58),
}
SCOOT = {
    **RIDE, "hips": (0, -0.87, -0.02), "hipsTurn": (14, 0, 0), "LeftSole": (-0.12, -0.47, 0.42), "RightSole": (0.12, -0.47, 0.42), "LeftGrab": (-0.30, 0.26, 0.58), "RightGrab": (0.30, 0.26, 0.58),
    "LeftKnee": 6, "RightKnee": 6,
}
CYCLE = {  # The feet follow the pedals. Both knees are bent, so that they know the way.
    **RIDE, "hips": (0, -0.84, 0), "hipsTurn": (30, 0, 0), "LeftSole": (-0.13, -0.6, 0.15), "RightSole": (0.13, -0.6, 0.15),
    "LeftGrab": (-0.25, 0.06, 0.50), "RightGrab": (0.25, 0.06, 0.50), "LeftKnee": 2, "RightKnee": 2,
}
DEAD = {
    **DRIVE, "hipsTurn": (4, 0, 0), "spine": (22, 0, 0), "chest": (20, 0, -6), "neck": (24, 14, 0), "head": (26, 20, 0),
    "LeftGrab": (-0.24, -0.02, 0.22), "RightGrab": (0.26, 0.00, 0.20), "LeftFist": 0.1, "RightFist": 0.1,
}


def seen_from(pose, place, yaw):
    """A pose whose figure sits at a place, turned by so many degrees."""
    around = euler(0, yaw, 0)
    result = dict(pose)
    for key, value in pose.items():
        if key == "hips":
            result[key] = sub(add(turned(around, add(BONES["Hips"][1], value)), place), BONES["Hips"][1])
        elif key == "hipsTurn":
            result[key] = (value[0], value[1] + yaw, value[2])
        elif key.endswith(("Sole", "Grab")):
            result[key] = add(turned(around, value), place)
        elif key.endswith("Tread"):
            result[key] = (value[0], value[1] + yaw)
    return result


def with_knees(pose):
    """Knees that point where turned hips do: they follow feet as if the hips looked ahead."""
    if "hipsTurn" not in pose:
        return pose
    turn = pose["hipsTurn"][1] * FOOT_TURNS_KNEE
    return {**pose, "LeftKnee": pose.get("LeftKnee", 4) + turn, "RightKnee": pose.get("RightKnee", 4) - turn}


def both(name, seconds, keys, loop=False):
    """Also for the other side."""
    keys = [(time, with_knees(pose)) for time, pose in keys]
    clip(name, seconds, through(keys, seconds, loop), loop)
    clip(name + "Mirror", seconds, through([(time, mirrored(pose)) for time, pose in keys], seconds, loop), loop)


# Sitting

clip("Drive", 3.0, through([(0, DRIVE), (1.5, {"chest": (4, 0, 0), "head": (4, 5, 0)})], 3.0, True), True)
clip("SitBeside", 3.4, through([(0, BESIDE), (1.7, {"chest": (4, 0, 0), "head": (4, -12, 0)})], 3.4, True), True)
clip("Ride", 2.0, through([(0, RIDE), (1.0, {"chest": (2, 0, 0)})], 2.0, True), True)
clip("Cruise", 2.0, through([(0, CRUISE), (1.0, {"chest": (2, 0, 0)})], 2.0, True), True)
clip("Scoot", 2.0, through([(0, SCOOT), (1.0, {"chest": (2, 0, 0)})], 2.0, True), True)
clip("Cycle", 2.0, through([(0, CYCLE), (1.0, {"chest": (2, 0, 0)})], 2.0, True), True)
clip("DieSeated", 0.7, through([(0, DRIVE), (0.12, {"head": (-16, -10, 0), "chest": (-4, 0, 0)}), (0.7, DEAD)], 0.7))
clip("DeadSeated", 1.0, lambda time: DEAD, True)


# Aiming with the right arm, over the others' clips. It reaches to the left before the chest, which turns along.

def aiming(name, seat):
    for way, yaw, arm in (("Ahead", 0, 0), ("Right", 90, 85), ("BackRight", 120, 110), ("Left", -90, -50), ("BackLeft", -120, -65)):
        turn = max(-80, min(80, yaw)) * 0.2
        pose = {**seat, **{part: add(seat[part], (0, turn, 0)) for part in ("spine", "chest")}}
        out = (math.sin(math.radians(arm)), 0, math.cos(math.radians(arm)))
        direction = sub(reach(pose, out), reach(pose, (0, 0, 0)))
        del pose["RightGrab"]
        pose.update(RightReach=add((0.185, 0.1, 0), mul(direction, 0.46)), RightElbow=(1, -1, 0))
        clip(name + way, 1, lambda time, pose=pose: pose, True)


aiming("SeatedAim", DRIVE)
aiming("RidingAim", RIDE)


# In and out by a door. In cars one sits 1.08 m further in and 0.5 m above the ground.

IN = seen_from(DRIVE, (0, 0.5, 1.08), -90)
STEP = {
    "hips": (-0.04, -0.20, 0.42), "hipsTurn": (22, -55, -6), "spine": (16, 0, 0), "chest": (10, 0, 0), "head": (-14, -10, 0),
    "RightSole": (-0.34, 0.34, 0.86), "RightTread": (0, -70), "LeftSole": (-0.16, 0, 0.10), "LeftTread": (10, -40),
    "LeftGrab": (-0.52, 1.0, 0.42), "RightGrab": (-0.20, 0.98, 1.0),
}
LOWER = {
    "hips": (0, -0.44, 0.92), "hipsTurn": (0, -84, 0), "LeftSole": (-0.40, 0.30, 0.60), "LeftTread": (10, -70),
    "RightGrab": IN["RightGrab"],  # where it was at the step is his shoulder by now, and the elbow would flip over
}
both("GetIn", 0.7, [(0, STAND), (0.28, STEP), (0.5, LOWER), (0.7, IN)])
both("GetOut", 0.9, [(0, IN), (0.25, LOWER), (0.55, STEP), (0.9, STAND)])

# Over the saddle of a bike, 0.6 m further on and as high as in cars: the game lifts whoever sits higher.
ASTRIDE = seen_from(RIDE, (0, 0.5, 0.6), -90)
SWING = {
    "hips": (0, 0.0, 0.22), "hipsTurn": (26, -80, 16), "spine": (10, 0, 0), "LeftSole": (-0.1, 0, 0.12), "LeftTread": (0, -80),
    "RightSole": (0.45, 0.92, 0.66), "RightTread": (30, -80), "LeftGrab": (-0.55, 1.04, 0.28), "RightGrab": (-0.55, 1.04, 0.92),
}
both("Mount", 0.7, [(0, STAND), (0.35, SWING), (0.7, ASTRIDE)])
both("Dismount", 0.8, [(0, ASTRIDE), (0.4, SWING), (0.8, STAND)])

# At speed; one begins on the seat.
both("JumpOut", 0.6, [
    (0, DRIVE),
    (0.2, {"hips": (-0.4, -0.62, 0.06), "hipsTurn": (20, -50, 30), "LeftGrab": (-0.8, 0.3, 0.1), "RightGrab": (-0.5, 0.5, 0.3),
           "LeftSole": (-0.5, -0.2, 0.3), "RightSole": (-0.1, -0.1, 0.3)}),
    (0.6, {"hips": (-1.25, -0.75, 0.1), "hipsTurn": (60, -70, 30), "LeftGrab": (-1.9, 0.2, 0.1), "RightGrab": (-1.8, 0.35, 0.4),
           "LeftSole": (-0.7, -0.1, 0.2), "RightSole": (-0.6, 0.05, 0.4)})])


# The driver is dragged out, past whoever drags.

both("DraggedOut", 1.0, [
    (0, DRIVE),
    (0.3, {"hips": (-0.12, -0.80, 0), "hipsTurn": (-6, -24, 16), "LeftGrab": (-0.52, 0.62, 0.20), "RightGrab": (-0.30, 0.66, 0.30),
           "head": (-6, -30, 10), "LeftFist": 0.1, "RightFist": 0.1}),
    (0.65, {"hips": (-0.84, -0.72, -0.16), "hipsTurn": (30, -100, 20), "LeftSole": (-0.66, -0.40, 0.16), "RightSole": (-0.32, -0.12, 0.3),
            "LeftGrab": (-1.35, 0.2, -0.2), "RightGrab": (-1.3, 0.25, 0.1)}),
    (1.0, {"hips": (-1.36, -0.98, -0.62), "hipsTurn": (62, -130, 10), "LeftSole": (-1.0, -0.48, -0.3), "RightSole": (-0.8, -0.44, -0.1),
           "LeftGrab": (-1.8, -0.2, -1.0), "RightGrab": (-1.9, -0.2, -0.7)})])
both("DragOut", 1.0, [
    (0, STAND),
    (0.3, {"hips": (-0.06, -0.16, 0.16), "hipsTurn": (26, 8, 0), "spine": (10, 0, 0), "RightSole": (0.10, 0, 0.34), "LeftSole": (-0.14, 0, -0.1),
           "LeftGrab": (-0.12, 1.12, 0.72), "RightGrab": (0.14, 1.08, 0.74), "LeftFist": 1, "RightFist": 1}),
    (0.62, {"hips": (-0.18, -0.14, -0.14), "hipsTurn": (-8, 44, -6), "LeftSole": (-0.3, 0, -0.16), "RightSole": (0.0, 0, 0.26),
            "LeftGrab": (0.24, 1.0, 0.26), "RightGrab": (0.46, 0.92, 0.14)}),
    (0.82, {"hips": (-0.16, -0.08, -0.06), "hipsTurn": (6, 70, 0), "LeftGrab": (0.42, 0.9, -0.12), "RightGrab": (0.6, 0.86, -0.2)}),
    (1.0, {**STAND, "LeftSole": (-0.2, 0, -0.06)})])


# On the way to a vehicle one also turns on the spot.

def step_round(time, cycle=0.5):
    beat = math.sin(2 * math.pi * time / cycle)
    return {**STAND, "hips": (0, -0.04, 0), "LeftSole": (-0.12, max(0, beat) * 0.09, 0), "RightSole": (0.12, max(0, -beat) * 0.09, 0)}


clip("TurnRight", 0.5, step_round, True, turn=lambda time: 320 * time)
clip("TurnLeft", 0.5, step_round, True, turn=lambda time: -320 * time)
clip("OpenDoor", 0.8, through([
    (0, {"LeftReach": (-0.25, -0.4, 0.08), "LeftElbow": (-0.6, -0.6, -1), "LeftFist": 0.2, "RightReach": (0.25, -0.4, 0.08), "RightElbow": (0.6, -0.6, -1)}),
    (0.3, {"LeftReach": (-0.1, -0.28, 0.44), "LeftFist": 0.9}), (0.6, {"LeftReach": (-0.34, -0.26, 0.16)}),
    (0.8, {"LeftReach": (-0.25, -0.4, 0.08), "LeftFist": 0.2})], 0.8))
