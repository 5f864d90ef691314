#include "Mission/TrafficManager/TrafficSpawner.h"

#include "Common/Database/IDatabaseManager.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Performance/IQualityManager.h"
#include "Mission/Aerostat/IAerostatManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Camera/Sight.h"
#include "Mission/District/IDistrictManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/SpawnSystem/INpcGeneratorManager.h"
#include "Mission/TrafficManager/TrafficDriver.h"
#include "Mission/TrafficManager/TrafficFleet.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/NewVehicle.h"
#include "Mission/Vehicle/VehicleBalloon.h"
#include "Mission/Vehicle/VehicleUtils.h"

#include <algorithm>

constexpr float PauseAfterPass = 0.2f;     // seconds
constexpr float CarHalfLength = 2.5f;      // metres, as the next four
constexpr float SightDistance = 350.0f;    // a car that is farther is a few pixels
constexpr float StrayDistance = 30.0f;     // beyond the range of appearance: who drives there is missing here
constexpr float AbandonedDistance = 50.0f; // so far from the player an empty car in the street is towed away
constexpr float FallHeight = 20.0f;        // of a vehicle that the player ordered
constexpr double AbandonedTime = 60.0;     // seconds, as the next
constexpr double PlayersCarTime = 300.0;

TrafficSpawner::TrafficSpawner(TrafficFleet& newFleet, const TrafficDriver& newDriver, TrafficRoads& newRoads)
    : fleet(newFleet), driver(newDriver), roads(newRoads)
{
}

void TrafficSpawner::Describe(Fields& fields)
{
    fields("checkSpawnLayer", checkSpawnLayer)("sightLayer", sightLayer);
    fields("checkSpawnCollisionRadius", checkSpawnCollisionRadius)("spawnCarRange", spawnCarRange);
    fields("minDistanceBetweenCarSpawn", minDistanceBetweenCarSpawn)("maxTrySpawnCount", maxTrySpawnCount);
    fields("maxMovedCarCount", maxMovedCarCount)("excessCarDps", excessCarDps);
}

void TrafficSpawner::PhysicsStep()
{
    switch (state)
    {
    case State::Inactive:
        if (!loadSceneManager->IsAnyLocationSceneLoaded())
            return;
        roads.Prepare(*roadManager, *sectorManager);
        state = State::ReadSectors;
        return;
    case State::TimedTransition:
        pause -= Time::Delta();
        if (pause <= 0.0f)
            state = State::ReadSectors;
        return;
    case State::ReadSectors:
        sectorManager->GetAllActiveSectors(activeSectors);
        state = State::SpawnParkingCar;
        return;
    case State::SpawnParkingCar:
        return SpawnParkingCar();
    case State::SpawnMovingCar:
        return SpawnMovingCar();
    case State::RemoveOldCar:
        RemoveOldCar();
        DamageExcessParkingCars();
        pause = PauseAfterPass;
        return GoOn(State::TimedTransition);
    }
}

void TrafficSpawner::GoOn(State next)
{
    tries = 0;
    state = next;
}

void TrafficSpawner::SpawnParkingCar()
{
    if (fleet.CountParked() >= qualityManager->GetMaxParkingCarCount() || activeSectors.empty() ||
        tries >= maxTrySpawnCount)
        return GoOn(State::SpawnMovingCar);
    ++tries;

    const RoadPoint* point = DrawFreePoint(roads.ParkingPlaces());
    if (!point)
        return;
    const CarInfo* car =
        FindCar(point->carForSpawn ? point->carForSpawn
                                   : districtManager->GetCarForSector(sectorManager->GetSector(point->point)));
    if (!car || !car->isCanParking)
        return;
    AddNewCar(*point, MakeRecord(*car, *point, nullptr));
    GoOn(State::RemoveOldCar);
}

void TrafficSpawner::SpawnMovingCar()
{
    if (activeSectors.empty() || tries >= maxTrySpawnCount || npcGeneratorManager->MaxNpcInGameReached())
        return GoOn(State::RemoveOldCar);
    ++tries;

    const RoadPoint* point = DrawFreePoint(roads.Starts());
    if (!point)
        return;
    const bool isForPolice = !policeManager->WouldSeePlayer(point->point);
    const CarForSpawn* tank = isForPolice ? policeManager->NeedSpawnPoliceTank() : nullptr;
    if (!tank && fleet.CountMoving() >= std::min(maxMovedCarCount, qualityManager->GetMaxMovingCarCount()))
        return GoOn(State::RemoveOldCar);
    const CarForSpawn* spawn = tank ? tank : isForPolice ? policeManager->NeedSpawnPoliceCar() : nullptr;
    if (!spawn)
        spawn = districtManager->GetCarForSector(sectorManager->GetSector(point->point));
    const CarInfo* car = FindCar(spawn);
    const std::shared_ptr<VehicleStatus> status = car ? MakeRecord(*car, *point, spawn) : nullptr;
    if (!status || status->npcStatus.empty())
        return;
    if (tank)
        smartCarManager->AddVehicleControl(status);
    else
        AddNewCar(*point, status);
    GoOn(State::RemoveOldCar);
}

// Places

const RoadPoint* TrafficSpawner::DrawFreePoint(const BySector<const RoadPoint*>& points)
{
    const Vector3 player = playerManager->GetPlayerPosition();
    pointsInRange.clear();
    for (const RoadPoint* point : points.In(activeSectors))
        if (spawnCarRange.InRange(Distance(player, point->point)))
            pointsInRange.push_back(point);
    if (pointsInRange.empty())
        return nullptr;
    const RoadPoint* point = pointsInRange[TrafficFleet::Random().Range(0, static_cast<int>(pointsInRange.size()))];
    return IsFree(*point) ? point : nullptr;
}

