/*
 * Ties the general behaviour templates to the actions, decisions and behaviour types of
 * characters.
 */
#pragma once

#include "Engine/Data/RequiredFields.h"
#include "Mission/Common/BehaviourGraph.h"
#include "Mission/Common/OwnBehaviours.h"
#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"
#include "Mission/NPC/NPCEnums.h"

using NPCBehaviourState = BehaviourState<NPCAction, NPCDecision>;
using NPCBehaviourGraph = BehaviourGraph<NPCBehaviourState>;
using OwnNPCBehaviours = OwnBehaviours<NPCBehaviourType, NPCBehaviourGraph>;

struct NPCBehaviour
{
    NPCBehaviourType type = NPCBehaviourType::Running;
    const NPCBehaviourGraph* graph = nullptr;

    void Describe(Fields& fields)
    {
        fields("type", type);
        /* Required because SetBehaviourGraph dereferences the graph without a check, while a type
           left out just stays Running. */
        Required(fields)("graph", graph);
    }
};
