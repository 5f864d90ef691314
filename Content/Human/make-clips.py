#!/usr/bin/env python3
"""Makes the clips of the human figure: run it after changing something here or in rig.py."""
import math
import os
import sys

sys.dont_write_bytecode = True
from rig import *

HERE = os.path.dirname(os.path.abspath(__file__))
TURN = 2 * math.pi


def wave(phase): return math.cos(TURN * phase)


# Ways of walking. While a foot stands it moves back exactly as fast as the figure goes forward, so it never slides.

def gait(speed, cycle, stance, heading=0, lift=0.08, hips=-0.02, bounce=0.02, shift=0.0, lean=3, toe_off=45, strike=-18,
         kick=20, reach=0.6, yaw=6, arms=25, forearms=-20, elbows=0, fist=0.3, width=0.075, arms_back=0, crouch_knee=3):
    """`heading` is the way it goes, in degrees from forward; `shift` moves the steps forward under the body;
    `reach` is how far the foot goes beyond the place where it lands."""
    stride = speed * cycle * stance
    ahead = (math.sin(math.radians(heading)), math.cos(math.radians(heading)))
    forwards = ahead[1]

    def foot(phase, side):
        out = -1 if side == "Left" else 1
        phase %= 1
        if phase < stance:
            part = phase / stance
            way = stride * (0.5 - part)
            height = 0
            pitch = smooth([(0, strike), (0.18, 0), (0.55, 0), (1, toe_off)], part)
        else:
            part = (phase - stance) / (1 - stance)
            # Leaves and reaches the ground at the speed of the ground.
            leave = -speed * cycle * (1 - stance) * 0.6
            arrive = leave / 0.6 * reach
            t = part
            way = ((2 * t ** 3 - 3 * t ** 2 + 1) * -0.5 * stride + (t ** 3 - 2 * t ** 2 + t) * leave +
                   (3 * t ** 2 - 2 * t ** 3) * 0.5 * stride + (t ** 3 - t ** 2) * arrive)
            height = lift * math.sin(math.pi * min(1, part * 1.15) ** 0.8) if part < 0.87 else 0
            height = max(0, height)
            pitch = smooth([(0, toe_off), (0.25, toe_off + kick), (0.75, strike * 0.5), (1, strike)], part)
        if forwards < -0.3:
            pitch = -pitch * 0.3 if pitch < 0 else pitch * 0.5
        elif abs(forwards) <= 0.3:
            pitch *= 0.4
        way += shift
        return (out * width + ahead[0] * way, height, ahead[1] * way), (pitch, 0)

    def pose(time):
        phase = time / cycle
        swing = wave(phase) * (forwards if abs(forwards) > 0.3 else 0.3)
        result = {
            "hips": (-0.018 * wave(phase - stance / 2), hips + bounce * wave(2 * (phase - stance / 2)), 0),
            "hipsTurn": (lean * 0.4, yaw * swing, 2 * wave(phase - stance / 2)),
            "spine": (lean * 0.4, -yaw * swing, -2 * wave(phase - stance / 2)),
            "chest": (lean * 0.2, -yaw * swing, 0),
            "neck": (-lean * 0.5, yaw * 0.5 * swing, 0),
            "head": (-lean * 0.5, yaw * 0.5 * swing, 0),
            "LeftFist": fist, "RightFist": fist, "LeftKnee": crouch_knee, "RightKnee": crouch_knee,
        }
        for side, out, sign in (("Left", -1, 1), ("Right", 1, -1)):
            result[side + "Sole"], result[side + "Tread"] = foot(phase + (0 if side == "Left" else 0.5), side)
            back = arms * swing * sign
            result[side + "Arm"] = (back + arms_back, out * elbows * 0.4, out * (6 + elbows))
            result[side + "Forearm"] = (forearms + min(0, back) * 0.5, 0, 0)
        return result

    def travel(time): return ahead[0] * speed * time, 0, ahead[1] * speed * time

    return cycle, pose, True, travel


WALK = gait(1.6, 1.0, 0.6, hips=-0.025, bounce=0.018)
clip("Walk", *WALK)
WALK_BACK = gait(1.3, 1.0, 0.6, heading=180, lift=0.07, hips=-0.04, lean=-2)
clip("WalkBack", *WALK_BACK)
clip("Jog", *gait(3.0, 0.72, 0.4, lift=0.16, hips=-0.045, bounce=-0.02, shift=-0.08, lean=7, toe_off=50, kick=28, strike=-8,
                  reach=0.3, yaw=8, arms=32, forearms=-65, fist=0.6, width=0.065))
RUN = gait(4.6, 0.66, 0.3, lift=0.24, hips=-0.06, bounce=-0.03, shift=-0.17, lean=12, toe_off=55, kick=35, strike=-4,
           reach=0.1, yaw=10, arms=42, forearms=-85, elbows=6, fist=0.8, width=0.06)
clip("Run", *RUN)
SPRINT = gait(6.6, 0.58, 0.24, lift=0.34, hips=-0.075, bounce=-0.035, shift=-0.22, lean=20, toe_off=62, kick=45, strike=0,
              reach=0.1, yaw=13, arms=62, forearms=-95, elbows=8, fist=0.8, width=0.05)
clip("Sprint", *SPRINT)

# With a weapon in the hands the figure keeps looking ahead and goes in all directions.
AIMED = dict(lift=0.12, hips=-0.08, bounce=-0.015, lean=6, yaw=0, arms=4, forearms=-60, toe_off=35, strike=-6, kick=15,
             fist=0.8, crouch_knee=8)
AIM_WALK = gait(2.6, 0.72, 0.45, **AIMED)
AIM_WALK_BACK = gait(2.2, 0.72, 0.45, heading=180, **AIMED)
clip("AimWalk", *AIM_WALK)
clip("AimWalkBack", *AIM_WALK_BACK)
clip("AimWalkLeft", *gait(2.2, 0.72, 0.45, heading=-90, width=0.13, **AIMED))
clip("AimWalkRight", *gait(2.2, 0.72, 0.45, heading=90, width=0.13, **AIMED))


def aslant(degrees, cycle, pose, loop, travel):
    """The same steps to another side, where the feet turn, too."""
    turn = euler(0, degrees, 0)

    def turned_pose(time):
        result = pose(time)
        for side in "Left", "Right":
            result[side + "Sole"] = turned(turn, result[side + "Sole"])
            result[side + "Tread"] = (result[side + "Tread"][0], degrees)
        return result

    return cycle, turned_pose, loop, lambda time: turned(turn, travel(time))


clip("AimWalkAheadLeft", *aslant(-45, *AIM_WALK))
clip("AimWalkAheadRight", *aslant(45, *AIM_WALK))
clip("AimWalkBackLeft", *aslant(45, *AIM_WALK_BACK))
clip("AimWalkBackRight", *aslant(-45, *AIM_WALK_BACK))


# On the spot

STAND = {
    "hips": (0, -0.012, 0), "LeftSole": (-0.11, 0, 0.0), "RightSole": (0.11, 0, 0.02), "LeftTread": (0, -10),
    "RightTread": (0, 12), "spine": (1, 0, 0), "chest": (1, 0, 0), "head": (-1, 0, 0),
    "LeftArm": (3, 0, -8), "RightArm": (3, 0, 8), "LeftForearm": (-14, 0, 0), "RightForearm": (-14, 0, 0),
    "LeftFist": 0.3, "RightFist": 0.3,
}
AT_EASE = 3.2, through([
    (0, STAND),
    (1.6, {"hips": (0.012, -0.018, 0), "chest": (-2, 2, 0), "head": (1, 4, 0), "LeftArm": (4, 0, -10),
           "RightArm": (4, 0, 10), "LeftForearm": (-17, 0, 0)}),
], 3.2, True), True
clip("Stand", *AT_EASE)

clip("StandTired", 1.6, through([
    (0, {**STAND, "hips": (0, -0.09, -0.08), "hipsTurn": (22, 0, 0), "spine": (18, 0, 0), "chest": (10, 0, 0),
         "head": (-25, 0, 0), "LeftGrab": (-0.13, 0.60, 0.12), "RightGrab": (0.13, 0.60, 0.14),
         "LeftElbow": (-1, 0, 0), "RightElbow": (1, 0, 0)}),
    (0.8, {"spine": (13, 0, 0), "chest": (3, 0, 0), "head": (-18, 0, 0)}),
], 1.6, True), True)

AIM_STAND = {
    **STAND, "hips": (0, -0.05, 0), "LeftSole": (-0.12, 0, 0.14), "RightSole": (0.13, 0, -0.12), "LeftTread": (0, 0),
    "RightTread": (0, 25), "spine": (5, 0, 0), "chest": (3, 0, 0), "head": (-4, 0, 0), "LeftKnee": 8, "RightKnee": 8,
}
clip("AimStand", 2.4, through([(0, AIM_STAND), (1.2, {"hips": (0, -0.056, 0), "chest": (1, 0, 0)})], 2.4, True), True)


# In the street, with something else to do

def busy(name, holds=None, seconds=3.2, moves=(), **arms):
    """Both standing and walking, with these parts held otherwise and a thing of Person.json in the hand. Who stands moves
    as well: `moves` are poses at their times."""
    moving = through([(0, arms), *moves], seconds, True)
    for way, (length, pose, *more) in (("Stand", (seconds, through([(0, STAND), (seconds / 2, {"hips": (0.02, -0.02, 0), "chest": (-1, 5, 0)})], seconds, True), True)),
                                       ("Walk", WALK)):
        clip(way + name, length, lambda time, pose=pose, own=moving if way == "Stand" else lambda _: arms: {**pose(time), **own(time)}, *more, holds=holds)


