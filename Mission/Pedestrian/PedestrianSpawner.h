#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Data/FieldTypes.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/RoadMap/RoadPoint.h"

#include <span>
#include <vector>

class ICameraManager;
class IDatabaseManager;
class IDistrictManager;
class ILoadSceneManager;
class INPCManager;
class INpcGeneratorManager;
class IPlayerManager;
class IPoliceManager;
class IQualityManager;
class ISectorManager;
class ITrafficManager;
class PedestrianManager;

// Fills the streets around the player with people, out of sight, and takes those back who were left behind. Now and
// then somebody gets into a parked car.
class PedestrianSpawner final : public Component, public IBean
{
public:
    void Frame() override;
    void PhysicsStep() override;

    void Describe(Fields& fields) override;

private:
    enum class CycleState
    {
        TimedTransition,
        ReadSectors,
        SpawnGuard,
        SpawnPedestrian,
        RemoveOldPedestrian,
        PutNpcInCar
    };

    struct Settings
    {
        LayerMask checkSpawnLayer;                // what must not be where somebody appears
        LayerMask sightLayer;                     // what hides them from the camera
        RangedFloat spawnNPCRange{20.0f, 100.0f}; // metres from the player
        float minDistanceBetweenNPCSpawn = 6.0f;  // metres, as the next two
        float checkSpawnCollisionRadius = 1.0f;
        float unnoticedDistance = 80.0f; // so far away nobody sees how a single person fades in or out
        int maxTrySpawnCount = 12;       // failures in a row that end a turn
    };

    void FillStreets(const Vector3& around);
    void GoOn(CycleState next);
    bool IsFull() const;
    bool HasRoom() const;
    const RoadPoint* DrawFreePoint(std::span<const RoadPoint* const> points) const;
    bool AvailableSpawn(const RoadPoint& point) const;
    bool HasSpace(const RoadPoint& point) const;
    bool SpawnGuard(int sector, const RoadPoint& point);
    bool SpawnWalker(int sector, const RoadPoint& point);
    bool IsNoticed(const Vector3& position) const;

    void SpawnGuard();
    void SpawnPedestrian();
    void RemoveOldPedestrian();
    void PutNpcInCar();
    bool ClearStreet();

    Settings settings;

    Inject<PedestrianManager> pedestrianManager;
    Inject<ICameraManager> cameraManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IDistrictManager> districtManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<INPCManager> npcManager;
    Inject<INpcGeneratorManager> npcGeneratorManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoliceManager> policeManager;
    Inject<IQualityManager> qualityManager;
    Inject<ISectorManager> sectorManager;
    Inject<ITrafficManager> trafficManager;

    CycleState currentState = CycleState::ReadSectors;
    float transitionTime = 0.0f; // seconds that are left
    bool hasSpawned = false;     // in this pass
    std::vector<int> currentActiveSectors;
    int currentTrySpawn = 0;
    Vector3 lastPlayerPosition;
    double putInCarTimer = 0.0; // game time
};
