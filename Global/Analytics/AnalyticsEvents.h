#pragma once

#include "Engine/Data/Assets.h"
#include "Global/Analytics/AnalyticsEventType.h"

#include <string>
#include <vector>

// How services know an event. Only letters, digits and "_" count.
struct AnalyticsEvent
{
    std::string name; // for readers of the table
    AnalyticsEventType type = AnalyticsEventType::Disabled;
    std::string eventName; // 2 characters; with none it is never sent
    std::string valueName; // up to 10
    std::string value;     // up to 10; goes before the value that comes with the event

    void Describe(Fields& fields);
};

// The table of events.
class AnalyticsEvents final : public Asset
{
public:
    void Describe(Fields& fields) override;

    std::vector<AnalyticsEvent> events;
};
