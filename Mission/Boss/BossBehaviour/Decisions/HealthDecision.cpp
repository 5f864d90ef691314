/*
 * Answers whether a boss's share of health has reached a limit.
 */
#include "Mission/Boss/BaseBossController.h"

namespace
{
class HealthDecision final : public BossDecision
{
public:
    bool GetDecision(BinderoContext&, const BaseBossController& boss) const override
    {
        const BossStatus& status = boss.GetBossStatus();
        const float health = status.currentHP / status.bossInfo->maxHealth;
        // The limit itself counts both ways: 50 of 100 gives 0.5, which passes a limit of 0.5
        // whatever isGreater says.
        return isGreater ? health >= healthProcent : health <= healthProcent;
    }

    void Describe(Fields& fields) override { fields("healthProcent", healthProcent)("isGreater", isGreater); }

private:
    float healthProcent = 0.0f; // 0 to 1
    bool isGreater = false;
};
const AssetClass<HealthDecision> assetClass{"HealthDecision"};
}
