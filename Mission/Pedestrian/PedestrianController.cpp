#include "Mission/Pedestrian/PedestrianController.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/DummyNPCPresenter.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/RoadMap/IRoadManager.h"

#include <algorithm>
#include <utility>

namespace
{
constexpr float PedestrianStepLength = 0.6f; // seconds
constexpr float avoidRayLength = 1.3f;       // metres, as the next four
constexpr float groundRayLength = 1.3f;
constexpr float NearPointDistance = 2.5f;
constexpr float AvoidReachRadius = 0.224f;
constexpr float StepAroundLength = 0.9f;
constexpr double AroundTime = 2.0;           // seconds
constexpr double raycastOnGroundDelay = 0.1; // seconds
constexpr float WalkTurnSpeed = 180.0f;      // degrees a second for each radian that is missing
constexpr float SearchTurnSpeed = 282.74335f;
constexpr float VelocityDampTime = 0.1f;
constexpr float SpeedChange = 3.0f; // metres a second squared
constexpr float FlightSpeed = 4.2f; // metres a second
constexpr double FlightTime = 5.0;  // seconds
constexpr int WalkVelocityHash = AnimatorHash("Velocity");

float DrawSearchTime()
{
    return Random::Range(0.5f, 2.0f);
}
}

PedestrianController::PedestrianController(const Settings& settings, const IRoadManager& roadManager,
                                           DummyNPCPresenter& presenter, const NPCInfo& info,
                                           std::vector<const PedestrianAnimationSetInfo*> animationSets)
    : settings(settings), roadManager(roadManager), presenterTransform(presenter.GetTransform()),
      sensorForward(*presenter.GetForwardTrafficSensor()), currentAnimator(presenter.GetAnimator()),
      sensorHalfExtends(info.sensorHalfExtends), animatorHandler(currentAnimator, std::move(animationSets)),
      transitionTime(Random::Range(0.1f, 1.0f)) // so that nobody walks in step
{
    currentAnimator.SetRootMotion(settings.useRootMotion);
    currentAnimator.SetUpdateMode(settings.animatorUpdateMode);
    sensorForward.SetLocalPosition(info.forwardSensorOffset);
}

void PedestrianController::UpdateProcess()
{
    isMoving = false;
    switch (currentState)
    {
    case State::Inactive:
        break;
    case State::TimedTransition:
        transitionTime -= Time::Delta();
        if (transitionTime <= 0.0f)
            currentState = nextState;
        break;
    case State::WalkToNextPoint:
        WalkToNextPoint();
        break;
    case State::WalkToAvoidPoint:
        WalkToAvoidPoint();
        break;
    case State::SearchAvoidPointRight:
        SearchAvoidPoint(SearchTurnSpeed, State::SearchAvoidPointLeft, Random::Range(0.1f, 1.0f));
        break;
    case State::SearchAvoidPointLeft:
        SearchAvoidPoint(-SearchTurnSpeed, State::SearchAvoidPointRight, 5.0f);
        break;
    case State::SetAvoidPoint:
        SetAvoidPoint();
        break;
    }
    if (!isMoving)
        currentSpeed = 0.0f;
    currentAnimator.SetFloat(WalkVelocityHash, currentSpeed, VelocityDampTime, Time::Delta());
    animatorHandler.DoUpdate();
}

void PedestrianController::ComeAt(float speed)
{
    currentSpeed = speed;
    currentAnimator.SetFloat(WalkVelocityHash, speed);
    currentState = State::WalkToNextPoint;
}

bool PedestrianController::FleeFrom(const Vector3& place)
{
    const bool isNews = !IsFleeing();
    danger = place;
    fleesUntil = Time::Now() + FlightTime;
    if (!isNews || !nextRoadPoint)
        return isNews;
    currentState = State::WalkToNextPoint;
    const auto away = [&place](const RoadPoint& point) { return SquaredDistance(point.point, place); };
    if (lastRoadPoint && away(*lastRoadPoint) > away(*nextRoadPoint))
        std::swap(lastRoadPoint, nextRoadPoint);
    return true;
}

