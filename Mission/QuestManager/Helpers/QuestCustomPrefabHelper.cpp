#include "Mission/QuestManager/Helpers/QuestCustomPrefabHelper.h"

#include "Common/Pool/IPoolManager.h"

#include <utility>

void QuestCustomPrefabHelper::SpawnCustomPrefab(const SceneObject& prefab, const Vector3& position,
                                                const Quaternion& rotation)
{
    spawnedPrefabInstances.push_back(&questReferences->Get<IPoolManager>().GetFromPool(prefab, position, rotation));
}

void QuestCustomPrefabHelper::RemoveSpawnedPrefabs()
{
    for (const Ref<SceneObject>& object : std::exchange(spawnedPrefabInstances, {}))
        questReferences->Get<IPoolManager>().ReturnToPool(object.Get());
}
