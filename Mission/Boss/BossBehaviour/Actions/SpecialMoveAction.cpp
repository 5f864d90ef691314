/*
 * Asks the boss for a special move against the player, turned down while it is busy or still
 * resting from the last one, so repeating the request in each frame is harmless.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/Boss/BaseBossController.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
class SpecialMoveAction final : public BossAction
{
public:
    void DoAction(BinderoContext& context, BaseBossController& boss) const override
    {
        boss.PerformSpecialMove(context.GetBean<IPlayerManager>().GetPlayerTransform(), specialMoveIndex);
    }

    void Describe(Fields& fields) override { fields("specialMoveIndex", specialMoveIndex); }

private:
    int specialMoveIndex = 0; // past the end is the last one
};
const AssetClass<SpecialMoveAction> assetClass{"SpecialMoveAction"};
}
