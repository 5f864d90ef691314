"""A human figure as the clips see it: bones, poses by hands and feet, and clips written as data files.

Metres and degrees; x is right, y up, z forward. Angles are applied about z, then x, then y. At rest the figure stands
upright with hanging arms, and no bone is turned.
"""
import json
import math
import os

# Bone: its parent, and where it sits from there.
BONES = {
    "Hips": (None, (0, 0.97, 0)),
    "Spine": ("Hips", (0, 0.10, -0.005)),
    "Chest": ("Spine", (0, 0.13, 0)),
    "UpperChest": ("Chest", (0, 0.13, 0)),
    "Neck": ("UpperChest", (0, 0.15, 0.005)),
    "Head": ("Neck", (0, 0.08, 0.01)),
    "LeftEye": ("Head", (-0.036, 0.095, 0.095)),
    "LeftShoulder": ("UpperChest", (-0.04, 0.10, 0)),
    "LeftUpperArm": ("LeftShoulder", (-0.145, 0, 0)),
    "LeftLowerArm": ("LeftUpperArm", (0, -0.275, 0)),
    "LeftHand": ("LeftLowerArm", (0, -0.245, 0)),
    "LeftMiddleProximal": ("LeftHand", (0, -0.085, 0)),
    "LeftMiddleIntermediate": ("LeftMiddleProximal", (0, -0.038, 0)),
    "LeftThumbProximal": ("LeftHand", (0.005, -0.035, 0.03)),
    "LeftUpperLeg": ("Hips", (-0.095, -0.04, 0)),
    "LeftLowerLeg": ("LeftUpperLeg", (0, -0.43, 0)),
    "LeftFoot": ("LeftLowerLeg", (0, -0.41, 0)),
    "LeftToes": ("LeftFoot", (0, -0.06, 0.135)),
}
for name in [name for name in BONES if name.startswith("Left")]:
    parent, (x, y, z) = BONES[name]
    BONES[name.replace("Left", "Right")] = (parent.replace("Left", "Right"), (-x, y, z))

THIGH, SHIN = 0.43, 0.41
ANKLE = 0.09  # its height when the foot is flat
BALL = (0, -0.06, 0.135)  # of the foot, from the ankle
HEEL = (0, -0.09, -0.05)
FOOT_TURNS_KNEE = 0.6  # part of a foot's yaw


# Vectors and rotations

def add(a, b): return tuple(x + y for x, y in zip(a, b))
def sub(a, b): return tuple(x - y for x, y in zip(a, b))
def mul(a, f): return tuple(x * f for x in a)
def dot(a, b): return sum(x * y for x, y in zip(a, b))
def length(a): return math.sqrt(dot(a, a))
def unit(a): return mul(a, 1 / max(length(a), 1e-9))
def mix(a, b, t): return tuple(x + (y - x) * t for x, y in zip(a, b))
def cross(a, b): return (a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0])


def times(a, b):
    ax, ay, az, aw = a
    bx, by, bz, bw = b
    return (aw * bx + ax * bw + ay * bz - az * by, aw * by + ay * bw + az * bx - ax * bz,
            aw * bz + az * bw + ax * by - ay * bx, aw * bw - ax * bx - ay * by - az * bz)


def turned(q, v):
    axis = q[:3]
    twice = mul(cross(axis, v), 2)
    return add(add(v, mul(twice, q[3])), cross(axis, twice))


def inverse(q): return (-q[0], -q[1], -q[2], q[3])


def euler(x, y, z):
    x, y, z = (math.radians(a) / 2 for a in (x, y, z))
    return times(times((0, math.sin(y), 0, math.cos(y)), (math.sin(x), 0, 0, math.cos(x))), (0, 0, math.sin(z), math.cos(z)))


def angles(q):
    """The angles that euler() makes q of."""
    right, up, forward = (turned(q, axis) for axis in ((1, 0, 0), (0, 1, 0), (0, 0, 1)))
    x = math.asin(max(-1, min(1, -forward[1])))
    if abs(forward[1]) > 0.9999:
        return math.degrees(x), math.degrees(math.atan2(-right[2], right[0])), 0
    return math.degrees(x), math.degrees(math.atan2(forward[0], forward[2])), math.degrees(math.atan2(right[1], up[1]))


