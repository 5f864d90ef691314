#!/usr/bin/env python3
"""Writes Vehicles.json: what each kind of vehicle costs, stands and sounds like. Run it after any change here."""
import os

from entries import lines

HERE = os.path.dirname(os.path.abspath(__file__))

# How many recordings there are of an engine, one for each gear: the first for reverse.
RECORDINGS = {"Variant1": 7, "Variant2": 5, "Variant3": 6, "Variant4": 6, "Variant5": 7}
PITCHES = [(0.55, 1.2), (0.55, 0.65), (0.55, 1.5), (0.6, 1.54), (0.65, 1.58), (0.7, 1.62), (0.75, 1.66)]  # reverse, neutral, first...

DRIVER = {"gotoVehiclePlayerAnimator": "/Human/ToCar", "inVehiclePlayerAnimator": "/Human/AtWheel", "defaultInVehicleNPCAnimator": "/Human/InCar"}
COMMON = {"damageEffectParametrs": "/Vehicles/Damage"}


def vehicle(kind, key, model, size, price=None, title=None):
    """price: money, from which level, and what its delivery costs. What nobody sells has none."""
    ware = {"shopCategory": "UnsaleableVehicle"}
    if price:
        money, level, order = price
        ware = {"shopCategory": "SaleableVehicle", "shopModel": f"/Shop/Shelf/{model}", "icon": f"/Shop/Icons/{model}.png", "descriptionKey": "Vehicle/Description",
                "currencyPrice": money, "lvlRequier": level, "orderCurrencyPrice": order}
    return {"class": kind + "Info", "vehicleName": "Vehicle/" + key, "titleKey": "Vehicle/" + (title or key), "model": "/Vehicles/Models/" + model,
            "destroyedModel": "/Vehicles/Wrecks/" + model, "vehicleDimensions": size, **DRIVER, **COMMON, **ware}


def gear_sounds(engine, gears):
    if engine not in RECORDINGS:
        recordings = [f"Car/Engine/{engine}"] * gears
    else:
        spare = max(0, gears - RECORDINGS[engine])
        recordings = [f"Car/Engine/{engine}/G{max(0, gear - spare) + 1}" for gear in range(gears)]
    return [{"sound": sound, "pitchMin": low, "pitchMax": high, "pitchChangeSpeed": 2.5, "pitchCurve": [[0, 0], [1, 1]]} for sound, (low, high) in zip(recordings, PITCHES)]


def feelers(size):
    """What the driver looks at: right before him, and as far as he needs to stop."""
    half, nose = round(size[0] / 2, 3), size[2] / 2
    low, high = 0.3, size[1]  # a van doesn't fit below the tail of a helicopter

    def box(x, ahead, width, depth):
        return {"offset": [round(x, 3), round((low + high) / 2, 3), round(nose + ahead, 3)], "halfExtends": [width, round((high - low) / 2, 3), depth]}

    return {"fullStopForwardSensor": box(0, 0.9, half, 0.8), "fullStopLeftSensor": box(-half - 0.08, 0.9, 0.15, 0.8), "fullStopRightSensor": box(half + 0.08, 0.9, 0.15, 0.8),
            "decelerationForwardSensor": box(0, 5.6, half, 4.2)}


def car(key, model, size, colours, mass, health, speeds, engine, price=None, gears=6, **more):
    """speeds: of the traffic and at most, in kilometres an hour."""
    traffic = f"Car/Engine/{engine}" + ("/Traffic" if engine in RECORDINGS else "")
    return {**vehicle("Car", key, model, size, price), "prototype": "Car", "vehicleColors": colours.split(), "mass": mass, "defaultHealth": health, "minSpeedLimit": speeds[0], "maxSpeedLimit": speeds[1],
            "compression": 0.5,  # the springs of one that stands are pushed in half way
            "brakeSound": "Car/Brake", "trafficEngineSound": traffic, **feelers(size), "gearSoundSettings": gear_sounds(engine, gears), **more}


FALLS_AT = 10.0  # metres a second against a wall; people whom he hits fall from there on, too


def motorbike(*details, **more):
    mass = details[4]
    return car(*details, **{"prototype": "Moto", "allowedToEnterForPedestrians": False, "gotoVehiclePlayerAnimator": "/Human/ToBike", "inVehiclePlayerAnimator": "/Human/OnMotorbike",
                            "defaultInVehicleNPCAnimator": "/Human/Rider", "hidePlayerHat": False,
                            "dropRagdollImpulseThreshold": FALLS_AT * mass, "dropRagdollNPCIfDie": True, "explosionForceMultiplier": 0.4, **more})


