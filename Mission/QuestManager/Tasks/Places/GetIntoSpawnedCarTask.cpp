#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/Helpers/QuestVehicleHelper.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/QuestManager/Tasks/TaskMarks.h"
#include "Mission/TargetMark/ITargetMarkManager.h"

#include <algorithm>

// The player takes one of the quest's vehicles. An arrow floats over the first one.
class GetIntoSpawnedCarTask final : public AbstractTask
{
public:
    void UpdateProcess() override
    {
        const auto* vehicle = ids.empty() ? nullptr : questReferences->vehicleHelper->GetQuestVehicleStatusById(ids[0]);
        if (!vehicle)
            return;
        arrow.MoveTo(vehicle->currentPosition);
        questReferences->Get<ITargetMarkManager>().UpdateSetDefaultTargetPoint(vehicle->currentPosition + Vector3::Up);
    }

    void PlayerGetInVehicleQuestAction(int idCar, std::string_view) override
    {
        if (!isAnyWelcome && std::ranges::find(ids, idCar) == ids.end())
            return;
        arrow.Hide();
        FinishTask();
    }

    void QuestFail() override { arrow.Hide(); }

    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("vehicleGroup", vehicleGroup)("isAnyWelcome", isAnyWelcome);
    }

private:
    void SetUpTask() override
    {
        ids.clear();
        questReferences->vehicleHelper->GetIdsByGroup(vehicleGroup, ids);
        const auto& player = questReferences->Get<IPlayerManager>();
        if (isAnyWelcome ? player.IsPlayerCarDrive()
                         : std::ranges::any_of(ids, [&](int id) { return player.IsCarIDPlayer(id); }))
            return FinishTask(); // sits in it already
        arrow.Show(*questReferences, questReferences->greenArrowPrefab, Place());
    }

    // Set by designers
    VehicleGroup vehicleGroup = VehicleGroup::Player;
    bool isAnyWelcome = false; // another vehicle will do as well

    std::vector<int> ids;
    VehicleArrow arrow;
};
static const ComponentClass<GetIntoSpawnedCarTask> componentClass{"GetIntoSpawnedCarTask"};
