/*
 * Sets a character's current map icon, either to a fixed one from the data or to the one
 * INPCManager gives for its id.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Common/Map/MapIconType.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCController.h"

namespace
{
class DrawMapIcon final : public NPCAction
{
public:
    NAMED_MEMBER_ENUM(SelectIconType, Prefered = 0, Selected = 1)

    void DoAction(BinderoContext& context, NPCBehaviourController& controller) const override
    {
        // mapIcon counts just for Selected; Prefered ignores it and asks the manager. Selected
        // with mapIcon left at its default writes MapIconType::None.
        controller.GetNPCController().currentMapIcon =
            selectIconType == SelectIconType::Selected
                ? mapIcon
                : context.GetBean<INPCManager>().GetMapIconTypeForNPC(controller.ID());
    }

    void Describe(Fields& fields) override { fields("selectIconType", selectIconType)("mapIcon", mapIcon); }

private:
    SelectIconType selectIconType = SelectIconType::Prefered;
    MapIconType mapIcon = MapIconType::None;
};
const AssetClass<DrawMapIcon> assetClass{"DrawMapIcon"};
}
