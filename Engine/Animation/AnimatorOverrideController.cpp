#include "Engine/Animation/AnimatorOverrideController.h"

#include "Engine/Animation/AnimationClip.h"

#include <fmt/format.h>

static const AssetClass<AnimatorOverrideController> assetClass{"AnimatorOverrideController"};

void AnimatorOverrideController::Follow(const AnimatorController& source)
{
    machine = source.Machine();
    if (const auto* other = dynamic_cast<const AnimatorOverrideController*>(&source))
        replacements = other->replacements;
    replacements.resize(machine->SlotCount());
}

void AnimatorOverrideController::Describe(Fields& fields)
{
    fields("controller", controller)("clips", clips);
}

void AnimatorOverrideController::Loaded()
{
    if (!controller || !controller->Machine())
        throw DataError("\"controller\" must name another controller that doesn't lead back to this one");
    Follow(*controller);
    for (const auto& [name, clip] : clips)
    {
        if (machine->FindSlot(name) < 0)
            throw DataError(fmt::format("the controller has no clip '{}' to replace", name));
        SetClip(name, clip);
    }
}

AnimationClip* AnimatorOverrideController::ClipAt(int slot) const
{
    return replacements[slot] ? replacements[slot] : machine->ClipAt(slot);
}

void AnimatorOverrideController::SetClip(std::string_view slot, AnimationClip* clip)
{
    const int index = machine->FindSlot(slot);
    if (index >= 0)
        replacements[index] = clip;
}

void AnimatorOverrideController::GetOverrides(std::vector<Override>& overrides) const
{
    for (int slot = 0; slot < machine->SlotCount(); ++slot)
        overrides.emplace_back(machine->SlotName(slot), replacements[slot]);
}

void AnimatorOverrideController::ApplyOverrides(const std::vector<Override>& overrides)
{
    for (const auto& [slot, clip] : overrides)
        SetClip(slot, clip);
}
