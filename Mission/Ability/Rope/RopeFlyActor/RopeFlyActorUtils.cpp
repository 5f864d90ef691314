#include "Mission/Ability/Rope/RopeFlyActor/RopeFlyActorUtils.h"

#include "Engine/Objects/SceneObject.h"
#include "Mission/Ability/Rope/RopeVisualController.h"
#include "Mission/Player/IPlayerPresenter.h"

void RopeFlyActorUtils::RotatePresenter(IPlayerPresenter& presenter, const Vector3& target)
{
    SceneObject& transform = presenter.GetTransform();
    transform.SetForward((target - transform.Position()).Flat());
}

std::function<void()> RopeFlyActorUtils::LetGoOf(RopeVisualController& rope)
{
    return [held = Ref(&rope)]
    {
        if (held)
            held->Disable();
    };
}
