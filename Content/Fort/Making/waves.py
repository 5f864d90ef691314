#!/usr/bin/env python3
"""Writes Fort/Waves: who comes out of the vaults in each wave. Each asks for something else; after the last comes the first again,
of the dead who have grown stronger meanwhile. Run it after any change here."""
import json
import os
import shutil

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../Waves")

SLOW, FAST, BURST, LAUNCH = "ZombieChaseAndAttack", "ChaseAndAttackPlayer", "ZombieChaseAndExplode", "ChaseAndAttackWithLauncher"
KINDS = {  # how they behave, and their health
    "Man1": (SLOW, 60), "Woman1": (SLOW, 50), "Man2": (SLOW, 80), "Woman2": (FAST, 35), "Fat": (BURST, 70), "Spit": (LAUNCH, 45), "Man3": (LAUNCH, 240)}
HEALTH = [[0, 0.5], [4, 0.7], [10, 1.1], [20, 2.2], [30, 5], [50, 25]]  # times that, by wave

# Each wave is a list of groups, one after the other. Those of a group come in any order.
WAVES = [
    [{"Man1": 3}],
    [{"Man1": 2, "Woman1": 3}],
    [{"Woman2": 4}],  # they run
    [{"Man1": 4, "Man2": 2}, {"Fat": 3, "Woman1": 3}],  # whoever shoots the fat ones in time fells the others with them
    [{"Spit": 3}, {"Woman1": 4, "Spit": 2}],  # find cover
    [{"Man3": 1, "Man1": 5}, {"Man2": 4}],  # the first large one
    [{"Fat": 6}, {"Woman2": 4, "Fat": 3}],  # keep away from them
    [{"Spit": 4, "Man2": 6}, {"Woman2": 3, "Spit": 2}],
    [{"Man1": 9, "Woman1": 8, "Man2": 5}],  # all at once
    [{"Man3": 2, "Woman2": 4}, {"Spit": 4, "Fat": 4, "Man2": 6}],
]
ROUNDS = [1.0, 1.7]  # there are so many times more in the second ten


def block(kind, count):
    behaviour, health = KINDS[kind]
    modifier = {"class": "WaveNpcModifier", "defaultHp": health, "multiplierByWave": HEALTH}
    return {"npcName": "Zombie/" + kind, "behaviourType": behaviour, "count": count, "modifier": modifier}


shutil.rmtree(FOLDER, ignore_errors=True)
os.makedirs(FOLDER)
for i, (more, wave) in enumerate([(more, wave) for more in ROUNDS for wave in WAVES]):
    groups = [{"isRandom": True, "blocks": [block(kind, round(count * more)) for kind, count in group.items()]} for group in wave]
    with open(f"{FOLDER}/{i + 1}.json", "w") as file:
        file.write("// Made by Fort/Making/waves.py\n" + json.dumps({"class": "SpawnData", "blocks": groups}) + "\n")
