#include "Mission/QuestManager/Tasks/Vehicles/EnemyCarTask.h"

// Destroy a car before it reaches its goal.
class DestroyMoveCarTask final : public EnemyCarOnRouteTask
{
public:
    DestroyMoveCarTask() : EnemyCarOnRouteTask(CarBehaviourType::QuestWayPointsCar) {}

    void UpdateProcess() override
    {
        if (const QuestVehicleStatus* car = FollowCar(); car && HasArrived(*car))
            FailQuest();
    }

private:
    void CarDestroyed() override { Win(); }
};
static const ComponentClass<DestroyMoveCarTask> componentClass{"DestroyMoveCarTask"};
