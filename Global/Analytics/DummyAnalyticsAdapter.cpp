/*
 * Writes each call as one text into LogList instead of sending it to a service. Every entry begins
 * with the adapter's name and ": ", which the tests rely on to cut it off.
 */
#include "Global/Analytics/DummyAnalyticsAdapter.h"

#include "Engine/Objects/ComponentClass.h"

#include <fmt/format.h>

static const ComponentClass<DummyAnalyticsAdapter> componentClass{"DummyAnalyticsAdapter"};

void DummyAnalyticsAdapter::SetUserProperty(const std::string& propName, const std::string& value)
{
    LogList.push_back(fmt::format("DummyAnalyticsAdapter: SetUserProperty {} = {}", propName, value));
}

void DummyAnalyticsAdapter::SendEvent(const std::string& eventName, const std::string& valueName,
                                      const std::string& value)
{
    // The short form is used only if both are empty: "ss" alone, but "lv, , 0" for a value without
    // a name.
    LogList.push_back(valueName.empty() && value.empty()
                          ? fmt::format("DummyAnalyticsAdapter: {}", eventName)
                          : fmt::format("DummyAnalyticsAdapter: {}, {}, {}", eventName, valueName, value));
}

void DummyAnalyticsAdapter::SendEventParam(const std::string& eventName, const std::string& valueName,
                                           const std::string& value, const AnalyticsParameters& parameters)
{
    std::string line = fmt::format("DummyAnalyticsAdapter: {}, {}, {}\n", eventName, valueName, value);
    // The variant is written as the type it holds, one parameter to a line: the int 5 under "k"
    // gives "k = 5".
    for (const auto& [name, parameter] : parameters)
        line += name + std::visit([](const auto& v) { return fmt::format(" = {}\n", v); }, parameter);
    LogList.push_back(std::move(line));
}
