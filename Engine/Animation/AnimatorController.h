#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Objects/Ref.h"

class AnimationClip;

// A state machine that chooses clips by parameters. Its states name their clips by slots, so that single clips can be
// replaced by an AnimatorOverrideController.
class AnimatorController : public Asset, public Tracked
{
public:
    // The clip that plays for a slot, or none.
    virtual AnimationClip* Clip(std::string_view slot) const;

    void Describe(Fields& fields) override;
    void Loaded() override;
};
