#include "Mission/SmartCars/Behaviour/Decisions/CheckValueCarDecision.h"
#include "Mission/SmartCars/CarContainer.h"

namespace
{
// Seconds that the car has been standing on its way.
class CheckTotalTimeStackDecision final : public CheckFloatValueCarDecision
{
protected:
    float GetCheckValue(BinderoContext&, CarBehaviourController& controller) const override
    {
        return controller.Car().autopilot->TotalStackedTime();
    }
};
const AssetClass<CheckTotalTimeStackDecision> assetClass{"CheckTotalTimeStackDecision"};
}
