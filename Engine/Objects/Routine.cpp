/*
 * Advances coroutines that belong to components. Start runs a routine up to its first wait at
 * once; later, Run goes on with those whose wait is over at the given point. A wait passes from
 * the innermost promise through reportedWait into the list entry, where Run asks it. Stop only
 * marks entries, and Run removes them at its end.
 */
#include "Engine/Objects/Routine.h"

#include "Engine/Objects/Component.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"

#include <list>

namespace
{
struct Running
{
    Ref<Component> owner;
    Routine routine;
    Wait wait;
    int64_t advancedInFrame = 0;
    bool isStopped = false;
    bool isAdvancing = false;

    bool IsDead() const { return isStopped || !owner || !owner->Object().IsActiveInHierarchy(); }
};
// A list, so that entries stay where they are when a routine being advanced starts another.
std::list<Running> running;

// What the innermost routine waits for; set while a routine is advanced.
Wait* reportedWait = nullptr;

// False when the routine has ended.
bool Advance(Running& entry)
{
    Wait wait;
    // Advances nest when a routine starts another, so the outer target is put back afterwards.
    Wait* outer = std::exchange(reportedWait, &wait);
    // Stays true if the call throws, so a failed routine counts as ended.
    bool ended = true;
    entry.isAdvancing = true;
    entry.advancedInFrame = Time::FrameCount();
    const Component& owner = *entry.owner;
    Guarded(owner, "a routine", [&] { ended = entry.routine.Advance(); });
    entry.isAdvancing = false;
    reportedWait = outer;
    entry.wait = std::move(wait);
    return !ended;
}
}

Wait Wait::Seconds(float seconds)
{
    // The end is fixed here: at time 2.0, 0.5 seconds last until 2.5.
    return {Point::Frame, Time::Now() + seconds, 0.0, {}};
}

Wait Wait::UnscaledSeconds(float seconds)
{
    return {Point::Frame, 0.0, Time::UnscaledNow() + seconds, {}};
}

void Wait::await_suspend(Routine::Handle handle)
{
    handle.promise().wait = *this;
}

bool Wait::IsOver(Point now) const
{
    return now == point && Time::Now() >= gameTime && Time::UnscaledNow() >= unscaledTime &&
           (!condition || condition());
}

void Routine::await_suspend(Handle outer)
{
    outer.promise().inner = this;
}

void Routine::await_resume() const
{
    if (handle.promise().error)
        std::rethrow_exception(handle.promise().error);
}

bool Routine::Advance()
{
    const bool hasEnded = Resume();
    if (hasEnded && handle.promise().error)
        std::rethrow_exception(handle.promise().error);
    return hasEnded;
}

bool Routine::Resume()
{
    promise_type& promise = handle.promise();
    // The innermost routine goes first. When it ends, the outer one resumes in the same call,
    // without losing a frame.
    for (;;)
    {
        if (promise.inner && !promise.inner->Resume())
            return false;
        // Cleared before resuming, since the coroutine may set it to the next routine it awaits.
        promise.inner = nullptr;
        handle.resume();
        if (handle.done())
            return true;
        if (!promise.inner)
        {
            if (reportedWait)
                *reportedWait = promise.wait;
            return false;
        }
    }
}

void Routines::Start(Component& owner, Routine routine)
{
    running.push_back({&owner, std::move(routine), {}});
    const auto entry = std::prev(running.end());
    if (!Advance(*entry))
        entry->isStopped = true;
}

void Routines::Stop(const Component& owner)
{
    for (Running& entry : running)
        if (entry.owner == &owner)
            entry.isStopped = true;
}

void Routines::Run(Wait::Point point)
{
    for (Running& entry : running)
    {
        if (entry.isAdvancing || entry.IsDead())
            continue;
        // Also keeps routines that were started during this loop from going on twice in a frame.
        if (point == Wait::Point::Frame && entry.advancedInFrame == Time::FrameCount())
            continue;
        bool isOver = false;
        const bool canWait = Guarded(*entry.owner, "a routine", [&] { isOver = entry.wait.IsOver(point); });
        if (!canWait || (isOver && !Advance(entry)))
            entry.isStopped = true;
    }
    // A coroutine may only be destroyed while suspended, so an entry still being advanced stays
    // for a later call.
    running.remove_if([](const Running& entry) { return !entry.isAdvancing && entry.IsDead(); });
}

void Routines::Clear()
{
    running.clear();
}
