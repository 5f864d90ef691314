#pragma once

#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Jumper/IJumperReactableManager.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnterManager.h"
#include "Mission/Vehicle/Car/CarActor.h"
#include "Mission/Vehicle/Car/CarPlayerActor/CarSounds.h"
#include "Mission/Vehicle/Car/CarPlayerActor/CrashEffects.h"
#include "Mission/Vehicle/Car/CarPlayerActor/ICarPlayerActor.h"
#include "Mission/Vehicle/HumanoidInVehicleIKController.h"
#include "Mission/Vehicle/JumpAside/JumpAsideVehicleController.h"
#include "Mission/VoidZone/IVoidZoneReactable.h"

class ICarUIController;
class ICarView;
class IDatabaseManager;
class IDontDieManager;
class IGameStatisticsManager;
class IGameplayTrackingManager;
class IGetOutFromCarPlayerActor;
class IGpsManager;
class IPDOManager;
class IPlayerShootManager;
class IPoliceManager;
class IRadioManager;
class IStatsManager;
class IUniversalDialer;
class IWaterManager;
class IWeapon;
struct StatsRecalculateEventParametrs;

class CarPlayerActor final : public CarActor,
                             public ICarPlayerActor,
                             public ICollisionEnterManager,
                             public IExplodableManager,
                             public IJumperReactableManager,
                             public IVoidZoneReactable,
                             public IPostResolved
{
public:
    CarPlayerActor();
    ~CarPlayerActor() override;

    void PostResolved() override;
    void Describe(Fields& fields) override;

    using CarActor::Play;
    void Play(const HeldCar& newCar) override;
    void SetupDefaultActor() override;
    void OnQuestRestart() override { SetupDefaultActor(); }

    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void ProcessPlayerAnimatorIK(int layerIndex) override { vehicleIkController.ProcessPlayerAnimatorIK(layerIndex); }

    Vector3 GetPlayerPosition() const override;
    Quaternion GetPlayerRotation() const override;
    Vector3 GetNPCTargetOffset() const override;
    bool IsPlayerCarDrive() const override { return true; }
    bool IsOnGround() const override;
    bool IsCanShoot() const override;
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;

    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;
    void PlayerDie() override;
    void PlayerResurrect() override;

    // Also with what the player's skill adds.
    float GetVehicleHP() const override { return run.carHP; }
    float GetVehicleMaxHP() const override { return run.carMaxHP; }
    void RepairVehicle(float amount) override;

    void Hit(const HitParams& hitParams) override;
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;
    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                       const Vector3& closestPoint) override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void ApplyJumperForce(int id, const Vector3& force) override;

private:
    void OnStop() override;

    // Input
    void UpdateXInput(float value) { run.xAxis = value; }
    void UpdateYInput(float value);
    void UpdatePitch(float value) { run.pitch = value; }
    void VehicleJump(float value);
    void InteractInput(float value);
    void UpdateAim(float value);

    // What the player's skill makes of the car
    void OnStatsRecalculated(const StatsRecalculateEventParametrs&) { UpdateStatsValues(); }
    void UpdateStatsValues();

    // The weapon in hand
    void OnWeaponChanged(const InventoryEventParametrs& parametrs);
    void OnReloadStarted(const InventoryEventParametrs& parametrs);
    void OnReloadEnded(const InventoryEventParametrs& parametrs);
    void ApplyWeapon(const IWeapon* weapon);
    void TakeWeaponAlong();
    void SetupBounds();

    void TogglePlayerModel(bool visible);
    void Drive();
    float Throttle() const;
    void CountDistance();
    void ProcessAim();
    void ProcessWater();
    bool ProcessDeath();

    // Damage
    bool IsDriverHit(const HitParams& hit, Vector3& point) const;
    void HitDriver(const HitParams& hit, const Vector3& point);
    void DamageCar(float damage, bool dontDie);
    void ReportHealth();
    void DestroyCar();
    void ReportRamming(int otherID);
    bool IsThrownOut(const Collision& collision) const;

    // The car stays behind; the player falls with this velocity, or dead.
    void FallOut(const Vector3& velocity);

    // Set by designers
    float damageProbability = 0.5f; // that a hit spares the driver, for cars where that is a matter of luck
    float underWaterDPS = 5.0f;     // health a second

    Inject<ICarView> carView;
    Inject<ICarUIController> carUIController;
    Inject<IGetOutFromCarPlayerActor> getOutFromCarPlayerActor;
    Inject<IWaterManager> waterManager;
    Inject<IStatsManager> statsManager;
    Inject<IRadioManager> radioManager;
    Inject<IPoliceManager> policeManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IPlayerShootManager> shootManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IDontDieManager> dontDieManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IGpsManager> gpsManager;
    Inject<IPDOManager> propManager;

    HumanoidInVehicleIKController vehicleIkController;
    JumpAsideVehicleController jumpAsideVehicleController;
    CarSounds sounds;
    CrashEffects crashEffects;
    SimpleDirectedVFXParameters sparks{"Hit/Sparks"};

    struct Run
    {
        const CarInfo* info = nullptr;
        Ref<SceneObject> root; // the car's; its wreck's later on
        float xAxis = 0.0f;
        float yAxis = 0.0f;
        float pitch = 0.0f;

        float carHP = 0.0f;
        float carMaxHP = 0.0f;
        float speedLimit = 0.0f;    // km/h; no throttle beyond
        float throttleLimit = 1.0f; // 0..1
        float speed = 0.0f;         // km/h, forwards
        Vector3 lastPosition;

        bool hasRangeWeapon = false; // that shoots from a car
        bool isAimed = false;
        bool isInWater = false;

        bool isPlayerDead = false;
        float deadTime = 0.0f; // seconds
        bool isDestroyed = false;
        bool mustFallOut = false;
        Vector3 fallVelocity;
        double lastCollisionTime = 0.0; // that the police were told of
    };
    Run run;
};
