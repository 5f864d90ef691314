#include "Global/Analytics/ServiceStart.h"

#include <utility>

bool ServiceStart::IsReady() const
{
    const std::lock_guard lock(mutex);
    return state == State::CallingListeners || state == State::Ready;
}

void ServiceStart::Join(std::function<void()> listener)
{
    {
        const std::lock_guard lock(mutex);
        if (state == State::Waiting || state == State::CallingListeners)
            return listeners.push_back(std::move(listener));
        if (state == State::Failed)
            return;
    }
    listener();
}

void ServiceStart::End(bool isAvailable, const std::function<void()>& prepare)
{
    {
        const std::lock_guard lock(mutex);
        if (state != State::Waiting)
            return;
        state = isAvailable ? State::CallingListeners : State::Failed;
        if (!isAvailable)
            return listeners.clear();
        prepare();
    }
    for (;;)
    {
        std::vector<std::function<void()>> waiting;
        {
            const std::lock_guard lock(mutex);
            if (listeners.empty())
            {
                state = State::Ready;
                return;
            }
            waiting.swap(listeners);
        }
        for (const auto& listener : waiting)
            listener();
    }
}
