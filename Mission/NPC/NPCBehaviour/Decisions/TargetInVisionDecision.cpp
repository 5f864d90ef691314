/*
 * Answers whether a character sees its shoot target or the best target of the moment. The first is
 * what was set on it earlier, the second is searched for at each call and isn't stored as its
 * shoot target here.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"
#include "Mission/NPC/NPCController.h"

namespace
{
class TargetInVisionDecision final : public NPCDecision
{
public:
    NAMED_MEMBER_ENUM(TargetType, ShootTarget = 0, BestTarget = 1)

    bool GetDecision(BinderoContext& context, NPCBehaviourController& controller) const override
    {
        NPCController& npc = controller.GetNPCController();
        if (targetType == TargetType::ShootTarget)
            return npc.IsShootTargetInVision();
        Vector3 offset;
        // The search fills in offset, so it must come before the check of vision that uses it.
        SceneObject* target = context.GetBean<INPCManager>().GetBestTargetTransformForNPC(controller.ID(), offset);
        return npc.IsTargetInVision(target, offset);
    }

    void Describe(Fields& fields) override { fields("targetType", targetType); }

private:
    TargetType targetType = TargetType::ShootTarget;
};
const AssetClass<TargetInVisionDecision> assetClass{"TargetInVisionDecision"};
}
