#include "Mission/QuestManager/Helpers/QuestGuideHelper.h"

#include "Global/Tutorial/ITutorialManager.h"

#include <utility>

void QuestGuideHelper::RunScenario(std::string_view name)
{
    isGuiding = true;
    questReferences->tutorialManagerInstance->RunCustomScenario(name);
}

void QuestGuideHelper::ResetHelper()
{
    if (std::exchange(isGuiding, false) && questReferences->tutorialManagerInstance->IsTutorialActive())
        questReferences->tutorialManagerInstance->SkipTutorial();
    questReferences->tutorialManagerInstance->SideRestart();
}
