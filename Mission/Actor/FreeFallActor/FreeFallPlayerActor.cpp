#include "Mission/Actor/FreeFallActor/FreeFallPlayerActor.h"

#include "Common/Stats/StatTypes.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Ability/ImpactLanding/ImpactPlayerActor/IImpactLandingPlayerActor.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/ParachuteActor/IParachutePlayerActor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Actor/SwimmingActor/ISwimmingPlayerActor.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Water/IWaterManager.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<FreeFallPlayerActor> componentClass{"FreeFallPlayerActor", Singleton};

namespace
{
constexpr float FallingMinVelocityToRagdoll = 15.0f; // metres a second
constexpr float FallingDotResultForIgnoreCollision = 0.9f;
constexpr float FallingMinGlideStatValueToParachute = 0.5f;
constexpr float FallingMostBraking = 50.0f; // metres a second squared, before he is found to have landed
}

void FreeFallPlayerActor::Describe(Fields& fields)
{
    fields("animatorController", animatorController);
}

void FreeFallPlayerActor::PostResolved()
{
    movementController.emplace(playerManager->GetGroundedLayerMask());
}

void FreeFallPlayerActor::Play()
{
    Begin();
    ListenToMoveInput();
    auto& presenter = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    presenter.SetAnimatorController(*animatorController);
    presenter.ShowWeapon(false);
    movementController->Init(*presenter.GetRigidbody(), presenter.GetTransform(), presenter.GetAnimator());
    cameraManager->SetMode(CameraBehaviourNames::FreeFallCameraName, false);

    defaultView->ChangeRightControlPanel(RightControllPanelType::Ragdoll);
    ShowParachuteButton();
    Listen<StatsRecalculateEvent>(*statsManager, &FreeFallPlayerActor::OnStatsRecalculated);
    Listen(InputType::Parachute, &FreeFallPlayerActor::OnParachuteInput);
    lastHeight = GetPlayerPosition().y;
    yVelocity = 0.0f;
}

void FreeFallPlayerActor::OnStop()
{
    playerManager->GetCurrentPlayerPresenter().ShowWeapon(true);
    movementController->DeInit();
    defaultUIController->ToggleParachuteButton(false);
    commonGameUIController->RefreshAirEffect(0.0f);
}

bool FreeFallPlayerActor::CanGlide() const
{
    return statsManager->GetStatValue(StatTypes::AbilityGlide) >= FallingMinGlideStatValueToParachute;
}

void FreeFallPlayerActor::ShowParachuteButton()
{
    defaultUIController->ToggleParachuteButton(CanGlide());
}

void FreeFallPlayerActor::OnParachuteInput(float value)
{
    if (value > 0.0f && CanGlide())
        FlyOnAs(*parachutePlayerActor);
}

void FreeFallPlayerActor::ProcessUpdate()
{
    commonGameUIController->RefreshAirEffect(GetPlayerVelocity().Length());
}

void FreeFallPlayerActor::ProcessFixedUpdate()
{
    // A slope may stop him some steps before he is found to stand on it.
    yVelocity = std::min(GetPlayerVelocity().y, yVelocity + FallingMostBraking * Time::Delta());
    cameraManager->SetConfig("Default");
    movementController->MoveProcess({.forwardInput = moveInput.y,
                                     .sideInput = moveInput.x,
                                     .lookDirection = cameraManager->GetGameCameraRotation() * Vector3::Forward});

    const Vector3 position = GetPlayerPosition();
    gameStatisticsManager->SendEvent(GameStatisticsType::FreeFall, std::abs(lastHeight - position.y));
    lastHeight = position.y;

    if (movementController->IsOnGround())
        EndFall(-yVelocity);
    else if (waterManager->IsDeep(position))
        GoOnAs(*swimmingPlayerActor);
}

void FreeFallPlayerActor::OnPlayerCollisionEnter(int, int, const Collision& collision)
{
    const float speed = collision.relativeVelocity.Length();
    if (speed < FallingMinVelocityToRagdoll ||
        Dot(collision.contacts.front().normal, Vector3::Up) >= FallingDotResultForIgnoreCollision)
        return;
    // A wall costs no more than the ground, however fast he glides into it while he falls.
    EndFall(std::max(collision.relativeVelocity.Flat().Length(), std::abs(collision.relativeVelocity.y)));
}

// Whoever still falls over there does so anew.
bool FreeFallPlayerActor::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool)
{
    return TeleportOnFoot(pos, rot);
}

// To other modes of the air

void FreeFallPlayerActor::StartImpactLanding()
{
    FlyOnAs(*impactLandingPlayerActor);
}

void FreeFallPlayerActor::StartFly()
{
    GoOnAs(*flyPlayerActor);
}

void FreeFallPlayerActor::StartRopeFly(const Vector3& target, const Vector3& surfaceNormal, RopeVisualController& rope)
{
    GoOnAs(*ropeFlyActor, target, surfaceNormal, LetGoOf(rope));
}
