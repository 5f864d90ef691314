#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/QuestManager/Tasks/Fights/EnemyMarks.h"

// Until none of the quest's characters is left.
class KillQuestNPCTask final : public AbstractTask
{
public:
    void UpdateProcess() override { MarkEnemies(*questReferences, questReferences->npcHelper->GetIdCache()); }

    void NpcKilledAction(int ownerID, int, const Vector3&, FractionType) override
    {
        questReferences->npcHelper->RemoveNpcFromQuest(ownerID, false);
        const int left = questReferences->npcHelper->GetSpawnedQuestNPCCount();
        SetProgress(enemyCount - left, enemyCount);
        if (left == 0)
            FinishTask();
    }

private:
    void SetUpTask() override
    {
        enemyCount = questReferences->npcHelper->GetSpawnedQuestNPCCount();
        SetProgress(0, enemyCount);
    }

    int enemyCount = 0; // at the start
};
static const ComponentClass<KillQuestNPCTask> componentClass{"KillQuestNPCTask"};
