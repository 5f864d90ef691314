#include "Mission/QuestManager/Tasks/Places/DrivingTask.h"

#include "Mission/Player/IPlayerManager.h"

void DrivingTask::VehicleChangeHPAction(int ownerID, int, float currentHP, float maxHP)
{
    if (questReferences->Get<IPlayerManager>().IsCarIDPlayer(ownerID) &&
        HealthPercentage(currentHP, maxHP) <= percentHPCarFail)
        FailTask();
}

void DrivingTask::Describe(Fields& fields)
{
    PlaceTask::Describe(fields);
    fields("percentHPCarFail", percentHPCarFail);
}
