#include "Engine/Physics/Ragdoll.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/PhysicsWorld.h"
#include "Engine/Physics/Rigidbody.h"

static const ComponentClass<Ragdoll> componentClass{"Ragdoll"};

void Ragdoll::SwitchedOn()
{
    PhysicsWorld::Get().Add(*this);
}

void Ragdoll::SwitchedOff()
{
    PhysicsWorld::Get().Remove(*this);
    SetSimulated(true);
}

void Ragdoll::FollowAnimator()
{
    const Animator* animator = Object().GetInParents<Animator>();
    SetSimulated(!(animator && animator->IsActiveAndEnabled() && animator->IsInitialised()));
}

void Ragdoll::SetSimulated(bool simulated)
{
    if (isSimulated == simulated)
        return;
    isSimulated = simulated;
    Object().Visit(
        [simulated](SceneObject& object)
        {
            if (Rigidbody* body = object.Get<Rigidbody>())
                body->SetKinematic(!simulated);
            return true;
        });
}
