#include "Mission/QuestManager/Helpers/QuestTimerHelper.h"

#include "Engine/Time/Time.h"
#include "Mission/QuestManager/IQuestManager.h"

#include <algorithm>

void QuestTimerHelper::SetQuestTime(float seconds, bool failQuestIfOver)
{
    questTimer = seconds;
    failIfOver = failQuestIfOver;
}

bool QuestTimerHelper::GetQuestTimer(float& timeLeft) const
{
    timeLeft = questTimer;
    return IsTimerActive();
}

void QuestTimerHelper::UpdateProcess()
{
    if (!IsTimerActive())
        return;
    questTimer = std::max(questTimer - Time::Delta(), 0.0f);
    if (questTimer == 0.0f && failIfOver)
        questReferences->Get<IQuestManager>().FailCurrentQuest();
}
