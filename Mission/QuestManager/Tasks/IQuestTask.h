#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Mission/QuestManager/IQuestAction.h"

#include <functional>

struct QuestReferencesContainer;

NAMED_ENUM(TaskStatus, Finished = 0, Failed = 1)

// One step of a quest.
class IQuestTask : public IQuestAction
{
public:
    virtual void MakeGlobalReference(QuestReferencesContainer& refs) = 0;
    virtual void StartTask(std::function<void(TaskStatus)> reactionOnChangeTaskStatus) = 0;
    virtual void UpdateProcess() = 0; // in each frame
    virtual void QuestFail() = 0;
};
