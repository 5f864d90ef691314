#include "Mission/Ability/ImpactLanding/ImpactPlayerActor/ImpactLandingPlayerActor.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Ability/ImpactLanding/ImpactGround.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Actor/SwimmingActor/ISwimmingPlayerActor.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Water/IWaterManager.h"

#include <array>

static const ComponentClass<ImpactLandingPlayerActor> componentClass{"ImpactLandingPlayerActor", Singleton};

namespace
{
constexpr int ImpactDistanceHash = AnimatorHash("ImpactDistance");
constexpr int ImpactHash = AnimatorHash("Impact");
constexpr float ImpactStartDistance = 5.0f; // metres, as the next two
constexpr float GroundedDistance = 0.5f;
constexpr float AnimationNormalizingDistance = 4.5f;
constexpr float MaxStayGroundedTime = 0.3f; // seconds
}

void ImpactLandingPlayerActor::Describe(Fields& fields)
{
    fields("animatorController", animatorController);
}

void ImpactLandingPlayerActor::Play()
{
    Begin();
    run = {.distance = ImpactStartDistance};
    auto& presenter = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    presenter.SetAnimatorController(*animatorController);
    presenter.GetAnimator().SetRootMotion(false);
}

void ImpactLandingPlayerActor::ProcessUpdate()
{
    Animator& animator = playerManager->GetCurrentPlayerPresenter().GetAnimator();
    animator.SetFloat(ImpactDistanceHash, 1.0f - (run.distance - GroundedDistance) / AnimationNormalizingDistance);
    animator.SetBool(ImpactHash, run.isGrounded);
    if (!run.isGrounded)
        return;
    run.groundedTime += Time::Delta();
    if (run.groundedTime >= MaxStayGroundedTime)
        GoOnAs(*defaultPlayerActor);
}

void ImpactLandingPlayerActor::ProcessFixedUpdate()
{
    if (!run.isGrounded)
        ProcessGround();
    if (!IsStopped() && waterManager->IsDeep(GetPlayerPosition()))
        GoOnAs(*swimmingPlayerActor);
}

void ImpactLandingPlayerActor::ProcessGround()
{
    const Vector3 position = GetPlayerPosition();
    run.distance = DistanceToImpactEnd(position, playerManager->GetGroundedLayerMask()).value_or(run.distance);
    run.isGrounded = run.distance <= GroundedDistance || run.stay.Lasts(position); // held by something else
    if (!run.isGrounded)
        return;
    IPlayerPresenter& presenter = playerManager->GetCurrentPlayerPresenter();
    explosionManager->InitExplosion(playerManager->GetPlayerID(), explosionType, position,
                                    std::array{presenter.GetMainCollider()});
    if (!IsStopped()) // the blast may reach the player after all
        presenter.GetRigidbody()->SetVelocity({});
}
