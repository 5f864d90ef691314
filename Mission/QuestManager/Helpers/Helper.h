#pragma once

#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/QuestReferencesContainer.h"

// Owns a part of what a quest puts into the world or changes there, and undoes it when the quest ends. Lives as long as
// the mission; its state belongs to the running quest.
class Helper : public IQuestAction
{
public:
    void MakeGlobalReference(QuestReferencesContainer& references) { questReferences = &references; }

    // In each frame while a quest runs.
    virtual void UpdateProcess() {}

    // Before each quest and after it.
    virtual void ResetHelper() {}

protected:
    QuestReferencesContainer* questReferences = nullptr;
};
