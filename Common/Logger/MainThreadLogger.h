#pragma once

#include "Common/Logger/ILogger.h"

// Drops all messages: players need not know.
class MainThreadLogger final : public ILogger
{
public:
    void Log(std::string_view) override {}
    void LogWarning(std::string_view) override {}
    void LogError(std::string_view) override {}
};
