#include "Mission/Pedestrian/PedestrianSpawner.h"

#include "Common/Database/IDatabaseManager.h"
#include "Engine/Maths/RunGenerator.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Performance/IQualityManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Camera/Sight.h"
#include "Mission/District/IDistrictManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/Pedestrian/PedestrianManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/SpawnSystem/INpcGeneratorManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"

#include <algorithm>
#include <utility>

static const ComponentClass<PedestrianSpawner> componentClass{"PedestrianSpawner", Singleton};

namespace
{
constexpr float PauseBetweenWalkers = 1.0f; // seconds, as the next two
constexpr float PauseWhileFilling = 0.1f;
constexpr double FindCarForSitInterval = 5.0;
constexpr double ChanceToPutInCar = 0.33;
constexpr float MaxDistanceToCar = 15.0f; // metres, as the next two
constexpr float JumpDistance = 50.0f;     // in one frame nobody goes so far by himself
constexpr float LeftBehindMargin = 20.0f; // beyond where people appear
constexpr int FillAttempts = 600;

// One for all draws of a run.
RandomGenerator& PedestrianGenerator()
{
    static RunGenerator random{1002};
    return random;
}

template <class List>
decltype(auto) DrawFrom(const List& list)
{
    return list[PedestrianGenerator().Range(0, static_cast<int>(std::ssize(list)))];
}
}

void PedestrianSpawner::Describe(Fields& fields)
{
    fields("checkSpawnLayer", settings.checkSpawnLayer)("sightLayer", settings.sightLayer);
    fields("spawnNPCRange", settings.spawnNPCRange);
    fields("minDistanceBetweenNPCSpawn", settings.minDistanceBetweenNPCSpawn);
    fields("checkSpawnCollisionRadius", settings.checkSpawnCollisionRadius);
    fields("unnoticedDistance", settings.unnoticedDistance)("maxTrySpawnCount", settings.maxTrySpawnCount);
}

void PedestrianSpawner::Frame()
{
    if (!loadSceneManager->IsAnyLocationSceneLoaded())
        return;
    const Vector3 player = playerManager->GetPlayerPosition();
    if (Distance(std::exchange(lastPlayerPosition, player), player) > JumpDistance)
        FillStreets(player);
}

// One thing at a time. In steps, so that as many people come at each frame rate.
void PedestrianSpawner::PhysicsStep()
{
    if (!loadSceneManager->IsAnyLocationSceneLoaded())
        return;
    switch (currentState)
    {
    case CycleState::TimedTransition:
        transitionTime -= Time::Delta();
        if (transitionTime <= 0.0f)
            GoOn(CycleState::ReadSectors);
        return;
    case CycleState::ReadSectors:
        sectorManager->GetAllActiveSectors(currentActiveSectors);
        hasSpawned = false;
        return GoOn(CycleState::SpawnGuard);
    case CycleState::SpawnGuard:
        return SpawnGuard();
    case CycleState::SpawnPedestrian:
        return SpawnPedestrian();
    case CycleState::RemoveOldPedestrian:
        return RemoveOldPedestrian();
    case CycleState::PutNpcInCar:
        PutNpcInCar();
        transitionTime = hasSpawned ? PauseWhileFilling : PauseBetweenWalkers;
        return GoOn(CycleState::TimedTransition);
    }
}

// The player comes to another place, where people have been walking all the time.
void PedestrianSpawner::FillStreets(const Vector3& around)
{
    for (const PedestrianContainer& pedestrian : pedestrianManager->All())
        if (Distance(pedestrian.Position(), around) > settings.spawnNPCRange.maxValue)
            pedestrianManager->Remove(pedestrian.ID());
    currentActiveSectors.clear();
    if (!sectorManager->IsInCity(around))
        return;
    sectorManager->GetAroundSectors(sectorManager->GetSector(around), currentActiveSectors);
    const auto isFree = [&](const RoadPoint* point)
    { return !IsFull() && Distance(point->point, around) < settings.spawnNPCRange.maxValue && HasSpace(*point); };
    for (const int sector : currentActiveSectors)
        for (const RoadPoint* point : pedestrianManager->GuardPoints().In(sector))
            if (isFree(point))
                SpawnGuard(sector, *point);
    for (int i = 0; i < FillAttempts; ++i)
    {
        const int sector = DrawFrom(currentActiveSectors);
        const std::span<const RoadPoint* const> points = pedestrianManager->WalkerPoints().In(sector);
        if (const RoadPoint* point = points.empty() ? nullptr : DrawFrom(points); point && isFree(point))
            SpawnWalker(sector, *point);
    }
}

