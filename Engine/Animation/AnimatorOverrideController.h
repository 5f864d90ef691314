#pragma once

#include "Engine/Animation/AnimatorController.h"

#include <utility>

// Another controller with some of its clips replaced. Clips may change while it plays: states go on where they are.
// One made in code belongs to its maker; an animator that still uses it when it goes stands still.
class AnimatorOverrideController final : public AnimatorController
{
public:
    AnimatorOverrideController() = default;

    // Starts with the replacements that the other controller has.
    explicit AnimatorOverrideController(const AnimatorController& source) { Follow(source); }
    AnimatorOverrideController(const AnimatorOverrideController& source) { Follow(source); }

    // A slot and what replaces its clip; none where nothing does.
    using Override = std::pair<std::string_view, AnimationClip*>;

    // Slots that the controller hasn't got are ignored; none brings the original clip back.
    void SetClip(std::string_view slot, AnimationClip* clip);

    // Adds all slots to the list.
    void GetOverrides(std::vector<Override>& overrides) const;
    void ApplyOverrides(const std::vector<Override>& overrides);

    const AnimatorController* Machine() const override { return machine; }
    AnimationClip* ClipAt(int slot) const override;

    void Describe(Fields& fields) override;
    void Loaded() override;

private:
    void Follow(const AnimatorController& source);

    AnimatorController* controller = nullptr;
    std::map<std::string, AnimationClip*> clips;

    const AnimatorController* machine = nullptr;
    std::vector<AnimationClip*> replacements; // one a slot
};
