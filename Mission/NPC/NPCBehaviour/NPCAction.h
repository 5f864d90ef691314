#pragma once

#include "Engine/Data/Assets.h"

class BinderoContext;
class NPCBehaviourController;

// What a character does in each frame of a state. Shared by all that are in such a state: what one of them must
// remember is in its controller.
class NPCAction : public Asset
{
public:
    virtual void DoAction(BinderoContext& context, NPCBehaviourController& controller) const = 0;
};