AT_EAR = dict(RightReach=(0.122, 0.18, 0.065), RightElbow=(0.4, -1, -0.1), RightGrip=(-100, 0, 0), RightFist=0.6)
busy("Phoning", "Phone", **AT_EAR, head=(4, -4, 6))
busy("Texting", "Phone", RightReach=(0.05, -0.04, 0.30), LeftReach=(-0.03, -0.06, 0.29), RightElbow=(1, -1, -0.2), LeftElbow=(-1, -1, -0.2),
     RightGrip=(-50, 0, -90), RightFist=0.6, LeftFist=0.6, neck=(10, 0, 0), head=(16, 0, 0))
busy("Filming", "Phone", 6, [(2, {"RightReach": (0.02, 0.17, 0.44), "head": (-4, -14, 0)}), (4, {"RightReach": (0.16, 0.12, 0.42), "head": (-2, 16, 0)})],
     RightReach=(0.09, 0.15, 0.44), RightElbow=(1, -0.6, 0), RightGrip=(-75, 0, -90), RightFist=0.6, head=(-3, 0, 0))
busy("Dictating", "Phone", 5, [(1.5, {"head": (6, 4, 0)}), (3, {"RightReach": (0.02, 0.02, 0.32), "head": (-6, -6, 0)})],
     RightReach=(0.02, 0.06, 0.27), RightElbow=(1, -1, 0), RightGrip=(-55, 0, -90), RightFist=0.6, head=(4, 0, 0))
busy("Listening", "Phone", 4, [(2, {"head": (12, -8, 8)})], **AT_EAR, LeftReach=(0.1, -0.1, 0.2), LeftElbow=(-1, -0.7, 0), head=(6, -4, 8))
busy("Arguing", "Phone", 3.6, [(0.5, {"LeftReach": (-0.34, 0.08, 0.3)}), (0.9, {"LeftReach": (-0.2, -0.08, 0.34)}), (1.3, {"LeftReach": (-0.36, 0.1, 0.28), "head": (-6, 10, 4)}),
                               (2.4, {"LeftReach": (-0.16, -0.12, 0.3), "head": (6, -8, 6)})],
     **AT_EAR, LeftReach=(-0.16, -0.12, 0.3), LeftElbow=(-1, -0.7, 0), LeftFist=0.1, head=(2, -4, 6))

# The hand with the cigarette: at the mouth, beside the cheek, and down.
DRAW = {"RightReach": (0.1, 0.185, 0.19), "RightGrip": (-35, -70, 0)}
ASIDE = {"RightReach": (0.2, 0.1, 0.22), "RightGrip": (-50, -40, 0)}
DOWN = {"RightReach": (0.25, -0.4, 0.1), "RightGrip": (80, 0, 0)}
ELBOW = dict(RightElbow=(1, -1, 0), RightFist=0.5)
ARM_FOLDED = dict(LeftReach=(0.02, -0.16, 0.18), LeftElbow=(-1, -0.7, 0))
busy("Smoking", "Cigarette", **DRAW, **ELBOW, **ARM_FOLDED)
busy("SmokingSlowly", "Cigarette", 9, [(1.6, DRAW), (2.6, {**DOWN, "head": (-12, 0, 0)}), (4, {"head": (0, 10, 0)}), (8, DOWN)],
     **DOWN, **ELBOW, head=(0, 0, 0))
busy("SmokingAtEase", "Cigarette", 7, [(1, DRAW), (2, {**DRAW, "head": (-4, 0, 0)}), (3, {**ASIDE, "head": (-16, -10, 0)}), (5, {"head": (0, 6, 0)})],
     **ASIDE, **ELBOW, **ARM_FOLDED, head=(0, 0, 0))
busy("SmokingHastily", "Cigarette", 3, [(0.5, DRAW), (0.9, DRAW), (1.5, {**ASIDE, "head": (0, 24, 0)}), (2.3, {"head": (0, -22, 0)})],
     **ASIDE, **ELBOW, head=(0, 0, 0))
busy("SmokingAndTalking", "Cigarette", 6, [(1, {"RightReach": (0.32, 0.0, 0.34)}), (1.8, {"RightReach": (0.16, -0.06, 0.36)}), (2.6, {"RightReach": (0.34, 0.04, 0.3)}), (4, DRAW), (4.8, DRAW)],
     **ASIDE, **ELBOW)
busy("SmokingTired", "Cigarette", 8, [(2, {**DRAW, "head": (8, 0, 0)}), (3, DRAW), (4.2, {**DOWN, "head": (20, 0, 0)}), (7, DOWN)],
     **DOWN, **ELBOW, spine=(10, 0, 0), neck=(8, 0, 0), head=(16, 0, 0))
busy("Tough", LeftArm=(4, 0, -24), RightArm=(4, 0, 24), LeftForearm=(-24, 0, 0), RightForearm=(-24, 0, 0), LeftFist=0.9, RightFist=0.9,
     chest=(-6, 0, 0), head=(-5, 0, 0))
# The dead grope for the living.
busy("Groping", LeftReach=(-0.17, 0.02, 0.50), RightReach=(0.15, -0.10, 0.46), LeftElbow=(-0.6, -1, 0), RightElbow=(0.6, -1, 0), LeftFist=0.25, RightFist=0.25,
     spine=(14, 0, -5), chest=(6, 0, -4), neck=(-4, 0, 6), head=(-8, 6, 14))


# In the air. The mirrored leap is for the other leg.

LEAP = {
    "hips": (0, 0.02, 0), "hipsTurn": (6, 0, 0), "spine": (4, 0, 0), "head": (-5, 0, 0),
    "LeftSole": (-0.09, 0.34, 0.30), "LeftTread": (10, 0), "RightSole": (0.09, 0.12, -0.34), "RightTread": (50, 0),
    "LeftArm": (40, 0, -25), "RightArm": (-65, 0, 20), "LeftForearm": (-60, 0, 0), "RightForearm": (-70, 0, 0),
    "LeftFist": 0.5, "RightFist": 0.5,
}
LEAP_ON = {"hips": (0, 0.0, 0), "LeftSole": (-0.09, 0.28, 0.24), "RightSole": (0.09, 0.16, -0.28),
           "LeftArm": (35, 0, -35), "RightArm": (-55, 0, 32)}
LEFT_LEAP = 0.8, through([(0, LEAP), (0.4, LEAP_ON)], 0.8, True), True
RIGHT_LEAP = 0.8, through([(0, mirrored(LEAP)), (0.4, mirrored(LEAP_ON))], 0.8, True), True
clip("LeapLeft", *LEFT_LEAP)
clip("LeapRight", *RIGHT_LEAP)

FALL = {
    "hips": (0, 0, 0), "hipsTurn": (8, 0, 0), "spine": (8, 0, 0), "chest": (5, 0, 0), "head": (5, 0, 0),
    "LeftSole": (-0.16, 0.16, 0.12), "LeftTread": (25, -8), "RightSole": (0.16, 0.24, -0.10), "RightTread": (45, 8),
    "LeftArm": (-25, 0, -95), "RightArm": (-10, 0, 100), "LeftForearm": (-35, 0, 0), "RightForearm": (-40, 0, 0),
    "LeftFist": 0.1, "RightFist": 0.1,
}
FALLING = 0.7, through([
    (0, FALL),
    (0.35, {"LeftArm": (10, 0, -75), "RightArm": (-35, 0, 80), "LeftSole": (-0.16, 0.22, -0.04),
            "RightSole": (0.16, 0.16, 0.06), "spine": (4, 6, 0)}),
], 0.7, True), True
clip("Fall", *FALLING)

LANDING = 0.5, through([
    (0, {**STAND, "hips": (0, -0.10, -0.02), "hipsTurn": (10, 0, 0), "LeftArm": (-15, 0, -50), "RightArm": (-15, 0, 50)}),
    (0.12, {"hips": (0, -0.34, -0.08), "hipsTurn": (28, 0, 0), "spine": (15, 0, 0), "head": (-20, 0, 0),
            "LeftArm": (-35, 0, -25), "RightArm": (-35, 0, 25), "LeftKnee": 14, "RightKnee": 14}),
    (0.5, {**STAND, "hipsTurn": (0, 0, 0), "LeftKnee": 4, "RightKnee": 4}),
], 0.5)
clip("Land", *LANDING)


# Fighting. All blows begin and end in the same guard, left foot ahead.

GUARD = {
    "hips": (0, -0.08, -0.01), "hipsTurn": (4, 28, 0), "spine": (8, -6, 0), "chest": (4, -6, 0), "neck": (0, -6, 0),
    "head": (-6, -8, 0), "LeftSole": (-0.10, 0, 0.20), "RightSole": (0.14, 0, -0.20), "LeftTread": (0, 5),
    "RightTread": (12, 40), "LeftKnee": 8, "RightKnee": 10,
    "LeftReach": (-0.10, 0.13, 0.36), "RightReach": (0.10, 0.12, 0.24), "LeftElbow": (-0.6, -1, 0),
    "RightElbow": (0.6, -1, 0), "LeftFist": 1.0, "RightFist": 1.0,
}
ARMED = {**GUARD, "RightGrip": (20, 0, 0)}  # a club or blade points up and ahead
for name, pose in ("Guard", GUARD), ("ArmedGuard", ARMED):
    clip(name, 0.9, through([
        (0, pose),
        (0.45, {"hips": (0.01, -0.105, 0.01), "LeftReach": (-0.10, 0.11, 0.38), "RightReach": (0.10, 0.10, 0.26)}),
    ], 0.9, True), True)


def on_guard(name, seconds, pose, *more):
    """Steps between two blows, with or without something in the hand."""
    arms = {key: ARMED[key] for key in ("LeftReach", "RightReach", "LeftElbow", "RightElbow", "LeftFist", "RightFist", "RightGrip")}
    clip(name, seconds, lambda time: {**pose(time), **arms}, *more)


on_guard("GuardWalk", *WALK)
on_guard("GuardWalkBack", *WALK_BACK)
on_guard("GuardRun", *RUN)


