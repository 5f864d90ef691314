#pragma once

#include "Mission/QuestManager/Helpers/QuestVehicleHelper.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

// The player hangs the quest's vehicles from balloons.
class AerostatTask : public AbstractTask
{
public:
    void Describe(Fields& fields) override;

protected:
    void SetUpTask() override;

    // None when it is no longer the quest's.
    const QuestVehicleStatus* GetVehicle(int id) const;

    void Mark(const QuestVehicleStatus& vehicle) const;

    std::vector<int> ids;

private:
    VehicleGroup vehicleGroup = VehicleGroup::Player; // set by designers
};
