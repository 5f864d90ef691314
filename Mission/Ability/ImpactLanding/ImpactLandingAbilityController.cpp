#include "Mission/Ability/ImpactLanding/ImpactLandingAbilityController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Mission/Ability/AbilityClass.h"
#include "Mission/Ability/ImpactLanding/ImpactLandingAbilityParameters.h"
#include "Mission/Ability/ImpactLanding/ImpactPlayerActor/IImpactLandingPlayerActor.h"
#include "Mission/Actor/FreeFallActor/IFreeFallPlayerActor.h"
#include "Mission/Player/IPlayerManager.h"

static const AbilityClass<ImpactLandingAbilityController> abilityClass{"ImpactLandingAbilityController"};

namespace
{
constexpr float GroundDistanceMin = 5.0f; // metres, as the next
constexpr float ImpactRayOffset = 0.1f;
}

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
    RaycastHit ground;
    if (isTriggered ||
        !Physics::Raycast(playerManager->GetPlayerPosition() + Vector3::Up * ImpactRayOffset, -Vector3::Up,
                          GroundDistanceMin, ground, groundLayer) ||
        ground.collider->IsTrigger())
        return;
    isTriggered = true;
    freeFallPlayerActor->StartImpactLanding();
}
