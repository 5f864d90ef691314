#include "Engine/Objects/SceneObject.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/Fights/CollectItemTask.h"
#include "Mission/QuestManager/Tasks/Fights/EnemyMarks.h"

// From the quest's characters. Who has dropped his item belongs to the city.
class CollectItemFromCustomNPCTask final : public CollectItemTask
{
public:
    void Check(QuestCheck& check) const override
    {
        CollectItemTask::Check(check);
        check.Require(TargetCount() <= check.enemies, "targetPickupCount", "is more than those who have one");
    }

    void UpdateProcess() override
    {
        DropOfLost();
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
    // Somebody may have died before the task began, or at one blow instead of being hurt.
    void DropOfLost()
    {
        const int id = questReferences->npcHelper->FindLost();
        if (id == -1)
            return;
        const SceneObject* body = questReferences->npcHelper->GetTargetNpcTransform(id);
        Drop(id, body ? body->Position() : questReferences->Get<IPlayerManager>().GetPlayerPosition());
    }

    void Drop(int id, const Vector3& position)
    {
        if (questReferences->npcHelper->RemoveNpcFromQuest(id, false))
            DropItem(position);
    }
};
static const ComponentClass<CollectItemFromCustomNPCTask> componentClass{"CollectItemFromCustomNPCTask"};
