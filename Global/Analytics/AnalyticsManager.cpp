/*
 * Finds the row for an event's type and passes its names, together with the value, to each
 * adapter. PostResolved has to run first: it fills eventDictionary with cleaned rows, starts the
 * adapters and then sends the session start and the retention events. With isEnabled off, events
 * and user properties end here and reach no adapter. The last day with retention events is kept in
 * the preferences, so another start on that day doesn't send them again.
 */
#include "Global/Analytics/AnalyticsManager.h"

#include "Engine/Objects/SceneObject.h"
#include "Global/Analytics/IAnalyticsAdapter.h"

#include <cmath>
#include <stdexcept>

static const ComponentClass<AnalyticsManager> componentClass{"AnalyticsManager", Singleton};

namespace
{
constexpr size_t EventNameMaxLength = 2;
constexpr size_t ValueNameMaxLength = 10;
constexpr size_t ValueMaxLength = 10;

constexpr const char* ReturnDayLastValue = "ReturnDayLastValue";

const std::map<int, AnalyticsEventType> Retentions{{0, AnalyticsEventType::RetentionDay0},
                                                   {1, AnalyticsEventType::RetentionDay1},
                                                   {7, AnalyticsEventType::RetentionDay7},
                                                   {30, AnalyticsEventType::RetentionDay30}};

void CleanName(std::string& text, size_t maxLength)
{
    // Unwanted characters go before the cut, so " Q-s x" becomes "Qsx" and then "Qs". Cut to two
    // first, it would leave only "Q".
    std::erase_if(text,
                  [](unsigned char c)
                  {
                      const bool isLetter = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
                      return !isLetter && !(c >= '0' && c <= '9') && c != '_';
                  });
    text.resize(std::min(text.size(), maxLength));
}
}

std::string ConcatEventName(std::string_view eventName, std::string_view valueName, std::string_view value)
{
    // "so", "" and "5" give "so_5": an empty part brings no "_" of its own.
    std::string name(eventName);
    for (const std::string_view part : {valueName, value})
        if (!part.empty())
            name.append("_").append(part);
    return name;
}

void AnalyticsManager::Describe(Fields& fields)
{
    fields("analyticsEvents", analyticsEvents)("isEnabled", isEnabled);
}

void AnalyticsManager::PostResolved()
{
    if (!analyticsEvents)
        throw std::runtime_error("AnalyticsManager has no table of events");
    // Each row is a copy, so the cleaning leaves the asset as it was.
    for (AnalyticsEvent row : analyticsEvents->events)
    {
        CleanName(row.eventName, EventNameMaxLength);
        CleanName(row.valueName, ValueNameMaxLength);
        CleanName(row.value, ValueMaxLength);
        // emplace keeps the first row of a type and refuses a second, which stops the start.
        if (!eventDictionary.emplace(row.type, row).second)
            throw std::runtime_error("The table of events has two rows for " + ::ToText(row.type));
    }
    // The adapters must be known and started before the first event below, or it would reach none
    // of them.
    adapters = Object().GetAll<IAnalyticsAdapter>();
    for (IAnalyticsAdapter* adapter : adapters)
        adapter->Init(*primaryAnalyticsManager);
    SendEvent(AnalyticsEventType::SessionStart, {});
    SendRetention();
}

void AnalyticsManager::SendRetention()
{
    const DateTime now = timeManager->GetCurrentDateTime();
    if (!preferenceManager->HasValue("FirstOpenDateTime"))
        SetUserProperty("ulmek_open_time",
                        std::to_string(static_cast<int64_t>(timeManager->GetCurrentUTCUnixMilliseconds())));
    // Without a stored date now stands in for it, which makes the first day 0.
    const int day = (now - preferenceManager->LoadValue("FirstOpenDateTime", now)).Days();
    // The attribute follows each change of the day, even backwards, while the events below need a
    // later day. If the clock goes back from day 7 to day 3, the attribute is reported but no
    // event is sent.
    if (day != preferenceManager->LoadValue(ReturnDayLastValue, -1))
    {
        dravonProfileAnalyticsManager->ReportUserProfileAttribute(ProfileAttributeNames::ReturnDay, double(day));
        preferenceManager->SaveValue(ReturnDayLastValue, day);
    }
    if (preferenceManager->LoadValue("RetentionDaySent", -1) >= day)
        return;
    // Day 0 sends only its own event, day 3 only the return, day 7 both. Days without a start
    // aren't made up for: after day 5 and then day 8, RetentionDay7 is never sent.
    if (const auto retention = Retentions.find(day); retention != Retentions.end())
        SendEvent(retention->second, {});
    if (day > 0)
        SendEvent(AnalyticsEventType::RetentionUserReturn, {});
    preferenceManager->SaveValue("RetentionDaySent", day);
}

const AnalyticsEvent& AnalyticsManager::RowOf(AnalyticsEventType type) const
{
    const auto row = eventDictionary.find(type);
    if (row == eventDictionary.end())
        throw std::out_of_range("The table of events has no row for " + ::ToText(type));
    return row->second;
}

void AnalyticsManager::SendEvent(AnalyticsEventType type, std::string_view eventValue)
{
    if (type == AnalyticsEventType::Disabled)
        return;
    // Looked up before isEnabled is asked, so a type without a row fails here even while analytics
    // is off.
    const AnalyticsEvent& row = RowOf(type);
    if (!isEnabled || row.eventName.empty())
        return;

    // Without a name for it, the value isn't sent.
    const std::string value = row.valueName.empty() ? "" : row.value + std::string(eventValue);
    for (IAnalyticsAdapter* adapter : adapters)
        adapter->SendEvent(row.eventName, row.valueName, value);
}

void AnalyticsManager::SendEventParams(AnalyticsEventType type, std::string_view eventValue,
                                       const AnalyticsParameters& parameters)
{
    if (type == AnalyticsEventType::Disabled || !isEnabled)
        return;
    const AnalyticsEvent& row = RowOf(type);
    if (row.eventName.empty())
        return;
    // Unlike in SendEvent, the value goes out even when the row has no name for it.
    for (IAnalyticsAdapter* adapter : adapters)
        adapter->SendEventParam(row.eventName, row.valueName, row.value + std::string(eventValue), parameters);
}

void AnalyticsManager::SetUserProperty(std::string_view propName, std::string_view value)
{
    if (!isEnabled || propName.empty() || value.empty())
        return;
    for (IAnalyticsAdapter* adapter : adapters)
        adapter->SetUserProperty(std::string(propName), std::string(value));
}
