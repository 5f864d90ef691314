/*
 * Applying and lifting both go through Freeze, which hands the amount to the status and the
 * presenter and then chooses the behaviour; lifting is freezing by zero.
 */
#include "Mission/NPC/StatusEffectHelpers/FrozenStatusNpcHelper.h"

#include "Mission/NPC/NPCManager.h"

namespace
{
constexpr float FreezeParamValueToFullStop = 0.1f;
}

void FrozenStatusNpcHelper::UpdateStatusEffect(const FreezeStatusEffectStuff& stuff, NPCContainer& container)
{
    Freeze(container, stuff.freezeAmount);
}

void FrozenStatusNpcHelper::RemoveStatusEffect(NPCContainer& container)
{
    Freeze(container, 0.0f);
}

void FrozenStatusNpcHelper::Freeze(NPCContainer& container, float amount)
{
    container.status->SetFreezeAmount(amount);
    container.presenter->SetFrozen(amount);
    // The limit itself counts as frozen: 0.1 gives Frozen, 0.05 keeps the preferred behaviour.
    npcManager.SetBehaviourToController(container, amount >= FreezeParamValueToFullStop
                                                       ? NPCBehaviourType::Frozen
                                                       : container.Info().preferedBehaviour);
}
