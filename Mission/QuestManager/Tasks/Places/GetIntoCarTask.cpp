#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/Vehicle/VehicleInfo.h"

// The player takes any vehicle of a kind.
class GetIntoCarTask final : public AbstractTask
{
public:
    void PlayerGetInVehicleQuestAction(int, std::string_view enteredName) override
    {
        if (enteredName == carName)
            FinishTask();
    }

    void Check(QuestCheck& check) const override { check.Entry<VehicleInfo>("carName", carName); }

    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("carName", carName);
    }

private:
    std::string carName; // set by designers
};
static const ComponentClass<GetIntoCarTask> componentClass{"GetIntoCarTask"};
