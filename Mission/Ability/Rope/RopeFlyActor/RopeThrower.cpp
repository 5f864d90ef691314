#include "Mission/Ability/Rope/RopeFlyActor/RopeThrower.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Ability/Rope/RopeVisualController.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"

static constexpr int ShootRopeAnimationHash = AnimatorHash("ShootRope"); // the trigger, and the tag of the state

RopeThrower::RopeThrower() = default;
RopeThrower::~RopeThrower() = default;

void RopeThrower::OnRopeShootStart(const Vector3& target)
{
    IPlayerPresenter& presenter = thrower->GetCurrentPlayerPresenter();
    SceneObject& transform = presenter.GetTransform();
    transform.SetForward((target - transform.Position()).Flat());
    presenter.GetAnimator().SetTrigger(ShootRopeAnimationHash);
}

bool RopeThrower::IsRopeShotAnimationComplite() const
{
    return thrower->GetCurrentPlayerPresenter().GetAnimator().CurrentState().tagHash == ShootRopeAnimationHash;
}

void RopeThrower::AbortRopeShot()
{
    thrower->GetCurrentPlayerPresenter().GetAnimator().ResetTrigger(ShootRopeAnimationHash);
}

std::function<void()> RopeThrower::LetGoOf(RopeVisualController& rope)
{
    return [held = Ref(&rope)]
    {
        if (held)
            held->Disable();
    };
}
