#pragma once

#include "Engine/Objects/ErrorBoundary.h"

#include <functional>
#include <mutex>
#include <utility>
#include <vector>

// Brings what a service tells on any thread to the main thread. Shared with the service; once nobody opens it any more,
// what arrives is lost.
class AdMailbox
{
public:
    void Post(std::function<void()> letter)
    {
        const std::lock_guard lock(mutex);
        letters.push_back(std::move(letter));
    }

    void Open()
    {
        std::vector<std::function<void()>> arrived;
        {
            const std::lock_guard lock(mutex);
            arrived.swap(letters);
        }
        for (const auto& letter : arrived)
            Guarded("A message about advertisements", letter); // one that fails must not take the others with it
    }

private:
    std::mutex mutex;
    std::vector<std::function<void()>> letters;
};
