/*
 * Answers whether INPCManager finds a best target for the character at this moment; the pointer it
 * returns turns into the answer, null meaning no.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"

namespace
{
class HaveTargetDecision final : public NPCDecision
{
public:
    bool GetDecision(BinderoContext& context, NPCBehaviourController& controller) const override
    {
        return context.GetBean<INPCManager>().GetBestTargetTransformForNPC(controller.ID());
    }
};
const AssetClass<HaveTargetDecision> assetClass{"HaveTargetDecision"};
}
