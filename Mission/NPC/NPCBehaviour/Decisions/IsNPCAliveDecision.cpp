/*
 * Answers whether the character still lives, by asking INPCManager with the id from the
 * controller, so the decision itself holds no state.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"

namespace
{
class IsNPCAliveDecision final : public NPCDecision
{
public:
    bool GetDecision(BinderoContext& context, NPCBehaviourController& controller) const override
    {
        return context.GetBean<INPCManager>().IsNPCAlive(controller.ID());
    }
};
const AssetClass<IsNPCAliveDecision> assetClass{"IsNPCAliveDecision"};
}
