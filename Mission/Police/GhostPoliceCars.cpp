#include "Mission/Police/GhostPoliceCars.h"

#include "Engine/Data/Fields.h"
#include "Mission/Police/CopSpawnSetInfo.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/SectorManager/ISectorManager.h"

#include <algorithm>

void GhostPoliceCars::Settings::Describe(Fields& fields)
{
    fields("maxGhostCops", maxGhostCops)("spawnGhostCopsDelay", spawnGhostCopsDelay);
    fields("minDistanceBetweenGhostSpawn", minDistanceBetweenGhostSpawn)("moveSpeedGhost", moveSpeedGhost);
}

void GhostPoliceCars::Prepare(const IRoadManager& roadManager, const ISectorManager& sectorManager)
{
    roads = &roadManager;
    spawnPoints.Prepare(roadManager, sectorManager);
    sectorsWithSpawnPoints.clear();
    for (int sector = 0; sector < sectorManager.GetSectorCount(); ++sector)
        if (!spawnPoints.Starts().In(sector).empty())
            sectorsWithSpawnPoints.push_back(sector);
    cars.clear();
}

bool GhostPoliceCars::AreStreetsFar(const std::vector<int>& activeSectors) const
{
    return std::ranges::none_of(activeSectors, [this](int sector) { return !spawnPoints.Starts().In(sector).empty(); });
}

template <class Choices>
static const auto& Draw(const Choices& choices, RandomGenerator& random)
{
    return choices[random.Range(0, static_cast<int>(choices.size()))];
}

void GhostPoliceCars::TrySpawn(const CopSpawnSetInfo& set, const std::vector<int>& activeSectors, int id,
                               const Settings& settings, RandomGenerator& random)
{
    std::vector<int> sleeping = sectorsWithSpawnPoints;
    std::erase_if(sleeping,
                  [&](int sector) { return std::ranges::find(activeSectors, sector) != activeSectors.end(); });
    if (sleeping.empty())
        return;
    const RoadPoint& place = *Draw(spawnPoints.Starts().In(Draw(sleeping, random)), random);
    const auto isNear = [&](const Car& car)
    { return Distance(car.pos, place.point) < settings.minDistanceBetweenGhostSpawn; };
    if (std::ranges::any_of(cars, isNear))
        return;

    const CarForSpawn& kind = *Draw(set.spawnCars, random);
    Car car{.id = id, .carName = kind.vehicleName, .pos = place.point, .rot = place.rotation};
    car.npcNames.resize(random.Range(1, 3));
    for (std::string& name : car.npcNames)
        name = Draw(kind.npcName, random);
    if (!place.linkedPointIndexes.empty())
        car.nextRoadPoint = &roads->GetRoadPoint(place.linkedPointIndexes.front(), RoadMapType::CAR);
    cars.push_back(std::move(car));
}

void GhostPoliceCars::Move(Car& car, const Vector3& target, float distance, RandomGenerator& random) const
{
    constexpr float isReached = 0.5f; // metres
    if (!car.nextRoadPoint)
        return;
    const Vector3 way = car.nextRoadPoint->point - car.pos;
    const float length = way.Length();
    if (length > 0.0f)
    {
        car.rot = Quaternion::LookRotation(way);
        car.pos = car.pos + way * (std::min(distance, length) / length);
    }
    if (length - distance < isReached)
        car.nextRoadPoint = NextPoint(*car.nextRoadPoint, target, random);
}

// Any way that leads nearer, or else any.
const RoadPoint* GhostPoliceCars::NextPoint(const RoadPoint& point, const Vector3& target,
                                            RandomGenerator& random) const
{
    std::vector<const RoadPoint*> ways;
    for (int index : point.linkedPointIndexes)
        ways.push_back(&roads->GetRoadPoint(index, RoadMapType::CAR));
    if (ways.empty())
        return nullptr;
    const float distanceNow = SquaredDistance(point.point, target);
    const auto leadsAway = std::ranges::stable_partition(ways, [&](const RoadPoint* way)
                                                         { return SquaredDistance(way->point, target) < distanceNow; });
    const auto nearerCount = static_cast<int>(leadsAway.begin() - ways.begin());
    return ways[random.Range(0, nearerCount > 0 ? nearerCount : static_cast<int>(ways.size()))];
}
