/*
 * Answers whether the player is sought with more stars than the data sets.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"
#include "Mission/Police/IPoliceManager.h"

namespace
{
class PoliceStarsGraterThanDecision final : public NPCDecision
{
public:
    bool GetDecision(BinderoContext& context, NPCBehaviourController&) const override
    {
        // Strictly more: with 2 set, it takes 3 stars, and the default 0 means any star at all.
        return context.GetBean<IPoliceManager>().CurrentCriminalStars() > policeStars;
    }

    void Describe(Fields& fields) override { fields("policeStars", policeStars); }

private:
    int policeStars = 0;
};
const AssetClass<PoliceStarsGraterThanDecision> assetClass{"PoliceStarsGraterThanDecision"};
}
