// How a boss attacks the player, whom it lets get up first.

#include "Bindero/Core/BinderoContext.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Boss/BaseBossController.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
// Down means that the current actor is the ragdoll one; with no actor at all the cast gives null,
// which counts as not down.
bool IsPlayerDown(BinderoContext& context)
{
    return dynamic_cast<IRagdollPlayerActor*>(context.GetBean<ICurrentActorProcessor>().GetCurrentActor());
}

class AttackPlayerAction final : public BossAction
{
public:
    void DoAction(BinderoContext& context, BaseBossController& boss) const override
    {
        // A refusal needs no memory here: the action runs again in the next frame of the state. It
        // is shared by bosses, so it must hold nothing about one of them.
        if (!IsPlayerDown(context))
            boss.StartUseWeapon(context.GetBean<IPlayerManager>().GetPlayerTransform(),
                                context.GetBean<ICurrentActorProcessor>().GetNPCTargetOffset(), weaponIndex);
    }

    void Describe(Fields& fields) override { fields("weaponIndex", weaponIndex); }

private:
    // Counts in the boss's usedWeapons, whose order MakeWeapons keeps. Past the end throws.
    int weaponIndex = 0;
};
const AssetClass<AttackPlayerAction> attackClass{"AttackPlayerAction"};

class SpecialMoveAction final : public BossAction
{
public:
    void DoAction(BinderoContext& context, BaseBossController& boss) const override
    {
        // Left out while he is down, as with attacks.
        if (!IsPlayerDown(context))
            boss.PerformSpecialMove(context.GetBean<IPlayerManager>().GetPlayerTransform(), specialMoveIndex);
    }

    void Describe(Fields& fields) override { fields("specialMoveIndex", specialMoveIndex); }

private:
    int specialMoveIndex = 0; // past the end is the last one
};
const AssetClass<SpecialMoveAction> specialMoveClass{"SpecialMoveAction"};
}
