#include "Mission/QuestManager/Helpers/QuestPlayerHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// The player has his own weapons again.
class RemoveQuestWeaponTask final : public InstantTask
{
private:
    void Act() override { questReferences->playerHelper->UnequipQuestWeapon(); }
};
static const ComponentClass<RemoveQuestWeaponTask> componentClass{"RemoveQuestWeaponTask"};
