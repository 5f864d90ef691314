#include "Global/Threads/ExternalThreadExecuter.h"

#include "Engine/Log/Log.h"
#include "Engine/Time/DateTime.h"

static const ComponentClass<ExternalThreadExecuter> componentClass{"ExternalThreadExecuter"};

ExternalThreadExecuter::~ExternalThreadExecuter()
{
    SwitchedOff();
}

void ExternalThreadExecuter::PostResolved()
{
    loadSceneManager->AddListener<UnloadSceneEvent>(this, &ExternalThreadExecuter::SceneSwitch,
                                                    EventContextType::Global);
}

void ExternalThreadExecuter::SwitchedOff()
{
    StopAll();
    sceneChanged = true;
    stop.request_stop();
    if (externalThread.joinable())
        externalThread.join();
}

void ExternalThreadExecuter::Run(std::function<void(const ExecuteInfo&)> job, EventContextType contextType)
{
    if (!job)
        return;
    if (SimulatedClock::IsRunning())
    {
        sceneChanged = false;
        return Perform({std::move(job), contextType});
    }
    const std::scoped_lock lock(lockObject);
    tasks.push_back({std::move(job), contextType});
    if (isWorking)
        return;
    if (externalThread.joinable())
        externalThread.join(); // it has left its loop
    isWorking = true;
    externalThread = std::thread([this] { Work(); });
}

void ExternalThreadExecuter::StopAll()
{
    const std::scoped_lock lock(lockObject);
    tasks.clear();
}

void ExternalThreadExecuter::Work()
{
    for (;;)
    {
        RunTask task;
        {
            const std::scoped_lock lock(lockObject);
            if (tasks.empty())
            {
                isWorking = false;
                return;
            }
            task = std::move(tasks.front());
            tasks.pop_front();
            sceneChanged = false;
        }
        Perform(task);
    }
}

void ExternalThreadExecuter::Perform(const RunTask& task) const
{
    try
    {
        task.action(info);
    }
    catch (const std::exception& error)
    {
        Log::Warning("A job in the background failed: {}", error.what());
    }
}

void ExternalThreadExecuter::SceneSwitch(const SceneEventParametrs&)
{
    const std::scoped_lock lock(lockObject);
    std::erase_if(tasks, [](const RunTask& task) { return task.contextType != EventContextType::Global; });
    sceneChanged = true;
}