void PedestrianSpawner::GoOn(CycleState next)
{
    currentTrySpawn = 0;
    currentState = next;
}

// New people

// Whoever drives draws on the same limit, so the crowd leaves them their part of it.
bool PedestrianSpawner::IsFull() const
{
    const int inCars = qualityManager->GetMaxMovingCarCount() * qualityManager->GetMaxNpcInCar().maxValue;
    return npcGeneratorManager->MaxNpcInGameReached() ||
           pedestrianManager->GetNpcCount() >= qualityManager->GetMaxNpcCount() - inCars;
}

bool PedestrianSpawner::HasRoom() const
{
    return !currentActiveSectors.empty() && currentTrySpawn < settings.maxTrySpawnCount && !IsFull() &&
           !npcManager->IsMaxActiveNpcReached();
}

void PedestrianSpawner::SpawnGuard()
{
    if (!HasRoom())
        return GoOn(CycleState::SpawnPedestrian);
    ++currentTrySpawn;
    const int sector = DrawFrom(currentActiveSectors);
    const RoadPoint* point = DrawFreePoint(pedestrianManager->GuardPoints().In(sector));
    if (point && SpawnGuard(sector, *point))
        currentTrySpawn = 0;
}

bool PedestrianSpawner::SpawnGuard(int sector, const RoadPoint& point)
{
    if (districtManager->GetPedestrianForSector(sector).empty()) // nobody lives there
        return false;
    const auto* info = databaseManager->FindInfo<NPCInfo>(DrawFrom(point.npcTypes));
    if (!info || (info->fraction == FractionType::Police && policeManager->WouldSeePlayer(point.point)))
        return false;
    pedestrianManager->SpawnGuard(*info, point);
    return true;
}

void PedestrianSpawner::SpawnPedestrian()
{
    if (!HasRoom())
        return GoOn(CycleState::RemoveOldPedestrian);
    ++currentTrySpawn;
    const int sector = DrawFrom(currentActiveSectors);
    const RoadPoint* point = DrawFreePoint(pedestrianManager->WalkerPoints().In(sector));
    if (!point)
        return;
    if (!SpawnWalker(sector, *point))
        return;
    hasSpawned = true;
    GoOn(CycleState::RemoveOldPedestrian);
}

bool PedestrianSpawner::SpawnWalker(int sector, const RoadPoint& point)
{
    std::string kind;
    if (policeManager->WouldSeePlayer(point.point) || !policeManager->NeedSpawnPolicePedestrian(kind))
        kind = districtManager->GetPedestrianForSector(sector);
    const auto* info = databaseManager->FindInfo<NPCInfo>(kind); // none where nobody lives
    if (info)
        pedestrianManager->SpawnWalker(*info, point);
    return info;
}

const RoadPoint* PedestrianSpawner::DrawFreePoint(std::span<const RoadPoint* const> points) const
{
    const RoadPoint* point = points.empty() ? nullptr : DrawFrom(points);
    return point && AvailableSpawn(*point) ? point : nullptr;
}

bool PedestrianSpawner::AvailableSpawn(const RoadPoint& point) const
{
    return settings.spawnNPCRange.InRange(Distance(playerManager->GetPlayerPosition(), point.point)) &&
           HasSpace(point) && !IsNoticed(point.point);
}

