#include "Mission/QuestManager/Helpers/QuestSpatialObjectHelper.h"

#include "Engine/Log/Log.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/SpatialObjects/ISpatialObjectManager.h"

#include <utility>

void QuestSpatialObjectHelper::EnableObjectById(int id, bool status)
{
    const SceneObject* object = questReferences->Get<ISpatialObjectManager>().GetSpatialObject(id);
    if (!object)
        return Log::Error("A quest names the spatial object {}, which this location doesn't have", id);
    defaultValues.emplace(id, object->IsActive());
    questReferences->Get<ISpatialObjectManager>().EnableObjectById(id, status);
}

void QuestSpatialObjectHelper::ResetHelper()
{
    for (const auto& [id, status] : std::exchange(defaultValues, {}))
        questReferences->Get<ISpatialObjectManager>().EnableObjectById(id, status);
}
