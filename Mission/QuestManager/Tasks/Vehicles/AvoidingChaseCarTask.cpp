#include "Engine/Navigation/NavMesh.h"
#include "Engine/Time/Time.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/Vehicles/EnemyCarTask.h"

// Shake off a pursuer. Whoever has him close behind for too long is caught, unless he gets out to fight.
class AvoidingChaseCarTask final : public EnemyCarTask
{
public:
    AvoidingChaseCarTask() : EnemyCarTask(CarBehaviourType::QuestChaseCar) {}

    void UpdateProcess() override
    {
        const QuestVehicleStatus* car = FollowCar();
        if (!car)
            return;
        const float distance =
            Distance(questReferences->Get<IPlayerManager>().GetPlayerPosition(), car->currentPosition);
        if (distance >= avoidDistance)
            Win();
        else if (distance > minDistance || !HasCrew(*car))
            failTimer += failTimer < maxFailTime ? TimerResetCoef * Time::Delta() : 0.0f;
        else if ((failTimer -= Time::Delta()) < 0.0f)
            FailQuest();
    }

    void Describe(Fields& fields) override
    {
        EnemyCarTask::Describe(fields);
        fields("avoidDistance", avoidDistance)("minDistance", minDistance)("maxFailTime", maxFailTime);
        fields("startDistance", startDistance);
    }

private:
    static constexpr float TimerResetCoef = 5.0f; // how much faster one recovers

    bool HasCrew(const QuestVehicleStatus& car) const
    {
        std::vector<int> people;
        return questReferences->Get<ISmartCarManager>().GetChildrensIds(car.id, people);
    }

    void SetUpTask() override
    {
        failTimer = maxFailTime;
        if (startDistance > 0.0f)
        {
            const SceneObject& player = questReferences->Get<IPlayerManager>().GetPlayerTransform();
            const Vector3 ahead = player.Forward().Flat().Normalised();
            const Vector3 behind = NavMesh::MoveAlong(player.Position(), player.Position() - ahead * startDistance);
            Object().SetPose(behind + Vector3::Up * 0.3f, Quaternion::LookRotation(ahead));
        }
        SpawnCar({});
    }

    // Set by designers
    float avoidDistance = 1.0f; // metres: far enough
    float minDistance = 15.0f;  // metres: too close
    float maxFailTime = 10.0f;  // seconds
    float startDistance = 0.0f; // metres behind the player; 0 for a place of its own

    float failTimer = 0.0f;
};
static const ComponentClass<AvoidingChaseCarTask> componentClass{"AvoidingChaseCarTask"};