def boxing():
    """Alone on the pavement, against the air."""
    def struck(side, **more): return {side + "Reach": reach({**GUARD, **more}, (0, 1.55, 0.85)), **more}
    left, right = struck("Left", hips=(0, -0.08, 0.06), hipsTurn=(4, 38, 0)), struck("Right", hips=(0, -0.09, 0.09), hipsTurn=(6, -8, 0))
    keys = [(0, GUARD), (0.5, {"hips": (0.01, -0.11, 0.01)}), (0.9, GUARD), (1.1, left), (1.35, GUARD), (1.6, left), (1.8, GUARD), (2.05, right), (2.4, GUARD),
            (2.9, {"hips": (0.05, -0.2, 0), "spine": (20, -6, 0)}), (3.3, GUARD)]
    clip("StandBoxing", 3.8, through(keys, 3.8, True), True)
    on_guard("WalkBoxing", *gait(1.6, 0.8, 0.55, lift=0.12, hips=-0.05, bounce=0.03, lean=6))


boxing()


def blow(name, seconds, *keys, guard=GUARD):
    """Through poses given as shares of the time, back into the guard. "LeftHit" and "RightHit" are places to strike at."""
    poses = [(0, guard)]
    for part, changes in keys:
        pose = {**poses[-1][1], **changes}
        for side in ("Left", "Right"):
            if side + "Hit" in pose:
                pose[side + "Reach"] = reach(pose, pose.pop(side + "Hit"))
        poses.append((seconds * part, pose))
    clip(name, seconds, through(poses + [(seconds, guard)], seconds))


blow("Jab", 0.55,
     (0.15, {"LeftReach": (-0.12, 0.10, 0.28), "hips": (0, -0.09, -0.05)}),
     (0.4, {"LeftHit": (0, 1.56, 0.85), "hips": (0, -0.08, 0.09), "hipsTurn": (4, 40, 0), "chest": (4, 12, 0), "head": (-6, -26, 0)}),
     (0.5, {"LeftHit": (0, 1.56, 0.8)}))
blow("Cross", 0.65,
     (0.2, {"RightReach": (0.16, 0.08, 0.16), "hipsTurn": (4, 42, 0), "chest": (4, 4, 0)}),
     (0.45, {"RightHit": (0, 1.55, 0.95), "RightTread": (32, 10), "hips": (-0.02, -0.10, 0.12),
             "hipsTurn": (8, -14, 0), "spine": (8, -12, 0), "chest": (6, -18, 0), "head": (-10, 30, 0)}),
     (0.54, {"RightHit": (0, 1.54, 0.9)}))
blow("Hook", 0.7,
     (0.22, {"RightHit": (0.5, 1.44, 0.12), "RightElbow": (1, 0.1, -0.4), "hipsTurn": (4, 48, 0), "chest": (4, 10, 0)}),
     (0.45, {"RightHit": (0.12, 1.56, 0.62), "RightElbow": (1, 0.3, 0), "hips": (0, -0.1, 0.08), "hipsTurn": (6, -8, 0),
             "chest": (6, -14, 0), "RightTread": (30, 10)}),
     (0.58, {"RightHit": (-0.3, 1.5, 0.48), "hipsTurn": (6, -24, 0), "chest": (8, -26, 0), "head": (-6, 30, 0)}))
blow("Uppercut", 0.7,
     (0.25, {"RightHit": (0.2, 0.98, 0.22), "hips": (0.02, -0.20, 0), "hipsTurn": (14, 38, 0), "spine": (16, 0, 6)}),
     (0.47, {"RightHit": (0.03, 1.55, 0.6), "hips": (0, -0.03, 0.1), "hipsTurn": (-2, -10, 0), "spine": (-4, -10, 0),
             "RightTread": (35, 8)}),
     (0.6, {"RightHit": (0.02, 1.8, 0.48)}))
# With something in the right hand
blow("Stab", 0.45,
     (0.2, {"RightReach": (0.16, -0.06, 0.1), "RightGrip": (50, 0, 0), "hipsTurn": (4, 40, 0), "chest": (4, 4, 0)}),
     (0.45, {"RightHit": (0.02, 1.34, 0.98), "RightGrip": (62, 40, 0), "RightTread": (32, 10), "hips": (-0.02, -0.12, 0.14), "hipsTurn": (8, -14, 0),
             "spine": (8, -12, 0), "chest": (6, -18, 0), "head": (-10, 30, 0)}),
     (0.56, {"RightHit": (0.02, 1.34, 0.94)}), guard=ARMED)
blow("Thrust", 0.65,
     (0.24, {"RightReach": (0.22, -0.14, 0.12), "RightGrip": (60, -20, 0), "hipsTurn": (4, 48, 0), "chest": (4, 8, 0)}),
     (0.46, {"RightHit": (0, 1.36, 0.98), "RightGrip": (62, 40, 0), "RightTread": (32, 10), "hips": (-0.02, -0.14, 0.16), "hipsTurn": (8, -16, 0),
             "spine": (8, -12, 0), "chest": (6, -18, 0), "head": (-10, 30, 0)}),
     (0.58, {"RightHit": (0, 1.36, 0.94)}), guard=ARMED)
blow("Swing", 0.75,
     (0.26, {"RightHit": (0.62, 1.5, -0.12), "RightGrip": (45, 65, 0), "RightElbow": (1, 0, -0.6), "hipsTurn": (2, 54, 0), "chest": (2, 18, 0), "head": (-6, -30, 0)}),
     (0.46, {"RightHit": (0.22, 1.36, 0.78), "RightGrip": (60, 25, 0), "RightElbow": (1, 0, 0), "hips": (0, -0.12, 0.12), "hipsTurn": (8, -6, 0), "chest": (8, -14, 0),
             "head": (-8, 14, 0), "RightTread": (30, 10)}),
     (0.6, {"RightHit": (-0.46, 1.2, 0.5), "RightGrip": (75, -30, 0), "hipsTurn": (8, -28, 0), "chest": (8, -30, 0), "head": (-6, 36, 0)}), guard=ARMED)
blow("Overhead", 1.0,
     (0.32, {"RightHit": (0.2, 2.0, -0.16), "RightGrip": (-10, 0, 0), "LeftHit": (0.06, 1.86, -0.04), "RightElbow": (1, 0.4, 0.3), "LeftElbow": (-1, 0.4, 0.3), "hips": (0, -0.03, -0.06),
             "hipsTurn": (-8, 20, 0), "spine": (-8, 0, 0), "chest": (-8, 4, 0)}),
     (0.48, {"RightHit": (0.08, 1.24, 0.82), "LeftHit": (0.02, 1.16, 0.7), "RightElbow": (1, -0.2, 0), "LeftElbow": (-1, -0.2, 0), "hips": (0, -0.2, 0.12),
             "hipsTurn": (22, 4, 0), "spine": (18, 0, 0), "chest": (12, 0, 0), "head": (-24, 0, 0), "RightTread": (36, 8), "RightGrip": (45, 0, 0)}),
     (0.66, {"RightHit": (0.08, 0.98, 0.74), "RightGrip": (60, 0, 0), "LeftHit": (0.02, 0.94, 0.62)}), guard=ARMED)
blow("Kick", 0.85,
     (0.25, {"RightSole": (0.10, 0.52, 0.16), "RightTread": (20, 0), "hips": (-0.08, -0.05, -0.02), "hipsTurn": (-6, 10, 0)}),
     (0.45, {"RightSole": (0.02, 0.86, 0.72), "RightTread": (-25, 0), "hips": (-0.08, -0.03, 0.07), "hipsTurn": (-26, -4, 0),
             "spine": (14, 0, 0), "chest": (10, 0, 0), "LeftReach": (-0.24, 0.0, 0.26), "RightReach": (0.30, -0.10, 0.10)}),
     (0.55, {"RightSole": (0.02, 0.84, 0.68)}),
     (0.72, {"RightSole": (0.10, 0.42, 0.16), "RightTread": (20, 0), "hipsTurn": (-4, 10, 0)}))


def stagger(name, seconds, metres, *keys):
    """A hit that throws back by so many metres. Here soles are where they are on the ground, seen from the start."""
    pose_at = through([(0, STAND), *keys], seconds)
    def back(time): return smooth([(0, 0), (0.06, -0.04), (0.3, -0.9 * metres), (seconds, -metres)], time)

    def pose(time):
        result = pose_at(time)
        for sole in ("LeftSole", "RightSole"):
            x, y, z = result[sole]
            result[sole] = (x, y, z - back(time))
        return result

    clip(name, seconds, pose, False, lambda time: (0, 0, back(time)))


stagger("HitHead", 0.7, 0.34,
        (0.08, {"head": (-26, 30, 10), "chest": (-12, 18, 0), "spine": (-8, 10, 0), "hips": (0.03, -0.04, -0.06),
                "LeftArm": (18, 0, -40), "RightArm": (10, 0, 45), "LeftForearm": (-35, 0, 0), "RightForearm": (-40, 0, 0),
                "RightSole": (0.12, 0.06, -0.16), "LeftSole": (-0.11, 0, 0)}),
        (0.2, {"head": (-14, 20, 6), "hips": (0.02, -0.07, -0.02), "RightSole": (0.14, 0, -0.46)}),
        (0.36, {"LeftSole": (-0.12, 0.05, -0.16), "chest": (-4, 6, 0), "spine": (0, 4, 0)}),
        (0.5, {"LeftSole": (-0.11, 0, -0.34)}),
        (0.7, {**STAND, "LeftSole": (-0.11, 0, -0.34), "RightSole": (0.11, 0, -0.4)}))
stagger("HitBody", 0.75, 0.4,
        (0.1, {"hips": (0, -0.08, -0.10), "hipsTurn": (22, -8, 0), "spine": (20, 0, 0), "chest": (12, 0, 0), "head": (-8, 0, 0),
               "LeftReach": (-0.04, -0.16, 0.24), "RightReach": (0.06, -0.20, 0.24), "LeftSole": (-0.13, 0.05, -0.12),
               "RightSole": (0.11, 0, 0.02)}),
        (0.22, {"hips": (0, -0.12, -0.06), "LeftSole": (-0.14, 0, -0.5)}),
        (0.42, {"RightSole": (0.13, 0.05, -0.2)}),
        (0.55, {"RightSole": (0.12, 0, -0.4), "hips": (0, -0.08, -0.02)}),
        (0.75, {**STAND, "hipsTurn": (0, 0, 0), "LeftReach": (-0.26, -0.40, 0.06), "RightReach": (0.26, -0.40, 0.06),
                "LeftSole": (-0.11, 0, -0.46), "RightSole": (0.11, 0, -0.38)}))


