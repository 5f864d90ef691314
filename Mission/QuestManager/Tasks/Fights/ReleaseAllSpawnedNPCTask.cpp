#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// The quest's characters go.
class ReleaseAllSpawnedNPCTask final : public InstantTask
{
private:
    void Act() override { questReferences->npcHelper->RemoveAllNpcsFromQuest(); }
};
static const ComponentClass<ReleaseAllSpawnedNPCTask> componentClass{"ReleaseAllSpawnedNPCTask"};
