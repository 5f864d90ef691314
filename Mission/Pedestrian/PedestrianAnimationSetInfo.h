#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"

#include <string>

class AnimationClip;

// A way to stand and to walk in the street.
class PedestrianAnimationSetInfo final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return animSetName; }

    void Describe(Fields& fields) override;

    std::string animSetName;
    AnimationClip* idleClip = nullptr;
    AnimationClip* walkClip = nullptr;
};
