#include "Mission/Ability/Rope/RopeFlyActor/RopeFlyActorUtils.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Ability/Rope/RopeVisualController.h"
#include "Mission/Player/IPlayerPresenter.h"

static constexpr int ShootRopeAnimationHash = AnimatorHash("ShootRope"); // the trigger, and the tag of the state

void RopeFlyActorUtils::StartRopeShot(IPlayerPresenter& presenter, const Vector3& target)
{
    SceneObject& transform = presenter.GetTransform();
    transform.SetForward((target - transform.Position()).Flat());
    presenter.GetAnimator().SetTrigger(ShootRopeAnimationHash);
}

bool RopeFlyActorUtils::IsShootingRope(const IPlayerPresenter& presenter)
{
    return presenter.GetAnimator().CurrentState().tagHash == ShootRopeAnimationHash;
}

void RopeFlyActorUtils::AbortRopeShot(IPlayerPresenter& presenter)
{
    presenter.GetAnimator().ResetTrigger(ShootRopeAnimationHash);
}

std::function<void()> RopeFlyActorUtils::LetGoOf(RopeVisualController& rope)
{
    return [held = Ref(&rope)]
    {
        if (held)
            held->Disable();
    };
}
