#pragma once

#include "Bindero/Core/IBean.h"
#include "Global/Analytics/AnalyticsEventType.h"

#include <string_view>

// Sends analytics events with the time played so far as "time".
class ITimedAnalyticManager : public virtual IBean
{
public:
    virtual void SendEvent(AnalyticsEventType type, std::string_view eventValue = {},
                           const AnalyticsParameters& parameters = {}) = 0;
};