def from_axes(right, up, forward):
    m = [[right[i], up[i], forward[i]] for i in range(3)]
    w = math.sqrt(max(0, 1 + m[0][0] + m[1][1] + m[2][2])) / 2
    x = math.copysign(math.sqrt(max(0, 1 + m[0][0] - m[1][1] - m[2][2])) / 2, m[2][1] - m[1][2])
    y = math.copysign(math.sqrt(max(0, 1 - m[0][0] + m[1][1] - m[2][2])) / 2, m[0][2] - m[2][0])
    z = math.copysign(math.sqrt(max(0, 1 - m[0][0] - m[1][1] + m[2][2])) / 2, m[1][0] - m[0][1])
    size = math.sqrt(x * x + y * y + z * z + w * w)
    return x / size, y / size, z / size, w / size


def hanging(direction, side):
    """The rotation of a limb that hangs along a direction, with the joint's axis (its own x) near `side`."""
    up = mul(unit(direction), -1)
    right = unit(sub(side, mul(up, dot(side, up))))
    return from_axes(right, up, cross(right, up))


# Poses. What the figure does is written as a dictionary of
#   hips         moved from rest, in metres            hipsTurn, spine, chest, neck, head, LeftShoulder, ...: angles
#   LeftSole     the foot's ankle if it stood flat at that place: [x, height above ground, z]
#   LeftTread    pitch (heel up is positive), yaw of the foot; it rolls about ball or heel
#   LeftKnee     degrees by which the knee points outwards
#   LeftArm      angles of the upper arm, or the place of the wrist: LeftReach as seen from the chest, LeftGrab from the
#                ground; LeftElbow: the side to which the elbow points, as seen from the chest
#   LeftForearm, LeftPalm  angles;  LeftFist  0 open .. 1 closed
#   LeftGrip     in place of LeftPalm: angles of a thing in the hand as seen from the chest, forward along the fingers and
#                up along the thumb

def sole(side, pose):
    out = -1 if side == "Left" else 1
    return pose.get(side + "Sole", (out * 0.105, 0, 0))


def ankle(side, pose):
    place = sole(side, pose)
    pitch, yaw = pose.get(side + "Tread", (0, 0))
    foot = euler(pitch, yaw, 0)
    pivot = BALL if pitch > 0 else HEEL
    flat = add(place, add((0, ANKLE, 0), turned(euler(0, yaw, 0), pivot)))
    return sub(flat, turned(foot, pivot)), foot


def reach(pose, point):
    """Where a point in front of the figure lies for its LeftReach and RightReach, as the pose bends and turns the body."""
    place = add(BONES["Hips"][1], pose.get("hips", (0, 0, 0)))
    turn = euler(*pose.get("hipsTurn", (0, 0, 0)))
    for bone, key in (("Spine", "spine"), ("Chest", "chest"), ("UpperChest", "")):
        place = add(place, turned(turn, BONES[bone][1]))
        turn = times(turn, euler(*pose.get(key, (0, 0, 0))))
    return turned(inverse(turn), sub(point, place))


