#include "Common/Database/ContentNames.h"
#include "Engine/Log/Log.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

// The game goes on elsewhere. As the last task it lets the quest finish before. The quest fails when the way there
// isn't open, so that it can be tried again.
class RunGameModeTask final : public AbstractTask
{
public:
    void Check(QuestCheck& check) const override { check.RequireName("modeType", modeType); }

    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("modeType", modeType, ContentNames::GameMode)("arrivalPoint", arrivalPoint);
    }

private:
    void SetUpTask() override
    {
        IGameModeManager& gameModes = questReferences->Get<IGameModeManager>();
        if (!gameModes.IsGameModeReady(modeType))
        {
            Log::Error("{}: the game mode '{}' can't be played now", Object().Name(), modeType);
            return FailQuest();
        }
        FinishTask();
        std::optional<ArrivalPoint> arrival;
        if (arrivalPoint)
            arrival = {arrivalPoint->Position(), arrivalPoint->Rotation()};
        gameModes.RunGameMode(modeType, arrival);
    }

    // Set by designers
    std::string modeType;
    Ref<SceneObject> arrivalPoint; // among the quest's, with its pose in the location to come
};
static const ComponentClass<RunGameModeTask> componentClass{"RunGameModeTask"};
