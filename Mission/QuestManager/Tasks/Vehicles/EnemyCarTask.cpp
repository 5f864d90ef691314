#include "Mission/QuestManager/Tasks/Vehicles/EnemyCarTask.h"

#include "Common/Database/ContentNames.h"
#include "Mission/QuestManager/Helpers/QuestAreaCleaner.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/TargetMark/ITargetMarkManager.h"

#include <utility>

void EnemyCarTask::SpawnCar(std::vector<Vector3> wayPoints)
{
    LetGo();
    const SceneObject& start = ThereOrHere(spawnPosition);
    questReferences->spawnCleaner->Clear(start.Position(), clearAreaRadius);
    spawnedEnemyCarID = questReferences->vehicleHelper->SpawnQuestCarAtPosition(
        vehicleName, npcNames, carBehaviourType, start.Position(), start.Rotation(), VehicleGroup::Enemy,
        std::move(wayPoints), speedLimit);
    redArrow.Show(*questReferences, questReferences->redArrowPrefab, start.Position());
}

const QuestVehicleStatus* EnemyCarTask::FollowCar()
{
    const QuestVehicleStatus* car = questReferences->vehicleHelper->GetQuestVehicleStatusById(spawnedEnemyCarID);
    if (!car)
        return nullptr;
    redArrow.MoveTo(car->currentPosition);
    questReferences->Get<ITargetMarkManager>().UpdateSetDefaultTargetPoint(car->currentPosition + Vector3::Up);
    return car;
}

void EnemyCarTask::Win()
{
    LetGo();
    FinishTask();
}

void EnemyCarTask::LetGo()
{
    redArrow.Hide();
    if (const int id = std::exchange(spawnedEnemyCarID, -1); id != -1)
        questReferences->vehicleHelper->RemoveVehicleFromQuest(id);
}

void EnemyCarTask::VehicleWasDestroy(int vehicleID)
{
    if (vehicleID == spawnedEnemyCarID)
        CarDestroyed();
}

void EnemyCarTask::PlayerGetInVehicleQuestAction(int idCar, std::string_view)
{
    if (idCar == spawnedEnemyCarID)
        FailQuest();
}

void EnemyCarTask::Check(QuestCheck& check) const
{
    check.RequireName("vehicleName", vehicleName);
}

void EnemyCarTask::Describe(Fields& fields)
{
    AbstractTask::Describe(fields);
    fields("vehicleName", vehicleName,
           ContentNames::Vehicle)("npcNames", npcNames, ContentNames::Person)("carBehaviourType", carBehaviourType);
    fields("spawnPosition", spawnPosition)("clearAreaRadius", clearAreaRadius);
    fields("speedLimit", speedLimit);
}

// With a goal

void EnemyCarOnRouteTask::SetUpTask()
{
    std::vector<Vector3> route;
    for (const Ref<SceneObject>& point : wayPoints)
        route.push_back(point->Position());
    SpawnCar(std::move(route));
}

bool EnemyCarOnRouteTask::HasArrived(const QuestVehicleStatus& car) const
{
    return Distance(car.currentPosition, wayPoints.back()->Position()) <= reachLastPointDistance;
}

void EnemyCarOnRouteTask::Check(QuestCheck& check) const
{
    EnemyCarTask::Check(check);
    check.Require(!wayPoints.empty(), "wayPoints", "needs a place");
}

void EnemyCarOnRouteTask::Describe(Fields& fields)
{
    EnemyCarTask::Describe(fields);
    fields("reachLastPointDistance", reachLastPointDistance)("wayPoints", wayPoints);
}
