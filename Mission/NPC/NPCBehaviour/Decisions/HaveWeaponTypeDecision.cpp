/*
 * Answers whether the character has a weapon of the type set in the data, whichever he holds now;
 * ChangeWeaponAction makes the same check before it switches.
 */
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"
#include "Mission/NPC/NPCController.h"

namespace
{
class HaveWeaponTypeDecision final : public NPCDecision
{
public:
    bool GetDecision(BinderoContext&, NPCBehaviourController& controller) const override
    {
        return controller.GetNPCController().IsHaveWeaponWithType(weaponType);
    }

    void Describe(Fields& fields) override { fields("weaponType", weaponType); }

private:
    WeaponType weaponType = WeaponType::Melee;
};
const AssetClass<HaveWeaponTypeDecision> assetClass{"HaveWeaponTypeDecision"};
}
