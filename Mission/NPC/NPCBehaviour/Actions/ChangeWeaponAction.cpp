/*
 * Switches a character to the weapon type set in the data, and leaves his weapon as it is when he
 * has none of that type.
 */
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
        // The catalogue may have lost his only one.
        if (NPCController& person = controller.GetNPCController(); person.IsHaveWeaponWithType(needWeapon))
            person.ChangeWeapon(needWeapon);
    }

    // The default, Melee, is what needWeapon holds until the data sets it.
    void Describe(Fields& fields) override { fields("needWeapon", needWeapon); }

private:
    WeaponType needWeapon = WeaponType::Melee;
};
const AssetClass<ChangeWeaponAction> assetClass{"ChangeWeaponAction"};
}