# On the ground. The feet are where the figure stands.

ON_BACK = {
    "hips": (0, -0.86, -0.97), "hipsTurn": (-90, 0, 0), "spine": (0, 0, 0), "chest": (2, 0, 0), "head": (8, 6, 0),
    "LeftSole": (-0.16, 0, 0.0), "RightSole": (0.18, 0, 0.02), "LeftTread": (-80, -10), "RightTread": (-80, 14),
    "LeftGrab": (-0.46, 0.07, -1.05), "RightGrab": (0.50, 0.07, -1.15), "LeftElbow": (-1, 0, -0.3),
    "RightElbow": (1, 0, -0.3), "LeftFist": 0.35, "RightFist": 0.35, "LeftKnee": 8, "RightKnee": 8,
}
ON_CHEST = {
    "hips": (0, -0.86, 0.99), "hipsTurn": (90, 0, 0), "spine": (-2, 0, 0), "chest": (-4, 0, 0), "neck": (-4, 24, 0),
    "head": (-4, 34, 0), "LeftSole": (-0.14, 0, -0.05), "RightSole": (0.16, 0, -0.05), "LeftTread": (75, -8),
    "RightTread": (75, 8), "LeftGrab": (-0.36, 0.06, 1.62), "RightGrab": (0.38, 0.06, 1.50), "LeftElbow": (-1, -0.3, 0),
    "RightElbow": (1, -0.3, 0), "LeftFist": 0.2, "RightFist": 0.2,
}
clip("LieOnBack", 1, lambda time: ON_BACK, True)

UP = {**STAND, "hipsTurn": (0, 0, 0), "LeftGrab": (-0.26, 0.92, 0.06), "RightGrab": (0.26, 0.92, 0.06),
      "LeftElbow": (-0.5, 0, -1), "RightElbow": (0.5, 0, -1), "neck": (0, 0, 0)}
clip("StandUpFromBack", 1.7, through([
    (0, ON_BACK),
    (0.45, {"hips": (0, -0.84, -0.62), "hipsTurn": (-38, 0, 0), "spine": (22, 0, 0), "chest": (14, 0, 0), "head": (4, 0, 0),
            "LeftSole": (-0.14, 0, -0.12), "LeftTread": (0, -8), "RightSole": (0.16, 0, -0.06), "RightTread": (-30, 8),
            "LeftGrab": (-0.36, 0.08, -0.92), "RightGrab": (0.26, 0.42, -0.30)}),
    (0.85, {"hips": (-0.02, -0.58, -0.32), "hipsTurn": (26, 0, 0), "spine": (20, 0, 0), "head": (-14, 0, 0),
            "LeftSole": (-0.13, 0, -0.06), "RightSole": (0.14, 0, 0.04), "RightTread": (0, 8),
            "LeftGrab": (-0.34, 0.10, -0.50), "RightGrab": (0.18, 0.50, 0.10)}),
    (1.2, {"hips": (0, -0.26, -0.10), "hipsTurn": (26, 0, 0), "spine": (14, 0, 0), "head": (-16, 0, 0),
           "LeftGrab": (-0.20, 0.56, 0.16), "RightGrab": (0.20, 0.58, 0.18)}),
    (1.7, UP)], 1.7))
clip("StandUpFromChest", 1.7, through([
    (0, ON_CHEST),
    (0.45, {"hips": (0, -0.62, 0.56), "hipsTurn": (72, 0, 0), "chest": (-10, 0, 0), "neck": (-12, 0, 0), "head": (-16, 0, 0),
            "LeftGrab": (-0.28, 0.08, 1.28), "RightGrab": (0.28, 0.08, 1.22), "LeftSole": (-0.13, 0, -0.05),
            "LeftTread": (65, 0), "RightTread": (65, 0)}),
    (0.9, {"hips": (0, -0.46, 0.16), "hipsTurn": (58, 0, 0), "spine": (10, 0, 0), "chest": (0, 0, 0),
           "LeftSole": (-0.12, 0, 0.24), "LeftTread": (0, 0), "RightSole": (0.13, 0, -0.10), "RightTread": (50, 0),
           "LeftGrab": (-0.22, 0.34, 0.56), "RightGrab": (0.28, 0.09, 0.78)}),
    (1.25, {"hips": (0, -0.24, 0.06), "hipsTurn": (32, 0, 0), "spine": (14, 0, 0), "head": (-20, 0, 0),
            "LeftGrab": (-0.20, 0.62, 0.36), "RightGrab": (0.24, 0.60, 0.34), "RightTread": (20, 6)}),
    (1.7, UP)], 1.7))


# In water. Its surface is 1.4 m above the place of the figure.

def crawl(time, cycle=1.3):
    phase = time / cycle
    pose = {"hips": (0, 0.32, -0.35), "hipsTurn": (76, 0, -14 * wave(phase + 0.25)), "spine": (-4, 0, 0), "chest": (-4, 0, 0),
            "neck": (-18, 0, 0), "head": (-26, 18 * wave(phase + 0.25), 0), "LeftFist": 0, "RightFist": 0}
    for side, out, offset in (("Left", -1, 0), ("Right", 1, 0.5)):
        # Down through the water, then high over it.
        turn = 360 * (phase + offset)
        over = max(0, math.sin(TURN * (phase + offset)))
        pose[side + "Arm"] = (turn - 180, 0, out * (12 + 18 * over))
        pose[side + "Forearm"] = (-12 - 55 * over, 0, 0)
        beat = 16 * wave(phase * 3 + offset)
        pose[side + "Leg"] = (4 + beat, 0, out * 4)
        pose[side + "Shin"] = (12 - beat * 0.5, 0, 0)
        pose[side + "Foot"] = (50, 0, 0)
    return pose


clip("Swim", 1.3, crawl, True)


def tread_water(time, cycle=1.4):
    phase = time / cycle
    pose = {"hips": (0, 0.02 * wave(phase * 2), 0), "hipsTurn": (12, 0, 0), "spine": (4, 0, 0), "head": (-14, 0, 0),
            "LeftFist": 0.1, "RightFist": 0.1}
    for side, out, offset in (("Left", -1, 0), ("Right", 1, 0.5)):
        sweep = wave(phase * 2)
        pose[side + "Arm"] = (-35 + 8 * sweep, 0, out * (50 + 16 * sweep))
        pose[side + "Forearm"] = (-45, 0, 0)
        ride = wave(phase + offset)
        pose[side + "Leg"] = (-28 + 22 * ride, 0, out * 10)
        pose[side + "Shin"] = (48 + 22 * wave(phase + offset + 0.25), 0, 0)
        pose[side + "Foot"] = (35, 0, 0)
    return pose


clip("TreadWater", 1.4, tread_water, True)


# Out of the water onto a ledge. The figure stands on the ledge from the start on, its body comes after.
clip("ClimbOut", 1.3, through([
    (0, {"hips": (0, -1.35, -0.42), "hipsTurn": (4, 0, 0), "head": (-30, 0, 0), "LeftGrab": (-0.24, 0.02, -0.08),
         "RightGrab": (0.24, 0.02, -0.08), "LeftElbow": (-1, 0, -0.5), "RightElbow": (1, 0, -0.5), "LeftFist": 0.3,
         "RightFist": 0.3, "LeftSole": (-0.1, -1.45, -0.5), "RightSole": (0.1, -1.30, -0.55), "LeftTread": (40, 0),
         "RightTread": (40, 0)}),
    (0.45, {"hips": (0, -0.72, -0.30), "hipsTurn": (28, 0, 0), "head": (-20, 0, 0), "LeftSole": (-0.1, -0.75, -0.45),
            "RightSole": (0.14, -0.45, -0.38)}),
    (0.8, {"hips": (0, -0.48, -0.12), "hipsTurn": (48, 0, 0), "LeftSole": (-0.1, 0.02, -0.30), "RightSole": (0.12, 0, 0.04),
           "RightTread": (0, 0), "LeftGrab": (-0.24, 0.05, 0.16), "RightGrab": (0.22, 0.30, 0.20)}),
    (1.3, UP)], 1.3))


# On a seat 0.5 m high, whose edge is where the figure stands

SIT = {
    "hips": (0, -0.44, -0.18), "hipsTurn": (-10, 0, 0), "spine": (6, 0, 0), "chest": (4, 0, 0),
    "LeftSole": (-0.14, 0, 0.28), "RightSole": (0.14, 0, 0.30), "LeftTread": (0, -6), "RightTread": (0, 8),
    "LeftReach": (-0.15, -0.32, 0.30), "RightReach": (0.15, -0.32, 0.30), "LeftElbow": (-1, -0.6, -0.6),
    "RightElbow": (1, -0.6, -0.6), "LeftFist": 0.2, "RightFist": 0.2,
}
clip("Sit", 3.0, through([(0, SIT), (1.5, {"chest": (1, 0, 0), "head": (2, 10, 0)})], 3.0, True), True)


# Weapons, for the arms alone. The right hand holds, the left one helps.

AHEAD = (-7, 0, 0)  # as who aims leans forward
RIFLE = {"RightReach": (0.17, 0.07, 0.24), "LeftReach": (0.125, 0.055, 0.41), "RightElbow": (0.3, -1, -0.6), "LeftElbow": (-0.5, -1, 0),
         "RightGrip": AHEAD, "LeftGrip": (-7, 30, 90), "LeftFist": 0.7, "RightFist": 0.8}
