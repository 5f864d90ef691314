#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Layers.h"

#include <span>
#include <vector>

class CarInfo;
class CarVehicleParent;
class IComplexCarPresenter;
class Rigidbody;
class SceneObject;

// An AI driver: follows a way, slows down for turns, keeps clear of what its feelers touch, and backs out where it is
// stuck. Belongs to one car for as long as that has its body.
class CarAutopilotController final
{
public:
    // The limit is in metres a second; -1 for the usual one.
    CarAutopilotController(IComplexCarPresenter& presenter, const CarInfo& info, float overrideSpeedLimit);
    void SetSpeedLimit(float overrideSpeedLimit);

    // From now on, in place of the old way. Without points the car stops.
    void SetWayPoints(std::span<const Vector3> points);
    void StopMoveClearPath();

    // Steers by hand for a moment, as a driver does who wants to turn to something.
    void TakeWheel(float throttle, float steer);

    // One physics step, before that of the car.
    void FixedUpdateProcess(bool canDrive, bool isFrozen);

    // Seconds that the car has been standing on its way.
    float TotalStackedTime() const { return totalStackedTime; }
    bool LastWaypointReached() const { return lastWaypointReached; }

private:
    // Where to swerve when both front corners touch something.
    enum class SidePriority
    {
        None = 0,
        Left = 1,
        Right = 2
    };

    struct Blocked
    {
        bool front = false;
        bool left = false; // the front corner, and the flank
        bool leftSide = false;
        bool right = false;
        bool rightSide = false;
    };

    struct Controls
    {
        float throttle = 0.0f; // -1..1
        float steer = 0.0f;    // -1..1, to the right
    };

    void ConfigureSensors(const Vector3& carDimensions);

    void WayPointsProcess();
    bool HasPassedWayPoint() const;
    void ReadSensors();
    bool IsBlockedAhead() const { return blocked.front || blocked.left || blocked.right; }
    void ExpandSensors();
    void ChooseSide();
    void CountStanding();

    Controls ByHand() const;
    Controls SteerToWayPoint();
    float SpeedForBendsAhead() const;
    float DistanceToEnd() const;
    Controls AvoidObstacles(float steer, float targetSpeed) const;
    void BackOut();
    bool IsBlockedBehind() const;
    Controls ProceedStack(float steer);
    void Drive(float throttle);
    void ApplySteer(float steer);

    IComplexCarPresenter& presenter;
    CarVehicleParent& vehicle;
    Rigidbody& body;
    const SceneObject& sensor; // must reach the points of the way
    float cruiseSpeed;         // metres a second, and never more
    Vector3 dimensions;        // metres
    LayerMask inTheWay;        // what it doesn't back into

    std::vector<Vector3> wayPoints;
    size_t currentWayPointIndex = 0;
    bool lastWaypointReached = false;
    float lazyDistanceTimer = 0.0f; // seconds near the next point

    Blocked blocked;
    SidePriority sidePriority = SidePriority::None;
    double nextUpdateExpandTime = 0.0; // physics time

    float speed = 0.0f; // forwards
    bool isBraking = false;
    float totalStackedTime = 0.0f; // seconds
    float stackTimer = 0.0f;       // seconds of standing, then those that are left for backing out
    int attempts = 0;              // to get out, since the last point of the way
    bool isStacked = false;        // backs out
    float stackSteer = 0.0f;       // backwards, -1 or 1; 0 until it is chosen

    Controls byHand;
    double byHandTime = -1.0; // physics time until which these hold
};
