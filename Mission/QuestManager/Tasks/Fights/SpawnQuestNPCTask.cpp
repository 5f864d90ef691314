#include "Common/Database/ContentNames.h"
#include "Mission/QuestManager/Helpers/QuestAreaCleaner.h"
#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// Somebody for later tasks. Those of earlier tasks go.
class SpawnQuestNPCTask final : public InstantTask
{
public:
    struct QwestNPCSpawn
    {
        std::string npcName;
        Ref<SceneObject> spawnPosition;
        NPCBehaviourType behaviourType = NPCBehaviourType::Running;

        void Describe(Fields& fields)
        {
            fields("NPCName", npcName, ContentNames::Person)("SpawnPosition", spawnPosition)("BehaviourType",
                                                                                             behaviourType);
        }
    };

    void Check(QuestCheck& check) const override
    {
        check.Require(!spawnsNPC.empty(), "spawnsNPC", "needs somebody");
        for (const QwestNPCSpawn& spawn : spawnsNPC)
            check.RequireName("spawnsNPC.NPCName", spawn.npcName);
        check.enemies = static_cast<int>(spawnsNPC.size());
    }

    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("spawnsNPC", spawnsNPC)("clearAreaRadius", clearAreaRadius);
    }

private:
    void Act() override
    {
        questReferences->npcHelper->RemoveAllNpcsFromQuest();
        for (const QwestNPCSpawn& spawn : spawnsNPC)
        {
            const SceneObject& place = ThereOrHere(spawn.spawnPosition);
            questReferences->spawnCleaner->Clear(place.Position(), clearAreaRadius);
            questReferences->npcHelper->SpawnQuestNPC(spawn.npcName, place.Position(), place.Rotation(),
                                                      spawn.behaviourType);
        }
    }

    // Set by designers
    std::vector<QwestNPCSpawn> spawnsNPC;
    float clearAreaRadius = 1.0f; // metres
};
static const ComponentClass<SpawnQuestNPCTask> componentClass{"SpawnQuestNPCTask"};
