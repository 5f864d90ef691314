#pragma once

#include "Engine/Data/Assets.h"
#include "Mission/Common/BehaviourGraph.h"

class BaseBossController;
class BinderoContext;

// What a boss does in each frame of a state. Shared by all bosses.
class BossAction : public Asset
{
public:
    virtual void DoAction(BinderoContext& context, BaseBossController& boss) const = 0;
};

// A question whose answer can take a boss into another state. Shared like a BossAction.
class BossDecision : public Asset
{
public:
    virtual bool GetDecision(BinderoContext& context, const BaseBossController& boss) const = 0;
};

using BossBehaviourState = BehaviourState<BossAction, BossDecision>;
using BossBehaviourGraph = BehaviourGraph<BossBehaviourState>;
