#include "Bindero/Core/BinderoContext.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

namespace
{
// Whether the player is nearer.
class DistanceToPlayer final : public CarDecision
{
public:
    bool GetDecision(BinderoContext& context, CarBehaviourController& controller) const override
    {
        const Vector3 player = context.GetBean<IPlayerManager>().GetPlayerPosition();
        return Distance(player, controller.Car().presenter->GetPosition()) < distance;
    }

    void Describe(Fields& fields) override { fields("distance", distance); }

private:
    float distance = 20.0f; // metres
};
const AssetClass<DistanceToPlayer> assetClass{"DistanceToPlayer"};
}
