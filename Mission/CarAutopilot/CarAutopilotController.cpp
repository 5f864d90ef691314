#include "Mission/CarAutopilot/CarAutopilotController.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/VehicleSensor.h"
#include "Mission/Vehicle/VehicleSit.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace
{
// Metres, seconds and metres a second
constexpr float ReachDistance = 3.0f;      // so near a point of the way is reached
constexpr float LazyReachDistance = 10.0f; // and so near after a while
constexpr float LazyReachTime = 3.0f;
constexpr float SpeedLimit = 10.0f;
constexpr float PassingSpeed = 3.0f;            // in sharp turns
constexpr float AutopilotStandingSpeed = 0.05f; // less is none
constexpr float StackTimeToAction = 3.0f;       // of standing, and of backing out
constexpr float OneWayTime = 1.0f;              // of those, forwards
constexpr int PatientAttempts = 2;              // to back out, before it pushes
constexpr float SteeringGain = 2.0f;            // full lock for what lies 30 degrees aside
constexpr double ExpandInterval = 0.1;
constexpr float MaxSensorExpand = 20.0f;
constexpr float MinSensorExpand = 2.0f;
constexpr double ByHandTime = 0.1;
constexpr float TurningSpeed = 9.0f; // of a sharp turn by hand

// How somebody takes bends.
struct Manner
{
    float longestCut = 0.0f;   // of a corner, metres
    float sidewaysGrip = 0.0f; // metres a second squared, as the next
    float braking = 0.0f;
};
constexpr Manner Careful{4.5f, 6.0f, 5.0f};
constexpr Manner Hasty{4.5f, 9.0f, 7.0f};

const Manner& MannerAt(float cruiseSpeed)
{
    return cruiseSpeed > SpeedLimit ? Hasty : Careful;
}

float SignOf(float value)
{
    return value < 0.0f ? -1.0f : 1.0f;
}
}

CarAutopilotController::CarAutopilotController(IComplexCarPresenter& presenter, const CarInfo& info,
                                               float overrideSpeedLimit)
    : presenter(presenter), vehicle(*presenter.GetCarVehicle()), body(presenter.GetRigidBody()),
      sensor(*presenter.GetWayPointSensorTransform())
{
    SetSpeedLimit(overrideSpeedLimit);
    constexpr size_t usualLength = 20;
    wayPoints.reserve(usualLength);
    dimensions = info.vehicleDimensions;
    inTheWay = Physics::LayersTouchedBy(presenter.GetFrontSensor().Object().Layer());
    body.SetMass(info.mass);
    ConfigureSensors(info.vehicleDimensions);
    presenter.SetActiveAllSensors(true);
}

void CarAutopilotController::SetSpeedLimit(float overrideSpeedLimit)
{
    cruiseSpeed = overrideSpeedLimit > -1.0f ? overrideSpeedLimit : SpeedLimit;
}

// The front ones have hardly any depth until they are expanded.
void CarAutopilotController::ConfigureSensors(const Vector3& carDimensions)
{
    constexpr float flat = 0.001f;
    const auto place = [&](VehicleSensor& feeler, const Vector3& centre, const Vector3& size)
    { feeler.SetStartCenterAndSize(carDimensions * centre, carDimensions * size); };
    place(presenter.GetFrontSensor(), {0.0f, 0.5f, 0.5f}, {0.5f, 1.0f, flat});
    place(presenter.GetRightSensor(), {0.375f, 0.5f, 0.5f}, {0.25f, 1.0f, flat});
    place(presenter.GetLeftSensor(), {-0.375f, 0.5f, 0.5f}, {0.25f, 1.0f, flat});
    place(presenter.GetRightSideSensor(), {0.625f, 0.5f, 0.3333f}, {0.25f, 1.0f, 0.3333f});
    place(presenter.GetLeftSideSensor(), {-0.625f, 0.5f, 0.3333f}, {0.25f, 1.0f, 0.3333f});
}

void CarAutopilotController::SetWayPoints(std::span<const Vector3> points)
{
    StopMoveClearPath();
    wayPoints.assign(points.begin(), points.end());
}

