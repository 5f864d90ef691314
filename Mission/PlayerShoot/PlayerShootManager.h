#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/ContentNames.h"
#include "Common/EventController/EventController.h"
#include "Common/Weapon/IProjectileCollisionReceiver.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/PlayerShoot/KineticGrab.h"
#include "Mission/PlayerShoot/ShotHelp.h"
#include "Mission/PlayerShoot/ShotRays.h"
#include "Mission/PlayerShoot/WeaponStuff.h"

#include <array>
#include <optional>
#include <span>
#include <vector>

class Hittable;
class IBattlefieldManager;
class ICameraManager;
class ICurrentActorProcessor;
class IDefaultUIController;
class IExplosionManager;
class IGameStatisticsManager;
class IInputManager;
class IPoliceManager;
class IPoolManager;
class ISoundManager;
class IStatusEffectManager;
class IUniversalDialer;
class IVFXManager;
class IVoidZoneManager;
class IWaterManager;

// The effect of a shot on scenery.
struct EnvironmentEffect
{
    DamageType damageType = DamageType::Simple;
    std::string visualEffect;

    void Describe(Fields& fields)
    {
        fields("damageType", damageType)("visualEffect", visualEffect, ContentNames::Effect);
    }
};

// Fires the weapon in the player's hand, or those of the vehicle. Slot 0 follows the input Shoot, slot 1 Fire2.
class PlayerShootManager final : public Component,
                                 public EventOwner<IPlayerShootManager>,
                                 public IShootParametrs,
                                 public IProjectileCollisionReceiver,
                                 public IPostResolved
{
public:
    using PostResolveDependency = Types<IInputManager, IInventoryManager, IPlayerManager>;

    void PostResolved() override;

    bool IsShooting() const override { return weaponSlots[0] && weaponSlots[0]->needShoot; }
    void SetBoundAngels(float xMaxAngle, float yMaxAngle) override { shotRays->maxAngles = {xMaxAngle, yMaxAngle}; }
    void SetBoundVolume(const Bounds& innerShooterBounds) override { shotRays->bounds = innerShooterBounds; }
    void ResetBoundVolume() override { shotRays->bounds.reset(); }
    void SetAimShoot(bool stat) override { isAimed = stat; }
    void EquipSlotWeapon(const IWeapon* newSlotWeapon, const std::vector<SceneObject*>& muzzles,
                         int slotNumber) override;
    void UnequipAllVehicleSlotWeapon() override;
    void Shoot(WeaponStuff& stuffForShoot) override;
    ShotResult MakePreshot(const Vector3& fromPosition, const Vector3& toDirection, bool useRaycastOffset) override;

    const std::string& GetEnvironmentEffect(DamageType damageType) const override;
    LayerMask GetShootLayerMask() const override { return shootLayerMask; }

    void OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result) override;

    void Frame() override;
    void PhysicsStep() override;

    void Describe(Fields& fields) override;

private:
    static constexpr int WeaponSlotsCount = 2;

    // What is held in hand
    void OnWeaponChanged(const InventoryEventParametrs& parametrs);
    void TakeWeapon(const IWeapon* weapon);
    void OnWeaponModelChanged(const PlayerEventParametrs& parametrs);
    void OnPresenterChanged(const PlayerEventParametrs&) { TakeMuzzle(); }
    void TakeMuzzle();
    void SetHandMuzzle(SceneObject* muzzle);

    // Input
    void OnShootInput(float value) { OnInput(0, value); }
    void OnFire2Input(float value) { OnInput(1, value); }
    void OnInput(int slot, float value);

    // Each physics step
    void ProcessShooting();
    void ProcessSlot(int slot);
    bool CanFire(const IRangeWeapon& weapon) const;
    bool IsCoolingDown(const WeaponStuff& stuff) const;
    void Fire(WeaponStuff& stuff);
    void EndLoops();
    void StopThrowerSound();
    void ProcessProjectiles();

    // The kinds of shots
    void MakeShot(WeaponStuff& stuff, bool& inputChanged);
    void SimpleShot(WeaponStuff& stuff);
    void ThrowerShot(WeaponStuff& stuff);
    void ProjectileShot(WeaponStuff& stuff);
    void LaunchProjectile(WeaponStuff& stuff, SceneObject& muzzle);
    void MakeCriminal(float alarmRange, size_t muzzles);

    // Their parts
    Vector3 AimDirection(const WeaponStuff& stuff, const SceneObject& muzzle);
    void PerformMultyShot(WeaponStuff& stuff, SceneObject& muzzle, const Vector3& direction, float maxRange);
    void ShowTracer(WeaponStuff& stuff, SceneObject& muzzle, const Vector3& from, const Vector3& to);
    void ShowMuzzleFire(WeaponStuff& stuff, SceneObject& muzzle);
    void ShowSubShoot();
    void FindFurtherTargets(WeaponStuff& stuff);
    void Ricochet(WeaponStuff& stuff, ShotResult bullet);
    void ChainShot(WeaponStuff& stuff, ShotResult bullet);
    Hittable* NextChainTarget(const Vector3& position, float range);
    void ExplodeBullets(const IRangeWeapon& weapon);
    void DamageTargets(const IRangeWeapon& weapon, std::span<const ShotResult> bullets, bool playHitMark);
    void DamageTarget(const IRangeWeapon& weapon, const ShotResult& bullet, bool playHitMark);
    void ShowHitOnScenery(const IRangeWeapon& weapon, const ShotResult& bullet);
    void AddStatusAround(const IRangeWeapon& weapon);

    // Set by designers
    LayerMask shootLayerMask;
    LayerMask sourcesLayerMask; // of those whom a thrower reaches all around the player
    std::string defaultEffect;
    std::vector<EnvironmentEffect> environmentEffects;
    std::string waterEffect;
    float ricochetDistance = 30.0f; // metres

    Inject<IInputManager> inputManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;
    Inject<ICurrentActorProcessor> actorProcessor;
    Inject<ICameraManager> cameraManager;
    Inject<IPlayerManager> playerManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IPoliceManager> policeManager;
    Inject<IPoolManager> poolManager;
    Inject<IExplosionManager> explosionManager;
    Inject<IDefaultUIController> defaultUIController;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IWaterManager> waterManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<IVoidZoneManager> voidZoneManager;

    ShotHelp shotHelp;
    std::optional<ShotRays> shotRays;
    std::optional<KineticGrab> kineticGrab;

    WeaponStuff handWeapon;
    std::array<WeaponStuff, WeaponSlotsCount> vehicleWeapons;
    std::array<WeaponStuff*, WeaponSlotsCount> weaponSlots{}; // none: nothing to fire
    std::array<bool, WeaponSlotsCount> shotInputs{};
    std::array<bool, WeaponSlotsCount> shotInputsChanged{};
    bool isAimed = true; // shots go where the camera aims
    float lastScatterValue = 0.0f;
    int throwerSoundID = -1;
    std::vector<Ref<Projectile>> projectiles; // in flight

    // Reused by every shot
    std::vector<ShotResult> resultsCache;
    std::vector<ShotResult> furtherResults; // of ricochets and chain shots
    std::vector<int> targetsInChain;
    std::array<Collider*, 100> potentialTargetsBuffer;
    ParentedVFXParameters subShootVFXParameters;
    SimpleDirectedVFXParameters hitParameters;
};
