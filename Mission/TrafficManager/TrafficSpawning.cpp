// How cars of TrafficManager come and go, one at a time and out of sight.
#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/District/IDistrictManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/SpawnSystem/INpcGeneratorManager.h"
#include "Mission/TrafficManager/TrafficManager.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/NewVehicle.h"
#include "Mission/Vehicle/VehicleUtils.h"

#include <algorithm>

constexpr float PauseAfterPass = 0.2f; // seconds
constexpr float SightMargin = 0.1f;    // of the screen, for what stands out of a car's middle
constexpr float CarHeight = 1.0f;      // metres; what hides this hides the car

void TrafficManager::Frame()
{
    switch (currentState)
    {
    case CycleState::Inactive:
        return;
    case CycleState::TimedTransition:
        transitionTime -= Time::Delta();
        if (transitionTime <= 0.0f)
            currentState = nextState;
        return;
    case CycleState::Prepare:
        roads.Prepare(*roadManager, *sectorManager);
        currentState = CycleState::ReadSectors;
        return;
    case CycleState::ReadSectors:
        sectorManager->GetAllActiveSectors(activeSectors);
        currentState = CycleState::SpawnParkingCar;
        return;
    case CycleState::SpawnParkingCar:
        return SpawnParkingCar();
    case CycleState::SpawnMovingCar:
        return SpawnMovingCar();
    case CycleState::RemoveOldCar:
        return RemoveOldCar();
    }
}

void TrafficManager::GoOn(CycleState next)
{
    currentTrySpawn = 0;
    currentState = next;
}

void TrafficManager::SpawnParkingCar()
{
    if (GetCountParkingCar() >= maxParkingCarCount || activeSectors.empty() ||
        currentTrySpawn >= settings.maxTrySpawnCount)
        return GoOn(CycleState::SpawnMovingCar);
    ++currentTrySpawn;

    int sector = 0;
    const RoadPoint* point = DrawFreePoint(&TrafficRoads::Sector::parking, sector);
    if (!point)
        return;
    const CarInfo* car = FindCar(point->carForSpawn ? point->carForSpawn : districtManager->GetCarForSector(sector));
    if (!car || !car->isCanParking)
        return;
    AddNewCar(*point, MakeRecord(*car, *point, nullptr));
    GoOn(CycleState::RemoveOldCar);
}

void TrafficManager::SpawnMovingCar()
{
    if (activeSectors.empty() || currentTrySpawn >= settings.maxTrySpawnCount ||
        npcGeneratorManager->MaxNpcInGameReached())
        return GoOn(CycleState::RemoveOldCar);
    ++currentTrySpawn;

    int sector = 0;
    const RoadPoint* point = DrawFreePoint(&TrafficRoads::Sector::moving, sector);
    if (!point)
        return;
    const CarForSpawn* tank = policeManager->NeedSpawnPoliceTank();
    if (!tank && GetCountMoveCar() >= settings.maxMovedCarCount)
        return GoOn(CycleState::RemoveOldCar);
    const CarForSpawn* spawn = tank ? tank : policeManager->NeedSpawnPoliceCar();
    if (!spawn)
        spawn = districtManager->GetCarForSector(sector);
    const CarInfo* car = FindCar(spawn);
    const std::shared_ptr<VehicleStatus> status = car ? MakeRecord(*car, *point, spawn) : nullptr;
    if (!status || status->npcStatus.empty())
        return;
    if (tank)
        SpawnAndMakeSmart(*point, status);
    else
        AddNewCar(*point, status);
    GoOn(CycleState::RemoveOldCar);
}

// Places

const RoadPoint* TrafficManager::DrawFreePoint(std::vector<const RoadPoint*> TrafficRoads::Sector::*kind, int& sector)
{
    sector = activeSectors[Generator().Range(0, static_cast<int>(activeSectors.size()))];
    const std::vector<const RoadPoint*>& points = roads.At(sector).*kind;
    if (points.empty())
        return nullptr;
    const RoadPoint* point = points[Generator().Range(0, static_cast<int>(points.size()))];
    return AvailableSpawn(*point) ? point : nullptr;
}

bool TrafficManager::AvailableSpawn(const RoadPoint& point) const
{
    const float leastDistance = settings.minDistanceBetweenCarSpawn * settings.minDistanceBetweenCarSpawn;
    const auto isNear = [&](const auto& car)
    { return SquaredDistance(car->Presenter().GetPosition(), point.point) < leastDistance; };
    return settings.spawnCarRange.InRange(Distance(playerManager->GetPlayerPosition(), point.point)) &&
           std::ranges::none_of(managedCars, isNear) && !IsInSight(point.point) &&
           !Physics::IsTouching(QueryShape::Sphere(point.point, settings.checkSpawnCollisionRadius),
                                settings.checkSpawnLayer, Triggers::Ignored);
}

