/*
 * Declares the helper that starts and ends dancing; it keeps a reference to the NPC manager, which
 * has to outlive it.
 */
#pragma once

#include "Common/StatusEffects/StatusEffectStuff.h"

class NPCManager;
struct NPCContainer;

// Lets a character dance.
class DanceStatusNpcHelper
{
public:
    explicit DanceStatusNpcHelper(NPCManager& npcManager) : npcManager(npcManager) {}

    void UpdateStatusEffect(const DanceStatusEffectStuff& stuff, NPCContainer& container);
    void RemoveStatusEffect(NPCContainer& container);

private:
    NPCManager& npcManager;
};
