#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Maths/Ranges.h"
#include "Engine/Objects/Layers.h"
#include "Mission/TrafficManager/TrafficRoads.h"

class CarForSpawn;
class CarInfo;
class IAerostatManager;
class ICameraManager;
class IDatabaseManager;
class IDestroyedVehiclesManager;
class IDistrictManager;
class ILoadSceneManager;
class INpcGeneratorManager;
class IPlayerManager;
class IPoliceManager;
class IQualityManager;
class IRoadManager;
class IRuntimeGeneratorID;
class ISmartCarManager;
class TrafficCar;
class TrafficDriver;
class TrafficFleet;
class VehicleStatus;

// Lets the cars of the traffic come and go, one at a time and out of sight, so that the streets around the player are
// full.
class TrafficSpawner
{
public:
    TrafficSpawner(TrafficFleet& newFleet, const TrafficDriver& newDriver, TrafficRoads& newRoads);

    void Describe(Fields& fields);
    void PhysicsStep();

    // As of the last pass.
    const std::vector<int>& ActiveSectors() const { return activeSectors; }

    // Any end of a car that stands there. What lies behind a house can't be seen.
    bool IsInSight(const Vector3& position, const Vector3& forward) const;

    // Nobody has driven it for some seconds, and it stands in a lane. The player may come back to the last one that he
    // drove.
    bool IsAbandoned(const TrafficCar& car, double seconds) const;
    bool IsPlayersCar(const TrafficCar& car) const;

private:
    // What is done in a physics step, so that as many cars come at each frame rate.
    enum class State
    {
        Inactive,
        TimedTransition,
        ReadSectors,
        SpawnParkingCar,
        SpawnMovingCar,
        RemoveOldCar
    };

    void GoOn(State next);
    void SpawnParkingCar();
    void SpawnMovingCar();
    // None when the one that was drawn is taken, or seen.
    const RoadPoint* DrawFreePoint(const BySector<const RoadPoint*>& points);
    bool IsFree(const RoadPoint& point) const;

    const CarInfo* FindCar(const CarForSpawn* spawn) const;
    std::shared_ptr<VehicleStatus> MakeRecord(const CarInfo& info, const RoadPoint& point,
                                              const CarForSpawn* crew) const;
    void AddNewCar(const RoadPoint& point, std::shared_ptr<VehicleStatus> status) const;

    void RemoveOldCar();
    bool IsNeeded(const TrafficCar& car) const;
    void DamageExcessParkingCars();

    TrafficFleet& fleet;
    const TrafficDriver& driver;
    TrafficRoads& roads;

    // Set by designers
    LayerMask checkSpawnLayer;                // what must not stand where a car appears
    LayerMask sightLayer;                     // what hides it from the camera
    float checkSpawnCollisionRadius = 1.8f;   // metres, as all distances here
    RangedFloat spawnCarRange{30.0f, 150.0f}; // from the player
    float minDistanceBetweenCarSpawn = 15.0f; // from other cars
    int maxTrySpawnCount = 5;                 // in a row
    int maxMovedCarCount = 30;
    float excessCarDps = 0.0f; // health a second that parked cars lose when there are too many

    Inject<IAerostatManager> aerostatManager;
    Inject<ICameraManager> cameraManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IDestroyedVehiclesManager> destroyedVehiclesManager;
    Inject<IDistrictManager> districtManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<INpcGeneratorManager> npcGeneratorManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoliceManager> policeManager;
    Inject<IQualityManager> qualityManager;
    Inject<IRoadManager> roadManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ISectorManager> sectorManager;
    Inject<ISmartCarManager> smartCarManager;

    State state = State::Inactive;
    float pause = 0.0f; // seconds that are left of it
    int tries = 0;      // in a row
    std::vector<int> activeSectors;
    std::vector<const RoadPoint*> pointsInRange; // a buffer
    double lastExcessCarCheckTime = 0.0;
};
