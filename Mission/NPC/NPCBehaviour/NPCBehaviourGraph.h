#pragma once

#include "Engine/Data/Assets.h"
#include "Mission/NPC/NPCEnums.h"

class NPCAction;
class NPCBehaviourState;
class NPCDecision;

// One way to behave, made by designers: states and the ways between them.
class NPCBehaviourGraph final : public Asset
{
public:
    const NPCBehaviourState& StartState() const;

    void Describe(Fields& fields) override;
    void Loaded() override;

private:
    std::string startState; // the first one when empty
    std::vector<NPCBehaviourState*> states;
};

class NPCBehaviourState final : public Asset
{
public:
    // The first transition that leads somewhere is taken.
    struct Transition
    {
        std::vector<NPCDecision*> decisions; // all must hold
        std::string trueState;               // where to go then, and otherwise; empty for nowhere
        std::string falseState;

        const NPCBehaviourState* whenTrue = nullptr; // the same, looked up
        const NPCBehaviourState* whenFalse = nullptr;

        void Describe(Fields& fields);
    };

    void Describe(Fields& fields) override;

    std::string name;
    std::vector<NPCAction*> actions; // in each frame
    std::vector<Transition> transitions;
};

struct NPCBehaviour
{
    NPCBehaviourType type = NPCBehaviourType::Running;
    NPCBehaviourGraph* graph = nullptr;

    void Describe(Fields& fields) { fields("type", type)("graph", graph); }
};
