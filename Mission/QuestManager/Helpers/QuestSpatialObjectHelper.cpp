#include "Mission/QuestManager/Helpers/QuestSpatialObjectHelper.h"

#include "Engine/Objects/SceneObject.h"
#include "Mission/SpatialObjects/ISpatialObjectManager.h"

#include <utility>

void QuestSpatialObjectHelper::EnableObjectById(int id, bool status)
{
    if (const SceneObject* object = questReferences->spatialObjectManagerInstance->GetSpatialObject(id))
        defaultValues.emplace(id, object->IsActive());
    questReferences->spatialObjectManagerInstance->EnableObjectById(id, status);
}

void QuestSpatialObjectHelper::ResetHelper()
{
    for (const auto& [id, status] : std::exchange(defaultValues, {}))
        questReferences->spatialObjectManagerInstance->EnableObjectById(id, status);
}
