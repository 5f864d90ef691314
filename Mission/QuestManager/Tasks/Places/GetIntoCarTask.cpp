#include "Common/Database/ContentNames.h"
#include "Mission/QuestManager/Helpers/QuestVehicleHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/TargetMark/ITargetMarkManager.h"

// The player takes any vehicle of a kind. One that the quest has put there is marked.
class GetIntoCarTask final : public AbstractTask
{
public:
    void UpdateProcess() override
    {
        std::vector<int> ids;
        questReferences->vehicleHelper->GetIdsByGroup(VehicleGroup::Player, ids);
        for (int id : ids)
            questReferences->Get<ITargetMarkManager>().UpdateSetDefaultTargetPoint(
                questReferences->vehicleHelper->GetQuestVehicleStatusById(id)->currentPosition + Vector3::Up);
    }

    void PlayerGetInVehicleQuestAction(int, std::string_view enteredName) override
    {
        if (enteredName == carName)
            FinishTask();
    }

    void Check(QuestCheck& check) const override { check.RequireName("carName", carName); }

    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("carName", carName, ContentNames::Vehicle);
    }

private:
    std::string carName; // set by designers
};
static const ComponentClass<GetIntoCarTask> componentClass{"GetIntoCarTask"};
