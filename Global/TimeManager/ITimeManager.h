#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Engine/Time/DateTime.h"

class TimeManagerEvent : public BaseEvent
{
};
class ServerTimeSyncEvent : public TimeManagerEvent
{
};
struct TimeManagerEventParams
{
    DateTime serverTime; // UTC
};

// The date, by the device's clock and by the server's, which players cannot turn.
class ITimeManager : public virtual IBean, public IEventController<TimeManagerEvent, TimeManagerEventParams>
{
public:
    // Local time of the device.
    virtual DateTime GetCurrentDateTime() const = 0;

    // With fractions.
    virtual double GetCurrentUTCUnixMilliseconds() const = 0;

    // False when the server was not reached lately; then the time is the smallest one.
    virtual bool GetServerTime() const = 0;
    virtual bool GetServerTime(DateTime& serverTimeUTC) const = 0;
};
