#pragma once

#include "Bindero/Core/IBean.h"
#include "Global/Analytics/AnalyticsEventType.h"

#include <string_view>

// Sends events under the names that the table of events gives them. A type without a row fails.
class IAnalyticsManager : public virtual IPostResolved
{
public:
    virtual void SendEvent(AnalyticsEventType type, std::string_view eventValue = {}) = 0;

    virtual void SendEventParams(AnalyticsEventType type, std::string_view eventValue,
                                 const AnalyticsParameters& parameters) = 0;
    void SendEventParams(AnalyticsEventType type, const AnalyticsParameters& parameters)
    {
        SendEventParams(type, {}, parameters);
    }
    void SendEventParams(AnalyticsEventType type, std::string_view paramName, const AnalyticsValue& paramValue)
    {
        SendEventParams(type, {{std::string(paramName), paramValue}});
    }

    virtual void SetUserProperty(std::string_view propName, std::string_view value) = 0;

    // Switches all of the above.
    virtual void SetAnalyticsEnabled(bool enabled) = 0;
};
