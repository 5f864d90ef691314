#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"

class AnimationClip;

// How somebody on foot may flinch when hit.
class HitAnimationInfo final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return animName; }

    void Describe(Fields& fields) override;

    std::string animName = "Animation_*";
    AnimationClip* hitAnim = nullptr;
};
