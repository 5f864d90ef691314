#include "Mission/QuestManager/Helpers/QuestPlayerHelper.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

// Takes the player elsewhere at once.
class TeleportPlayerToPositionTask final : public AbstractTask
{
public:
    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("teleportPosition", teleportPosition)("forceTeleport", forceTeleport);
    }

private:
    void SetUpTask() override
    {
        const SceneObject& goal = ThereOrHere(teleportPosition);
        if (questReferences->playerHelper->TeleportPlayer(goal.Position(), goal.Rotation(), forceTeleport))
            FinishTask();
        else
            FailQuest();
    }

    // Set by designers
    Ref<SceneObject> teleportPosition;
    bool forceTeleport = false; // whatever the player does at the time
};
static const ComponentClass<TeleportPlayerToPositionTask> componentClass{"TeleportPlayerToPositionTask"};