bool PedestrianSpawner::HasSpace(const RoadPoint& point) const
{
    constexpr float hips = 0.9f; // metres above the ground
    constexpr float halfWidth = 0.3f;
    const float least = settings.minDistanceBetweenNPCSpawn * settings.minDistanceBetweenNPCSpawn;
    const auto isNear = [&](const PedestrianContainer& other)
    { return SquaredDistance(other.Position(), point.point) < least; };
    return (point.isGuard || std::ranges::none_of(pedestrianManager->All(), isNear)) &&
           !Physics::IsTouching(QueryShape::Sphere(point.point, settings.checkSpawnCollisionRadius),
                                settings.checkSpawnLayer, Triggers::Ignored) &&
           !Physics::IsTouching(QueryShape::Sphere(point.point + Vector3::Up * hips, halfWidth),
                                pedestrianManager->ObstacleLayerMask(), Triggers::Ignored);
}

bool PedestrianSpawner::IsNoticed(const Vector3& position) const
{
    return Distance(cameraManager->GetGameCameraPosition(), position) < settings.unnoticedDistance &&
           IsInSight(position, *cameraManager, settings.sightLayer);
}

// Old ones

// Guards stay as long as their sector lives: whoever placed them would send the next at once. Who was thrown to where
// nobody walks, such as into the hills, doesn't come back.
void PedestrianSpawner::RemoveOldPedestrian()
{
    const float farthest = settings.spawnNPCRange.maxValue + LeftBehindMargin;
    const auto isLeftBehind = [&](const PedestrianContainer& pedestrian)
    {
        const Vector3 position = pedestrian.Position();
        const bool isUseless =
            pedestrian.controller.HasNowhereToGo() || Distance(position, playerManager->GetPlayerPosition()) > farthest;
        return !pedestrian.isLeaving && !IsNoticed(position) &&
               (!sectorManager->IsInActiveSector(position) || (!pedestrian.isGuard && isUseless));
    };
    const EntityList<PedestrianContainer>& all = pedestrianManager->All();
    if (const auto old = std::ranges::find_if(all, isLeftBehind); old != all.end())
        pedestrianManager->FadeAway((*old).ID());
    GoOn(CycleState::PutNpcInCar);
}

// Whoever is nearest drives off with a car that was left in the way.
bool PedestrianSpawner::ClearStreet()
{
    float least = 40.0f; // metres
    const int car = trafficManager->FindCarInTheWay();
    Vector3 position;
    Quaternion rotation;
    if (car < 0 || !trafficManager->GetVehiclePositionAndRotation(car, position, rotation))
        return false;
    int driver = -1;
    for (const PedestrianContainer& pedestrian : pedestrianManager->All())
        if (const float distance = Distance(pedestrian.Position(), position); !pedestrian.isGuard && distance < least)
        {
            driver = pedestrian.ID();
            least = distance;
        }
    if (driver < 0)
        return false;
    pedestrianManager->HandOver(driver);
    npcManager->PutNpcInCar(driver, car);
    return true;
}

void PedestrianSpawner::PutNpcInCar()
{
    const int count = pedestrianManager->GetNpcCount();
    if (Time::Now() <= putInCarTimer || count == 0 || npcManager->IsMaxActiveNpcReached())
        return;
    putInCarTimer = Time::Now() + FindCarForSitInterval;
    if (ClearStreet())
        return;
    const int drawn = PedestrianGenerator().Range(0, count - 1);
    if (PedestrianGenerator().NextDouble() > ChanceToPutInCar)
        return;
    const PedestrianContainer& pedestrian = *std::ranges::next(pedestrianManager->All().begin(), drawn);
    if (pedestrian.isGuard)
        return;
    const int id = pedestrian.ID();
    for (const int car : trafficManager->GetParkedCarsForBoarding())
    {
        Vector3 position;
        Quaternion rotation;
        if (!trafficManager->GetVehiclePositionAndRotation(car, position, rotation) ||
            Distance(position, pedestrian.Position()) >= MaxDistanceToCar)
            continue;
        pedestrianManager->HandOver(id);
        npcManager->PutNpcInCar(id, car);
        return;
    }
}
