#include "Mission/SmartCars/Behaviour/Decisions/CheckValueCarDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarStatus.h"

namespace
{
// As a part of its full health.
class CheckHealthDecision final : public CheckFloatValueCarDecision
{
protected:
    float GetCheckValue(BinderoContext&, CarBehaviourController& controller) const override
    {
        const VehicleStatus& status = *controller.Car().status;
        const auto most = static_cast<float>(status.info->defaultHealth);
        return most > 0.0f ? status.currentHealth / most : 0.0f;
    }
};
const AssetClass<CheckHealthDecision> assetClass{"CheckHealthDecision"};
}
