#pragma once

#include "Global/Analytics/AnalyticsEventType.h"

#include <string>
#include <string_view>

class IPrimaryAnalyticsManager;

// Hands what AnalyticsManager tells to a service. A component on its object.
class IAnalyticsAdapter
{
public:
    virtual ~IAnalyticsAdapter() = default;

    virtual void Init(IPrimaryAnalyticsManager& primaryAnalyticsManager) = 0;
    virtual void SetUserProperty(const std::string& propName, const std::string& value) = 0;

    // The value and its name may be empty.
    virtual void SendEvent(const std::string& eventName, const std::string& valueName, const std::string& value) = 0;
    void SendEvent(const std::string& eventName, const std::string& valueName, int value)
    {
        SendEvent(eventName, valueName, std::to_string(value));
    }

    // The parameters are only good for the length of the call.
    virtual void SendEventParam(const std::string& eventName, const std::string& valueName, const std::string& value,
                                const AnalyticsParameters& parameters) = 0;
};

// The name that services get: the parts that aren't empty, with "_" between them.
std::string ConcatEventName(std::string_view eventName, std::string_view valueName, std::string_view value);
