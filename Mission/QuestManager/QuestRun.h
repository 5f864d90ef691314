#pragma once

#include "Mission/QuestManager/QuestReferencesContainer.h"
#include "Mission/QuestManager/Tasks/IQuestTask.h"

#include <optional>

class AbstractTask;
class Quest;

// Leads through the tasks of the running quest, one after the other, and tells the quest manager when they are done or
// the first one fails.
class QuestRun
{
public:
    void SetReferences(QuestReferencesContainer& references) { questReferences = &references; }

    // The tasks stand below the parent and go with it. Those that end as they start are done with when this returns.
    void StartQuest(const Quest& newQuest, SceneObject& parent);

    // Takes back what the current task has done. The tasks themselves go at the end of the frame.
    void StopQuest();

    // In each frame.
    void UpdateProcess();

    // None while no quest runs.
    const Quest* CurrentQuest() const { return quest; }

    // None between two tasks, too.
    AbstractTask* CurrentTask() const;

private:
    void TaskStatusChange(int start, TaskStatus status);
    void ProcessReports();
    void StartCurrentTask();

    QuestReferencesContainer* questReferences = nullptr;
    const Quest* quest = nullptr;
    Ref<SceneObject> tasksCopy;
    std::vector<AbstractTask*> questTasks;
    int currentTaskNumber = -1;
    int startNumber = 0; // counts the starts of all tasks: what a former one reports is not heard
    std::optional<TaskStatus> report;
    bool isProcessing = false;
};
