#pragma once

#include "Engine/Data/Assets.h"
#include "Mission/SmartCars/ISmartCarManager.h"

// One way to drive, made by designers: states and the ways between them.
class CarBehaviourGraph final : public Asset
{
};

struct CarBehaviour
{
    CarBehaviourType type = CarBehaviourType::None;
    CarBehaviourGraph* graph = nullptr;

    void Describe(Fields& fields) { fields("type", type)("graph", graph); }
};
