#include "Bindero/Core/BinderoContext.h"
#include "Mission/PathFinding/IPathfindManager.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/RoadMap/RoadPoint.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarStatus.h"

namespace
{
// Sets out as soon as the way that was asked for is there.
class GetPathFromRequest final : public CarDecision
{
public:
    bool GetDecision(BinderoContext& context, CarBehaviourController& controller) const override
    {
        const CarContainer& car = controller.Car();
        if (!context.GetBean<IPathfindManager>().GetPointsFromPathRequest(car.status->vehicleID, points))
            return false;
        FollowLane(context, car.status->roadPointForReturnToTraffic);
        car.autopilot->SetWayPoints(points);
        return true;
    }

private:
    // Whoever goes back to the traffic arrives along the lane, not across it.
    void FollowLane(BinderoContext& context, const RoadPoint* point) const
    {
        constexpr int stretches = 2;
        for (int i = 0; i < stretches && point && !point->linkedPointIndexes.empty(); ++i)
        {
            point = &context.GetBean<IRoadManager>().GetRoadPoint(point->linkedPointIndexes.front(), RoadMapType::CAR);
            points.push_back(point->point);
        }
    }

    mutable std::vector<Vector3> points; // of the last call
};
const AssetClass<GetPathFromRequest> assetClass{"GetPathFromRequest"};
const AssetClass<GetPathFromRequest> forPlayerClass{"GetPathToPlayer"};
}
