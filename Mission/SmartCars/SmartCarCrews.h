#pragma once

#include "Bindero/Core/Inject.h"
#include "Mission/Player/PlayerDeeds.h"

class IFactManager;
class IGameplayTrackingManager;
class INPCManager;
class IPlayerManager;
class IPoolManager;
struct CarContainer;
struct HitParams;

// What happens to the people in smart cars when these are hit.
class SmartCarCrews final
{
public:
    static constexpr int Nobody = -1;

    SmartCarCrews();

    // The seat of the one who is struck, or nobody.
    int StruckSeat(const CarContainer& car, const HitParams& hitParams) const;
    void Damage(CarContainer& car, int seat, const HitParams& hitParams) const;
    void ThrowOut(CarContainer& car) const;

    // With those who are still in it.
    void TellOfWreck(const CarContainer& car, int attackerID) const;

private:
    void Kill(CarContainer& car, int seat, int attackerID) const;

    Inject<IFactManager> factManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<INPCManager> npcManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoolManager> poolManager;
    PlayerDeeds deeds;
};
