#pragma once

#include "Bindero/Core/Mocks.h"
#include "Global/Analytics/IAnalyticsManager.h"

// Sends nothing.
class QuietAnalytics : public IAnalyticsManager
{
public:
    void PostResolved() override {}
    void SendEvent(AnalyticsEventType, std::string_view) override {}
    void SendEventParams(AnalyticsEventType, std::string_view, const AnalyticsParameters&) override {}
    void SetUserProperty(std::string_view, std::string_view) override {}
    void SetAnalyticsEnabled(bool) override {}
};
inline const MockClass<IAnalyticsManager, QuietAnalytics> quietAnalytics;
