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
        const Vector3 way =
            context.GetBean<IPlayerManager>().GetPlayerPosition() - controller.Car().presenter->GetPosition();
        return (isLevel ? way.Flat() : way).Length() < distance;
    }

    void Describe(Fields& fields) override { fields("distance", distance)("isLevel", isLevel); }

private:
    float distance = 20.0f; // metres
    bool isLevel = false;   // as on a map: someone on the roof above is near
};
const AssetClass<DistanceToPlayer> assetClass{"DistanceToPlayer"};
}
