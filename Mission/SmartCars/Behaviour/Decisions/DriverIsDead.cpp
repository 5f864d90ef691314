/*
 * Asks the car's status for a living driver and answers with the opposite; it keeps no state of
 * its own.
 */
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarStatus.h"

namespace
{
// Or nobody drives.
class DriverIsDead final : public CarDecision
{
public:
    bool GetDecision(BinderoContext&, CarBehaviourController& controller) const override
    {
        return !controller.Car().status->HasLivingDriver();
    }
};
const AssetClass<DriverIsDead> assetClass{"DriverIsDead"};
}
