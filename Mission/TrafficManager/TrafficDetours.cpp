#include "Mission/TrafficManager/TrafficDetours.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/TrafficManager/TrafficRoads.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace
{
// Metres, seconds and metres a second
constexpr float DetourStep = 0.5f;
constexpr float LaneBefore = 16.0f; // the point for which a car makes, as the next
constexpr float LaneLength = 64.0f;
constexpr float LongestDetour = 45.0f;
constexpr float DetourClearance = 0.2f;
constexpr float LookAlong = 5.5f;     // so far ahead on the lane is what one steers for
constexpr float SharpestTurn = 0.32f; // radians a metre
constexpr float TurnForAngle = 2.0f;  // the same, for each radian that one looks aside
constexpr float DetourSpeed = 5.0f;
constexpr float BackingSpeed = 1.5f;
constexpr float OwnHalf = 1.7f; // farther to the left others come towards one
constexpr float OppositeLane = 3.7f;
constexpr float LookForOthers = 45.0f; // there
constexpr float LookBack = 28.0f;      // along the lane that one wants to join
constexpr float ComingSpeed = 1.0f;
constexpr double LongestWait = 2.0; // on the way
constexpr double SearchPause = 0.05;
}

bool TrafficDetours::Find(TrafficCar& car)
{
    if (Time::Now() < nextSearch)
        return false;
    nextSearch = Time::Now() + SearchPause;
    ReadLane(*car.nextNode);
    const RoadPoint* goal = Search(car);
    car.detourSearches = goal ? 0 : car.detourSearches + 1;
    if (!goal)
        return false;
    car.isAstray = true;
    car.detour = route;
    car.detourWay = 0.0f;
    car.detourGoal = goal;
    return true;
}

void TrafficDetours::ReadLane(const RoadPoint& goal)
{
    lane.clear();
    const RoadPoint* next = &goal;
    Vector3 from = goal.point - goal.rotation.Forward() * LaneBefore;
    while (next && static_cast<float>(lane.size()) * DetourStep < LaneLength)
    {
        const Vector3 way = next->point - from;
        const float length = way.Length();
        for (float part = 0.0f; part < length; part += DetourStep)
            lane.push_back({from + way * (part / length), way / length, next});
        from = next->point;
        next = roads.FollowLane(*next);
    }
}

size_t TrafficDetours::NearestPlace(const Vector3& position) const
{
    const auto distance = [&](const LanePlace& place) { return SquaredDistance(place.point, position); };
    return std::ranges::min_element(lane, {}, distance) - lane.begin();
}

// The easiest way first. Returns where it leads, none for nowhere.
const RoadPoint* TrafficDetours::Search(const TrafficCar& car)
{
    const Vector3 position = car.Presenter().GetPosition();
    const auto& [point, forward, next] = lane[NearestPlace(position)];
    const Vector3 left = Cross(forward, Vector3::Up);
    const bool isOnLane =
        std::abs(Dot(position - point, left)) < 1.0f && Dot(car.Presenter().ForwardDir(), forward) > 0.9f;
    if (!isOnLane && IsSomebodyComing(car, point - forward * (LookBack / 2.0f), forward, LookBack))
        return nullptr;
    const Vector3 opposite = point + left * OppositeLane + forward * (LookForOthers / 2.0f);
    const bool isOppositeFree = !IsSomebodyComing(car, opposite, -forward, LookForOthers);

    // With one way to begin in each search, since all of them take long. In its lane a car only goes straight back.
    struct Beginning
    {
        float back;
        float backSteer;
    };
    constexpr std::array<Beginning, 7> beginnings{
        {{0, 0}, {1.3f, 0}, {3.5f, 0}, {1.3f, -1}, {1.3f, 1}, {3.5f, -1}, {3.5f, 1}}};
    const auto& [back, backSteer] = beginnings[car.detourSearches % (isOnLane ? 3 : beginnings.size())];
    if (const RoadPoint* goal = isOnLane ? nullptr : Try(car, {back, backSteer}))
        return goal;
    for (const float aside : {1.6f, 2.3f, 3.0f, 3.7f, -1.3f, -2.1f, -2.9f})
    {
        if (aside > OwnHalf && !isOppositeFree)
            continue;
        for (const float length : {9.0f, 15.0f})
        {
            if (const RoadPoint* goal = Try(car, {back, backSteer, aside, length}))
                return goal;
            if (static_cast<float>(route.size()) * DetourStep < back + length) // a longer one ends there, too
                break;
        }
    }
    return nullptr;
}

// Along a stretch of a lane with its middle there.
bool TrafficDetours::IsSomebodyComing(const TrafficCar& car, const Vector3& place, const Vector3& way,
                                      float length) const
{
    std::array<Collider*, 24> found;
    const Vector3 half{1.5f, 0.4f, length / 2.0f};
    const int count = Physics::Overlap(QueryShape::Box(place + Vector3::Up * 0.7f, half, Quaternion::LookRotation(way)),
                                       found, obstacles, Triggers::Ignored);
    const auto isComing = [&](const Collider* collider)
    {
        const Rigidbody* body = collider->Body();
        return body && body != &car.Body() && Dot(body->Velocity(), way) > ComingSpeed &&
               collider->OnRoot<IVehiclePresenter>();
    };
    return std::ranges::any_of(std::span(found).first(count), isComing);
}

