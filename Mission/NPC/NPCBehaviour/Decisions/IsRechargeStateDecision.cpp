/*
 * Answers whether the character is recharging, as its NPCController reports it at the time of
 * asking; nothing is stored here.
 */
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"
#include "Mission/NPC/NPCController.h"

namespace
{
class IsRechargeStateDecision final : public NPCDecision
{
public:
    bool GetDecision(BinderoContext&, NPCBehaviourController& controller) const override
    {
        return controller.GetNPCController().IsRechargeState();
    }
};
const AssetClass<IsRechargeStateDecision> assetClass{"IsRechargeStateDecision"};
}
