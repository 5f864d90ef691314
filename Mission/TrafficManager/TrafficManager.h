#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Mission/Aerostat/AerostatMover.h"
#include "Mission/Player/PlayerDeeds.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/TrafficManager/TrafficDriver.h"
#include "Mission/TrafficManager/TrafficFleet.h"
#include "Mission/TrafficManager/TrafficSpawner.h"
#include "Mission/UniversalDialing/SimpleEntityOwner.h"

class IBattlefieldManager;
class IDestroyedVehiclesManager;
class IFactManager;
class IFakeShadowManager;
class INPCManager;
class IPlayerManager;
class IPoolManager;
class IQuestManager;
class ISectorManager;
class ISmartCarManager;
class IStatusEffectManager;
class IVFXManager;
class VehicleSit;

// The cars in the streets around the player. A driving car that gets into trouble goes to the AI drivers, together with
// the trouble; parked ones are dealt with here.
class TrafficManager final : public Component,
                             public SimpleEntityOwner,
                             public ITrafficManager,
                             public AerostatMover,
                             public IPolicemanHolder
{
public:
    void PhysicsStep() override;

    int GetCountParkingCar() const { return fleet.CountParked(); }
    int GetCountMoveCar() const { return fleet.CountMoving(); }
    const TrafficCar* FindCar(int id) const { return fleet.Find(id); } // none when it isn't of the traffic

    const RoadPoint* GetRandomRoadPointInactiveSector() override;
    const RoadPoint* GetNearestRoadPoint(const Vector3& position) const override;
    void GetActiveParkingRoadPoints(std::vector<const RoadPoint*>& roadPoints) const override;
    const RoadPoint* FindWayBack(const Vector3& position, const Vector3& forward) const override;
    bool IsOnLane(const Vector3& position, const Vector3& forward) const override;
    Vector3 KeepRight(const Vector3& position, const Vector3& forward) const override;
    bool IsInSight(const Vector3& position, const Vector3& forward) const override;

    std::shared_ptr<VehicleStatus> RemoveVehicleControl(int id) override;

    // A car with a living driver drives on; others stand parked. Outside the active sectors, and out of
    // sight, it is gone.
    void AddVehicleControl(std::shared_ptr<VehicleStatus> status) override;
    void SetCarRemovableInactiveSector(int id, bool removable) override;
    bool GetVehiclePositionAndRotation(int id, Vector3& position, Quaternion& rotation) const override;
    bool IsPlayerCanGetInVehicle(int id) const override;

    std::vector<int> GetParkedCarsForBoarding() const override;
    int FindCarInTheWay() const override;
    AnimatorController* PrepareCarForBoarding(int carId, std::string_view npcName) override;
    void BoardingInCar(int carId) override;
    void CancelBoarding(int carId) override;
    bool GetCarDoorState(int carId, int seat) const override;
    void SetCarDoorState(int carId, int seat, bool open) override;
    bool GetCarDoorOpenParameters(int carId, int seat, Vector3& position, Quaternion& rotation) const override;
    void SetNpcAsDriver(int carId, std::shared_ptr<NPCStatus> npcStatus, SceneObject& npcModel) override;

    bool IsContainsParentId(int id) const override { return Find(id); }
    bool GetChildrensIds(int id, std::vector<int>& ids) const override;
    bool IsContainsChildId(int id) const override { return fleet.FindByCrew(id); }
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
    TrafficCar* Find(int id) const { return fleet.Find(id); }
    void HandOver(int id) override;
    void GetHelp(const TrafficCar& car);
    void PrepareForPhysics(TrafficCar& car);
    void AbortPutInCar(TrafficCar& car);
    void Destroy(TrafficCar& car, int attackerID);
    AerostatController* BalloonOf(int id) const override;
    VehicleSit* SeatOf(int carId, int seat) const;

    TrafficFleet fleet;
    TrafficRoads roads;
    TrafficDriver driver{fleet, roads};
    TrafficSpawner spawner{fleet, driver, roads};
    PlayerDeeds deeds;

    Inject<IAerostatManager> aerostatManager;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IDestroyedVehiclesManager> destroyedVehiclesManager;
    Inject<IFactManager> factManager;
    Inject<IFakeShadowManager> fakeShadowManager;
    Inject<INPCManager> npcManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoolManager> poolManager;
    Inject<IQuestManager> questManager;
    Inject<ISectorManager> sectorManager;
    Inject<ISmartCarManager> smartCarManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<IVFXManager> vfxManager;

    SimpleDirectedVFXParameters hitVFXParams;
};
