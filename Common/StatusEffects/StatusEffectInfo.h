#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"
#include "Engine/Maths/Curve.h"

#include <memory>

class AnimatorController;
class AnimatorOverrideController;
class IStatusEffectController;

// What designers set for a status effect. Times are in seconds.
class StatusEffectInfo : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return statusEffectName; }

    // What does it to one target. It waits for its InitStatusEffect.
    virtual std::unique_ptr<IStatusEffectController> GetController() const = 0;

    void Describe(Fields& fields) override;

    std::string statusEffectName;  // one of StatusEffectType
    bool applyToChildsIds = false; // also to passengers and the like

protected:
    StatusEffectInfo() = default;
};

class TelekineticStatusEffectInfo final : public StatusEffectInfo
{
public:
    std::unique_ptr<IStatusEffectController> GetController() const override;
    void Describe(Fields& fields) override;

    float durationTime = 0.0f;
    float ticDeltaTime = 0.0f; // from one update of the target to the next
};

class DanceStatusEffectInfo final : public StatusEffectInfo
{
public:
    std::unique_ptr<IStatusEffectController> GetController() const override;
    void Describe(Fields& fields) override;

    std::vector<AnimatorOverrideController*> npcDanceAnimatorControllers; // one of them is danced
    float durationTime = 0.0f;
    float ticDeltaTime = 0.0f;
    float vehicleForce = 0.0f; // lifts vehicles for a physics step each time, in metres a second squared
};

class BurningStatusEffectInfo final : public StatusEffectInfo
{
public:
    std::unique_ptr<IStatusEffectController> GetController() const override;
    void Describe(Fields& fields) override;

    AnimatorController* npcFireAnimatorController = nullptr;
    float durationTime = 0.0f;
    float damagePerTic = 0.0f;
    float ticDeltaTime = 0.0f;
    std::string burningVXF; // an effect's key
};

class FreezeStatusEffectInfo final : public StatusEffectInfo
{
public:
    std::unique_ptr<IStatusEffectController> GetController() const override;
    void Describe(Fields& fields) override;

    float durationTime = 0.0f;
    Curve freezeCurve; // how much is frozen, by the depth of the effect; both 0 to 1
};
