#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"

#include <atomic>
#include <functional>

// Tells a long job whether a scene was unloaded since it began.
class ExecuteInfo
{
public:
    explicit ExecuteInfo(const std::atomic<bool>& sceneChanged) : sceneChanged(sceneChanged) {}
    bool IsSceneChanged() const { return sceneChanged; }

private:
    const std::atomic<bool>& sceneChanged;
};

// Runs slow jobs one after the other on a thread of its own. A job must own all that it reads.
class IExternalThreadExecuter : public virtual IBean
{
public:
    // From any thread. Jobs of the scene that still wait when one is unloaded are dropped.
    virtual void Run(std::function<void(const ExecuteInfo&)> job, EventContextType contextType) = 0;

    // Drops all that wait.
    virtual void StopAll() = 0;
};
