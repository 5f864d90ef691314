#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"
#include "Mission/NPC/NPCController.h"

namespace
{
// True for whatever is no gun: behaviours are built on it.
class CurrentWeaponIsRange final : public NPCDecision
{
public:
    bool GetDecision(BinderoContext&, NPCBehaviourController& controller) const override
    {
        return controller.GetNPCController().CurrentWeaponIsRanged();
    }
};
const AssetClass<CurrentWeaponIsRange> assetClass{"CurrentWeaponIsRange"};
}
