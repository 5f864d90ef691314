#include "Bindero/Core/BinderoContext.h"
#include "Mission/SmartCars/Behaviour/Decisions/PathRequestDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarStatus.h"

namespace
{
// Near where the car was taken over. It joins the traffic there.
class CreatePathRequestToNearestRoadPoint final : public PathRequestDecision
{
protected:
    std::optional<Vector3> Target(BinderoContext& context, const CarContainer& car) const override
    {
        const RoadPoint* point = context.GetBean<ITrafficManager>().GetNearestRoadPoint(car.status->lastWorldPosition);
        if (!point)
            return std::nullopt;
        car.status->roadPointForReturnToTraffic = point;
        return point->point;
    }
};
const AssetClass<CreatePathRequestToNearestRoadPoint> assetClass{"CreatePathRequestToNearestRoadPoint"};
}
