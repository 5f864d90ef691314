#pragma once

#include "Engine/Data/Assets.h"

class BinderoContext;
class NPCBehaviourController;

// A question whose answer can take a character into another state. Shared like an NPCAction.
class NPCDecision : public Asset
{
public:
    virtual bool GetDecision(BinderoContext& context, NPCBehaviourController& controller) const = 0;
};
