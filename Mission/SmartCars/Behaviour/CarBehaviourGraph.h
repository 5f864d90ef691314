#pragma once

#include "Mission/Common/BehaviourGraph.h"
#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/ISmartCarManager.h"

using CarBehaviourState = BehaviourState<CarAction, CarDecision>;
using CarBehaviourGraph = BehaviourGraph<CarBehaviourState>;

struct CarBehaviour
{
    CarBehaviourType type = CarBehaviourType::None;
    CarBehaviourGraph* graph = nullptr;

    void Describe(Fields& fields) { fields("type", type)("graph", graph); }
};
