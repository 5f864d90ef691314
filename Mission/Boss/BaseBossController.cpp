/*
 * Carries out attacks and special moves by way of the animator. A request puts in a clip, sets a
 * trigger and records an Act; from then on ProcessUpdate watches the animator's state, lets the
 * blow fall once at its moment and frees the boss when the state is left. Init and SetPresenter
 * must both come before any of this, since the other methods use their pointers unchecked.
 */
#include "Mission/Boss/BaseBossController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Weapon/IWeapon.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorOverrideController.h"
#include "Engine/Time/Time.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"

#include <utility>

static const BossControllers::Known<BaseBossController> bossControllerClass{"BaseBossController"};

namespace
{
constexpr double ActionGCD = 0.5; // seconds
// The slot that takes the attackClip of whichever weapon is used, so one animator state serves
// them all.
constexpr std::string_view ActionAnimationClipName = "DummyAction";
constexpr int ActionLayer = 1;
// Compared with a state's tagHash, so it is the tag of the state and not its name.
constexpr int ActionState = AnimatorHash("ActionState");
constexpr int DoAction = AnimatorHash("DoAction");
constexpr int ActionSpeed = AnimatorHash("ActionSpeed");
constexpr int Die = AnimatorHash("Die");
constexpr int OnActionGCDHash = AnimatorHash("OnActionGCD");
}

void BaseBossController::Init(BinderoContext& newContext, BossStatus& newStatus, std::vector<BossWeaponConfig> weapons)
{
    context = &newContext;
    npcShootManager = &newContext.GetBean<INPCShootManager>();
    // Kept by pointer: the status must outlive this controller.
    status = &newStatus;
    // weaponInUse points into this vector, so it must not change during an attack.
    weaponConfigs = std::move(weapons);
}

void BaseBossController::SetPresenter(BossPresenter& newPresenter)
{
    presenter = &newPresenter;
}

void BaseBossController::BossDie()
{
    presenter->GetAnimator().SetBool(Die, true);
}

bool BaseBossController::OnActionGCD() const
{
    // Before the first special move the end is minus infinity, so nothing is held back. After one
    // that ends at 10.0 this holds until 10.5. Plain attacks do not set specialMoveEnd and so
    // start no pause.
    return Time::Now() - specialMoveEnd < ActionGCD;
}

bool BaseBossController::OnSpecialMoveCD() const
{
    return Time::Now() - specialMoveEnd < specialMoveCD;
}

void BaseBossController::PutClip(std::string_view slot, AnimationClip* clip)
{
    // With another kind of controller the clip is quietly left as it is, and the trigger still
    // plays.
    if (auto* controller = dynamic_cast<AnimatorOverrideController*>(presenter->GetAnimator().Controller()))
        controller->SetClip(slot, clip);
}

void BaseBossController::StartUseWeapon(SceneObject& target, const Vector3& newTargetOffset, int weaponIndex)
{
    if (IsBusy() || OnActionGCD())
        return;
    // A wrong index throws here, whereas PerformSpecialMove falls back to the last move.
    BossWeaponConfig& weapon = weaponConfigs.at(weaponIndex);
    if (!npcShootManager->IsAvailableToShoot(weapon))
        return;
    PutClip(ActionAnimationClipName, weapon.bossWeaponSettings->attackClip);
    presenter->GetAnimator().SetTrigger(DoAction);
    presenter->GetAnimator().SetFloat(ActionSpeed, weapon.bossWeaponSettings->actionAnimSpeed);
    weaponInUse = &weapon;
    targetOffset = newTargetOffset;
    // A fresh Act clears both flags; otherwise the next blow would count as already struck.
    act = {&target};
}

