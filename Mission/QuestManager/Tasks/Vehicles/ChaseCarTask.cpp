#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/Tasks/Vehicles/EnemyCarTask.h"

// Follow a car to its goal, neither too near nor too far behind.
class ChaseCarTask final : public EnemyCarOnRouteTask
{
public:
    ChaseCarTask() : EnemyCarOnRouteTask(CarBehaviourType::QuestChaseCar) {}

    void UpdateProcess() override
    {
        const QuestVehicleStatus* car = FollowCar();
        if (!car)
            FailQuest();
        else if (HasArrived(*car))
            Win();
        else if (!targetDistance.InRange(
                     Distance(questReferences->Get<IPlayerManager>().GetPlayerPosition(), car->currentPosition)))
            FailQuest();
    }

    void Describe(Fields& fields) override
    {
        EnemyCarOnRouteTask::Describe(fields);
        fields("targetDistance", targetDistance);
    }

private:
    RangedFloat targetDistance{1.0f, 50.0f}; // metres, set by designers
};
static const ComponentClass<ChaseCarTask> componentClass{"ChaseCarTask"};
