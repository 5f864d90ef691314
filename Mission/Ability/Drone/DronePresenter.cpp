#include "Mission/Ability/Drone/DronePresenter.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Objects/ComponentClass.h"

static const ComponentClass<DronePresenter> componentClass{"DronePresenter"};

void DronePresenter::Describe(Fields& fields)
{
    fields("muzzle", muzzle)("animator", animator);
}

void DronePresenter::SetShootAnimationSpeed(float fireRate, float shootAnimationLength)
{
    if (fireRate * shootAnimationLength > 1.0f)
        animator->SetFloat(AnimatorHash("shootRate"), fireRate * shootAnimationLength);
}

void DronePresenter::ShootAnim()
{
    animator->SetTrigger(AnimatorHash("shoot"));
}

void DronePresenter::Flip()
{
    animator->SetTrigger(AnimatorHash("flip"));
}
