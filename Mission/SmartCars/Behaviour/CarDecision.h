#pragma once

#include "Engine/Data/Assets.h"

class BinderoContext;
class CarBehaviourController;

// A question whose answer can take a driver into another state. Shared like a CarAction.
class CarDecision : public Asset
{
public:
    virtual bool GetDecision(BinderoContext& context, CarBehaviourController& controller) const = 0;
};
