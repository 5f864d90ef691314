#!/usr/bin/env python3
"""Writes ../Databases/NPCs.json: who lives in the city. Run it after changing anything here."""
import json
import os
import sys

FOLDER = os.path.dirname(os.path.abspath(__file__))
sys.path.append(os.path.join(FOLDER, "../Databases"))
from entries import lines

FIST = [{"weaponName": "NPCWeapon/Fist"}]
ROOM_AHEAD = [0.3, 1, 0.5]  # half of what passers-by want free before them; wider ones get stuck in narrow places


# What the player finds of them, and how likely.
DROPPED = {"Glock": ("G71", 0.2), "Revolwer": ("Bull", 0.25), "BOSS/Revolwer": ("Bull", 1), "T4": ("T4", 0.15), "AK-47": ("MA", 0.15), "RocketLauncher": ("RocketLauncher", 0.12)}


def armed(gun, manner="ChaseAndDistanceAttack"):
    """With a gun. Long ones are held in both hands."""
    clips = "/Human/OnFoot" if gun in ("Glock", "Revolwer", "BOSS/Revolwer") else "/Weapons/RifleClips"
    return {"usedWeapons": [{"weaponName": "NPCWeapon/" + gun}, *FIST], "preferedBehaviour": manner, "smartOverrideAnimator": clips}


def spoils(kind, gun):
    """The list of what somebody leaves behind, with his gun."""
    with open(os.path.join(FOLDER, kind + ".json")) as file:
        comment, text = file.read().split("\n", 1)
    thing, chance = DROPPED[gun]
    one = {"minValue": 1, "maxValue": 1}
    loots = [*json.loads(text)["loots"], {"lootType": "Pickup/Weapon/" + thing, "amount": one, "count": one, "chanceArea": [0, chance]}]
    os.makedirs(os.path.join(FOLDER, "Armed"), exist_ok=True)
    with open(os.path.join(FOLDER, "Armed", kind + thing + ".json"), "w") as file:
        file.write(comment + " Made by make-people.py with a gun.\n" + json.dumps({"class": "LootInfo", "loots": loots}, indent=1) + "\n")
    return f"/NPC/Armed/{kind}{thing}"


WOMEN = ("Alma", "Dora", "Farah", "Greta", "Ida", "Jo", "Lena", "Mei", "Nora", "Ola", "PoliceWoman", "Rocker", "Rosa")


def voice(look, taunt):
    who = "Woman" if look in WOMEN else "Man"
    return {"vocalizeHit": "NPC/Vocalize/Hit/" + who, "vocalizeTaunt": f"NPC/Vocalize/{'Agressive' if taunt else 'Coward'}/{who}"}


def npc(name, look, taunt=False, **more):
    gun = more.get("usedWeapons", FIST)[0]["weaponName"].split("/", 1)[1]
    if gun in DROPPED:
        more["lootInfo"] = spoils(more.get("lootInfo", "/NPC/Spoils").split("/")[-1], gun)
    return {"class": "NPCInfo", "npcName": name if "/" in name else "NPC/" + name, "modelPrefab": "/Human/People/" + look,
            "ragdollPrefab": "/Human/People/Falling" + look, "specialRagdollsPrefab": "/NPC/Corpses",
            "animatorAvatar": "/Human/Avatar", "lootInfo": "/NPC/Spoils" if taunt or "fraction" in more else "/NPC/Purse", "npcShootOffset": [0, 1.2, 0],
            "sensorHalfExtends": ROOM_AHEAD, "usedWeapons": FIST, "smartOverrideAnimator": "/NPC/Boxer", **voice(look, taunt), **more}


RISES = 0.3  # whoever was knocked down lies for some three seconds: nobody likes to wait for an opponent


def civilian(name, look, *habits, **more):
    """Habits are ways to walk and stand in the street, which change from time to time."""
    return npc(name, look, **{"maxHealth": 60, "equilibriumRegeneration": RISES, "waitingAnimType": "LookAround", "preferedIconType": "None", "animationSetIdList": ["Standard", *habits], **more})


def friend(name, *habits):
    """Quests begin and end with him, in his own clothes."""
    return npc("NPC/QuestActors/" + name, name, preferedBehaviour="QuestActor1", preferedIconType="None", animationSetIdList=["Standard", *habits])


BOXES = {"preferedBehaviour": "ChaseAndAttackClosestEnemy"}


LAUNCHES = armed("RocketLauncher", "/NPC/Behaviours/LaunchRockets")


def gangster(name, look, health, manner=BOXES):
    return npc(name, look, **{"taunt": True, "fraction": "Gangster", "maxHealth": health, "equilibriumRegeneration": RISES, "startPriority": 1,
                                "animationSetIdList": ["Gangster", "Smoke_3", "Smoke_4"], **manner})


def policeman(name, health, resistance, manner=BOXES, look="Police"):
    return npc(name, look, **{"fraction": "Police", "lootInfo": "/NPC/PoliceSpoils", "maxHealth": health, "equilibriumResistance": resistance, "equilibriumRegeneration": RISES, "startPriority": 2,
                                  "preferedIconType": "PoliceMan", "vocalizeTaunt": "NPC/Vocalize/Cop" + ("Woman" if look in WOMEN else ""), "waitingAnimType": "LookAround", **manner})


