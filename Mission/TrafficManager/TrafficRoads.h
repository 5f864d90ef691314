#pragma once

#include "Engine/Maths/Random.h"
#include "Mission/RoadMap/RoadPoint.h"

#include <vector>

class IRoadManager;
class ISectorManager;

// The points of the roads for cars, by sector: where cars appear, and where they go on.
class TrafficRoads
{
public:
    // All points of one sector.
    struct Sector
    {
        std::vector<const RoadPoint*> all;
        std::vector<const RoadPoint*> moving;  // where driving cars may appear
        std::vector<const RoadPoint*> parking; // and parked ones
    };

    // Fails when a point lies outside the city.
    void Prepare(const IRoadManager& roadManager, const ISectorManager& sectorManager);

    const Sector& At(int sector) const;

    // The point after this one, none at a dead end. Most cars take the first way.
    const RoadPoint* GetNextPoint(const RoadPoint& point, RandomGenerator& random) const;

    // None when all roads lie in these sectors.
    const RoadPoint* GetRandomPointOutside(const std::vector<int>& sectors, RandomGenerator& random) const;

    // Where driving cars may appear.
    const RoadPoint* GetNearest(const std::vector<int>& sectors, const Vector3& position) const;

private:
    const IRoadManager* roads = nullptr;
    std::vector<Sector> sectors; // by ID
    std::vector<int> sectorsWithRoads;
};
