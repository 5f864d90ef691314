#pragma once

#include "Mission/GPS/PathFinderAlgorithm.h"

// Turns a place of the player and a destination into a line along the streets.
class GpsCalculator
{
public:
    explicit GpsCalculator(const GpsMap& map) : map(map) {}

    // The line runs from the destination to the player; it is empty when there is no way. Advanced ones begin and end
    // on the street beside the two, others at the nearest points.
    void CalculatePath(const Vector3& player, const Vector3& target, PathFinderAlgorithm& algorithm, bool advanced,
                       std::vector<Vector3>& positions) const;

    // The first of the nearest ones.
    int GetNearestGpsPoint(const Vector3& position) const;

    // The nearer end of the nearest street.
    int GetNearestGpsPointGivenRoads(const Vector3& position) const;

private:
    // Where a place lies beside a street.
    struct RoadSide
    {
        Vector3 position;  // on the street
        int otherEnd = -1; // the street's; -1: only its point is known
    };

    RoadSide CalculateNearestPointOfRoad(const Vector3& target, int node) const;
    int FindOppositeRoadEnd(const Vector3& point, int node) const;
    void MoveEndsBesideRoads(const Vector3& player, const Vector3& target, int start, int goal,
                             std::vector<Vector3>& positions) const;

    const GpsMap& map;
};
