#include "Mission/TrafficManager/TrafficRoads.h"

#include "Mission/RoadMap/IRoadManager.h"

#include <algorithm>
#include <limits>

static constexpr float RandomLaneChange = 0.2f; // how many choose their way at a crossing by chance
static constexpr float ReturnDistance = 1.2f;   // metres from the middle of a lane; who is nearer just drives on
static constexpr float LaneHalfWidth = 2.5f;    // metres
static constexpr float StreetHalfWidth = 6.0f;  // metres
static constexpr float AlongLane = 0.9f;        // cosine of the angle to it
static constexpr float LevelHeight = 3.0f;      // metres; what lies higher or lower is another road

void TrafficRoads::Prepare(const IRoadManager& roadManager, const ISectorManager& sectorManager)
{
    *this = {};
    roads = &roadManager;
    const int count = roadManager.GetCountRoadPoints(RoadMapType::CAR);
    std::vector<bool> isWayOut(count);
    for (int i = 0; i < count; ++i)
        if (const RoadPoint& point = roadManager.GetRoadPoint(i, RoadMapType::CAR); point.parking)
            for (const int link : point.linkedPointIndexes)
                isWayOut[link] = true;
    for (int i = 0; i < count; ++i)
    {
        const RoadPoint& point = roadManager.GetRoadPoint(i, RoadMapType::CAR);
        points.Add(&point, point.point, sectorManager);
        if (!point.parking && !isWayOut[i])
            lanes.push_back(&point);
        if (point.spawner)
            (point.parking ? parkingPlaces : starts).Add(&point, point.point, sectorManager);
    }
    for (int sector = 0; sector < sectorManager.GetSectorCount(); ++sector)
        if (!points.In(sector).empty())
            sectorsWithRoads.push_back(sector);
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
    const std::span<const RoadPoint* const> inSector = points.In(*chosen);
    return inSector[random.Range(0, static_cast<int>(inSector.size()))];
}

const RoadPoint* TrafficRoads::GetNearest(const std::vector<int>& active, const Vector3& position) const
{
    const RoadPoint* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (const RoadPoint* point : starts.In(active))
        if (const float distance = SquaredDistance(point->point, position); distance < least)
        {
            nearest = point;
            least = distance;
        }
    return nearest;
}

const RoadPoint* TrafficRoads::FollowLane(const RoadPoint& point) const
{
    const std::vector<int>& links = point.linkedPointIndexes;
    return links.empty() ? nullptr : &roads->GetRoadPoint(links.front(), RoadMapType::CAR);
}

Vector3 TrafficRoads::DirectionAt(const RoadPoint& point) const
{
    const RoadPoint* next = FollowLane(point);
    return next ? (next->point - point.point).Normalised() : point.rotation.Forward();
}

template <class IsRight>
TrafficRoads::LanePlace TrafficRoads::FindPlace(const Vector3& position, float halfWidth, IsRight isRight) const
{
    LanePlace found{position, nullptr};
    for (const RoadPoint* start : lanes)
        for (int link : start->linkedPointIndexes)
        {
            const RoadPoint& end = roads->GetRoadPoint(link, RoadMapType::CAR);
            const Vector3 stretch = end.point - start->point;
            const Vector3 way = (position - start->point).Flat();
            const float part = Clamp01(Dot(way, stretch) / (stretch.Flat().SquaredLength() + 1e-6f));
            const float aside = (way - stretch.Flat() * part).Length();
            if (aside > halfWidth || std::abs(start->point.y - position.y) > LevelHeight || !isRight(stretch.Flat()))
                continue;
            found = {start->point + stretch * part, &end};
            halfWidth = aside;
        }
    return found;
}

static auto LeadsTowards(const Vector3& forward)
{
    return [direction = forward.Flat().Normalised()](const Vector3& stretch)
    { return Dot(stretch.Normalised(), direction) > AlongLane; };
}

const RoadPoint* TrafficRoads::FindLane(const Vector3& position, const Vector3& forward) const
{
    return FindPlace(position, ReturnDistance, LeadsTowards(forward)).next;
}

Vector3 TrafficRoads::KeepRight(const Vector3& position, const Vector3& forward) const
{
    return FindPlace(position, StreetHalfWidth, LeadsTowards(forward)).point;
}

bool TrafficRoads::IsInTheWay(const Vector3& position) const
{
    return FindPlace(position, LaneHalfWidth, [](const Vector3&) { return true; }).next;
}

const RoadPoint* TrafficRoads::FindWayBack(const Vector3& position, const Vector3& forward) const
{
    constexpr float leastWay = 12.0f;    // metres, so that it gets past what stopped it, as the next two
    constexpr float turnCosts = 15.0f;   // for each right angle that it has to turn on its way there
    constexpr float aroundCosts = 30.0f; // and on the lane
    const RoadPoint* found = nullptr;
    float least = std::numeric_limits<float>::max();
    for (const RoadPoint* point : lanes)
    {
        const Vector3 way = (point->point - position).Flat();
        const float distance = way.Length();
        if (distance < leastWay || distance > least || point->linkedPointIndexes.empty())
            continue;
        const float costs = distance + turnCosts * (1.0f - Dot(way / distance, forward)) +
                            aroundCosts * (1.0f - Dot(DirectionAt(*point), way / distance));
        if (costs < least)
        {
            found = point;
            least = costs;
        }
    }
    return found;
}
