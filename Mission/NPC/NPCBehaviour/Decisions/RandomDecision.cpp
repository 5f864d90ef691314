/*
 * Answers by chance, with a new draw at each call: for an even draw, a range from 0.2 to 0.5 says
 * yes about three times in ten.
 */
#include "Engine/Data/FieldTypes.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"

namespace
{
class RandomDecision final : public NPCDecision
{
public:
    bool GetDecision(BinderoContext&, NPCBehaviourController&) const override
    {
        return minMaxRandom.InRange(Random::Value());
    }

    void Describe(Fields& fields) override { fields("minMaxRandom", minMaxRandom); }

private:
    RangedFloat minMaxRandom = {0.0f, 1.0f}; // of a draw from 0 to 1
};
const AssetClass<RandomDecision> assetClass{"RandomDecision"};
}
