#pragma once

class BinderoContext;

// Where somebody is in a behaviour. An action or a decision may end his part in the game, or at least for now: then
// `goesOn` says no, and nothing more happens.
template <class State>
class BehaviourWalk
{
public:
    void Begin(const State& state) { current = &state; }
    const State* Current() const { return current; }

    template <class Controller, class GoesOn>
    void DoActions(BinderoContext& context, Controller& controller, GoesOn goesOn) const
    {
        for (size_t i = 0; i < current->actions.size() && goesOn(); ++i)
            current->actions[i]->DoAction(context, controller);
    }

    // True when another state begins, or the same one anew.
    template <class Controller, class GoesOn>
    bool TakeTransition(BinderoContext& context, Controller& controller, GoesOn goesOn)
    {
        for (const auto& transition : current->transitions)
        {
            if (!goesOn())
                return false;
            const bool holds = std::ranges::all_of(transition.decisions, [&](const auto* decision)
                                                   { return decision->GetDecision(context, controller); });
            const State* next = holds ? transition.whenTrue : transition.whenFalse;
            if (!next)
                continue;
            current = next;
            return true;
        }
        return false;
    }

private:
    const State* current = nullptr;
};