// What lies behind a house isn't.
bool TrafficManager::IsInSight(const Vector3& point) const
{
    const Vector3 onScreen = cameraManager->WorldToViewportPoint(point);
    const auto isOn = [](float place) { return place > -SightMargin && place < 1.0f + SightMargin; };
    if (onScreen.z <= 0.0f || !isOn(onScreen.x) || !isOn(onScreen.y))
        return false;
    RaycastHit hit;
    return !Physics::Linecast(cameraManager->GetGameCameraPosition(), point + Vector3::Up * CarHeight, hit,
                              settings.sightLayer, Triggers::Ignored);
}

// New cars

const CarInfo* TrafficManager::FindCar(const CarForSpawn* spawn) const
{
    return spawn ? databaseManager->FindInfo<CarInfo>(spawn->vehicleName) : nullptr;
}

std::shared_ptr<VehicleStatus> TrafficManager::MakeRecord(const CarInfo& info, const RoadPoint& point,
                                                          const CarForSpawn* crew) const
{
    const std::shared_ptr<VehicleStatus> status = NewVehicle::Make(info);
    NewVehicle::Fill(*status, info, point.point, point.rotation, *databaseManager, *runtimeGeneratorID, Generator());
    if (crew)
        NewVehicle::AddCrew(*status, VehicleUtils::RandomNpcNamesFromVehicleSpawn(*crew), *databaseManager,
                            *runtimeGeneratorID);
    return status;
}

// Without a crew it parks.
void TrafficManager::AddNewCar(const RoadPoint& point, std::shared_ptr<VehicleStatus> status)
{
    const RoadPoint* next = roads.GetNextPoint(point, Generator());
    if (next)
        status->lastWorldRotation = Quaternion::LookRotation(next->point - point.point, point.rotation.Up());
    TrafficCar& car = CreateCar(std::move(status), TrafficCar::State::Simple);
    car.parking = car.status->npcStatus.empty();
    car.nextNode = next;
    TurnWheels(car, true, 0.0f, 0.0f);
    if (car.parking)
        return;
    car.crew.Seat(*context, *settings.npcPresenterPrefab, *car.status, car.Presenter());
    PlayEngineSound(car);
}

void TrafficManager::SpawnAndMakeSmart(const RoadPoint& point, std::shared_ptr<VehicleStatus> status)
{
    if (const RoadPoint* next = roads.GetNextPoint(point, Generator()))
        status->lastWorldRotation = Quaternion::LookRotation(next->point - point.point);
    smartCarManager->AddVehicleControl(std::move(status));
}

// Old cars

void TrafficManager::RemoveOldCar()
{
    const auto mayGo = [this](const auto& car)
    {
        const Vector3 position = car->Presenter().GetPosition();
        return car->status->removableInactiveSector && !sectorManager->IsInActiveSector(position) &&
               !IsInSight(position);
    };
    if (const auto old = std::ranges::find_if(managedCars, mayGo); old != managedCars.end())
        ForcedRemoveObjectByID((*old)->ID());
    DamageExcessParkingCars();
    nextState = CycleState::ReadSectors;
    transitionTime = PauseAfterPass;
    GoOn(CycleState::TimedTransition);
}

// The weakest break down first.
void TrafficManager::DamageExcessParkingCars()
{
    const double now = Time::Now();
    const auto damage = static_cast<float>(now - std::exchange(lastExcessCarCheckTime, now)) * settings.excessCarDps;
    const int excess = GetCountParkingCar() - maxParkingCarCount;
    if (excess <= 0 || damage <= 0.0f)
        return;
    std::vector<std::pair<float, int>> parked; // by health
    for (const auto& car : managedCars)
        if (car->parking)
            parked.emplace_back(car->status->currentHealth, car->ID());
    std::ranges::stable_sort(parked, {}, &std::pair<float, int>::first);
    for (const auto& [health, id] : std::span(parked).first(excess))
    {
        TrafficCar* car = Find(id);
        if (!car) // went up with its neighbour
            continue;
        car->status->currentHealth -= damage;
        ShowDamage(*car);
        if (car->status->currentHealth > 0.0f || car->status->isDead)
            continue;
        destroyedVehiclesManager->DestroyVehicle(RemoveVehicleControl(id));
        questManager->GetActionReceiver().VehicleWasDestroy(id);
    }
}