void CarAutopilotController::StopMoveClearPath()
{
    wayPoints.clear();
    currentWayPointIndex = 0;
    lastWaypointReached = false;
    totalStackedTime = 0.0f;
    lazyDistanceTimer = 0.0f;
}

void CarAutopilotController::TakeWheel(float throttle, float steer)
{
    byHand = {throttle, steer};
    byHandTime = Time::PhysicsNow() + ByHandTime;
}

void CarAutopilotController::FixedUpdateProcess(bool canDrive, bool isFrozen)
{
    vehicle.vehicleEnv = VehicleEnvironment::None;
    speed = Dot(body.Velocity(), body.Object().Forward());
    WayPointsProcess();
    const bool isByHand = Time::PhysicsNow() < byHandTime;
    if (lastWaypointReached && !isByHand)
    {
        vehicle.SetAccel(0.0f, true);
        vehicle.SetSteer(0.0f);
        return;
    }
    ReadSensors();
    ChooseSide();
    CountStanding();
    ExpandSensors();
    const Controls controls = isByHand ? ByHand() : SteerToWayPoint();
    if (canDrive)
        Drive(isFrozen ? 0.0f : controls.throttle);
    ApplySteer(isFrozen ? 0.0f : controls.steer);
}

// The way

void CarAutopilotController::WayPointsProcess()
{
    if (currentWayPointIndex < wayPoints.size())
    {
        const float distance = Distance(sensor.Position(), wayPoints[currentWayPointIndex]);
        lazyDistanceTimer = distance < LazyReachDistance ? lazyDistanceTimer + Time::Delta() : 0.0f;
        if (distance < ReachDistance || lazyDistanceTimer > LazyReachTime || HasPassedWayPoint())
        {
            lazyDistanceTimer = 0.0f;
            ++currentWayPointIndex;
            attempts = 0;
        }
    }
    if (currentWayPointIndex >= wayPoints.size())
        lastWaypointReached = true;
}

// Already on the next stretch, such as when the way was asked for a moment ago and begins where the car was then.
bool CarAutopilotController::HasPassedWayPoint() const
{
    if (currentWayPointIndex + 1 >= wayPoints.size())
        return false;
    const Vector3& point = wayPoints[currentWayPointIndex];
    const Vector3 stretch = (wayPoints[currentWayPointIndex + 1] - point).Flat();
    const Vector3 passed = (sensor.Position() - point).Flat();
    const float along = Dot(passed, stretch.Normalised());
    return along > 0.0f && along < stretch.Length() && (passed - stretch.Normalised() * along).Length() < ReachDistance;
}

// What is in the way

void CarAutopilotController::ReadSensors()
{
    const auto read = [](VehicleSensor& feeler)
    {
        const bool isBlocked = feeler.IsBlocked();
        feeler.ResetState();
        return isBlocked;
    };
    blocked.front = read(presenter.GetFrontSensor());
    blocked.left = read(presenter.GetLeftSensor());
    blocked.leftSide = read(presenter.GetLeftSideSensor());
    blocked.right = read(presenter.GetRightSensor());
    blocked.rightSide = read(presenter.GetRightSideSensor());
}

void CarAutopilotController::ChooseSide()
{
    if (sidePriority == SidePriority::None)
        sidePriority = blocked.left ? SidePriority::Right : blocked.right ? SidePriority::Left : SidePriority::None;
    else if (!blocked.left && !blocked.right)
        sidePriority = SidePriority::None;
}

// Far ahead when it drives fast.
void CarAutopilotController::ExpandSensors()
{
    if (Time::PhysicsNow() <= nextUpdateExpandTime)
        return;
    nextUpdateExpandTime = Time::PhysicsNow() + ExpandInterval;
    const float expand = std::min(std::abs(speed) * 0.9f, MaxSensorExpand);
    presenter.GetFrontSensor().SetZExpand(expand);
    presenter.GetLeftSensor().SetZExpand(std::max(expand * 1.5f, MinSensorExpand));
    presenter.GetRightSensor().SetZExpand(std::max(expand * 1.5f, MinSensorExpand));
}

