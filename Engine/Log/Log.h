#pragma once

#include <fmt/core.h>

#include <functional>
#include <string>
#include <string_view>

// The program's log, on standard output. May be called from any thread.
namespace Log
{
enum class Level
{
    Info,
    Warning,
    Error
};

void Write(Level level, std::string_view text);

template <class... Args>
void Info(fmt::format_string<Args...> text, Args&&... args)
{
    Write(Level::Info, fmt::format(text, std::forward<Args>(args)...));
}

template <class... Args>
void Warning(fmt::format_string<Args...> text, Args&&... args)
{
    Write(Level::Warning, fmt::format(text, std::forward<Args>(args)...));
}

// The program ends with a failure when there was an error.
template <class... Args>
void Error(fmt::format_string<Args...> text, Args&&... args)
{
    Write(Level::Error, fmt::format(text, std::forward<Args>(args)...));
}

int ErrorCount();

// Called with every line, on the thread that wrote it. A listener that returns false keeps the line out of the log
// and out of the count of errors. Pass none to stop listening.
using Listener = std::function<bool(Level, std::string_view)>;
void SetListener(Listener listener);
}
