#include "Mission/SmartCars/Behaviour/CarDecision.h"

namespace
{
class AlwaysTrueDecision final : public CarDecision
{
public:
    bool GetDecision(BinderoContext&, CarBehaviourController&) const override { return true; }
};
const AssetClass<AlwaysTrueDecision> assetClass{"AlwaysTrueDecision"};
}
