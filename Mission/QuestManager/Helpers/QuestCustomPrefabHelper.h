#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Mission/QuestManager/Helpers/Helper.h"

// Other things that a quest puts into the world.
class QuestCustomPrefabHelper final : public Helper
{
public:
    void SpawnCustomPrefab(const SceneObject& prefab, const Vector3& position, const Quaternion& rotation);
    void RemoveSpawnedPrefabs();

    void ResetHelper() override { RemoveSpawnedPrefabs(); }

private:
    std::vector<Ref<SceneObject>> spawnedPrefabInstances;
};
