#pragma once

#include "Mission/Ability/BaseAbility.h"

class IAvailableToFlyActor;
class IFlyPlayerActor;

// A press of its button takes off, the next one lands.
class FlyAbilityController final : public BaseAbility
{
public:
    void Init(BinderoContext& context, const BaseAbilityParametrs*) override;
    bool IsCanUseAbility() const override;
    void SetInput(float value) override;
    void OnActorChange(IPlayerActor* newActor) override;

protected:
    void Deactivated() override;

private:
    bool IsFlying() const;

    IFlyPlayerActor* flyPlayerActor = nullptr;
    IPlayerActor* currentActor = nullptr;
    IAvailableToFlyActor* availableToFlyActor = nullptr; // the current one, if it can
};
