/*
 * Passes the order to box on to the character's NPCController; the action has no settings and
 * keeps nothing between calls.
 */
#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCController.h"

namespace
{
// Boxes until the next order to move.
class MeleeFight final : public NPCAction
{
public:
    void DoAction(BinderoContext&, NPCBehaviourController& controller) const override
    {
        controller.GetNPCController().MeleeFight();
    }
};
const AssetClass<MeleeFight> assetClass{"MeleeFight"};
}
