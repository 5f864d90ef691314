#pragma once

#include "Engine/Objects/Layers.h"
#include "Mission/Ability/BaseAbility.h"

class IFreeFallPlayerActor;
class IPlayerManager;

// Turns the end of a free fall into a dive that hurts everybody else.
class ImpactLandingAbilityController final : public BaseAbility
{
public:
    void Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs) override;
    bool IsCanUseAbility() const override { return true; }
    void ProcessFixedUpdate() override;

protected:
    void Deactivated() override { isTriggered = false; }

private:
    IPlayerManager* playerManager = nullptr;
    IFreeFallPlayerActor* freeFallPlayerActor = nullptr;
    LayerMask groundLayer;
    bool isTriggered = false; // in this fall
};
