#include "Mission/QuestManager/Tasks/Vehicles/AerostatTask.h"

#include "Mission/TargetMark/ITargetMarkManager.h"
#include "Mission/TargetMark/TargetMarkInfo.h"

void AerostatTask::Describe(Fields& fields)
{
    AbstractTask::Describe(fields);
    fields("vehicleGroup", vehicleGroup);
}

void AerostatTask::SetUpTask()
{
    ids.clear();
    questReferences->vehicleHelper->GetIdsByGroup(vehicleGroup, ids);
}

const QuestVehicleStatus* AerostatTask::GetVehicle(int id) const
{
    return questReferences->vehicleHelper->GetQuestVehicleStatusById(id);
}

void AerostatTask::Mark(const QuestVehicleStatus& vehicle) const
{
    questReferences->Get<ITargetMarkManager>().SetTarget(TargetMarkType::Aerostat, vehicle.id, vehicle.currentPosition,
                                                         Vector3::Up);
}
