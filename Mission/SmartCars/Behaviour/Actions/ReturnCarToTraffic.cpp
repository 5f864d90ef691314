#include "Bindero/Core/BinderoContext.h"
#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarStatus.h"

namespace
{
class ReturnCarToTraffic final : public CarAction
{
public:
    void DoAction(BinderoContext& context, CarBehaviourController& controller) const override
    {
        auto& smartCarManager = context.GetBean<ISmartCarManager>();
        if (auto status = smartCarManager.RemoveVehicleControl(controller.Car().status->vehicleID))
            context.GetBean<ITrafficManager>().AddVehicleControl(std::move(status));
    }
};
const AssetClass<ReturnCarToTraffic> assetClass{"ReturnCarToTraffic"};
}
