#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/CarContainer.h"

namespace
{
class ShootingFromGuns final : public CarAction
{
public:
    void DoAction(BinderoContext&, CarBehaviourController& controller) const override
    {
        if (auto& weapons = controller.Car().weaponController)
            weapons->Fire();
    }
};
const AssetClass<ShootingFromGuns> assetClass{"ShootingFromGuns"};
}
