#include "Mission/QuestManager/Helpers/QuestJumperHelper.h"

#include "Mission/Jumper/IJumperManager.h"

bool QuestJumperHelper::AllObjectsEnable() const
{
    return questReferences->Get<IJumperManager>().AllObjectsEnable();
}

void QuestJumperHelper::SetAllObjectsEnable(bool enable)
{
    if (!defaultValue)
        defaultValue = AllObjectsEnable();
    questReferences->Get<IJumperManager>().SetAllObjectsEnable(enable);
}

void QuestJumperHelper::ResetHelper()
{
    if (defaultValue)
        questReferences->Get<IJumperManager>().SetAllObjectsEnable(*defaultValue);
    defaultValue.reset();
}
