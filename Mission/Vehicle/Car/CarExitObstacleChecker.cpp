#include "Mission/Vehicle/Car/CarExitObstacleChecker.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleSit.h"

#include <algorithm>
#include <array>

// Metres
constexpr float CapsuleRadius = 0.25f;
constexpr float PointYOffset = 0.6f;  // of the lower end above the way
constexpr float TestDistance = 0.25f; // towards a point beside the car

void CarExitObstacleChecker::SetCarParams(const IVehiclePresenter& presenter, const Vector3& size)
{
    const std::span<const VehicleSit> seats = presenter.GetSeats();
    car = &presenter.GetRootGameObject();
    driver = {seats.front().sitPosition, seats.front().openPosition};
    passenger = {seats.back().sitPosition, seats.back().openPosition, seats.size() == 1};
    carDimensions = size;
    capsuleHeight = std::max(0.1f, size.y * 0.3f);
}

CarExitObstacleChecker::Door CarExitObstacleChecker::Outside(const Exit& exit) const
{
    const SceneObject& open = *exit.open;
    if (!exit.isMirrored)
        return {open.Position(), open.Rotation()};
    Vector3 local = car->ToLocalPoint(open.Position());
    local.x = -local.x;
    return {car->ToWorldPoint(local), Quaternion::AngleAxis(180.0f, car->Up()) * open.Rotation()};
}

bool CarExitObstacleChecker::ExitBlocked(const Exit& exit) const
{
    return HasObstacle(exit.sit->Position(), Outside(exit).position);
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
    const Vector3 ahead = car->Forward() * (carDimensions.z * 0.5f + TestDistance * 0.5f);
    const Vector3 aside = car->Right() * (carDimensions.x * 0.5f);
    const Vector3 up = car->Up() * carDimensions.y;
    const struct
    {
        Vector3 place;
        Vector3 from;
    } tests[] = {{centre - ahead, car->Forward()},
                 {centre + ahead, -car->Forward()},
                 {centre + up - aside, -car->Up()},
                 {centre + up + aside, -car->Up()}};
    for (const auto& test : tests)
        if (!HasObstacle(test.place + test.from * TestDistance, test.place))
            return test.place;
    return centre;
}
