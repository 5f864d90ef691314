#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Threads/IExternalThreadExecuter.h"

#include <deque>
#include <mutex>
#include <thread>

// The thread exists only while there is work. Under a simulated clock there is none: a job then runs at once, so that
// its results come in the same frame whatever else the machine does.
class ExternalThreadExecuter final : public Component, public IExternalThreadExecuter, public IPostResolved
{
public:
    ~ExternalThreadExecuter() override;

    void Run(std::function<void(const ExecuteInfo&)> job, EventContextType contextType) override;
    void StopAll() override;

    void PostResolved() override;

    // Asks the running job to end and waits for it, as long as the beans that it calls are still there.
    void SwitchedOff() override;

private:
    struct RunTask
    {
        std::function<void(const ExecuteInfo&)> action;
        EventContextType contextType;
    };

    void Work();
    void Perform(const RunTask& task) const;
    void SceneSwitch(const SceneEventParametrs&);

    Inject<ILoadSceneManager> loadSceneManager;

    std::mutex lockObject; // guards all below
    std::deque<RunTask> tasks;
    std::thread externalThread;
    bool isWorking = false;

    std::atomic<bool> sceneChanged = false;
    std::stop_source stop;
    const ExecuteInfo info{sceneChanged, stop.get_token()};
};
