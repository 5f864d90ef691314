#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarStatus.h"

namespace
{
class CheckDriverFractionDecision final : public CarDecision
{
public:
    bool GetDecision(BinderoContext&, CarBehaviourController& controller) const override
    {
        const auto& crew = controller.Car().status->npcStatus;
        return !crew.empty() && crew[0] && crew[0]->npcInfo->fraction == targetFraction;
    }

    void Describe(Fields& fields) override { fields("targetFraction", targetFraction); }

private:
    FractionType targetFraction = FractionType::Player;
};
const AssetClass<CheckDriverFractionDecision> assetClass{"CheckDriverFractionDecision"};
}
