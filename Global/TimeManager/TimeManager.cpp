#include "Global/TimeManager/TimeManager.h"

#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<TimeManager> componentClass{"TimeManager", Singleton};

namespace
{
// Seconds.
constexpr double FirstSyncDelay = 3.0;
constexpr double SyncDeltaTime = 1800.0;
constexpr double SyncRetryDeltaTime = 60.0;
constexpr double MaxPermittedSpanWithoutSync = 2700.0;
}

void TimeManager::PostResolved()
{
    nextSyncTime = Time::UnscaledNow() + FirstSyncDelay;
}

// Nobody counted the time away.
void TimeManager::ApplicationPaused(bool paused)
{
    if (!paused)
        nextSyncTime = Time::UnscaledNow();
}

void TimeManager::Frame()
{
    if (Time::UnscaledNow() < nextSyncTime || requestWasSend)
        return;
    requestWasSend = true;
    requestManager->GetServerTimeRequest([this](const GetTimeResponse& response) { RequestCallback(response); },
                                         EventContextType::Global);
}

void TimeManager::RequestCallback(const GetTimeResponse& response)
{
    requestWasSend = false;
    if (!response.IsOk())
    {
        nextSyncTime = Time::UnscaledNow() + SyncRetryDeltaTime;
        return;
    }
    nextSyncFailTime = Time::UnscaledNow() + MaxPermittedSpanWithoutSync;
    nextSyncTime = Time::UnscaledNow() + SyncDeltaTime;
    lastSyncInfo = {response.DateTimeUTC(), DateTime::UtcNow()};
    eventController.RaiseEvent<ServerTimeSyncEvent>({response.DateTimeUTC()});
}

double TimeManager::GetCurrentUTCUnixMilliseconds() const
{
    return (DateTime::UtcNow() - DateTime(1970, 1, 1)).TotalSeconds() * 1000.0;
}

bool TimeManager::GetServerTime() const
{
    return lastSyncInfo && Time::UnscaledNow() <= nextSyncFailTime;
}

bool TimeManager::GetServerTime(DateTime& serverTimeUTC) const
{
    serverTimeUTC = {};
    if (!GetServerTime())
        return false;
    // Whoever turns the device's clock gains little.
    const double elapsed = (DateTime::UtcNow() - lastSyncInfo->localDateTimeUTC).TotalSeconds();
    serverTimeUTC =
        lastSyncInfo->serverDateTimeUTC + TimeSpan::FromSeconds(std::clamp(elapsed, 0.0, MaxPermittedSpanWithoutSync));
    return true;
}
