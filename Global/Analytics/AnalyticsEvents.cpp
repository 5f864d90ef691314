/*
 * Ties the fields of the table and its rows to the keys that describe them.
 */
#include "Global/Analytics/AnalyticsEvents.h"

static const AssetClass<AnalyticsEvents> assetClass{"AnalyticsEvents"};

void AnalyticsEvent::Describe(Fields& fields)
{
    fields("name", name)("type", type)("eventName", eventName)("valueName", valueName)("value", value);
}

void AnalyticsEvents::Describe(Fields& fields)
{
    fields("events", events);
}
