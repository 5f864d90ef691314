/*
 * Passes on the police manager's answer on whether the player is in the search radius; the car
 * that asks makes no difference.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"

namespace
{
class PlayerInPoliceSearchRadius final : public CarDecision
{
public:
    bool GetDecision(BinderoContext& context, CarBehaviourController&) const override
    {
        return context.GetBean<IPoliceManager>().PlayerInSearchRadius();
    }
};
const AssetClass<PlayerInPoliceSearchRadius> assetClass{"PlayerInPoliceSearchRadius"};
}
