#pragma once

#include <string_view>

// Where requests and the remote configuration write how they fare.
class ILogger
{
public:
    virtual ~ILogger() = default;
    virtual void Log(std::string_view message) = 0;
    virtual void LogWarning(std::string_view message) = 0;
    virtual void LogError(std::string_view message) = 0;
};
