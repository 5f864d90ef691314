#include "Mission/QuestManager/Tasks/AbstractTask.h"

#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"

#include <algorithm>
#include <cmath>

void AbstractTask::StartTask(std::function<void(TaskStatus)> reactionOnChangeTaskStatus)
{
    taskStatusChange = std::move(reactionOnChangeTaskStatus);
    progress = {};
    SetUpTask();
}

void AbstractTask::FinishTask()
{
    taskStatusChange(TaskStatus::Finished);
}

void AbstractTask::FailTask()
{
    taskStatusChange(TaskStatus::Failed);
}

void AbstractTask::FailQuest()
{
    questReferences->Get<IQuestManager>().FailCurrentQuest();
}

bool AbstractTask::IsPlayerNear(const Vector3& place, float radius) const
{
    return Distance(questReferences->Get<IPlayerManager>().GetPlayerPosition(), place) <= radius;
}

int AbstractTask::HealthPercentage(float currentHP, float maxHP)
{
    const float percentage = currentHP / maxHP * 100.0f;
    return std::isfinite(percentage) ? std::clamp(static_cast<int>(std::nearbyint(percentage)), 0, 100) : 0;
}

bool AbstractTask::IsPlayer(int id) const
{
    return id == questReferences->Get<IPlayerManager>().GetPlayerID();
}
