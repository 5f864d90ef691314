#include "Mission/NPC/NPCStatusEffects.h"

#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Animation/AnimatorOverrideController.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/NPC/NPCContainer.h"
#include "Mission/NPC/NPCMinds.h"

namespace
{
constexpr float FreezeParamValueToFullStop = 0.1f;

bool KeepsItsNerve(FractionType fraction)
{
    return fraction == FractionType::Police || fraction == FractionType::Army || fraction == FractionType::Undead;
}
}

NPCStatusEffects::NPCStatusEffects(const NPCMinds& newMinds) : minds(newMinds) {}

void NPCStatusEffects::Update(const StatusEffectStuff& stuff, NPCContainer& container) const
{
    if (const auto* burning = dynamic_cast<const BurningStatusEffectStuff*>(&stuff))
        Burn(*burning, container);
    else if (const auto* frozen = dynamic_cast<const FreezeStatusEffectStuff*>(&stuff))
        Freeze(container, frozen->freezeAmount);
    else if (const auto* dance = dynamic_cast<const DanceStatusEffectStuff*>(&stuff);
             dance && !container.presenter->IsRagdoll())
    {
        if (dance->currentAnimatorOverrideController)
            container.presenter->SetAnimatorController(*dance->currentAnimatorOverrideController);
        minds.SetBehaviour(container, NPCBehaviourType::Dance);
    }
}

void NPCStatusEffects::Remove(const StatusEffectStuff& stuff, NPCContainer& container) const
{
    if (const auto* burning = dynamic_cast<const BurningStatusEffectStuff*>(&stuff))
    {
        if (burning->stateEffectParameters)
            vfxManager->StopEffect(*burning->stateEffectParameters);
        minds.ReturnToUsualBehaviour(container);
    }
    else if (dynamic_cast<const FreezeStatusEffectStuff*>(&stuff))
        Freeze(container, 0.0f);
    else if (dynamic_cast<const DanceStatusEffectStuff*>(&stuff))
        minds.ReturnToUsualBehaviour(container);
}

void NPCStatusEffects::Burn(const BurningStatusEffectStuff& stuff, NPCContainer& container) const
{
    PlayFire(stuff, container);
    if (KeepsItsNerve(container.Info().fraction) || container.presenter->IsRagdoll())
        return;
    if (stuff.npcFireAnimatorController)
        container.presenter->SetAnimatorController(*stuff.npcFireAnimatorController);
    minds.SetBehaviour(container, NPCBehaviourType::Running);
}

// The fire follows the body from one presenter to the next.
void NPCStatusEffects::PlayFire(const BurningStatusEffectStuff& stuff, const NPCContainer& container) const
{
    if (!stuff.stateEffectParameters)
        stuff.stateEffectParameters = std::make_shared<ParentedVFXParameters>();
    auto& parameters = static_cast<ParentedVFXParameters&>(*stuff.stateEffectParameters);
    SceneObject* hips = container.presenter->GetModelHelper()->GetBoneTransform(HumanBone::Hips);
    if (parameters.parent == hips)
        return;
    vfxManager->StopEffect(parameters);
    parameters.Set(stuff.burningVXF, hips);
    vfxManager->PlayEffect(parameters);
}

void NPCStatusEffects::Freeze(NPCContainer& container, float amount) const
{
    container.status->SetFreezeAmount(amount);
    container.presenter->SetFrozen(amount);
    minds.SetBehaviour(container,
                       amount >= FreezeParamValueToFullStop ? NPCBehaviourType::Frozen : container.usualBehaviour);
}
