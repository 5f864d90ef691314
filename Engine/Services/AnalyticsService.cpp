/*
 * Sends events, properties, log lines and errors through one ReportPost. SetCollection splits the
 * player's choice: that on events goes to the post, while that on crash reports is kept here and
 * checked before each log line or error. Get gives the service in current, if there is one, and
 * else this one.
 */
#include "Engine/Services/AnalyticsService.h"

#include "Engine/Data/Fields.h"
#include "Engine/Services/ReportPost.h"

#include <atomic>

namespace
{
class WebAnalyticsService final : public AnalyticsService
{
public:
    void CheckDependencies(std::function<void(bool isAvailable)> answer) override { answer(true); }
    void SetCollection(bool ofEvents, bool ofCrashReports) override
    {
        post.SetConsent(ofEvents);
        collectsErrors = ofCrashReports;
    }
    void LogEvent(const std::string& name, const Parameters& parameters) override
    {
        ReportPost::Values values;
        // A parameter can hold one of several types; visit passes its value on as the type it has.
        for (const auto& [key, parameter] : parameters)
            std::visit([&, &key = key](const auto& value) { values.emplace_back(key, value); }, parameter);
        post.Send("event", name, values);
    }
    void SetUserProperty(const std::string& name, const std::string& value) override
    {
        post.Send("property", name, {{name, value}});
    }
    void SetUserId(const std::string& id) override { post.SetSender(id); }
    void AddToCrashReports(const std::string& line) override
    {
        if (collectsErrors)
            post.Send("log", "log", {{"message", line}});
    }
    void ReportError(const std::string& message) override
    {
        if (collectsErrors)
            post.Send("error", "error", {{"message", message}});
    }

private:
    ReportPost post{ReadRecord<ReportAddress>("Config/AnalyticsService")};
    // Off until SetCollection allows it. Atomic, so that one thread can read it while another sets
    // it.
    std::atomic<bool> collectsErrors = false;
};
}

AnalyticsService& AnalyticsService::Get()
{
    if (current)
        return *current;
    // Made at the first call that finds no current service; only then is its address read.
    static WebAnalyticsService web;
    return web;
}
