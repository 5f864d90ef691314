#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/QuestManager/Tasks/Fights/CollectItemTask.h"
#include "Mission/QuestManager/Tasks/Fights/EnemyMarks.h"

// From the quest's characters. Who has dropped his item belongs to the city.
class CollectItemFromCustomNPCTask final : public CollectItemTask
{
public:
    void UpdateProcess() override
    {
        MarkEnemies(*questReferences, questReferences->npcHelper->GetIdCache());
        MarkItems();
    }

    void NpcKilledAction(int ownerID, int, const Vector3& pos, FractionType) override
    {
        if (DropsWhenDead())
            Drop(ownerID, pos);
    }

    void NPCChangeHPAction(int ownerID, int, const Vector3& pos, FractionType, float currentHP, float maxHP) override
    {
        if (DropsWhenHurt(currentHP, maxHP))
            Drop(ownerID, pos);
    }

private:
    void Drop(int id, const Vector3& position)
    {
        if (questReferences->npcHelper->RemoveNpcFromQuest(id, false))
            DropItem(position);
    }
};
static const ComponentClass<CollectItemFromCustomNPCTask> componentClass{"CollectItemFromCustomNPCTask"};
