#include "Bindero/Core/BinderoContext.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

namespace
{
// Drives in a narrow circle until it faces the player.
class RotateToPlayer final : public CarAction
{
public:
    void DoAction(BinderoContext& context, CarBehaviourController& controller) const override
    {
        const CarContainer& car = controller.Car();
        const Vector3 way = context.GetBean<IPlayerManager>().GetPlayerPosition() - car.presenter->GetPosition();
        const Vector3 forward = car.presenter->ForwardDir();
        if (Angle(way, forward) > angle)
            car.autopilot->TakeWheel(1.0f, Cross(forward, way).y < 0.0f ? -1.0f : 1.0f);
    }

    void Describe(Fields& fields) override { fields("angle", angle); }

private:
    float angle = 10.0f; // degrees; nearer is good enough
};
const AssetClass<RotateToPlayer> assetClass{"RotateToPlayer"};
}
