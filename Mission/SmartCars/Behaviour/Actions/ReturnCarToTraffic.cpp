#include "Bindero/Core/BinderoContext.h"
#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

namespace
{
// Joins the traffic on a lane and along it. Whoever stands elsewhere drives there first, or is gone when nobody looks.
class ReturnCarToTraffic final : public CarAction
{
public:
    void DoAction(BinderoContext& context, CarBehaviourController& controller) const override
    {
        auto& smartCarManager = context.GetBean<ISmartCarManager>();
        auto& trafficManager = context.GetBean<ITrafficManager>();
        const CarContainer& car = controller.Car();
        const Vector3 position = car.presenter->GetPosition();
        const Vector3 forward = car.presenter->ForwardDir();
        const int id = car.ID();
        if (trafficManager.IsOnLane(position, forward))
        {
            car.status->roadPointForReturnToTraffic = nullptr;
            trafficManager.AddVehicleControl(smartCarManager.RemoveVehicleControl(id));
        }
        else if (car.status->removableInactiveSector && !trafficManager.IsInSight(position, forward))
            smartCarManager.ForcedRemoveObjectByID(id);
        else
            smartCarManager.SetCarBehaviour(id, CarBehaviourType::ReturnToTraffic);
    }
};
const AssetClass<ReturnCarToTraffic> assetClass{"ReturnCarToTraffic"};
}
