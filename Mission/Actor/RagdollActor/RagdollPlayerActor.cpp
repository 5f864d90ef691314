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
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/Player/RagdollPlayerPresenter.h"

static const ComponentClass<RagdollPlayerActor> componentClass{"RagdollPlayerActor", Singleton};

namespace
{
constexpr float MovementForceMultiplier = 5.0f;          // metres a second
constexpr float MovementTorqueMultiplier = 200.0f;       // radians a second squared
constexpr double MovementForceTimeout = 1.0;             // seconds
constexpr float HardWakeupAttemptForceMultiplier = 6.0f; // metres a second
constexpr float DamageForHardWakeupAttempt = 15.0f;
constexpr float RagdollImpulseMultiplier = 4.0f;
constexpr float JumperTorque = 10.0f; // radians a second
constexpr float MinInput = 0.01f;
constexpr float RestingSpeed = 0.1f; // metres a second
constexpr ForceCheckParametrs forceCheckParametrs{.BigMassForceMultipler = 3.0f,
                                                  .MinVelocityMagForBigMassMultipler = 2.0f};
}

RagdollPlayerActor::~RagdollPlayerActor() = default;

void RagdollPlayerActor::Play()
{
    Stop();
    currentActorProcessor->ProcessNewActor(this);
    isStopped = false;

    auto& presenter = playerManager->ChangePlayerPresenter<RagdollPlayerPresenter>();
    presenter.ResetCameraFollowTarget(false);
    modelHelper = presenter.GetModelHelper();
    ragdollController = std::make_shared<PlayerRagdollController>(
        *this, presenter.GetAnimator(), presenter.GetTransform(), *modelHelper, *presenter.GetCameraTarget(),
        playerManager->GetGroundedLayerMask());

    inputManager->SubscribeToInputEvent(InputType::HorizontalMove, this, &RagdollPlayerActor::UpdateXInput, true);
    inputManager->SubscribeToInputEvent(InputType::VerticalMove, this, &RagdollPlayerActor::UpdateYInput, true);
    if (playerManager->IsAlive())
    {
        if (!defaultView->IsActive())
            defaultView->Open();
        defaultView->ChangeRightControlPanel(RightControllPanelType::Ragdoll);
    }
    nextActor = nullptr;
}

void RagdollPlayerActor::Play(IPlayerActor* actorAfterStandUp, const Vector3& velocity)
{
    Play();
    nextActor = actorAfterStandUp;
    Rigidbody& hips = ragdollController->GetHipsRigidbody();
    hips.AddForce(velocity * hips.Mass() * RagdollImpulseMultiplier, ForceMode::Impulse);
}

void RagdollPlayerActor::Stop()
{
    if (isStopped)
        return;
    isStopped = true;
    ragdollController = nullptr;
    modelHelper = nullptr;
    inputManager->UnsubscribeFromInputEvent(InputType::HorizontalMove, this, &RagdollPlayerActor::UpdateXInput);
    inputManager->UnsubscribeFromInputEvent(InputType::VerticalMove, this, &RagdollPlayerActor::UpdateYInput);
}

void RagdollPlayerActor::GoOnWith(IPlayerActor& actor)
{
    Stop();
    actor.Play();
}

// In each of its calls the controller may end this actor, which drops it.

void RagdollPlayerActor::ProcessUpdate()
{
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
    if (keyInput.x != 0.0f)
        for (Rigidbody* bone : modelHelper->Rigidbodies())
            bone->AddTorque(-up * keyInput.x * MovementTorqueMultiplier, ForceMode::Acceleration);
    if (keyInput.y == 0.0f || Time::Now() - lastForceTime <= MovementForceTimeout)
        return;
    const Vector3 push = up * keyInput.y * MovementForceMultiplier;
    ragdollController->GetHipsRigidbody().AddForce(push, ForceMode::VelocityChange);
    ragdollController->GetChestRigidbody().AddForce(push, ForceMode::VelocityChange);
    lastForceTime = Time::Now();
}

void RagdollPlayerActor::UpdateXInput(float value)
{
    keyInput.x = std::abs(value) < MinInput ? 0.0f : value;
}

void RagdollPlayerActor::UpdateYInput(float value)
{
    keyInput.y = std::abs(value) < MinInput ? 0.0f : value;
}

// Standing up

bool RagdollPlayerActor::IsRagdollCanWakeUp() const
{
    return playerManager->IsAlive();
}

void RagdollPlayerActor::RagdollEndStandUp()
{
    GoOnWith(nextActor ? *nextActor : *defaultPlayerActor);
}

// Something lies on the body: it throws itself up, which hurts.
void RagdollPlayerActor::RagdollFailWakeupAttempt()
{
    if (keyInput != Vector2::Zero)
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

void RagdollPlayerActor::OnPlayerCollisionEnter(int, int, const Collision& collision)
{
    if (collision.body && ModelUtils::IsEnoughForceForRagdoll(
                              collision, ragdollController->GetHipsRigidbody().Object().Forward(), forceCheckParametrs))
        ragdollController->SetStandUpState(false);
}

// Answers. The body may have been given up already.

Vector3 RagdollPlayerActor::GetPlayerPosition() const
{
    return playerManager->GetPlayerTransform().Position();
}

Quaternion RagdollPlayerActor::GetPlayerRotation() const
{
    return playerManager->GetPlayerTransform().Rotation();
}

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
    ragdollController->GetHipsTransform().SetPose(pos, rot);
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
    if (damageType != DamageType::Bullet)
        return;
    hitVFXParams.Set(hitPos, -hitDir);
    vfxManager->EmitEffect(hitVFXParams);
}

void RagdollPlayerActor::PlayerExplode(const Vector3& explosionDirection, DamageType, float force,
                                       ForceMode applyForceMode)
{
    const auto& bones = modelHelper->Rigidbodies();
    for (Rigidbody* bone : bones)
        bone->AddForce(explosionDirection * (force / static_cast<float>(bones.size())), applyForceMode);
}

void RagdollPlayerActor::PlayerDie()
{
    ragdollController->SetStandUpState(false);
}

void RagdollPlayerActor::PlayerResurrect()
{
    GoOnWith(*defaultPlayerActor);
}

void RagdollPlayerActor::OnQuestRestart()
{
    if (!isStopped)
        GoOnWith(*defaultPlayerActor);
}
