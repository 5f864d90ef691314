#pragma once

#include "Common/StatusEffects/StatusEffectType.h"
#include "Engine/Maths/Vector.h"

#include <memory>
#include <string>

class AnimatorController;
class AnimatorOverrideController;
class VFXParameters;

// One effect on one target, as its owner is told of it each time.
struct StatusEffectStuff
{
    virtual ~StatusEffectStuff() = default;

    // One of StatusEffectType.
    virtual std::string_view Type() const = 0;

    int targetID = -1;
    int ownerID = -1;
};

struct TelekineticStatusEffectStuff : StatusEffectStuff
{
    std::string_view Type() const override { return StatusEffectType::Telekinetic; }
};

struct DanceStatusEffectStuff : StatusEffectStuff
{
    std::string_view Type() const override { return StatusEffectType::Dance; }

    AnimatorOverrideController* currentAnimatorOverrideController = nullptr;
    float forceForVehicle = 0.0f;
};

struct BurningStatusEffectStuff : StatusEffectStuff
{
    std::string_view Type() const override { return StatusEffectType::Flame; }

    std::string burningVXF; // an effect's key
    AnimatorController* npcFireAnimatorController = nullptr;
    Vector3 effectPos; // where it was put on the target

    // Made by the target's owner on the first update, and kept here.
    mutable std::shared_ptr<VFXParameters> stateEffectParameters;
};

struct FreezeStatusEffectStuff : StatusEffectStuff
{
    std::string_view Type() const override { return StatusEffectType::Freeze; }

    float freezeAmount = 0.0f; // 0 to 1
};
