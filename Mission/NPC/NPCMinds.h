#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourGraph.h"

#include <optional>

class BinderoContext;
class IDatabaseManager;
class IPedestrianManager;
class IPlayerManager;
class IPoliceManager;
class IQualityManager;
class ISoundManager;
class IStatusEffectManager;
class ITrafficManager;
class NPCCast;
class NPCInfo;
class NPCStatus;
class NPCTargets;
struct NPCContainer;
struct NPCWeaponConfig;

// What the characters want and do: who acts while others wait, how each behaves, when one calms down, and how one takes
// a car.
class NPCMinds
{
public:
    NPCMinds(NPCCast& newCast, NPCTargets& newTargets);
    void Describe(Fields& fields);

    // With its weapons and its usual behaviour.
    std::unique_ptr<NPCContainer> Awaken(std::shared_ptr<NPCStatus> status) const;

    // Fails when designers made no such behaviour.
    void SetBehaviour(NPCContainer& container, NPCBehaviourType type) const;

    // After an effect that made the character behave in another way.
    void ReturnToUsualBehaviour(NPCContainer& container) const;

    // So many act; the rest stand and wait. Decided anew each second. As many as the device can bear, unless somebody
    // wants another number for a while.
    int MaxActive() const;
    void SetMaxActive(int count) { ownMaxActive = count; }
    void ResetMaxActive() { ownMaxActive.reset(); }
    void PhysicsStep() { activation.ProceedOnFixedUpdate(); }

    // Each frame, for those who act.
    void Think(NPCContainer& container);

    // Whoever has run for a while without being hurt calms down. Policemen do when nobody keeps them busy. And those
    // for whom a fight has no room run with the crowd. All of them belong to the street again: they are gone from here.
    bool ReturnToStreet(NPCContainer& container);

    // Walks to a parked car and drives off. The second is for each frame until then.
    void PutInCar(NPCContainer& container, int vehicle);
    void GetIntoCar(NPCContainer& container);
    void AbortPutInCar(int vehicle);
    void AbortPutInCar(NPCContainer& container); // Whoever is kept from it blames the player.

private:
    std::vector<NPCWeaponConfig> MakeWeapons(const NPCInfo& info) const;
    void ChooseWhoActs();
    void Activate(NPCContainer& container);
    bool IsAffected(const NPCContainer& container);
    bool PutWaitingOnGround(const NPCContainer& container) const;
    void Taunt(const NPCContainer& container);
    bool IsCalm(const NPCContainer& container);
    bool IsOffDuty(const NPCContainer& container) const;
    static bool IsLeftOverInFight(const NPCContainer& container);

    NPCCast& cast;
    NPCTargets& targets;
    std::vector<NPCBehaviour> behaviours; // set by designers

    Inject<BinderoContext> context;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPedestrianManager> pedestrianManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoliceManager> policeManager;
    Inject<IQualityManager> qualityManager;
    Inject<ISoundManager> soundManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<ITrafficManager> trafficManager;

    std::optional<int> ownMaxActive;
    SlowUpdateProc activation{{this, &NPCMinds::ChooseWhoActs}, 1.0f, true};
    double lastTauntTime = 0.0;
    std::vector<NPCContainer*> queue;       // a buffer
    std::vector<std::string> statusEffects; // the same
};
