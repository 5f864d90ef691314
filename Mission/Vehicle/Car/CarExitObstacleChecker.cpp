#include "Mission/Vehicle/Car/CarExitObstacleChecker.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleSit.h"

#include <algorithm>
#include <array>
#include <span>

// Metres
constexpr float CapsuleRadius = 0.25f;
constexpr float PointYOffset = 0.6f;   // of the lower end above the way
constexpr float TestDistance = 0.25f;  // towards a point beside the car
constexpr float RoomForWalker = 0.45f; // beside a car
constexpr float MaxStepDown = 1.0f;    // out of a door

// How far its solid parts reach from its origin, which is not the middle of a truck.
static float Reach(const IVehiclePresenter& vehicle, const Vector3& direction)
{
    constexpr float farAway = 100.0f;
    const Vector3 origin = vehicle.GetPosition();
    float reach = 0.0f;
    for (const Ref<Collider>& part : vehicle.GetAllColliders())
        if (part->IsActiveAndEnabled() && !part->IsTrigger())
            reach = std::max(reach, Dot(part->ClosestPoint(origin + direction * farAway) - origin, direction));
    return reach;
}

void CarExitObstacleChecker::SetCarParams(const IVehiclePresenter& presenter, const Vector3& size)
{
    const std::span<const VehicleSit> seats = presenter.GetSeats();
    car = &presenter.GetRootGameObject();
    driver = {seats.front().sitPosition, seats.front().openPosition};
    passenger = {seats.back().sitPosition, seats.back().openPosition, seats.size() == 1};
    carDimensions = size;
    capsuleHeight = std::max(0.1f, size.y * 0.3f);
    front = Reach(presenter, car->Forward());
    rear = Reach(presenter, -car->Forward());
}

CarExitObstacleChecker::Door CarExitObstacleChecker::GetDoor(int door) const
{
    const Exit& exit = ExitOf(door);
    const SceneObject& open = *exit.open;
    if (!exit.isMirrored)
        return {open.Position(), open.Rotation()};
    Vector3 local = car->ToLocalPoint(open.Position());
    local.x = -local.x;
    return {car->ToWorldPoint(local), Quaternion::AngleAxis(180.0f, car->Up()) * open.Rotation()};
}

bool CarExitObstacleChecker::IsBlocked(int door) const
{
    return HasObstacle(ExitOf(door).sit->Position(), GetDoor(door).position);
}

bool CarExitObstacleChecker::HasGround(const Vector3& place, float depth) const
{
    return Physics::Raycast(place + Vector3::Up * PointYOffset, -Vector3::Up, PointYOffset + depth, obstacleLayers,
                            Triggers::Ignored);
}

bool CarExitObstacleChecker::HasGround(int door) const
{
    return HasGround(GetDoor(door).position, MaxStepDown);
}

std::optional<int> CarExitObstacleChecker::ChooseDoor(int wanted) const
{
    const int other = 1 - wanted;
    const bool isOtherFree = !IsBlocked(other);
    if (IsBlocked(wanted))
        return isOtherFree ? std::optional(other) : std::nullopt;
    return isOtherFree && !HasGround(wanted) && HasGround(other) ? other : wanted;
}

Vector3 CarExitObstacleChecker::NextStepTo(int door, const Vector3& from) const
{
    const Vector3 middle = Vector3::Forward * ((front - rear) * 0.5f);
    const float halfLength = (front + rear) * 0.5f + RoomForWalker;
    const float halfWidth = carDimensions.x * 0.5f + RoomForWalker;
    const Vector3 start = car->ToLocalPoint(from) - middle;
    const Vector3 goal = car->ToLocalPoint(GetDoor(door).position) - middle;

    const float side = Sign(goal.x);
    const bool isBeside = std::abs(start.x) - halfWidth > std::abs(start.z) - halfLength;
    if (start.x * side > (isBeside ? 0.0f : halfWidth))
        return GetDoor(door).position;
    // A little beyond each corner, so that one turns before one is there.
    Vector3 corner{side * (halfWidth + TestDistance), 0.0f, Sign(start.z) * halfLength};
    if (isBeside)
        corner = {-side * halfWidth, 0.0f, Sign(start.z + goal.z) * (halfLength + TestDistance)};
    return car->ToWorldPoint(corner + middle);
}

bool CarExitObstacleChecker::HasObstacle(const Vector3& start, const Vector3& end) const
{
    const Vector3 low = start + car->Up() * PointYOffset;
    const QueryShape person = QueryShape::Capsule(low, low + car->Up() * capsuleHeight, CapsuleRadius);
    std::array<RaycastHit, 100> hits;
    const int count = Physics::SweepAll(person, (end - start).Normalised(), Distance(start, end), hits, obstacleLayers,
                                        Triggers::Ignored);
    return std::any_of(hits.begin(), hits.begin() + count,
                       [this](const RaycastHit& hit) { return !hit.collider->Object().IsBelow(*car); });
}

Vector3 CarExitObstacleChecker::GetFreeAroundExitPoint() const
{
    const Vector3 centre = car->Position();
    const Vector3 ahead = car->Forward() * (front + TestDistance * 0.5f);
    const Vector3 behind = -car->Forward() * (rear + TestDistance * 0.5f);
    const Vector3 aside = car->Right() * (carDimensions.x * 0.5f);
    const Vector3 up = car->Up() * carDimensions.y;
    const struct
    {
        Vector3 place;
        Vector3 from;
    } tests[] = {{centre + behind, car->Forward()},
                 {centre + ahead, -car->Forward()},
                 {centre + up - aside, -car->Up()},
                 {centre + up + aside, -car->Up()}};
    for (const bool needsGround : {true, false})
        for (const auto& test : tests)
            if (!HasObstacle(test.place + test.from * TestDistance, test.place) &&
                (!needsGround || HasGround(test.place, carDimensions.y + MaxStepDown)))
                return test.place;
    return centre;
}

Vector3 CarExitObstacleChecker::GetPlaceBeforeObstacle(const Vector3& place) const
{
    const Vector3 middle = car->Position() + car->Up() * (carDimensions.y * 0.5f);
    const Vector3 way = place - middle;
    std::array<RaycastHit, 100> hits;
    const int count =
        Physics::RaycastAll(middle, way, way.Length() + CapsuleRadius, hits, obstacleLayers, Triggers::Ignored);
    const RaycastHit* nearest = nullptr;
    for (const RaycastHit& hit : std::span(hits).first(count))
        if (!hit.collider->Object().IsBelow(*car) && (!nearest || hit.distance < nearest->distance))
            nearest = &hit;
    return nearest ? place + nearest->normal * (CapsuleRadius - Dot(place - nearest->point, nearest->normal)) : place;
}
