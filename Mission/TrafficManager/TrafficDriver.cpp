#include "Mission/TrafficManager/TrafficDriver.h"

#include "Common/Pool/IPoolManager.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Aerostat/AerostatController.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/TrafficManager/TrafficFleet.h"
#include "Mission/TrafficManager/TrafficRoads.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/EngineSounds.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

#include <algorithm>
#include <array>

// Metres, seconds and metres a second
constexpr float WayForPlayer = 1.5f; // to the right, for one who comes on the wrong side
constexpr float SpeedMakingWay = 5.0f;
constexpr float CarStandingSpeed = 0.2f; // and radians a second
constexpr float GoesOnSpeed = 0.5f;      // so fast is what one need not drive round
constexpr float RoomToPass = 3.5f;
constexpr double PatienceBeforeHonk = 1.0;
constexpr double Patience = 3.0;        // then one looks for a way round what stands there
constexpr double PatienceInQueue = 8.0; // those in front try first
constexpr double PatienceWithoutWay = 20.0;
constexpr double PatienceForOthers = 60.0;

TrafficDriver::TrafficDriver(TrafficFleet& newFleet, const TrafficRoads& newRoads) : fleet(newFleet), roads(newRoads) {}

void TrafficDriver::Describe(Fields& fields)
{
    fields("checkCollisionLayer", checkCollisionLayer)("barrierLayer", barrierLayer);
    fields("afterStopWaitingTime", afterStopWaitingTime);
    fields("distanceUpdateCarFakePhysics", distanceUpdateCarFakePhysics);
    fields("thresholdDistanceRestoreMove", thresholdDistanceRestoreMove);
    fields("thresholdAngleRestoreMove", thresholdAngleRestoreMove);
}

void TrafficDriver::SetOut(TrafficCar& car, const RoadPoint* goal, bool isAstray) const
{
    car.nextNode = goal;
    car.isAstray = isAstray;
    car.maxStopWaitingTime = afterStopWaitingTime.Random(TrafficFleet::Random());
    car.maxBumpWaitingTime = car.Info().afterBumpWaitingTime.Random(TrafficFleet::Random());
    car.lastProgress = Time::Now();
}

bool TrafficDriver::Drive(TrafficCar& car, const Vector3& player)
{
    SoundEngine(car);
    const float near = distanceUpdateCarFakePhysics;
    const bool isNear = (car.Presenter().GetPosition() - player).Flat().SquaredLength() < near * near;
    const bool isSimple = car.state == TrafficCar::State::Simple;
    if (isSimple && car.nextNode && !car.parking)
    {
        const LayerMask obstacles = ObstaclesFor(car);
        if (car.stopWaitingTime < car.maxStopWaitingTime)
        {
            car.velocity = 0.0f;
            car.stopWaitingTime += Time::Delta();
        }
        else if (car.isAstray)
            return ComeBack(car, isNear);
        else if (IsBlocked(car, obstacles))
            return Wait(car, obstacles);
        else
            Move(car, obstacles, isNear);
        return true;
    }

    if (car.status->aerostatController)
        car.status->aerostatController->ProceedFixedUpdate();
    else if (!isSimple && car.preparedForBoarding && car.VehicleParent())
    {
        if (car.VehicleParent()->VehicleBody())
            car.VehicleParent()->FixedUpdateProcess();
        else
            car.VehicleParent()->SetupVehicle(&car.Body());
    }
    else
    {
        if (isNear)
            TurnWheels(car, 0.0f, 0.0f);
        if (!isSimple)
            return ComeToRest(car);
        car.velocity = 0.0f;
    }
    return true;
}

// The car starts and stops within a step. Its engine takes its time, and stops with its driver.
void TrafficDriver::SoundEngine(TrafficCar& car) const
{
    if (!car.status->HasLivingDriver())
        return soundManager->Stop(std::exchange(car.status->engineSoundID, -1));
    car.heardSpeed = MoveTowards(car.heardSpeed, car.velocity, car.Info().decelerationRate * Time::Delta());
    TrafficUtils::SoundProcess(*soundManager, car.status->engineSoundID, car.heardSpeed);
}

void TrafficDriver::TurnWheels(const TrafficCar& car, float speed, float steering) const
{
    if (car.VehicleParent())
        car.VehicleParent()->UpdateProcessFake(speed, steering, car.Info().compression, Time::Delta());
}

// Along the road

