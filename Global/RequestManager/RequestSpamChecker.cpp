#include "Global/RequestManager/RequestSpamChecker.h"

namespace
{
constexpr std::chrono::minutes RequestStatsPeriod{1};
constexpr size_t MaxRequestCountPerPeriod = 10;
}

bool RequestSpamChecker::TrySend(Moment now)
{
    while (!requestStats.empty() && requestStats.front() < now - RequestStatsPeriod)
        requestStats.pop_front();
    if (requestStats.size() >= MaxRequestCountPerPeriod)
        return false;
    requestStats.push_back(now);
    return true;
}
