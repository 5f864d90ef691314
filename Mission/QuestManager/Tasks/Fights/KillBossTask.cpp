#include "Mission/QuestManager/Helpers/QuestBossHelper.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

// Until none of the quest's bosses is left. Who dies has lost only when he is back.
class KillBossTask final : public AbstractTask
{
public:
    void BossKilledAction(int bossID) override
    {
        questReferences->bossHelper->ForgetBoss(bossID);
        if (questReferences->bossHelper->GetSpawnedQuestBossCount() == 0)
            FinishTask();
    }

    void PlayerWasDie() override {}
    void PlayerResurrect() override { FailQuest(); }
};
static const ComponentClass<KillBossTask> componentClass{"KillBossTask"};