// In vain where nothing will change by itself. A queue has as much reason to stand as the car before it, so that a
// whole one stays at a red light, and one that has closed to a ring doesn't stay for ever.
bool TrafficDriver::Wait(TrafficCar& car, LayerMask obstacles)
{
    car.stopWaitingTime = 0.0f;

    bool isInQueue = false;
    const CarInfo& info = car.Info();
    for (const TrafficSensor* sensor :
         {&info.fullStopForwardSensor, &info.fullStopRightSensor, &info.fullStopLeftSensor})
    {
        std::array<Collider*, 8> touched;
        const int count = Physics::Overlap(car.BoxOf(*sensor), touched, obstacles, Triggers::Ignored);
        for (const Collider* collider : std::span(touched).first(count))
        {
            const IWithID* entity = collider->OnRoot<IWithID>();
            const TrafficCar* other = entity ? fleet.Find(entity->ID()) : nullptr;
            const Rigidbody* body = collider->Body();
            const bool isPlayers = entity && playerManager->IsPlayerOrHisCar(entity->ID());
            // Whoever didn't start at green stands there for another reason.
            const bool isWaitingForLight =
                isPlayers && Time::Now() - car.lastProgress < Patience && IsRedLightAhead(car, obstacles);
            if (barrierLayer.Has(collider->Object().Layer()) || (body && body->Velocity().Length() > GoesOnSpeed) ||
                isWaitingForLight)
                car.lastProgress = Time::Now();
            else if (other && !other->parking)
            {
                car.lastProgress = std::max(car.lastProgress, other->lastProgress);
                isInQueue = true;
            }
            else if (isPlayers && Time::Now() - car.lastProgress > PatienceBeforeHonk)
                Honk(car);
        }
    }
    const double waited = Time::Now() - car.lastProgress;
    return waited < (isInQueue ? PatienceInQueue : Patience) || detours.Find(car) ||
           waited < (isInQueue ? PatienceForOthers : PatienceWithoutWay);
}

// The way that was free may be taken when it comes there. Then it looks for another, or waits until it is free again.
bool TrafficDriver::ComeBack(TrafficCar& car, bool isNear)
{
    if (car.detour.empty())
    {
        car.velocity = 0.0f;
        car.stopWaitingTime = 0.0f;
        return detours.Find(car) || Time::Now() - car.lastProgress < PatienceWithoutWay;
    }
    const Vector3 position = car.Presenter().GetPosition();
    const Vector3 forward = car.Presenter().ForwardDir();
    if (!detours.Follow(car) && !detours.Find(car))
        return Time::Now() - car.lastProgress < PatienceWithoutWay;
    if (!isNear)
        return true;
    constexpr float wheelbase = 2.6f; // metres
    const float way = Dot(car.lastPosition - position, forward);
    const float turn = Cross(forward, car.lastRotation.Forward()).y;
    TurnWheels(car, way / Time::Delta(), way != 0.0f ? std::clamp(turn * wheelbase / way, -1.0f, 1.0f) : 0.0f);
    return true;
}

// The part of the box for braking that the car needs at this speed: who starts behind somebody follows him at once.
static TrafficSensor BrakingSensor(const TrafficCar& car)
{
    constexpr float leastPart = 0.05f;
    TrafficSensor sensor = car.Info().decelerationForwardSensor;
    const float speedPart = car.velocityMax > 0.0f ? car.velocity / car.velocityMax : 1.0f;
    const float part = std::clamp(speedPart * speedPart, leastPart, 1.0f);
    sensor.offset.z -= sensor.halfExtends.z * (1.0f - part);
    sensor.halfExtends.z *= part;
    return sensor;
}

void TrafficDriver::Move(TrafficCar& car, LayerMask obstacles, bool isNear) const
{
    // It turns about a point behind its middle, as a car does that steers with the front wheels.
    const CarInfo& info = car.Info();
    const RoadPoint& goal = *car.nextNode;
    const Quaternion oldRotation = car.Presenter().GetRotation();
    const Vector3 oldPosition = car.Presenter().GetPosition();
    const Vector3 rear = oldPosition - oldRotation.Forward() * info.rearOffset;
    const bool makesWay = isNear && IsPlayerComing(car);
    const Vector3 target = goal.point + goal.rotation.Right() * (makesWay ? WayForPlayer : 0.0f);
    const Quaternion wanted = Quaternion::LookRotation(target - rear, goal.rotation.Up());
    const float part =
        car.velocityMax > 0.0f ? car.velocity / car.velocityMax * info.rotationSpeed * Time::Delta() : 0.0f;
    const Quaternion rotation = Slerp(oldRotation, wanted, part);
    const Vector3 forward = rotation.Forward();

    std::array<Collider*, 8> touched;
    const auto ahead = std::span(touched).first(
        Physics::Overlap(car.BoxOf(BrakingSensor(car)), touched, obstacles, Triggers::Ignored));
    const auto isEmptyVehicle = [this](const Collider* collider) { return IsEmptyVehicle(*collider); };
    car.roomToPass = std::ranges::any_of(ahead, isEmptyVehicle) ? RoomToPass : 0.0f;
    ChangeSpeed(car, !ahead.empty() || (makesWay && car.velocity > SpeedMakingWay));
    if (makesWay)
        Honk(car);
    const Vector3 position = rear + forward * (info.rearOffset + car.velocity * Time::Delta());
    if (isNear)
        TurnWheels(car, car.velocity, (oldRotation.Inverse() * (goal.point - oldPosition)).Normalised().x);
    if (Distance(position, goal.point) < info.checkPointDetectionRadius)
        car.nextNode = roads.GetNextPoint(goal, TrafficFleet::Random());
    car.MoveTo(position, rotation);
    car.lastProgress = Time::Now();
}

