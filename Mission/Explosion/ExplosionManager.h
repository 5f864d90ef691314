#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Layers.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/Explosion/ExplosionParametrs.h"

#include <array>
#include <memory>

class IBattlefieldManager;
class IPlayerManager;
class ISoundManager;
class IStatsManager;
class IUniversalDialer;
class IVFXManager;

// Hurts and pushes what a blast reaches, each entity once, unless something shelters it.
class ExplosionManager final : public Component, public IExplosionManager
{
public:
    ExplosionManager();
    ~ExplosionManager() override;

    void InitExplosion(int initiatorID, ExplosionType explosionType, const Vector3& point,
                       std::span<Collider* const> ignoredColliders) override;

    // Fails when designers made no such explosion.
    const ExplosionParametrs& ParametrsOf(ExplosionType type) const;

    void Describe(Fields& fields) override;

private:
    struct Blast;

    void Reach(const ExplosionParametrs& parametrs, int initiatorID, const Vector3& centre,
               std::span<Collider* const> ignoredColliders);
    void Strike(Collider& target, const ExplosionParametrs& parametrs, int initiatorID, const Vector3& centre,
                float damageFactor, Blast& blast);
    bool IsSheltered(const Collider& target, const Vector3& targetPoint, const Vector3& centre) const;

    // Set by designers
    std::vector<ExplosionParametrs> explosionParametrs;
    LayerMask explosionLayerMask;   // what it reaches
    LayerMask checkHidingLayerMask; // what shelters from it

    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IPlayerManager> playerManager;
    Inject<IStatsManager> statsManager;

    SizedExplosionParametrs vfxParametrs;

    // A blast can set off others while it walks through what it reached: each has its own.
    std::vector<std::unique_ptr<Blast>> blasts;
    int blastsUnderWay = 0;
};
