#include "Bindero/Core/BinderoContext.h"
#include "Mission/PathFinding/IPathfindManager.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/RoadMap/RoadPoint.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarStatus.h"

#include <utility>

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
        if (keepsRight)
            KeepRight(context.GetBean<ITrafficManager>());
        FollowLane(context, car.status->roadPointForReturnToTraffic);
        car.autopilot->SetWayPoints(points);
        return true;
    }

    void Describe(Fields& fields) override { fields("keepsRight", keepsRight); }

private:
    // The shortest way leads across the street, and round corners against the traffic.
    void KeepRight(const ITrafficManager& traffic) const
    {
        constexpr float step = 9.0f; // metres
        const std::vector<Vector3> corners = std::exchange(points, {});
        for (size_t i = 0; i + 1 < corners.size(); ++i)
        {
            const Vector3 way = corners[i + 1] - corners[i];
            const float length = way.Length();
            for (float part = 0.0f; part < length; part += step)
                points.push_back(traffic.KeepRight(corners[i] + way * (part / length), way));
        }
        if (!corners.empty())
            points.push_back(corners.back());
    }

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

    bool keepsRight = false; // drives on the right side of the street where there is one

    mutable std::vector<Vector3> points; // of the last call
};
const AssetClass<GetPathFromRequest> assetClass{"GetPathFromRequest"};
const AssetClass<GetPathFromRequest> forPlayerClass{"GetPathToPlayer"};
}
