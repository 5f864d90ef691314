#pragma once

#include "Mission/Common/BehaviourWalk.h"
#include "Mission/SmartCars/Behaviour/CarBehaviourGraph.h"

class BinderoContext;
struct CarContainer;

// Leads one car through a behaviour.
class CarBehaviourController final
{
public:
    CarBehaviourController(BinderoContext& context, CarContainer& car) : context(context), car(car) {}

    // Begins anew, unless this is how the car behaves already.
    void SetBehaviourGraph(const CarBehaviour& behaviour);

    // One frame, the actions first. Either may give the car away: then nothing more happens.
    void ProcessActions();
    void ProcessTransitions();

    CarContainer& Car() const { return car; }
    CarBehaviourType CurrentBehaviourType() const { return currentBehaviourType; }
    const CarBehaviourState* CurrentState() const { return walk.Current(); }

    // For the decisions of the current state: the game time at which a wait began, -1 for none.
    double cacheFloat = -1.0;

private:
    BinderoContext& context;
    CarContainer& car;
    BehaviourWalk<CarBehaviourState> walk;
    CarBehaviourType currentBehaviourType = CarBehaviourType::None;
};
