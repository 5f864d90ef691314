#pragma once

#include "Mission/QuestManager/Tasks/Places/PlaceTask.h"

// The player brings his vehicle here, and in one piece. If not, he gets the next one in the task before.
class DrivingTask : public PlaceTask
{
public:
    void VehicleChangeHPAction(int ownerID, int otherID, float currentHP, float maxHP) override;
    void Describe(Fields& fields) override;

private:
    int percentHPCarFail = 1; // set by designers
};
