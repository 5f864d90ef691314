#include "Mission/QuestManager/Helpers/QuestPoliceHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// The police forget about the player.
class ClearCriminalTask final : public InstantTask
{
private:
    void Act() override { questReferences->policeHelper->ResetCriminal(); }
};
static const ComponentClass<ClearCriminalTask> componentClass{"ClearCriminalTask"};
