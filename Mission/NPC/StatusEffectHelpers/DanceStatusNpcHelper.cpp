/*
 * Starts a dance by setting the animator controller and then the behaviour, and ends it by
 * returning to the usual behaviour. A ragdoll is left untouched.
 */
#include "Mission/NPC/StatusEffectHelpers/DanceStatusNpcHelper.h"

#include "Engine/Animation/AnimatorOverrideController.h"
#include "Mission/NPC/NPCManager.h"

void DanceStatusNpcHelper::UpdateStatusEffect(const DanceStatusEffectStuff& stuff, NPCContainer& container)
{
    if (container.currentState == NPCState::Ragdoll)
        return;
    // Without a controller the NPC still gets the Dance behaviour.
    if (stuff.currentAnimatorOverrideController)
        container.presenter->SetAnimatorController(*stuff.currentAnimatorOverrideController);
    npcManager.SetBehaviourToController(container, NPCBehaviourType::Dance);
}

void DanceStatusNpcHelper::RemoveStatusEffect(NPCContainer& container)
{
    npcManager.ReturnToUsualBehaviour(container);
}
