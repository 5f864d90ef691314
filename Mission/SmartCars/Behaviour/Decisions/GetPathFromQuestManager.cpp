/*
 * Looks up the quest's way points by the car's vehicle ID and hands them straight to the
 * autopilot, without a path request.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarStatus.h"

namespace
{
// Sets out on the way that the quest wants.
class GetPathFromQuestManager final : public CarDecision
{
public:
    bool GetDecision(BinderoContext& context, CarBehaviourController& controller) const override
    {
        const CarContainer& car = controller.Car();
        const auto* points = context.GetBean<IQuestManager>().GetQuestVehicleWayPoints(car.status->vehicleID);
        // A quest without points for this car yields an empty list, and the decision still says
        // yes.
        car.autopilot->SetWayPoints(points ? *points : std::vector<Vector3>());
        return true;
    }
};
const AssetClass<GetPathFromQuestManager> assetClass{"GetPathFromQuestManager"};
}
