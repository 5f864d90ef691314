#!/usr/bin/env python3
"""Makes the sounds of the game from waves and noise. Needs sox: ./sounds.py [NAME...]"""
import array
import math
import pathlib
import random
import subprocess
import sys
import tempfile
import wave

RATE = 22050
FOLDER = pathlib.Path(__file__).resolve().parent.parent
TAU = 2 * math.pi


# Building blocks: each makes or changes a list of samples between -1 and 1.

def silence(seconds):
    return [0.0] * int(seconds * RATE)


def tone(seconds, start, end=None, shape=math.sin, decay=0.0):
    """A wave that glides from one pitch to another, in Hz."""
    end = start if end is None else end
    count, phase, result = int(seconds * RATE), 0.0, []
    for i in range(count):
        phase += TAU * (start + (end - start) * i / count) / RATE
        result.append(shape(phase) * math.exp(-decay * i / RATE))
    return result


def triangle(phase):
    return 2 / math.pi * math.asin(math.sin(phase))


def noise(seconds, decay=0.0):
    return [random.uniform(-1, 1) * math.exp(-decay * i / RATE) for i in range(int(seconds * RATE))]


def low_pass(samples, frequency):
    share, value, result = 1 - math.exp(-TAU * frequency / RATE), 0.0, []
    for sample in samples:
        value += (sample - value) * share
        result.append(value)
    return result


def high_pass(samples, frequency):
    return [a - b for a, b in zip(samples, low_pass(samples, frequency))]


def band(samples, low, high):
    return high_pass(low_pass(low_pass(samples, high), high), low)


def add(samples, other, at=0.0, gain=1.0):
    """Mixes another sound in, lengthening the first where needed."""
    start = int(at * RATE)
    samples.extend([0.0] * (start + len(other) - len(samples)))
    for i, sample in enumerate(other):
        samples[start + i] += sample * gain
    return samples


def swell(samples, period, depth, offset=0.0):
    """Louder and softer, once a period of seconds."""
    return [s * (1 - depth * (0.5 + 0.5 * math.cos(TAU * (i / RATE / period + offset)))) for i, s in enumerate(samples)]


def loop(samples, overlap=1.0):
    """Blends the end into the start, so that the sound can go round."""
    count = int(overlap * RATE)
    body, tail = samples[:-count], samples[-count:]
    for i in range(count):
        share = i / count
        body[i] = body[i] * math.sqrt(share) + tail[i] * math.sqrt(1 - share)
    return body


