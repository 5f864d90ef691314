#include "Mission/GPS/GpsCalculator.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace
{
constexpr float SearchRadius = 40.0f; // metres within which streets are looked for

float DistanceBetweenPointAndLine(const Vector3& point, const Vector3& a, const Vector3& b)
{
    return Cross(a - point, b - a).Length() / Distance(a, b);
}

bool IsThePointBetweenSegmentEnds(const Vector3& point, const Vector3& a, const Vector3& b)
{
    const bool isNearA = Distance(point, a) < Distance(point, b);
    const Vector3& near = isNearA ? a : b;
    const Vector3& far = isNearA ? b : a;
    return Distance(far, near) * Distance(point, near) < 1e-15f || Dot(far - near, point - near) > 0.0f;
}

float DistanceBetweenPointAndSegment(const Vector3& point, const Vector3& a, const Vector3& b)
{
    if (!(a == b) && IsThePointBetweenSegmentEnds(point, a, b))
        return DistanceBetweenPointAndLine(point, a, b);
    return std::min(Distance(point, a), Distance(point, b));
}
}

int GpsCalculator::GetNearestGpsPoint(const Vector3& position) const
{
    const auto nearest = std::ranges::min_element(
        map.Points(), {}, [&](const GpsPoint& point) { return Distance(point.point, position); });
    return static_cast<int>(nearest - map.Points().begin());
}

int GpsCalculator::GetNearestGpsPointGivenRoads(const Vector3& position) const
{
    float best = std::numeric_limits<float>::infinity();
    int start = -1, end = -1;
    for (int i = 0; i < map.Count(); ++i)
    {
        if (Distance(map[i].point, position) > SearchRadius)
            continue;
        for (int link : map[i].linkedPointIndexes)
        {
            const float distance = DistanceBetweenPointAndSegment(position, map[i].point, map[link].point);
            if (distance >= best)
                continue;
            best = distance;
            start = i;
            end = link;
        }
    }
    if (start == -1)
        return GetNearestGpsPoint(position);
    return Distance(position, map[start].point) < Distance(position, map[end].point) ? start : end;
}

// -1 when all streets from the node lead away from the point.
int GpsCalculator::FindOppositeRoadEnd(const Vector3& point, int node) const
{
    const Vector3 direction = (map[node].point - point).Normalised();
    float best = 0.0f;
    int end = -1;
    for (int link : map[node].linkedPointIndexes)
    {
        const float likeness = Dot(direction, (map[node].point - map[link].point).Normalised());
        if (likeness <= best)
            continue;
        best = likeness;
        end = link;
    }
    return end;
}

GpsCalculator::RoadSide GpsCalculator::CalculateNearestPointOfRoad(const Vector3& target, int node) const
{
    const Vector3& start = map[node].point;
    const int otherEnd = FindOppositeRoadEnd(target, node);
    if (otherEnd == -1)
        return {start};
    const Vector3 direction = (map[otherEnd].point - start).Normalised();
    return {start + direction * Dot(target - start, direction), otherEnd};
}

void GpsCalculator::CalculatePath(const Vector3& player, const Vector3& target, PathFinderAlgorithm& algorithm,
                                  bool advanced, std::vector<Vector3>& positions) const
{
    positions.clear();
    if (map.Count() == 0)
        return; // a location without streets
    const int start = advanced ? GetNearestGpsPointGivenRoads(player) : GetNearestGpsPoint(player);
    const int goal = advanced ? GetNearestGpsPointGivenRoads(target) : GetNearestGpsPoint(target);
    const std::vector<int>& path = algorithm.GetPath(start, goal);
    if (path.empty())
        return;

    // Both ends stand twice, so that they can be moved.
    positions.push_back(map[goal].point);
    for (int node : path)
        positions.push_back(map[node].point);
    positions.push_back(map[start].point);
    if (!algorithm.PathIsInverted())
        std::reverse(positions.begin() + 1, positions.end() - 1);
    if (advanced)
        MoveEndsBesideRoads(player, target, start, goal, positions);
}

// Where the line would go on past an end and come back, that piece is left out.
void GpsCalculator::MoveEndsBesideRoads(const Vector3& player, const Vector3& target, int start, int goal,
                                        std::vector<Vector3>& positions) const
{
    const size_t count = positions.size();
    const RoadSide atPlayer = CalculateNearestPointOfRoad(player, start);
    const RoadSide atTarget = CalculateNearestPointOfRoad(target, goal);
    const bool bothKnown = atPlayer.otherEnd != -1 && atTarget.otherEnd != -1;
    const bool isSameRoad = bothKnown && ((goal == start && atTarget.otherEnd == atPlayer.otherEnd) ||
                                          (goal == atPlayer.otherEnd && atTarget.otherEnd == start));
    if (isSameRoad || (count > 3 && atPlayer.otherEnd != -1 && positions[count - 3] == map[atPlayer.otherEnd].point))
        positions[count - 2] = atPlayer.position;
    if (isSameRoad || (count > 3 && atTarget.otherEnd != -1 && positions[2] == map[atTarget.otherEnd].point))
        positions[1] = atTarget.position;
    positions.back() = atPlayer.position;
    positions.front() = atTarget.position;
}
