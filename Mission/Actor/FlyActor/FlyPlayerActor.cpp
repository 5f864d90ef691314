#include "Mission/Actor/FlyActor/FlyPlayerActor.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Actor/SwimmingActor/ISwimmingPlayerActor.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/NPC/GroundUnderfoot.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/Vehicle/IVehicleManager.h"
#include "Mission/Water/IWaterManager.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<FlyPlayerActor> componentClass{"FlyPlayerActor", Singleton};

namespace
{
constexpr int flyerResetHash = AnimatorHash("Reset");
constexpr int FlyerWeaponYLimit = 90;            // degrees, as the next
constexpr float AngleCollisionThreshold = 10.0f; // of a contact that only grazes
constexpr double TakeOffTime = 0.7;              // seconds
constexpr float TakeOffSpeed = 6.0f;             // metres a second, upwards
constexpr ForceCheckParametrs toRagdollForceCheckParametrs{.BigMassForceMultipler = 3.0f,
                                                           .MinVelocityMagForBigMassMultipler = 2.0f};
}

void FlyPlayerActor::Describe(Fields& fields)
{
    fields("animatorController", animatorController)("flyParametrs", flyParametrs);
    fields("predictionCollisionLayerMask", predictionCollisionLayerMask);
}

void FlyPlayerActor::PostResolved()
{
    movementController.emplace(flyParametrs, *playerManager, predictionCollisionLayerMask);
}

// Beginning and end

void FlyPlayerActor::Play()
{
    Begin();
    aimInput = false;
    sprintInput = false;
    flightVelocity = {};
    InitBody();
    RaycastHit ground;
    const bool isLow = waterManager->IsInWater(GetPlayerPosition()) ||
                       FindGroundUnderfoot(GetPlayerPosition(), playerManager->GetGroundedLayerMask(), ground);
    takeOffEnd = isLow ? Time::Now() + TakeOffTime : 0.0;
    defaultUIController->ToggleCrosshair(false);
    defaultUIController->ChangeRightControlPanel(RightControllPanelType::Fly);
    TakeWeapon(FlyerWeaponYLimit);
    ListenToMoveInput();
    Listen(InputType::Aim, &FlyPlayerActor::OnAimInput);
    Listen(InputType::Sprint, &FlyPlayerActor::OnSprintInput, true);
}

// The capsule for walking makes way for one that lies as the body does.
void FlyPlayerActor::InitBody()
{
    auto& presenter = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    presenter.SetAnimatorController(*animatorController);
    presenter.ResetCameraFollowTarget(false);
    cameraManager->SetMode(CameraBehaviourNames::FreeFallCameraName, "Fly", false);
    FrameBody();

    Rigidbody& body = *presenter.GetRigidbody();
    body.SetUsesGravity(false);
    oldCollisionDetectionMode = body.Detection();
    body.SetDetection(CollisionDetection::ContinuousDynamic);
    Collider* hips = presenter.GetModelHelper()->GetHipsOrientedCollider();
    if (hips)
    {
        presenter.GetMainCollider()->SetEnabled(false);
        hips->SetEnabled(true);
    }
    movementController->Init(body, presenter.GetTransform(), presenter.GetAnimator(),
                             dynamic_cast<const CapsuleCollider*>(hips));
    presenter.GetAnimator().SetTrigger(flyerResetHash);
}

void FlyPlayerActor::OnStop()
{
    ArmedPlayerActor::OnStop();
    movementController->DeInit();
    IPlayerPresenter& presenter = playerManager->GetCurrentPlayerPresenter();
    presenter.GetRigidbody()->SetUsesGravity(true);
    presenter.GetRigidbody()->SetDetection(oldCollisionDetectionMode);
    presenter.GetTransform().SetForward(presenter.GetTransform().Forward().Flat());
    presenter.GetMainCollider()->SetEnabled(true);
    if (Collider* hips = presenter.GetModelHelper()->GetHipsOrientedCollider())
        hips->SetEnabled(false);
    commonGameUIController->RefreshAirEffect(0.0f);
}

void FlyPlayerActor::SetupDefaultActor()
{
    if (!IsStopped())
        GoOnAs(*defaultPlayerActor);
}

// Flight

void FlyPlayerActor::ProcessUpdate()
{
    defaultUIController->ToggleCrosshair(HasRangeWeapon());
    UpdateWeaponAim(aimInput || playerShootManager->IsShooting());
    commonGameUIController->RefreshAirEffect(GetPlayerVelocity().Length());
}

void FlyPlayerActor::ProcessFixedUpdate()
{
    movementController->MoveProcess({.forwardInput = moveInput.y,
                                     .sideInput = moveInput.x,
                                     .sprintInput = sprintInput,
                                     .lookDirection = cameraManager->GetGameCameraForward()});
    if (Time::Now() < takeOffEnd) // else he would stay among the cars, or in the water, until he looks up
    {
        Rigidbody& body = *playerManager->GetCurrentPlayerPresenter().GetRigidbody();
        const Vector3 velocity = body.Velocity();
        body.SetVelocity({velocity.x, std::max(velocity.y, TakeOffSpeed), velocity.z});
    }
    flightVelocity = GetPlayerVelocity();
    if (waterManager->IsDeep(GetPlayerPosition()))
        GoOnAs(*swimmingPlayerActor);
}

Vector3 FlyPlayerActor::GetNPCTargetOffset() const
{
    return playerManager->GetPlayerTransform().Up();
}

// Vehicles always throw the player down.
void FlyPlayerActor::OnPlayerCollisionEnter(int, int otherID, const Collision& collision)
{
    const ContactPoint& contact = collision.contacts.front();
    if (std::abs(Angle(contact.normal, flightVelocity) - 90.0f) < AngleCollisionThreshold)
        return;
    float speed;
    const bool isHard = ModelUtils::IsEnoughForceForRagdoll(collision, playerManager->GetPlayerTransform().Forward(),
                                                            toRagdollForceCheckParametrs, speed);
    if (isHard || IsVehicle(otherID))
        HitAndFall(otherID, speed, DamageType::Collision, contact.point, collision.relativeVelocity.Normalised());
}

bool FlyPlayerActor::IsVehicle(int id) const
{
    return std::ranges::any_of(vehicleManagers,
                               [id](const IVehicleManager* manager) { return manager->IsContainsParentId(id); });
}
