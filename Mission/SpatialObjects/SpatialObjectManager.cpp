/*
 * Keeps the location's spatial objects in a map from ID to scene object, so that they can be
 * found, switched on or switched off by number. The map is filled from the objects which the base
 * class gathers, and an unknown ID gives null or does nothing.
 */
#include "Engine/Log/Log.h"
#include "Mission/SectorManager/HelperManager.h"
#include "Mission/SpatialObjects/ISpatialObjectManager.h"
#include "Mission/SpatialObjects/SpatialObject.h"

#include <map>

static const ComponentClass<SpatialObject> objectClass{"SpatialObject"};
static const ComponentClass<SpatialObjectHelper> helperClass{"SpatialObjectHelper"};

class SpatialObjectManager final : public HelperManager<SpatialObject>, public ISpatialObjectManager
{
public:
    SceneObject* GetSpatialObject(int id) const override
    {
        const auto found = spatialObjects.find(id);
        return found == spatialObjects.end() ? nullptr : found->second.Get();
    }

    void EnableObjectById(int id, bool status) override
    {
        if (SceneObject* object = GetSpatialObject(id))
            object->SetActive(status);
    }

protected:
    void UpdateSectorContainersHandler() override
    {
        // emplace leaves an existing entry alone, so the first object keeps the ID. Objects still
        // at NonInitializedId share one number and clash likewise.
        for (const Ref<SpatialObject>& object : AllObjects())
            if (object && !spatialObjects.emplace(object->SpatialObjectId(), &object->Object()).second)
                Log::Error("There are two spatial objects with the ID {}, the second is left out",
                           object->SpatialObjectId());
    }

private:
    std::map<int, Ref<SceneObject>> spatialObjects;
};
static const ComponentClass<SpatialObjectManager> componentClass{"SpatialObjectManager", Singleton};
