#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/QuestManager/Tasks/Fights/CollectItemTask.h"
#include "Mission/QuestManager/Tasks/Fights/EnemyMarks.h"

#include <set>

// From anybody of a faction whom the player kills or hurts.
class CollectItemFromNPCFactionTask final : public CollectItemTask
{
public:
    void UpdateProcess() override
    {
        MarkEnemies(*questReferences, questReferences->npcHelper->GetNpcIds(npcFraction));
        MarkItems();
    }

    void NpcKilledAction(int, int otherID, const Vector3& pos, FractionType fraction) override
    {
        if (DropsWhenDead() && fraction == npcFraction && IsPlayer(otherID))
            DropItem(pos);
    }

    void NPCChangeHPAction(int ownerID, int otherID, const Vector3& pos, FractionType fraction, float currentHP,
                           float maxHP) override
    {
        if (DropsWhenHurt(currentHP, maxHP) && fraction == npcFraction && IsPlayer(otherID) &&
            npcAlreadyDrop.insert(ownerID).second)
            DropItem(pos);
    }

    void Describe(Fields& fields) override
    {
        CollectItemTask::Describe(fields);
        fields("npcFraction", npcFraction);
    }

private:
    void SetUpTask() override
    {
        CollectItemTask::SetUpTask();
        npcAlreadyDrop.clear();
    }

    FractionType npcFraction = FractionType::Player; // set by designers

    std::set<int> npcAlreadyDrop; // and live
};
static const ComponentClass<CollectItemFromNPCFactionTask> componentClass{"CollectItemFromNPCFactionTask"};