SHORT = {**RIFLE, "LeftReach": (0.125, 0.05, 0.34)}  # a long weapon that ends where the left hand would be
HIP = {**RIFLE, "RightReach": (0.27, -0.11, 0.16), "LeftReach": (0.20, -0.01, 0.36), "RightElbow": (1, -0.2, -1), "LeftGrip": AHEAD}
PISTOL = {"RightReach": (0.03, 0.12, 0.47), "LeftReach": (-0.03, 0.09, 0.46), "RightElbow": (0.3, -1, 0), "LeftElbow": (-1, -1, 0),
          "RightGrip": AHEAD, "LeftGrip": AHEAD, "LeftFist": 0.8, "RightFist": 0.9}

for name, hold, recoil in (("Rifle", RIFLE, 0.04), ("Short", SHORT, 0.04), ("Hip", HIP, 0.04), ("Pistol", PISTOL, 0.06)):
    back = {key: add(hold[key], (0, recoil * 0.6, -recoil)) for key in ("LeftReach", "RightReach")}
    clip(name + "Hold", 1, lambda time, hold=hold: hold, True)
    clip(name + "Shoot", 0.25, through([(0, hold), (0.05, back), (0.25, hold)], 0.25))
    clip(name + "Reload", 1.6, through([
        (0, hold), (0.35, {"LeftReach": (-0.14, -0.30, 0.14), "LeftGrip": (70, 0, 0), "RightReach": add(hold["RightReach"], (0, -0.06, -0.05))}),
        (0.8, {"LeftReach": add(hold["RightReach"], (-0.04, -0.12, 0.04)), "LeftGrip": (-20, 20, 60)}),
        (1.05, {"LeftReach": add(hold["RightReach"], (-0.03, -0.05, 0.05))}),
        (1.6, hold)], 1.6))

# From one fight to the next a long weapon lies in both hands, its muzzle down beside the left foot.
CARRIED = {"RightReach": (0.17, -0.10, 0.18), "LeftReach": (-0.01, -0.155, 0.37), "RightElbow": (1, -0.6, -0.5),
           "LeftElbow": (-1, -0.7, 0), "LeftFist": 0.7, "RightFist": 0.8, "RightPalm": (35, -38, 0)}
ON_THE_WAY = (("Stand", AT_EASE), ("Walk", WALK), ("Run", RUN), ("Sprint", SPRINT), ("LeapLeft", LEFT_LEAP), ("LeapRight", RIGHT_LEAP),
              ("Fall", FALLING), ("Land", LANDING))
for name, (seconds, pose, *more) in ON_THE_WAY:
    clip("Rifle" + name, seconds, lambda time, pose=pose: {**pose(time), **CARRIED}, *more)
    clip("Short" + name, seconds, lambda time, pose=pose: {**pose(time), **CARRIED, "LeftReach": (0.08, -0.13, 0.275)}, *more)


# A club or blade points ahead and away from the face, so its arm swings less.
def with_club(pose):
    swing, turn, out = pose["RightArm"]
    return {**pose, "RightArm": (swing * 0.5, turn, out), "RightForearm": (max(-45, pose["RightForearm"][0]), 0, 0), "RightPalm": (45, 20, 0), "RightFist": 1}


for name, (seconds, pose, *more) in ON_THE_WAY:
    clip("Club" + name, seconds, lambda time, pose=pose: with_club(pose(time)), *more)

clip("UseItem", 1.1, through([
    (0, {"LeftReach": (-0.2, -0.3, 0.2), "LeftElbow": (-1, -0.8, 0), "LeftFist": 0.8}),
    (0.4, {"LeftReach": (-0.02, 0.17, 0.22)}), (0.75, {"LeftReach": (-0.02, 0.19, 0.20)}),
    (1.1, {"LeftReach": (-0.2, -0.3, 0.2)})], 1.1))


# Out of the way of a car

def aside(name, seconds, keys, metres):
    clip(name, seconds, through(keys, seconds), False, lambda time: (metres * smooth([(0, 0), (seconds * 0.65, 1)], time), 0, 0))


aside("JumpAside", 1.1, [
    (0, {**STAND, "hips": (0, -0.16, 0), "hipsTurn": (10, 0, 0)}),
    (0.25, {"hips": (0, -0.30, 0), "hipsTurn": (20, 0, -55), "LeftSole": (-0.30, 0.35, 0), "RightSole": (-0.10, 0.30, 0),
            "LeftArm": (-80, 0, -30), "RightArm": (-130, 0, 40), "LeftTread": (30, 0), "RightTread": (30, 0)}),
    (0.55, {"hips": (0, -0.62, 0), "hipsTurn": (20, 0, -40), "spine": (40, 0, 0), "LeftSole": (-0.2, 0.05, 0.1),
            "RightSole": (0.05, 0, 0.15), "LeftArm": (-60, 0, -40), "RightArm": (-70, 0, 40)}),
    (1.1, {**STAND, "hipsTurn": (0, 0, 0)})], 2.4)
aside("StumbleAside", 1.0, [
    (0, STAND),
    (0.2, {"hips": (0.08, -0.12, 0), "hipsTurn": (0, 0, -14), "LeftSole": (-0.24, 0.18, 0), "LeftArm": (-40, 0, -100),
           "RightArm": (-40, 0, 110), "RightSole": (0.14, 0.06, 0)}),
    (0.5, {"hips": (-0.05, -0.16, 0), "hipsTurn": (6, 0, 12), "LeftSole": (-0.12, 0, 0), "RightSole": (0.2, 0.12, 0),
           "LeftArm": (-30, 0, -80), "RightArm": (-50, 0, 90)}),
    (1.0, {**STAND, "hipsTurn": (0, 0, 0)})], 1.7)


# Powers, for the upper body

def power(name, seconds, keys): clip(name, seconds, through(keys, seconds))


power("ThrowRope", 0.6, [
    (0, {**AIM_STAND, "RightReach": (0.24, 0.05, 0.05), "RightElbow": (1, -0.5, -0.5), "RightFist": 0.8}),
    (0.2, {"RightReach": (0.06, 0.22, 0.60), "RightFist": 0.0}), (0.6, {"RightReach": (0.08, 0.20, 0.56)})])
power("ForceKick", 0.8, [
    (0, GUARD),
    (0.25, {"RightSole": (0.10, 0.55, 0.12), "RightTread": (20, 0), "hips": (-0.08, -0.06, -0.08), "hipsTurn": (-8, 6, 0)}),
    (0.4, {"RightSole": (0.04, 0.62, 0.80), "RightTread": (-30, 0), "hips": (-0.08, -0.06, 0.10), "hipsTurn": (-24, 0, 0),
           "spine": (16, 0, 0)}),
    (0.55, {"RightSole": (0.04, 0.60, 0.78)}), (0.8, GUARD)])
clip("Telekinesis", 1.6, through([
    (0, {**AIM_STAND, "RightReach": (0.10, 0.20, 0.54), "RightElbow": (1, -0.6, 0), "RightFist": 0.1, "LeftArm": (10, 0, -25),
         "LeftForearm": (-35, 0, 0)}),
    (0.8, {"RightReach": (0.12, 0.24, 0.52), "chest": (0, -3, 0)})], 1.6, True), True)
clip("EyeLaser", 0.8, through([
    (0, {**AIM_STAND, "spine": (8, 0, 0), "chest": (8, 0, 0), "head": (-12, 0, 0), "LeftArm": (30, 0, -28),
         "RightArm": (30, 0, 28), "LeftForearm": (-40, 0, 0), "RightForearm": (-40, 0, 0), "LeftFist": 1, "RightFist": 1}),
    (0.4, {"LeftArm": (33, 0, -30), "RightArm": (33, 0, 30)})], 0.8, True), True)


# On fire: arms up, beating at the flames

def ablaze(name, cycle, legs, loop, travel):
    def pose(time):
        result, beat = legs(time), time / cycle * 2
        for side, out, offset in (("Left", -1, 0), ("Right", 1, 0.4)):
            result[side + "Arm"] = (-95 - 35 * wave(beat + offset), 0, out * (38 + 22 * wave(beat + offset + 0.3)))
            result[side + "Forearm"] = (-55 + 35 * wave(beat + offset + 0.5), 0, 0)
            result[side + "Fist"] = 0.1
        result["head"] = (-12, 22 * wave(beat / 2), 0)
        return result

    clip(name, cycle, pose, loop, travel)


ablaze("BurnRun", *gait(4.2, 0.62, 0.34, lift=0.26, hips=-0.05, bounce=-0.03, shift=-0.12, lean=4, toe_off=50, kick=30, strike=-4,
                        reach=0.1, yaw=14, width=0.08))
ablaze("BurnStand", 0.7, through([
    (0, {**STAND, "hips": (0.03, -0.08, 0), "LeftSole": (-0.14, 0.12, 0.06), "RightSole": (0.14, 0, 0)}),
    (0.35, {"hips": (-0.03, -0.08, 0), "LeftSole": (-0.14, 0, 0), "RightSole": (0.14, 0.12, 0.06)})], 0.7, True), True, None)


# Dances, two beats each

def dance(name, *keys): clip(name, keys[-1][0], through([*keys[:-1]], keys[-1][0], True), True)


dance("DancePoint",
      (0, {**STAND, "hips": (-0.07, -0.05, 0), "hipsTurn": (0, 14, -6), "spine": (0, 0, 8), "LeftSole": (-0.2, 0, 0.02),
           "RightSole": (0.2, 0, 0), "RightTread": (25, 20), "RightArm": (-60, 0, 128), "RightForearm": (-8, 0, 0), "RightFist": 0.7,
           "LeftArm": (14, 0, -42), "LeftForearm": (-95, 0, 0), "LeftFist": 0.9, "head": (-8, 16, 0)}),
      (0.25, {"hips": (-0.03, -0.14, 0)}),
      (0.5, {"hips": (0.08, -0.05, 0), "hipsTurn": (0, -14, 6), "spine": (8, -10, -6), "RightTread": (0, 12), "LeftTread": (25, -20),
             "RightArm": (-38, 0, -28), "RightForearm": (-15, 0, 0), "head": (6, -14, 0)}),
      (0.75, {"hips": (0.03, -0.14, 0)}),
      (1.0, None))
