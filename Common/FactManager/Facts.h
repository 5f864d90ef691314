#pragma once

#include "Common/Weapon/WeaponType.h"
#include "Mission/Fraction/FractionType.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

#include <string_view>

// A character was hit.
struct HitNPCContainer
{
    HitNPCContainer(int ownerID, int otherID, float currentHP, float maxHP, FractionType fraction, const Vector3& pos,
                    bool isPlayer)
        : ownerID(ownerID), otherID(otherID), isPlayerKill(isPlayer), position(pos), fraction(fraction),
          currentHP(currentHP), maximumHP(maxHP)
    {
    }

    int ownerID;
    int otherID; // the attacker
    bool npcWasDie = false;
    bool isPlayerKill; // the player's hit, deadly or not
    Vector3 position;
    FractionType fraction;
    float currentHP; // after the hit
    float maximumHP;

    // When the player killed the character:
    WeaponType weaponType = WeaponType::Melee;
    bool playerVehicleKill = false;
    bool npcIsCop = false;
    std::string_view weaponName; // of the weapon in hand, empty without one
    DamageType damageType = DamageType::Simple;
};

// A character died.
struct DeadNPCContainer
{
    explicit DeadNPCContainer(int ownerID) : ownerID(ownerID) {}

    int ownerID;
};

// A car of the city's traffic was destroyed.
struct TrafficManagerContainer
{
    bool isPlayerKill = false;
    bool isCopVehicle = false; // told only of the player's kills
};

// An AI driver's car was destroyed.
struct VehicleDestroyedContainer
{
    explicit VehicleDestroyedContainer(bool isPolice) : isPoliceVehicle(isPolice) {}

    bool isPoliceVehicle;
    int peopleInCar = 0; // who died with it, without those already told as killed passengers
};

// Somebody was killed in an AI driver's car.
struct KillPassengerContainer
{
    KillPassengerContainer(int id, bool cop) : passengerID(id), isCop(cop) {}

    int passengerID;
    bool isCop; // in a police car
};
