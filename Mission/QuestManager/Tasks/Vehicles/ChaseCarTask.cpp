#include "Engine/Time/Time.h"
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
        if (!car || HasGivenUp(car->currentPosition))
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
    void SetUpTask() override
    {
        standingTime = 0.0f;
        EnemyCarOnRouteTask::SetUpTask();
    }

    // Such as a motorbike whose rider was knocked off. Out of a jam it finds its way sooner.
    bool HasGivenUp(const Vector3& place)
    {
        constexpr float patience = 20.0f; // seconds
        standingTime += Time::Delta();
        if (Distance(place.Flat(), lastPlace.Flat()) > 1.0f) // on a balloon it bobs
        {
            lastPlace = place;
            standingTime = 0.0f;
        }
        return standingTime > patience;
    }

    float standingTime = 0.0f; // seconds
    Vector3 lastPlace;

    RangedFloat targetDistance{1.0f, 50.0f}; // metres, set by designers
};
static const ComponentClass<ChaseCarTask> componentClass{"ChaseCarTask"};
