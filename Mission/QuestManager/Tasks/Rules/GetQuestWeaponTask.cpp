#include "Mission/QuestManager/Helpers/QuestPlayerHelper.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// The player tries out the weapon that he was offered, if he was.
class GetQuestWeaponTask final : public InstantTask
{
private:
    void Act() override
    {
        const QuestWeaponInfo info = questReferences->Get<IQuestManager>().GetQuestInfo();
        if (!info.weaponName.empty())
            questReferences->playerHelper->EquipQuestWeapon(info.weaponName);
    }
};
static const ComponentClass<GetQuestWeaponTask> componentClass{"GetQuestWeaponTask"};
