#pragma once

#include "Mission/QuestManager/Tasks/AbstractTask.h"

// Does one thing and is done.
class InstantTask : public AbstractTask
{
protected:
    virtual void Act() = 0;

private:
    void SetUpTask() final
    {
        Act();
        FinishTask();
    }
};
