#pragma once

#include "Engine/Animation/AnimatorHash.h"
#include "Engine/Data/Assets.h"

#include <string>

class AnimationClip;
class BaseBossController;
class BinderoContext;

// What a special move leaves in the world.
class SpecialMoveResult : public Asset
{
public:
    virtual void Perform(BinderoContext& context, const BaseBossController& bossController) const = 0;
};

// A blow that a boss seldom strikes, and that one sees coming.
class SpecialMoveConfig final : public Asset
{
public:
    int TriggerHash() const { return AnimatorHash(triggerName); }
    int SpeedParamHash() const { return AnimatorHash(speedParamName); }
    int StateTagHash() const { return AnimatorHash(stateTag); }

    void Describe(Fields& fields) override;

    std::string animationClipToRewrite = "SpecialMove"; // the slot that gets the clip
    std::string triggerName = "PerformSpecialMove";
    std::string speedParamName = "SpecialMoveSpeed";
    std::string stateTag = "SpecialMoveState";
    int stateLayer = 0;
    float moveColldown = 5.0f; // seconds from its end to the next special move
    AnimationClip* animationClip = nullptr;
    float animSpeed = 1.0f;
    SpecialMoveResult* moveResult = nullptr;
    float resultMoment = 0.0f; // share of the clip at which it happens
};
