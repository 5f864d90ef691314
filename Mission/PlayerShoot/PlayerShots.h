#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Common/Weapon/IProjectileCollisionReceiver.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/PlayerShoot/ShotHelp.h"
#include "Mission/PlayerShoot/ShotHits.h"
#include "Mission/PlayerShoot/ShotRays.h"
#include "Mission/PlayerShoot/WeaponStuff.h"

#include <array>
#include <optional>
#include <vector>

class Hittable;
class IPoolManager;
class Projectile;

// What leaves the player's weapons: bullets, streams and what flies. When one is fired is the player shoot manager's
// concern.
class PlayerShots final : public IProjectileCollisionReceiver
{
public:
    struct Settings
    {
        LayerMask shootLayerMask;
        LayerMask sourcesLayerMask;     // of those whom a thrower reaches all around the player
        float ricochetDistance = 30.0f; // metres

        void Describe(Fields& fields);
    };

    // Each shot is told there.
    using Events = EventController<PlayerShootEvent, PlayerShootEventParametrs>;
    explicit PlayerShots(Events& events);

    void Describe(Fields& fields);
    void Prepare();

    void Make(WeaponStuff& stuff);

    // A thrower's goes on between its shots.
    void StopThrowerSound();

    // In each physics step.
    void ProceedProjectiles();
    void OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result) override;

    const std::string& GetEnvironmentEffect(DamageType damageType) const
    {
        return hits.GetEnvironmentEffect(damageType);
    }
    LayerMask GetLayerMask() const { return settings.shootLayerMask; }

    std::optional<ShotRays> rays;         // from Prepare on
    bool isAimed = true;                  // shots go where the camera aims
    ParentedVFXParameters subShootEffect; // of the weapon in hand, with each shot

private:
    // The kinds of shots
    void SimpleShot(WeaponStuff& stuff);
    void ThrowerShot(WeaponStuff& stuff);
    void ProjectileShot(WeaponStuff& stuff);
    void LaunchProjectile(WeaponStuff& stuff, SceneObject& muzzle);

    // Their parts
    Ray HelpedShot(const WeaponStuff& stuff, const SceneObject& muzzle);
    Vector3 AimDirection(const WeaponStuff& stuff, const SceneObject& muzzle);
    void PerformMultyShot(WeaponStuff& stuff, SceneObject& muzzle, const Ray& shot, float maxRange);
    void ShowTracer(WeaponStuff& stuff, SceneObject& muzzle, const Vector3& from, const Vector3& to);
    void ShowMuzzleFire(WeaponStuff& stuff, SceneObject& muzzle);
    void ShowSubShoot(const WeaponStuff& stuff);
    void FindFurtherTargets(WeaponStuff& stuff);
    void Ricochet(WeaponStuff& stuff, ShotResult bullet);
    void ChainShot(WeaponStuff& stuff, ShotResult bullet);
    ShotResult LeapOn(const WeaponStuff& stuff, const Vector3& start, const Vector3& direction) const;
    Hittable* NextChainTarget(const Vector3& position, float range);
    bool IsInChain(int id) const;
    void AddStatusAround(const IRangeWeapon& weapon);

    Events& events;
    Settings settings;
    ShotHelp shotHelp;
    ShotHits hits;

    Inject<ICameraManager> cameraManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoolManager> poolManager;
    Inject<ISoundManager> soundManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<IVFXManager> vfxManager;

    std::optional<ShotRays> furtherRays; // of bullets that go on from what they hit, and so have left any vehicle
    int throwerSoundID = -1;
    std::vector<Ref<Projectile>> projectiles; // in flight

    // Reused by every shot
    std::vector<ShotResult> resultsCache;
    std::vector<ShotResult> furtherResults; // of ricochets and chain shots
    std::vector<int> targetsInChain;
    std::array<Collider*, 100> potentialTargetsBuffer;
};
