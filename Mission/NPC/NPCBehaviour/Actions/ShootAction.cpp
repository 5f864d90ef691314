/*
 * Has the character shoot at the target it already holds; choosing that target is not done here,
 * so it must be set beforehand.
 */
#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCController.h"

namespace
{
class ShootAction final : public NPCAction
{
public:
    void DoAction(BinderoContext&, NPCBehaviourController& controller) const override
    {
        controller.GetNPCController().ShootInTarget();
    }
};
const AssetClass<ShootAction> assetClass{"ShootAction"};
}