dance("DanceWave",
      (0, {**STAND, "hips": (-0.08, -0.07, 0), "hipsTurn": (0, 0, -7), "spine": (0, 0, 6), "LeftSole": (-0.17, 0, 0),
           "RightSole": (0.17, 0, 0), "LeftArm": (-30, 0, -150), "RightArm": (-30, 0, 118), "LeftForearm": (-25, 0, 0),
           "RightForearm": (-35, 0, 0), "LeftFist": 0.1, "RightFist": 0.1, "head": (-6, 0, -10), "RightTread": (22, 12)}),
      (0.25, {"hips": (0, -0.02, 0)}),
      (0.5, {"hips": (0.08, -0.07, 0), "hipsTurn": (0, 0, 7), "spine": (0, 0, -6), "LeftArm": (-30, 0, -118),
             "RightArm": (-30, 0, 150), "head": (-6, 0, 10), "RightTread": (0, 12), "LeftTread": (22, -12)}),
      (0.75, {"hips": (0, -0.02, 0)}),
      (1.0, None))
dance("DanceTwist",
      (0, {**STAND, "hips": (0, -0.16, -0.02), "hipsTurn": (6, 30, 0), "spine": (4, -26, 0), "chest": (2, -22, 0),
           "LeftSole": (-0.14, 0, 0.08), "RightSole": (0.14, 0, -0.06), "LeftTread": (8, 24), "RightTread": (8, 34),
           "LeftArm": (-35, 0, -20), "RightArm": (25, 0, 24), "LeftForearm": (-85, 0, 0), "RightForearm": (-85, 0, 0),
           "LeftFist": 0.9, "RightFist": 0.9, "LeftKnee": 10, "RightKnee": 10, "head": (-4, 10, 0)}),
      (0.3, {"hips": (0, -0.22, 0), "hipsTurn": (6, -30, 0), "spine": (4, 26, 0), "chest": (2, 22, 0), "LeftTread": (8, -34),
             "RightTread": (8, -24), "LeftArm": (25, 0, -24), "RightArm": (-35, 0, 20), "head": (-4, -10, 0)}),
      (0.6, None))

# In the air, head first: falling free, and steering in it

SPREAD = {
    "hips": (0, 0.02, 0), "hipsTurn": (74, 0, 0), "spine": (-10, 0, 0), "chest": (-12, 0, 0), "neck": (-18, 0, 0),
    "head": (-24, 0, 0), "LeftArm": (-96, 0, -78), "RightArm": (-96, 0, 78), "LeftForearm": (-48, 0, 0),
    "RightForearm": (-48, 0, 0), "LeftFist": 0.05, "RightFist": 0.05, "LeftLeg": (14, 0, -16), "RightLeg": (14, 0, 16),
    "LeftShin": (42, 0, 0), "RightShin": (42, 0, 0), "LeftFoot": (35, 0, 0), "RightFoot": (35, 0, 0),
}


def flutter(name, changes, seconds=0.62):
    """A pose in the wind, which tears at arms and legs."""
    pose = {**SPREAD, **changes}

    def at(time):
        result = dict(pose)
        for part, size, offset in (("LeftArm", 5, 0), ("RightArm", 5, 0.4), ("LeftShin", 7, 0.2), ("RightShin", 7, 0.7),
                                   ("chest", 2, 0.5)):
            x, y, z = result[part]
            result[part] = (x + size * wave(time / seconds + offset), y, z)
        return result

    clip(name, seconds, at, True)


flutter("FreeFall", {})
flutter("FreeFallDive", {"hipsTurn": (112, 0, 0), "chest": (-4, 0, 0), "head": (-30, 0, 0), "LeftArm": (24, 0, -20),
                         "RightArm": (24, 0, 20), "LeftForearm": (-8, 0, 0), "RightForearm": (-8, 0, 0),
                         "LeftLeg": (4, 0, -6), "RightLeg": (4, 0, 6), "LeftShin": (10, 0, 0), "RightShin": (10, 0, 0)})
flutter("FreeFallBrake", {"hipsTurn": (38, 0, 0), "chest": (-4, 0, 0), "LeftArm": (-112, 0, -62), "RightArm": (-112, 0, 62),
                          "LeftLeg": (-22, 0, -18), "RightLeg": (-22, 0, 18)})
flutter("FreeFallLeft", {"hipsTurn": (74, -14, 26), "LeftArm": (-84, 0, -48), "RightArm": (-112, 0, 92), "head": (-24, -22, 0)})
flutter("FreeFallRight", {"hipsTurn": (74, 14, -26), "RightArm": (-84, 0, 48), "LeftArm": (-112, 0, -92), "head": (-24, 22, 0)})


# Below a parachute, with the hands at its handles

GLIDE = {
    "hips": (0, 0.0, 0.02), "hipsTurn": (-8, 0, 0), "spine": (4, 0, 0), "head": (6, 0, 0),
    "LeftReach": (-0.27, 0.62, 0.10), "RightReach": (0.27, 0.62, 0.10), "LeftElbow": (-1, 0, 0.2), "RightElbow": (1, 0, 0.2),
    "LeftFist": 0.9, "RightFist": 0.9, "LeftLeg": (-26, 0, -5), "RightLeg": (-16, 0, 5), "LeftShin": (28, 0, 0),
    "RightShin": (34, 0, 0), "LeftFoot": (22, 0, 0), "RightFoot": (22, 0, 0),
}
clip("Glide", 2.2, through([
    (0, GLIDE),
    (1.1, {"LeftLeg": (-16, 0, -6), "RightLeg": (-25, 0, 6), "LeftShin": (36, 0, 0), "RightShin": (26, 0, 0),
           "hipsTurn": (-5, 0, 0)})], 2.2, True), True)


# On a skateboard, whose deck is a hand's breadth above the ground. It rolls forward, the left foot is ahead.

DECK = 0.105
RIDE = {
    "hips": (-0.05, -0.10, 0), "hipsTurn": (6, 68, 0), "spine": (10, -8, 0), "chest": (6, -14, 0), "neck": (0, -18, 0),
    "head": (-8, -26, 0), "LeftSole": (-0.01, DECK, 0.25), "RightSole": (-0.01, DECK, -0.24), "LeftTread": (0, 58),
    "RightTread": (0, 84), "LeftKnee": 8, "RightKnee": 8, "LeftArm": (-14, 0, -42), "RightArm": (8, 0, 40),
    "LeftForearm": (-34, 0, 0), "RightForearm": (-38, 0, 0), "LeftFist": 0.2, "RightFist": 0.2,
}
clip("SkateRide", 1.8, through([
    (0, RIDE),
    (0.9, {"hips": (-0.04, -0.125, 0.01), "chest": (8, -11, 0), "LeftArm": (-18, 0, -48), "RightArm": (10, 0, 46)})], 1.8, True), True)
clip("SkatePush", 0.85, through([
    (0, RIDE),
    (0.16, {"hips": (-0.01, -0.08, 0.06), "hipsTurn": (10, 24, 0), "chest": (8, 0, 0), "neck": (0, -8, 0), "head": (-10, -10, 0),
            "RightSole": (0.19, 0.08, 0.16), "RightTread": (-6, 12), "LeftTread": (0, 26), "LeftArm": (26, 0, -18),
            "RightArm": (-34, 0, 16)}),
    (0.26, {"hips": (0.0, -0.13, 0.08), "RightSole": (0.19, 0, 0.10), "RightTread": (0, 6)}),
    (0.48, {"hips": (0.0, -0.10, 0.10), "hipsTurn": (18, 16, 0), "RightSole": (0.18, 0.02, -0.46), "RightTread": (42, 4),
            "LeftArm": (-36, 0, -16), "RightArm": (32, 0, 18)}),
    (0.62, {"RightSole": (0.12, 0.22, -0.42), "RightTread": (50, 30), "hipsTurn": (12, 40, 0)}),
    (0.85, RIDE)], 0.85))
clip("SkateJump", 0.8, through([
    (0, {**RIDE, "hips": (-0.06, -0.30, -0.02), "spine": (20, -8, 0)}),
    (0.14, {"hips": (-0.03, 0.0, 0.0), "spine": (6, -8, 0), "LeftSole": (-0.01, DECK + 0.10, 0.25),
            "RightSole": (-0.01, DECK, -0.24), "LeftArm": (-30, 0, -80), "RightArm": (-20, 0, 78)}),
    (0.36, {"hips": (-0.05, 0.04, 0.0), "LeftSole": (-0.01, DECK, 0.25), "RightSole": (-0.01, DECK, -0.24),
            "LeftArm": (-30, 0, -92), "RightArm": (-20, 0, 90)}),
    (0.8, {**RIDE, "hips": (-0.06, -0.22, 0)})], 0.8))
clip("SkateOn", 0.5, through([
    (0, STAND),
    (0.2, {"hips": (0, -0.02, 0.04), "RightSole": (0.05, 0.22, -0.02), "LeftSole": (-0.06, 0.0, 0.1), "hipsTurn": (6, 24, 0),
           "LeftArm": (-20, 0, -30), "RightArm": (-20, 0, 34)}),
    (0.34, {**RIDE, "LeftSole": (-0.03, 0.2, 0.2)}),
    (0.5, RIDE)], 0.5))
clip("SkateOff", 0.5, through([
    (0, RIDE),
    (0.2, {"LeftSole": (-0.08, 0.14, 0.16), "hipsTurn": (4, 30, 0), "LeftTread": (0, 20), "RightTread": (0, 30)}),
    (0.5, {**STAND, "hipsTurn": (0, 0, 0)})], 0.5))


# On a wall, which is as far ahead as an arm reaches when it is bent. Hands and feet hold while the body passes them.

