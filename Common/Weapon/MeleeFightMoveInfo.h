#pragma once

#include "Engine/Animation/HumanBone.h"
#include "Engine/Data/Assets.h"
#include "Engine/Data/FieldTypes.h"

class AnimationClip;

// One blow or kick. Melee weapons list those that they can be used for.
class MeleeFightMoveInfo final : public Asset
{
public:
    // Seconds since the start of the clip.
    float GetHitTime() const;
    float GetAnimationEndTime() const;

    void Describe(Fields& fields) override;
    void Loaded() override;

    float hitTimePercent = 0.5f;       // of the clip, as the next
    float animationTimePercent = 0.9f; // after it the next move may begin
    float moveShift = 0.0f;            // metres to the target
    AnimationClip* hitAnimation = nullptr;
    AnimationClip* idleAnimation = nullptr; // of standing ready to fight
    HumanBone attackBone = HumanBone::Hips;
    Vector3 attackBoneOffset; // from the bone to what touches the target, as the bone is turned
};
