#pragma once

#include "Engine/Objects/Layers.h"
#include "Mission/TrafficManager/TrafficCar.h"

class TrafficRoads;

// Leads cars out of their lane, past what stands there, and back; or to a lane from beside it. Where there is too
// little room before a car, it goes back a little first.
class TrafficDetours
{
public:
    // obstacles: what cars keep clear of
    TrafficDetours(const TrafficRoads& newRoads, const LayerMask& newObstacles)
        : roads(newRoads), obstacles(newObstacles)
    {
    }

    // To the lane that leads over its next point. False when there is no way now, or others are looking for theirs.
    bool Find(TrafficCar& car);

    // One physics step. False when something has got into the way.
    bool Follow(TrafficCar& car) const;

private:
    // Every half metre
    struct LanePlace
    {
        Vector3 point;
        Vector3 forward;
        const RoadPoint* next;
    };

    // What a driver may try, all in metres.
    struct Plan
    {
        float back = 0.0f;      // first
        float backSteer = 0.0f; // -1..1, to the right
        float aside = 0.0f;     // to the left of the lane
        float length = 0.0f;    // so far
    };

    void ReadLane(const RoadPoint& goal);
    size_t NearestPlace(const Vector3& position) const;
    bool IsSomebodyComing(const TrafficCar& car, const Vector3& place, const Vector3& way, float length) const;
    const RoadPoint* Search(const TrafficCar& car);
    const RoadPoint* Try(const TrafficCar& car, const Plan& plan);
    bool Go(const TrafficCar& car, float way, float turn, float height);
    float SteerTo(const TrafficCar& car, const Vector3& goal) const;
    bool IsFree(const TrafficCar& car, const TrafficCar::Pose& pose, float clearance) const;

    const TrafficRoads& roads;
    const LayerMask& obstacles;
    std::vector<LanePlace> lane;         // buffers, as the next
    std::vector<TrafficCar::Pose> route; // of the last plan
    double nextSearch = 0.0;             // game time
};
