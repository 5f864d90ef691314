#include "Mission/QuestManager/Helpers/QuestCustomPrefabHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// Puts something into the world.
class SpawnCustomPrefabTask final : public InstantTask
{
public:
    void Check(QuestCheck& check) const override { check.Require(spawnedPrefab.Get(), "spawnedPrefab", "must be set"); }

    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("spawnedPrefab", spawnedPrefab)("spawnPosition", spawnPosition);
    }

private:
    void Act() override
    {
        const SceneObject& place = ThereOrHere(spawnPosition);
        questReferences->customPrefabHelper->SpawnCustomPrefab(*spawnedPrefab, place.Position(), place.Rotation());
    }

    // Set by designers
    Ref<SceneObject> spawnedPrefab;
    Ref<SceneObject> spawnPosition;
};
static const ComponentClass<SpawnCustomPrefabTask> componentClass{"SpawnCustomPrefabTask"};
