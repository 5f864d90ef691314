#pragma once

#include "Bindero/Core/BaseBinderoContext.h"

// Holds the services that live until the game ends. It and its beans outlive their scene; when that scene is loaded
// again, its new context goes at once.
class GlobalContext final : public BaseBinderoContext
{
public:
    ~GlobalContext() override;

    // Fails with a NotInitializedException when there is none.
    static GlobalContext& Instance();

    static bool Exists() { return instance; }

    // Exists, and all its services are there.
    static bool HasStarted() { return instance && instance->hasStarted; }

    void Created() override;

private:
    static inline GlobalContext* instance = nullptr;
    bool hasStarted = false;
};