void BaseBossController::PerformSpecialMove(SceneObject& target, int moveIndex)
{
    const std::vector<SpecialMoveConfig*>& moves = status->bossInfo->specialMoves;
    if (IsBusy() || OnActionGCD() || OnSpecialMoveCD() || moves.empty())
        return;
    // With three moves, index 5 gives move 2. A negative index turns into a huge size_t and gives
    // the last one too. The check for an empty list above keeps size() - 1 from wrapping round.
    specialMove = moves.at(std::min<size_t>(moveIndex, moves.size() - 1));
    PutClip(specialMove->animationClipToRewrite, specialMove->animationClip);
    presenter->GetAnimator().SetTrigger(specialMove->TriggerHash());
    presenter->GetAnimator().SetFloat(specialMove->SpeedParamHash(), specialMove->animSpeed);
    act = {&target};
    // Turns once, at the start; FollowAttack goes on turning for as long as its state lasts.
    RotateOnActionTarget();
}

void BaseBossController::ProcessUpdate()
{
    presenter->GetAnimator().SetBool(OnActionGCDHash, OnActionGCD());
    // IsBusy lets just one of the two be set at a time.
    if (weaponInUse)
        FollowAttack();
    if (specialMove)
        FollowSpecialMove();
}

// Whoever leaves the state before the moment has missed it: he must not wait for it for ever.
void BaseBossController::FollowAttack()
{
    const AnimatorState state = presenter->GetAnimator().CurrentState(ActionLayer);
    // Between the trigger and the state's start neither branch runs, and the boss stays busy.
    if (state.tagHash == ActionState)
    {
        RotateOnActionTarget();
        if (IsDue(act, state, weaponInUse->bossWeaponSettings->actionMoment))
            PerformAction();
    }
    else if (act.hasBegun)
    {
        // A trigger still waiting would start the clip again with no weapon in use.
        presenter->GetAnimator().ResetTrigger(DoAction);
        weaponInUse = nullptr;
    }
}

void BaseBossController::FollowSpecialMove()
{
    const AnimatorState state = presenter->GetAnimator().CurrentState(specialMove->stateLayer);
    if (state.tagHash == specialMove->StateTagHash())
    {
        if (IsDue(act, state, specialMove->resultMoment) && specialMove->moveResult)
            specialMove->moveResult->Perform(*context, *this);
    }
    else if (act.hasBegun)
    {
        presenter->GetAnimator().ResetTrigger(specialMove->TriggerHash());
        // Both pauses count from the end of the move. The length is copied because specialMove is
        // forgotten next.
        specialMoveEnd = Time::Now();
        specialMoveCD = specialMove->moveColldown;
        specialMove = nullptr;
    }
}

bool BaseBossController::IsDue(Act& act, const AnimatorState& state, float moment)
{
    act.hasBegun = true;
    // With a moment of 0.4, frames at 0.35, 0.42 and 0.50 give false, true, false. The exchange
    // runs only once the moment is reached, and a long frame that jumps past it still counts.
    return state.normalisedTime >= moment && !std::exchange(act.isPerformed, true);
}

void BaseBossController::RotateOnActionTarget()
{
    if (act.target)
        presenter->GetTransform().SetForward((act.target->Position() - GetBossPosition()).Flat().Normalised());
}

void BaseBossController::PerformAction()
{
    const BossInfo::BossWeaponSettings& settings = *weaponInUse->bossWeaponSettings;
    SceneObject* muzzle = presenter->GetModelHelper()->GetBoneTransform(settings.performBone);
    // The blow is lost and not tried again, as IsDue has already marked it performed.
    if (!muzzle || !act.target)
        return;
    const int id = status->bossID;
    const Vector3 shotPoint = muzzle->ToWorldPoint(settings.boneOffset);
    const Vector3 aim = act.target->Position() + targetOffset;
    // A ranged shot takes a direction, a projectile the point itself. Other weapon types fire
    // nothing.
    if (weaponInUse->weapon->weaponType == WeaponType::Range)
        npcShootManager->NPCShoot(id, *weaponInUse, *muzzle, shotPoint, (aim - shotPoint).Normalised());
    else if (weaponInUse->weapon->weaponType == WeaponType::Projectile)
        npcShootManager->ShootProjectile(id, *weaponInUse, *muzzle, shotPoint, aim, {});
}
