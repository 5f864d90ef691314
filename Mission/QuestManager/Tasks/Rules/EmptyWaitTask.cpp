#include "Engine/Time/Time.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

// Lets some time pass.
class EmptyWaitTask final : public AbstractTask
{
public:
    void UpdateProcess() override
    {
        if (Time::Now() > finishTime)
            FinishTask();
    }

    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("waitTime", waitTime);
    }

private:
    void SetUpTask() override { finishTime = Time::Now() + waitTime; }

    float waitTime = 2.0f; // seconds, set by designers

    double finishTime = 0.0;
};
static const ComponentClass<EmptyWaitTask> componentClass{"EmptyWaitTask"};
