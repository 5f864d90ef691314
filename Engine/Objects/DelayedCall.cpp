#include "Engine/Objects/DelayedCall.h"

#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Time/Time.h"

namespace
{
struct Waiting
{
    Delegate<> call;
    double time;
    bool unscaled;
    int64_t addedInFrame;
};
std::vector<Waiting> waiting;
std::vector<Waiting> due;
}

void DelayedCalls::Add(const Delegate<>& call, float seconds, bool unscaled)
{
    waiting.push_back({call, (unscaled ? Time::UnscaledNow() : Time::Now()) + seconds, unscaled, Time::FrameCount()});
}

void DelayedCalls::Run()
{
    const auto isDue = [](const Waiting& entry)
    {
        return entry.addedInFrame < Time::FrameCount() &&
               entry.time <= (entry.unscaled ? Time::UnscaledNow() : Time::Now());
    };
    due.clear();
    for (const Waiting& entry : waiting)
        if (isDue(entry))
            due.push_back(entry);
    if (due.empty())
        return;
    std::erase_if(waiting, isDue);
    for (size_t i = 0; i < due.size(); ++i)
        Guarded("a delayed call", [&] { due[i].call(); });
}

void DelayedCalls::Clear()
{
    waiting.clear();
}
