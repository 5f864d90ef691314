#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

#include <string>

class CarForSpawn;

// What the player can be wanted for. The names are catalogue keys.
NAMED_ENUM(Criminal, MeleeHitNPC = 0, MeleeHitCar = 10, RangeHitNPC = 20, RangeHitCar = 30, RangeHitEmpty = 31,
           KnockNPCOnCar = 40, KnockCarOnCar = 50, KillNPC = 60, KillCar = 70, EjectNPCFromVehicle = 80,
           ATMHacking = 90)

class PoliceEvent : public BaseEvent
{
};
class PoliceStarsChangeEvent : public PoliceEvent
{
};

// The player came into the area where the police search, or left it.
class PolicePlayerInSearchRadiusEvent : public PoliceEvent
{
};

// Only what belongs to the event is filled.
struct PoliceEventParametrs
{
    int currentStars = 0;
    bool playerInSearchRadius = false;
};

// How badly the player is wanted, in points and in stars, and whom the police send.
class IPoliceManager : public virtual IPostResolved, public IEventController<PoliceEvent, PoliceEventParametrs>
{
public:
    virtual int CurrentCriminalStars() const = 0;
    virtual int MaxCriminalStars() const = 0;
    virtual int CurrentCriminalPoints() const = 0;
    virtual int MaxCriminalPoints() const = 0;
    virtual void ResetCriminalPoints() = 0;

    // Frozen: not wanted, whatever the player does.
    virtual void ToggleFreezeCriminalPoints(bool status) = 0;
    virtual void ChangeCriminalPoints(int amount) = 0;

    // Where the police search, and whether the player is near.
    virtual Vector3 SearchCriminalPosition() const = 0;
    virtual bool PlayerInSearchRadius() const = 0;

    // injuredID: -1 for nobody.
    virtual void PlayerCreateCriminal(Criminal criminalType, int injuredID, const Vector3& positionCriminal) = 0;

    // Whether a policeman there would see the wanted player at once. None comes into being so near.
    virtual bool WouldSeePlayer(const Vector3& from) const = 0;

    // What to put on the street now, none for nothing. Asking can start a wait for the next one.
    virtual const CarForSpawn* NeedSpawnPoliceCar() = 0;
    virtual const CarForSpawn* NeedSpawnPoliceHelicopter() = 0;
    virtual const CarForSpawn* NeedSpawnPoliceTank() = 0;

    // The character's key.
    virtual bool NeedSpawnPolicePedestrian(std::string& npcName) = 0;

    virtual bool IsIDCop(int id) const = 0;
};
