#include "Mission/NPC/HumanoidFightController.h"

#include "Common/Weapon/IWeapon.h"
#include "Common/Weapon/MeleeFightMoveInfo.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorOverrideController.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/NPC/GroundUnderfoot.h"
#include "Mission/UniversalDialing/MeleeHitReceiver/IMeleeHitReceiverManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace
{
constexpr float chaseTime = 1.5f;               // seconds
constexpr float KickPositionOffset = 0.5f;      // metres
constexpr float ReachUpAndDown = 1.2f;          // metres between the feet of both
constexpr float chaseAngleSpeed = 10.0f;        // a second
constexpr float FightStickToGroundPower = 5.0f; // metres a second
constexpr float StepSpeed = 2.0f;               // how fast steps grow, a second
constexpr int FightZeroFrictionConstraints = LockRotationX | LockRotationZ;

constexpr int fightHash = AnimatorHash("Fight");
constexpr int hitIDHash = AnimatorHash("HitID");
constexpr int fightHitHash = AnimatorHash("Hit");
constexpr int fightForwardHash = AnimatorHash("Forward");
constexpr int fightSideHash = AnimatorHash("Side");
constexpr int fightAimHash = AnimatorHash("Aim");
}

HumanoidFightController::HumanoidFightController(IUniversalDialer& dialer, LayerMask groundLayerMask,
                                                 ISoundManager& soundManager)
    : dialer(dialer), groundLayerMask(groundLayerMask), soundManager(soundManager)
{
}

void HumanoidFightController::Init(Rigidbody& rigidbody, SceneObject& transform, Animator* animator, int ownId,
                                   ModelHelper& helper)
{
    controlledRigidbody = &rigidbody;
    controlledTransform = &transform;
    controlledAnimator = animator;
    id = ownId;
    modelHelper = &helper;
    weaponLayerWeightIndex = animator ? animator->LayerIndex("Weapon Layer") : -1;
}

void HumanoidFightController::SetTarget(int targetId, SceneObject* transform)
{
    currentTarget = targetId;
    targetTransform = transform;
}

void HumanoidFightController::Release()
{
    if (!isProcessed)
        return;
    isProcessed = false;
    SetupAnimator(false);
}

void HumanoidFightController::Reset()
{
    isProcessed = false;
    onGround = false;
    currentTarget = -1;
}

void HumanoidFightController::MoveProcess()
{
    if (!isProcessed && !StartAttack())
        return;
    CheckGround();
    if (!onGround)
    {
        Reset();
        return;
    }

    switch (currentPlayerState)
    {
    case PlayerState::Chase:
        Chase();
        break;
    case PlayerState::ChaseComplete:
        currentPlayerState = PlayerState::Idle;
        break;
    case PlayerState::Idle:
        currentTime = 0.0f;
        currentPlayerState = PlayerState::Kick;
        break;
    case PlayerState::Kick:
        Strike();
        break;
    }
    FaceTarget();
    controlledAnimator->SetLayerWeight(weaponLayerWeightIndex, 0.0f);
}

bool HumanoidFightController::StartAttack()
{
    if (movesFightInfos.empty() || !controlledAnimator)
        return false;
    SelectTarget();
    ChooseMove();
    PutClipsIntoAnimator();

    currentPlayerState = PlayerState::Chase;
    currentChaseTime = 0.0f;
    forwardTimer = 0.0f;
    isTargetHitted = false;
    isTryOtherHit = false;
    canTouchTarget = false;
    isProcessed = true;
    controlledRigidbody->SetLocks(FightZeroFrictionConstraints);
    controlledAnimator->SetBool(fightAimHash, false);
    return true;
}

// Never the same one twice, unless there is no other.
void HumanoidFightController::ChooseMove()
{
    const int count = static_cast<int>(movesFightInfos.size());
    int index = count == 1 ? 0 : Random::Range(0, count);
    if (count > 1 && index == meleeFightMoveInfoID)
        index = index == 0 ? 1 : index - 1;
    meleeFightMoveInfoID = index;
    currentMoveInfo = movesFightInfos[index];
}

void HumanoidFightController::PutClipsIntoAnimator()
{
    if (auto* controller = dynamic_cast<AnimatorOverrideController*>(controlledAnimator->Controller()))
    {
        controller->SetClip("IdleFist", currentMoveInfo->idleAnimation);
        controller->SetClip(hitID > 0 ? "PunchStep" : "PunchStraight", currentMoveInfo->hitAnimation);
    }
    hitID = 1 - hitID;
}

