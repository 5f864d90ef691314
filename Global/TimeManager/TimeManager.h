#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Engine/Objects/Component.h"
#include "Global/RequestManager/IRequestManager.h"
#include "Global/TimeManager/ITimeManager.h"

#include <limits>
#include <optional>

class TimeManager final : public Component, public EventOwner<ITimeManager>, public IPostResolved
{
public:
    DateTime GetCurrentDateTime() const override { return DateTime::Now(); }
    double GetCurrentUTCUnixMilliseconds() const override;
    bool GetServerTime() const override;
    bool GetServerTime(DateTime& serverTimeUTC) const override;

    void PostResolved() override;
    void Frame() override;
    void ApplicationPaused(bool paused) override;

private:
    struct SyncInfo
    {
        DateTime serverDateTimeUTC;
        DateTime localDateTimeUTC; // of the device at that moment
    };

    void RequestCallback(const GetTimeResponse& response);

    Inject<IRequestManager> requestManager;

    std::optional<SyncInfo> lastSyncInfo;

    // Seconds of real time since the start.
    double nextSyncTime = std::numeric_limits<double>::infinity();
    double nextSyncFailTime = 0.0;
    bool requestWasSend = false;
};