WALL = 0.44
CLING = {
    "hips": (0, 0.02, 0.05), "hipsTurn": (4, 0, 0), "spine": (4, 0, 0), "chest": (2, 0, 0), "neck": (-10, 0, 0), "head": (-16, 0, 0),
    "LeftElbow": (-1, -0.6, -0.4), "RightElbow": (1, -0.6, -0.4), "LeftFist": 0.45, "RightFist": 0.45, "LeftKnee": 28, "RightKnee": 28,
    "LeftTread": (38, -14), "RightTread": (38, 14),
}


def climb(name, cycle, up, side):
    """`up` and `side` are how far each limb reaches that way."""
    def pose(time):
        result = dict(CLING)
        for limb, out, offset in (("LeftGrab", -1, 0), ("RightGrab", 1, 0.5), ("LeftSole", -1, 0.5), ("RightSole", 1, 0)):
            phase = (time / cycle + offset) % 1
            way = wave(phase) if up or side else out * 0.45
            loose = 0.09 * max(0, -math.sin(TURN * phase)) if up or side else 0
            isHand = limb.endswith("Grab")
            x, y, reach = (0.25, 1.62, 0.30) if isHand else (0.15, 0.26, 0.17)
            result[limb] = (out * x + way * side * (1 if isHand else 0.7), y + way * (up or (0 if side else 0.22)) * reach / 0.30,
                            WALL - (0.06 if isHand else 0.20) - loose)
        sway = wave(time / cycle + 0.25)
        result["hips"] = (0.025 * sway, 0.02, 0.05)
        result["hipsTurn"] = (4, 5 * sway, 5 * sway if up else 0)
        return result

    clip(name, cycle, pose, True)


climb("Cling", 2.4, 0, 0)
climb("ClimbUp", 0.56, 0.30, 0)
climb("ClimbDown", 0.56, -0.30, 0)
climb("ClimbLeft", 0.5, 0, -0.16)
climb("ClimbRight", 0.5, 0, 0.16)


# Flying by one's own power

HOVER = {
    "hips": (0, 0.03, 0), "hipsTurn": (4, 0, 0), "spine": (2, 0, 0), "chest": (-4, 0, 0), "head": (-2, 0, 0),
    "LeftArm": (6, 0, -26), "RightArm": (6, 0, 26), "LeftForearm": (-24, 0, 0), "RightForearm": (-24, 0, 0),
    "LeftFist": 0.15, "RightFist": 0.15, "LeftLeg": (-16, 0, -3), "RightLeg": (2, 0, 3), "LeftShin": (44, 0, 0),
    "RightShin": (14, 0, 0), "LeftFoot": (38, 0, 0), "RightFoot": (40, 0, 0),
}
clip("Hover", 2.6, through([
    (0, HOVER),
    (1.3, {"hips": (0, -0.03, 0), "LeftArm": (4, 0, -32), "RightArm": (4, 0, 32), "LeftLeg": (-12, 0, -3)})], 2.6, True), True)

STREAMLINED = {
    **HOVER, "hipsTurn": (58, 0, 0), "spine": (-4, 0, 0), "chest": (-8, 0, 0), "neck": (-18, 0, 0), "head": (-24, 0, 0),
    "LeftArm": (22, 0, -16), "RightArm": (22, 0, 16), "LeftForearm": (-10, 0, 0), "RightForearm": (-10, 0, 0),
    "LeftFist": 0.9, "RightFist": 0.9, "LeftLeg": (8, 0, -3), "RightLeg": (4, 0, 3), "LeftShin": (12, 0, 0), "RightShin": (22, 0, 0),
}
FAST = {**STREAMLINED, "hipsTurn": (80, 0, 0), "RightArm": (-172, 0, 8), "RightForearm": (-4, 0, 0), "LeftArm": (16, 0, -10),
        "LeftForearm": (-22, 0, 0), "neck": (-24, 0, 0), "head": (-34, 0, 0), "LeftLeg": (6, 0, -2), "RightLeg": (4, 0, 2),
        "LeftShin": (6, 0, 0), "RightShin": (16, 0, 0)}


def tremble(name, pose, seconds=1.1, size=2):
    def at(time):
        result = dict(pose)
        for part, offset in (("LeftArm", 0), ("RightArm", 0.4), ("LeftShin", 0.2), ("RightShin", 0.7)):
            x, y, z = result[part]
            result[part] = (x + size * wave(time / seconds + offset), y, z)
        return result

    clip(name, seconds, at, True)


tremble("Fly", STREAMLINED)
tremble("FlyFast", FAST, 0.5)
tremble("FlyBack", {**HOVER, "hipsTurn": (-20, 0, 0), "chest": (8, 0, 0), "head": (10, 0, 0), "LeftArm": (-34, 0, -30),
                    "RightArm": (-34, 0, 30), "LeftLeg": (-30, 0, -4), "RightLeg": (-18, 0, 4)})
tremble("FlyLeft", {**HOVER, "hipsTurn": (8, 0, 24), "head": (-2, 0, -12), "LeftArm": (4, 0, -44), "RightArm": (8, 0, 14)})
tremble("FlyRight", {**HOVER, "hipsTurn": (8, 0, -24), "head": (-2, 0, 12), "LeftArm": (8, 0, -14), "RightArm": (4, 0, 44)})

# Along a rope, which the right hand holds
tremble("RopePull", {**FAST, "hipsTurn": (66, 0, 0), "RightArm": (-160, 0, 2), "RightFist": 1, "LeftArm": (30, 0, -38),
                     "LeftForearm": (-30, 0, 0), "LeftLeg": (-34, 0, -6), "LeftShin": (62, 0, 0), "RightLeg": (10, 0, 4)}, 0.6, 4)


# Down onto a fist, so that the ground shakes. The dive is followed by its height above the ground.

PLUNGE = {
    **SPREAD, "hipsTurn": (40, 0, 0), "spine": (8, 0, 0), "chest": (6, 14, 0), "neck": (-10, 0, 0), "head": (-14, -10, 0),
    "RightArm": (38, 0, 34), "RightForearm": (-95, 0, 0), "RightFist": 1, "LeftArm": (-78, 0, -30), "LeftForearm": (-20, 0, 0),
    "LeftFist": 0.3, "LeftLeg": (-64, 0, -8), "LeftShin": (96, 0, 0), "RightLeg": (10, 0, 8), "RightShin": (64, 0, 0),
}
KNEEL = {
    "hips": (0, -0.56, -0.04), "hipsTurn": (34, 12, 0), "spine": (20, 0, 0), "chest": (14, 6, 0), "neck": (-8, 0, 0), "head": (-10, -12, 0),
    "LeftSole": (-0.20, 0, 0.26), "LeftTread": (0, -14), "LeftKnee": 20, "RightSole": (0.16, 0, -0.36), "RightTread": (58, 10), "RightKnee": 10,
    "RightGrab": (0.16, 0.09, 0.42), "RightElbow": (1, 0, -0.6), "RightFist": 1, "LeftArm": (58, 0, -64), "LeftForearm": (-16, 0, 0), "LeftFist": 0.2,
}
clip("Plunge", 1, lambda time: PLUNGE, True)
clip("PlungeLow", 1, lambda time: {**PLUNGE, "hipsTurn": (24, 10, 0), "RightArm": (-40, 0, 14), "RightForearm": (-30, 0, 0),
                                   "LeftArm": (50, 0, -60)}, True)
clip("Kneel", 0.3, through([(0, KNEEL), (0.1, {"hips": (0, -0.60, -0.04)}), (0.3, {"hips": (0, -0.55, -0.04)})], 0.3))


# For the camera at the end of the stick

SELFIE = {
    **STAND, "hipsTurn": (0, 10, 0), "chest": (-4, 6, 0), "neck": (0, -6, 0), "head": (-6, -8, 7), "LeftTread": (0, 4),
    "RightTread": (0, 24), "RightReach": (0.13, 0.22, 0.48), "RightElbow": (1, -1, 0), "RightGrip": (104, -16, 0), "RightFist": 0.9,
    "LeftReach": (-0.36, 0.10, 0.16), "LeftElbow": (-0.6, -1, 0), "LeftFist": 0.5,
}
clip("Selfie", 2.6, through([
    (0, SELFIE),
    (0.9, {"head": (-9, -2, -6), "hips": (0.02, -0.016, 0), "LeftReach": (-0.35, 0.15, 0.17)}),
    (1.7, {"head": (-4, -10, 9), "hips": (-0.01, -0.02, 0)})], 2.6, True), True)


# Before the mirror, in the shop

HIP_OUT = {**STAND, "hips": (0.045, -0.03, 0), "hipsTurn": (0, 0, -4), "spine": (0, 0, 5), "chest": (0, -6, 0),
           "LeftSole": (-0.16, 0, 0.07), "LeftTread": (0, -28), "RightSole": (0.09, 0, -0.02), "head": (-1, 8, -3)}


def presentation(name, pose, breath={}, seconds=3.6):
    chest, hips = pose["chest"], pose["hips"]
    breathing = {"chest": add(chest, (-2.5, 1, 0)), "hips": add(hips, (0.006, -0.005, 0)), **breath}
    clip(name, seconds, through([(0, pose), (seconds / 2, breathing)], seconds, True), True)


presentation("ShowClothes", {**HIP_OUT, "LeftReach": (-0.225, -0.31, 0.02), "LeftElbow": (-1, 0, -0.5), "LeftFist": 0.7,
                             "RightArm": (2, 0, 9), "RightForearm": (-16, 0, 0)})
# Not before the face.
presentation("ShowRifle", {**HIP_OUT, **RIFLE, "RightReach": (0.12, -0.18, 0.24), "RightElbow": (1, -0.6, -0.2), "RightGrip": (-14, -67, 15),
                           "LeftReach": (-0.08, -0.12, 0.34), "LeftElbow": (-1, -1, -0.3), "LeftGrip": (0, 20, 90),
                           "LeftSole": (-0.16, 0, 0.16), "chest": (0, 12, 0), "head": (0, -10, 0)})
