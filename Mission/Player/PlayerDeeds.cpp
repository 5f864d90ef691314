#include "Mission/Player/PlayerDeeds.h"

#include "Common/FactManager/Facts.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Common/WeaponModifications/IWeaponProgressionTracker.h"
#include "Mission/BrawlScore/IBrawlScoreManager.h"
#include "Mission/Fraction/IFractionManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/Player/ExpManager/IExpManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/Vehicle/VehicleInfo.h"

static std::string_view BrawlActionAgainst(const NPCInfo& victim)
{
    if (victim.fraction == FractionType::Police)
        return BrawlActionTypes::PoliceNPC;
    return victim.usedWeapons.size() > 1 ? BrawlActionTypes::ArmedNPC : BrawlActionTypes::PeacefulNPC;
}

static std::string_view BrawlActionAgainst(const VehicleInfo& wreck)
{
    if (wreck.kindred == Kindred::None)
        return BrawlActionTypes::CivilCar;
    return wreck.prototype == VehiclePrototype::Heli ? BrawlActionTypes::PoliceHelicopter : BrawlActionTypes::PoliceCar;
}

PlayerDeeds::PlayerDeeds() = default;

void PlayerDeeds::Commit(Criminal crime, int victimID) const
{
    policeManager->PlayerCreateCriminal(crime, victimID, playerManager->GetPlayerPosition());
}

void PlayerDeeds::Commit(Criminal crime, const NPCStatus& victim) const
{
    if (fractionManager->GetRelation(FractionType::Police, victim.npcInfo->fraction) != Relation::Hostile)
        Commit(crime, victim.npcID);
}

// Characters

void PlayerDeeds::NpcWasHit(const NPCStatus& victim, Criminal way, float damage, HitNPCContainer& fact) const
{
    fact.playerVehicleKill = !fact.isPlayerKill && playerManager->IsPlayerOrHisCar(fact.otherID);
    fact.isPlayerKill |= fact.playerVehicleKill;
    if (!fact.isPlayerKill)
        return;
    const bool isMelee = way == Criminal::MeleeHitNPC;
    if (!fact.playerVehicleKill)
        fact.weaponName = playerManager->GetCurrentWeaponName();

    if (fact.npcWasDie)
    {
        fact.npcIsCop = victim.npcInfo->fraction == FractionType::Police;
        Commit(Criminal::KillNPC, victim);
        expManager->AddExperience(ExperienceGainEventType::KillNpc);
        const WeaponInfo* weapon = inventoryManager->GetCurrentWeaponInfo();
        if (weapon && !isMelee && !fact.playerVehicleKill)
        {
            weaponProgressionTracker->AddExp(weapon->GetName(), victim.npcInfo->weaponExpForKill);
            fact.weaponType = weapon->weaponType;
        }
    }
    else if (!fact.playerVehicleKill && (!isMelee || damage > 0.0f))
        Commit(way, victim);

    if (fact.npcWasDie || !isMelee)
        brawlScoreManager->OnBrawlAction(BrawlActionAgainst(*victim.npcInfo));
}

// Vehicles

void PlayerDeeds::VehicleWasHit(int attackerID, float damage, int vehicleID) const
{
    if (damage > 0.0f && playerManager->IsPlayerOrHisCar(attackerID))
        Commit(Criminal::RangeHitCar, vehicleID);
}

void PlayerDeeds::VehicleWasDestroyed(int attackerID, int vehicleID, const VehicleInfo& info) const
{
    if (!playerManager->IsPlayerOrHisCar(attackerID))
        return;
    Commit(Criminal::KillCar, vehicleID);
    expManager->AddExperience(ExperienceGainEventType::DestroyVehicle);
    brawlScoreManager->OnBrawlAction(BrawlActionAgainst(info));
}

void PlayerDeeds::PassengerWasKilled(int attackerID) const
{
    if (playerManager->IsPlayerOrHisCar(attackerID))
        brawlScoreManager->OnBrawlAction(BrawlActionTypes::PeacefulNPC);
}
