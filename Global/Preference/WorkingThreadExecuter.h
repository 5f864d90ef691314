#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

// A thread that runs jobs in their order for as long as this object lives. Under a simulated clock they run at once.
class WorkingThreadExecuter
{
public:
    WorkingThreadExecuter();

    // Drops what still waits.
    ~WorkingThreadExecuter();

    // A job must catch what it throws.
    void Run(std::function<void()> job);

private:
    void Work();

    std::mutex mutex;
    std::condition_variable changed;
    std::deque<std::function<void()>> jobs;
    bool isStopping = false;
    std::thread thread;
};
