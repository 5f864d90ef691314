#include "Mission/QuestManager/Helpers/QuestPoliceHelper.h"

#include "Mission/Police/IPoliceManager.h"

void QuestPoliceHelper::ChangeFreezeCriminalPoints(bool freeze)
{
    isFreezeCriminalPoints = freeze;
    questReferences->Get<IPoliceManager>().ToggleFreezeCriminalPoints(freeze);
}

void QuestPoliceHelper::ResetCriminal()
{
    questReferences->Get<IPoliceManager>().ResetCriminalPoints();
}

void QuestPoliceHelper::ResetHelper()
{
    if (isFreezeCriminalPoints)
        ChangeFreezeCriminalPoints(false);
}
