#include "Mission/QuestManager/Tasks/Fights/NpcGeneratorTask.h"

#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/SpawnSystem/INpcGeneratorManager.h"

void NpcGeneratorTask::Check(QuestCheck& check) const
{
    check.Require(!spawnPoints.empty(), "spawnPoints", "needs a place");
    for (const Ref<SceneObject>& point : spawnPoints)
        check.Require(point.Get(), "spawnPoints", "must not be empty");
}

void NpcGeneratorTask::Describe(Fields& fields)
{
    AbstractTask::Describe(fields);
    fields("maxNpcCount", maxNpcCount)("spawnPoints", spawnPoints);
}

void NpcGeneratorTask::SetUpTask()
{
    INpcGeneratorManager& generator = questReferences->Get<INpcGeneratorManager>();
    oldMaxNpcCount = generator.MaxNpcCount();
    generator.SetMaxNpcCount(maxNpcCount);
    generator.SetSpawnPosition(spawnPoints);
    generator.Activate();
}

void NpcGeneratorTask::End()
{
    RemoveEnemies();
    UninstallTask();
    FinishTask();
}

void NpcGeneratorTask::QuestFail()
{
    UninstallTask();
    questReferences->Get<INpcGeneratorManager>().SetMaxNpcCount(oldMaxNpcCount);
    RemoveEnemies();
}

void NpcGeneratorTask::RemoveEnemies()
{
    questReferences->Get<INpcGeneratorManager>().ClearAllGeneratedNpc();
    questReferences->Get<INpcGeneratorManager>().Deactivate();
}
