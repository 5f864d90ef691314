#include "Engine/Services/SimulatedAnswers.h"

#include "Engine/Data/Fields.h"

#include <chrono>
#include <condition_variable>
#include <mutex>

void SimulatedAnswers::Describe(Fields& fields)
{
    fields("seconds", seconds)("times", times);
}

// False when the thread was asked to stop before.
static bool Sleep(const std::stop_token& stop, float seconds)
{
    std::mutex mutex;
    std::unique_lock lock(mutex);
    std::condition_variable_any stopped;
    stopped.wait_for(lock, stop, std::chrono::duration<float>(seconds), [] { return false; });
    return !stop.stop_requested();
}

std::jthread SimulatedAnswers::Give(std::function<void()> answer) const
{
    const auto answerAll = [answer = std::move(answer), times = times]
    {
        for (int i = 0; i < times; ++i)
            answer();
    };
    if (seconds > 0.0f)
        return std::jthread(
            [answerAll, seconds = seconds](const std::stop_token& stop)
            {
                if (Sleep(stop, seconds))
                    answerAll();
            });
    answerAll();
    return {};
}
