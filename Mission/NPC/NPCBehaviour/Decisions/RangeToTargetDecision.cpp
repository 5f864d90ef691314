/*
 * Compares a character's distance to the player, its best target or its current shoot target with
 * a range from the data. TargetPoint finds the place, DistanceToTarget measures to it, and
 * GetDecision compares. A zero vector stands for a missing target on the way between them.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"
#include "Mission/NPC/NPCController.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
// Nobody is as good as near: the distance to no target is 0.
class RangeToTargetDecision final : public NPCDecision
{
public:
    NAMED_MEMBER_ENUM(TargetType, Player = 0, BestTarget = 1, SelectedShootTarget = 2)

    bool GetDecision(BinderoContext& context, NPCBehaviourController& controller) const override
    {
        const float distance = DistanceToTarget(context, controller);
        // The two forms are exact opposites, and a distance equal to the range counts as near. A
        // missing target, at 0, is thus never beyond a range of 0 or more.
        return isGreater ? distance > targetRange : distance <= targetRange;
    }

    void Describe(Fields& fields) override
    {
        fields("targetType", targetType)("targetRange", targetRange)("isGreater", isGreater)("excludeYCoord",
                                                                                             excludeYCoord);
    }

private:
    float DistanceToTarget(BinderoContext& context, NPCBehaviourController& controller) const
    {
        Vector3 target = TargetPoint(context, controller);
        Vector3 own = controller.GetNPCController().GetNPCPosition();
        // Both heights go, so that just the ground distance is left: from (0, 0, 0) to (3, 10, 4)
        // it is 5 instead of about 11.2.
        if (excludeYCoord)
            target.y = own.y = 0.0f;
        return target.IsZero() ? 0.0f : Distance(target, own);
    }

    Vector3 TargetPoint(BinderoContext& context, NPCBehaviourController& controller) const
    {
        if (targetType == TargetType::Player)
            return context.GetBean<IPlayerManager>().GetPlayerPosition();
        const SceneObject* target = targetType == TargetType::BestTarget
                                        ? context.GetBean<INPCManager>().GetBestTargetTransformForNPC(controller.ID())
                                        : controller.GetNPCController().GetShootTarget();
        // Zero is what DistanceToTarget recognises as no target.
        return target ? target->Position() : Vector3{};
    }

    TargetType targetType = TargetType::Player;
    float targetRange = 0.0f; // metres
    bool isGreater = false;
    bool excludeYCoord = false;
};
const AssetClass<RangeToTargetDecision> assetClass{"RangeToTargetDecision"};
}
