#pragma once

#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/QuestManager/Tasks/TaskMarks.h"

// Sends the player to where the task is.
class PlaceTask : public AbstractTask
{
public:
    void UpdateProcess() override { way.Update(); }
    void QuestFail() override { way.Hide(); }
    void Describe(Fields& fields) override;

protected:
    void SetUpTask() override;
    void FailTask() override;

    void Arrive();
    bool IsHere(const Vector3& position) const { return Distance(position, Place()) <= radiusPointDetect; }
    bool IsPlayerHere() const { return IsPlayerNear(Place(), radiusPointDetect); }

private:
    // Set by designers
    Ref<SceneObject> reachPointPrefab; // none: the usual sign
    float radiusPointDetect = 1.0f;    // metres

    WayToPlace way;
};
