#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Threads/IMainThreadExecutor.h"

#include <deque>
#include <mutex>
#include <optional>

class MainThreadExecutor final : public Component, public IMainThreadExecutor, public IPostResolved
{
public:
    void Run(std::function<void()> action) override;
    void RunGlobal(std::function<void()> action, DebugAction debugAction) override;

    void Describe(Fields& fields) override;
    void PostResolved() override;
    void Frame() override;

private:
    struct GlobalRunnable
    {
        std::function<void()> action;
        DebugAction who;
    };

    // False when nothing waits.
    bool RunNext();
    static void RunNamed(const GlobalRunnable& runnable);
    void OnSceneUnload(const SceneEventParametrs&);

    // Set by designers
    int runsPerFrame = 5;

    Inject<ILoadSceneManager> loadSceneManager;
    bool isResolved = false;

    std::mutex mutex;
    std::deque<std::function<void()>> sceneRunnables;
    std::deque<GlobalRunnable> globalRunnables;
};
