#pragma once

#include "Common/StatusEffects/StatusEffectStuff.h"

class NPCManager;
struct NPCContainer;

// Freezes a character: it gets slower and stiffer, and stands still before long.
class FrozenStatusNpcHelper
{
public:
    explicit FrozenStatusNpcHelper(NPCManager& npcManager) : npcManager(npcManager) {}

    void UpdateStatusEffect(const FreezeStatusEffectStuff& stuff, NPCContainer& container);
    void RemoveStatusEffect(NPCContainer& container);

private:
    void Freeze(NPCContainer& container, float amount);

    NPCManager& npcManager;
};
