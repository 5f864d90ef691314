#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// A scenario that waited for the quest goes on.
class TutorialManagerReleaseTask final : public InstantTask
{
private:
    void Act() override { questReferences->Get<ITutorialManager>().SideRelease(); }
};
static const ComponentClass<TutorialManagerReleaseTask> componentClass{"TutorialManagerReleaseTask"};
