#include "Mission/Actor/PlayerActor.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Common/FallDamage.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"

#include <cmath>

namespace
{
constexpr float PlayerMinInput = 0.01f;
constexpr float PlayerDotResultForIgnoreCollision = 0.9f;
constexpr ForceCheckParametrs playerForceCheckParametrs{.BigMassForceMultipler = 3.0f,
                                                        .MinVelocityMagForBigMassMultipler = 2.0f};
}

PlayerActor::PlayerActor() = default;
PlayerActor::~PlayerActor() = default;

// Beginning and end

void PlayerActor::Begin()
{
    currentActorProcessor->ProcessNewActor(this);
    isStopped = false;
    moveInput = {};
}

void PlayerActor::Stop()
{
    if (isStopped)
        return;
    isStopped = true;
    for (const auto& end : endings)
        end();
    endings.clear();
    OnStop();
}

void PlayerActor::FlyOnAs(IPlayerActor& actor)
{
    const Vector3 velocity = GetPlayerVelocity();
    GoOnAs(actor);
    if (Rigidbody* body = playerManager->GetCurrentPlayerPresenter().GetRigidbody())
        body->SetVelocity(velocity);
}

// Whoever shoots at once would do so from hanging hands.
void PlayerActor::BlendFromPose() const
{
    if (!playerManager->IsAttacking())
        playerManager->GetCurrentPlayerPresenter().GetAnimator().BlendFromPose();
}

// Input

void PlayerActor::ListenToMoveInput()
{
    Listen(InputType::HorizontalMove, &PlayerActor::OnHorizontalMove, true);
    Listen(InputType::VerticalMove, &PlayerActor::OnVerticalMove, true);
}

void PlayerActor::OnHorizontalMove(float value)
{
    moveInput.x = std::abs(value) < PlayerMinInput ? 0.0f : value;
}

void PlayerActor::OnVerticalMove(float value)
{
    moveInput.y = std::abs(value) < PlayerMinInput ? 0.0f : value;
}

// Answers

Vector3 PlayerActor::GetPlayerPosition() const
{
    return playerManager->GetPlayerTransform().Position();
}

Quaternion PlayerActor::GetPlayerRotation() const
{
    return playerManager->GetPlayerTransform().Rotation();
}

Vector3 PlayerActor::GetPlayerVelocity() const
{
    const Rigidbody* body = playerManager->GetCurrentPlayerPresenter().GetRigidbody();
    return body ? body->Velocity() : Vector3::Zero;
}

// What happens to the player

bool PlayerActor::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool)
{
    playerManager->GetPlayerTransform().SetPose(pos, rot);
    if (Rigidbody* body = playerManager->GetCurrentPlayerPresenter().GetRigidbody())
        body->SetVelocity({});
    return true;
}

bool PlayerActor::TeleportOnFoot(const Vector3& pos, const Quaternion& rot)
{
    GoOnAs(*defaultPlayerActor);
    return defaultPlayerActor->TeleportPlayer(pos, rot, true);
}

void PlayerActor::PlayerStepOnJumper(const Vector3& force)
{
    GoOnAs(*defaultPlayerActor);
    defaultPlayerActor->PlayerStepOnJumper(force);
}

void PlayerActor::OnQuestRestart()
{
    if (!isStopped)
        GoOnAs(*defaultPlayerActor);
}

void PlayerActor::PlayerHit(float, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir)
{
    std::string_view sound;
    if (damageType == DamageType::Blunt || damageType == DamageType::Slice)
        sound = "Hit/Melee/Body";
    else if (damageType == DamageType::Bullet)
        sound = "Hit/Bullet/Body";
    else
        return;
    Bleed(hitPos, hitDir);
    soundManager->Play(sound, hitPos, 1.0f);
}

void PlayerActor::Bleed(const Vector3& hitPos, const Vector3& hitDir)
{
    bloodParametrs.Set(hitPos, -hitDir);
    vfxManager->EmitEffect(bloodParametrs);
}

void PlayerActor::PlayerExplode(const Vector3& explosionDirection, DamageType damageType, float force,
                                ForceMode applyForceMode)
{
    GoOnAs(*ragdollPlayerActor);
    ragdollPlayerActor->PlayerExplode(explosionDirection, damageType, force, applyForceMode);
}

void PlayerActor::PlayerDie()
{
    GoOnAs(*ragdollPlayerActor);
}

void PlayerActor::HitAndFall(int otherID, float damage, DamageType damageType, const Vector3& position,
                             const Vector3& direction)
{
    playerManager->Hit({.ownerId = playerManager->GetPlayerID(),
                        .otherId = otherID,
                        .damage = damage,
                        .damageType = damageType,
                        .hitPos = position,
                        .hitDir = direction});
    if (!isStopped)
        GoOnAs(*ragdollPlayerActor);
}

void PlayerActor::EndFall(float speed)
{
    HitAndFall(-1, FallDamage(speed), DamageType::Simple, GetPlayerPosition(), -Vector3::Up);
}

void PlayerActor::FallIfHitHard(int otherID, const Collision& collision)
{
    const ContactPoint& contact = collision.contacts.front();
    float speed;
    if (Dot(contact.normal, Vector3::Up) < PlayerDotResultForIgnoreCollision &&
        ModelUtils::IsEnoughForceForRagdoll(collision, playerManager->GetPlayerTransform().Forward(),
                                            playerForceCheckParametrs, speed))
        HitAndFall(otherID, speed, DamageType::Collision, contact.point, collision.relativeVelocity.Normalised());
}
