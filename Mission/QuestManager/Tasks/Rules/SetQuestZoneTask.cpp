#include "Mission/QuestManager/Helpers/QuestZoneHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// The player must stay within a circle from now on.
class SetQuestZoneTask final : public InstantTask
{
public:
    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("startZonePoint", startZonePoint)("zoneRadius", zoneRadius);
    }

private:
    void Act() override
    {
        questReferences->zoneHelper->SetQuestZone(ThereOrHere(startZonePoint).Position(), zoneRadius);
    }

    // Set by designers
    Ref<SceneObject> startZonePoint;
    float zoneRadius = 0.0f; // metres
};
static const ComponentClass<SetQuestZoneTask> componentClass{"SetQuestZoneTask"};
