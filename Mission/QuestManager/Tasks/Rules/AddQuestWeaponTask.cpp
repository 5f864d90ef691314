#include "Common/Database/ContentNames.h"
#include "Mission/QuestManager/Helpers/QuestPlayerHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// The player has this weapon and no other, with infinite ammunition.
class AddQuestWeaponTask final : public InstantTask
{
public:
    void Check(QuestCheck& check) const override { check.RequireName("questWeaponName", questWeaponName); }

    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("questWeaponName", questWeaponName, ContentNames::Weapon);
    }

private:
    void Act() override { questReferences->playerHelper->EquipQuestWeapon(questWeaponName); }

    std::string questWeaponName; // set by designers
};
static const ComponentClass<AddQuestWeaponTask> componentClass{"AddQuestWeaponTask"};
