#pragma once

#include "Engine/Maths/Vector.h"

class BaseAbilityParametrs;
class BinderoContext;
class IPlayerActor;
class IPlayerPresenter;

// What an equipped ability does. Available means that the player's current mode allows it.
class IAbility
{
public:
    virtual ~IAbility() = default;

    virtual void Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs) = 0;

    // Between becoming available and ceasing to be.
    virtual bool IsActiveAlready() const = 0;
    virtual void Activate() = 0;
    virtual void Deactivate() = 0;

    // Other abilities were equipped or taken off.
    virtual void UpdateStatus() = 0;

    // While available, and while not.
    virtual void ProcessUpdate() = 0;
    virtual void ProcessFixedUpdate() = 0;
    virtual void InactiveUpdate() = 0;
    virtual void InactiveFixedUpdate() = 0;

    // Whether its button shows.
    virtual bool IsCanUseAbility() const = 0;

    // Of its button, 0 when not available.
    virtual void SetInput(float value) = 0;

    virtual void OnTeleport(const Vector3& position) = 0;
    virtual void OnActorChange(IPlayerActor* currentActor) = 0;
    virtual void OnPresenterChange(IPlayerPresenter* currentPlayerPresenter) = 0;
};