def tank(key, colour, guns, price=None, model="Tank", title=None):
    return {**vehicle("Tank", key, model, [3.3, 2.4, 5.6], price, title), "prototype": "Tank", "preferedBehaviourType": "PoliceTank", "allowedToEnterForPedestrians": False, "kindred": "Army",
            "vehicleColors": [colour], "hidePlayerModelInVehicle": True, "mass": 20000, "defaultHealth": 2500, "minSpeedLimit": 40, "maxSpeedLimit": 55, "trafficEngineSound": "Car/Engine/Tank",
            "explosionForceMultiplier": 0.2, "ignoreAerostat": True, "brakeSound": "None", **armed(*guns),
            "gearSoundSettings": [{"sound": "Car/Engine/Tank", "pitchMin": 0.5, "pitchMax": 1.1, "pitchChangeSpeed": 1.2, "pitchCurve": [[0, 0], [1, 1]]}]}


def armed(main, second=None):
    more = {"secondGunAvailable": True, "secondGunWeaponName": "Weapon/Vehicle/" + second} if second else {}
    return {"mainGunAvailable": True, "mainGunWeaponName": "Weapon/Vehicle/" + main, **more}


POLICE = {"kindred": "Police", "isCanParking": False, "preferedBehaviourType": "PoliceCar"}
FLIES = {"explosionForceMultiplier": 0.3, "ignoreAerostat": True}

