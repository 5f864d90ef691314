#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Weapon/IProjectileCollisionReceiver.h"
#include "Engine/Data/FieldTypes.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/NPC/NPCShoot/ShootTurns.h"

#include <vector>

class IBattlefieldManager;
class IExplosionManager;
class IPoolManager;
class IRangeWeapon;
class IShootParametrs;
class ISoundManager;
class IStatusEffectManager;
class IUniversalDialer;
class IVFXManager;
class IVoidZoneManager;
struct RaycastHit;

class NPCShootManager final : public Component, public INPCShootManager, public IProjectileCollisionReceiver
{
public:
    bool IsAvailableToShoot(NPCWeaponConfig& weaponConfig) override;
    bool IsTurnOf(int id, const SceneObject& target) override;
    bool TargetInVision(const Vector3& shootPosition, SceneObject& target, const Vector3& targetOffset) override;
    void NPCShoot(int id, NPCWeaponConfig& weaponConfig, SceneObject& muzzleTransform, const Vector3& shootPosition,
                  const Vector3& shootDirection) override;
    void ShootProjectile(int id, NPCWeaponConfig& weaponConfig, SceneObject& muzzleTransform,
                         const Vector3& shootPosition, const Vector3& targetPosition,
                         const Vector3& targetDeltaPosition) override;

    void OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result) override;

    // From where the target is to where a projectile meets it. None when it can't be caught.
    static Vector3 GetShootPredictedOffset(const Vector3& shootPosition, const Vector3& targetPosition,
                                           const Vector3& targetVelocity, float projectileSpeed);

    void PhysicsStep() override;
    void Describe(Fields& fields) override;

private:
    void FirePellet(int id, const IRangeWeapon& weapon, const SceneObject& muzzle, const Vector3& origin,
                    const Vector3& direction);

    // False when it is no living thing.
    bool HitEntity(int id, const IRangeWeapon& weapon, const RaycastHit& hit, const Vector3& direction);

    // Shown, heard and counted.
    void EndShot(int id, NPCWeaponConfig& weaponConfig, const IRangeWeapon& weapon, const Vector3& origin);

    LayerMask shootLayerMask; // set by designers

    Inject<IShootParametrs> shootParametrs;
    Inject<ISoundManager> soundManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<IVFXManager> vfxManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IPoolManager> poolManager;
    Inject<IExplosionManager> explosionManager;
    Inject<IVoidZoneManager> voidZoneManager;

    std::vector<Ref<Projectile>> projectiles; // in the air
    ShootTurns turns;

    // Filled anew for each shot
    ShotTracerVFXParameters tracerParameters;
    ParentedVFXParameters muzzleFireVFXParameters;
    SimpleDirectedVFXParameters hitParameters;
};
