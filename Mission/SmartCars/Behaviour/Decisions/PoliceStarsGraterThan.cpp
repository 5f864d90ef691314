/*
 * Compares the current criminal stars with a threshold from the asset.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"

namespace
{
class PoliceStarsGraterThan final : public CarDecision
{
public:
    bool GetDecision(BinderoContext& context, CarBehaviourController&) const override
    {
        // Strictly more: with the default of 0 one star is enough, with 2 it takes three.
        return context.GetBean<IPoliceManager>().CurrentCriminalStars() > policeStars;
    }

    void Describe(Fields& fields) override { fields("policeStars", policeStars); }

private:
    int policeStars = 0;
};
const AssetClass<PoliceStarsGraterThan> assetClass{"PoliceStarsGraterThan"};
}
