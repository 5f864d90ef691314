#include "Engine/Time/Time.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/CarContainer.h"

namespace
{
// All waits of a state begin together, when the first one is asked for.
class CarWaitTimeDecision final : public CarDecision
{
public:
    bool GetDecision(BinderoContext&, CarBehaviourController& controller) const override
    {
        if (controller.cacheFloat < 0.0)
            controller.cacheFloat = Time::Now();
        return Time::Now() - controller.cacheFloat > waitTime;
    }

    void Describe(Fields& fields) override { fields("waitTime", waitTime); }

private:
    float waitTime = 0.0f; // seconds
};
const AssetClass<CarWaitTimeDecision> assetClass{"CarWaitTimeDecision"};
}
