#include "Mission/SmartCars/Behaviour/Decisions/CheckValueCarDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

namespace
{
class CheckGroundedWheelsDecision final : public CheckIntValueCarDecision
{
protected:
    int GetCheckValue(BinderoContext&, CarBehaviourController& controller) const override
    {
        return controller.Car().vehicleParent->Motion().groundedWheels;
    }
};
const AssetClass<CheckGroundedWheelsDecision> assetClass{"CheckGroundedWheelsDecision"};
}
