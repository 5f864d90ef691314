#pragma once

#include "Mission/QuestManager/Helpers/QuestVehicleHelper.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/QuestManager/Tasks/TaskMarks.h"

// An AI driver against the player, with a red arrow over his car. The quest fails when the car is destroyed or taken.
// Afterwards it belongs to the city.
class EnemyCarTask : public AbstractTask
{
public:
    void QuestFail() override { LetGo(); }
    void VehicleWasDestroy(int vehicleID) override;
    void PlayerGetInVehicleQuestAction(int idCar, std::string_view carName) override;
    void Check(QuestCheck& check) const override;
    void Describe(Fields& fields) override;

protected:
    explicit EnemyCarTask(CarBehaviourType behaviour) : carBehaviourType(behaviour) {}

    void SpawnCar(std::vector<Vector3> wayPoints);

    // None when it is no longer the quest's. Shows the player where it is.
    const QuestVehicleStatus* FollowCar();

    void Win();

private:
    virtual void CarDestroyed() { FailQuest(); }
    void LetGo();

    // Set by designers
    std::string vehicleName;
    std::vector<std::string> npcNames{"NPC/DefaultNPC"};
    CarBehaviourType carBehaviourType;
    Ref<SceneObject> spawnPosition;
    float clearAreaRadius = 2.0f; // metres
    float speedLimit = -1.0f;     // metres a second; -1 for that of the vehicle

    int spawnedEnemyCarID = -1;
    VehicleArrow redArrow;
};

// The same on its way to a goal, which the player follows at the wheel.
class EnemyCarOnRouteTask : public EnemyCarTask
{
public:
    void PlayerGetOutVehicleQuestAction(const Vector3&) override { FailQuest(); }
    void Check(QuestCheck& check) const override;
    void Describe(Fields& fields) override;

protected:
    using EnemyCarTask::EnemyCarTask;

    void SetUpTask() override;
    bool HasArrived(const QuestVehicleStatus& car) const;

private:
    // Set by designers
    float reachLastPointDistance = 3.0f; // metres
    std::vector<Ref<SceneObject>> wayPoints;
};
