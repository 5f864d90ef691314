#include "Mission/SmartCars/Behaviour/CarDecision.h"

namespace
{
// Whether all hold. Asks each of them, even after one said no, so that what they do besides is always done.
class MultiDecision final : public CarDecision
{
public:
    bool GetDecision(BinderoContext& context, CarBehaviourController& controller) const override
    {
        bool all = !decisions.empty();
        for (const CarDecision* decision : decisions)
            all &= decision->GetDecision(context, controller);
        return all;
    }

    void Describe(Fields& fields) override { fields("decisions", decisions); }

private:
    std::vector<CarDecision*> decisions;
};
const AssetClass<MultiDecision> assetClass{"MultiDecision"};
}
