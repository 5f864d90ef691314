#pragma once

#include "Engine/Data/Assets.h"

#include <algorithm>

// What somebody does for a time, and when he goes over to something else. Made by designers, and shared by all who
// behave so: what one of them must remember is in his controller.
template <class Action, class Decision>
class BehaviourState final : public Asset
{
public:
    // The first transition that leads somewhere is taken.
    struct Transition
    {
        std::vector<Decision*> decisions; // all must hold; asked until one doesn't
        std::string trueState;            // where to go then, and otherwise; empty for nowhere
        std::string falseState;

        const BehaviourState* whenTrue = nullptr; // the same, looked up
        const BehaviourState* whenFalse = nullptr;

        void Describe(Fields& fields)
        {
            fields("decisions", decisions)("trueState", trueState)("falseState", falseState);
        }
    };

    void Describe(Fields& fields) override { fields("name", name)("actions", actions)("transitions", transitions); }

    std::string name;
    std::vector<Action*> actions; // in each frame
    std::vector<Transition> transitions;
};

// One way to behave.
template <class State>
class BehaviourGraph final : public Asset
{
public:
    const State& StartState() const { return startState.empty() ? *states.front() : *Find(startState); }

    void Describe(Fields& fields) override { fields("startState", startState)("states", states); }

    void Loaded() override
    {
        if (states.empty())
            throw DataError("a behaviour needs a state");
        Find(startState);
        for (State* state : states)
            for (auto& transition : state->transitions)
            {
                if (std::ranges::count(transition.decisions, nullptr) > 0)
                    throw DataError("a decision is missing in state " + state->name);
                transition.whenTrue = Find(transition.trueState);
                transition.whenFalse = Find(transition.falseState);
            }
    }

private:
    const State* Find(const std::string& name) const
    {
        if (name.empty())
            return nullptr;
        const auto found = std::ranges::find(states, name, &State::name);
        if (found == states.end())
            throw DataError("there is no state " + name);
        return *found;
    }

    std::string startState; // the first one when empty
    std::vector<State*> states;
};
