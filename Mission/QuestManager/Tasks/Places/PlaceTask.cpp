#include "Mission/QuestManager/Tasks/Places/PlaceTask.h"

void PlaceTask::Describe(Fields& fields)
{
    AbstractTask::Describe(fields);
    fields("reachPointPrefab", reachPointPrefab)("radiusPointDetect", radiusPointDetect);
}

void PlaceTask::SetUpTask()
{
    way.Show(*questReferences, reachPointPrefab.Get(), Place(), Object().Rotation());
}

void PlaceTask::Arrive()
{
    way.Hide();
    FinishTask();
}

void PlaceTask::FailTask()
{
    way.Hide();
    AbstractTask::FailTask();
}
