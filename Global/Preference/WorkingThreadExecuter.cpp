#include "Global/Preference/WorkingThreadExecuter.h"

#include "Engine/Time/DateTime.h"

WorkingThreadExecuter::WorkingThreadExecuter() : thread([this] { Work(); }) {}

WorkingThreadExecuter::~WorkingThreadExecuter()
{
    {
        const std::scoped_lock lock(mutex);
        isStopping = true;
    }
    changed.notify_one();
    thread.join();
}

void WorkingThreadExecuter::Run(std::function<void()> job)
{
    if (SimulatedClock::IsRunning())
        return job();
    {
        const std::scoped_lock lock(mutex);
        jobs.push_back(std::move(job));
    }
    changed.notify_one();
}

void WorkingThreadExecuter::Work()
{
    std::unique_lock lock(mutex);
    for (;;)
    {
        changed.wait(lock, [this] { return isStopping || !jobs.empty(); });
        if (isStopping)
            return;
        const std::function<void()> job = std::move(jobs.front());
        jobs.pop_front();
        lock.unlock();
        job();
        lock.lock();
    }
}
