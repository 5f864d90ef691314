#include "Engine/Objects/DelayedCall.h"

#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Time/Time.h"

namespace
{
struct DelayedCallWaiting
{
    Delegate<> call;
    double time;
    bool unscaled;
    int64_t addedInFrame;
};
std::vector<DelayedCallWaiting> delayedCallWaiting;
std::vector<DelayedCallWaiting> due;
}

void DelayedCalls::Add(const Delegate<>& call, float seconds, bool unscaled)
{
    delayedCallWaiting.push_back(
        {call, (unscaled ? Time::UnscaledNow() : Time::Now()) + seconds, unscaled, Time::FrameCount()});
}

void DelayedCalls::Run()
{
    const auto isDue = [](const DelayedCallWaiting& entry)
    {
        return entry.addedInFrame < Time::FrameCount() &&
               entry.time <= (entry.unscaled ? Time::UnscaledNow() : Time::Now());
    };
    due.clear();
    for (const DelayedCallWaiting& entry : delayedCallWaiting)
        if (isDue(entry))
            due.push_back(entry);
    if (due.empty())
        return;
    std::erase_if(delayedCallWaiting, isDue);
    for (size_t i = 0; i < due.size(); ++i)
        Guarded("a delayed call", [&] { due[i].call(); });
}

void DelayedCalls::Clear()
{
    delayedCallWaiting.clear();
}
