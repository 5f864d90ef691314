#pragma once

#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Vehicle/Car/CarPlayerActor/CarSounds.h"
#include "Mission/Vehicle/Car/CarPlayerActor/DriverWeapon.h"
#include "Mission/Vehicle/Car/CarPlayerActor/ICarPlayerActor.h"
#include "Mission/Vehicle/DrivingActor.h"
#include "Mission/Vehicle/HumanoidInVehicleIKController.h"
#include "Mission/Vehicle/JumpAside/JumpAsideVehicleController.h"

class ICarUIController;
class ICarView;
class IGetOutFromCarPlayerActor;
class IGpsManager;
class IPDOManager;
class IRadioManager;
class IUniversalDialer;

class CarPlayerActor final : public DrivingActor,
                             public ICarPlayerActor,
                             public IExplodableManager,
                             public IPostResolved
{
public:
    CarPlayerActor();
    ~CarPlayerActor() override;

    void PostResolved() override;
    void Describe(Fields& fields) override;

    using DrivingActor::Play;
    void Play(const PlayersVehicle& newVehicle) override;
    void SetupDefaultActor() override;

    void ProcessFixedUpdate() override;
    void ProcessPlayerAnimatorIK(int layerIndex) override { vehicleIkController.ProcessPlayerAnimatorIK(layerIndex); }

    Vector3 GetNPCTargetOffset() const override;
    bool IsOnGround() const override;
    bool IsCanShoot() const override;

    void PlayerDie() override;

    void Hit(const HitParams& hitParams) override;
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;

private:
    void ProcessTrip() override;
    void OnStop() override;
    void StopSounds() override { sounds.Stop(*soundManager); }

    // Input
    void UpdateXInput(float value) { run.xAxis = value; }
    void UpdateYInput(float value);
    void UpdatePitch(float value) { run.pitch = value; }
    void VehicleJump(float value);
    void InteractInput(float value);
    void UpdateAim(float value) { weapon.Aim(value > 0.0f); }

    void UpdateStatsValues() override;

    void OnWeaponChanged(const InventoryEventParametrs& parametrs)
    {
        weapon.Change(parametrs.weaponParametrs.newCurrentWeapon);
    }
    void OnReloadStarted(const InventoryEventParametrs&) { weapon.BeginReload(); }
    void OnReloadEnded(const InventoryEventParametrs&) { weapon.EndReload(); }

    void Drive();
    float Throttle() const;
    void CountDistance();

    // Damage
    bool IsDriverHit(const HitParams& hit, Vector3& point) const;
    void HitDriver(const HitParams& hit, const Vector3& point);

    // Set by designers
    float damageProbability = 0.5f; // that a hit spares the driver, for cars where that is a matter of luck

    Inject<ICarView> carView;
    Inject<ICarUIController> carUIController;
    Inject<IGetOutFromCarPlayerActor> getOutFromCarPlayerActor;
    Inject<IRadioManager> radioManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IGpsManager> gpsManager;
    Inject<IPDOManager> propManager;

    HumanoidInVehicleIKController vehicleIkController;
    JumpAsideVehicleController jumpAsideVehicleController;
    DriverWeapon weapon{vehicleIkController};
    CarSounds sounds;

    struct Run
    {
        float xAxis = 0.0f;
        float yAxis = 0.0f;
        float pitch = 0.0f;

        float speedLimit = 0.0f;    // km/h; no throttle beyond
        float throttleLimit = 1.0f; // 0..1
        float speed = 0.0f;         // km/h, forwards
        bool isOnHold = false;      // stands on the brake after a window, until the driver gives throttle
        bool isThrownOut = false;   // by a crash in this physics step
    };
    Run run;
};
