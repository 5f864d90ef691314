#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/ContentNames.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/PlayerShoot/ShotResult.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

#include <span>
#include <string>
#include <vector>

class IDefaultUIController;
class IExplosionManager;
class IGameStatisticsManager;
class IPlayerManager;
class IRangeWeapon;
class ISoundManager;
class IStatusEffectManager;
class IUniversalDialer;
class IVFXManager;
class IVoidZoneManager;
class IWaterManager;
struct ProjectileCollisionEnterResult;

// What the player's shots do where they hit.
class ShotHits final
{
public:
    // On scenery.
    struct EnvironmentEffect
    {
        DamageType damageType = DamageType::Simple;
        std::string visualEffect;

        void Describe(Fields& fields)
        {
            fields("damageType", damageType)("visualEffect", visualEffect, ContentNames::Effect);
        }
    };

    struct Settings
    {
        std::string defaultEffect;
        std::vector<EnvironmentEffect> environmentEffects;
        std::string waterEffect;

        void Describe(Fields& fields);
    };

    ShotHits();

    void DamageTargets(const IRangeWeapon& weapon, std::span<const ShotResult> bullets, bool playHitMark);

    // Each successful roll of a bullet lets all of them explode.
    void ExplodeBullets(const IRangeWeapon& weapon, std::span<const ShotResult> bullets) const;

    void ProjectileArrived(const ProjectileCollisionEnterResult& result) const;

    const std::string& GetEnvironmentEffect(DamageType damageType) const;

    Settings settings;

private:
    void DamageTarget(const IRangeWeapon& weapon, const ShotResult& bullet, bool playHitMark) const;
    void ShowHitOnScenery(const IRangeWeapon& weapon, const ShotResult& bullet);

    Inject<IDefaultUIController> defaultUIController;
    Inject<IExplosionManager> explosionManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IPlayerManager> playerManager;
    Inject<ISoundManager> soundManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IVFXManager> vfxManager;
    Inject<IVoidZoneManager> voidZoneManager;
    Inject<IWaterManager> waterManager;

    SimpleDirectedVFXParameters hitParameters;
};
