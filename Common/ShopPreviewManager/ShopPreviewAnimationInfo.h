#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"
#include "Engine/Data/NamedEnum.h"

class AnimationClip;

NAMED_ENUM(ShopPreviewAnimationType, IdleAfterFinish = 0, StayOnAnimation = 1)

// A pose of the figure in the menu.
class ShopPreviewAnimationInfo final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return animationName; }
    void Describe(Fields& fields) override;

    std::string animationName;
    ShopPreviewAnimationType animationType = ShopPreviewAnimationType::IdleAfterFinish;
    AnimationClip* animation = nullptr;
};
