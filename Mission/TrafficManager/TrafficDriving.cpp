// How cars of TrafficManager drive.
#include "Common/Pool/IPoolManager.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Aerostat/AerostatController.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/TrafficManager/TrafficManager.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

constexpr float HonkDistance = 2.5f;         // metres from the player
constexpr float TrafficStandingSpeed = 0.1f; // metres and radians a second

void TrafficManager::PhysicsStep()
{
    const Vector3 player = playerManager->GetPlayerPosition();
    for (size_t i = managedCars.size(); i-- > 0;)
    {
        if (i >= managedCars.size())
            continue; // some went with the last one
        const int id = managedCars[i]->ID();
        UpdateCar(*managedCars[i], player);
        if (const TrafficCar* car = Find(id))
            fakeShadowManager->DrawShadow(id, FakeShadowRuntimeData(car->Presenter().GetRootGameObject()),
                                          car->Presenter().GetFakeShadowSettings());
    }
}

void TrafficManager::UpdateCar(TrafficCar& car, const Vector3& player)
{
    const Vector3 way = car.Presenter().GetPosition() - player;
    const float near = settings.distanceUpdateCarFakePhysics;
    const bool isNear = way.x * way.x + way.y * way.y < near * near;

    if (car.state == TrafficCar::State::Physics)
        return UpdatePushedCar(car, isNear);
    if (!car.nextNode || car.parking)
    {
        car.velocity = 0.0f;
        TurnWheels(car, isNear, 0.0f, 0.0f);
    }
    else if (car.stopWaitingTime < car.maxStopWaitingTime)
    {
        car.velocity = 0.0f;
        car.stopWaitingTime += Time::Delta();
    }
    else
        MoveSimpleCar(car, isNear);
}

void TrafficManager::TurnWheels(TrafficCar& car, bool isNear, float speed, float steering) const
{
    if (isNear && car.VehicleParent())
        car.VehicleParent()->UpdateProcessFake(speed, steering, car.Info().compression, Time::Delta());
}

// Along the road

void TrafficManager::MoveSimpleCar(TrafficCar& car, bool isNear)
{
    const LayerMask obstacles = ObstaclesFor(car);
    if (IsBlocked(car, obstacles))
    {
        if (car.velocity == 0.0f)
            HonkAtPlayer(car);
        car.stopWaitingTime = 0.0f;
        return;
    }

    // It turns about a point behind its middle, as a car does that steers with the front wheels.
    const CarInfo& info = car.Info();
    const RoadPoint& goal = *car.nextNode;
    const Quaternion oldRotation = car.Presenter().GetRotation();
    const Vector3 oldPosition = car.Presenter().GetPosition();
    const Vector3 rear = oldPosition - oldRotation.Forward() * info.rearOffset;
    const Quaternion wanted = Quaternion::LookRotation(goal.point - rear, goal.rotation.Up());
    const float part =
        car.velocityMax > 0.0f ? car.velocity / car.velocityMax * info.rotationSpeed * Time::Delta() : 0.0f;
    const Quaternion rotation = Slerp(oldRotation, wanted, part);
    const Vector3 forward = rotation.Forward();

    ChangeSpeed(car, obstacles);
    const Vector3 position = rear + forward * (info.rearOffset + car.velocity * Time::Delta());
    const Vector3 way = oldRotation.Inverse() * (goal.point - oldPosition);
    TurnWheels(car, isNear, car.velocity, way.Normalised().x);
    if (Distance(position, goal.point) < info.checkPointDetectionRadius)
        car.nextNode = roads.GetNextPoint(goal, Generator());
    car.MoveTo(position, rotation);
}

// The lights of a sleeping sector don't change, so nobody waits for them.
LayerMask TrafficManager::ObstaclesFor(const TrafficCar& car) const
{
    LayerMask obstacles = settings.checkCollisionLayer;
    if (sectorManager->IsInActiveSector(car.Presenter().GetPosition()))
        obstacles.bits |= settings.barrierLayer.bits;
    return obstacles;
}

bool TrafficManager::IsBlocked(const TrafficCar& car, LayerMask obstacles) const
{
    const CarInfo& info = car.Info();
    return Touches(car, info.fullStopForwardSensor, obstacles) || Touches(car, info.fullStopRightSensor, obstacles) ||
           Touches(car, info.fullStopLeftSensor, obstacles);
}

bool TrafficManager::Touches(const TrafficCar& car, const TrafficSensor& sensor, LayerMask obstacles) const
{
    return Physics::IsTouching(car.BoxOf(sensor), obstacles, Triggers::Ignored);
}

// Whoever has waited already, and has only the player before him.
void TrafficManager::HonkAtPlayer(const TrafficCar& car) const
{
    const Vector3 ahead = car.BoxOf(car.Info().fullStopForwardSensor).centre;
    if (Distance(ahead, playerManager->GetPlayerPosition()) < HonkDistance)
        soundManager->Play("Car/Horn", car.Presenter().GetPosition(), 1.0f);
}

void TrafficManager::ChangeSpeed(TrafficCar& car, LayerMask obstacles) const
{
    const CarInfo& info = car.Info();
    car.accelerate = !Touches(car, info.decelerationForwardSensor, obstacles);
    car.velocity += (car.accelerate ? info.accelerationRate : -info.decelerationRate) * Time::Delta();
    const float limit = std::min(car.velocityMax, car.nextNode->speedLimit);
    if (car.velocity < info.velocityTrafficMin)
        car.velocity = info.velocityTrafficMin;
    else if (car.velocity > limit)
        car.velocity = limit;
}

// After a push

void TrafficManager::UpdatePushedCar(TrafficCar& car, bool isNear)
{
    if (car.status->aerostatController)
        return car.status->aerostatController->ProceedFixedUpdate();
    if (!car.preparedForBoarding || !car.VehicleParent())
        return UpdateBumpedCar(car, isNear);
    if (car.VehicleParent()->VehicleBody())
        car.VehicleParent()->FixedUpdateProcess();
    else
        car.VehicleParent()->SetupVehicle(&car.Body());
}

void TrafficManager::UpdateBumpedCar(TrafficCar& car, bool isNear)
{
    TurnWheels(car, isNear, 0.0f, 0.0f);
    const CarInfo& info = car.Info();
    const auto isInPlace = [&]
    { return car.CanMoveContinue(settings.thresholdDistanceRestoreMove, settings.thresholdAngleRestoreMove); };
    if (car.bumpWaitingTime < car.maxBumpWaitingTime)
    {
        car.bumpWaitingTime += Time::Delta();
        car.velocity = car.Body().Velocity().Length();
        const bool fallsOut = info.dropRagdollImpulseThreshold > 0.0f || info.dropRagdollNPCIfDie;
        if (fallsOut && TrafficCar::IsDriverAlive(*car.status) && !isInPlace())
            car.crew.AllFallOut(*car.status, *npcManager, *poolManager);
        return;
    }
    if (car.Body().Velocity().Length() > TrafficStandingSpeed ||
        car.Body().AngularVelocity().Length() > TrafficStandingSpeed || !TrafficCar::IsDriverAlive(*car.status))
        car.bumpWaitingTime = 0.0f;
    else if (isInPlace())
        ConvertCarTo(car, TrafficCar::State::Simple);
    else
        HandOver(car.ID());
}
