/*
 * Lets a blow show on a dummy: it is logged, the dummy turns and its animator plays the reaction.
 * No health is kept, so it can be struck without end.
 */
#include "Standins/StandinDummy.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Common/ModelHelper.h"

static const ComponentClass<StandinDummy> componentClass{"StandinDummy"};

Animator& StandinDummy::GetAnimator() const
{
    return *Object().Get<Animator>();
}

ModelHelper* StandinDummy::GetModelHelper() const
{
    return Object().GetInChildren<ModelHelper>();
}

void StandinDummy::Hit(float damage, const Vector3& direction)
{
    if (damage == 0.0f)
        return;
    Log::Info("{} takes {} damage", Object().Name(), damage);
    // Negated, so that the dummy faces against the direction of the blow.
    Object().SetForward(-direction.Flat());
    GetAnimator().SetTrigger(AnimatorHash("MeleeHit"));
}