def solve(pose):
    """Turns of all bones from rest, and the move of the hips."""
    world = {}
    result = {}

    def put(bone, rotation):
        parent = BONES[bone][0]
        world[bone] = rotation
        result[bone] = angles(times(inverse(world[parent]), rotation) if parent else rotation)

    def bend(bone, key):
        put(bone, times(world[BONES[bone][0]], euler(*pose.get(key, (0, 0, 0)))))

    hips = pose.get("hips", (0, 0, 0))
    put("Hips", euler(*pose.get("hipsTurn", (0, 0, 0))))
    bend("Spine", "spine")
    bend("Chest", "chest")
    put("UpperChest", world["Chest"])
    bend("Neck", "neck")
    bend("Head", "head")
    places = {"Hips": add(BONES["Hips"][1], hips)}
    for bone in ("Spine", "Chest", "UpperChest"):
        places[bone] = add(places[BONES[bone][0]], turned(world[BONES[bone][0]], BONES[bone][1]))

    for side, out in (("Left", -1), ("Right", 1)):
        # Leg
        if side + "Leg" in pose:
            bend(side + "UpperLeg", side + "Leg")
            bend(side + "LowerLeg", side + "Shin")
            bend(side + "Foot", side + "Foot")
        else:
            start = add(places["Hips"], turned(world["Hips"], BONES[side + "UpperLeg"][1]))
            target, foot = ankle(side, pose)
            way = sub(target, start)
            distance = min(max(length(way), 0.15), (THIGH + SHIN) * 0.9995)
            along = (THIGH ** 2 + distance ** 2 - SHIN ** 2) / (2 * distance)
            aside = math.sqrt(max(0, THIGH ** 2 - along ** 2))
            yaw = pose.get(side + "Tread", (0, 0))[1] * FOOT_TURNS_KNEE + out * pose.get(side + "Knee", 4)
            ahead = turned(times(world["Hips"], euler(0, yaw, 0)), (0, 0, 1))
            direction = unit(way)
            knee_side = unit(sub(ahead, mul(direction, dot(ahead, direction))))
            knee = add(mul(direction, along), mul(knee_side, aside))
            axis = cross(mul(direction, -1), knee_side)
            put(side + "UpperLeg", hanging(knee, axis))
            put(side + "LowerLeg", hanging(sub(mul(direction, distance), knee), axis))
            put(side + "Foot", foot)
        pitch = pose.get(side + "Tread", (0, 0))[0] if side + "Leg" not in pose else 0
        put(side + "Toes", times(world[side + "Foot"], euler(-max(0, pitch) * 0.8, 0, 0)))

        # Arm
        bend(side + "Shoulder", side + "Shoulder")
        if side + "Reach" in pose or side + "Grab" in pose:
            start = add(turned(world["UpperChest"], BONES[side + "Shoulder"][1]),
                        turned(world[side + "Shoulder"], BONES[side + "UpperArm"][1]))
            wrist = (sub(pose[side + "Grab"], places["UpperChest"]) if side + "Grab" in pose
                     else turned(world["UpperChest"], pose[side + "Reach"]))
            way = sub(wrist, start)
            upper, lower = 0.275, 0.245
            distance = min(max(length(way), 0.06), (upper + lower) * 0.9995)
            along = (upper ** 2 + distance ** 2 - lower ** 2) / (2 * distance)
            aside = math.sqrt(max(0, upper ** 2 - along ** 2))
            direction = unit(way)
            hint = turned(world["UpperChest"], pose.get(side + "Elbow", (out * 0.6, -1, -0.2)))
            elbow_side = unit(sub(hint, mul(direction, dot(hint, direction))))
            elbow = add(mul(direction, along), mul(elbow_side, aside))
            axis = cross(elbow_side, mul(direction, -1))
            put(side + "UpperArm", hanging(elbow, axis))
            put(side + "LowerArm", hanging(sub(mul(direction, distance), elbow), axis))
        else:
            bend(side + "UpperArm", side + "Arm")
            bend(side + "LowerArm", side + "Forearm")
        if side + "Grip" in pose:
            put(side + "Hand", times(times(world["UpperChest"], euler(*pose[side + "Grip"])), euler(-90, 0, 0)))
        else:
            bend(side + "Hand", side + "Palm")
        fist = pose.get(side + "Fist", 0.25)
        put(side + "MiddleProximal", times(world[side + "Hand"], euler(0, 0, -out * 85 * fist)))
        put(side + "MiddleIntermediate", times(world[side + "MiddleProximal"], euler(0, 0, -out * 100 * fist)))
        put(side + "ThumbProximal", times(world[side + "Hand"], euler(-10 + 20 * fist, 0, -out * 50 * fist)))
    return result, hips


def mirrored(pose):
    result = {}
    for key, value in pose.items():
        if key.startswith(("Left", "Right")):
            key = key.replace("Left", "?").replace("Right", "Left").replace("?", "Right")
        if isinstance(value, tuple) and len(value) == 3:
            is_place = key == "hips" or key.endswith(("Sole", "Reach", "Grab", "Elbow"))
            value = (-value[0], value[1], value[2]) if is_place else (value[0], -value[1], -value[2])
        elif isinstance(value, tuple):
            value = (value[0], -value[1])
        result[key] = value
    return result


# Clips