def fade(samples, seconds=0.005):
    count = min(int(seconds * RATE), len(samples) // 2)
    for i in range(count):
        samples[i] *= i / count
        samples[-1 - i] *= i / count
    return samples


def note(number):
    return 440 * 2 ** ((number - 69) / 12)


def bell(seconds, pitch, brightness=0.4):
    result = tone(seconds, pitch, decay=6)
    add(result, tone(seconds, pitch * 2, decay=9), gain=brightness)
    return add(result, tone(seconds, pitch * 3.01, decay=14), gain=brightness / 2)


def melody(notes, step, length):
    result = silence(0)
    for i, number in enumerate(notes):
        add(result, bell(length, note(number)), at=i * step)
    return result


VOWELS = {"a": (730, 1090), "o": (570, 840), "e": (530, 1840), "i": (290, 2250), "u": (310, 870)}


def voice(seconds, start, end, vowels, breath=0.05):
    """Somebody who glides from one vowel and pitch, in Hz, to another."""
    count, phase, result = int(seconds * RATE), 0.0, silence(seconds)
    memory = [[0.0, 0.0], [0.0, 0.0]]
    for i in range(count):
        way = i / count
        phase = (phase + (start + (end - start) * way) * random.uniform(0.97, 1.03) / RATE) % 1
        source = (1 - phase) ** 6 - 0.14 + random.uniform(-breath, breath)
        for formant, (last, before) in enumerate(memory):
            frequency = VOWELS[vowels[0]][formant] * (1 - way) + VOWELS[vowels[-1]][formant] * way
            decay = math.exp(-math.pi * (90 + 40 * formant) / RATE)
            value = source * (1 - decay) + 2 * decay * math.cos(TAU * frequency / RATE) * last - decay ** 2 * before
            memory[formant] = [value, last]
            result[i] += value * (1 - 0.4 * formant)
        result[i] *= min(1, i / (0.015 * RATE)) * (1 - way) ** 0.7
    return result


# The sounds.

def button():
    return add(tone(0.05, 900, 600, decay=60), noise(0.02, 250), gain=0.15)


def tab():
    return add(tone(0.07, 600, 900, decay=40), noise(0.02, 250), gain=0.1)


def grains(seconds, count, low, high, decay=200):
    """Many small cracks, most of them early."""
    result = silence(seconds)
    for _ in range(count):
        at = random.random() ** 1.6 * (seconds - 0.03)
        add(result, band(noise(0.03, decay), low, high), at=at, gain=random.uniform(0.2, 1))
    return result


# Feet: the heel, then what the sole does to the ground.

def step():
    heel = add(low_pass(noise(0.09, 55), random.uniform(700, 1000)), tone(0.05, 140, 80, decay=60), gain=0.4)
    return add(heel, band(noise(0.06, 70), 800, random.uniform(2400, 3400)), at=random.uniform(0.025, 0.045), gain=0.5)


def grass_step():
    soft = low_pass(noise(0.13, 32), 420)
    return add(soft, grains(0.2, 22, 900, 3800), at=0.01, gain=0.5)


def sand_step():
    soft = low_pass(noise(0.18, 22), 650)
    return add(soft, grains(0.24, 60, 1800, 6500, 300), at=0.02, gain=0.3)


def water_step():
    result = band(noise(0.32, 13), 350, 2600)
    for _ in range(5):
        drop = random.uniform(500, 1100)
        add(result, tone(0.05, drop, drop * 1.7, decay=40), at=random.uniform(0.04, 0.25), gain=0.3)
    return result


def metal_step():
    result = low_pass(noise(0.06, 70), 1500)
    for ratio, gain in ((1, 0.5), (2.3, 0.3), (3.9, 0.15)):
        add(result, tone(0.25, 310 * ratio * random.uniform(0.94, 1.06), decay=22), gain=gain)
    return result


def wood_step():
    pitch = random.uniform(150, 190)
    return add(add(low_pass(noise(0.07, 60), 1300), tone(0.16, pitch, decay=30), gain=0.9), tone(0.1, pitch * 2.6, decay=45), gain=0.3)


def landing():
    return add(add(tone(0.16, 95, 45, decay=22), step(), gain=0.9), step(), at=0.06, gain=0.7)


def swing():
    return [s * math.sin(math.pi * i / (0.2 * RATE)) ** 2 for i, s in enumerate(band(noise(0.2), 500, 1800))]


def punch():
    return add(tone(0.16, 140, 50, decay=22), band(noise(0.12, 40), 250, 1500), gain=2.5)


def grunt_man():
    return voice(0.24, 165, 95, "au", 0.12)


def grunt_woman():
    return voice(0.22, 290, 190, "au", 0.12)


def taunt_man():
    return add(voice(0.2, 135, 165, "ei"), voice(0.32, 175, 105, "iu"), at=0.2)


def taunt_woman():
    return add(voice(0.18, 220, 260, "ei"), voice(0.3, 280, 185, "iu"), at=0.18)


def scream(height):
    """Up in fright, then long and trembling."""
    height *= random.uniform(0.92, 1.1)
    rise = voice(0.14, height * 0.62, height, "ea", 0.1)
    return add(rise, swell(voice(random.uniform(0.6, 0.85), height * 1.02, height * 0.72, "ae", 0.16), 0.11, 0.25), at=0.12)


def scream_man():
    return scream(390)


def scream_woman():
    return scream(760)


def order():
    return add(voice(0.16, 150, 160, "o"), voice(0.3, 180, 120, "a"), at=0.2)


def groan():
    return voice(random.uniform(1.0, 1.6), random.uniform(70, 105), random.uniform(45, 60), random.choice(["ou", "ao", "au"]), 0.25)


def order_woman():
    return add(voice(0.15, 230, 250, "o"), voice(0.28, 280, 195, "a"), at=0.19)


def spit():
    """A retch, then it flies."""
    return add(voice(0.22, 120, 70, "eo", 0.6), band(noise(0.3, 12), 600, 2600), at=0.16, gain=0.8)


def acid():
    """Splashes and hisses."""
    return add(swell(band(noise(0.5, 9), 250, 1800), 0.03, 0.4), fade(band(noise(1.2, 2.5), 3000, 8000), 0.8), at=0.1, gain=0.4)


def bullet_in_body():
    return add(low_pass(noise(0.1, 45), random.uniform(900, 1400)), tone(0.09, 190, 80, decay=35), gain=0.8)


def laser_in_body():
    return add(grains(0.28, 30, 2200, 7000), tone(0.12, 620, 180, triangle, 25), gain=0.5)


def body_fall():
    return add(tone(0.22, 85, 42, decay=18), add(low_pass(noise(0.16, 26), 600), grains(0.2, 12, 500, 1800), at=0.03, gain=0.5), gain=1.2)


def wood_hit():
    pitch = random.uniform(210, 270)
    result = add(low_pass(noise(0.05, 80), 2400), tone(0.16, pitch, pitch * 0.9, decay=28), gain=1.1)
    return add(result, tone(0.12, pitch * 2.7, decay=40), gain=0.4)


def chest():
    """A lid that creaks, and what lies below it."""
    creak = silence(0.35)
    for i in range(16):
        add(creak, tone(0.03, 340 + 14 * i, decay=70), at=i * 0.02 + random.uniform(0, 0.006), gain=0.5)
    return add(add(creak, wood_hit(), at=0.34), melody([79, 84, 88], 0.06, 0.6), at=0.42, gain=0.6)


def heartbeat():
    """Two beats and a rest, 80 times a minute, with a knock that a phone's speaker can play."""
    beat = add(tone(0.16, 130, 55, decay=20), add(tone(0.12, 480, 200, decay=32), band(noise(0.08, 45), 300, 1000), gain=4))
    return add(add(silence(0.75), beat), beat, at=0.24, gain=0.7)


def breath():
    return [s * math.sin(math.pi * i / (0.9 * RATE)) for i, s in enumerate(band(noise(0.9), 600, 2200))]


def death():
    return melody([64, 60, 57, 52], 0.28, 1.6)


def healing():
    return melody([72, 76, 79, 84], 0.07, 0.7)


def coin():
    return melody([83, 88], 0.08, 0.6)


def phone():
    return melody([81, 86, 81, 86, 81, 86], 0.07, 0.5) + melody([81, 86, 81, 86, 81, 86], 0.07, 0.5)


def pickup():
    return melody([76, 83], 0.06, 0.4)


def ammo_pickup():
    return add(add(band(noise(0.04, 90), 900, 4200), bell(0.16, 2100, 0.6), gain=0.35), band(noise(0.05, 80), 1200, 5000), at=0.09)


def quest_pickup():
    return melody([74, 79, 86], 0.08, 0.8)


def win():
    return melody([79, 84, 88, 91, 88, 91], 0.07, 0.8)


def hit_mark():
    return add(tone(0.035, 1500, 1100, decay=90), noise(0.012, 400), gain=0.2)


def critical_hit_mark():
    return add(tone(0.05, 1900, 1500, decay=60), tone(0.09, 2850, decay=45), at=0.035, gain=0.7)


def choose_gun():
    return add(add(band(noise(0.04, 90), 700, 3200), tone(0.05, 420, 300, decay=60), gain=0.7), band(noise(0.05, 80), 1500, 5200), at=0.11)


def success():
    return melody([67, 72, 76, 79, 84], 0.13, 1.3)


def failure():
    return melody([67, 63, 60], 0.2, 1.2)


def splash():
    water = band(noise(0.8, 6), 400, 3500)
    return swell(water, 0.13, 0.6)


def swim():
    """Strokes through the water, one after the other."""
    result = [s * 0.25 for s in band(noise(3.4), 250, 1100)]
    for i in range(3):
        stroke = [s * math.sin(math.pi * k / (0.8 * RATE)) ** 2 for k, s in enumerate(band(noise(0.8), 400, 2600))]
        add(result, stroke, at=0.1 + i + random.uniform(-0.05, 0.05), gain=random.uniform(0.8, 1.1))
    return loop(result[:int(3.4 * RATE)], 0.4)


def rain():
    result = [s * 0.6 for s in band(noise(6.5), 900, 6500)]
    add(result, low_pass(noise(6.5), 500), gain=0.5)
    for _ in range(260):
        drop = random.uniform(900, 2600)
        add(result, tone(0.02, drop, drop * 1.3, decay=120), at=random.uniform(0, 6.4), gain=random.uniform(0.05, 0.35))
    return loop(result[:int(6.5 * RATE)])


def thunder():
    result = [s * min(1, i / (0.25 * RATE)) for i, s in enumerate(low_pass(low_pass(noise(5.5, 0.75), 130), 260))]
    for _ in range(7):
        add(result, low_pass(noise(1.2, 4), random.uniform(90, 240)), at=random.uniform(0, 2.6), gain=random.uniform(0.3, 1.1))
    return fade(result, 0.3)


def crickets():
    """Three of them, each with a pace of its own, that fit into the loop."""
    result = [s * 0.03 for s in band(noise(6), 200, 900)]
    for pitch, chirps, gain in ((4150, 7, 1.0), (4520, 5, 0.6), (3880, 9, 0.35)):
        for i in range(chirps):
            for k in range(3):
                add(result, fade(tone(0.032, pitch), 0.012), at=(i + 0.2) * 6 / chirps + k * 0.048, gain=gain * 0.5)
    return result[:6 * RATE]


def water_stream():
    result = add(band(noise(4.5), 500, 2600), low_pass(noise(4.5), 350), gain=0.4)
    for _ in range(130):
        drop = random.uniform(450, 1300)
        add(result, fade(tone(0.04, drop, drop * 1.6), 0.01), at=random.uniform(0, 4.4), gain=random.uniform(0.05, 0.2))
    return loop(result[:int(4.5 * RATE)])


def under_water():
    result = [s * 2 for s in swell(low_pass(low_pass(noise(7), 160), 240), 3.0, 0.4)]
    for _ in range(14):
        bubble = random.uniform(180, 420)
        add(result, fade(tone(0.09, bubble, bubble * 1.6), 0.03), at=random.uniform(0, 6.5), gain=random.uniform(0.02, 0.07))
    return loop(result[:7 * RATE])


def gull():
    result = []
    for i in range(random.randint(2, 4)):
        pitch = random.uniform(1250, 1500)
        cry = add(tone(0.1, pitch * 0.8, pitch, triangle), tone(0.22, pitch, pitch * 0.7, triangle), at=0.1)
        add(result, fade(cry, 0.05), at=i * 0.42)
    return low_pass(result, 2600)


def promenade():
    """The sea some way off, gulls, and people who talk without words."""
    result = [s * 1.2 for s in swell(low_pass(noise(15), 600), 7.0, 0.7)]
    for at in (2.1, 6.4, 10.8):
        add(result, gull(), at=at, gain=random.uniform(0.05, 0.1))
    for _ in range(22):
        low = random.choice([1, 1.7])
        talk = voice(random.uniform(0.15, 0.4), random.uniform(105, 150) * low, random.uniform(95, 130) * low, random.choice(["ao", "ei", "ua", "oe"]))
        add(result, low_pass(talk, 900), at=random.uniform(0, 13.5), gain=random.uniform(0.02, 0.06))
    return loop(result[:15 * RATE])


def works():
    """A machine hall: hum, a press in the distance, now and then a hammer."""
    count = 12 * RATE
    result = [0.2 * math.sin(TAU * 50 * i / RATE) + 0.12 * math.sin(TAU * 100 * i / RATE) + 0.08 * math.sin(TAU * 149 * i / RATE) for i in range(count)]
    add(result, band(noise(12), 120, 700), gain=0.7)
    for i in range(5):
        add(result, add(tone(0.3, 75, 45, decay=12), band(noise(0.5, 9), 500, 2200), at=0.12, gain=0.35), at=0.4 + i * 2.2, gain=0.8)
    for at in (1.7, 2.1, 2.5, 7.9, 8.3):
        add(result, metal_hit(), at=at, gain=0.07)
    return loop(result[:count])


def wind():
    return loop(swell(band(noise(7), 150, 700), 3.0, 0.5))


def city():
    street = low_pass(noise(13), 180)
    result = [s * 3 for s in street]
    for i in range(9):
        passing = low_pass(noise(2.5), 420)
        passing = [s * math.sin(math.pi * k / len(passing)) ** 2 for k, s in enumerate(passing)]
        add(result, passing, at=i * 1.1 + random.random() * 0.5, gain=random.uniform(0.5, 1.4))
    add(result, tone(0.25, 392, decay=1), at=4.3, gain=0.02)
    add(result, tone(0.2, 349, decay=1), at=9.1, gain=0.015)
    return loop(result[:13 * RATE])


def park():
    result = [s * 0.25 for s in swell(band(noise(13), 300, 1600), 6.0, 0.6)]
    for _ in range(16):
        pitch, at = random.uniform(2400, 4200), random.uniform(0.2, 11.5)
        for k in range(random.randint(2, 5)):
            chirp = fade(tone(0.07, pitch, pitch * random.uniform(0.8, 1.25)), 0.02)
            add(result, chirp, at=at + k * 0.11, gain=random.uniform(0.05, 0.16))
    return loop(result[:13 * RATE])


def sea():
    result = swell(low_pass(noise(17), 900), 8.0, 0.85)
    add(result, swell(band(noise(17), 900, 4000), 8.0, 0.95, 0.08), gain=0.35)
    return loop(result)


def lava():
    result = [s * 2 for s in low_pass(noise(9), 120)]
    for _ in range(25):
        add(result, tone(0.12, random.uniform(90, 160), 220, decay=12), at=random.uniform(0, 8.5), gain=0.4)
    for _ in range(60):
        bubble = random.uniform(260, 480)
        add(result, fade(tone(0.1, bubble, bubble * 1.7), 0.03), at=random.uniform(0, 8.5), gain=random.uniform(0.1, 0.4))
    return loop(result[:9 * RATE])


def fire():
    result = add(band(noise(6.5), 60, 420), swell(band(noise(6.5), 300, 1600), 0.31, 0.7), gain=0.25)
    for _ in range(70):
        add(result, band(noise(0.02, 160), 900, 7000), at=random.uniform(0, 6.4), gain=random.uniform(0.3, 1.3))
    return loop(result[:int(6.5 * RATE)])


def electric_spark():
    """Crackles, over a hum that dies away."""
    result = fade(add(tone(0.9, 100, decay=4), tone(0.9, 200, decay=5), gain=0.5), 0.3)
    for _ in range(9):
        add(result, band(noise(0.05, 70), 1800, 9000), at=random.uniform(0, 0.7) ** 1.6, gain=random.uniform(0.6, 1.6))
    return result


def shimmer():
    """Goes round: small bells, far too soft to be rung."""
    result = silence(4)
    for i in range(12):
        add(result, tone(0.9, random.choice((1319, 1568, 1976, 2349)), decay=6), at=i * 0.25 + random.uniform(0, 0.1), gain=random.uniform(0.3, 1))
    return loop(result[: 4 * RATE])


def glider_open():
    """Two wings snap into place, and the jet catches fire."""
    result = add(band(noise(0.06, 60), 500, 2600), band(noise(0.06, 60), 700, 3200), at=0.12)
    return add(result, swell(band(noise(0.9, 2.5), 180, 1400), 0.12, 0.8), at=0.2, gain=0.9)


def glider_engine():
    """Goes round: the roar of a small jet, with its whine."""
    roar = add(band(noise(3.3), 90, 700), band(noise(3.3), 1500, 3200), gain=0.25)
    return loop(add(roar, tone(3.3, 930), gain=0.05)[: int(3.3 * RATE)])


def freewheel():
    """Goes round: the wheels roll by themselves, and tick."""
    result = [s * 0.25 for s in band(noise(1.6), 300, 1500)][: int(1.6 * RATE)]
    for i in range(32):
        add(result, band(noise(0.008, 420), 2500, 7000), at=i * 0.05, gain=1.1)
    return result[: int(1.6 * RATE)]


def song(chords, bass, beat, style):
    """Sixteen bars: soft chords, a bass and a tune over them, made to go round."""
    bars, result = 16, silence(16 * 4 * beat)
    end = len(result)
    scale = [0, 2, 4, 7, 9]
    for bar in range(bars):
        root, chord = bass[bar % len(bass)], chords[bar % len(chords)]
        start = bar * 4 * beat
        for number in chord:
            pad = fade(low_pass(tone(4.4 * beat, note(number), shape=triangle), 1200), 0.5 * beat)
            add(result, pad, at=start, gain=0.10)
        for k in range(8 if style == "fast" else 4):
            length = beat * (0.5 if style == "fast" else 1)
            pluck = low_pass(tone(length, note(root - 24), shape=triangle, decay=5), 500)
            add(result, pluck, at=start + k * length, gain=0.4)
        for k in range(4):
            if k % 2 == 0:
                add(result, tone(0.16, 110, 42, decay=20), at=start + k * beat, gain=0.5)
            else:
                add(result, band(noise(0.12, 35), 1200, 6000), at=start + k * beat, gain=0.18)
            add(result, high_pass(noise(0.04, 120), 5000), at=start + (k + 0.5) * beat, gain=0.10)
        for k in range(8):
            if random.random() < 0.45:
                number = chord[0] + 12 + random.choice(scale)
                add(result, bell(1.4, note(number), 0.25), at=start + k * beat / 2, gain=0.13)
    for i, sample in enumerate(result[end:]):
        result[i] += sample
    return result[:end]


def menu_music():
    return song([[57, 60, 64, 67], [53, 57, 60, 64], [60, 64, 67, 71], [55, 59, 62, 66]], [57, 53, 60, 55], 0.56, "slow")


def beach_radio():
    return song([[60, 64, 67, 71], [57, 60, 64, 67], [62, 65, 69, 72], [55, 59, 62, 65]], [60, 57, 62, 55], 0.5, "slow")


def night_radio():
    return song([[52, 55, 59, 62], [48, 52, 55, 59], [50, 54, 57, 61], [47, 50, 54, 57]], [52, 48, 50, 47], 0.47, "fast")


def engine(firing, cylinders, body, rough, hiss):
    """Goes round without a seam: bursts of exhaust, each cylinder a little different, that ring in the pipe. The block
    rattles higher up, which is what a phone's speaker can play of it."""
    rattle = 500 + 5 * firing
    body = [*body, (rattle, 55, 0.6), (rattle * 1.9, 80, 0.3)]
    period = int(RATE / firing)
    strengths = [random.uniform(1 - rough, 1) for _ in range(cylinders)]
    count = cylinders * max(1, round(firing * 1.5 / cylinders))
    result = silence(period * count / RATE + 0.5 / RATE)[: period * count]
    for i in range(count):
        start = i * period + random.randint(-1, 1) * period // 60
        strength = strengths[i % cylinders]
        rush = low_pass(noise(0.05, 60), 2200)
        for k in range(int(0.12 * RATE)):
            t = k / RATE
            ring = sum(gain * math.sin(TAU * pitch * t) * math.exp(-decay * t) for pitch, decay, gain in body)
            result[(start + k) % len(result)] += strength * (ring + (hiss * rush[k] if k < len(rush) else 0))
    return result


# Firing a second, cylinders, how the pipe rings, how uneven it runs, and how much it hisses.
ENGINES = {
    "Car": (62, 4, [(95, 26, 1), (190, 38, 0.5), (410, 70, 0.2)], 0.25, 0.25),
    "Sport": (84, 6, [(120, 24, 1), (250, 32, 0.7), (560, 55, 0.35), (980, 90, 0.15)], 0.3, 0.35),
    "Heavy": (38, 6, [(58, 18, 1), (130, 30, 0.6), (300, 60, 0.3)], 0.35, 0.5),
    "Motorbike": (72, 2, [(140, 30, 1), (290, 38, 0.7), (720, 70, 0.3)], 0.45, 0.4),
    "Muscle": (50, 8, [(64, 16, 1), (128, 24, 0.9), (270, 45, 0.5), (640, 80, 0.2)], 0.5, 0.3),
}


def gear_engine(name, gear):
    """The higher the gear, the more even it runs, and the more one hears of the air."""
    firing, cylinders, body, rough, hiss = ENGINES[name]
    return engine(firing, cylinders, [(pitch, decay * (1 + gear * 0.04), gain) for pitch, decay, gain in body], rough * 0.85**gear, hiss * (1 + gear * 0.12))


def rotor_engine():
    """Blades that beat the air, over the whine of a turbine."""
    beats, period = 10, int(RATE / 9.5)
    result = [s * 0.4 for s in band(noise(beats * period / RATE), 500, 2600)][: beats * period]
    result += [0.0] * (beats * period - len(result))
    for beat in range(beats):
        push = add(tone(0.16, 92, 44, decay=20), band(noise(0.13, 30), 150, 1100), gain=3.5)
        for i, sample in enumerate(push):
            result[(beat * period + i) % len(result)] += sample * (1 if beat % 3 else 1.15)
    turns = round(640 * len(result) / RATE)
    for i in range(len(result)):
        result[i] += 0.05 * math.sin(TAU * turns * i / len(result)) + 0.03 * math.sin(TAU * turns * 2 * i / len(result))
    return result


def propeller_engine():
    return engine(54, 4, [(74, 16, 1), (148, 26, 0.7), (330, 60, 0.3), (620, 90, 0.12)], 0.3, 0.6)


def bicycle():
    """A chain that runs over its wheels, and tyres on the road."""
    result = [s * 0.5 for s in band(noise(1.6), 300, 1500)]
    for i in range(24):
        add(result, band(noise(0.02, 160), 1800, 6000), at=i * 0.05, gain=random.uniform(0.5, 0.9))
    return loop(result[:int(1.6 * RATE)], 0.4)


def small_engine():
    return engine(70, 4, [(118, 30, 1), (236, 42, 0.55), (520, 75, 0.2)], 0.3, 0.3)


def strong_engine():
    return engine(56, 8, [(78, 20, 1), (156, 30, 0.7), (340, 60, 0.25)], 0.3, 0.3)


def diesel_engine():
    return engine(44, 4, [(66, 20, 1), (150, 34, 0.5), (820, 110, 0.3)], 0.4, 0.6)


def tank_engine():
    """Twelve slow cylinders, and the links of its tracks."""
    result = engine(36, 12, [(46, 14, 1), (104, 26, 0.7), (240, 50, 0.35)], 0.4, 0.7)
    links = 8
    for i in range(links):
        for k, s in enumerate(add(tone(0.06, 900 + 60 * (i % 3), decay=60), band(noise(0.05, 80), 800, 3500))):
            result[(i * len(result) // links + k) % len(result)] += s * 1.2
    return result


def skateboard():
    """Four small wheels on stone, and its joints."""
    result = add(band(noise(2.4), 500, 2400), low_pass(noise(2.4), 260), gain=1.2)
    for i in range(5):
        add(result, low_pass(noise(0.04, 90), 1800), at=i * 0.4, gain=0.9)
        add(result, low_pass(noise(0.04, 90), 1800), at=i * 0.4 + 0.07, gain=0.6)
    return loop(result[:int(2.4 * RATE)], 0.4)


def screech():
    """Tyres that slide: a rough tone that wavers."""
    result = silence(2.4)
    for pitch, gain in ((820, 1.0), (1180, 0.6), (1710, 0.35)):
        phase = 0.0
        for i, wobble in enumerate(low_pass(noise(2.4), 30)):
            phase += TAU * pitch * (1 + 0.9 * wobble) / RATE
            result[i] += gain * math.sin(phase)
    add(result, band(noise(2.4), 700, 2600), gain=1.6)
    return loop(result, 0.4)


def siren():
    """A slow wail, which goes round without a seam: its pitch swings about a whole number of waves."""
    seconds, phase, result = 4, 0.0, []
    for i in range(seconds * RATE):
        phase += TAU * (900 - 290 * math.cos(TAU * i / RATE / seconds)) / RATE
        result.append(triangle(phase) + 0.35 * math.sin(2 * phase) + 0.12 * math.sin(3 * phase))
    return low_pass(result, 2200)


def horn(low=392, high=494):
    """Two notes, short and a little longer."""
    def press(seconds):
        both = add(tone(seconds, low, shape=triangle), tone(seconds, high, shape=triangle))
        return fade(low_pass([max(-1, min(1, s * 1.6)) for s in both], 2600), 0.02)

    return add(add([], press(0.14)), press(0.42), at=0.22)


def crash():
    """A blow, sheet metal that rings and bends, and glass."""
    result = add(tone(0.5, 110, 38, decay=9), low_pass(noise(0.5, 10), 900), gain=1.4)
    for _ in range(7):
        pitch = random.uniform(280, 1500)
        add(result, tone(0.5, pitch, pitch * 0.94, decay=random.uniform(9, 20)), at=random.uniform(0, 0.12), gain=0.22)
    for _ in range(14):
        shard = tone(0.12, random.uniform(2600, 5200), decay=45)
        add(result, shard, at=random.uniform(0.08, 0.7), gain=random.uniform(0.04, 0.13))
    return result


def bump():
    result = add(tone(0.22, 150, 60, decay=18), low_pass(noise(0.18, 26), 1400), gain=1.1)
    return add(result, tone(0.25, random.uniform(380, 620), decay=22), gain=0.2)


def car_door():
    result = add(tone(0.05, 900, 700, decay=70), band(noise(0.04, 90), 900, 4000), gain=0.6)
    add(result, tone(0.22, random.uniform(105, 135), 52, decay=20), at=0.24, gain=1.2)
    return add(result, low_pass(noise(0.14, 34), 900), at=0.24, gain=1.1)


# Weapons

def bang(seconds, depth, body, crack, tail):
    """A thump that falls from a pitch, a crack of noise, and an echo between the houses."""
    result = tone(seconds, depth, depth * 0.35, decay=14)
    add(result, low_pass(noise(seconds, 16), body), gain=2.2)
    add(result, high_pass(noise(0.05, 90), 1500), gain=crack)
    for delay, gain in ((0.09, 0.16), (0.17, 0.09), (0.29, 0.05)):
        add(result, low_pass(noise(tail, 9), body * 0.5), at=delay, gain=gain * 2)
    return result


def pistol():
    return bang(0.22, 190, 2600, 1.1, 0.3)


def silenced():
    """Little more than the slide."""
    return add(band(noise(0.12, 30), 500, 2200), add(high_pass(noise(0.03, 110), 2600), tone(0.05, 900, 700, triangle, 50), gain=0.3), at=0.05, gain=0.6)


def submachine_gun():
    return bang(0.13, 220, 3200, 1.0, 0.16)


def rifle():
    return bang(0.2, 150, 2900, 1.5, 0.3)


def revolver():
    return bang(0.32, 120, 2100, 1.4, 0.45)


def machine_gun():
    return bang(0.14, 130, 2300, 1.3, 0.2)


def minigun():
    return add(bang(0.08, 170, 3600, 1.2, 0.1), tone(0.08, 420, 440, triangle, 20), gain=0.2)


def sniper_rifle():
    return add(bang(0.3, 105, 3400, 2.2, 0.8), band(noise(1.3, 3.5), 300, 1500), at=0.12, gain=0.5)


def tank_gun():
    return add(bang(0.7, 58, 900, 1.0, 1.0), low_pass(noise(1.6, 3), 300), at=0.05, gain=3)


def grenade_launcher():
    return add(tone(0.2, 260, 70, decay=20), add(low_pass(noise(0.12, 32), 900), band(noise(0.04, 90), 1500, 4200), at=0.16, gain=0.5), gain=1.3)


def rope_shot():
    """Air, and a line that runs out."""
    result = add(low_pass(noise(0.1, 35), 1600), tone(0.12, 300, 110, decay=25), gain=0.8)
    for i in range(18):
        add(result, band(noise(0.015, 250), 1500, 5500), at=0.06 + i * 0.022, gain=0.5 * (1 - i / 22))
    return result


def burning():
    """As long as a bottle's fire."""
    return fade([s * math.exp(-0.1 * i / RATE) for i, s in enumerate((2 * fire())[: int(7.6 * RATE)])], 0.4)


def shotgun():
    return add(bang(0.38, 85, 1500, 0.8, 0.5), band(noise(0.07, 60), 900, 3500), at=0.46, gain=0.3)


def laser():
    return add(tone(0.24, 1900, 260, triangle, 12), tone(0.2, 950, 130, decay=14), gain=0.6)


def rocket():
    return add(bang(0.3, 70, 900, 0.4, 0.6), swell(band(noise(1.1, 2.6), 250, 1800), 0.07, 0.3), at=0.05, gain=1.6)


def explosion():
    result = tone(1.2, 75, 24, decay=4)
    add(result, low_pass(noise(1.8, 3.2), 520), gain=3.2)
    add(result, low_pass(noise(0.25, 22), 3000), gain=1.2)
    return add(result, band(noise(1.5, 3), 700, 2600), at=0.15, gain=0.18)


def burst_of_fire():
    return add(low_pass(noise(0.9, 5), 800), band(noise(0.6, 8), 1200, 4000), gain=0.5)


def reload():
    result = band(noise(0.05, 90), 900, 3800)
    add(result, tone(0.04, 1200, 800, decay=80), gain=0.4)
    add(result, band(noise(0.06, 70), 600, 2800), at=0.42, gain=1.1)
    return add(result, band(noise(0.05, 80), 1400, 4500), at=0.72, gain=1.2)


def shells():
    """Two shells into the tube, then the slide."""
    result = []
    for at in (0.0, 0.26):
        add(result, add(band(noise(0.05, 80), 700, 2600), tone(0.05, 640, 480, decay=60), gain=0.5), at=at, gain=0.8)
    add(result, band(noise(0.09, 45), 600, 2800), at=0.58)
    return add(result, band(noise(0.07, 60), 900, 3800), at=0.72, gain=1.2)


def heavy_reload():
    result = add(tone(0.12, 160, 90, decay=30), band(noise(0.09, 50), 500, 2200))
    add(result, grains(0.3, 9, 1200, 4200), at=0.2, gain=0.6)
    return add(result, add(tone(0.14, 190, 90, decay=28), band(noise(0.06, 70), 900, 3600)), at=0.68, gain=1.2)


def ratchet():
    result = []
    for i in range(9):
        add(result, add(band(noise(0.02, 200), 1500, 5000), tone(0.03, 760 + 25 * i, decay=90), gain=0.6), at=i * 0.055)
    return add(result, metal_hit(), at=0.62, gain=0.8)


def armor():
    """Cloth, a strap and a buckle."""
    result = grains(0.4, 45, 900, 4200)
    return add(add(result, low_pass(noise(0.12, 30), 500), at=0.42, gain=1.2), band(noise(0.04, 90), 1600, 5200), at=0.5, gain=0.8)


def throw():
    return [s * math.sin(math.pi * i / (0.32 * RATE)) ** 2 for i, s in enumerate(band(noise(0.32), 300, 1300))]


def flame():
    return loop(swell(add(low_pass(noise(2.6), 700), band(noise(2.6), 1400, 3200), gain=0.3), 0.13, 0.35), 0.4)


def freeze():
    return loop(swell(add(high_pass(noise(2.6), 2600), tone(2.6, 1500, 1500), gain=0.05), 0.2, 0.3), 0.4)


def dance():
    result = silence(2.4)
    for i, number in enumerate([57, 64, 69, 64, 60, 67, 72, 67] * 2):
        add(result, tone(0.14, note(number), shape=triangle, decay=9), at=i * 0.15)
    return result[:int(2.4 * RATE)]


def gravity_hold():
    return loop(swell(add(tone(2.4, 110, 110), add(tone(2.4, 165.5, 165.5, triangle), tone(2.4, 663, 663, triangle)), gain=0.5), 0.16, 0.45), 0.4)


def beam():
    return loop(swell(add(tone(2.4, 220, 220, triangle), add(tone(2.4, 883, 883), high_pass(noise(2.4), 3200), gain=0.15), gain=0.4), 0.08, 0.3), 0.4)


def impulse():
    return add(tone(0.45, 240, 38, triangle, 8), add(tone(0.2, 1400, 300, decay=16), low_pass(noise(0.3, 14), 900), gain=1.4), gain=0.8)


def gravity_throw():
    return add(tone(0.5, 420, 50, triangle, 7), low_pass(noise(0.4, 9), 700), gain=1.2)


def metal_hit():
    return add(bell(0.5, 1320, 0.8), high_pass(noise(0.04, 120), 2500), gain=0.8)


def spring():
    return add(tone(0.5, 140, 620, triangle, 5), tone(0.5, 284, 1250, decay=8), gain=0.5)


def metro_train():
    """Comes out of the tunnel, brakes and opens its doors."""
    count = int(3.6 * RATE)
    rumble = add(low_pass(noise(3.6), 140), band(noise(3.6), 200, 900), gain=0.25)
    result = [s * 4 * math.sin(math.pi * min(1, i / count * 1.05)) ** 0.8 for i, s in enumerate(rumble)]
    for i in range(14):
        add(result, low_pass(noise(0.07, 50), 500), at=0.2 + i * (0.14 + i * 0.005), gain=1.4)
    add(result, fade(tone(1.3, 2300, 1900), 0.5), at=2.2, gain=0.04)
    add(result, band(noise(0.6, 6), 1500, 6000), at=3.5, gain=0.5)
    add(result, bell(0.5, 660, 0.5), at=3.7, gain=0.35)
    return add(result, bell(0.7, 523, 0.6), at=4.0, gain=0.35)


SOUNDS = {
    **{f"{kind}{i}": make for i in (1, 2, 3) for kind, make in {
        "Step": step, "GrassStep": grass_step, "SandStep": sand_step, "WaterStep": water_step, "MetalStep": metal_step,
        "WoodStep": wood_step}.items()},
    **{f"{kind}{i}": make for i in (1, 2) for kind, make in {
        "Landing": landing, "BulletInBody": bullet_in_body, "WoodHit": wood_hit, "MetalHit": metal_hit, "Crash": crash,
        "BodyFall": body_fall, "Bump": bump, "CarDoor": car_door, "Punch": punch}.items()},
    "LaserInBody": laser_in_body, "Chest": chest, "AmmoPickup": ammo_pickup, "QuestPickup": quest_pickup, "Win": win,
    "HitMark": hit_mark, "CriticalHitMark": critical_hit_mark, "ChooseGun": choose_gun, "Swim": swim, "Rain": rain,
    "Thunder": thunder, "Crickets": crickets, "UnderWater": under_water, "WaterStream": water_stream, "Promenade": promenade, "Works": works,
    "SmallEngine": small_engine, "StrongEngine": strong_engine, "DieselEngine": diesel_engine, "TankEngine": tank_engine,
    "Skateboard": skateboard, "Revolver": revolver, "Silenced": silenced, "Beam": beam, "Impulse": impulse, "MachineGun": machine_gun, "Minigun": minigun,
    "SniperRifle": sniper_rifle, "TankGun": tank_gun, "GrenadeLauncher": grenade_launcher, "RopeShot": rope_shot,
    "Ratchet": ratchet, "Armor": armor, "Burning": burning, "Shells": shells, "HeavyReload": heavy_reload, "DeepHorn": lambda: horn(311, 392),
    "HighHorn": lambda: horn(440, 523),
    "MetroTrain": metro_train,
    "Spring": spring,
    "Pistol": pistol, "SubmachineGun": submachine_gun, "Rifle": rifle,
    "Shotgun": shotgun, "Laser": laser, "Rocket": rocket, "Explosion": explosion, "BurstOfFire": burst_of_fire,
    "Reload": reload, "Throw": throw, "Flame": flame, "Freeze": freeze, "Dance": dance, "GravityHold": gravity_hold,
    "GravityThrow": gravity_throw, "Horn": horn,
    **{f"{name}Engine{gear or ''}": lambda name=name, gear=gear: gear_engine(name, gear)
       for name, gears in (("Car", 7), ("Sport", 5), ("Heavy", 6), ("Motorbike", 6), ("Muscle", 7)) for gear in range(gears)},
    "Bicycle": bicycle, "Screech": screech, "Siren": siren,
    "RotorEngine": rotor_engine, "PropellerEngine": propeller_engine,
    "Button": button, "Tab": tab, "Swing": swing,
    "GruntMan": grunt_man, "GruntWoman": grunt_woman, "TauntMan": taunt_man, "TauntWoman": taunt_woman,
    "ScreamMan1": scream_man, "ScreamMan2": scream_man, "ScreamWoman1": scream_woman, "ScreamWoman2": scream_woman,
    "Order": order, "OrderWoman": order_woman,
    **{f"Groan{i}": groan for i in (1, 2, 3)}, "Spit": spit, "Acid": acid, "Heartbeat": heartbeat, "Breath": breath, "Death": death, "Healing": healing,
    "Coin": coin, "Phone": phone, "Pickup": pickup, "Success": success, "Failure": failure, "Splash": splash, "Wind": wind,
    "City": city, "Park": park, "Sea": sea, "Lava": lava, "Evening Pier": menu_music, "Salt and Sun": beach_radio,
    "Neon Coast": night_radio, "Fire": fire, "ElectricSpark": electric_spark, "Shimmer": shimmer, "GliderOpen": glider_open,
    "GliderEngine": glider_engine, "Freewheel": freewheel,
}


# These end where they begin.
GO_ROUND = {
    "Freewheel", "Shimmer", "Screech", "Siren", "Bicycle", "Skateboard", "Flame", "Freeze", "Dance", "Beam", "GravityHold", "Swim", "Fire", "Wind", "Rain",
    "Crickets", "UnderWater", "WaterStream", "Promenade", "Works", "City", "Park", "Sea", "Lava", "Evening Pier", "Salt and Sun", "Neon Coast"}


LOUDNESS = 0.2  # of each sound where it is loudest; how loud a thing is in the city stands in Sources/
MOST_DRIVE = 2  # times the full scale to which short sounds are driven for that; their peaks are rounded off


def loudness(samples):
    """Of the loudest 0.4 seconds, as one hears them from a phone: little bass, and more of the upper middle."""
    heard = high_pass(high_pass(samples, 150), 150)
    heard = [s + 0.6 * bright for s, bright in zip(heard, high_pass(heard, 1500))]
    powers, length = [0.0], int(0.4 * RATE)
    for sample in heard + [0.0] * (length - len(heard)):
        powers.append(powers[-1] + sample * sample)
    return math.sqrt(max(end - start for start, end in zip(powers, powers[length:])) / length)


def round_off(sample):
    """Bends what is above 0.6 so that nothing reaches 1."""
    above = abs(sample) - 0.6
    return sample if above <= 0 else math.copysign(0.6 + 0.4 * math.tanh(above / 0.4), sample)


def save(name, samples):
    middle = sum(samples) / len(samples)
    samples = [s - middle for s in samples]
    gain = min(LOUDNESS / loudness(samples), MOST_DRIVE / max(map(abs, samples)))
    data = array.array("h", (int(round_off(s * gain) * 26000) for s in samples))
    with tempfile.NamedTemporaryFile(suffix=".wav") as file:
        with wave.open(file.name, "wb") as out:
            out.setparams((1, 2, RATE, len(data), "NONE", ""))
            out.writeframes(data.tobytes())
        subprocess.run(["sox", "-R", file.name, "-C", "4", str(FOLDER / f"{name}.ogg")], check=True)


for sound, make in SOUNDS.items():
    if len(sys.argv) == 1 or sound in sys.argv[1:]:
        random.seed(sound)
        samples = make()
        save(sound, samples if sound in GO_ROUND or "Engine" in sound else fade(samples))
