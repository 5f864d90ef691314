#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/Common/BehaviourWalk.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourGraph.h"

class BinderoContext;
class NPCController;

// Leads one character through a behaviour.
class NPCBehaviourController final
{
public:
    NPCBehaviourController(BinderoContext& context, NPCController& npcController, int id)
        : id(id), context(context), npcController(npcController)
    {
    }

    // Begins anew, unless this is how the character behaves already.
    void SetBehaviourGraph(const NPCBehaviour& behaviour);

    // One frame.
    void ProcessUpdate();

    int ID() const { return id; }
    NPCController& GetNPCController() const { return npcController; }
    NPCBehaviourType CurrentBehaviourType() const { return currentBehaviourType; }

    // Seconds of this behaviour.
    float TotalLeadTime() const { return totalLeadTime; }

    // For the actions and decisions of the current state
    Vector3 cacheVector;         // zero for none
    double waitTimeFloat = -1.0; // game time at which a wait began, -1 for none

private:
    int id;
    BinderoContext& context;
    NPCController& npcController;
    BehaviourWalk<NPCBehaviourState> walk;
    NPCBehaviourType currentBehaviourType = NPCBehaviourType::Running;
    float totalLeadTime = 0.0f;
};