bool PedestrianController::IsFleeing() const
{
    return Time::Now() < fleesUntil;
}

void PedestrianController::SetTimedTransition(State next, float time)
{
    nextState = next;
    transitionTime = time;
    currentState = State::TimedTransition;
}

// On the way

void PedestrianController::WalkToNextPoint()
{
    if (!nextRoadPoint)
        return;
    if (LooksAhead() && IsBlocked())
    {
        if (MustWait())
            return SetTimedTransition(State::WalkToNextPoint, Random::Range(0.3f, 1.5f));
        // Whatever lies at the point may stay there for ever.
        if (IsNear(*nextRoadPoint, NearPointDistance) && !nextRoadPoint->linkedPointIndexes.empty())
            return SetNewNextPoint();
        const bool isInHurry = IsFleeing() || IsOnStreet();
        if (isInHurry && StepAround())
            return;
        searchTime = DrawSearchTime();
        return SetTimedTransition(State::SearchAvoidPointRight,
                                  isInHurry ? Random::Range(0.0f, 0.3f) : Random::Range(0.2f, 1.0f));
    }
    if (IsNear(*nextRoadPoint, nextRoadPoint->reachRadius))
        return SetNewNextPoint();
    Walk(nextRoadPoint->point);
}

bool PedestrianController::IsNear(const RoadPoint& point, float distance) const
{
    return SquaredDistance(presenterTransform.Position(), point.point) < distance * distance;
}

// Below the kerb, where cars wait for him.
bool PedestrianController::IsOnStreet() const
{
    constexpr float kerb = 0.1f; // metres
    return presenterTransform.Position().y < nextRoadPoint->point.y - kerb;
}

void PedestrianController::SetNewNextPoint()
{
    const std::vector<int>& links = nextRoadPoint->linkedPointIndexes;
    if (links.empty())
    {
        currentState = State::Inactive;
        return;
    }
    lastRoadPoint = std::exchange(nextRoadPoint, &ChooseLink(*nextRoadPoint));
    Walk(nextRoadPoint->point);
}

// Any, or that which leads farthest away from danger.
const RoadPoint& PedestrianController::ChooseLink(const RoadPoint& point) const
{
    const std::vector<int>& links = point.linkedPointIndexes;
    const auto at = [this](int link) -> const RoadPoint&
    { return roadManager.GetRoadPoint(link, RoadMapType::Pedestrian); };
    if (!IsFleeing())
        return at(links[Random::Range(0, static_cast<int>(links.size()))]);
    return at(*std::ranges::max_element(links, {}, [&](int link) { return SquaredDistance(at(link).point, danger); }));
}

void PedestrianController::Walk(const Vector3& target)
{
    const float delta = Time::Delta();
    Vector3 position = presenterTransform.Position();
    Quaternion rotation = presenterTransform.Rotation();
    const Vector3 way = rotation.Inverse() * (target - position);
    const float turnSpeed = WalkTurnSpeed + WalkTurnSpeed * Clamp01(way.z);
    rotation = rotation * Quaternion::AngleAxis(std::atan2(way.x, way.z) * turnSpeed * delta, Vector3::Up);
    currentSpeed = MoveTowards(currentSpeed, IsFleeing() ? FlightSpeed : moveSpeed, SpeedChange * delta);
    if (!settings.useRootMotion)
        position += rotation * (way.Normalised() * (currentSpeed * delta));

    if (Time::Now() > nextRaycastOnGroundTime)
    {
        nextRaycastOnGroundTime = Time::Now() + raycastOnGroundDelay;
        RaycastHit hit;
        if (Physics::Raycast(position + Vector3::Up, -Vector3::Up, groundRayLength, hit, settings.groundLayerMask,
                             Triggers::Ignored))
        {
            position = hit.point;
            ground = hit.collider->Material();
        }
    }
    presenterTransform.SetPose(position, rotation);
    isMoving = true;
}

