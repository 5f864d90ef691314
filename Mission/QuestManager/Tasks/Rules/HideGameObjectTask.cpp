#include "Mission/QuestManager/Helpers/QuestSpatialObjectHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"
#include "Mission/SpatialObjects/SpatialObject.h"

// Takes things of the location out of the way.
class HideGameObjectTask final : public InstantTask
{
public:
    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("spatialObjects", spatialObjects);
    }

private:
    void Act() override
    {
        for (const SpatialObjectData& object : spatialObjects)
            questReferences->spatialObjectHelper->EnableObjectById(object.SpatialObjectId(), false);
    }

    std::vector<SpatialObjectData> spatialObjects; // set by designers
};
static const ComponentClass<HideGameObjectTask> componentClass{"HideGameObjectTask"};
