/*
 * Sends a character after the player or after its best target. The target's position is read anew
 * at each call, so repeated calls follow a moving one.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCController.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
class ChaseAction final : public NPCAction
{
public:
    NAMED_MEMBER_ENUM(ChaseTargetType, Player = 0, ClosestEnemy = 1)

    void DoAction(BinderoContext& context, NPCBehaviourController& controller) const override
    {
        NPCController& npc = controller.GetNPCController();
        // Set ahead of the branch, because the player's case returns early and needs it as well.
        npc.forwardInputWithoutAim = MoveInput;
        if (targetType == ChaseTargetType::Player)
            return npc.SetMovementPoint(context.GetBean<IPlayerManager>().GetPlayerPosition());
        const SceneObject* target = context.GetBean<INPCManager>().GetBestTargetTransformForNPC(controller.ID());
        // Without a target the character's own position becomes the goal, so an older movement
        // point doesn't stay in force.
        npc.SetMovementPoint(target ? target->Position() : npc.GetNPCPosition());
    }

    void Describe(Fields& fields) override { fields("targetType", targetType)("MoveInput", MoveInput); }

private:
    ChaseTargetType targetType = ChaseTargetType::Player;
    float MoveInput = 1.0f; // 1 runs
};
const AssetClass<ChaseAction> assetClass{"ChaseAction"};
}
