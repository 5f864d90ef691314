/*
 * Tells a character whom to shoot at: nobody, the player or its best target. The target goes to
 * SetShootTarget as a scene object with an offset, which comes from the player's manager or from
 * the search for the best target.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCBehaviour/AttackTargetType.h"
#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCController.h"
#include "Mission/Player/IPlayerManager.h"

#include <stdexcept>

namespace
{
class SetShootTargetAction final : public NPCAction
{
public:
    void DoAction(BinderoContext& context, NPCBehaviourController& controller) const override
    {
        NPCController& npc = controller.GetNPCController();
        Vector3 offset;
        switch (targetType)
        {
        case AttackTargetType::None:
            return npc.SetShootTarget(nullptr, {});
        case AttackTargetType::Player:
        {
            auto& player = context.GetBean<IPlayerManager>();
            return npc.SetShootTarget(&player.GetPlayerTransform(), player.GetNPCTargetOffset());
        }
        case AttackTargetType::ClosestEnemy:
        {
            // A statement of its own, because the search fills in offset and must be done before
            // offset is read in the next call.
            SceneObject* target = context.GetBean<INPCManager>().GetBestTargetTransformForNPC(controller.ID(), offset);
            return npc.SetShootTarget(target, offset);
        }
        }
        // Reached just by a value outside the enum, as the cases above all return.
        throw std::out_of_range("SetShootTargetAction: targetType");
    }

    void Describe(Fields& fields) override { fields("targetType", targetType); }

private:
    AttackTargetType targetType = AttackTargetType::None;
};
const AssetClass<SetShootTargetAction> assetClass{"SetShootTargetAction"};
}
