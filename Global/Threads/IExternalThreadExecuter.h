#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"

#include <atomic>
#include <functional>
#include <stop_token>

// Tells a long job whether it is still wanted.
class ExecuteInfo
{
public:
    ExecuteInfo(const std::atomic<bool>& sceneChanged, std::stop_token stop)
        : sceneChanged(sceneChanged), stop(std::move(stop))
    {
    }

    // A scene was unloaded since it began.
    bool IsSceneChanged() const { return sceneChanged; }

    // Asks it to end, since the game ends.
    const std::stop_token& Stop() const { return stop; }

private:
    const std::atomic<bool>& sceneChanged;
    std::stop_token stop;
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
