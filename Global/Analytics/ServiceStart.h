#pragma once

#include <functional>
#include <mutex>
#include <vector>

// The start of an outside service, and those who wait for it. Shared with the service, which answers on any thread.
class ServiceStart
{
public:
    bool IsReady() const;

    // Calls as soon as the service is ready, one listener after the other; never when it can't be had.
    void Join(std::function<void()> listener);

    // Only the first answer counts. `prepare` is called before all listeners; it must not ask this.
    void End(bool isAvailable, const std::function<void()>& prepare);

private:
    enum class State
    {
        Waiting,
        CallingListeners,
        Ready,
        Failed
    };

    mutable std::mutex mutex; // guards all below
    State state = State::Waiting;
    std::vector<std::function<void()>> listeners;
};
