/*
 * Chooses one dance at random when the effect begins and puts it in the record for the target's
 * owner, with the force for vehicles. The rest is left to the ticking base class.
 */
#include "Common/StatusEffects/TickingStatusEffectController.h"
#include "Engine/Maths/Random.h"

namespace
{
class DanceStatusEffectController final
    : public TickingStatusEffectController<DanceStatusEffectInfo, DanceStatusEffectStuff>
{
public:
    void InitStatusEffect(int targetID, int ownerID, const StatusEffectInfo& newInfo, IUniversalDialer& newDialer,
                          const Vector3& effectPos) override
    {
        TickingStatusEffectController::InitStatusEffect(targetID, ownerID, newInfo, newDialer, effectPos);
        stuff.forceForVehicle = info->vehicleForce;
        // The choice holds for the whole effect. An empty list leaves the record without a dance
        // from here.
        if (const auto& dances = info->npcDanceAnimatorControllers; !dances.empty())
            stuff.currentAnimatorOverrideController = dances[Random::Range(0, static_cast<int>(dances.size()))];
    }
};
}

std::unique_ptr<IStatusEffectController> DanceStatusEffectInfo::GetController() const
{
    return std::make_unique<DanceStatusEffectController>();
}
