/*
 * Answers whether the player is near enough to a boss, or far enough from it.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/Boss/BaseBossController.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
class RangeToPlayerDecision final : public BossDecision
{
public:
    bool GetDecision(BinderoContext& context, const BaseBossController& boss) const override
    {
        const float distance = Distance(context.GetBean<IPlayerManager>().GetPlayerPosition(), boss.GetBossPosition());
        // Exactly at targetRange the answer is yes both ways, so two opposite decisions with the
        // same range can both hold.
        return isGreater ? distance >= targetRange : distance <= targetRange;
    }

    void Describe(Fields& fields) override { fields("targetRange", targetRange)("isGreater", isGreater); }

private:
    float targetRange = 0.0f; // metres
    bool isGreater = false;
};
const AssetClass<RangeToPlayerDecision> assetClass{"RangeToPlayerDecision"};
}
