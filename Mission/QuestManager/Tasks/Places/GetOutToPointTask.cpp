#include "Mission/QuestManager/Tasks/Places/DrivingTask.h"

// Leaves the vehicle here and nowhere else.
class GetOutToPointTask final : public DrivingTask
{
public:
    void PlayerGetOutVehicleQuestAction(const Vector3& pos) override
    {
        if (IsHere(pos))
            Arrive();
        else
            FailTask();
    }
};
static const ComponentClass<GetOutToPointTask> componentClass{"GetOutToPointTask"};
