#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Maths/Ranges.h"
#include "Engine/Objects/Component.h"
#include "Mission/Aerostat/AerostatMover.h"
#include "Mission/Player/PlayerDeeds.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/RuntimeID/EntityMap.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/TrafficManager/TrafficCar.h"
#include "Mission/TrafficManager/TrafficRoads.h"
#include "Mission/UniversalDialing/SimpleEntityOwner.h"

class BinderoContext;
class CarForSpawn;
class ICameraManager;
class IDatabaseManager;
class IDestroyedVehiclesManager;
class IDistrictManager;
class IFactManager;
class IFakeShadowManager;
class ILoadSceneManager;
class INPCManager;
class INpcGeneratorManager;
class IPlayerManager;
class IPoliceManager;
class IPoolManager;
class IQualityManager;
class IQuestManager;
class IRoadManager;
class IRuntimeGeneratorID;
class ISectorManager;
class ISmartCarManager;
class ISoundManager;
class IStatusEffectManager;
class IVFXManager;
class VehicleSit;
struct QualityChangeEventParametrs;
struct SceneEventParametrs;

// Fills the streets around the camera. Its cars follow the roads by hand, without physics, until something touches
// them. A driving car that gets into trouble goes to the AI drivers, together with the trouble; parked ones are dealt
// with here.
class TrafficManager final : public Component,
                             public SimpleEntityOwner,
                             public ITrafficManager,
                             public AerostatMover,
                             public IPolicemanHolder,
                             public IPostResolved
{
public:
    using PostResolveDependency = Types<IRuntimeGeneratorID, IPoliceManager, ILoadSceneManager, IQualityManager>;

    void PostResolved() override;
    void Frame() override;
    void PhysicsStep() override;

    int GetCountParkingCar() const;
    int GetCountMoveCar() const;

    const RoadPoint* GetRandomRoadPointInactiveSector() override;
    const RoadPoint* GetNearestRoadPoint(const Vector3& position) const override;
    void GetActiveParkingRoadPoints(std::vector<const RoadPoint*>& roadPoints) const override;

    std::shared_ptr<VehicleStatus> RemoveVehicleControl(int id) override;

    // A car with a living driver drives on; others stand parked. Outside the active sectors it is gone.
    void AddVehicleControl(std::shared_ptr<VehicleStatus> status) override;
    void SetCarRemovableInactiveSector(int id, bool removable) override;
    bool GetVehiclePositionAndRotation(int id, Vector3& position, Quaternion& rotation) const override;
    bool IsPlayerCanGetInVehicle(int id) const override;

    std::vector<int> GetParkedCarsForBoarding() const override;
    AnimatorController* PrepareCarForBoarding(int carId, std::string_view npcName) override;
    void BoardingInCar(int carId) override;
    void CancelBoarding(int carId) override;
    bool GetCarDoorState(int carId, int seat) const override;
    void SetCarDoorState(int carId, int seat, bool open) override;
    bool GetCarDoorOpenParameters(int carId, int seat, Vector3& position, Quaternion& rotation) const override;
    void SetNpcAsDriver(int carId, std::shared_ptr<NPCStatus> npcStatus, SceneObject& npcModel) override;

    bool IsContainsParentId(int id) const override { return Find(id); }
    bool GetChildrensIds(int id, std::vector<int>& ids) const override;
    bool IsContainsChildId(int id) const override { return FindByCrew(id); }
    bool GetDistance(int id, const Vector3& position, float& distance) const override;
    int GetNpcCount() const override;
    EntityType GetTargetType() const override { return EntityType::Vehicle; }

    void Hit(const HitParams& hitParams) override;
    void HitMelee(const HitParams& hitParams) override { Hit(hitParams); }
    bool IsHitTargetLivelyAndNotDead(int targetID, const Vector3& hitPos, const Vector3& hitDir) const override;
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode forceMode) override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;

    void Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir) override;
    void Grab(int id, const Vector3& velocity) override;
    void GrabEnd(int id) override;
    SceneObject* GetTransformForGrab(int id) override;
    SceneObject* Drag(int id, const Vector3& direction, float force) override;
    void ApplyJumperForce(int id, const Vector3& force) override;
    void IDInBattlefield(int objID, int bfID, bool idIsMemberBf, const Vector3& bfCenter, float bfRadius) override;

    void UpdateStatusEffect(const StatusEffectStuff& stuff) override;
    void RemoveStatusEffect(const StatusEffectStuff& stuff) override;
    bool IsIgnoreStatusEffect(int id, std::string_view effectType) const override;

    void AttachAerostat(int targetID, const Vector3& worldAttachPoint) override;
    void BlowBallon(int attachedObjectId) override;
    float GetBallonHeight() const override { return AerostatHeights::CarHeight; }

    void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const override;
    bool MakePolicemanActive(int id) override;
    bool IsIDPoliceman(int id) const override;

    void ClearAreaFromObject(int id, const Vector3& position, float radius) override;
    bool ForcedRemoveObjectByID(int id) override;

    void Describe(Fields& fields) override;

