/*
 * Keeps the colliders of an NPC's model off while this presenter uses it. They go off after the
 * base class has set up the model and on again before the base class gives it up, so the order
 * around the base calls matters. Death is shown through the animator, either by a trigger or by a
 * jump to the dead state.
 */
#include "Mission/NPC/TransportNPCPresenter.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Mission/Common/ModelHelper.h"

static const ComponentClass<TransportNPCPresenter> componentClass{"TransportNPCPresenter"};

namespace
{
constexpr int dieAnimationEventHash = AnimatorHash("deadInCar");
constexpr int deadStateHash = AnimatorHash("DeadInCar");
}

void TransportNPCPresenter::Setup(BinderoContext& context, SceneObject& npcModel, Avatar* modelAvatar, int npcId,
                                  float freezeAmount)
{
    NPCPresenter::Setup(context, npcModel, modelAvatar, npcId, freezeAmount);
    EnableColliders(false);
}

void TransportNPCPresenter::DeInit()
{
    EnableColliders(true);
    NPCPresenter::DeInit();
}

void TransportNPCPresenter::ChangePresenterModel(const SceneObject& newModelPrefab, float freezeAmount)
{
    EnableColliders(true); // the old model goes back to its pool
    NPCPresenter::ChangePresenterModel(newModelPrefab, freezeAmount);
    // The model helper now lists the new model's colliders, which have not been switched off yet.
    EnableColliders(false);
}

void TransportNPCPresenter::EnableColliders(bool enable)
{
    for (Collider* collider : GetModelHelper()->Colliders())
        collider->SetEnabled(enable);
}

void TransportNPCPresenter::ApplyDieTriggerOnAnimator()
{
    GetAnimator().SetTrigger(dieAnimationEventHash);
}

void TransportNPCPresenter::SetDeadStateInstant()
{
    // With no fade time the pose is there at once, without a blend.
    GetAnimator().CrossFade(deadStateHash, 0.0f);
}