// Moments of standing add up, so that it also gets out where it only rocks to and fro. Creeping against something is no
// better.
void CarAutopilotController::CountStanding()
{
    constexpr float creepingSpeed = 0.6f;
    const float velocity = body.Velocity().Length();
    const bool stands = velocity < AutopilotStandingSpeed;
    totalStackedTime = stands && !lastWaypointReached ? totalStackedTime + Time::Delta() : 0.0f;
    if (isStacked || !(stands || (IsBlockedAhead() && velocity < creepingSpeed)))
        return;
    stackTimer += Time::Delta();
    if (stackTimer > StackTimeToAction)
        BackOut();
}

// At the wheel

// Nobody gets round a sharp turn at full speed.
CarAutopilotController::Controls CarAutopilotController::ByHand() const
{
    const bool isTooFast = std::abs(byHand.steer) > 0.5f && speed > TurningSpeed;
    return {isTooFast ? -1.0f : byHand.throttle, byHand.steer};
}

CarAutopilotController::Controls CarAutopilotController::SteerToWayPoint()
{
    const Vector3 way = sensor.ToLocalPoint(wayPoints[currentWayPointIndex]);
    const Vector3 direction = way / (way.Length() + 1e-5f);
    const bool isBehind = direction.z < 0.0f;
    const float steer =
        isBehind && direction.x != 0.0f ? SignOf(direction.x) : std::clamp(direction.x * SteeringGain, -1.0f, 1.0f);

    // More than 60 degrees aside. It creeps round, and goes back and forth where there is no room for that.
    const bool mustTurn = direction.z < 0.5f;
    if (mustTurn && !isStacked && IsBlockedAhead() && speed < PassingSpeed * 1.2f)
    {
        BackOut();
        stackSteer = -SignOf(steer);
    }
    if (isStacked)
        return ProceedStack(steer);
    const float targetSpeed = Lerp(PassingSpeed, cruiseSpeed, Clamp01((direction.z - 0.5f) / 0.05f));
    const float radius = way.Length() / (2.0f * std::abs(direction.x) + 1e-3f);
    const float bendSpeed = std::max(std::sqrt(MannerAt(cruiseSpeed).sidewaysGrip * radius), PassingSpeed);
    return AvoidObstacles(steer, std::min({targetSpeed, bendSpeed, SpeedForBendsAhead()}));
}

float CarAutopilotController::DistanceToEnd() const
{
    float distance = Distance(sensor.Position(), wayPoints[currentWayPointIndex]);
    for (size_t i = currentWayPointIndex; i + 1 < wayPoints.size(); ++i)
        distance += Distance(wayPoints[i], wayPoints[i + 1]);
    return distance;
}

// So fast that it can still slow down for each of them. Between stretches that meet at an angle a, a bend that begins t
// before their corner has the radius t / tan(a / 2), and needs the grip v^2 / r.
float CarAutopilotController::SpeedForBendsAhead() const
{
    const Manner& manner = MannerAt(cruiseSpeed);
    float squaredSpeed = cruiseSpeed * cruiseSpeed;
    float distance = -ReachDistance;
    Vector3 from = sensor.Position().Flat();
    for (size_t i = currentWayPointIndex; i + 1 < wayPoints.size(); ++i)
    {
        const Vector3 bend = wayPoints[i].Flat();
        const Vector3 before = bend - from;
        const Vector3 after = wayPoints[i + 1].Flat() - bend;
        distance += before.Length();
        const float gained = 2.0f * manner.braking * std::max(distance, 0.0f);
        if (gained > squaredSpeed)
            break;
        const Vector3 in = before.Normalised();
        const Vector3 out = after.Normalised();
        const float tangent = (out - in).Length() / ((out + in).Length() + 1e-3f);
        const float radius = std::min(after.Length() * 0.5f, manner.longestCut) / (tangent + 1e-3f);
        squaredSpeed =
            std::min(squaredSpeed, std::max(manner.sidewaysGrip * radius, PassingSpeed * PassingSpeed) + gained);
        from = bend;
    }
    // Nobody knows yet how it goes on after the last point.
    const float endSpeed = SpeedLimit * SpeedLimit + 2.0f * manner.braking * DistanceToEnd();
    return std::sqrt(std::min(squaredSpeed, endSpeed));
}