VEHICLES = [
    car("Car/Cadilo", "Sedan", [1.8, 1.45, 4.5], "Tranquil Secure Wisdom Cheer Nature Warm Intense", 1350, 300, (85, 120), "Variant1", (6000, 3, 200)),
    car("Car/BeachCar", "Hatchback", [1.74, 1.5, 3.8], "Exciting Cheer Love Tranquil Secure", 1050, 250, (80, 110), "Small", (4000, 2, 150)),
    car("Car/Jhevrole", "Sport", [1.94, 1.2, 4.3], "Impulse VipDonatelloSport Cheer RedOdyssey", 1250, 280, (120, 175), "Variant2", (22000, 7, 400), gears=7),
    car("Car/Audi", "Estate", [1.8, 1.55, 4.5], "Intense Nature Wisdom Secure Wealth", 1500, 330, (85, 125), "Variant1", (7500, 3, 200)),
    car("Car/Chevrole", "Muscle", [1.92, 1.4, 4.7], "Impulse Intense Warm RedOdyssey", 1600, 350, (100, 160), "Variant5", (16000, 6, 350), gears=7),
    car("Car/BMW", "Coupe", [1.84, 1.35, 4.4], "Wisdom Intense Royalty Secure", 1400, 300, (100, 150), "Variant1", (13000, 5, 300), gears=7),
    car("Car/BMW2", "Convertible", [1.84, 1.25, 4.4], "Love Cheer Tranquil Exciting", 1350, 270, (95, 145), "Variant1", (14000, 5, 300), gears=7),
    car("Car/Jeep", "Jeep", [1.84, 2, 4.1], "Nature Warm Wealth Cheer", 1800, 450, (80, 115), "Strong", (11000, 4, 250)),
    car("Tutorial/Car/QuestCarDodge", "OldTimer", [1.84, 1.55, 4.95], "Tranquil Love Wealth Cheer", 1700, 350, (70, 105), "Diesel", (5000, 2, 150)),
    car("Car/Taxi", "Taxi", [1.8, 1.6, 4.5], "Cheer", 1400, 300, (85, 120), "Diesel"),
    car("Car/Ambulance", "Ambulance", [1.92, 2.15, 4.95], "VipDonatelloSport", 2200, 500, (85, 120), "Diesel"),
    car("Car/Police/Police", "Police", [1.8, 1.6, 4.5], "PoliceColor", 1500, 400, (110, 145), "Strong", gears=7, **POLICE),
    car("Car/Police/Police2", "Interceptor", [1.92, 1.5, 4.75], "PoliceColor", 1650, 450, (120, 165), "Variant5", gears=7, **POLICE),
    car("Car/Police/JeepWithLights", "PoliceJeep", [1.84, 2.1, 4.1], "PoliceColor", 1900, 600, (100, 130), "Strong", **POLICE, **armed("VehicleGrenadeLauncher")),
    car("Car/Pickup", "Pickup", [1.92, 2.05, 4.95], "Wisdom Secure Warm Royalty", 1900, 400, (70, 95), "Strong", (9000, 4, 250)),
    car("Car/Van", "Van", [1.92, 2.05, 4.95], "Wisdom", 2100, 400, (70, 95), "Diesel"),
    car("Car/VanDravburger", "Truck", [2.4, 3.4, 7.2], "Exciting Secure Nature Warm", 7500, 800, (60, 85), "Variant3", rearOffset=5.1, explosionForceMultiplier=0.8, isCanParking=False),
    car("Special/TruckRamp", "RampTruck", [2.7, 2.9, 8.5], "Exciting Warm", 6500, 900, (65, 95), "Variant3", (18000, 5, 500), rearOffset=6.4, explosionForceMultiplier=0.8, isCanParking=False),
    motorbike("Moto/Sport", "Motorbike", [0.8, 1.1, 2.1], "Impulse Intense VipDonatelloSport Nature", 220, 120, (120, 165), "Variant4", (8000, 4, 200)),
    motorbike("Moto/Chopper", "Chopper", [0.9, 1.2, 2.5], "Impulse Warm Royalty Intense", 310, 180, (95, 130), "Variant5", (7000, 4, 200),
              inVehiclePlayerAnimator="/Human/OnChopper", defaultInVehicleNPCAnimator="/Human/ChopperRider"),
    motorbike("Moto/Bike", "Scooter", [0.7, 1.1, 1.9], "Tranquil Love Cheer Exciting", 120, 90, (50, 75), "Small", (1500, 1, 80),
              defaultInVehicleNPCAnimator="/Human/ScooterRider"),
    motorbike("Moto/Bicycle", "Bicycle", [0.6, 1.1, 1.8], "Nature Love Cheer Tranquil", 85, 60, (30, 45), "Small", (500, 1, 50),
              prototype="Bicycle", inVehiclePlayerAnimator="/Human/OnBicycle", invulnerable=True, isAbleToJump=True, jumpForce=0.5, brakeSound="None",
              trafficEngineSound="Bicycle/Chain", explosionForceMultiplier=0.2,
              gearSoundSettings=[{"sound": "Bicycle/" + sound, "pitchMin": 0.3, "pitchMax": 1.5, "pitchChangeSpeed": 2.5, "pitchCurve": [[0, 0], [1, 1]]}
                                 for sound in ("Chain", "Chain", "Ride", "Chain", "Chain")]),
    tank("Special/Tank", "Nature", ("AbramsGun", "AbramsMiniGun"), (40000, 15, 1000)),
    tank("Special/PinkiTank", "Love", ("HelicopterLauncher", "AbramsMiniGun"), (30000, 12, 800), model="PigTank"),
    # Its shells leave one who stands upright a second chance.
    tank("Special/PoliceTank", "Nature", ("PoliceTankMainGun", "AbramsMiniGun"), title="Special/Tank"),
    {**vehicle("Helicopter", "Special/HelicopterShark", "Helicopter", [2.6, 3, 8.6], (30000, 12, 600)), "prototype": "Heli", "mass": 1800, "defaultHealth": 900,
     "bladeSound": "Helicopter/Blades", **FLIES, **armed("HelicopterMachineGun", "HelicopterLauncher")},
    {**vehicle("Helicopter", "Special/PoliceHelicopter", "PoliceHelicopter", [2.6, 3, 8.6]), "prototype": "Heli", "kindred": "Police", "mass": 1800, "defaultHealth": 450,
     "bladeSound": "Helicopter/Blades", "vehicleColors": ["PoliceColor"], **FLIES, **armed("NPCHelicopterMachineGun"), "playerCantUseVehicle": True},
    {**vehicle("Aircraft", "Special/Aircraft", "Aircraft", [9.4, 2.4, 7], (25000, 11, 500)), "descriptionKey": "Vehicle/Special/Aircraft/Description", "prototype": "Aircraft", "mass": 900, "defaultHealth": 500, "minSpeedLimit": 95, "maxSpeedLimit": 130,
     "engineSound": "Car/Engine/Propeller", **FLIES, **armed("HelicopterMachineGun")},
]

# Only riders fall off once they are dead. In a cabin a loose body would lie hidden from the camera.
for entry in VEHICLES:
    if entry["prototype"] not in ("Moto", "Bicycle"):
        entry["ragdollDelayAfterDeathInVehicle"] = -1

with open(os.path.join(HERE, "Vehicles.json"), "w") as file:
    file.write("// Written by make-vehicles.py.\n{\n    \"class\": \"VehicleDatabase\",\n    \"entities\": [\n")
    file.write(",\n".join(lines(entry, 160) for entry in VEHICLES) + "\n    ]\n}\n")
