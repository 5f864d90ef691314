/*
 * A car action, defined as an asset, that puts a car on the map. Each run checks for a living
 * driver and then passes the chosen icon with the car's present position and rotation to the map
 * manager.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Common/Map/IMapManager.h"
#include "Common/Map/MapIconType.h"
#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

namespace
{
// While somebody drives it.
class DrawCarMapIcon final : public CarAction
{
public:
    void DoAction(BinderoContext& context, CarBehaviourController& controller) const override
    {
        const CarContainer& car = controller.Car();
        // Without a living driver nothing is sent to the map in this run.
        if (!car.status->HasLivingDriver())
            return;
        context.GetBean<IMapManager>().SetMapIcon(car.status->vehicleID, mapIcon, car.presenter->GetPosition(),
                                                  car.presenter->GetRotation());
    }

    void Describe(Fields& fields) override { fields("mapIcon", mapIcon); }

private:
    MapIconType mapIcon = MapIconType::None;
};
const AssetClass<DrawCarMapIcon> assetClass{"DrawCarMapIcon"};
}
