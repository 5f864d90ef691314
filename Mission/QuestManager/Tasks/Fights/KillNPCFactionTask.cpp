#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/QuestManager/Tasks/Fights/EnemyMarks.h"

// The player kills so many of a faction, anywhere in the city.
class KillNPCFactionTask final : public AbstractTask
{
public:
    void UpdateProcess() override { MarkEnemies(*questReferences, questReferences->npcHelper->GetNpcIds(npcFraction)); }

    void NpcKilledAction(int, int otherID, const Vector3&, FractionType fraction) override
    {
        if (fraction != npcFraction || !IsPlayer(otherID))
            return;
        SetProgress(++npcKilled, targetKillCount);
        if (npcKilled >= targetKillCount)
            FinishTask();
    }

    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("targetKillCount", targetKillCount)("npcFraction", npcFraction);
    }

private:
    void SetUpTask() override
    {
        npcKilled = 0;
        SetProgress(0, targetKillCount);
    }

    // Set by designers
    int targetKillCount = 1;
    FractionType npcFraction = FractionType::Player;

    int npcKilled = 0;
};
static const ComponentClass<KillNPCFactionTask> componentClass{"KillNPCFactionTask"};
