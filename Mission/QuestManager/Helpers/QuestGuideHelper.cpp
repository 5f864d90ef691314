#include "Mission/QuestManager/Helpers/QuestGuideHelper.h"

#include "Global/Tutorial/ITutorialManager.h"

#include <utility>

void QuestGuideHelper::RunScenario(std::string_view name)
{
    isGuiding = true;
    questReferences->Get<ITutorialManager>().RunCustomScenario(name);
}

void QuestGuideHelper::ResetHelper()
{
    if (std::exchange(isGuiding, false) && questReferences->Get<ITutorialManager>().IsTutorialActive())
        questReferences->Get<ITutorialManager>().SkipTutorial();
    questReferences->Get<ITutorialManager>().SideRestart();
}
