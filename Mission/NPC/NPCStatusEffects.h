#pragma once

#include "Bindero/Core/Inject.h"

class IVFXManager;
class NPCMinds;
struct BurningStatusEffectStuff;
struct NPCContainer;
struct StatusEffectStuff;

// What characters look like and do while they burn, freeze or dance.
class NPCStatusEffects
{
public:
    explicit NPCStatusEffects(const NPCMinds& newMinds);

    void Update(const StatusEffectStuff& stuff, NPCContainer& container) const;
    void Remove(const StatusEffectStuff& stuff, NPCContainer& container) const;

private:
    void Burn(const BurningStatusEffectStuff& stuff, NPCContainer& container) const;
    void PlayFire(const BurningStatusEffectStuff& stuff, const NPCContainer& container) const;
    void Freeze(NPCContainer& container, float amount) const;

    const NPCMinds& minds;
    Inject<IVFXManager> vfxManager;
};
