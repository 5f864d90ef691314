/*
 * Tells a character whom to fight hand to hand: nobody, the player or its best target. The choice
 * comes from the data, and the target is passed on as an id together with a scene object.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCBehaviour/AttackTargetType.h"
#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCController.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IWithID.h"

#include <stdexcept>

namespace
{
class SetMeleeFightAction final : public NPCAction
{
public:
    void DoAction(BinderoContext& context, NPCBehaviourController& controller) const override
    {
        NPCController& npc = controller.GetNPCController();
        switch (targetType)
        {
        case AttackTargetType::None:
            // An id of -1 with a null object stands for no target.
            return npc.SetMeleeTarget(-1, nullptr);
        case AttackTargetType::Player:
        {
            auto& player = context.GetBean<IPlayerManager>();
            return npc.SetMeleeTarget(player.GetPlayerID(), &player.GetPlayerTransform());
        }
        case AttackTargetType::ClosestEnemy:
        {
            SceneObject* target = context.GetBean<INPCManager>().GetBestTargetTransformForNPC(controller.ID());
            // The id is looked up on the object found. No object gives -1 and null; an object
            // without IWithID gives -1 but is still passed on.
            const auto* withId = target ? target->Get<IWithID>() : nullptr;
            return npc.SetMeleeTarget(withId ? withId->ID() : -1, target);
        }
        }
        // The cases above all return, so this is reached just by a value outside the enum.
        throw std::out_of_range("SetMeleeFightAction: targetType");
    }

    void Describe(Fields& fields) override { fields("targetType", targetType); }

private:
    AttackTargetType targetType = AttackTargetType::None;
};
const AssetClass<SetMeleeFightAction> assetClass{"SetMeleeFightAction"};
}
