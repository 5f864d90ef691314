/*
 * Asks the boss to use one of its weapons on the player, aimed at the offset the current actor
 * gives. The controller ignores the request while the boss is busy.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Boss/BaseBossController.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
class AttackPlayerAction final : public BossAction
{
public:
    void DoAction(BinderoContext& context, BaseBossController& boss) const override
    {
        boss.StartUseWeapon(context.GetBean<IPlayerManager>().GetPlayerTransform(),
                            context.GetBean<ICurrentActorProcessor>().GetNPCTargetOffset(), weaponIndex);
    }

    void Describe(Fields& fields) override { fields("weaponIndex", weaponIndex); }

private:
    // Counts in usedWeapons; past the end throws.
    int weaponIndex = 0;
};
const AssetClass<AttackPlayerAction> assetClass{"AttackPlayerAction"};
}
