#pragma once

#include "Engine/Maths/Random.h"
#include "Mission/RoadMap/RoadPoint.h"
#include "Mission/SectorManager/BySector.h"

class IRoadManager;

// The roads for cars: where cars appear, where they go on, and how one that has left its lane finds back.
class TrafficRoads
{
public:
    void Prepare(const IRoadManager& roadManager, const ISectorManager& sectorManager);

    // Where driving and parked cars may appear.
    const BySector<const RoadPoint*>& Starts() const { return starts; }
    const BySector<const RoadPoint*>& ParkingPlaces() const { return parkingPlaces; }

    // The point after this one, none at a dead end. Most cars take the first way.
    const RoadPoint* GetNextPoint(const RoadPoint& point, RandomGenerator& random) const;

    // The first way of those.
    const RoadPoint* FollowLane(const RoadPoint& point) const;

    // Of the first way.
    Vector3 DirectionAt(const RoadPoint& point) const;

    // None when all roads lie in these sectors.
    const RoadPoint* GetRandomPointOutside(const std::vector<int>& sectors, RandomGenerator& random) const;

    // Where driving cars may appear.
    const RoadPoint* GetNearest(const std::vector<int>& sectors, const Vector3& position) const;

    // The next point of the lane on which a car stands so, none when it stands beside or across all of them.
    const RoadPoint* FindLane(const Vector3& position, const Vector3& forward) const;

    // The same place on the side of the street where one drives that way; unchanged away from streets.
    Vector3 KeepRight(const Vector3& position, const Vector3& forward) const;

    // Whether something stands on a lane, however it is turned.
    bool IsInTheWay(const Vector3& position) const;

    // Where a car that stands so best comes back to a lane: a little ahead, and on the side where one drives that way.
    const RoadPoint* FindWayBack(const Vector3& position, const Vector3& forward) const;

private:
    struct LanePlace
    {
        Vector3 point;
        const RoadPoint* next;
    };
    // The nearest place on a lane that is right; the same place and no point when all are farther than half a width.
    template <class IsRight>
    LanePlace FindPlace(const Vector3& position, float halfWidth, IsRight isRight) const;

    const IRoadManager* roads = nullptr;
    std::vector<const RoadPoint*> lanes; // all but parking places and the ways out of them
    BySector<const RoadPoint*> points;
    BySector<const RoadPoint*> starts;
    BySector<const RoadPoint*> parkingPlaces;
    std::vector<int> sectorsWithRoads;
};
