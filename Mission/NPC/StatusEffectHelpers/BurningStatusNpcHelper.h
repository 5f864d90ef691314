/*
 * Declares the helper that applies and lifts burning. It holds two references, so both managers
 * have to outlive it, and what must be remembered about a fire stays in the effect's stuff.
 */
#pragma once

#include "Common/StatusEffects/StatusEffectStuff.h"

class IVFXManager;
class NPCManager;
struct NPCContainer;

// What a burning character looks like and does.
class BurningStatusNpcHelper
{
public:
    BurningStatusNpcHelper(NPCManager& npcManager, IVFXManager& vfxManager)
        : npcManager(npcManager), vfxManager(vfxManager)
    {
    }

    void UpdateStatusEffect(const BurningStatusEffectStuff& stuff, NPCContainer& container);
    void RemoveStatusEffect(const BurningStatusEffectStuff& stuff, NPCContainer& container);

private:
    void PlayFire(const BurningStatusEffectStuff& stuff, const NPCContainer& container);

    NPCManager& npcManager;
    IVFXManager& vfxManager;
};
