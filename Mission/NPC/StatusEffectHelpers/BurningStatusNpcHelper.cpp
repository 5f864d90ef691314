/*
 * Keeps a burning NPC's fire, animation and behaviour in step with its state. An update places the
 * fire and then makes the NPC run, unless its fraction keeps its nerve or it lies or hangs.
 * Removal stops the fire and gives the behaviour back. Both work on the effect parameters kept in
 * the stuff, which PlayFire creates on first use.
 */
#include "Mission/NPC/StatusEffectHelpers/BurningStatusNpcHelper.h"

#include "Global/VFX/IVFXManager.h"
#include "Mission/NPC/NPCManager.h"

namespace
{
bool IsLyingOrHanging(const NPCContainer& container)
{
    return container.currentState == NPCState::Ragdoll || container.currentState == NPCState::Aerostat;
}

bool KeepsItsNerve(FractionType fraction)
{
    return fraction == FractionType::Police || fraction == FractionType::Army || fraction == FractionType::Undead;
}
}

void BurningStatusNpcHelper::UpdateStatusEffect(const BurningStatusEffectStuff& stuff, NPCContainer& container)
{
    // This comes before the early return, so police or a ragdoll burn too, though they do not run.
    PlayFire(stuff, container);
    if (KeepsItsNerve(container.Info().fraction) || IsLyingOrHanging(container))
        return;
    if (stuff.npcFireAnimatorController)
        container.presenter->SetAnimatorController(*stuff.npcFireAnimatorController);
    npcManager.SetBehaviourToController(container, NPCBehaviourType::Running);
}

// The fire follows the body from one presenter to the next.
void BurningStatusNpcHelper::PlayFire(const BurningStatusEffectStuff& stuff, const NPCContainer& container)
{
    if (!stuff.stateEffectParameters)
        stuff.stateEffectParameters = std::make_shared<ParentedVFXParameters>();
    // The cast is unchecked: whatever fills this pointer elsewhere has to be ParentedVFXParameters
    // as well.
    auto& parameters = static_cast<ParentedVFXParameters&>(*stuff.stateEffectParameters);
    const bool isLying = IsLyingOrHanging(container);
    SceneObject& body = container.presenter->GetTransform();
    SceneObject* parent = isLying ? container.presenter->GetModelHelper()->GetBoneTransform(HumanBone::Hips) : &body;
    // With the parent unchanged the fire is left as it is; otherwise each update would start it
    // anew.
    if (parameters.parent == parent)
        return;
    vfxManager.StopEffect(parameters);
    // At the hips the offset is zero. On an upright body it is relative: an effect at (3, 1, 0) on
    // a body at (2, 0, 0) gives (1, 1, 0).
    parameters.Set(stuff.burningVXF, parent, isLying ? Vector3{} : stuff.effectPos - body.Position());
    vfxManager.PlayEffect(parameters);
}

void BurningStatusNpcHelper::RemoveStatusEffect(const BurningStatusEffectStuff& stuff, NPCContainer& container)
{
    if (stuff.stateEffectParameters)
        vfxManager.StopEffect(*stuff.stateEffectParameters);
    npcManager.ReturnToUsualBehaviour(container);
}