// Who is on the street already when the lights change goes on, and so does who flees.
bool PedestrianController::MustWait() const
{
    const Vector3 position = presenterTransform.Position();
    const bool isLeavingStreet = lastRoadPoint && SquaredDistance(position, nextRoadPoint->point) <
                                                      SquaredDistance(position, lastRoadPoint->point);
    return !isLeavingStreet && !IsFleeing() && CheckCollision(settings.waitLayerMask);
}

// Around something

// Not in each frame: looking is most of what walkers cost, and they don't get far in between.
bool PedestrianController::LooksAhead()
{
    constexpr double pause = 0.1;
    if (Time::Now() < nextLookTime)
        return false;
    nextLookTime = Time::Now() + pause;
    return true;
}

bool PedestrianController::IsBlocked() const
{
    return CheckCollision(settings.obstacleLayerMask) &&
           (MustWait() || CheckCollision({settings.obstacleLayerMask.bits & ~settings.waitLayerMask.bits}));
}

bool PedestrianController::CheckCollision(LayerMask layers) const
{
    return Physics::IsTouching(
        QueryShape::Box(sensorForward.Position(), sensorHalfExtends, presenterTransform.Rotation()), layers,
        Triggers::Ignored);
}

// Without a look round: to the side that leads least astray, and on along it for as long as the thing lasts.
bool PedestrianController::StepAround()
{
    const Vector3 position = presenterTransform.Position();
    const Quaternion ahead = Quaternion::LookRotation((nextRoadPoint->point - position).Flat());
    if (Time::Now() > aroundUntil)
        aroundSide = 1.0f;
    for (const float angle : {40.0f, 75.0f, 110.0f})
        for (const float side : {aroundSide, -aroundSide})
        {
            const Quaternion rotation = ahead * Quaternion::AngleAxis(angle * side, Vector3::Up);
            const Vector3 feeler = position + rotation * sensorForward.LocalPosition();
            if (Physics::IsTouching(QueryShape::Box(feeler, sensorHalfExtends, rotation), settings.obstacleLayerMask,
                                    Triggers::Ignored))
                continue;
            aroundSide = side;
            aroundUntil = Time::Now() + AroundTime;
            avoidPosition = position + rotation.Forward() * StepAroundLength;
            currentState = State::WalkToAvoidPoint;
            return true;
        }
    return false;
}

void PedestrianController::SearchAvoidPoint(float turnSpeed, State next, float pause)
{
    presenterTransform.Rotate(turnSpeed * Time::Delta(), Vector3::Up);
    if (!CheckCollision(settings.obstacleLayerMask))
    {
        currentState = State::SetAvoidPoint;
        return;
    }
    searchTime -= Time::Delta();
    if (searchTime >= 0.0f)
        return;
    searchTime = DrawSearchTime();
    SetTimedTransition(next, pause);
}

void PedestrianController::SetAvoidPoint()
{
    RaycastHit ground;
    if (!Physics::Raycast(sensorForward.Position(), -Vector3::Up, avoidRayLength, ground, settings.groundLayerMask,
                          Triggers::Ignored))
    {
        currentState = State::SearchAvoidPointRight;
        return;
    }
    avoidPosition = ground.point;
    SetTimedTransition(State::WalkToAvoidPoint, Random::Range(0.0f, 0.2f));
}

void PedestrianController::WalkToAvoidPoint()
{
    const bool stepsAround = Time::Now() < aroundUntil;
    if (SquaredDistance(presenterTransform.Position(), avoidPosition) < AvoidReachRadius * AvoidReachRadius)
        return SetTimedTransition(State::WalkToNextPoint, stepsAround ? 0.0f : 0.5f);
    if (!stepsAround && CheckCollision(settings.obstacleLayerMask))
    {
        searchTime = DrawSearchTime();
        return SetTimedTransition(State::SearchAvoidPointLeft, 0.5f);
    }
    Walk(avoidPosition);
}

// Steps

bool PedestrianController::UpdateStepTimer(float deltaTime)
{
    if (!IsWalking() || !nextRoadPoint)
    {
        stepTimer = PedestrianStepLength;
        return false;
    }
    if (stepTimer > 0.0f)
    {
        stepTimer -= deltaTime;
        return false;
    }
    stepTimer = PedestrianStepLength;
    return true;
}
