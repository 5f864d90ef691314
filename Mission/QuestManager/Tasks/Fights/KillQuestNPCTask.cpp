#include "Mission/NPC/INPCManager.h"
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
        ShowProgress();
        if (questReferences->npcHelper->GetSpawnedQuestNPCCount() == 0)
            FinishTask();
    }

private:
    void SetUpTask() override
    {
        enemyCount = questReferences->npcHelper->GetSpawnedQuestNPCCount();
        for (int id : std::vector(questReferences->npcHelper->GetIdCache()))
            if (!questReferences->npcManagerInstance->IsNPCAlive(id)) // died in an earlier task
                questReferences->npcHelper->RemoveNpcFromQuest(id, false);
        ShowProgress();
        if (enemyCount > 0 && questReferences->npcHelper->GetSpawnedQuestNPCCount() == 0)
            FinishTask();
    }

    void ShowProgress() { SetProgress(enemyCount - questReferences->npcHelper->GetSpawnedQuestNPCCount(), enemyCount); }

    int enemyCount = 0; // at the start
};
static const ComponentClass<KillQuestNPCTask> componentClass{"KillQuestNPCTask"};
