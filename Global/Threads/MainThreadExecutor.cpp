#include "Global/Threads/MainThreadExecutor.h"

#include "Engine/Time/Time.h"

#include <fmt/format.h>

static const ComponentClass<MainThreadExecutor> componentClass{"MainThreadExecutor"};

void MainThreadExecutor::Describe(Fields& fields)
{
    fields("runsPerFrame", runsPerFrame);
}

void MainThreadExecutor::PostResolved()
{
    loadSceneManager->AddListener<UnloadSceneEvent>(this, &MainThreadExecutor::OnSceneUnload, EventContextType::Global);
    isResolved = true;
}

void MainThreadExecutor::Run(std::function<void()> action)
{
    const std::scoped_lock lock(mutex);
    sceneRunnables.push_back(std::move(action));
}

void MainThreadExecutor::RunGlobal(std::function<void()> action, DebugAction debugAction)
{
    const std::scoped_lock lock(mutex);
    globalRunnables.push_back({std::move(action), debugAction});
}

void MainThreadExecutor::Frame()
{
    if (!isResolved)
        return;
    for (int runs = 0; runs < runsPerFrame && RunNext(); ++runs)
    {
    }
}

bool MainThreadExecutor::RunNext()
{
    std::unique_lock lock(mutex);
    if (!sceneRunnables.empty())
    {
        const std::function<void()> action = std::move(sceneRunnables.front());
        sceneRunnables.pop_front();
        lock.unlock();
        if (action)
            action();
        return true;
    }
    if (!globalRunnables.empty())
    {
        const GlobalRunnable runnable = std::move(globalRunnables.front());
        globalRunnables.pop_front();
        lock.unlock();
        RunNamed(runnable);
        return true;
    }
    return false;
}

void MainThreadExecutor::RunNamed(const GlobalRunnable& runnable)
{
    try
    {
        runnable.action();
    }
    catch (const std::exception& error)
    {
        std::string text = fmt::format("{} {} Line index: {} TimeGame: {} \n Scenes: ", error.what(), runnable.who.who,
                                       runnable.who.lineCode, Time::Now());
        for (size_t i = 0; i + 1 < Scenes::Loaded().size(); ++i)
            text += "\n" + Scenes::Loaded()[i]->Name();
        throw std::runtime_error(text);
    }
}

void MainThreadExecutor::OnSceneUnload(const SceneEventParametrs&)
{
    const std::scoped_lock lock(mutex);
    sceneRunnables.clear();
}
