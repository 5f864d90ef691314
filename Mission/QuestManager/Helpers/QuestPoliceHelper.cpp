#include "Mission/QuestManager/Helpers/QuestPoliceHelper.h"

#include "Mission/Police/IPoliceManager.h"

void QuestPoliceHelper::ChangeFreezeCriminalPoints(bool freeze)
{
    isFreezeCriminalPoints = freeze;
    questReferences->policeManagerInstance->ToggleFreezeCriminalPoints(freeze);
}

void QuestPoliceHelper::ResetCriminal()
{
    questReferences->policeManagerInstance->ResetCriminalPoints();
}

void QuestPoliceHelper::ResetHelper()
{
    if (isFreezeCriminalPoints)
        ChangeFreezeCriminalPoints(false);
}
