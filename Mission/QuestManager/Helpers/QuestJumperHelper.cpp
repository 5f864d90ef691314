#include "Mission/QuestManager/Helpers/QuestJumperHelper.h"

#include "Mission/Jumper/IJumperManager.h"

bool QuestJumperHelper::AllObjectsEnable() const
{
    return questReferences->jumperManagerInstance->AllObjectsEnable();
}

void QuestJumperHelper::SetAllObjectsEnable(bool enable)
{
    if (!defaultValue)
        defaultValue = AllObjectsEnable();
    questReferences->jumperManagerInstance->SetAllObjectsEnable(enable);
}

void QuestJumperHelper::ResetHelper()
{
    if (defaultValue)
        questReferences->jumperManagerInstance->SetAllObjectsEnable(*defaultValue);
    defaultValue.reset();
}
