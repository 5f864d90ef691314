#include "Mission/QuestManager/Helpers/QuestTimerHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// The countdown has been beaten.
class StopQuestTimerTask final : public InstantTask
{
private:
    void Act() override { questReferences->timerHelper->StopTimer(); }
};
static const ComponentClass<StopQuestTimerTask> componentClass{"StopQuestTimerTask"};
