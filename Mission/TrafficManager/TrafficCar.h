#pragma once

#include "Global/VFX/VFXParameters.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/VehicleCrew.h"
#include "Mission/Vehicle/VehicleStatus.h"

#include <limits>
#include <vector>

class CarVehicleParent;
class ICarPresenter;
class Rigidbody;
struct QueryShape;
struct RoadPoint;

// A car of the traffic with its body.
class TrafficCar
{
public:
    // Whether it is moved along its road by hand, or by physics.
    enum class State
    {
        Simple,
        Physics
    };

    struct Pose
    {
        Vector3 position;
        Quaternion rotation;
    };

    explicit TrafficCar(std::shared_ptr<VehicleStatus> newStatus);

    int ID() const { return status->vehicleID; }
    const CarInfo& Info() const { return *info; }
    ICarPresenter& Presenter() const { return *presenter; }

    // None without a model that has one.
    CarVehicleParent* VehicleParent() const { return vehicleParent; }
    Rigidbody& Body() const { return *body; }

    void ChangePresenter(ICarPresenter& newPresenter);

    // Of a simple car: where it is, and will be after this physics step.
    void MoveTo(const Vector3& position, const Quaternion& rotation);

    // A sensor's box in the world, with the room to pass.
    QueryShape BoxOf(const TrafficSensor& sensor) const;

    // Whether it still stands where it last drove.
    bool CanMoveContinue(float maxDistance, float maxDegrees) const;

    std::shared_ptr<VehicleStatus> status;
    VehicleCrew crew;
    ParentedVFXParameters damageEffect;
    State state = State::Simple;
    bool parking = false;             // stands there for anybody to take
    bool preparedForBoarding = false; // somebody comes to take it
    bool boarding = false;            // and gets in

    bool isRemoved = false; // gone, though somebody up the call stack still holds it

    const RoadPoint* nextNode = nullptr; // where it drives, none for nowhere
    float velocity = 0.0f;               // metres a second
    float velocityMax = 0.0f;
    float heardSpeed = 0.0f; // by its engine
    bool accelerate = true;  // nothing is ahead
    float roomToPass = 0.0f; // metres by which its sensors reach farther, since it will have to drive round something
    Vector3 lastPosition;    // of the last move along the road
    Quaternion lastRotation;

    bool isAstray = false;                 // has left its lane
    std::vector<Pose> detour;              // the way back to it, if there is one; every half metre
    float detourWay = 0.0f;                // metres of it that are done
    const RoadPoint* detourGoal = nullptr; // where it drives afterwards
    size_t detourSearches = 0;             // in vain

    // Seconds since it stopped for something and since something touched it, and how long it waits then.
    static constexpr float NotWaiting = std::numeric_limits<float>::max();
    float stopWaitingTime = NotWaiting;
    float maxStopWaitingTime = 0.0f;
    float bumpWaitingTime = NotWaiting;
    float maxBumpWaitingTime = 0.0f;

    // Game time when it last moved, or had a good reason to stand.
    double lastProgress = 0.0;
    double nextHonkTime = 0.0; // game time
    bool wasBumpedByPlayer = false;

private:
    const CarInfo* info;
    ICarPresenter* presenter = nullptr;
    CarVehicleParent* vehicleParent = nullptr;
    Rigidbody* body = nullptr;
};
