/*
 * A car action, defined as an asset, that wears the controller's car down by a set amount each
 * time it runs.
 */
#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarStatus.h"

namespace
{
class DamageCar final : public CarAction
{
public:
    void DoAction(BinderoContext&, CarBehaviourController& controller) const override
    {
        VehicleStatus& status = *controller.Car().status;
        // A dead car takes no more wear.
        if (!status.isDead)
            status.Wear(damage);
    }

    void Describe(Fields& fields) override { fields("damage", damage); }

private:
    float damage = 0.0f; // a frame; the next hit finishes the car off
};
const AssetClass<DamageCar> assetClass{"DamageCar"};
}
