#pragma once

#include "Mission/NPC/NPCTarget.h"
#include "Mission/RuntimeID/EntityMap.h"

#include <vector>

class IFractionManager;
class IPoliceManager;
struct NPCContainer;

// Everybody who can be attacked, and whom each character would like to attack most.
class NPCTargets
{
public:
    NPCTargets(const IFractionManager& fractionManager, const IPoliceManager& policeManager)
        : fractionManager(fractionManager), policeManager(policeManager)
    {
    }

    // For its owner to fill.
    std::vector<NPCTarget>& All() { return npcTargets; }

    // No transform: nobody. An answer holds for a second.
    NPCTarget Best(const NPCContainer& container);

    // Somebody got another body, as one does in falling, or is gone.
    void BodyChanged(int id, SceneObject* body);
    void Forget(int id);

private:
    float Priority(const NPCContainer& container, const NPCTarget& target) const;

    const IFractionManager& fractionManager;
    const IPoliceManager& policeManager;
    std::vector<NPCTarget> npcTargets;
    EntityMap<NPCTarget> lastFoundTargets;
};
