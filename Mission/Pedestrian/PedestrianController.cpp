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
constexpr float groundRayLength = 1.3f;
constexpr float NearPointDistance = 2.5f;
constexpr float CornerReach = 0.7f;
constexpr double AroundTime = 2.0; // seconds, as the next two
constexpr double Patience = 6.0;
constexpr double raycastOnGroundDelay = 0.1;
constexpr float WalkTurnSpeed = 180.0f; // degrees a second for each radian that is missing
constexpr float VelocityDampTime = 0.1f;
constexpr float SpeedChange = 3.0f; // metres a second squared
constexpr float FlightSpeed = 4.2f; // metres a second
constexpr double FlightTime = 5.0;  // seconds
constexpr int WalkVelocityHash = AnimatorHash("Velocity");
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

void PedestrianController::SetNextRoadPoint(const RoadPoint* point)
{
    lastRoadPoint = std::exchange(nextRoadPoint, point);
    leastWay = INFINITY;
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
        SetNextRoadPoint(lastRoadPoint);
    return true;
}

void PedestrianController::Hesitate()
{
    constexpr float pause = 0.6f; // seconds, a little more than the slowest blow takes to land
    if (IsWalking() && !IsFleeing())
        SetTimedTransition(State::WalkToNextPoint, pause);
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

void PedestrianController::ReturnTo(const RoadPoint* point)
{
    SetNextRoadPoint(point);
    returnPoint = point;
    nextCorner = 1; // the first is where he stands
    if (point)
        wayBack.Start(presenterTransform.Position(), point->point, NavAreaBit(NavArea::Walk));
}

// On the way

void PedestrianController::WalkToNextPoint()
{
    if (!nextRoadPoint)
        return;
    if (LooksAhead() && !ChooseWay())
        return SetTimedTransition(State::WalkToNextPoint, Random::Range(0.2f, 0.6f));
    if (IsNear(*nextRoadPoint, nextRoadPoint->reachRadius))
        SetNewNextPoint();
    if (currentState == State::Inactive)
        return;
    const Vector3 position = presenterTransform.Position();
    if (IsReturning() && Distance(Goal().Flat(), position.Flat()) < CornerReach)
    {
        ++nextCorner;
        leastWay = INFINITY;
    }
    Walk(wayAngle == 0.0f ? Goal() : position + Towards(wayAngle) * Vector3::Forward);
}

bool PedestrianController::IsReturning() const
{
    return nextRoadPoint == returnPoint && !wayBack.IsPending() && nextCorner < wayBack.Corners().size();
}

const Vector3& PedestrianController::Goal() const
{
    return IsReturning() ? wayBack.Corners()[nextCorner] : nextRoadPoint->point;
}

bool PedestrianController::IsNear(const RoadPoint& point, float distance) const
{
    return SquaredDistance(presenterTransform.Position(), point.point) < distance * distance;
}

void PedestrianController::SetNewNextPoint()
{
    const std::vector<int>& links = nextRoadPoint->linkedPointIndexes;
    if (links.empty())
    {
        currentState = State::Inactive;
        return;
    }
    SetNextRoadPoint(&ChooseLink(*nextRoadPoint));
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

// Past what is in the way

// Not in each frame: looking is most of what walkers cost, and they don't get far in between.
bool PedestrianController::LooksAhead()
{
    constexpr double pause = 0.1;
    if (Time::Now() < nextLookTime)
        return false;
    nextLookTime = Time::Now() + pause;
    return true;
}

// Straight on if he can, else round what is in the way. False when he must stand for a moment.
bool PedestrianController::ChooseWay()
{
    wayAngle = 0.0f;
    const bool mindsLights = MindsLights();
    LayerMask obstacles{settings.obstacleLayerMask.bits & ~(mindsLights ? 0u : settings.waitLayerMask.bits)};
    if (IsReturning()) // round the walls, and up the stairs
        obstacles.bits &= ~settings.groundLayerMask.bits;
    if (IsFree(Towards(0.0f), obstacles))
        return true;
    if (mindsLights && !IsFree(Towards(0.0f), settings.waitLayerMask))
    {
        lastProgressTime = Time::Now();
        return false;
    }
    if (IsAtALoss())
        TurnBack();
    // Whatever lies at the point may stay there for ever.
    else if (IsNear(*nextRoadPoint, NearPointDistance) && !nextRoadPoint->linkedPointIndexes.empty())
        SetNewNextPoint();
    else
        return GoAround(obstacles);
    return true;
}

// On along the side where he began, lest he dances before others.
bool PedestrianController::GoAround(LayerMask obstacles)
{
    if (Time::Now() > aroundUntil) // on the right people come towards him
        aroundSide = IsFree(Towards(-30.0f), obstacles) ? -1.0f : 1.0f;
    for (const bool mayLeavePavement : {false, true})
        for (const float side : {aroundSide, -aroundSide})
            for (const float angle : {30.0f, 60.0f, 90.0f})
            {
                const Quaternion way = Towards(angle * side);
                if (!IsFree(way, obstacles) || !(mayLeavePavement || IsLevel(way)))
                    continue;
                aroundSide = side;
                aroundUntil = Time::Now() + AroundTime;
                wayAngle = angle * side;
                return true;
            }
    return false;
}

// Who is on the street already when the lights change goes on, and so does who flees.
bool PedestrianController::MindsLights() const
{
    const Vector3 position = presenterTransform.Position();
    const bool isLeavingStreet = lastRoadPoint && SquaredDistance(position, nextRoadPoint->point) <
                                                      SquaredDistance(position, lastRoadPoint->point);
    return !isLeavingStreet && !IsFleeing();
}

// Whether he has come no nearer for a while, such as between two groups in a narrow place.
bool PedestrianController::IsAtALoss()
{
    const float way = Distance(presenterTransform.Position(), Goal());
    if (way < leastWay - 0.5f)
    {
        leastWay = way;
        lastProgressTime = Time::Now();
    }
    return Time::Now() - lastProgressTime > Patience;
}

// For good, onto the way of those who come towards him.
void PedestrianController::TurnBack()
{
    const Vector3 position = presenterTransform.Position();
    const Vector3 ahead = nextRoadPoint->point - position;
    const auto at = [this](int index) -> const RoadPoint&
    { return roadManager.GetRoadPoint(index, RoadMapType::Pedestrian); };
    const RoadPoint* nearest = nextRoadPoint;
    float least = 20.0f * 20.0f; // square metres
    for (int i = 0; i < roadManager.GetCountRoadPoints(RoadMapType::Pedestrian); ++i)
    {
        const RoadPoint& point = at(i);
        const float distance = SquaredDistance(point.point, position);
        const auto leadsBack = [&](int link) { return Dot(at(link).point - point.point, ahead) < 0.0f; };
        if (distance >= least || Dot(point.point - position, ahead) > 0.0f ||
            std::ranges::none_of(point.linkedPointIndexes, leadsBack))
            continue;
        least = distance;
        nearest = &point;
    }
    SetNextRoadPoint(nearest); // even if none leads back
}

// So many degrees to the right of the way to his goal.
Quaternion PedestrianController::Towards(float angle) const
{
    return Quaternion::LookRotation((Goal() - presenterTransform.Position()).Flat()) *
           Quaternion::AngleAxis(angle, Vector3::Up);
}

// One step that way.
bool PedestrianController::IsFree(const Quaternion& way, LayerMask layers) const
{
    const Vector3 feeler = presenterTransform.Position() + way * sensorForward.LocalPosition();
    return !Physics::IsTouching(QueryShape::Box(feeler, sensorHalfExtends, way), layers, Triggers::Ignored);
}

// Not down from the pavement.
bool PedestrianController::IsLevel(const Quaternion& way) const
{
    constexpr float kerb = 0.1f; // metres
    const Vector3 position = presenterTransform.Position();
    RaycastHit hit;
    return Physics::Raycast(position + way * Vector3::Forward + Vector3::Up, -Vector3::Up, groundRayLength, hit,
                            settings.groundLayerMask, Triggers::Ignored) &&
           hit.point.y > position.y - kerb;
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
