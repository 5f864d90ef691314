#include "Mission/Actor/RagdollActor/RagdollPlayerActor.h"

#include "Common/Input/IInputManager.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/Common/PlayerRagdollController.h"
#include "Mission/Common/RoomToStand.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/Player/RagdollPlayerPresenter.h"
#include "Mission/Water/IWaterManager.h"

static const ComponentClass<RagdollPlayerActor> componentClass{"RagdollPlayerActor", Singleton};

namespace
{
constexpr float MovementForceMultiplier = 5.0f;          // metres a second
constexpr float MovementTorqueMultiplier = 200.0f;       // radians a second squared
constexpr double MovementForceTimeout = 1.0;             // seconds
constexpr double FirmTime = 3.0;                         // seconds, after standing up
constexpr float HardWakeupAttemptForceMultiplier = 6.0f; // metres a second
constexpr float DamageForHardWakeupAttempt = 15.0f;
constexpr int MaxFailedWakeups = 2; // before he is put beside what lies on him
constexpr float RagdollImpulseMultiplier = 4.0f;
constexpr float JumperTorque = 10.0f; // radians a second
constexpr float HipsHeight = 1.0f;    // metres above the feet
constexpr float RestingSpeed = 0.1f;  // metres a second
constexpr ForceCheckParametrs ragdollPlayerForceCheckParametrs{.BigMassForceMultipler = 3.0f,
                                                               .MinVelocityMagForBigMassMultipler = 2.0f};
}

RagdollPlayerActor::~RagdollPlayerActor() = default;

void RagdollPlayerActor::Play()
{
    Stop();
    Begin();

    auto& presenter = playerManager->ChangePlayerPresenter<RagdollPlayerPresenter>();
    presenter.ResetCameraFollowTarget(false);
    modelHelper = presenter.GetModelHelper();
    ragdollController = std::make_shared<PlayerRagdollController>(
        *this, presenter.GetAnimator(), presenter.GetTransform(), *modelHelper, *presenter.GetCameraTarget(),
        playerManager->GetGroundedLayerMask());

    ListenToMoveInput();
    if (playerManager->IsAlive())
    {
        if (!defaultView->IsActive())
            defaultView->Open();
        defaultView->ChangeRightControlPanel(RightControllPanelType::Ragdoll);
    }
    nextActor = nullptr;
    failedWakeups = 0;
}

void RagdollPlayerActor::Play(IPlayerActor* actorAfterStandUp, const Vector3& velocity)
{
    Play();
    nextActor = actorAfterStandUp;
    Rigidbody& hips = ragdollController->GetHipsRigidbody();
    hips.AddForce(velocity * hips.Mass() * RagdollImpulseMultiplier, ForceMode::Impulse);
}

void RagdollPlayerActor::OnStop()
{
    ragdollController = nullptr;
    modelHelper = nullptr;
}

// In each of its calls the controller may end this actor, which drops it.

void RagdollPlayerActor::ProcessUpdate()
{
    if (Time::Scale() == 0.0f)
        return; // he may rise while somebody talks, but goes on only afterwards
    // He would sink for ever.
    if (playerManager->IsAlive() && waterManager->IsDeep(ragdollController->GetHipsTransform().Position()))
        return GoOnAs(*defaultPlayerActor);
    const auto controller = ragdollController;
    controller->ProcessUpdate();
}

void RagdollPlayerActor::ProcessFixedUpdate()
{
    ProcessRagdollMovement();
    ragdollController->ProcessFixedUpdate();
}

void RagdollPlayerActor::ProcessLateUpdate()
{
    ragdollController->ProcessLateUpdate();
}

// The stick rolls the body, and pushes it now and then.
void RagdollPlayerActor::ProcessRagdollMovement()
{
    const Vector3 up = ragdollController->GetHipsTransform().Up();
    if (moveInput.x != 0.0f)
        for (Rigidbody* bone : modelHelper->Rigidbodies())
            bone->AddTorque(-up * moveInput.x * MovementTorqueMultiplier, ForceMode::Acceleration);
    if (moveInput.y == 0.0f || Time::Now() - lastForceTime <= MovementForceTimeout)
        return;
    const Vector3 push = up * moveInput.y * MovementForceMultiplier;
    ragdollController->GetHipsRigidbody().AddForce(push, ForceMode::VelocityChange);
    ragdollController->GetChestRigidbody().AddForce(push, ForceMode::VelocityChange);
    lastForceTime = Time::Now();
}

