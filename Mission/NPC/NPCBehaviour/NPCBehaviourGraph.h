#pragma once

#include "Mission/Common/BehaviourGraph.h"
#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"
#include "Mission/NPC/NPCEnums.h"

using NPCBehaviourState = BehaviourState<NPCAction, NPCDecision>;
using NPCBehaviourGraph = BehaviourGraph<NPCBehaviourState>;

struct NPCBehaviour
{
    NPCBehaviourType type = NPCBehaviourType::Running;
    NPCBehaviourGraph* graph = nullptr;

    void Describe(Fields& fields) { fields("type", type)("graph", graph); }
};
