#include "Bindero/Core/BinderoContext.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/SmartCars/Behaviour/Decisions/CheckValueCarDecision.h"

namespace
{
// Metres a second.
class CheckPlayerVelocityDecision final : public CheckFloatValueCarDecision
{
protected:
    float GetCheckValue(BinderoContext& context, CarBehaviourController&) const override
    {
        return context.GetBean<IPlayerManager>().GetPlayerVelocity().Length();
    }
};
const AssetClass<CheckPlayerVelocityDecision> assetClass{"CheckPlayerVelocityDecision"};
}
