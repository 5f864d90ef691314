#pragma once

#include "Engine/Objects/Ref.h"
#include "Mission/Ability/IAbility.h"

// An ability that does nothing yet. Each one overrides what it needs.
class BaseAbility : public IAbility, public Tracked
{
public:
    void Init(BinderoContext&, const BaseAbilityParametrs*) override {}

    bool IsActiveAlready() const final { return isActive; }
    void Activate() final
    {
        if (isActive)
            return;
        Activated();
        isActive = true;
    }
    void Deactivate() final
    {
        if (!isActive)
            return;
        isActive = false;
        Deactivated();
    }

    void UpdateStatus() override {}
    void ProcessUpdate() override {}
    void ProcessFixedUpdate() override {}
    void InactiveUpdate() override {}
    void InactiveFixedUpdate() override {}
    bool IsCanUseAbility() const override { return false; }
    void SetInput(float) override {}
    void OnTeleport(const Vector3&) override {}
    void OnActorChange(IPlayerActor*) override {}
    void OnPresenterChange(IPlayerPresenter*) override {}

protected:
    // The ability becomes available, and ceases to be: also when it is unequipped.
    virtual void Activated() {}
    virtual void Deactivated() {}

private:
    bool isActive = false;
};
