#pragma once

#include "Bindero/Core/Inject.h"

class IBrawlScoreManager;
class IExpManager;
class IFractionManager;
class IInventoryManager;
class IPlayerManager;
class IPoliceManager;
class IWeaponProgressionTracker;
class NPCStatus;
class VehicleInfo;
enum class Criminal;
struct HitNPCContainer;

// What the player does to others. Whoever owns a victim tells of it here, once, whoever the attacker was; the police,
// the brawl score and the player's experience hear of the player's deeds only. A part of the victim's owner.
class PlayerDeeds final
{
public:
    PlayerDeeds();

    // Adds to the fact what it tells of the player. The way is MeleeHitNPC or RangeHitNPC.
    void NpcWasHit(const NPCStatus& victim, Criminal way, float damage, HitNPCContainer& fact) const;

    // The vehicle still stands.
    void VehicleWasHit(int attackerID, float damage, int vehicleID) const;

    // Told while its owner still knows it.
    void VehicleWasDestroyed(int attackerID, int vehicleID, const VehicleInfo& info) const;
    void PassengerWasKilled(int attackerID) const;

    // No crime against those whom the police fight themselves.
    void Commit(Criminal crime, const NPCStatus& victim) const;

    // For what is told of the player only.
    void Commit(Criminal crime, int victimID) const;

private:
    Inject<IPlayerManager> playerManager;
    Inject<IPoliceManager> policeManager;
    Inject<IFractionManager> fractionManager;
    Inject<IBrawlScoreManager> brawlScoreManager;
    Inject<IExpManager> expManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IWeaponProgressionTracker> weaponProgressionTracker;
};
