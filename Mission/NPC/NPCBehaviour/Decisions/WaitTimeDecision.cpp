#include "Engine/Time/Time.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"

namespace
{
// All waits of a state begin together, when the first one is asked for.
class WaitTimeDecision final : public NPCDecision
{
public:
    bool GetDecision(BinderoContext&, NPCBehaviourController& controller) const override
    {
        if (controller.waitTimeFloat < 0.0)
            controller.waitTimeFloat = Time::Now();
        return waitTime < Time::Now() - controller.waitTimeFloat;
    }

    void Describe(Fields& fields) override { fields("waitTime", waitTime); }

private:
    float waitTime = 2.0f; // seconds
};
const AssetClass<WaitTimeDecision> assetClass{"WaitTimeDecision"};
}
