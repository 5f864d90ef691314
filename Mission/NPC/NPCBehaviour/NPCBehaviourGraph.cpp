/*
 * Reads behaviour graphs from data and turns the state names in their transitions into pointers.
 * Loaded does this once the fields are read, so that a wrong name fails at loading and not in
 * play.
 */
#include "Mission/NPC/NPCBehaviour/NPCBehaviourGraph.h"

#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"

#include <algorithm>

static const AssetClass<NPCBehaviourGraph> graphClass{"NPCBehaviourGraph"};
static const AssetClass<NPCBehaviourState> stateClass{"NPCBehaviourState"};

namespace
{
const NPCBehaviourState* FindState(const std::vector<NPCBehaviourState*>& states, const std::string& name)
{
    // An empty name is allowed and gives null; an unknown one throws. Of two states with the same
    // name, the first is found.
    if (name.empty())
        return nullptr;
    const auto found = std::ranges::find(states, name, &NPCBehaviourState::name);
    if (found == states.end())
        throw DataError("there is no state " + name);
    return *found;
}
}

void NPCBehaviourGraph::Describe(Fields& fields)
{
    fields("startState", startState)("states", states);
}

void NPCBehaviourState::Describe(Fields& fields)
{
    fields("name", name)("actions", actions)("transitions", transitions);
}

void NPCBehaviourState::Transition::Describe(Fields& fields)
{
    fields("decisions", decisions)("trueState", trueState)("falseState", falseState);
}

void NPCBehaviourGraph::Loaded()
{
    if (states.empty())
        throw DataError("a behaviour needs a state");
    // Called just for its check: an unknown start state throws here, so StartState can dereference
    // the result.
    FindState(states, startState);
    for (NPCBehaviourState* state : states)
        for (NPCBehaviourState::Transition& transition : state->transitions)
        {
            transition.whenTrue = FindState(states, transition.trueState);
            transition.whenFalse = FindState(states, transition.falseState);
        }
}

const NPCBehaviourState& NPCBehaviourGraph::StartState() const
{
    // Without a name the first state in the list starts; Loaded has made sure that there is one.
    return startState.empty() ? *states.front() : *FindState(states, startState);
}
