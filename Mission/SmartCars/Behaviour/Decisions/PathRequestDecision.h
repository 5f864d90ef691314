#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"

#include <optional>

struct CarContainer;

// Asks for a way from the car to a place. Says no when there is no such place, and when the car had asked before:
// then it takes that back instead.
class PathRequestDecision : public CarDecision
{
public:
    bool GetDecision(BinderoContext& context, CarBehaviourController& controller) const final;

protected:
    virtual std::optional<Vector3> Target(BinderoContext& context, const CarContainer& car) const = 0;
};