void HumanoidFightController::CheckGround()
{
    const Vector3 position = controlledTransform->Position();
    RaycastHit hit;
    onGround = FindGroundUnderfoot(position, groundLayerMask, hit);
    if (onGround)
        controlledTransform->SetPosition(MoveTowards(position, hit.point, Time::Delta() * FightStickToGroundPower));
    else
        controlledRigidbody->SetVelocity({});
    controlledRigidbody->SetUsesGravity(!onGround);
}

void HumanoidFightController::Chase()
{
    if (!IsReadyToStrike())
        return;
    currentPlayerState = PlayerState::ChaseComplete;
    if (canTouchTarget)
        HitTarget(true);
    SetupAnimator(true);
    controlledAnimator->SetTrigger(fightHitHash);
}

bool HumanoidFightController::IsReadyToStrike()
{
    controlledAnimator->SetFloat(fightForwardHash, 0.0f);
    controlledAnimator->SetFloat(fightSideHash, 0.0f);
    controlledAnimator->SetBool(fightAimHash, false);
    const SceneObject* target = currentTarget == -1 ? nullptr : GetTargetTransform();
    if (!target)
        return true;

    const float distance = DistanceTo(*target);
    const float reach = currentMoveInfo->moveShift;
    if (distance <= reach && distance >= reach - KickPositionOffset)
    {
        canTouchTarget = true;
        return true;
    }
    currentChaseTime += Time::Delta();
    if (currentChaseTime > chaseTime)
        return true;

    forwardTimer += StepSpeed * Time::Delta();
    controlledAnimator->SetFloat(fightForwardHash, distance > reach ? Clamp01(forwardTimer) : -Clamp01(forwardTimer));
    controlledAnimator->SetRootMotion(true);
    return false;
}

// Who stands on a stone is no farther away than who stands beside it.
float HumanoidFightController::DistanceTo(const SceneObject& target) const
{
    Vector3 way = target.Position() - controlledTransform->Position();
    way.y = std::max(std::abs(way.y) - ReachUpAndDown, 0.0f);
    return way.Length();
}

void HumanoidFightController::Strike()
{
    currentTime += Time::Delta();
    controlledAnimator->SetRootMotion(true);
    if (currentTime > currentMoveInfo->GetHitTime())
    {
        if (const SceneObject* target = GetTargetTransform())
        {
            canTouchTarget = DistanceTo(*target) <= currentMoveInfo->moveShift + Leniency();
            if (canTouchTarget)
                HitTarget(false);
        }
        TryOtherHit();
    }
    if (currentTime > currentMoveInfo->GetAnimationEndTime())
    {
        SetupAnimator(false);
        isProcessed = false;
    }
}

void HumanoidFightController::FaceTarget()
{
    const SceneObject* target = GetTargetTransform();
    if (!target)
        return;
    const Vector3 toTarget = (target->Position() - controlledTransform->Position()).Normalised().Flat();
    const float share = Time::Delta() * chaseAngleSpeed * controlledAnimator->Speed();
    controlledTransform->SetForward(Slerp(controlledTransform->Forward(), toTarget, share));
}

void HumanoidFightController::SetupAnimator(bool fight)
{
    controlledAnimator->SetBool(fightHash, fight);
    controlledAnimator->SetInteger(hitIDHash, hitID);
}

bool HumanoidFightController::MayHitTarget(bool aggroOnly)
{
    if (currentTarget == -1 || isTargetHitted)
        return false;
    isTargetHitted = !aggroOnly;
    return true;
}

void HumanoidFightController::HitTarget(bool aggroOnly)
{
    if (MayHitTarget(aggroOnly) && !aggroOnly && curWeapon)
        SendHit(currentTarget, curWeapon->damage, 0.0f);
}

void HumanoidFightController::SendHit(int targetId, float damage, float equilibriumDamage) const
{
    const SceneObject* bone = modelHelper->GetBoneTransform(currentMoveInfo->attackBone);
    const SceneObject& hitter = bone ? *bone : *controlledTransform;
    dialer.Dial<IMeleeHitReceiverManager>(targetId).HitMelee(
        {.ownerId = targetId,
         .otherId = id,
         .damage = damage,
         .equilibriumDamage = equilibriumDamage,
         .damageType = curWeapon->damageType,
         .hitPos = hitter.Position() + hitter.Rotation() * currentMoveInfo->attackBoneOffset,
         .hitDir = controlledTransform->Forward()});
}

bool HumanoidFightController::MayTryOtherHit()
{
    return !std::exchange(isTryOtherHit, true);
}

void HumanoidFightController::TryOtherHit()
{
    if (MayTryOtherHit())
        PlayHitSound();
}

void HumanoidFightController::PlayHitSound() const
{
    soundManager.Play("Attack/Melee", *controlledTransform, 1.0f);
}
