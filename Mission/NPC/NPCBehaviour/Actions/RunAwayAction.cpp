/*
 * Makes a character run to a point 100 metres off, then picks another. The current point lives in
 * the controller's cacheVector, where zero means that one must be chosen. One call chooses it,
 * later calls check whether it is reached, and reaching it clears the vector for the next call.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCController.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
constexpr float RunPointDistance = 100.0f; // metres, as the next
// Being near is enough: at 4.9 metres the point counts as reached, at exactly 5 it doesn't.
constexpr float MinDistanceForNewWaypoint = 5.0f;

class RunAwayAction final : public NPCAction
{
public:
    NAMED_MEMBER_ENUM(Direction, Back = 0, Forward = 1, Right = 2, Left = 3, FromPlayer = 4)

    void DoAction(BinderoContext& context, NPCBehaviourController& controller) const override
    {
        NPCController& npc = controller.GetNPCController();
        npc.forwardInputWithoutAim = MoveInput;
        if (controller.cacheVector.IsZero())
        {
            // With FromPlayer, the player at (0, 0, 0) and the character at (3, 0, 4), the way is
            // (0.6, 0, 0.8) and the point (63, 0, 84).
            controller.cacheVector = npc.GetNPCPosition() + Way(context, npc) * RunPointDistance;
            npc.SetMovementPoint(controller.cacheVector);
        }
        else if (npc.LastWaypointReached() ||
                 Distance(npc.GetNPCPosition(), controller.cacheVector) < MinDistanceForNewWaypoint)
            controller.cacheVector = {}; // on in the same direction
    }

    void Describe(Fields& fields) override { fields("MoveInput", MoveInput)("direction", direction); }

private:
    Vector3 Way(BinderoContext& context, const NPCController& npc) const
    {
        // The other directions are relative to how the character is turned at the moment of
        // choosing.
        if (direction != Direction::FromPlayer)
            return npc.GetNPCRotation() * Ahead();
        const Vector3 away = npc.GetNPCPosition() - context.GetBean<IPlayerManager>().GetPlayerPosition();
        return away.Flat().Normalised();
    }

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
        // Serves Forward; FromPlayer doesn't get here, since Way handles it without calling Ahead.
        default:
            return Vector3::Forward;
        }
    }

    float MoveInput = 1.0f; // 1 runs
    Direction direction = Direction::Back;
};
const AssetClass<RunAwayAction> assetClass{"RunAwayAction"};
}
