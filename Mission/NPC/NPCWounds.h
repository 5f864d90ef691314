#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Global/VFX/VFXParameters.h"

class Collision;
class IFactManager;
class IGameplayTrackingManager;
class IPickupManager;
class IPlayerManager;
class ISoundManager;
class IStatusEffectManager;
class IVFXManager;
class NPCCast;
class NPCMinds;
class PlayerDeeds;
struct HitNPCContainer;
struct HitParams;
struct NPCContainer;

// How the characters are hit, fall, get up and die.
class NPCWounds
{
public:
    NPCWounds(NPCCast& newCast, NPCMinds& newMinds, const PlayerDeeds& newDeeds);

    void Hit(NPCContainer& container, const HitParams& hitParams);
    void HitMelee(NPCContainer& container, const HitParams& hitParams);
    void Collide(NPCContainer& container, int otherID, const Collision& collision);

    // Knocks down with the pose of this moment. Frozen ones break instead: then it answers false.
    bool KnockDown(NPCContainer& container);

    // The same, but those who lie already stay whole.
    bool KeepDown(NPCContainer& container);
    bool ShatterFrozen(NPCContainer& container);
    void Die(NPCContainer& container);

    // Gives balance back.
    void PhysicsStep() { recovery.ProceedOnFixedUpdate(); }

private:
    void CryOut(const NPCContainer& container);
    HitNPCContainer TakeDamage(NPCContainer& container, const HitParams& hitParams);
    void LoseBalance(NPCContainer& container, float equilibriumDamage, bool hasLanded = true);
    void RecoverBalance();
    void DropPickupOnDie(const NPCContainer& container);
    void EmitHitParticle(const HitParams& hitParams);
    void EmitMeleeHitParticle(const NPCContainer& container, const HitParams& hitParams);
    void EmitEffect(std::string_view type, const Vector3& position, const Vector3& direction);

    NPCCast& cast;
    NPCMinds& minds;
    const PlayerDeeds& deeds;

    Inject<IFactManager> factManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IPickupManager> pickupManager;
    Inject<IPlayerManager> playerManager;
    Inject<ISoundManager> soundManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<IVFXManager> vfxManager;

    SlowUpdateProc recovery{{this, &NPCWounds::RecoverBalance}, 1.0f, true};
    SimpleDirectedVFXParameters hitEffectParameters; // a buffer
};