presentation("ShowPistol", {**HIP_OUT, **PISTOL, "LeftSole": (-0.16, 0, 0.16), "chest": (0, 12, 0), "head": (0, -10, 0)})
presentation("ShowBlade", {**HIP_OUT, "chest": (0, 14, 0), "head": (0, -12, 0), "LeftSole": (-0.17, 0, 0.17),
                           "RightReach": (0.27, 0.06, 0.24), "RightElbow": (1, -0.7, -0.4), "RightPalm": (-15, 55, 0), "RightFist": 1,
                           "LeftReach": (-0.225, -0.31, 0.02), "LeftElbow": (-1, 0, -0.5), "LeftFist": 0.7})

# Bosses. They raise their arms long before they strike, and need a while to get up afterwards.

HEAVY = {**STAND, "hips": (0, -0.06, 0), "LeftSole": (-0.17, 0, 0.04), "RightSole": (0.17, 0, -0.02), "LeftTread": (0, -14),
         "RightTread": (0, 14), "LeftArm": (4, 0, -20), "RightArm": (4, 0, 20), "LeftForearm": (-22, 0, 0), "RightForearm": (-22, 0, 0),
         "LeftFist": 1, "RightFist": 1, "LeftKnee": 12, "RightKnee": 12}
SMASHED = {"hips": (0, -0.5, -0.1), "hipsTurn": (46, 0, 0), "spine": (22, 0, 0), "chest": (8, 0, 0), "head": (-34, 0, 0),
           "LeftGrab": (-0.2, 0.12, 0.52), "RightGrab": (0.2, 0.12, 0.52), "LeftKnee": 16, "RightKnee": 16}
LOWERED = {**HEAVY, "hipsTurn": (0, 0, 0), "LeftGrab": (-0.34, 0.84, 0.1), "RightGrab": (0.34, 0.84, 0.1), "LeftElbow": (-1, 0, -0.6),
           "RightElbow": (1, 0, -0.6)}
clip("BossStand", 2.4, through([(0, HEAVY), (1.2, {"hips": (0, -0.075, 0), "chest": (4, 0, 0), "LeftArm": (4, 0, -23), "RightArm": (4, 0, 23)})],
                               2.4, True), True)
clip("BossSmash", 3.6, through([
    (0, LOWERED),
    (0.35, {"LeftGrab": (-0.3, 1.4, 0.42), "RightGrab": (0.3, 1.4, 0.42)}),
    (0.7, {"hips": (0, -0.02, -0.05), "hipsTurn": (-8, 0, 0), "spine": (-10, 0, 0), "head": (14, 0, 0), "LeftGrab": (-0.17, 1.86, -0.06),
           "RightGrab": (0.17, 1.86, -0.06)}),
    (1.1, {"hips": (0, 0.0, -0.07), "LeftGrab": (-0.17, 1.88, -0.12), "RightGrab": (0.17, 1.88, -0.12)}),
    (1.2, {"hips": (0, -0.16, -0.06), "LeftGrab": (-0.18, 1.2, 0.56), "RightGrab": (0.18, 1.2, 0.56)}),
    (1.28, SMASHED), (1.4, {"hips": (0, -0.48, -0.1)}), (2.8, {"head": (-18, 0, 0), "spine": (26, 0, 0)}), (3.6, LOWERED)], 3.6))
clip("BossThrow", 1.5, through([
    (0, HEAVY),
    (0.65, {"chest": (-6, 34, 0), "spine": (-4, 14, 0), "head": (0, -38, 0), "RightArm": (-150, 0, 40), "RightForearm": (-80, 0, 0), "LeftArm": (-60, 0, -16)}),
    (0.85, {"RightArm": (-156, 0, 40)}),
    (1.0, {"chest": (14, -24, 0), "spine": (8, -10, 0), "head": (-14, 24, 0), "RightArm": (-70, 0, 4), "RightForearm": (-6, 0, 0), "LeftArm": (24, 0, -24)}),
    (1.5, HEAVY)], 1.5))
clip("BossClap", 3, through([
    (0, HEAVY),
    (0.6, {"hips": (0, -0.04, -0.04), "chest": (-14, 0, 0), "head": (8, 0, 0), "LeftArm": (-50, 0, -104), "RightArm": (-50, 0, 104),
           "LeftForearm": (-8, 0, 0), "RightForearm": (-8, 0, 0)}),
    (1.05, {"chest": (-18, 0, 0), "LeftArm": (-46, 0, -112), "RightArm": (-46, 0, 112)}),
    (1.2, {"hips": (0, -0.12, 0.04), "chest": (12, 0, 0), "head": (-10, 0, 0), "LeftArm": (-84, 0, 8), "RightArm": (-84, 0, -8)}),
    (1.6, {"hips": (0, -0.2, 0), "spine": (20, 0, 0), "head": (18, 0, 0), "LeftArm": (-22, 0, -10), "RightArm": (-22, 0, 10)}),
    (2.4, {"hips": (0, -0.18, 0)}), (3, HEAVY)], 3))
clip("BossFall", 2, through([
    (0, HEAVY),
    (0.5, {"hips": (0, -0.2, -0.06), "hipsTurn": (-14, 0, 0), "chest": (-12, 10, 0), "head": (20, 0, 0), "LeftArm": (-40, 0, -60), "RightArm": (-20, 0, 80)}),
    (1.1, {**ON_CHEST, "hips": (0, -0.5, 0.3), "hipsTurn": (40, 0, 0)}), (1.5, ON_CHEST), (2, {})], 2))

# Asleep in a heap, then awake
ASLEEP = {**HEAVY, "hips": (0, -0.52, -0.04), "hipsTurn": (46, 0, 0), "spine": (24, 0, 0), "chest": (16, 0, 0), "head": (30, 0, 0),
          "LeftArm": (-30, 0, -12), "RightArm": (-30, 0, 12), "LeftForearm": (-70, 0, 0), "RightForearm": (-70, 0, 0)}
clip("BossSleep", 3, through([(0, ASLEEP), (1.5, {"chest": (11, 0, 0)})], 3, True), True)
clip("BossRise", 4, through([
    (0, ASLEEP), (0.8, {}), (1.1, {"head": (-30, 0, 0)}), (1.5, {"head": (-26, 12, 0)}),
    (2.6, {"hips": (0, -0.06, 0), "hipsTurn": (0, 0, 0), "spine": (4, 0, 0), "chest": (4, 0, 0), "head": (0, 0, 0), "LeftArm": (10, 0, -30),
           "RightArm": (10, 0, 30), "LeftForearm": (-40, 0, 0), "RightForearm": (-40, 0, 0)}),
    (3.1, {"chest": (-16, 0, 0), "head": (-10, 0, 0), "LeftArm": (-60, 0, -96), "RightArm": (-60, 0, 96)}), (4, {"chest": (-12, 0, 0)})], 4))


# What the people of the story do

clip("Sweep", 1.8, through([  # the broom goes with the chest
    (0, {**STAND, "hipsTurn": (0, -8, 0), "spine": (3, -10, 0), "chest": (0, -8, 0), "head": (14, 14, 0), "LeftSole": (-0.13, 0, 0.1),
         "RightReach": (0.09, 0.03, 0.24), "LeftReach": (0.05, -0.30, 0.34), "RightElbow": (1, -0.6, 0), "LeftElbow": (-1, -0.6, 0),
         "LeftFist": 0.9, "RightFist": 0.9}),
    (0.9, {"hipsTurn": (0, 8, 0), "spine": (3, 12, 0), "chest": (0, 10, 0), "head": (14, -10, 0)})], 1.8, True), True)
clip("HandsUp", 2, through([
    (0, {**STAND, "LeftArm": (-20, 0, -112), "RightArm": (-20, 0, 112), "LeftForearm": (0, 0, -62), "RightForearm": (0, 0, 62),
         "LeftFist": 0, "RightFist": 0, "head": (10, 0, 0)}),
    (1, {"chest": (3, 0, 0), "head": (12, 8, 0), "LeftArm": (-20, 0, -106), "RightArm": (-20, 0, 106)})], 2, True), True)
clip("Gloat", 2.4, through([  # like a showman: arms that are only spread look like nobody's
    (0, {**STAND, "chest": (-8, 0, 0), "head": (-10, 0, 0), "LeftArm": (-15, 0, -45), "RightArm": (-15, 0, 45), "LeftForearm": (-15, 0, -75),
         "RightForearm": (-15, 0, 75), "LeftFist": 0.1, "RightFist": 0.1, "LeftSole": (-0.18, 0, 0), "RightSole": (0.18, 0, 0)}),
    (0.6, {"chest": (-2, 0, 0), "head": (-2, 8, 0)}), (1.2, {"chest": (-9, 0, 0), "LeftArm": (-20, 0, -58), "RightArm": (-20, 0, 58)}),
    (1.8, {"chest": (-2, 0, 0), "head": (-2, -8, 0)})], 2.4, True), True)
# On a sunbed, with the hands behind the head
RECLINED = {key: value for key, value in ON_BACK.items() if "Grab" not in key and "Elbow" not in key}
clip("Lounge", 4, through([
    (0, {**RECLINED, "hips": (0, -0.45, -0.44), "hipsTurn": (-76, 0, 0), "spine": (10, 0, 0), "chest": (12, 0, 0), "head": (14, 6, 0),
         "LeftReach": (-0.13, 0.25, -0.06), "RightReach": (0.13, 0.25, -0.06),
         "LeftElbow": (-1, 0.5, 0.2), "RightElbow": (1, 0.5, 0.2), "LeftLeg": (-12, 0, -3), "RightLeg": (-34, 0, 3), "LeftShin": (8, 0, 0), "RightShin": (48, 0, 0)}),
    (2, {"chest": (10, 0, 0), "head": (12, -4, 0)})], 4, True), True)

import seats  # adds its own

if __name__ == "__main__":
    write_all(os.path.join(HERE, "Clips"))
