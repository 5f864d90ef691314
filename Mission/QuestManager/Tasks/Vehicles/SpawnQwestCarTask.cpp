#include "Common/Database/ContentNames.h"
#include "Mission/QuestManager/Helpers/QuestAreaCleaner.h"
#include "Mission/QuestManager/Helpers/QuestVehicleHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// A vehicle for later tasks.
class SpawnQwestCarTask final : public InstantTask
{
public:
    void Check(QuestCheck& check) const override { check.RequireName("vehicleName", vehicleName); }

    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("vehicleGroup", vehicleGroup)("failQuestIfDestroy", failQuestIfDestroy)("vehicleName", vehicleName,
                                                                                       ContentNames::Vehicle);
        fields("carBehaviourType", carBehaviourType)("npcNames", npcNames, ContentNames::Person)("spawnPosition",
                                                                                                 spawnPosition);
        fields("clearAreaRadius", clearAreaRadius);
    }

private:
    void Act() override
    {
        const SceneObject& place = ThereOrHere(spawnPosition);
        questReferences->spawnCleaner->Clear(place.Position(), clearAreaRadius);
        QuestVehicleHelper& vehicles = *questReferences->vehicleHelper;
        const int id = vehicles.SpawnQuestCarAtPosition(vehicleName, npcNames, carBehaviourType, place.Position(),
                                                        place.Rotation(), vehicleGroup, {}, -1.0f);
        if (QuestVehicleStatus* vehicle = vehicles.GetQuestVehicleStatusById(id))
            vehicle->failQuestIfDestroyed = failQuestIfDestroy;
    }

    // Set by designers
    VehicleGroup vehicleGroup = VehicleGroup::Player;
    bool failQuestIfDestroy = true;
    std::string vehicleName;
    CarBehaviourType carBehaviourType = CarBehaviourType::CowardCar;
    std::vector<std::string> npcNames;
    Ref<SceneObject> spawnPosition;
    float clearAreaRadius = 2.0f; // metres
};
static const ComponentClass<SpawnQwestCarTask> componentClass{"SpawnQwestCarTask"};
