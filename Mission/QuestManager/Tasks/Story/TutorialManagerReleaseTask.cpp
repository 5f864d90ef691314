#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/SkateBoardActor/ISkateBoardPlayerActor.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// A scenario that waited for the quest goes on. It explains buttons that aren't there on the skateboard.
class TutorialManagerReleaseTask final : public InstantTask
{
private:
    void Act() override
    {
        IPlayerActor* actor = questReferences->Get<ICurrentActorProcessor>().GetCurrentActor();
        if (dynamic_cast<ISkateBoardPlayerActor*>(actor))
            actor->OnQuestRestart(); // puts it away
        questReferences->Get<ITutorialManager>().SideRelease();
    }
};
static const ComponentClass<TutorialManagerReleaseTask> componentClass{"TutorialManagerReleaseTask"};
