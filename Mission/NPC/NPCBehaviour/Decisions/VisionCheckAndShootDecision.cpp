/*
 * Joins a question with a deed: asking it can fire a shot.
 */
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"
#include "Mission/NPC/NPCController.h"

namespace
{
// Shoots when it sees the target.
class VisionCheckAndShootDecision final : public NPCDecision
{
public:
    bool GetDecision(BinderoContext&, NPCBehaviourController& controller) const override
    {
        NPCController& npc = controller.GetNPCController();
        if (!npc.IsShootTargetInVision())
            return false;
        // Comes after the check of vision, so a yes means that the order to shoot was given, and a
        // no that it wasn't.
        npc.ShootInTarget();
        return true;
    }
};
const AssetClass<VisionCheckAndShootDecision> assetClass{"VisionCheckAndShootDecision"};
}
