#pragma once

#include "Engine/Data/Assets.h"

class BinderoContext;
class CarBehaviourController;

// What a driver does in each frame of a state. Shared by all cars: what one of them must remember is in its controller
// or its container.
class CarAction : public Asset
{
public:
    virtual void DoAction(BinderoContext& context, CarBehaviourController& controller) const = 0;
};
