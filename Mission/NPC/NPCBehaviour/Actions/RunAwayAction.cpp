#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCController.h"

namespace
{
constexpr float RunPointDistance = 100.0f; // metres, as the next
constexpr float MinDistanceForNewWaypoint = 5.0f;

class RunAwayAction final : public NPCAction
{
public:
    NAMED_MEMBER_ENUM(Direction, Back = 0, Forward = 1, Right = 2, Left = 3)

    void DoAction(BinderoContext&, NPCBehaviourController& controller) const override
    {
        NPCController& npc = controller.GetNPCController();
        npc.forwardInputWithoutAim = MoveInput;
        if (controller.cacheVector.IsZero())
        {
            controller.cacheVector = npc.GetNPCPosition() + npc.GetNPCRotation() * Ahead() * RunPointDistance;
            npc.SetMovementPoint(controller.cacheVector);
        }
        else if (npc.LastWaypointReached() ||
                 Distance(npc.GetNPCPosition(), controller.cacheVector) < MinDistanceForNewWaypoint)
            controller.cacheVector = {}; // on in the same direction
    }

    void Describe(Fields& fields) override { fields("MoveInput", MoveInput)("direction", direction); }

private:
    Vector3 Ahead() const
    {
        switch (direction)
        {
        case Direction::Back:
            return -Vector3::Forward;
        case Direction::Right:
            return Vector3::Right;
        case Direction::Left:
            return -Vector3::Right;
        default:
            return Vector3::Forward;
        }
    }

    float MoveInput = 1.0f; // 1 runs
    Direction direction = Direction::Back;
};
const AssetClass<RunAwayAction> assetClass{"RunAwayAction"};
}
