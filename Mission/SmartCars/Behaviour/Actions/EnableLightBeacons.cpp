#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/BeaconLights.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

namespace
{
class EnableLightBeacons final : public CarAction
{
public:
    void DoAction(BinderoContext&, CarBehaviourController& controller) const override
    {
        if (BeaconLights* lights = controller.Car().presenter->GetVehicleBeaconLights())
            lights->Object().SetActive(isActivation);
    }

    void Describe(Fields& fields) override { fields("isActivation", isActivation); }

private:
    bool isActivation = true;
};
const AssetClass<EnableLightBeacons> assetClass{"EnableLightBeacons"};
}