CarAutopilotController::Controls CarAutopilotController::AvoidObstacles(float steer, float targetSpeed) const
{
    if (blocked.front)
        targetSpeed = std::max(speed * 0.6f, std::min(targetSpeed, PassingSpeed));
    const float swerve = std::min(SpeedLimit / (std::abs(speed) + 1e-3f), 1.0f); // softer when it is fast
    const float left = std::clamp(steer - 1.0f, -1.0f, -0.5f) * swerve;
    const float right = std::clamp(steer + 1.0f, 0.5f, 1.0f) * swerve;
    if (blocked.right && !blocked.leftSide)
        steer = blocked.left && !blocked.rightSide && sidePriority != SidePriority::Left ? right : left;
    else if (blocked.left && !blocked.rightSide)
        steer = right;
    if (blocked.rightSide)
        steer = std::min(steer, 0.0f);
    if (blocked.leftSide)
        steer = std::max(steer, 0.0f);
    return {std::clamp(targetSpeed - speed, -1.0f, 1.0f), std::clamp(steer, -1.0f, 1.0f)};
}

void CarAutopilotController::BackOut()
{
    isStacked = true;
    stackTimer = StackTimeToAction;
    ++attempts;
}

bool CarAutopilotController::IsBlockedBehind() const
{
    constexpr float room = 1.0f; // metres
    const Quaternion rotation = presenter.GetRotation();
    const Vector3 centre{0.0f, dimensions.y * 0.6f, -dimensions.z / 2.0f - room / 2.0f - 0.1f};
    const Vector3 half{dimensions.x / 2.0f, dimensions.y * 0.3f, room / 2.0f};
    std::array<Collider*, 8> touched;
    const int count = Physics::Overlap(QueryShape::Box(presenter.GetPosition() + rotation * centre, half, rotation),
                                       touched, inTheWay, Triggers::Ignored);
    const auto isOther = [&](const Collider* collider) { return collider->Body() != &body; }; // some reach out behind
    return std::any_of(touched.begin(), touched.begin() + count, isOther);
}

// Two seconds backwards with the wheel turned away from the way, then one forwards towards it. Whoever is still there
// after some attempts pushes, or a crowd would hold him for ever.
CarAutopilotController::Controls CarAutopilotController::ProceedStack(float steer)
{
    if (stackSteer == 0.0f)
        stackSteer = -SignOf(steer);
    stackTimer -= Time::Delta();
    const bool isPatient = attempts <= PatientAttempts;
    if (isPatient && stackTimer > OneWayTime && IsBlockedBehind())
        stackTimer = OneWayTime;
    isStacked = stackTimer > 0.0f;
    if (stackTimer <= OneWayTime)
        return {isPatient && blocked.front ? 0.0f : 1.0f, -stackSteer};
    return {speed > -PassingSpeed ? -1.0f : 0.0f, stackSteer};
}

// Brakes by hand before it goes the other way. Where it is hardly too fast it rolls, or its back lights would flicker.
void CarAutopilotController::Drive(float throttle)
{
    const bool turnsBack = throttle < 0.0f ? speed > AutopilotStandingSpeed : speed < -AutopilotStandingSpeed;
    isBraking = turnsBack && (isBraking || std::abs(throttle) > 0.2f);
    const float drive = turnsBack ? 0.0f : throttle;
    vehicle.SetAccel(drive, isBraking);
    vehicle.SetPedals(drive);
    presenter.GetBackLights()->SetActivePart(isBraking);
    if (body.Velocity().Length() > cruiseSpeed)
        body.SetVelocity(body.Velocity().Normalised() * cruiseSpeed);
}

// Those who ride on two wheels lean too.
void CarAutopilotController::ApplySteer(float steer)
{
    vehicle.SetSteer(steer);
    vehicle.SetRoll(steer);
}
