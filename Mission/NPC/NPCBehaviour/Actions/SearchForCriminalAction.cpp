#include "Bindero/Core/BinderoContext.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCController.h"
#include "Mission/Police/IPoliceManager.h"

namespace
{
// Policemen run about where the player is sought, each to a place of his own, and on to the next one. Others stand.
class SearchForCriminalAction final : public NPCAction
{
public:
    void DoAction(BinderoContext& context, NPCBehaviourController& controller) const override
    {
        const auto& police = context.GetBean<IPoliceManager>();
        if (police.CurrentCriminalStars() == 0 || !police.IsIDCop(controller.ID()))
            return controller.GetNPCController().SetMovementPoint({});
        NPCController& npc = controller.GetNPCController();
        npc.forwardInputWithoutAim = 1.0f;
        Vector3 place = police.SearchCriminalPosition();
        if (Distance(npc.GetNPCPosition(), place) < 2.0f * radius)
            place = place + OwnPlace(controller.ID());
        npc.SetMovementPoint(place);
    }

    void Describe(Fields& fields) override { fields("radius", radius)("secondsAtPlace", secondsAtPlace); }

private:
    Vector3 OwnPlace(int id) const
    {
        constexpr float golden = 137.5f; // degrees, so that no two are near each other
        const auto visit = static_cast<float>(static_cast<int>(Time::Now() / secondsAtPlace) + id);
        return Quaternion::Euler(0.0f, golden * visit, 0.0f) * Vector3{0.0f, 0.0f, radius};
    }

    float radius = 18.0f; // metres
    float secondsAtPlace = 12.0f;
};
const AssetClass<SearchForCriminalAction> assetClass{"SearchForCriminalAction"};
}
