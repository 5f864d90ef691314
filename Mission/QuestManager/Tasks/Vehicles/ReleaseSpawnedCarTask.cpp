#include "Mission/QuestManager/Helpers/QuestVehicleHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// Gives the quest's vehicles back to the city.
class ReleaseSpawnedCarTask final : public InstantTask
{
public:
    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("groupForRemove", groupForRemove);
    }

private:
    void Act() override
    {
        std::vector<int> ids;
        questReferences->vehicleHelper->GetIdsByGroup(groupForRemove, ids);
        for (int id : ids)
            questReferences->vehicleHelper->RemoveVehicleFromQuest(id);
    }

    VehicleGroup groupForRemove = VehicleGroup::Player; // set by designers
};
static const ComponentClass<ReleaseSpawnedCarTask> componentClass{"ReleaseSpawnedCarTask"};
