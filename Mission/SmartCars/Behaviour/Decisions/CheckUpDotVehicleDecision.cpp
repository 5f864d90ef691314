#include "Mission/SmartCars/Behaviour/Decisions/CheckValueCarDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

namespace
{
// 1 upright, below 0 upside down.
class CheckUpDotVehicleDecision final : public CheckFloatValueCarDecision
{
protected:
    float GetCheckValue(BinderoContext&, CarBehaviourController& controller) const override
    {
        return controller.Car().vehicleParent->Motion().upDot;
    }
};
const AssetClass<CheckUpDotVehicleDecision> assetClass{"CheckUpDotVehicleDecision"};
}
