#include "Global/LoadScene/IGameModeManager.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

// The game goes on elsewhere. As the last task it lets the quest finish before.
class RunGameModeTask final : public AbstractTask
{
public:
    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("modeType", modeType);
    }

private:
    void SetUpTask() override
    {
        FinishTask();
        questReferences->gameModeManagerInstance->RunGameMode(modeType);
    }

    std::string modeType; // set by designers
};
static const ComponentClass<RunGameModeTask> componentClass{"RunGameModeTask"};
