#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/Tasks/Places/DrivingTask.h"

// Arrives at the wheel.
class DriveToPointTask final : public DrivingTask
{
public:
    void UpdateProcess() override
    {
        DrivingTask::UpdateProcess();
        if (questReferences->Get<IPlayerManager>().IsPlayerCarDrive() && IsPlayerHere())
            Arrive();
    }

    void PlayerGetOutVehicleQuestAction(const Vector3&) override { FailTask(); }

private:
    void SetUpTask() override
    {
        if (questReferences->Get<IPlayerManager>().IsPlayerCarDrive())
            DrivingTask::SetUpTask();
        else
            FailTask();
    }
};
static const ComponentClass<DriveToPointTask> componentClass{"DriveToPointTask"};
