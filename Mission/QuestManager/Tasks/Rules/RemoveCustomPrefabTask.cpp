#include "Mission/QuestManager/Helpers/QuestCustomPrefabHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// Takes away what the quest has put into the world.
class RemoveCustomPrefabTask final : public InstantTask
{
private:
    void Act() override { questReferences->customPrefabHelper->RemoveSpawnedPrefabs(); }
};
static const ComponentClass<RemoveCustomPrefabTask> componentClass{"RemoveCustomPrefabTask"};
