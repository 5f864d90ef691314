/*
 * Runs a character's behaviour frame by frame: the state's actions come first, then its
 * transitions, and a change of state wipes what the old one remembered.
 */
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"

#include "Engine/Time/Time.h"
#include "Mission/NPC/NPCController.h"

static const AssetClass<NPCBehaviourGraph> graphClass{"NPCBehaviourGraph"};
static const AssetClass<NPCBehaviourState> stateClass{"NPCBehaviourState"};

bool ReadOwnValue(const DataValue& value, NPCBehaviourType& type, DataReader& reader)
{
    return OwnNPCBehaviours::Read(value, type, reader);
}

void NPCBehaviourController::SetBehaviourGraph(const NPCBehaviour& behaviour)
{
    // The type alone isn't enough: it starts as Running, so a new controller would refuse its
    // first Running behaviour.
    if (walk.Current() && behaviour.type == currentBehaviourType)
        return;
    currentBehaviourType = behaviour.type;
    walk.Begin(behaviour.graph->StartState());
    totalLeadTime = 0.0f;
    cacheVector = {};
}

void NPCBehaviourController::ProcessUpdate()
{
    if (!walk.Current())
        return;
    totalLeadTime += Time::Delta();

    // An action may knock its own character down: then the rest waits until it stands again.
    const auto goesOn = [this] { return npcController.IsSetuped(); };
    walk.DoActions(context, *this, goesOn);
    if (!walk.TakeTransition(context, *this, goesOn))
        return;
    // A point left over from the old state would be taken by the next one as its own.
    cacheVector = {};
    waitTimeFloat = -1.0;
}
