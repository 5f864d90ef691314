#pragma once

#include "Bindero/Core/IBean.h"

#include <functional>
#include <string_view>

// Who queued an action, for the message when it fails.
struct DebugAction
{
    std::string_view who; // a class name, as a literal
    int lineCode = 0;     // tells the places in that class apart
};

// Runs actions on the main thread, a few a frame. Both operations may be called from any thread.
class IMainThreadExecutor : public virtual IBean
{
public:
    // Dropped when a scene is unloaded before its turn.
    virtual void Run(std::function<void()> action) = 0;

    // Outlives scenes; waits for the actions of the scene.
    virtual void RunGlobal(std::function<void()> action, DebugAction debugAction) = 0;
};
