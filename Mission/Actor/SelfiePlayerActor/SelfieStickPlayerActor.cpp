#include "Mission/Actor/SelfiePlayerActor/SelfieStickPlayerActor.h"

#include "Engine/Animation/AnimatorController.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Actor/SelfiePlayerActor/ScreenshotHelper.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/CameraUtils.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/SelfieUI/ISelfieStickUIController.h"

static const ComponentClass<SelfieStickPlayerActor> componentClass{"SelfieStickPlayerActor", Singleton};

namespace
{
constexpr float ScreenTime = 0.75f; // seconds of real time without an interface, for a photo
constexpr float SelfieDotResultForIgnoreCollision = 0.9f;
constexpr float SelfieRayStart = 0.1f; // metres above the feet
constexpr float MaxCheckDistanceToGround = 0.2f;
constexpr ForceCheckParametrs ForceCheckParameters{.BigMassForceMultipler = 3.0f,
                                                   .MinVelocityMagForBigMassMultipler = 2.0f};
}

void SelfieStickPlayerActor::Describe(Fields& fields)
{
    fields("animatorController", animatorController)("rotateSpeed", rotateSpeed);
    fields("activateDelay", activateDelay)("rotateSmoothFadeSpeed", rotateSmoothFadeSpeed);
}

// Beginning and end

void SelfieStickPlayerActor::Play()
{
    Begin();
    run = {};
    run.activateTimer = activateDelay;
    commonGameUIController->CloseView();
    playerManager->GetCurrentPlayerPresenter().SetAnimatorController(*animatorController);
    Listen(InputType::SelfieStick, &SelfieStickPlayerActor::OnSelfieStickInput);
    Listen(InputType::DoSelfie, &SelfieStickPlayerActor::OnDoSelfieInput);
    Listen(InputType::Horizontal, &SelfieStickPlayerActor::OnHorizontalInput);
}

// In the middle of a photo, too.
void SelfieStickPlayerActor::OnStop()
{
    StopRoutines();
    if (run.screening)
        timeScaleManager->Resume(*this);
    selfieStickUIController->CloseView();
    commonGameUIController->OpenView();
}

void SelfieStickPlayerActor::OnSelfieStickInput(float value)
{
    if (value > 0.0f)
        GoOnAs(*defaultPlayerActor);
}

void SelfieStickPlayerActor::OnHorizontalInput(float value)
{
    run.horizontalInput = CameraUtils::SwipeSpeed(value);
}

// Photos

void SelfieStickPlayerActor::OnDoSelfieInput(float value)
{
    if (value <= 0.0f || run.screening)
        return;
    run.screening = true;
    run.screenTimer = ScreenTime;
    StartRoutine(TakePhoto());
}

Routine SelfieStickPlayerActor::TakePhoto()
{
    timeScaleManager->Pause(*this);
    selfieStickUIController->CloseView();
    co_await Wait::EndOfFrame();
    ScreenshotHelper::CaptureScreenshot();
}

void SelfieStickPlayerActor::ProcessUpdate()
{
    if (run.screening)
    {
        run.screenTimer -= Time::UnscaledDelta();
        if (run.screenTimer <= 0.0f)
        {
            run.screening = false;
            timeScaleManager->Resume(*this);
            selfieStickUIController->OpenView();
        }
    }
    if (run.activated)
        return;
    run.activateTimer -= Time::Delta();
    if (run.activateTimer > 0.0f)
        return;
    run.activated = true;
    cameraManager->SetMode(CameraBehaviourNames::SelfieStickCameraName, false);
    selfieStickUIController->OpenView();
}

// Each physics step

void SelfieStickPlayerActor::ProcessFixedUpdate()
{
    Turn();
    HoldOnGround();
}

// Comes to rest softly.
void SelfieStickPlayerActor::Turn()
{
    run.rotateAngle = run.horizontalInput != 0.0f ? -run.horizontalInput
                                                  : Lerp(run.rotateAngle, 0.0f, Time::Delta() * rotateSmoothFadeSpeed);
    playerManager->GetPlayerTransform().Rotate(run.rotateAngle * rotateSpeed * Time::Delta(), Vector3::Up);
}

void SelfieStickPlayerActor::HoldOnGround()
{
    Rigidbody& body = *playerManager->GetCurrentPlayerPresenter().GetRigidbody();
    RaycastHit hit;
    const bool onGround = Physics::Raycast(GetPlayerPosition() + Vector3::Up * SelfieRayStart, -Vector3::Up,
                                           MaxCheckDistanceToGround, hit, playerManager->GetGroundedLayerMask()) &&
                          !hit.collider->IsTrigger();
    if (body.UsesGravity() != onGround)
        return;
    body.SetUsesGravity(!onGround);
    if (onGround)
        body.SetAngularVelocity(Lerp(body.AngularVelocity(), {}, Time::Delta()));
    else
        body.AddForce(-Vector3::Up * body.Mass());
}

// What happens to the player

bool SelfieStickPlayerActor::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool)
{
    return TeleportOnFoot(pos, rot);
}

void SelfieStickPlayerActor::PlayerHit(float damage, DamageType damageType, const Vector3& hitPos,
                                       const Vector3& hitDir)
{
    GoOnAs(*defaultPlayerActor);
    defaultPlayerActor->PlayerHit(damage, damageType, hitPos, hitDir);
}

// On foot the same hit throws the player over.
void SelfieStickPlayerActor::OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    if (Dot(collision.contacts.front().normal, Vector3::Up) >= SelfieDotResultForIgnoreCollision ||
        !ModelUtils::IsEnoughForceForRagdoll(collision, playerManager->GetPlayerTransform().Forward(),
                                             ForceCheckParameters))
        return;
    GoOnAs(*defaultPlayerActor);
    defaultPlayerActor->OnPlayerCollisionEnter(ownerID, otherID, collision);
}
