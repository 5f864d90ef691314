/*
 * Keeps calls until their time has come on the scaled or the unscaled clock, and makes them when
 * Run finds them due.
 */
#include "Engine/Objects/DelayedCall.h"

#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Time/Time.h"

namespace
{
struct DelayedCall
{
    Delegate<> call;
    double time;
    bool unscaled;
    int64_t addedInFrame;
};
std::vector<DelayedCall> waitingCalls;
std::vector<DelayedCall> dueCalls;
}

void DelayedCalls::Add(const Delegate<>& call, float seconds, bool unscaled)
{
    waitingCalls.push_back(
        {call, (unscaled ? Time::UnscaledNow() : Time::Now()) + seconds, unscaled, Time::FrameCount()});
}

void DelayedCalls::Run()
{
    const auto isDue = [](const DelayedCall& entry)
    {
        // A call of 0 seconds added in frame 7 is not due before frame 8, even if Run comes later
        // in frame 7.
        return entry.addedInFrame < Time::FrameCount() &&
               entry.time <= (entry.unscaled ? Time::UnscaledNow() : Time::Now());
    };
    dueCalls.clear();
    for (const DelayedCall& entry : waitingCalls)
        if (isDue(entry))
            dueCalls.push_back(entry);
    if (dueCalls.empty())
        return;
    // Taken out before the first is made, so a call may add others without disturbing the loop.
    std::erase_if(waitingCalls, isDue);
    for (size_t i = 0; i < dueCalls.size(); ++i)
        Guarded("a delayed call", [&] { dueCalls[i].call(); });
}

void DelayedCalls::Clear()
{
    waitingCalls.clear();
}
