/*
 * Answers whether the current actor has a vehicle; the character that asks plays no part, so the
 * answer is common to all.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"

namespace
{
class PlayerInVehicleDecision final : public NPCDecision
{
public:
    bool GetDecision(BinderoContext& context, NPCBehaviourController&) const override
    {
        return context.GetBean<ICurrentActorProcessor>().IsCurrentActorHasVehicle();
    }
};
const AssetClass<PlayerInVehicleDecision> assetClass{"PlayerInVehicleDecision"};
}
