#include "Mission/TrafficManager/TrafficRoads.h"

#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/SectorManager/ISectorManager.h"

#include <algorithm>
#include <limits>

static constexpr float RandomLaneChange = 0.2f; // how many choose their way at a crossing by chance

void TrafficRoads::Prepare(const IRoadManager& roadManager, const ISectorManager& sectorManager)
{
    roads = &roadManager;
    sectors.assign(sectorManager.GetSectorCount(), {});
    sectorsWithRoads.clear();
    for (int i = 0; i < roadManager.GetCountRoadPoints(RoadMapType::CAR); ++i)
    {
        const RoadPoint& point = roadManager.GetRoadPoint(i, RoadMapType::CAR);
        const int id = sectorManager.GetSector(point.point);
        Sector& sector = sectors.at(id);
        if (sector.all.empty())
            sectorsWithRoads.push_back(id);
        sector.all.push_back(&point);
        if (point.spawner)
            (point.parking ? sector.parking : sector.moving).push_back(&point);
    }
}

const TrafficRoads::Sector& TrafficRoads::At(int sector) const
{
    static const Sector none;
    return sector >= 0 && sector < std::ssize(sectors) ? sectors[sector] : none;
}

const RoadPoint* TrafficRoads::GetNextPoint(const RoadPoint& point, RandomGenerator& random) const
{
    const std::vector<int>& links = point.linkedPointIndexes;
    if (links.empty())
        return nullptr;
    int link = 0;
    if (links.size() > 1 && (point.parking || random.NextDouble() <= RandomLaneChange))
        link = random.Range(0, static_cast<int>(links.size()));
    return &roads->GetRoadPoint(links[link], RoadMapType::CAR);
}

const RoadPoint* TrafficRoads::GetRandomPointOutside(const std::vector<int>& active, RandomGenerator& random) const
{
    const auto isOutside = [&](int sector) { return std::ranges::find(active, sector) == active.end(); };
    const auto count = std::ranges::count_if(sectorsWithRoads, isOutside);
    if (count == 0)
        return nullptr;
    int left = random.Range(0, static_cast<int>(count));
    const auto chosen =
        std::ranges::find_if(sectorsWithRoads, [&](int sector) { return isOutside(sector) && left-- == 0; });
    const std::vector<const RoadPoint*>& points = At(*chosen).all;
    return points[random.Range(0, static_cast<int>(points.size()))];
}

const RoadPoint* TrafficRoads::GetNearest(const std::vector<int>& active, const Vector3& position) const
{
    const RoadPoint* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (int sector : active)
        for (const RoadPoint* point : At(sector).moving)
            if (const float distance = SquaredDistance(point->point, position); distance < least)
            {
                nearest = point;
                least = distance;
            }
    return nearest;
}
