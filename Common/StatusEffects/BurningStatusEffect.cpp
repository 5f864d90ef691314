/*
 * Hurts its target with a fire hit at each tick and fills the record with the burning effect and
 * animator for the target's owner. When to tick is left to the base class, whose own Tick follows
 * the hit.
 */
#include "Common/StatusEffects/TickingStatusEffectController.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"

namespace
{
class BurningStatusEffectController final
    : public TickingStatusEffectController<BurningStatusEffectInfo, BurningStatusEffectStuff>
{
public:
    void InitStatusEffect(int targetID, int ownerID, const StatusEffectInfo& newInfo, IUniversalDialer& newDialer,
                          const Vector3& effectPos) override
    {
        TickingStatusEffectController::InitStatusEffect(targetID, ownerID, newInfo, newDialer, effectPos);
        stuff.burningVXF = info->burningVXF;
        stuff.npcFireAnimatorController = info->npcFireAnimatorController;
        stuff.effectPos = effectPos;
    }

protected:
    // The hit may kill the target, and with it end this effect.
    void Tick() override
    {
        // The target is the owner of the hit, and whoever caused the effect is the other side.
        universalDialer->Dial<IHitReceiverManager>(TargetID())
            .Hit({.ownerId = TargetID(),
                  .otherId = OwnerID(),
                  .damage = info->damagePerTic,
                  .damageType = DamageType::Fire,
                  .hitPos = stuff.effectPos});
        // RemoveStatusEffect sets isComplete while Hit is still running. The manager keeps an
        // ended controller until a later physics step, so the flag can still be read.
        if (!isComplete)
            TickingStatusEffectController::Tick();
    }
};
}

std::unique_ptr<IStatusEffectController> BurningStatusEffectInfo::GetController() const
{
    return std::make_unique<BurningStatusEffectController>();
}