private:
    struct Settings
    {
        Ref<SceneObject> simpleCarPresenterPrefab;
        Ref<SceneObject> physicsCarPresenterPrefab;
        Ref<SceneObject> npcPresenterPrefab;

        LayerMask checkSpawnLayer;                // what must not stand where a car appears
        LayerMask sightLayer;                     // what hides it from the camera
        float checkSpawnCollisionRadius = 5.0f;   // metres, as all distances here
        RangedFloat spawnCarRange{30.0f, 150.0f}; // from the player
        float minDistanceBetweenCarSpawn = 15.0f; // from other cars
        int maxTrySpawnCount = 5;                 // in a row
        int maxMovedCarCount = 25;
        float excessCarDps = 0.0f; // health a second that parked cars lose when there are too many

        LayerMask checkCollisionLayer;                // what cars stop for
        LayerMask barrierLayer;                       // and at red lights
        RangedFloat afterStopWaitingTime{1.0f, 4.0f}; // seconds
        float distanceUpdateCarFakePhysics = 15.0f;   // nearer cars turn their wheels
        float thresholdDistanceRestoreMove = 1.0f;    // a car that was pushed less drives on
        float thresholdAngleRestoreMove = 1.0f;       // degrees
    };

    // What the spawn cycle does in a frame.
    enum class CycleState
    {
        Inactive,
        TimedTransition,
        Prepare,
        ReadSectors,
        SpawnParkingCar,
        SpawnMovingCar,
        RemoveOldCar
    };

    // One for all traffic of a run.
    static RandomGenerator& Generator();

    TrafficCar* Find(int id) const;
    TrafficCar* FindByCrew(int npcId) const;

    // The spawn cycle
    void OnSceneLoad(const SceneEventParametrs& parametrs);
    void OnQualityChange(const QualityChangeEventParametrs&);
    void SpawnParkingCar();
    void SpawnMovingCar();
    void RemoveOldCar();
    void DamageExcessParkingCars();
    void GoOn(CycleState next);
    const RoadPoint* DrawFreePoint(std::vector<const RoadPoint*> TrafficRoads::Sector::*kind, int& sector);
    bool AvailableSpawn(const RoadPoint& point) const;
    bool IsInSight(const Vector3& point) const;
    const CarInfo* FindCar(const CarForSpawn* spawn) const;
    std::shared_ptr<VehicleStatus> MakeRecord(const CarInfo& info, const RoadPoint& point,
                                              const CarForSpawn* crew) const;
    void AddNewCar(const RoadPoint& point, std::shared_ptr<VehicleStatus> status);
    void SpawnAndMakeSmart(const RoadPoint& point, std::shared_ptr<VehicleStatus> status);

    // Bodies
    TrafficCar& CreateCar(std::shared_ptr<VehicleStatus> status, TrafficCar::State state);
    ICarPresenter& TakeBody(const VehicleStatus& status, TrafficCar::State state) const;
    void ConvertCarTo(TrafficCar& car, TrafficCar::State state);
    void ShowDamage(TrafficCar& car);
    void PlayEngineSound(TrafficCar& car);

    // Driving
    const RoadPoint* FindWayBack(const TrafficCar& car) const;
    void UpdateCar(TrafficCar& car, const Vector3& player);
    void UpdatePushedCar(TrafficCar& car, bool isNear);
    void UpdateBumpedCar(TrafficCar& car, bool isNear);
    void MoveSimpleCar(TrafficCar& car, bool isNear);
    LayerMask ObstaclesFor(const TrafficCar& car) const;
    bool IsBlocked(const TrafficCar& car, LayerMask obstacles) const;
    bool Touches(const TrafficCar& car, const TrafficSensor& sensor, LayerMask obstacles) const;
    void HonkAtPlayer(const TrafficCar& car) const;
    void ChangeSpeed(TrafficCar& car, LayerMask obstacles) const;
    void TurnWheels(TrafficCar& car, bool isNear, float speed, float steering) const;

    // Trouble
    void HandOver(int id) override;
    void PrepareForPhysics(TrafficCar& car);
    void AbortPutInCar(TrafficCar& car);
    void Damage(TrafficCar& car, float damage);
    void Destroy(TrafficCar& car, int attackerID);
    AerostatController* BalloonOf(int id) const override;
    VehicleSit* SeatOf(int carId, int seat) const;

    Settings settings; // set by designers

    Inject<BinderoContext> context;
    Inject<IDatabaseManager> databaseManager;
    Inject<ISmartCarManager> smartCarManager;
    Inject<IPoolManager> poolManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ISectorManager> sectorManager;
    Inject<IRoadManager> roadManager;
    Inject<IDestroyedVehiclesManager> destroyedVehiclesManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoliceManager> policeManager;
    Inject<ISoundManager> soundManager;
    Inject<IAerostatManager> aerostatManager;
    Inject<INPCManager> npcManager;
    Inject<IVFXManager> vfxManager;
    Inject<IDistrictManager> districtManager;
    Inject<IQuestManager> questManager;
    Inject<IQualityManager> qualityManager;
    Inject<IStatusEffectManager> statusEffectManager;
    PlayerDeeds deeds;
    Inject<IFactManager> factManager;
    Inject<ICameraManager> cameraManager;
    Inject<IFakeShadowManager> fakeShadowManager;
    Inject<INpcGeneratorManager> npcGeneratorManager;

    std::vector<std::unique_ptr<TrafficCar>> managedCars;
    EntityMap<TrafficCar*> carsById;
    TrafficRoads roads;
    std::vector<int> activeSectors; // as the spawn cycle last saw them

    CycleState currentState = CycleState::Inactive;
    CycleState nextState = CycleState::Inactive;
    float transitionTime = 0.0f; // seconds until the next state
    int currentTrySpawn = 0;
    int maxParkingCarCount = 5;
    double lastExcessCarCheckTime = 0.0;
    SimpleDirectedVFXParameters hitVFXParams;
};
