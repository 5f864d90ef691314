/*
 * Asks the water manager what kind of contact with water the car's position has, and says yes when
 * that kind is on the list from the asset.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Water/IWaterManager.h"

namespace
{
class IsInWater final : public CarDecision
{
public:
    bool GetDecision(BinderoContext& context, CarBehaviourController& controller) const override
    {
        const Vector3 position = controller.Car().presenter->GetPosition();
        const WaterInteractionType water = context.GetBean<IWaterManager>().GetWaterInteractionType(position);
        // An empty list holds no kind, so the answer is then no wherever the car is.
        return std::ranges::find(InWaterTypes, water) != InWaterTypes.end();
    }

    void Describe(Fields& fields) override { fields("InWaterTypes", InWaterTypes); }

private:
    std::vector<WaterInteractionType> InWaterTypes; // those that count
};
const AssetClass<IsInWater> assetClass{"IsInWater"};
}
