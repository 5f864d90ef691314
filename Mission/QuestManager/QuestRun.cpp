#include "Mission/QuestManager/QuestRun.h"

#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/QuestManager/Quest.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

#include <utility>

void QuestRun::StartQuest(const Quest& newQuest, SceneObject& parent)
{
    quest = &newQuest;
    tasksCopy = &SceneObject::Copy(*newQuest.tasksPrefab, &parent);
    questTasks = tasksCopy->GetAllInChildren<AbstractTask>();
    currentTaskNumber = -1;
    report = TaskStatus::Finished; // what was before the first task
    ProcessReports();
}

void QuestRun::StopQuest()
{
    AbstractTask* task = CurrentTask();
    quest = nullptr;
    report.reset();
    ++startNumber;
    if (task)
        task->QuestFail();
    if (tasksCopy)
        tasksCopy->Destroy();
    tasksCopy = nullptr;
    questTasks.clear();
}

AbstractTask* QuestRun::CurrentTask() const
{
    const bool isAtWork = quest && !report && currentTaskNumber >= 0 && currentTaskNumber < std::ssize(questTasks);
    return isAtWork ? questTasks[currentTaskNumber] : nullptr;
}

void QuestRun::UpdateProcess()
{
    if (report)
        ProcessReports();
    else if (AbstractTask* task = CurrentTask())
        task->UpdateProcess();
}

void QuestRun::TaskStatusChange(int start, TaskStatus status)
{
    if (start != startNumber || report)
        return;
    report = status;
    if (!isProcessing)
        ProcessReports();
}

void QuestRun::ProcessReports()
{
    struct Processing
    {
        explicit Processing(bool& flag) : flag(flag), before(std::exchange(flag, true)) {}
        ~Processing() { flag = before; }
        bool& flag;
        bool before;
    } processing(isProcessing);

    bool isWithinStart = false;
    while (report)
    {
        const bool isFinished = *report == TaskStatus::Finished;
        report.reset();
        currentTaskNumber += isFinished ? 1 : -1;
        if (currentTaskNumber < 0)
            return questReferences->Get<IQuestManager>().FailCurrentQuest();
        if (currentTaskNumber == std::ssize(questTasks))
            return questReferences->Get<IQuestManager>().FinishQuest(*quest, true);
        StartCurrentTask();

        // A task that can't start and one before it that ends at once would take turns for ever.
        if (!isFinished && isWithinStart)
            return;
        isWithinStart = true;
    }
}

void QuestRun::StartCurrentTask()
{
    IQuestTask& task = *questTasks[currentTaskNumber];
    task.MakeGlobalReference(*questReferences);
    task.StartTask([this, start = ++startNumber](TaskStatus status) { TaskStatusChange(start, status); });
}