const RoadPoint* TrafficDetours::Try(const TrafficCar& car, const Plan& plan)
{
    route.assign(1, {car.Presenter().GetPosition(), car.Presenter().GetRotation()});
    size_t here = NearestPlace(route.back().position);
    for (float way = 0.0f; way < plan.back; way += DetourStep)
        if (!Go(car, -DetourStep, plan.backSteer * SharpestTurn, lane[here].point.y))
            return nullptr;
    for (float way = 0.0f; way < LongestDetour; way += DetourStep)
    {
        const auto& [position, rotation] = route.back();
        while (here > 0 &&
               SquaredDistance(lane[here - 1].point, position) < SquaredDistance(lane[here].point, position))
            --here;
        while (here + 1 < lane.size() &&
               SquaredDistance(lane[here + 1].point, position) < SquaredDistance(lane[here].point, position))
            ++here;
        const size_t ahead = here + static_cast<size_t>(LookAlong / DetourStep);
        if (ahead >= lane.size())
            return nullptr;
        const bool isPast = way >= plan.length;
        if (isPast && Dot(rotation.Forward(), lane[here].forward) > 0.99f &&
            (position - lane[here].point).Flat().Length() < 0.4f)
            return lane[ahead].next;
        const Vector3 aside = Cross(lane[ahead].forward, Vector3::Up) * (isPast ? 0.0f : plan.aside);
        if (!Go(car, DetourStep, SteerTo(car, lane[ahead].point + aside), lane[here].point.y))
            return nullptr;
    }
    return nullptr;
}

// A step of the route, as a car drives that turns about a point behind it. False when there is no room.
bool TrafficDetours::Go(const TrafficCar& car, float way, float turn, float height)
{
    const auto& [position, rotation] = route.back();
    const float rearOffset = car.Info().rearOffset;
    const Vector3 forward = rotation.Forward().Flat().Normalised();
    const Vector3 newForward = Quaternion::AngleAxis(turn * way * RadiansToDegrees, Vector3::Up) * forward;
    Vector3 newPosition = position - forward * rearOffset + newForward * (rearOffset + way);
    newPosition.y = MoveTowards(position.y, height, std::abs(way) * 0.2f);
    route.push_back({newPosition, Quaternion::LookRotation(newForward)});

    // It may begin close to what it has stopped for. Every other place will do.
    const float clearance = std::min(0.05f * static_cast<float>(route.size()) - 0.3f, DetourClearance);
    return route.size() % 2 == 0 || IsFree(car, route.back(), clearance);
}

// Radians a metre, to the right.
float TrafficDetours::SteerTo(const TrafficCar& car, const Vector3& goal) const
{
    const auto& [position, rotation] = route.back();
    const Vector3 forward = rotation.Forward();
    const Vector3 way = (goal - (position - forward * car.Info().rearOffset)).Flat();
    const float sine = Cross(forward, way).y / (way.Length() + 1e-3f);
    const bool isBehind = Dot(forward, way) < 0.0f;
    return std::clamp(isBehind ? std::copysign(SharpestTurn, sine) : sine * TurnForAngle, -SharpestTurn, SharpestTurn);
}

bool TrafficDetours::IsFree(const TrafficCar& car, const TrafficCar::Pose& pose, float clearance) const
{
    constexpr float lowest = 0.3f; // metres; it drives over what is lower
    const Vector3& size = car.Info().vehicleDimensions;
    const Vector3 half{size.x / 2.0f + clearance, (size.y - lowest) / 2.0f, size.z / 2.0f + clearance};
    const Vector3 middle = pose.position + Vector3::Up * (lowest + half.y);
    std::array<Collider*, 12> touched;
    const int count =
        Physics::Overlap(QueryShape::Box(middle, half, pose.rotation), touched, obstacles, Triggers::Ignored);
    return std::ranges::all_of(std::span(touched).first(count),
                               [&](const Collider* collider) { return collider->Body() == &car.Body(); });
}

bool TrafficDetours::Follow(TrafficCar& car) const
{
    const auto at = [&car](float way) -> const TrafficCar::Pose&
    { return car.detour[std::min(static_cast<size_t>(way / DetourStep), car.detour.size() - 1)]; };
    const auto isFree = [&](float ahead) { return IsFree(car, at(car.detourWay + ahead), -0.05f); };
    if (!isFree(1.0f))
    {
        car.velocity = 0.0f;
        return Time::Now() - car.lastProgress < LongestWait;
    }

    const CarInfo& info = car.Info();
    const TrafficCar::Pose& from = at(car.detourWay);
    const TrafficCar::Pose& to = at(car.detourWay + DetourStep);
    const bool isBacking = Dot(to.position - from.position, from.rotation.Forward()) < 0.0f;
    const float braking = car.velocity * car.velocity / (2.0f * info.decelerationRate);
    const float change = isFree(1.5f + braking) ? info.accelerationRate : -info.decelerationRate;
    car.velocity = std::clamp(car.velocity + change * Time::Delta(), 1.0f, isBacking ? BackingSpeed : DetourSpeed);
    const float part = std::fmod(car.detourWay, DetourStep) / DetourStep;
    car.MoveTo(Lerp(from.position, to.position, part), Slerp(from.rotation, to.rotation, part));
    car.lastProgress = Time::Now();
    car.detourWay += car.velocity * Time::Delta();
    if (car.detourWay >= DetourStep * static_cast<float>(car.detour.size() - 1))
    {
        car.detour.clear();
        car.nextNode = car.detourGoal;
        car.isAstray = false;
    }
    return true;
}
