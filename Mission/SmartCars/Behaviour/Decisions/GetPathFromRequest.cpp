#include "Bindero/Core/BinderoContext.h"
#include "Mission/PathFinding/IPathfindManager.h"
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
        car.autopilot->SetWayPoints(points);
        return true;
    }

private:
    mutable std::vector<Vector3> points; // of the last call
};
const AssetClass<GetPathFromRequest> assetClass{"GetPathFromRequest"};
const AssetClass<GetPathFromRequest> sameClass{"GetPathToPlayer"};
}
