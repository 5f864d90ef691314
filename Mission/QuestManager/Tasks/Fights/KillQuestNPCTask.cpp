#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/QuestManager/Tasks/Fights/EnemyMarks.h"

// Until none of the quest's characters is left.
class KillQuestNPCTask final : public AbstractTask
{
public:
    void UpdateProcess() override
    {
        MarkEnemies(*questReferences, questReferences->npcHelper->GetIdCache());
        if (const int id = questReferences->npcHelper->FindLost(); id != -1)
            Lose(id);
    }

    void NpcKilledAction(int ownerID, int, const Vector3&, FractionType) override { Lose(ownerID); }

private:
    void Lose(int id)
    {
        questReferences->npcHelper->RemoveNpcFromQuest(id, false);
        ShowProgress();
        if (questReferences->npcHelper->GetSpawnedQuestNPCCount() == 0)
            FinishTask();
    }

    void SetUpTask() override
    {
        enemyCount = questReferences->npcHelper->GetSpawnedQuestNPCCount();
        for (int id; (id = questReferences->npcHelper->FindLost()) != -1;) // in an earlier task
            questReferences->npcHelper->RemoveNpcFromQuest(id, false);
        ShowProgress();
        if (enemyCount > 0 && questReferences->npcHelper->GetSpawnedQuestNPCCount() == 0)
            FinishTask();
    }

    void ShowProgress() { SetProgress(enemyCount - questReferences->npcHelper->GetSpawnedQuestNPCCount(), enemyCount); }

    int enemyCount = 0; // at the start
};
static const ComponentClass<KillQuestNPCTask> componentClass{"KillQuestNPCTask"};
