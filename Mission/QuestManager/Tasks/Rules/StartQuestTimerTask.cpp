#include "Mission/QuestManager/Helpers/QuestTimerHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// A countdown for the tasks that follow.
class StartQuestTimerTask final : public InstantTask
{
public:
    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("questTimeLimit", questTimeLimit)("failQuestIfTimeOver", failQuestIfTimeOver);
    }

private:
    void Act() override { questReferences->timerHelper->SetQuestTime(questTimeLimit, failQuestIfTimeOver); }

    // Set by designers
    float questTimeLimit = 5.0f; // seconds
    bool failQuestIfTimeOver = true;
};
static const ComponentClass<StartQuestTimerTask> componentClass{"StartQuestTimerTask"};
