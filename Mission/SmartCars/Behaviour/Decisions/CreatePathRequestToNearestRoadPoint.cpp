/*
 * Aims a path request at the road point that the traffic manager finds for the car's position and
 * heading. The point also stays in the car's status, where GetPathFromRequest picks it up to add
 * the lane's next points to the way.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/SmartCars/Behaviour/Decisions/PathRequestDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

namespace
{
// Where the car best comes back to a lane, to join the traffic.
class CreatePathRequestToNearestRoadPoint final : public PathRequestDecision
{
protected:
    std::optional<Vector3> Target(BinderoContext& context, const CarContainer& car) const override
    {
        const RoadPoint* point =
            context.GetBean<ITrafficManager>().FindWayBack(car.presenter->GetPosition(), car.presenter->ForwardDir());
        if (!point)
            return std::nullopt;
        // PathRequestDecision cleared this just before the call, so it stays null when no point
        // was found.
        car.status->roadPointForReturnToTraffic = point;
        return point->point;
    }
};
const AssetClass<CreatePathRequestToNearestRoadPoint> assetClass{"CreatePathRequestToNearestRoadPoint"};
}
