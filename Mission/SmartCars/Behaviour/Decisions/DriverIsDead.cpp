#include "Mission/NPC/NPCStatus.h"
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
        const auto& crew = controller.Car().status->npcStatus;
        return crew.empty() || !crew[0] || crew[0]->isDead;
    }
};
const AssetClass<DriverIsDead> assetClass{"DriverIsDead"};
}
