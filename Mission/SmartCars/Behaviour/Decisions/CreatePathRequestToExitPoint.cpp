#include "Engine/Navigation/NavMesh.h"
#include "Mission/SmartCars/Behaviour/Decisions/PathRequestDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

namespace
{
// Away from here, straight on.
class CreatePathRequestToExitPoint final : public PathRequestDecision
{
protected:
    std::optional<Vector3> Target(BinderoContext&, const CarContainer& car) const override
    {
        constexpr float maxDistanceToExitPoint = 50.0f; // metres
        constexpr float searchPointRange = 20.0f;
        const SceneObject& sensor = *car.presenter->GetWayPointSensorTransform();
        const Vector3 ahead = sensor.Position() + sensor.Forward() * maxDistanceToExitPoint;
        return NavMesh::NearestPoint(ahead, searchPointRange).value_or(sensor.Position());
    }
};
const AssetClass<CreatePathRequestToExitPoint> assetClass{"CreatePathRequestToExitPoint"};
}
