#include "Mission/SmartCars/Behaviour/CarBehaviourController.h"

#include "Mission/SmartCars/CarContainer.h"

static const AssetClass<CarBehaviourGraph> graphClass{"CarBehaviourGraph"};
static const AssetClass<CarBehaviourState> stateClass{"CarBehaviourState"};

bool ReadOwnValue(const DataValue& value, CarBehaviourType& type, DataReader& reader)
{
    return OwnCarBehaviours::Read(value, type, reader);
}

// A wait that has begun goes on in the new behaviour.
void CarBehaviourController::SetBehaviourGraph(const CarBehaviour& behaviour)
{
    if (walk.Current() && behaviour.type == currentBehaviourType)
        return;
    currentBehaviourType = behaviour.type;
    walk.Begin(behaviour.graph->StartState());
}

void CarBehaviourController::ProcessActions()
{
    if (walk.Current())
        walk.DoActions(context, *this, [this] { return !car.isRemoved; });
}

void CarBehaviourController::ProcessTransitions()
{
    if (walk.Current() && walk.TakeTransition(context, *this, [this] { return !car.isRemoved; }))
        cacheFloat = -1.0;
}
