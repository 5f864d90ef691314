#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCController.h"

namespace
{
class ChangeWeaponAction final : public NPCAction
{
public:
    void DoAction(BinderoContext&, NPCBehaviourController& controller) const override
    {
        controller.GetNPCController().ChangeWeapon(needWeapon);
    }

    void Describe(Fields& fields) override { fields("needWeapon", needWeapon); }

private:
    WeaponType needWeapon = WeaponType::Melee;
};
const AssetClass<ChangeWeaponAction> assetClass{"ChangeWeaponAction"};
}
