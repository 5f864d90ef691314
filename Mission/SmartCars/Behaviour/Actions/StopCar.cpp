#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/CarContainer.h"

namespace
{
class StopCar final : public CarAction
{
public:
    void DoAction(BinderoContext&, CarBehaviourController& controller) const override
    {
        controller.Car().autopilot->StopMoveClearPath();
    }
};
const AssetClass<StopCar> assetClass{"StopCar"};
}
