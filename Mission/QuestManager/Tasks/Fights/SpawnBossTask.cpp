#include "Common/Database/ContentNames.h"
#include "Mission/QuestManager/Helpers/QuestAreaCleaner.h"
#include "Mission/QuestManager/Helpers/QuestBossHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// Bosses for later tasks. Those of earlier tasks go.
class SpawnBossTask final : public InstantTask
{
public:
    struct QuestBossSpawn
    {
        std::string bossName;
        Ref<SceneObject> spawnPosition;

        void Describe(Fields& fields)
        {
            fields("BossName", bossName, ContentNames::Boss)("SpawnPosition", spawnPosition);
        }
    };

    void Check(QuestCheck& check) const override
    {
        check.Require(!spawnBosses.empty(), "spawnBosses", "needs a boss");
        for (const QuestBossSpawn& spawn : spawnBosses)
            check.RequireName("spawnBosses.BossName", spawn.bossName);
    }

    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("spawnBosses", spawnBosses)("clearAreaRadius", clearAreaRadius);
    }

private:
    void Act() override
    {
        questReferences->bossHelper->RemoveAllBossesFromQuest();
        for (const QuestBossSpawn& spawn : spawnBosses)
        {
            const SceneObject& place = ThereOrHere(spawn.spawnPosition);
            questReferences->spawnCleaner->Clear(place.Position(), clearAreaRadius);
            questReferences->bossHelper->SpawnQuestBoss(spawn.bossName, place.Position(), place.Rotation());
        }
    }

    // Set by designers
    std::vector<QuestBossSpawn> spawnBosses;
    float clearAreaRadius = 1.0f; // metres
};
static const ComponentClass<SpawnBossTask> componentClass{"SpawnBossTask"};
