/*
 * Prints lines under a lock, so that threads do not mix them, after the listener has had the
 * chance to hold them back.
 */
#include "Engine/Log/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>

namespace
{
// Recursive, because the listener runs under the lock and may itself write to the log.
std::recursive_mutex mutex;
Log::Listener listener;
std::atomic<int> errorCount = 0;
}

void Log::Write(Level level, std::string_view text)
{
    const std::scoped_lock lock(mutex);
    if (listener && !listener(level, text))
        return;
    if (level == Level::Error)
        ++errorCount;
    const char* mark = level == Level::Error ? "ERROR " : level == Level::Warning ? "WARNING " : "";
    fmt::print("{}{}\n", mark, text);
    std::fflush(stdout);
}

int Log::ErrorCount()
{
    return errorCount;
}

void Log::SetListener(Listener newListener)
{
    const std::scoped_lock lock(mutex);
    listener = std::move(newListener);
}
