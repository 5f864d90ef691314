#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

namespace
{
// Straight on.
class FullThrottleAction final : public CarAction
{
public:
    void DoAction(BinderoContext&, CarBehaviourController& controller) const override
    {
        const CarContainer& car = controller.Car();
        const Vector3 ahead = car.presenter->GetWayPointSensorTransform()->Forward() * 50.0f;
        const Vector3 target = car.presenter->GetPosition() + ahead;
        car.autopilot->SetWayPoints({&target, 1});
    }
};
const AssetClass<FullThrottleAction> assetClass{"FullThrottleAction"};
}
