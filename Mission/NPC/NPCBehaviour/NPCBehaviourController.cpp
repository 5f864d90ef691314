#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"

#include "Engine/Time/Time.h"
#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"
#include "Mission/NPC/NPCController.h"

#include <fmt/format.h>

#include <stdexcept>

void NPCBehaviourController::SetBehaviourGraph(const NPCBehaviour& behaviour)
{
    if (currentState && behaviour.type == currentBehaviourType)
        return;
    currentBehaviourType = behaviour.type;
    currentState = &behaviour.graph->StartState();
    totalLeadTime = 0.0f;
    cacheVector = {};
}

void NPCBehaviourController::ProcessUpdate()
{
    if (!currentState)
        return;
    totalLeadTime += Time::Delta();
    DoActions();
    TakeTransition();
}

// An action may knock its own character down: then the rest waits until it stands again.
void NPCBehaviourController::DoActions()
{
    for (size_t i = 0; i < currentState->actions.size() && npcController.IsSetuped(); ++i)
        currentState->actions[i]->DoAction(context, *this);
}

void NPCBehaviourController::TakeTransition()
{
    for (const NPCBehaviourState::Transition& transition : currentState->transitions)
    {
        if (!npcController.IsSetuped())
            return;
        if (const NPCBehaviourState* next = NextState(transition))
            return TransitionToState(*next);
    }
}

const NPCBehaviourState* NPCBehaviourController::NextState(const NPCBehaviourState::Transition& transition)
{
    for (size_t i = 0; i < transition.decisions.size(); ++i)
    {
        if (!transition.decisions[i])
            throw std::runtime_error(fmt::format("Missing decision {} in state {}", i, currentState->name));
        if (!transition.decisions[i]->GetDecision(context, *this))
            return transition.whenFalse;
    }
    return transition.whenTrue;
}

void NPCBehaviourController::TransitionToState(const NPCBehaviourState& nextState)
{
    currentState = &nextState;
    cacheVector = {};
    waitTimeFloat = -1.0;
}
