#pragma once

#include "Bindero/Core/Inject.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/NPC/NPCTarget.h"
#include "Mission/RuntimeID/EntityMap.h"

#include <vector>

class ICurrentActorProcessor;
class IFractionManager;
class IPedestrianManager;
class IPlayerManager;
class IPoliceManager;
class NPCCast;
struct NPCContainer;

// Everybody who can be attacked, and whom each character would like to attack most.
class NPCTargets
{
public:
    NPCTargets();

    // Notices who has come: the player, these characters and the crowd.
    void Refresh(const NPCCast& cast);

    // Those whose noise it was are preferred targets from now on.
    void Meet(NPCContainer& container, int battlefield);

    // No transform: nobody. An answer holds for a second.
    NPCTarget Best(const NPCContainer& container);

    // Somebody got another body, as one does in falling, or is gone.
    void BodyChanged(int id, SceneObject* body);
    void Forget(int id);

private:
    float Priority(const NPCContainer& container, const NPCTarget& target) const;

    Inject<IBattlefieldManager> battlefieldManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IFractionManager> fractionManager;
    Inject<IPedestrianManager> pedestrianManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoliceManager> policeManager;

    std::vector<NPCTarget> npcTargets;
    EntityMap<NPCTarget> lastFoundTargets;
    std::vector<BattlefieldMemberInfo> battlefieldMembers; // a buffer
};