def soldier(name, manner):
    return npc(name, "Soldier", **{"fraction": "Army", "maxHealth": 140, "equilibriumResistance": 0.5, "equilibriumRegeneration": 0.25,
                                   "vocalizeTaunt": "NPC/Vocalize/Cop", "startPriority": 3, "waitingAnimType": "LookAround", **manner})


def undead(name, look, health, *weapons, **manner):
    """Those who can spit or launch acid do so from afar."""
    behaviour = "ChaseAndAttackWithLauncher" if weapons else "ZombieChaseAndAttack"
    return npc("Zombie/" + name, look, **{
        "fraction": "Undead", "lootInfo": "/NPC/GraveGoods", "usedWeapons": [{"weaponName": "ZombieWeapon/" + weapon} for weapon in (*weapons, "Fist")],
        "smartOverrideAnimator": "/NPC/Groping", "vocalizeHit": "NPC/Vocalize/Zombie", "vocalizeTaunt": "NPC/Vocalize/Zombie", "maxHealth": health, "startPriority": 1, "preferedBehaviour": behaviour, **manner})


PEOPLE = [
    civilian("DefaultNPC", "Bruno"),
    civilian("DefaultCowardNPC", "Emil"),
    civilian("SimpleMan1", "Bruno", "Phone", "Phone_2"),
    civilian("SimpleWoman1", "Alma", "Phone_2", "Phone_1"),
    civilian("SimpleWoman2", "Dora", "Phone_1", "Phone_4"),
    civilian("UrbanMan1", "Chidi", "Phone_1", "Phone_3"),
    civilian("UrbanMan2", "Worker", "Smoke", "Smoke_1"),
    civilian("OldMan1", "Emil", "Smoke_2"),
    civilian("OldWoman1", "Farah", "Phone_3"),
    friend("Ola"),
    friend("Simon"),
    friend("Rosa"),
    friend("Jackson"),
    friend("Jo", "Phone_2"),
    friend("Soma"),
    civilian("FatMan2", "Bert", "Smoke_2", maxHealth=90),
    # They don't run away.
    civilian("SimpleMan3WithGun", "Viktor", "Smoke_1", **armed("Glock")),
    civilian("SimpleWoman1WithGun", "Ida", "Phone_4", **armed("Glock")),
    civilian("SimpleWoman2WithGun", "Nora", "Phone_1", **armed("Glock")),
    civilian("OldWomanWithGun", "Greta", **armed("Revolwer")),
    civilian("FatMan1", "Jonas", "Phone_5", "Phone_1"),
    civilian("Asian1", "Mei", "Phone_1", "Phone_5"),
    civilian("Asian2", "Lena", "Phone_2", "Phone_4"),
    civilian("BodyBuilder1", "Kofi", "Boxer"),
    civilian("BottleMan", "Ole", "Smoke_1", "Smoke_5"),
    gangster("Boxer1", "Gangster", 60, {**BOXES, "animationSetIdList": ["Boxer", "Gangster"]}),
    gangster("NPC/Tutorial/QuestNPC", "Gangster", 10),
    gangster("NPC/Tutorial/QuestNPC2", "Tariq", 15),
    gangster("BlackGangster1", "Leon", 55),
    gangster("BlackGangster2", "Otis", 85),
    gangster("BlackGangster3", "Tariq", 60, armed("Glock")),
    gangster("Mafia1", "Dealer", 45),
    gangster("Mafia2", "Rocker", 55),
    policeman("Police1Weak", 55, 0.1),
    policeman("Police1Normal", 75, 0.3),
    policeman("Police2Weak", 50, 0.1, look="PoliceWoman"),
    policeman("Police2Normal", 70, 0.3, look="PoliceWoman"),
    policeman("Police2Strong", 95, 0.4, armed("Glock"), look="PoliceWoman"),
    gangster("UrbanMan3", "Dealer", 60, armed("Glock")),
    gangster("BossMaf", "Rocker", 110, armed("BOSS/Revolwer")),
    policeman("Police1Strong", 100, 0.5),
    policeman("PoliceStrongDistanceAttack", 100, 0.3, armed("Glock")),
    policeman("PoliceSwat1", 130, 0.5, armed("T4"), look="Trooper"),
    policeman("PoliceWithLaucher", 90, 0.5, LAUNCHES, look="Trooper"),
    soldier("Soldier1", BOXES),
    soldier("Soldier2", armed("AK-47")),
    soldier("Soldier3", armed("AK-47-Accurate")),
    soldier("SoldierWithLauncher", LAUNCHES),
    undead("Man1", "Undead", 60),
    undead("Man2", "UndeadWorker", 80),
    undead("Woman1", "UndeadBride", 50),
    undead("Woman2", "UndeadRunner", 35, preferedBehaviour="ChaseAndAttackPlayer"),
    undead("Man3", "UndeadGunner", 240, "AcidLauncher", equilibriumResistance=0.8),
    undead("Spit", "UndeadSpitter", 45, "Spit"),
    undead("Fat", "UndeadGlutton", 70, preferedBehaviour="ZombieChaseAndExplode"),
]


with open(os.path.join(FOLDER, "../Databases/NPCs.json"), "w") as file:
    file.write("// Who lives in the city. Written by NPC/make-people.py.\n{\n    \"class\": \"NPCDatabase\",\n    \"entities\": [\n")
    file.write(",\n".join(lines(entry, 118) for entry in PEOPLE) + "\n    ]\n}\n")
