#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

#include <chrono>

class IPlayerActor;

NAMED_ENUM(TrackingId, PlayerDied = 20, Kick = 40, NPCKilled = 50, PoliceNPCKilled = 60, CivilianNPCKilled = 70,
           ArmyNPCKilled = 80, GangsterNPCKilled = 90, AerostatAttached = 100, AerostatTied = 110, PDOMoved = 120,
           PoliceStar1 = 130, PoliceStar2 = 140, PoliceStar3 = 150, PoliceStar4 = 160, PoliceStar5 = 170,
           VehicleDestroyed = 180, PoliceVehicleDestroyed = 185, GotCar = 190, GotTank = 200, GotMoto = 210,
           GotHeli = 220, GotAir = 221, NPCKilledInVehicle = 230, MoneyEarned = 240, MoneySpent = 250, GemsEarned = 260,
           GemsSpent = 270, LvlEarned = 280, SpSpent = 290, FreeGemsMoney = 300, HealUsed = 310, ArmorUsed = 320,
           RepairKitUsed = 330, KnockNPC = 340, AdsBribe = 350, AdsDontDie = 370, AdsDoubleReward = 390,
           GotBicycle = 400)

// Counts play time and what the player does, and reports it now and then.
class IGameplayTrackingManager : public virtual IPostResolved
{
public:
    // The player's current mode, in each physics step.
    virtual void ActiveActor(const IPlayerActor* actor) = 0;
    virtual void PlayerPosition(const Vector3& position) = 0;

    virtual void TrackEvent(TrackingId id, int eventCount) = 0;
    virtual std::chrono::seconds GetTotalPlayTime() const = 0;
};