def smooth(keys, time, loop_length=None):
    """A value that goes smoothly through keys of (time, value), without swinging beyond them."""
    if loop_length and keys[-1][0] < loop_length:
        keys = keys + [(loop_length, keys[0][1])]
    if time <= keys[0][0] or len(keys) == 1:
        return keys[0][1]
    if time >= keys[-1][0]:
        return keys[-1][1]
    index = max(i for i, key in enumerate(keys) if key[0] <= time)
    if isinstance(keys[0][1], tuple):
        return tuple(smooth([(t, value[i]) for t, value in keys], time, loop_length) for i in range(len(keys[0][1])))

    def secant(i): return (keys[i + 1][1] - keys[i][1]) / max(keys[i + 1][0] - keys[i][0], 1e-9)

    def slope(i):
        if 0 < i < len(keys) - 1:
            before, after = secant(i - 1), secant(i)
        elif loop_length:
            before, after = secant(len(keys) - 2), secant(0)
        else:
            return 0
        return 0 if before * after <= 0 else 2 * before * after / (before + after)

    (t0, v0), (t1, v1) = keys[index], keys[index + 1]
    span = t1 - t0
    t = (time - t0) / span
    return ((2 * t ** 3 - 3 * t ** 2 + 1) * v0 + (t ** 3 - 2 * t ** 2 + t) * span * slope(index) +
            (3 * t ** 2 - 2 * t ** 3) * v1 + (t ** 3 - t ** 2) * span * slope(index + 1))


def through(keys, seconds, loop=False):
    """A function of time that goes through poses at their times. A pose keeps what it doesn't name from the last one."""
    full = []
    for time, pose in keys:
        full.append((time, {**(full[-1][1] if full else {}), **pose}))
    names = {name for _, pose in full for name in pose}
    for name in names:
        first = next(pose[name] for _, pose in full if name in pose)
        for _, pose in full:
            pose.setdefault(name, first)
    return lambda time: {name: smooth([(t, pose[name]) for t, pose in full], time, seconds if loop else None)
                         for name in names}


CLIPS = {}


def clip(name, seconds, pose_at, loop=False, travel=None, turn=None, holds=None):
    """Notes a clip. pose_at(time) gives poses; travel(time) the way over ground, from which soles are counted back;
    turn(time) the heading; holds is an object of the figure that is seen meanwhile."""
    count = max(2, round(seconds * 30) + 1)
    frames = []
    for i in range(count):
        time = seconds * i / (count - 1)
        bones, hips = solve(pose_at(time))
        frames.append((time, bones, hips, travel(time) if travel else None, turn(time) if turn else None))
    CLIPS[name] = (seconds, loop, frames, holds)


def needed(values, tolerance):
    """Indexes of the values from which all others follow closely enough along straight lines."""
    keep = {0, len(values) - 1}
    stack = [(0, len(values) - 1)]
    while stack:
        first, last = stack.pop()
        worst, place = 0, None
        for i in range(first + 1, last):
            line = mix(values[first], values[last], (i - first) / (last - first))
            error = max(abs(a - b) for a, b in zip(line, values[i]))
            if error > worst:
                worst, place = error, i
        if worst > tolerance:
            keep.add(place)
            stack += [(first, place), (place, last)]
    if len(keep) == 2 and max(abs(a - b) for a, b in zip(values[0], values[-1])) < tolerance:
        keep = {0}
    return keep


def unwrapped(values):
    """Angles without jumps by full turns."""
    result = [values[0]]
    for value in values[1:]:
        result.append(tuple(a + 360 * round((b - a) / 360) for a, b in zip(value, result[-1])))
    return result


def write_all(folder):
    os.makedirs(folder, exist_ok=True)
    for name, (seconds, loop, frames, holds) in CLIPS.items():
        poses = [{} for _ in frames]

        def keep(key, values, tolerance, digits):
            if all(max(map(abs, value)) < tolerance for value in values):
                return
            for i in needed(values, tolerance):
                poses[i][key] = [round(x, digits) + 0.0 for x in values[i]]

        keep("hipsMove", [frame[2] for frame in frames], 0.001, 4)
        if frames[0][3]:
            for i in needed([frame[3] for frame in frames], 0.001):
                poses[i]["travel"] = [round(x, 4) + 0.0 for x in frames[i][3]]
        if frames[0][4] is not None:
            for i in (0, -1):
                poses[i]["turn"] = round(frames[i][4], 1)
        for bone in frames[0][1]:
            keep(bone, unwrapped([frame[1][bone] for frame in frames]), 0.3, 1)
        lines = [json.dumps({"time": round(frame[0], 4), **pose}) for frame, pose in zip(frames, poses) if pose]
        with open(os.path.join(folder, name + ".json"), "w") as file:
            tracks = f'"tracks": [{{"object": "{holds}", "field": "active", "keys": [[0, true]]}}], ' if holds else ""
            file.write('{"class": "AnimationClip", "length": %g, "loop": %s, %s"poses": [\n' % (seconds, json.dumps(loop), tracks))
            file.write(",\n".join("    " + line for line in lines) + "]}\n")
