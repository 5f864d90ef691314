#include "Mission/Ability/ImpactLanding/ImpactLandingAbilityController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Mission/Ability/AbilityClass.h"
#include "Mission/Ability/ImpactLanding/ImpactGround.h"
#include "Mission/Ability/ImpactLanding/ImpactLandingAbilityParameters.h"
#include "Mission/Ability/ImpactLanding/ImpactPlayerActor/IImpactLandingPlayerActor.h"
#include "Mission/Actor/FreeFallActor/IFreeFallPlayerActor.h"
#include "Mission/Player/IPlayerManager.h"

static const AbilityClass<ImpactLandingAbilityController> abilityClass{"ImpactLandingAbilityController"};

void ImpactLandingAbilityController::Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs)
{
    playerManager = &context.GetBean<IPlayerManager>();
    freeFallPlayerActor = &context.GetBean<IFreeFallPlayerActor>();
    groundLayer = playerManager->GetGroundedLayerMask();
    if (const auto* parameters = dynamic_cast<const ImpactLandingAbilityParameters*>(abilityParametrs))
        context.GetBean<IImpactLandingPlayerActor>().SetExplosionType(parameters->impactType);
}

void ImpactLandingAbilityController::ProcessFixedUpdate()
{
    if (isTriggered || !DistanceToImpact(playerManager->GetPlayerPosition(), groundLayer))
        return;
    isTriggered = true;
    freeFallPlayerActor->StartImpactLanding();
}
