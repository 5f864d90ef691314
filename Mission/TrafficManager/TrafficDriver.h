#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Maths/Ranges.h"
#include "Engine/Objects/Layers.h"
#include "Mission/TrafficManager/TrafficDetours.h"

class Collider;
class Fields;
class INPCManager;
class IPlayerManager;
class IPoolManager;
class ISectorManager;
class ISoundManager;
class Quaternion;
class TrafficCar;
class TrafficFleet;
class TrafficRoads;
struct RoadPoint;
struct TrafficSensor;
struct Vector3;

// Drives the cars of the traffic: along their lanes by hand, without physics, until something touches them. Knows when
// one can't go on so, and needs a driver who finds his way.
class TrafficDriver
{
public:
    TrafficDriver(TrafficFleet& newFleet, const TrafficRoads& newRoads);

    void Describe(Fields& fields);

    // For a new car: where it goes, none for nowhere. It may have to find its way to that lane first.
    void SetOut(TrafficCar& car, const RoadPoint* goal, bool isAstray = false) const;

    // One physics step. False when the car can't go on like this.
    bool Drive(TrafficCar& car, const Vector3& player);

private:
    void SoundEngine(TrafficCar& car) const;
    void TurnWheels(const TrafficCar& car, float speed, float steering) const;

    // After a push
    bool ComeToRest(TrafficCar& car);
    bool IsInPlace(const TrafficCar& car) const;

    // Along the road
    bool Wait(TrafficCar& car, LayerMask obstacles);
    bool ComeBack(TrafficCar& car, bool isNear);
    void Move(TrafficCar& car, LayerMask obstacles, bool isNear) const;
    void ChangeSpeed(TrafficCar& car, bool brakes) const;
    LayerMask ObstaclesFor(const TrafficCar& car) const;
    bool IsBlocked(const TrafficCar& car, LayerMask obstacles) const;
    bool Touches(const TrafficCar& car, const TrafficSensor& sensor, LayerMask obstacles) const;
    bool IsRedLightAhead(const TrafficCar& car, LayerMask obstacles) const;
    bool IsEmptyVehicle(const Collider& collider) const;

    // The player
    bool IsPlayerComing(const TrafficCar& car) const;
    void Honk(TrafficCar& car) const;

    TrafficFleet& fleet;
    const TrafficRoads& roads;

    // Set by designers
    LayerMask checkCollisionLayer;                // what cars stop for
    LayerMask barrierLayer;                       // and at red lights
    RangedFloat afterStopWaitingTime{0.2f, 0.7f}; // seconds
    float distanceUpdateCarFakePhysics = 40.0f;   // metres; nearer cars turn their wheels
    float thresholdDistanceRestoreMove = 1.0f;    // metres; a car that was pushed less drives on
    float thresholdAngleRestoreMove = 1.0f;       // degrees

    TrafficDetours detours{roads, checkCollisionLayer};

    Inject<INPCManager> npcManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoolManager> poolManager;
    Inject<ISectorManager> sectorManager;
    Inject<ISoundManager> soundManager;
};