void TrafficDriver::ChangeSpeed(TrafficCar& car, bool brakes) const
{
    const CarInfo& info = car.Info();
    car.accelerate = !brakes;
    car.velocity += (car.accelerate ? info.accelerationRate : -info.decelerationRate) * Time::Delta();
    const float limit = std::min(car.velocityMax, car.nextNode->speedLimit);
    if (car.velocity < info.velocityTrafficMin)
        car.velocity = info.velocityTrafficMin;
    else if (car.velocity > limit)
        car.velocity = limit;
}

// The lights of a sleeping sector don't change, so nobody waits for them.
LayerMask TrafficDriver::ObstaclesFor(const TrafficCar& car) const
{
    LayerMask obstacles = checkCollisionLayer;
    if (sectorManager->IsInActiveSector(car.Presenter().GetPosition()))
        obstacles.bits |= barrierLayer.bits;
    return obstacles;
}

bool TrafficDriver::IsBlocked(const TrafficCar& car, LayerMask obstacles) const
{
    const CarInfo& info = car.Info();
    return Touches(car, info.fullStopForwardSensor, obstacles) || Touches(car, info.fullStopRightSensor, obstacles) ||
           Touches(car, info.fullStopLeftSensor, obstacles);
}

bool TrafficDriver::Touches(const TrafficCar& car, const TrafficSensor& sensor, LayerMask obstacles) const
{
    return Physics::IsTouching(car.BoxOf(sensor), obstacles, Triggers::Ignored);
}

// Past those who wait for it, too.
bool TrafficDriver::IsRedLightAhead(const TrafficCar& car, LayerMask obstacles) const
{
    static const TrafficSensor lane{{0.0f, 0.8f, 15.0f}, {0.5f, 0.3f, 15.0f}}; // metres
    return Touches(car, lane, {obstacles.bits & barrierLayer.bits});
}

// One that nobody drives away.
bool TrafficDriver::IsEmptyVehicle(const Collider& collider) const
{
    const IVehiclePresenter* vehicle = collider.OnRoot<IVehiclePresenter>();
    const TrafficCar* other = vehicle ? fleet.Find(vehicle->ID()) : nullptr;
    return vehicle && (!other || other->parking) && collider.Body() &&
           collider.Body()->Velocity().Length() < GoesOnSpeed;
}

// The player

// On the wrong side.
bool TrafficDriver::IsPlayerComing(const TrafficCar& car) const
{
    constexpr float leastSpeed = 5.0f; // metres a second
    constexpr float farthest = 35.0f;  // metres, as the next
    constexpr float halfWidth = 2.0f;
    const Vector3 way =
        car.Presenter().GetRotation().Inverse() * (playerManager->GetPlayerPosition() - car.Presenter().GetPosition());
    return way.z > 0.0f && way.z < farthest && std::abs(way.x) < halfWidth && std::abs(way.y) < halfWidth &&
           Dot(playerManager->GetPlayerVelocity(), car.Presenter().ForwardDir()) < -leastSpeed;
}

void TrafficDriver::Honk(TrafficCar& car) const
{
    if (Time::Now() < car.nextHonkTime)
        return;
    car.nextHonkTime = Time::Now() + Random::Range(1.2f, 4.0f);
    soundManager->Play("Car/Horn", car.Presenter().GetPosition(), 1.0f);
}

// After a push

bool TrafficDriver::IsInPlace(const TrafficCar& car) const
{
    return car.CanMoveContinue(thresholdDistanceRestoreMove, thresholdAngleRestoreMove);
}

// It waits a moment, and as long as it still rolls. Then it drives on, or finds back to a lane first. Where the player
// pushed it aside it needs somebody who minds.
bool TrafficDriver::ComeToRest(TrafficCar& car)
{
    const CarInfo& info = car.Info();
    const Rigidbody& body = car.Body();
    if (car.bumpWaitingTime < car.maxBumpWaitingTime)
    {
        car.bumpWaitingTime += Time::Delta();
        car.velocity = body.Velocity().Length();
        const bool fallsOut = info.dropRagdollImpulseThreshold > 0.0f || info.dropRagdollNPCIfDie;
        if (fallsOut && car.status->HasLivingDriver() && !IsInPlace(car))
            car.crew.AllFallOut(*car.status, *npcManager, *poolManager);
        return true;
    }
    if (body.Velocity().Length() > CarStandingSpeed || body.AngularVelocity().Length() > CarStandingSpeed ||
        !car.status->HasLivingDriver())
    {
        car.bumpWaitingTime = 0.0f;
        return true;
    }
    car.detour.clear();
    if (!IsInPlace(car))
    {
        const Vector3 position = car.Presenter().GetPosition();
        const Vector3 forward = car.Presenter().ForwardDir();
        const RoadPoint* lane = roads.FindLane(position, forward);
        const bool isUpright = car.Presenter().GetRotation().Up().y > 0.95f;
        if (!lane && (car.wasBumpedByPlayer || !isUpright))
            return false;
        car.isAstray = !lane;
        car.nextNode = lane ? lane : roads.FindWayBack(position, forward);
    }
    fleet.ConvertTo(car, TrafficCar::State::Simple);
    car.lastProgress = Time::Now();
    return true;
}