// Standing up

bool RagdollPlayerActor::IsRagdollCanWakeUp() const
{
    return playerManager->IsAlive();
}

void RagdollPlayerActor::RagdollEndStandUp()
{
    riseTime = Time::Now();
    GoOnAs(nextActor ? *nextActor : *defaultPlayerActor);
    BlendFromPose();
}

bool RagdollPlayerActor::HasJustRisen() const
{
    return Time::Now() < riseTime + FirmTime;
}

// Something lies on the body: it throws itself up, which hurts. A car is too heavy for that.
void RagdollPlayerActor::RagdollFailWakeupAttempt()
{
    if (++failedWakeups > MaxFailedWakeups && GetOutFromBelow())
        return;
    if (moveInput != Vector2::Zero)
        return;
    const SceneObject& root = ragdollController->GetHipsTransform();
    for (Rigidbody* bone : modelHelper->Rigidbodies())
        bone->AddForce(root.Up() * HardWakeupAttemptForceMultiplier, ForceMode::VelocityChange);
    playerManager->Hit({.ownerId = playerManager->GetPlayerID(),
                        .otherId = -1,
                        .damage = DamageForHardWakeupAttempt,
                        .damageType = DamageType::Simple,
                        .hitPos = root.Position(),
                        .hitDir = root.Up()});
}

bool RagdollPlayerActor::GetOutFromBelow()
{
    const SceneObject& root = ragdollController->GetHipsTransform();
    const Vector3 hips = ragdollController->GetHipsRigidbody().Object().Position();
    const std::optional<Vector3> place = FindRoomToFall(hips, playerManager->GetGroundedLayerMask());
    return place && TeleportPlayer(*place + root.Position() - hips, root.Rotation(), true);
}

void RagdollPlayerActor::OnPlayerCollisionEnter(int, int, const Collision& collision)
{
    if (collision.body &&
        ModelUtils::IsEnoughForceForRagdoll(collision, ragdollController->GetHipsRigidbody().Object().Forward(),
                                            ragdollPlayerForceCheckParametrs))
        ragdollController->SetStandUpState(false);
}

// Answers. The body may have been given up already.

Vector3 RagdollPlayerActor::GetPlayerVelocity() const
{
    return ragdollController ? ragdollController->GetVelocity() : Vector3::Zero;
}

bool RagdollPlayerActor::IsOnGround() const
{
    return ragdollController && ragdollController->GetHipsRigidbody().Velocity().y < RestingSpeed;
}

bool RagdollPlayerActor::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport)
{
    if (!isForceTeleport || !ragdollController)
        return false;
    if (ragdollController->GetStandUpState())
        return TeleportOnFoot(pos, rot); // he would rise where he lay
    ragdollController->GetHipsTransform().SetPose(pos + Vector3::Up * HipsHeight, rot);
    for (Rigidbody* bone : modelHelper->Rigidbodies())
    {
        bone->SetVelocity({});
        bone->SetAngularVelocity({});
    }
    return true;
}

// What happens to the player

void RagdollPlayerActor::PlayerStepOnJumper(const Vector3& force)
{
    for (Rigidbody* bone : modelHelper->Rigidbodies())
        bone->SetVelocity(force);
    ragdollController->GetHipsRigidbody().AddTorque(ragdollController->GetHipsTransform().Up() * -JumperTorque,
                                                    ForceMode::VelocityChange);
}

void RagdollPlayerActor::PlayerHit(float, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir)
{
    if (damageType == DamageType::Bullet)
        Bleed(hitPos, hitDir);
}

void RagdollPlayerActor::PlayerExplode(const Vector3& explosionDirection, DamageType, float force,
                                       ForceMode applyForceMode)
{
    ModelUtils::BlowAway(modelHelper->Rigidbodies(), explosionDirection * force, applyForceMode);
}

void RagdollPlayerActor::PlayerDie()
{
    ragdollController->SetStandUpState(false);
    playerManager->GetCurrentPlayerPresenter().ResetCameraFollowTarget(false);
}

void RagdollPlayerActor::PlayerResurrect()
{
    GoOnAs(*defaultPlayerActor);
}
