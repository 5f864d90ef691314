#include "Mission/QuestManager/Helpers/QuestZoneHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// The player may go where he likes again.
class RemoveQuestZoneTask final : public InstantTask
{
private:
    void Act() override { questReferences->zoneHelper->RemoveQuestZone(); }
};
static const ComponentClass<RemoveQuestZoneTask> componentClass{"RemoveQuestZoneTask"};