bool TrafficSpawner::IsFree(const RoadPoint& point) const
{
    const float leastDistance = minDistanceBetweenCarSpawn * minDistanceBetweenCarSpawn;
    const auto isNear = [&](const TrafficCar& car)
    { return SquaredDistance(car.Presenter().GetPosition(), point.point) < leastDistance; };
    return std::ranges::none_of(fleet.Cars(), isNear) && !IsInSight(point.point, roads.DirectionAt(point)) &&
           !Physics::IsTouching(
               QueryShape::Capsule(point.point, point.point + Vector3::Up * FallHeight, checkSpawnCollisionRadius),
               checkSpawnLayer, Triggers::Ignored);
}

bool TrafficSpawner::IsInSight(const Vector3& position, const Vector3& forward) const
{
    const Vector3 half = forward * CarHalfLength;
    if (Distance(position, cameraManager->GetGameCameraPosition()) > SightDistance)
        return false;
    return ::IsInSight(position + half, *cameraManager, sightLayer) ||
           ::IsInSight(position - half, *cameraManager, sightLayer);
}

// New cars

const CarInfo* TrafficSpawner::FindCar(const CarForSpawn* spawn) const
{
    return spawn ? databaseManager->FindInfo<CarInfo>(spawn->vehicleName) : nullptr;
}

std::shared_ptr<VehicleStatus> TrafficSpawner::MakeRecord(const CarInfo& info, const RoadPoint& point,
                                                          const CarForSpawn* crew) const
{
    const std::shared_ptr<VehicleStatus> status = NewVehicle::Make(info);
    NewVehicle::Fill(*status, info, point.point,
                     Quaternion::LookRotation(roads.DirectionAt(point), point.rotation.Up()), *databaseManager,
                     *runtimeGeneratorID, TrafficFleet::Random());
    if (crew)
        NewVehicle::AddCrew(*status, VehicleUtils::RandomNpcNamesFromVehicleSpawn(*crew), *databaseManager,
                            *runtimeGeneratorID);
    return status;
}

// Without a crew it parks.
void TrafficSpawner::AddNewCar(const RoadPoint& point, std::shared_ptr<VehicleStatus> status) const
{
    TrafficCar& car = fleet.Add(std::move(status), TrafficCar::State::Simple);
    car.parking = car.status->npcStatus.empty();
    driver.SetOut(car, roads.GetNextPoint(point, TrafficFleet::Random()));
    if (!car.parking)
        fleet.StartEngine(car);
}

// Old cars

void TrafficSpawner::RemoveOldCar()
{
    for (TrafficCar& car : fleet.Cars())
    {
        if (!car.status->removableInactiveSector || IsNeeded(car) ||
            IsInSight(car.Presenter().GetPosition(), car.Presenter().ForwardDir()))
            continue;
        VehicleBalloon::Burst(*car.status, *aerostatManager);
        fleet.Remove(car);
        return;
    }
}

bool TrafficSpawner::IsNeeded(const TrafficCar& car) const
{
    const Vector3 position = car.Presenter().GetPosition();
    if (!sectorManager->IsInActiveSector(position))
        return false;
    const float distance = Distance(position, playerManager->GetPlayerPosition());
    return (car.parking || distance < spawnCarRange.maxValue + StrayDistance) &&
           (distance < AbandonedDistance || !IsAbandoned(car, AbandonedTime));
}

bool TrafficSpawner::IsAbandoned(const TrafficCar& car, double seconds) const
{
    return !car.status->HasLivingDriver() && Time::Now() - car.lastProgress > seconds &&
           roads.IsInTheWay(car.Presenter().GetPosition()) && !IsPlayersCar(car);
}

// The one that he left last: he may come back to it.
bool TrafficSpawner::IsPlayersCar(const TrafficCar& car) const
{
    const double leftTime = car.status->playerLeftTime;
    const auto isLaterChoice = [leftTime](const TrafficCar& other) { return other.status->playerLeftTime > leftTime; };
    return Time::Now() - leftTime <= PlayersCarTime && std::ranges::none_of(fleet.Cars(), isLaterChoice);
}

// The weakest break down first.
void TrafficSpawner::DamageExcessParkingCars()
{
    const double now = Time::Now();
    const auto damage = static_cast<float>(now - std::exchange(lastExcessCarCheckTime, now)) * excessCarDps;
    const int excess = fleet.CountParked() - qualityManager->GetMaxParkingCarCount();
    if (excess <= 0 || damage <= 0.0f)
        return;
    std::vector<std::pair<float, int>> parked; // by health
    for (const TrafficCar& car : fleet.Cars())
        if (car.parking)
            parked.emplace_back(car.status->currentHealth, car.ID());
    std::ranges::stable_sort(parked, {}, &std::pair<float, int>::first);
    for (const auto& [health, id] : std::span(parked).first(excess))
    {
        TrafficCar* car = fleet.Find(id);
        if (!car) // went up with its neighbour
            continue;
        const bool isEnd = car->status->Wear(damage);
        fleet.ShowDamage(*car);
        if (isEnd)
            destroyedVehiclesManager->DestroyVehicle(fleet.Remove(*car));
    }
}
