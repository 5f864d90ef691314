#include "Mission/Ability/Fly/FlyAbilityController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Mission/Ability/AbilityClass.h"
#include "Mission/Actor/FlyActor/IFlyPlayerActor.h"

static const AbilityClass<FlyAbilityController> abilityClass{"FlyAbilityController"};

void FlyAbilityController::Init(BinderoContext& context, const BaseAbilityParametrs*)
{
    flyPlayerActor = &context.GetBean<IFlyPlayerActor>();
}

// Nobody stays up without the ability.
void FlyAbilityController::Deactivated()
{
    if (IsFlying())
        flyPlayerActor->SetupDefaultActor();
}

void FlyAbilityController::OnActorChange(IPlayerActor* newActor)
{
    currentActor = newActor;
    availableToFlyActor = dynamic_cast<IAvailableToFlyActor*>(newActor);
}

bool FlyAbilityController::IsFlying() const
{
    return currentActor == flyPlayerActor;
}

bool FlyAbilityController::IsCanUseAbility() const
{
    return IsFlying() || (availableToFlyActor && availableToFlyActor->IsCanStartFly());
}

void FlyAbilityController::SetInput(float value)
{
    if (value < 1.0f || !IsCanUseAbility())
        return;
    if (IsFlying())
        flyPlayerActor->SetupDefaultActor();
    else
        availableToFlyActor->StartFly();
}
