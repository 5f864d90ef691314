#pragma once

#include <chrono>
#include <deque>

// Lets ten requests a minute pass. All times are of a clock that nobody can turn.
class RequestSpamChecker
{
public:
    using Moment = std::chrono::steady_clock::time_point;

    // Counts the request if it may be sent.
    bool TrySend(Moment now);

private:
    std::deque<Moment> requestStats; // when the last ones were sent
};
