/*
 * Leaves it to the autopilot to say whether the last way point is reached, and measures nothing
 * itself.
 */
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/CarContainer.h"

namespace
{
class TargetWayPointReached final : public CarDecision
{
public:
    bool GetDecision(BinderoContext&, CarBehaviourController& controller) const override
    {
        return controller.Car().autopilot->LastWaypointReached();
    }
};
const AssetClass<TargetWayPointReached> assetClass{"TargetWayPointReached"};
}
