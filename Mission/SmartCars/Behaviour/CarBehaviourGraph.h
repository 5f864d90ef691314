#pragma once

#include "Engine/Data/RequiredFields.h"
#include "Mission/Common/BehaviourGraph.h"
#include "Mission/Common/OwnBehaviours.h"
#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/ISmartCarManager.h"

using CarBehaviourState = BehaviourState<CarAction, CarDecision>;
using CarBehaviourGraph = BehaviourGraph<CarBehaviourState>;
using OwnCarBehaviours = OwnBehaviours<CarBehaviourType, CarBehaviourGraph>;

struct CarBehaviour
{
    CarBehaviourType type = CarBehaviourType::None;
    const CarBehaviourGraph* graph = nullptr;
    float speedLimit = -1.0f; // metres a second, for cars without a limit of their own; -1 for the usual one

    void Describe(Fields& fields)
    {
        fields("type", type)("speedLimit", speedLimit);
        Required(fields)("graph", graph);
    }
};
